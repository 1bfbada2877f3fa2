namespace Saltwing.Game;

/// <summary>The petals of a nozzle: they open while the plane boosts.</summary>
public sealed class TailpipeControl : SpeedFollower
{
    /// <summary>How much wider a nozzle is at the top speed.</summary>
    const float Opening = 0.11f;

    protected override void Show(float above, float below)
    {
        float wide = 1f + Opening * above;
        Object.LocalScale = new Vector3(wide, wide, 1f);
    }
}
