namespace Saltwing.Engine;

/// <summary>An object that makes sounds: one clip that it plays, and any number of single ones on top. While it is
/// switched off, its sounds run on unheard.</summary>
public sealed class SoundSource : Component
{
    readonly List<Playing> singles = [];
    Playing? main;

    /// <summary>Another clip ends the one that plays.</summary>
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

    /// <summary>When switched off while it plays, the clip plays out.</summary>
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

    /// <summary>0: heard alike everywhere; 1: from where the object is.</summary>
    public float Spatial { get; set; }

    /// <summary>Nothing is heard farther away than this.</summary>
    public float MaxDistance { get; set; } = 5000f;

    public bool IsPlaying => main is { Running: true, Paused: false };

    /// <summary>Seconds into the clip.</summary>
    public float Elapsed => main is { Running: true } ? main.Elapsed : 0f;

    /// <summary>From the start.</summary>
    public void Play()
    {
        main?.Stop();
        main = null;
        if (Clip is null)
            return;
        main = World.Sound.Start(Clip, 1f, this);
        main.Loop = Loop;
    }

    /// <summary>One more sound on top of the others.</summary>
    public void PlayOnce(SoundClip clip, float volume = 1f) => singles.Add(World.Sound.Start(clip, volume, this));

    /// <summary>Cuts off everything that this source plays.</summary>
    public void Stop()
    {
        main?.Stop();
        foreach (Playing single in singles)
            single.Stop();
        singles.Clear();
    }

    public void Pause() => SetPaused(true);

    public void Resume() => SetPaused(false);

    /// <summary>It is over, and another source may use it for its next sound.</summary>
    internal void Forget(Playing sound)
    {
        if (main == sound)
            main = null;
        else
            singles.Remove(sound);
    }

    protected override void OnRelease() => Stop();

    protected internal override void CopyFrom(Component source)
    {
        var other = (SoundSource)source;
        Clip = other.Clip;
        Loop = other.Loop;
        Mute = other.Mute;
        Volume = other.Volume;
        Pitch = other.Pitch;
        Spatial = other.Spatial;
        MaxDistance = other.MaxDistance;
    }

    void SetPaused(bool paused)
    {
        if (main is not null)
            main.Paused = paused;
        foreach (Playing single in singles)
            single.Paused = paused;
    }
}
