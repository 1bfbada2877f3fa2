namespace Saltwing.Battle;

/// <summary>A missile leaves its rail.</summary>
public readonly record struct MissileLaunched(MisBehaviorWrap Missile, MisAttribute Kind);

/// <summary>A missile has lost its target, or is gone.</summary>
public readonly record struct MissileLost(MisBehaviorWrap Missile);

/// <summary>A missile is gone; its smoke may stay.</summary>
public readonly record struct MissileEnded(MisBehaviorWrap Missile, bool LeavesSmoke);

/// <summary>A missile out of the pool. Each launch begins a new flight, which it steps; it goes back to the pool when
/// that has ended.</summary>
public sealed class MisBehaviorWrap : Component
{
    /// <summary>How much faster a missile flies that has to catch up, as a share.</summary>
    const float CatchUp = 0.2f;

    /// <summary>One for each kind, made with it: a launch makes nothing.</summary>
    readonly Dictionary<MissileKind, MisBehaviour> flights = new(ReferenceEqualityComparer.Instance);

    public SceneObject misObj { get; set; } = null!;
    public Collider boxCollider { get; set; } = null!;
    public MisBehaviour missileBase { get; private set; } = null!;
    public SceneObject? target => missileBase.target;

    /// <summary>Its number in a battle among people; 0 when the other machines do not know it.</summary>
    public int missileId { get; set; }

    /// <summary>The weapon of a stronghold that fired it; 0 for a plane's.</summary>
    public int armoryId { get; set; }

    /// <summary>Where it was when it touched a unit; null before.</summary>
    public Vector3? hitedPos { get; set; }

    /// <summary>Seconds that it is behind the original, which another machine flies. It flies a little faster until it has caught up.</summary>
    public float Late { get; set; }

    public void CreateMissileBase(UnitBehaviour shooter, MisAttribute attr, SceneObject? target, float launchSpeed)
    {
        missileBase = flights[MissileKinds.Of(attr.damageType)];
        (missileId, armoryId, Late, hitedPos) = (0, 0, 0f, null);
        Messenger.Tell(new MissileLaunched(this, attr));
        MissileVisible(true);
        missileBase.InitMissile(shooter, attr, target, launchSpeed);
        if (target is not null)
            FightMgr.Inst?.MissilesOf(shooter.camp).Add(this);
        Announce(shooter.Object);
        BattleRules.Now.Launched(this);
    }

    public void SetTargetNull(bool shakenOff = false)
    {
        JammingResultSend();
        missileBase.LoseTarget(shakenOff);
    }

    /// <summary>A flare calls: the missile turns to it at once.</summary>
    public void SetTargetToFlameMissile(SceneObject flare)
    {
        JammingResultSend();
        missileBase.ChaseDecoy(flare);
    }

    /// <summary>Its target is no longer chased; the missile still knows him.</summary>
    void JammingResultSend()
    {
        BattleRules.Now.Lost(this);
        Messenger.Tell(new MissileLost(this));
    }

    /// <summary>What cannot be seen cannot hit either.</summary>
    public void MissileVisible(bool on) => boxCollider.Enabled = misObj.Active = on;

    public void EndMoveForward(bool detachTrail)
    {
        Messenger.Tell(new MissileLost(this));
        Messenger.Tell(new MissileEnded(this, detachTrail));
        FightMgr.Inst?.MissilesOf(missileBase.camp).Remove(this);
        ObjectPoolMgr.Instance.Unspawn(FightConst.POOL_MISSILE, Object);
    }

    protected override void OnAwake()
    {
        foreach (MissileKind kind in MissileKinds.All)
            flights[kind] = kind.Flight(this);
        this.Listen(Constant.MSG_MissileJamming, jammed =>
        {
            if (missileBase is { active: true } && target == jammed)
                SetTargetNull();
        });
        this.Listen(Constant.MSG_InvisileMisLoseTarget, hidden =>
        {
            if (missileBase is { active: true } && target == hidden && missileBase.attribute.damageType != MisDamageType.AntiInvisible)
                SetTargetNull();
        });
    }

    /// <summary>With each picture, as its target moves: in steps of its own it would stutter, and misjudge the target.</summary>
    protected override void OnUpdate()
    {
        if (!Clock.IsPaused && Clock.Delta > 0f && FightMgr.Inst is not { isHeld: true } && missileBase is { active: true })
        {
            float extra = MathF.Min(Late, CatchUp * Clock.Delta);
            Late -= extra;
            missileBase.UpdateFlight(Clock.Delta + extra);
        }
    }

    protected override void OnContactEnter(in Contact contact) => missileBase?.HandleTrigger(contact);

    void Announce(SceneObject shooter)
    {
        SceneObject? player = FightUnitsInfo.Instance.Player;
        if (!player.Exists())
            return;
        if (target == player)
            Messenger.BroadcastEvent(Constant.MSG_RadarMap_Missile, this, PlayerType.Enemy);
        else if (shooter == player)
            Messenger.BroadcastEvent(Constant.MSG_RadarMap_Missile, this, PlayerType.Friend);
    }
}
