namespace Saltwing.Engine;

/// <summary>An object that makes sounds: one main clip, and any number of single sounds on top. While it is switched off, its sounds continue
/// silently.</summary>
public sealed class SoundSource : Component
{
    readonly List<Playing> singles = [];
    Playing? main;

    /// <summary>The main clip. Setting another one stops the current sound.</summary>
    public SoundClip? Clip
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            main?.Stop();
        }
    }

    /// <summary>Repeats the main clip. When turned off, the clip plays to its end.</summary>
    public bool Loop
    {
        get;
        set
        {
            field = value;
            if (main is not null)
                main.Loop = value;
        }
    }

    public bool Mute { get; set; }

    public float Volume { get; set; } = 1f;

    public float Pitch { get; set; } = 1f;

    /// <summary>0 for a sound that is the same everywhere, 1 for one that comes from the position of the object.</summary>
    public float Spatial { get; set; }

    /// <summary>Distance in metres beyond which the source is silent.</summary>
    public float MaxDistance { get; set; } = 5000f;

    public bool IsPlaying => main is { Running: true, Paused: false };

    /// <summary>Plays the main clip from its start.</summary>
    public void Play()
    {
        main?.Stop();
        main = null;
        if (Clip is null)
            return;
        main = World.Sound.Start(Clip, 1f, this);
        main.Loop = Loop;
    }

    /// <summary>Plays a single sound on top of the others.</summary>
    public void PlayOnce(SoundClip clip, float volume = 1f) => singles.Add(World.Sound.Start(clip, volume, this));

    /// <summary>Stops all sounds of this source.</summary>
    public void Stop()
    {
        main?.Stop();
        foreach (Playing single in singles)
            single.Stop();
        singles.Clear();
    }

    public void Pause() => SetPaused(true);

    public void Resume() => SetPaused(false);

    /// <summary>Drops a finished sound, whose object will be reused by another source.</summary>
    internal void Forget(Playing sound)
    {
        if (main == sound)
            main = null;
        else
            singles.Remove(sound);
    }

    protected override void OnRelease() => Stop();

    void SetPaused(bool paused)
    {
        if (main is not null)
            main.Paused = paused;
        foreach (Playing single in singles)
            single.Paused = paused;
    }
}
