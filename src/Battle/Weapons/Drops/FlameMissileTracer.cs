/*
 * Moves a flare by DriftingFall from BeginMove until its time is over, and makes itself the target
 * of missiles in range each frame. The lured missiles are remembered so that EndMove can release
 * them before the flare returns to its pool.
 */
namespace Saltwing.Battle;

/// <summary>A burning flare. It drifts away from its plane, falls, and attracts the missiles of the other side.</summary>
public sealed class FlameMissileTracer : Component
{
    readonly List<MisBehaviorWrap> lured = new(32);
    DriftingFall fall;
    float lureRange;
    bool active;

    public Camps camp { get; private set; }

    public void BeginMove(Camps camp, Vector3 velocity, Vector3 drift, float flyTime, float lureRange)
    {
        (this.camp, this.lureRange) = (camp, lureRange);
        fall = new DriftingFall(velocity, drift, flyTime);
        active = true;
    }

    /// <summary>Ends the flare. The missiles that followed it lose their target.</summary>
    public void EndMove()
    {
        if (!active)
            return;
        active = false;
        foreach (MisBehaviorWrap missile in lured)
        {
            // A remembered missile may have ended or changed its target since, and must then be
            // left alone.
            if (missile.missileBase.active && missile.target == Object)
                missile.SetTargetNull();
        }
        lured.Clear();
        ObjectPoolMgr.Instance.Unspawn(FightConst.POOL_FLAME_MISSILE, Object);
    }

    protected override void OnUpdate()
    {
        if (!active)
            return;
        Object.Position += fall.Step(Clock.Delta);
        if (FightMgr.Inst is { } fight)
        {
            if (camp is Camps.Blue or Camps.Red)
                Lure(fight.MissilesOf(camp == Camps.Blue ? Camps.Red : Camps.Blue));
            // Third-party missiles are lured whatever the camp of the flare.
            Lure(fight.thirdPartyMissiles);
        }
        if (fall.Over)
            EndMove();
    }

    void Lure(List<MisBehaviorWrap> missiles)
    {
        foreach (MisBehaviorWrap missile in missiles)
        {
            // Missiles without a target, or already following a flare, are passed over.
            if (!missile.target.Exists() || missile.target.Tag == FightConst.TAG_FLARE
                || Vector3.Distance(missile.Object.Position, Object.Position) > lureRange)
                continue;
            lured.Add(missile);
            missile.SetTargetToFlameMissile(Object);
        }
    }
}
