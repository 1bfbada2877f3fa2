namespace Saltwing.Battle;

/// <summary>Sent when a missile is launched.</summary>
public readonly record struct MissileLaunched(MisBehaviorWrap Missile, MisAttribute Kind);

/// <summary>Sent when a missile has lost its target, and when its flight has ended.</summary>
public readonly record struct MissileLost(MisBehaviorWrap Missile);

/// <summary>Sent when the flight of a missile has ended. Its smoke may remain.</summary>
public readonly record struct MissileEnded(MisBehaviorWrap Missile, bool LeavesSmoke);

/// <summary>A pooled missile. Each launch begins a new flight, which this component updates. At its end the missile goes back to the pool.</summary>
public sealed class MisBehaviorWrap : Component
{
    /// <summary>Share by which a missile flies faster while it has to catch up.</summary>
    const float CatchUp = 0.2f;

    /// <summary>One flight for each kind of missile, created in advance, so that a launch allocates nothing.</summary>
    readonly Dictionary<MissileKind, MisBehaviour> flights = new(ReferenceEqualityComparer.Instance);

    public SceneObject misObj { get; set; } = null!;
    public Collider boxCollider { get; set; } = null!;
    public MisBehaviour missileBase { get; private set; } = null!;
    public SceneObject? target => missileBase.target;

    /// <summary>Number of the missile in a battle between players; 0 if the other machines do not know it.</summary>
    public int missileId { get; set; }

    /// <summary>Number of the stronghold weapon that has fired the missile; 0 for missiles of planes.</summary>
    public int armoryId { get; set; }

    /// <summary>Place where the missile was when it touched a unit; null before.</summary>
    public Vector3? hitedPos { get; set; }

    /// <summary>Seconds by which this copy is behind the original on another machine. It flies a little faster until it has caught up.</summary>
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

    /// <summary>Turns the missile towards a flare at once.</summary>
    public void SetTargetToFlameMissile(SceneObject flare)
    {
        JammingResultSend();
        missileBase.ChaseDecoy(flare);
    }

    /// <summary>Reports that the target is no longer chased. The missile still knows its target at this point.</summary>
    void JammingResultSend()
    {
        BattleRules.Now.Lost(this);
        Messenger.Tell(new MissileLost(this));
    }

    /// <summary>Shows or hides the missile. A hidden missile cannot hit anything.</summary>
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

    /// <summary>Updates the missile once per frame, after its target. With physics steps it would stutter, and misjudge the movement of the target.</summary>
    protected override void OnAim()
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
