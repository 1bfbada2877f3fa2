namespace Saltwing.Battle;

/// <summary>Missile sites, a fight in a sandstorm, and three wells.</summary>
public sealed class MapCtl_Stroy_7 : StoryMission
{
    const int MissileSites = 10701;

    /// <summary>After the missile sites, the mechanic thanks the player for an intact plane. She says nothing if it was lost.</summary>
    protected override IEnumerator<Wait> EndTalk(IEnumerator<Wait> next) =>
        currentWave == MissileSites && (reviveCount > 0 || !playerObject.Exists()) ? next : base.EndTalk(next);
}
