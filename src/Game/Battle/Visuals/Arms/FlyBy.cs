namespace Saltwing.Game;

/// <summary>Plays the sound of a missile that passes close to the player.</summary>
public sealed class FlyBy : Component
{
    /// <summary>Seconds from the start of the recording to its loudest moment.</summary>
    const float NearestAfter = 0.85f;

    /// <summary>Greatest distance and lowest relative speed at which a passing missile can be heard.</summary>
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
