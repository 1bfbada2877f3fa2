namespace Saltwing.Game;

/// <summary>Player of one recording, at a position or at a moving object.</summary>
public sealed class ASWarp(SoundClip clip) : Component
{
    static int lastId;

    SceneObject? target;

    public SoundSource audioSource { get; private set; } = null!;

    /// <summary>Id of the last sound. Each sound gets a new one.</summary>
    public int PlayID { get; private set; }

    /// <summary>True while a sound is playing. A paused player counts as free.</summary>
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

    /// <summary>Follows the target. When the target is gone, the sound goes on at its last position.</summary>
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
