namespace Saltwing.Battle;

public sealed class MapCtl_Stroy_18 : StoryMission
{
    /// <summary>Nothing more happens to a fleet that has given up.</summary>
    protected override void OnLastWaveDone() => passiveEvents.Clear();
}
