namespace Saltwing.Game;

/// <summary>Starts the particles of one effect, keeps them on what they follow, and returns them to their pool.</summary>
public sealed class BurstParticlesCtrl : Component
{
    readonly List<ParticleSystem> particleSystems = [];
    SceneObject? follow;
    string pool = "";
    float left;

    /// <summary>Seconds until the effect is over.</summary>
    public float lastTime { get; set; } = 1f;

    public void Play(string pool, SceneObject? follow, float size)
    {
        (this.pool, this.follow, left) = (pool, follow, lastTime);
        Object.LocalScale = new Vector3(size);
        foreach (ParticleSystem p in particleSystems)
        {
            p.SizeScale = size;
            p.Clear();
            p.Play();
        }
    }

    protected override void OnCreated() => Object.Collect(particleSystems);

    // after the plane that it hangs on has moved
    protected override void OnLateUpdate()
    {
        if (follow.Exists())
            Object.SetPose(follow.Position, follow.Rotation);
        left -= Clock.Delta;
        if (left <= 0f)
            ObjectPoolMgr.inst.Unspawn(pool, Object);
    }

    protected override void CopyFrom(Component source) => lastTime = ((BurstParticlesCtrl)source).lastTime;
}
