namespace Saltwing.Game;

/// <summary>Recoil of the cannon: each round pushes the camera back and a little to one side, then it swings back.</summary>
public sealed class CannonKick : Component
{
    /// <summary>Time constant of the way back, distance of the push in metres, and the share of it below which the recoil is over.</summary>
    const float Seconds = 0.05f, Reach = 0.06f, Over = 0.02f;

    float kick;
    int kicks;

    protected override void OnAwake() => this.Listen<RoundFired>(shot =>
    {
        if (shot.Shooter is MyPlaneBehaviour)
            (kick, kicks) = (1f, kicks + 1);
    });

    protected override void OnUpdate()
    {
        if (kick <= 0f)
            return;
        kick = kick < Over ? 0f : kick * MathF.Exp(-Clock.Delta / Seconds);
        Object.LocalPosition = new Vector3(Noise.Random(kicks, 1) - 0.5f, Noise.Random(kicks, 2) - 0.3f, -1f) * (Reach * kick);
    }
}
