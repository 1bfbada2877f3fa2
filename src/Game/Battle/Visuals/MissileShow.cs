namespace Saltwing.Game;

/// <summary>Gives every missile its smoke. A trail outlives the missile that made it.</summary>
public sealed class MissileShow : MonoSingleton<MissileShow>
{
    const float TrailDelay = 0.2f;

    readonly Dictionary<MisBehaviorWrap, SceneObject> trails = [];

    /// <summary>The trail, as long as it hangs on the missile.</summary>
    public SceneObject? TrailOf(MisBehaviorWrap missile) => trails.GetValueOrDefault(missile);

    public override void Release() => trails.Clear();

    protected override void Created()
    {
        this.Listen<MissileLaunched>(launch => Attach(launch.Missile, launch.Kind.damageType));
        this.Listen<MissileEnded>(end =>
        {
            if (end.LeavesSmoke && trails.Remove(end.Missile, out SceneObject? trail))
                Leave(trail);
        });
    }

    void Attach(MisBehaviorWrap missile, MisDamageType type)
    {
        if (!trails.TryGetValue(missile, out SceneObject? trail))
        {
            trails[missile] = trail = ObjectPoolMgr.inst.Pools[MisTailing.PoolOf(type)].Spawn(missile.Object.Position, Quaternion.Identity);
            trail.GetOrAdd<MisTailing>().damageType = type;
            trail.SetParent(missile.Object);
            trail.SetLocalPose(Vector3.Zero, Quaternion.Identity);
        }
        trail.Get<MisTailing>()!.PlayAfter(TrailDelay);
    }

    static void Leave(SceneObject trail)
    {
        trail.SetParent(null);
        trail.Get<MisTailing>()!.DelayDestroy();
    }
}
