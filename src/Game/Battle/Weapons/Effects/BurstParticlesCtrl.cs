namespace Saltwing.Game;

/// <summary>Starts the particles of one effect, keeps them on what they follow, and returns them to their pool.</summary>
public sealed class BurstParticlesCtrl : Component
{
    readonly List<ParticleSystem> particleSystems = [];
    SceneObject? follow;

    /// <summary>Seconds until the effect is over.</summary>
    public float lastTime { get; set; } = 1f;

    public void Play(string pool, SceneObject? follow)
    {
        this.follow = follow;
        foreach (ParticleSystem p in particleSystems)
        {
            p.Clear();
            p.Play();
        }
        After(lastTime, () => ObjectPoolMgr.inst.Unspawn(pool, Object));
    }

    protected override void OnCreated() => Object.Collect(particleSystems);

    protected override void OnUpdate()
    {
        if (follow.Exists())
            Object.SetPose(follow.Position, follow.Rotation);
    }
}
