/*
 * Fires pairs of artillery shells in bursts, both at a target and, through Idle, at random points
 * in the sky. Both paths end in ArtilleryShellFire, so they share one BurstCycle and the rhythm
 * carries on when a target appears or is lost. SetGrade must come first, as it loads the row and
 * fills the shell data handed to each shell.
 */
namespace Saltwing.Battle;

/// <summary>A twin gun that fills the sky with bursting shells, even without a target.</summary>
public sealed class LockedTankUnitAction : TurretBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AIGround, UnitSpecificType.LockedTank)
    {
        Row = static grade => LockedTankMgr.Instance.tableData.Find(grade), Footing = Footing.Land,
        Size = new(8, 6, 12), Centre = new(0, 2.5f, 0), Gun = (new(0, 3.4f, 1.5f), new(0, 3.4f, 10.5f)),
    };

    /// <summary>Point that the gun aims at without a target: metres ahead and above. The distance to the side is random.</summary>
    const float Ahead = 1000f, Above = 500f;
    const float BarrelGap = 1f;

    readonly BurstCycle cycle = new(startsWithPause: false);
    readonly ArtilleryShellProperty shell = new();
    Configs.LockedTankAttrData row = null!;

    protected override float Range => row.fireRange;

    protected override float SightLength => row.shellDistance;

    protected override float ShotSpeed => row.speed;

    protected override bool TakesNearest => true;

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        row = LockedTankMgr.Instance.GetLockedTankAttr(value);
        SetHp(row.hp);
        (shell.baseDamage, shell.distance, shell.speed, shell.colliderSize) = (row.damage, row.shellDistance, row.speed, row.size);
    }

    /// <summary>
    /// Player planes count as targets only while isAttactPlayer is set; other units need just the
    /// base check.
    /// </summary>
    protected override bool Accepts(UnitWrap unit) =>
        base.Accepts(unit) && (isAttactPlayer || unit.unitAction.unitType != UnitType.PlayerPlane);

    protected override void Fight(SceneObject enemy) => ArtilleryShellFire();

    protected override void Idle()
    {
        // A new point is drawn each frame. An offset of 1000 to the side at 1000 ahead is 45
        // degrees, so the aim stays within 45 degrees of straight ahead on either side.
        float aside = World.Chance.Range(-Ahead, Ahead);
        sight.AimTargetPos(Object.Position + Object.Forward * Ahead + Object.Right * aside + Vector3.UnitY * Above);
        ArtilleryShellFire();
    }

    protected override void DestroySelf()
    {
        Messenger.Tell(new Heard(SoundKey.DeathLockedTank, Object.Position));
        base.DestroySelf();
    }

    void ArtilleryShellFire()
    {
        // Read before Step, which may flip the state. Paused before and not after marks the one
        // frame in which a burst begins, and only then is the effect at the muzzle requested.
        bool paused = cycle.Pausing;
        bool due = cycle.Step(this, row.burstTime, row.pauseMin, row.pauseMax, row.fireRate);
        if (paused && !cycle.Pausing)
            BurstMgr.Instance.ArtilleryShellFirePosPool(sight.muzzleTrans);
        if (!due)
            return;
        FireArtilleryShell(-BarrelGap);
        FireArtilleryShell(BarrelGap);
    }

    /// <summary>
    /// Spawns a pooled shell beside the muzzle; offsets of -1 and 1 put the pair 2 apart. Init has
    /// to precede Move, since a reused shell needs this gun's data first.
    /// </summary>
    void FireArtilleryShell(float aside)
    {
        SceneObject muzzle = sight.muzzleTrans;
        if (ObjectPoolMgr.Instance.Pools[FightConst.POOL_ARTILLERY_SHELL].Spawn(muzzle.Position + muzzle.Right * aside, muzzle.Rotation)
            .Get<ArtilleryShellMove>() is not { } fired)
            return;
        fired.Init(this, shell);
        fired.Move();
    }
}
