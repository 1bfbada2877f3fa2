namespace Saltwing.Game;

/// <summary>Adds smoke trails to missiles and wakes to torpedoes. The trails stay for a while when their missile is gone.</summary>
public sealed class MissileShow : MonoSingleton<MissileShow>
{
    const float TrailDelay = 0.2f;

    /// <summary>Position of the wake behind a torpedo's propeller.</summary>
    static readonly Vector3 wake = new(0f, 0f, -6.23f);

    readonly Dictionary<SceneObject, SceneObject> trails = [];

    /// <summary>Trail of a missile; null when it has ended.</summary>
    public SceneObject? TrailOf(MisBehaviorWrap missile) => trails.GetValueOrDefault(missile.Object);

    public override void Release() => trails.Clear();

    protected override void Created()
    {
        this.Listen<MissileLaunched>(launch =>
        {
            launch.Missile.misObj.Get<MissileLook>()?.Wear(launch.Kind.id);
            Attach(launch.Missile.Object, launch.Kind.damageType, Vector3.Zero);
        });
        // the next missile of a chain smokes at once, because its smoke continues that of the one before
        this.Listen<MissileJumped>(jump => TrailOf(jump.Missile)?.Get<MisTailing>()!.DelayParticleSystem(0f));
        this.Listen<MissileEnded>(end =>
        {
            if (end.LeavesSmoke)
                Leave(end.Missile.Object);
        });
        this.Listen<TorpedoLaunched>(launch => Attach(launch.Torpedo.Object, MisDamageType.Normal, wake));
        this.Listen<TorpedoLost>(lost =>
        {
            if (lost.Ended)
                Leave(lost.Torpedo.Object);
        });
    }

    void Attach(SceneObject missile, MisDamageType type, Vector3 place)
    {
        if (!trails.TryGetValue(missile, out SceneObject? trail))
        {
            trails[missile] = trail = ObjectPoolMgr.Instance.Pools[MisTailing.PoolOf(type)].Spawn(missile.Position, Quaternion.Identity);
            trail.GetOrAdd<MisTailing>().damageType = type;
            trail.SetParent(missile);
            trail.SetLocalPose(place, Quaternion.Identity);
        }
        trail.Get<MisTailing>()!.DelayParticleSystem(TrailDelay);
    }

    void Leave(SceneObject missile)
    {
        if (!trails.Remove(missile, out SceneObject? trail))
            return;
        trail.SetParent(null);
        trail.Get<MisTailing>()!.DelayDestroy();
    }
}
