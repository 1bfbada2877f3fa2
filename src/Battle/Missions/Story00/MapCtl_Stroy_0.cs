namespace Saltwing.Battle;

/// <summary>Free flight without enemies and goals.</summary>
public sealed class MapCtl_Stroy_0 : StoryMission
{
    protected override void LoadMissionData() { }

    protected override IEnumerator<Wait> CreatorAllAI()
    {
        yield break;
    }
}
