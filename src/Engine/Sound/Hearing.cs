using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Volume of a sound at each ear, and the highest frequency that is left.</summary>
/// <param name="Brightest">frequency in hertz above which all tones are lost</param>
public readonly record struct Hearing(float Left, float Right, float Brightest)
{
    public const float Everything = 18_000f;

    /// <summary>Distance after which air has absorbed the upper half of the frequency range.</summary>
    const float DullMetres = 130f;
    /// <summary>Distance of full volume for sounds that were recorded without one.</summary>
    const float PlainMetres = 60f;
    /// <summary>Last share of a source's range, over which the sound fades out.</summary>
    const float Fringe = 0.2f;
    /// <summary>Distance below which a sound moves towards the middle between both ears.</summary>
    const float HeadMetres = 4f;
    /// <summary>Greatest difference between the ears. The far one still hears something, because sounds in one ear only are tiring with headphones.</summary>
    const float OneSided = 0.8f;

    public static Hearing Of(Playing sound, SoundStage stage)
    {
        SoundSource? source = sound.Source;
        float volume = sound.Volume * stage.GetVolume(sound.Group) * stage.RoomFor(sound.Group);
        if (source is not null)
            volume *= source.Mute || !source.IsRunning ? 0f : source.Volume;
        float spatial = source?.Spatial ?? (sound.Place is null ? 0f : 1f);
        if (volume <= 0f || sound.Paused)
            return new Hearing(0f, 0f, Everything);
        float brightest = stage.BrightestFor(sound.Group);
        if (spatial <= 0f)
            return new Hearing(volume, volume, brightest);
        if (stage.Listener is not { } ears)
            return new Hearing(volume * (1f - spatial), volume * (1f - spatial), brightest);

        Vector3 way = (source?.Object.Position ?? sound.Place!.Value) - ears.Object.Position;
        float metres = way.Length();
        float full = sound.Clip.FullMetres > 0f ? sound.Clip.FullMetres : PlainMetres;
        float gain = full / MathF.Max(full, metres);
        if (source is not null)
            gain *= Smooth.Clamp01((source.MaxDistance - metres) / (source.MaxDistance * Fringe));
        volume *= Smooth.LerpUnclamped(1f, gain, spatial);
        float side = Vector3.Dot(way, ears.Object.Right) / MathF.Max(metres, HeadMetres) * spatial * OneSided;
        // constant power from one ear to the other, and full strength on both from straight ahead
        return new Hearing(volume * MathF.Sqrt(1f - side), volume * MathF.Sqrt(1f + side),
            MathF.Min(brightest, Everything / (1f + metres * spatial / DullMetres)));
    }
}
