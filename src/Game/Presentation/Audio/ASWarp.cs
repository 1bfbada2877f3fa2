namespace Saltwing.Game;

/// <summary>Plays one recording at a place, or along with something that moves.</summary>
public sealed class ASWarp(SoundClip clip) : Component
{
    static int lastId;

    SceneObject? target;

    public SoundSource audioSource { get; private set; } = null!;

    /// <summary>Of the sound that was played last; each gets a new one.</summary>
    public int PlayID { get; private set; }

    /// <summary>One that is paused may be taken for something else.</summary>
    public bool IsActive => audioSource.IsPlaying;

    public int PlayClipWithPos(float volume, Vector3 position)
    {
        target = null;
        return Play(volume, position);
    }

    public int PlayClipFollowTarget(float volume, SceneObject follow)
    {
        target = follow;
        return Play(volume, follow.Position);
    }

    public void Stop() => audioSource.Stop();

    protected override void OnAwake() =>
        audioSource = Object.Add(new SoundSource { Clip = clip, Spatial = 1f, MaxDistance = ASMgr.MAX_DIS });

    /// <summary>Where its target ended, it sounds on.</summary>
    protected override void OnUpdate()
    {
        if (target.Exists())
            Object.Position = target.Position;
        else
            Sleep();
    }

    int Play(float volume, Vector3 position)
    {
        Object.Position = position;
        audioSource.Volume = volume;
        audioSource.Play();
        Wake();
        return PlayID = Interlocked.Increment(ref lastId);
    }
}
