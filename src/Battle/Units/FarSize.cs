namespace Saltwing.Battle;

/// <summary>Planes that are farther away from the pilot's eye are larger than they are, to see and to hit, or a dogfight would
/// be one of dots. Close by, everything has its true size.</summary>
public sealed class FarSize : Component
{
    /// <summary>Distances from the eye: true size until here, and how many units further make a plane larger by its
    /// own size.</summary>
    const float TrueUntil = 120f, UnitsPerSize = 260f;
    const float Most = 5f;

    /// <summary>From this distance on, what can be hit is twice as large, because players cannot aim so exactly. Not more, or low planes would touch
    /// the ground with it.</summary>
    const float EasyFrom = 60f, EasyFull = 200f;

    /// <summary>Smaller steps cannot be seen and would only keep the collision busy.</summary>
    const float Step = 0.04f;

    float scale = 1f, easy = 1f;

    public required SceneObject Model { get; init; }

    public required Collider Body { get; init; }

    public required Vector3 BodySize { get; init; }

    public static float At(float distance) => Math.Clamp(1f + (distance - TrueUntil) / UnitsPerSize, 1f, Most);

    protected override void OnLateUpdate()
    {
        FightUnitsInfo units = FightUnitsInfo.Instance;
        if (units.Sight is { } eye && At(Vector3.Distance(eye.Position, Object.Position)) is var wanted && MathF.Abs(wanted - scale) >= Step)
        {
            scale = wanted;
            Model.LocalScale = new Vector3(scale);
        }
        // in films and without a picture, too: the plane is as hard to hit as the pilot finds it
        if (units.Player.Exists() && 1f + Smooth.InverseLerp(EasyFrom, EasyFull, Vector3.Distance(units.PlayerPosition, Object.Position)) is var forgiving
            && MathF.Abs(forgiving - easy) >= Step)
        {
            easy = forgiving;
            Body.Size = BodySize * easy;
        }
    }
}
