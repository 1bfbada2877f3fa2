namespace Saltwing.Game;

/// <summary>A missile is heard as it rushes past the player's ears.</summary>
public sealed class FlyBy : Component
{
    /// <summary>In the recording it is nearest after so many seconds.</summary>
    const float NearestAfter = 0.85f;

    /// <summary>What passes farther away, or hardly faster than the plane, makes no rush.</summary>
    const float Earshot = 70f, Slowest = 60f;

    Vector3? before;
    bool heard;

    protected override void OnEnabled() => (before, heard) = (null, false);

    protected override void OnUpdate()
    {
        if (heard || Clock.Delta <= 0f || World.Sound.Listener is not { } ears)
            return;
        Vector3 way = Object.Position - ears.Object.Position, speed = (way - (before ?? way)) / Clock.Delta;
        before = way;
        float squared = speed.LengthSquared(), seconds = -Vector3.Dot(way, speed) / MathF.Max(squared, 1f);
        if (squared < Slowest * Slowest || seconds is <= 0f or > NearestAfter || (way + speed * seconds).Length() > Earshot)
            return;
        heard = true;
        ASHelper.PlaySound(SoundKey.MissileFlyBy);
    }
}
