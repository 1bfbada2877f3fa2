namespace Saltwing.Game;

/// <summary>Beam of light behind each nozzle, which disappears while the plane is slow.</summary>
public sealed class EngineCtrl : SpeedFollower
{
    const float Dark = 0.3f;

    readonly List<Beam> guangshu = [];
    float[] lengths = [];

    protected override void OnStarted()
    {
        base.OnStarted();
        Object.Collect(guangshu);
        lengths = [.. guangshu.Select(b => b.Length)];
    }

    protected override void Show(float above, float below)
    {
        float share = above > 0f ? 1f + 0.2f * above : below <= Dark ? 0f : below;
        for (int i = 0; i < guangshu.Count; i++)
            guangshu[i].Length = lengths[i] * share;
    }
}
