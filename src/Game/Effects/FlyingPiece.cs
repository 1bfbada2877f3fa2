using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Effects;

/// <summary>Piece of debris, which flies off, tumbles and falls whenever its object is activated.</summary>
public sealed class FlyingPiece : Component
{
    const float Fall = 14f, Drag = 0.9f;

    /// <summary>Fastest tumbling in degrees a second.</summary>
    const float Tumble = 500f;

    Vector3 velocity, axis;
    float tumble;
    int flight;

    public required float Speed { get; init; }

    protected override void OnEnabled()
    {
        Object.LocalPosition = Vector3.Zero;
        // a seed of its own instead of the battle's random numbers, because effects must not change the battle
        int seed = Object.Id + ++flight * 131;
        Vector3 Way(int i) =>
            Space.Normal(new Vector3(Noise.Random(seed, i) - 0.5f, Noise.Random(seed, i + 1) * 0.8f - 0.25f, Noise.Random(seed, i + 2) - 0.5f));
        (velocity, axis) = (Way(1) * Speed * (0.6f + 0.8f * Noise.Random(seed, 4)), Way(5));
        tumble = Tumble * (0.4f + 0.6f * Noise.Random(seed, 9));
    }

    protected override void OnUpdate()
    {
        if (SleepsUnseen())
            return;
        velocity *= MathF.Exp(-Drag * Clock.Delta);
        velocity.Y -= Fall * Clock.Delta;
        // larger explosions throw their pieces farther
        Object.Position += velocity * (Object.Scale.X * Clock.Delta);
        tumble *= MathF.Exp(-0.25f * Clock.Delta);
        Object.LocalRotation = Quaternion.Normalize(Quaternion.CreateFromAxisAngle(axis, tumble * Space.ToRadians * Clock.Delta) * Object.LocalRotation);
    }
}
