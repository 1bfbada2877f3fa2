namespace Saltwing.Game;

/// <summary>Starts the particles of one effect, keeps them on what they follow, and returns them to their pool.</summary>
public sealed class BurstParticlesCtrl : Component
{
    /// <summary>Of the speed that a blast leaves.</summary>
    const float Share = 0.5f;

    readonly List<ParticleSystem> particleSystems = [];
    SceneObject? follow;
    Vector3 speed;
    string pool = "";
    float left;

    /// <summary>Seconds until the effect is over.</summary>
    public float lastTime { get; set; } = 1f;

    /// <param name="speed">of what burst: pieces and smoke go on for a moment</param>
    public void Play(string pool, SceneObject? follow, float size, Vector3 speed)
    {
        (this.pool, this.follow, this.speed, left) = (pool, follow, speed * Share, lastTime);
        Object.LocalScale = new Vector3(size);
        foreach (ParticleSystem p in particleSystems)
        {
            p.SizeScale = size;
            p.Carried = this.speed;
            p.Clear();
            p.Play();
        }
    }

    protected override void OnAwake() => Object.Collect(particleSystems);

    // after the plane that it hangs on has moved
    protected override void OnLateUpdate()
    {
        if (follow.Exists())
            Object.SetPose(follow.Position, follow.Rotation);
        else if (speed != Vector3.Zero)
            Coast();
        left -= Clock.Delta;
        if (left <= 0f)
            ObjectPoolMgr.Instance.Unspawn(pool, Object);
    }

    void Coast()
    {
        Object.Position += speed * Clock.Delta;
        speed *= MathF.Exp(-Clock.Delta / ParticleSystem.Coast);
        foreach (ParticleSystem p in particleSystems)
            p.Carried = speed;
    }

    protected override void CopyFrom(Component source) => lastTime = ((BurstParticlesCtrl)source).lastTime;
}
