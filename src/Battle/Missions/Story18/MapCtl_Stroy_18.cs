namespace Saltwing.Battle;

/// <summary>A fleet that surrenders when its last ship has been damaged enough, or when its last planes have been shot down.</summary>
public sealed class MapCtl_Stroy_18 : StoryMission
{
    const int Bream = 18052, Guns = 18091, Tablecloth = 1180502;

    protected override void OnLastWaveDone() => passiveEvents.Clear();

    protected override IEnumerator<Wait> EndTalk(IEnumerator<Wait> next)
    {
        IEnumerator<Wait> welcome = base.EndTalk(next);
        if (!IsDecided || !PasFields.UnitsOf(Bream).Exists(static ship => !ship.unitAction.isParalysis))
            return welcome;
        new PasStroyUnitParalysis([Bream]).Trigger(this);
        new PasStroyCantBeAtt([Bream, Guns], 0).Trigger(this);
        return PlayStroy(welcome, Tablecloth);
    }
}
