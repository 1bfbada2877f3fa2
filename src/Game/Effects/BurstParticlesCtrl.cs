namespace Saltwing.Game;

/// <summary>Plays the particles of a pooled effect, lets them follow an object, and returns the effect to its pool.</summary>
public sealed class BurstParticlesCtrl : Component
{
    /// <summary>Share of its source's speed that an explosion keeps.</summary>
    const float Share = 0.5f;

    readonly List<ParticleSystem> particleSystems = [];
    SceneObject? follow;
    Vector3 speed;
    string pool = "";
    float left;

    /// <summary>Seconds until the effect returns to its pool.</summary>
    public float lastTime { get; set; } = 1f;

    /// <param name="speed">speed of the exploding object: debris and smoke keep a part of it for a moment</param>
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

    // runs after the followed object has moved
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
}
