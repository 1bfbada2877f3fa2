namespace Saltwing.Game;

/// <summary>Petals of an engine's nozzle, which open while the plane boosts.</summary>
public sealed class TailpipeControl : SpeedFollower
{
    /// <summary>Share by which the nozzle is wider at top speed.</summary>
    const float Opening = 0.11f;

    protected override void Show(float above, float below)
    {
        float wide = 1f + Opening * above;
        Object.LocalScale = new Vector3(wide, wide, 1f);
    }
}
