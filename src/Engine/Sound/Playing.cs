using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A sound that is being played, heard or not. It ends after its length even without a device, because speakers wait for each other's
/// last word. What is over serves again for the next sound, under another id.</summary>
public sealed class Playing
{
    static int lastId;

    /// <summary>Never used again for another sound.</summary>
    public int Id { get; private set; }

    public SoundClip Clip { get; private set; } = null!;

    public SoundSource? Source { get; private set; }

    /// <summary>Whose volume applies: that of the clip, unless it is set to another.</summary>
    public SoundGroup Group { get; set; }

    public float Volume { get; set; }

    public float Pitch { get; set; }

    public bool Loop { get; set; }

    public bool Paused { get; set; }

    /// <summary>Where in the world it sounds, for one without a source; none is everywhere.</summary>
    public Vector3? Place { get; set; }

    /// <summary>Seconds into the recording.</summary>
    public float Elapsed { get; private set; }

    public bool Running { get; private set; }

    /// <summary>Cut off, not played to its end.</summary>
    public bool Stopped { get; private set; }

    /// <summary>Noise hardly changes its pitch when an engine turns faster, tones do: each recording follows in its own measure.</summary>
    public float PitchNow => MathF.Pow(MathF.Max(0f, Pitch * (Source?.Pitch ?? 1f)), Clip.PitchShare);

    public void Stop()
    {
        Stopped |= Running;
        Running = false;
    }

    internal void Begin(SoundClip clip, float volume, SoundSource? source)
    {
        Id = Interlocked.Increment(ref lastId);
        (Clip, Group, Source) = (clip, clip.Group, source);
        (Volume, Pitch, Place, Elapsed) = (volume, 1f, null, 0f);
        (Running, Stopped, Paused, Loop) = (true, false, false, false);
    }

    /// <summary>It is over and waits to be used again. Whose it was must not stay in memory with it.</summary>
    internal void Rest()
    {
        Source?.Forget(this);
        Source = null;
    }

    internal void Step(float seconds)
    {
        if (Paused || !Running)
            return;
        Elapsed += seconds * PitchNow;
        if (Elapsed < Clip.Seconds)
            return;
        if (Loop && Clip.Seconds > 0f)
            Elapsed %= Clip.Seconds;
        else
            Running = false;
    }
}
