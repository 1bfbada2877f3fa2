namespace Saltwing.Battle;

/// <summary>Enlarges distant planes, so that they can be seen and hit. At their true size they would be dots on the screen. Near planes have their
/// true size.</summary>
public sealed class FarSize : Component
{
    /// <summary>Distance from the camera up to which planes have their true size, and the further distance that adds this size once more.</summary>
    const float TrueUntil = 120f, UnitsPerSize = 260f;
    const float Most = 5f;

    /// <summary>Distances between which the collider grows to twice its size, because players cannot aim so exactly. If it were larger, low planes
    /// would touch the ground with it.</summary>
    const float EasyFrom = 60f, EasyFull = 200f;

    /// <summary>Smallest change that is applied. Smaller ones cannot be seen and would only keep the collision system busy.</summary>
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
        // measured from the player's plane instead of the camera, so that it also works in scripted scenes and without a display
        if (units.Player.Exists() && 1f + Smooth.InverseLerp(EasyFrom, EasyFull, Vector3.Distance(units.PlayerPosition, Object.Position)) is var forgiving
            && MathF.Abs(forgiving - easy) >= Step)
        {
            easy = forgiving;
            Body.Size = BodySize * easy;
        }
    }
}
