using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Gives every missile its smoke and every torpedo its wake. A trail outlives what made it.</summary>
public sealed class MissileShow : MonoSingleton<MissileShow>
{
    const float TrailDelay = 0.2f;

    static readonly ParticleKind exhaust = new()
    {
        Shape = SpeckShape.Glow, Rate = 20f, Life = 0.07f, Size = 0.9f, Follows = true, Colour = new Vector3(2.6f, 1.3f, 0.5f), Cover = 0f,
    };

    readonly Dictionary<SceneObject, SceneObject> trails = [];

    /// <summary>The trail, as long as it hangs on the missile.</summary>
    public SceneObject? TrailOf(MisBehaviorWrap missile) => trails.GetValueOrDefault(missile.Object);

    public override void Release() => trails.Clear();

    protected override void Created()
    {
        this.Listen<MissileLaunched>(launch =>
        {
            Dress(launch.Missile.misObj, launch.Kind.id);
            Attach(launch.Missile.Object, launch.Kind.damageType);
        });
        this.Listen<MissileEnded>(end =>
        {
            if (end.LeavesSmoke)
                Leave(end.Missile.Object);
        });
        this.Listen<TorpedoLaunched>(launch => Attach(launch.Torpedo.Object, MisDamageType.Normal));
        this.Listen<TorpedoLost>(lost =>
        {
            if (lost.Ended)
                Leave(lost.Torpedo.Object);
        });
    }

    /// <summary>A missile out of the pool looks like the one that just hung below the wing. It keeps the looks that it has had.</summary>
    static void Dress(SceneObject body, string missileId)
    {
        bool known = false;
        foreach (SceneObject look in body.Children)
            known |= look.Active = look.Name == missileId;
        if (known || Templates.Create(FightConst.PATH_MISSILE_MODEL + missileId, body) is not { } model)
            return;
        model.Name = missileId;
        (model.FindDeep(Missiles.Tail) ?? model).Add(new ParticleSystem(exhaust, looping: true));
    }

    void Attach(SceneObject missile, MisDamageType type)
    {
        if (!trails.TryGetValue(missile, out SceneObject? trail))
        {
            trails[missile] = trail = ObjectPoolMgr.inst.Pools[MisTailing.PoolOf(type)].Spawn(missile.Position, Quaternion.Identity);
            trail.GetOrAdd<MisTailing>().damageType = type;
            trail.SetParent(missile);
            trail.SetLocalPose(Vector3.Zero, Quaternion.Identity);
        }
        trail.Get<MisTailing>()!.PlayAfter(TrailDelay);
    }

    void Leave(SceneObject missile)
    {
        if (!trails.Remove(missile, out SceneObject? trail))
            return;
        trail.SetParent(null);
        trail.Get<MisTailing>()!.DelayDestroy();
    }
}
