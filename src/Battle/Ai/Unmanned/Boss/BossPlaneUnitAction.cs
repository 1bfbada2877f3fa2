/*
 * Attacks from Step, which keeps or drops the target, starts a salvo when one is due, advances the
 * running salvo and sends pulses. A salvo is only a start time and two counters: FireToTarget
 * resets them through Missile, and DoMissileFire works them off in later steps, so a salvo goes on
 * even if the target is lost. SetGrade must come before the first Step and before SetWeakness,
 * since both read the table row that it stores.
 */
namespace Saltwing.Battle;

/// <summary>Sent when a boss emits an electromagnetic pulse. The pulse blinds a player within the radius and takes his shield.</summary>
public readonly record struct PulseSent(SceneObject From, float Radius);

/// <summary>The boss, a huge flying boat that is moved along by its mission. It fires only forwards, emits electromagnetic pulses, and is destroyed
/// through its weak points.</summary>
public sealed partial class BossPlaneUnitAction : SiteBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AIPlane, UnitSpecificType.BossPlane)
    {
        Row = static grade => BossPlaneAttrMgr.Instance.tableData.Find(grade), Body = BossPlaneBody.Build,
    };

    const float LaunchSpeed = 300f, MissileSeconds = 8f, HatchSeconds = 1f, PairInterval = 1f, BurstSeconds = 1f;

    /// <summary>Seconds between two salvoes, added to those of the table row.</summary>
    const float Breath = 5f;

    readonly Collider[] near = new Collider[128];

    Configs.BossPlaneAttrData attr = null!;
    /// <summary>
    /// The infinities let the first pulse go out in the first step and keep the salvo loops idle
    /// until Missile sets a start time.
    /// </summary>
    double nextSalvo, lastPulse = double.NegativeInfinity, salvoStart = double.PositiveInfinity;
    /// <summary>
    /// Pairs whose doors have been told to open, and pairs that have fired, in this salvo; fired
    /// never exceeds opened.
    /// </summary>
    int opened, fired;

    SceneObject[] leftMissiles = [], rightMissiles = [];

    public override void Init(Camps camp, UnitType unitType, UnitSpecificType specificType, string configId, int userId)
    {
        (leftMissiles, rightMissiles) = (Numbered("LeftMissile_"), Numbered("RightMissile_"));
        base.Init(camp, unitType, specificType, configId, userId);
    }

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        attr = BossPlaneAttrMgr.Instance.GetById(value)!;
        SetHp(attr.hp);
        unitProperty.NormalSpeed = attr.speed;
        Object.LocalScale = new Vector3(attr.size);
        missilePropertyToAir = new MisAttribute
        {
            id = attr.missileId, baseDamage = attr.missileDamage, lockRange = attr.lockRange, rotAnglePerSec = attr.missileTurnSpeed, speed = attr.missileSpeed,
            acc = attr.missileAcc, limitAngle = attr.missileLimitAngle, lockDuration = 1f / attr.missileRate, cd = 1f / attr.missileRate,
            misSize = attr.missileSize,
            survivalTime = MissileSeconds,
        };
    }

    public override float Speed() => unitProperty.NormalSpeed;

    public override void Step()
    {
        if (target.Exists())
        {
            if (IsAhead(target))
                FireToTarget();
            else
                target = null;
        }
        else
        {
            SearchTarget();
        }
        DoMissileFire();
        ApplyEP();
    }

    public override void Missile() => (salvoStart, opened, fired) = (Clock.Time, 0, 0);

    protected override void DestroySelf()
    {
        if (LastDamage != DamageSource.Clear)
            BurstMgr.Instance.BigExplosion(Object.Position);
        Object.Destroy(BurstSeconds);
    }

    /// <summary>
    /// Measures only the distance along the nose, so a target far to the side is kept while it is
    /// between 0 and lockRange ahead. The stricter CanReach is asked only when a new target is
    /// sought.
    /// </summary>
    bool IsAhead(SceneObject enemy) =>
        Vector3.Dot(enemy.Position - Object.Position, Object.Forward) is var ahead && ahead >= 0f && ahead <= attr.lockRange;

    void SearchTarget()
    {
        FightUnitsInfo units = FightUnitsInfo.Instance;
        float nearest = float.MaxValue;
        foreach (UnitWrap unit in camp == units.camp ? units.enemyUnitMangerList : units.friendUnitMangerList)
        {
            // Squared distances are compared first, so the root and the cone are worked out only
            // for units nearer than the best one so far.
            if (!unit.Exists() || Vector3.DistanceSquared(unit.Object.Position, Object.Position) is var square && square >= nearest
                || !CanReach(unit, MathF.Sqrt(square)))
                continue;
            (target, nearest) = (unit.Object, square);
        }
    }

    /// <summary>
    /// Interference shortens the range: at 0.25, a lockRange of 1000 becomes 750.
    /// </summary>
    bool CanReach(UnitWrap unit, float distance) =>
        distance <= missilePropertyToAir.lockRange * (1f - unit.unitAction.unitProperty.InterferLockRange)
        && Space.Angle(Object.Forward, unit.Object.Position - Object.Position) <= missilePropertyToAir.GuessCone(distance);

    void FireToTarget()
    {
        if (Clock.Time < nextSalvo)
            return;
        Missile();
        nextSalvo = Clock.Time + attr.missileRate + Breath;
    }

    /// <summary>Fires the racks in pairs, left and right at once: first their doors open, then the missiles leave.</summary>
    void DoMissileFire()
    {
        double since = Clock.Time - salvoStart;
        // Pair 0 opens at 0 s and fires at 1 s; pair 1 opens at 1 s and fires at 2 s. Both loops
        // catch up after a long frame. The length of the left array also indexes the right one, so
        // each left rack needs a right one.
        for (; opened < leftMissiles.Length && since >= opened * PairInterval; opened++)
        {
            FireAnimator(leftMissiles[opened]);
            FireAnimator(rightMissiles[opened]);
        }
        for (; fired < opened && since >= fired * PairInterval + HatchSeconds; fired++)
        {
            FirePort(leftMissiles[fired]);
            FirePort(rightMissiles[fired]);
        }
    }

    void FireAnimator(SceneObject port) => port.Get<Hatch>()!.isOpen = !IsLost(port);

    void FirePort(SceneObject port)
    {
        // Asked again before each missile, so a rack that is destroyed stops at once. A port that
        // has no weak point yet does not count as lost and fires normally.
        for (int i = 0; i < attr.missilesPerPort && !IsLost(port); i++)
            MissileFire_Base(target, port, LaunchSpeed);
        port.Get<Hatch>()!.isOpen = false;
    }

    void ApplyEP()
    {
        if (Clock.Time < lastPulse + attr.empInterval)
            return;
        lastPulse = Clock.Time;
        Messenger.Tell(new PulseSent(Object, attr.empRadius));
        int count = World.Collision.Overlap(Object.Position, attr.empRadius, Layers.Blast, near);
        for (int i = 0; i < count; i++)
        {
            if (near[i].Object.GetAbove<UnitWrap>() is not { unitAction: { unitType: UnitType.PlayerPlane } player } unit)
                continue;
            FightUnitsInfo.Instance.ApplyElectromagneticPulse(attr.empTime);
            if (player.unitProperty.Shield > 0f)
                unit.Damage("", player.unitProperty.Shield, DamageSource.Unknown, fromPlayer: false);
            // Ends at the first collider of a player's plane, so a plane with several colliders is
            // hit once per pulse.
            return;
        }
    }
}
