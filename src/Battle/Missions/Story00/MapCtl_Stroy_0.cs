namespace Saltwing.Battle;

/// <summary>A day off: the sky, and nothing to do in it.</summary>
public sealed class MapCtl_Stroy_0 : StoryMission
{
    protected override void LoadMissionData() { }

    protected override IEnumerator<Wait> CreatorAllAI()
    {
        yield break;
    }
}
