using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Effects;

/// <summary>Flies off in some direction whenever its object appears, and falls.</summary>
public sealed class FlyingPiece : Component
{
    const float Fall = 14f, Drag = 0.9f;

    Vector3 velocity;
    int flight;

    public float Speed { get; set; } = 20f;

    protected override void OnEnabled()
    {
        Object.LocalPosition = Vector3.Zero;
        // own numbers, not the battle's: pieces must not change how a battle runs
        int seed = Object.Id + ++flight * 131;
        var way = new Vector3(Noise.Random(seed, 1) - 0.5f, Noise.Random(seed, 2) * 0.5f, Noise.Random(seed, 3) - 0.5f);
        velocity = Space.Normal(way) * Speed * (0.7f + 0.6f * Noise.Random(seed, 4));
    }

    protected override void OnUpdate()
    {
        velocity *= MathF.Exp(-Drag * Clock.Delta);
        velocity.Y -= Fall * Clock.Delta;
        // large explosions throw far
        Object.Position += velocity * (Object.Scale.X * Clock.Delta);
    }

    protected override void CopyFrom(Component source) => Speed = ((FlyingPiece)source).Speed;
}
