using System.Numerics;

namespace Saltwing.Engine;

/// <summary>How a sound arrives at the player's ears.</summary>
/// <param name="Brightest">tones above this many hertz are lost on the way</param>
public readonly record struct Hearing(float Left, float Right, float Brightest)
{
    public const float Everything = 18_000f;

    /// <summary>Air swallows high tones first: after so many metres, half of the range is left.</summary>
    const float DullMetres = 130f;
    /// <summary>For sounds that were not made for a place in the world and get one all the same.</summary>
    const float PlainMetres = 60f;
    /// <summary>The last share of a source's reach, over which it fades.</summary>
    const float Fringe = 0.2f;
    /// <summary>Nearer than this a sound is on both sides of the head.</summary>
    const float HeadMetres = 4f;
    /// <summary>The far ear still gets a third: with headphones, sounds in one ear only are tiring.</summary>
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
        // equal power on the way from one ear to the other, and full strength on both from ahead
        return new Hearing(volume * MathF.Sqrt(1f - side), volume * MathF.Sqrt(1f + side),
            MathF.Min(brightest, Everything / (1f + metres * spatial / DullMetres)));
    }
}
