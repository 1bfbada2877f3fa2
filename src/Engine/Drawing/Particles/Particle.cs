using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Starting values of a particle. Its position and look are computed from them and its age.</summary>
struct Particle
{
    public Vector3 Position, Velocity, Carried, Colour;
    public float Born, Life, Size, Heat, Turn, Spin, Cover;
    public byte Ball;

    /// <summary>Share of the initial speed below which a stretched particle becomes round. Otherwise a jet that falls back would look like a feather.</summary>
    const float Hurled = 0.5f;

    public readonly Speck Look(ParticleKind kind, float age, SceneObject? carrier, Vector3 wind)
    {
        float part = age / Life;
        Vector3 velocity = Velocity * MathF.Exp(-kind.Drag * age);
        float travelled = kind.Drag > 0f ? (1f - MathF.Exp(-kind.Drag * age)) / kind.Drag : age;
        Vector3 position = Position + Velocity * travelled;
        position.Y -= kind.Fall / 2f * age * age;
        velocity.Y -= kind.Fall * age;
        if (Carried != Vector3.Zero)
            position += Carried * (ParticleSystem.Coast * (1f - MathF.Exp(-age / ParticleSystem.Coast)));
        if (kind.Drift > 0f)
            position += wind * ((0.4f + 1.2f * Ball / 15f) * (age - kind.Drift * (1f - MathF.Exp(-age / kind.Drift))));
        if (carrier is not null)
        {
            position = carrier.ToWorld(position);
            velocity = Space.Rotate(carrier.Rotation, velocity);
        }
        float fade = MathF.Pow(1f - part, kind.Fading);
        if (part < kind.FadeIn)
            fade *= part / kind.FadeIn;
        float heat = Heat * MathF.Max(0f, 1f - age / kind.HeatLife);
        bool light = kind.Shape is not (SpeckShape.Smoke or SpeckShape.Mist or SpeckShape.Flat);
        return new Speck
        {
            Position = position,
            // particles of a trail stay stretched along the path of the object, not along the wind
            Way = (kind.Spacing > 0f ? Velocity : velocity) * kind.Stretch,
            Long = kind.Long > 1f && kind.Spacing == 0f && !kind.Follows
                ? 1f + (kind.Long - 1f) * MathF.Min(1f, velocity.Length() / (Velocity.Length() * Hurled + 0.01f)) : kind.Long,
            Size = Size * (1f + (kind.Growth - 1f) * MathF.Sqrt(part)),
            Turn = Turn + Spin * age,
            Colour = kind.Colour * Colour * (light ? fade * Cover : 1f),
            Cover = kind.Cover * Cover * fade,
            Heat = heat,
            Glow = heat * 0.8f,
            Ball = Ball,
            Age = kind.Age.Pick(part),
            Shape = kind.Shape,
        };
    }
}
