using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A sound that is being played, audible or not. It ends after its length even without a sound device, because speakers wait for the end of
/// each other's lines. Finished objects are reused for other sounds, with a new id.</summary>
public sealed class Playing
{
    static int lastId;

    /// <summary>Unique number of the sound; reusing the object changes it.</summary>
    public int Id { get; private set; }

    public SoundClip Clip { get; private set; } = null!;

    public SoundSource? Source { get; private set; }

    /// <summary>Group whose volume applies. Initially that of the clip.</summary>
    public SoundGroup Group { get; set; }

    public float Volume { get; set; }

    public float Pitch { get; set; }

    public bool Loop { get; set; }

    public bool Paused { get; set; }

    /// <summary>Position in the world for a sound without a source. Null: heard everywhere.</summary>
    public Vector3? Place { get; set; }

    /// <summary>Seconds played so far.</summary>
    public float Elapsed { get; private set; }

    public bool Running { get; private set; }

    /// <summary>True when the sound was stopped before its end.</summary>
    public bool Stopped { get; private set; }

    /// <summary>Playback speed. Each recording follows changes of pitch to its own degree, because engine noise changes less with the speed than
    /// tones do.</summary>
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

    /// <summary>Prepares the finished sound for reuse and lets go of its source, so that the source can be freed.</summary>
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
