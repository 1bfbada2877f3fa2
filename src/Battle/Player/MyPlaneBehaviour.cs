namespace Saltwing.Battle;

/// <summary>The player's plane: its HP, its energy and its collisions. The cannon is in the other file of this class, all other weapons are in
/// <see cref="PlaneArms"/>.</summary>
public sealed partial class MyPlaneBehaviour : PlaneBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.PlayerPlane, UnitSpecificType.Planes) { LockRule = Locks.Never };

    /// <summary>Damage that destroys any plane.</summary>
    const float Deadly = 9999f;
    const float DeadlyDepth = -20f;

    float lastEnergySent;

    public PlaneAttribute planeProperty { get; private set; } = null!;
    public TgtLockBehaviour targetLockerManager { get; private set; } = null!;
    public PlaneArms Arms { get; private set; } = null!;
    public string PlaneName { get; private set; } = "";
    public PlayerPlaneCtrl playerControl { get; private set; } = null!;
    public SpeedCtrl speedCtrl { get; private set; } = null!;
    public PlayerPlaneCompentMgr ExeOrder { get; private set; } = null!;
    public SceneObject modelRoot { get; private set; } = null!;

    public SceneObject GunTrans => gunPoint;

    public bool IsSpeedUp => speedCtrl.speedUp;

    /// <summary>Number of ordinary missiles that are ready.</summary>
    public int readyMissiles => Arms.Missiles.Magazine.Ready;

    protected override void OnAwake()
    {
        this.Listen(FightConst.CANNON_FIRE, OnCannonFire);
        this.Listen(Constant.SWITCH_MISSILE_TARGET, OnSwitchTarget);
    }

    public override void Init(Camps camp, UnitType unitType, UnitSpecificType specificType, string planeId, int userId)
    {
        // the attribute records come first, because listeners of the plane's creation may read them
        ExeOrder = Get<PlayerPlaneCompentMgr>()!;
        PlaneName = FightUnitsInfo.Instance.CurrentPlaneName;
        BuildRecords();
        base.Init(camp, unitType, specificType, planeId, userId);
        PlayerPlaneCommondMgr.Inst.Init(Object);
        modelRoot = ExeOrder.RealModel;
        gunPoint = modelRoot.FindDeep(PlaneParts.Muzzle) ?? modelRoot;
        targetLockerManager = Object.GetOrAdd<TgtLockBehaviour>();
        targetLockerManager.SetPara(this, missilePropertyToAir);
        unitManager.targetManager = Object.GetOrAdd<MisLockTgtBehaviour>();
        unitManager.targetManager.targetType = MisTgtType.air;
        ExeOrder.Init(planeProperty);
        playerControl = ExeOrder.playerControl;
        speedCtrl = ExeOrder.speedCtrl;
        Arms = Object.Add<PlaneArms>();
        Arms.Init(this, FightUnitsInfo.Instance.Pilot);
        Object.Add<PlaneDrops>().Init(this);
        Messenger.BroadcastEvent(FightConst.MISSILES_MOUNTED);
        ArmorFresh();
    }

    /// <summary>Does nothing, because missiles are fired through <see cref="Arms"/>.</summary>
    public override void Missile() { }

    public override float Speed() => speedCtrl is null ? planeProperty.CurSpeed : speedCtrl.playerSpeed;

    public override float EnergyPercent() => Smooth.Clamp01(planeProperty.Energy / planeProperty.MaxEnergy);

    public override void ArmorFresh() =>
        Messenger.BroadcastEvent(FightConst.PLAYER_HP, HpPercent(), planeProperty.Hp, planeProperty.MaxHp);

    public override void RefreshShield() => Messenger.BroadcastEvent(FightConst.PLAYER_SHIELD, ShieldPercent());

    public override void Damage(string attacker, float amount, DamageSource source, bool fromPlayer)
    {
        if (planeProperty.Hp <= 0f)
            return;
        amount = BattleRules.Now.Taken(planeProperty, amount, source);
        (LastAttackerName, LastDamage) = (attacker, source);
        float shield = planeProperty.Shield;
        planeProperty.Shield = MathF.Max(shield - amount, 0f);
        RefreshShield();
        if (amount <= shield)
        {
            ShieldAnimation();
            return;
        }
        planeProperty.Hp -= amount - shield;
        if (planeProperty.Hp <= 0f && BattleRules.Now.Falls(this))
            MyDestroy();
        else
            ArmorFresh();
    }

    public void HpRecBuff(int hp)
    {
        HPRecover(hp);
        ArmorFresh();
    }

    public void HpRecPerBuff(float percent)
    {
        HPRecoverPer(percent);
        ArmorFresh();
    }

    public void ERecPerBuff(int percent) => planeProperty.EnergyRecoverAdd += percent / 100f;

    /// <summary>Whether the plane has enough energy for a manoeuvre.</summary>
    public bool CanPayFor(SAType type) => ManeuverActionMgr.Instance.GetByType(type) is { } row && planeProperty.Energy > Cost(row);

    /// <summary>Pays the energy for a manoeuvre. Returns false if there is too little of it, or if another manoeuvre flies the plane.</summary>
    public bool GetEnertyForSA(SAType type) => !playerControl.IsSA && ManeuverActionMgr.Instance.GetByType(type) is { } row && SpendEnergy(Cost(row));

    bool SpendEnergy(float amount)
    {
        bool enough = planeProperty.Energy > amount;
        if (enough)
            planeProperty.Energy -= amount;
        return enough;
    }

    public void SetEnergyBar()
    {
        if (planeProperty.Energy == lastEnergySent)
            return;
        lastEnergySent = planeProperty.Energy;
        Messenger.BroadcastEvent(FightConst.PLAYER_ENERGY, planeProperty.Energy, planeProperty.MaxEnergy, EnergyPercent());
    }

    public void OnBodyContact(Collider other)
    {
        if (other.Object.Layer != FightConst.LAYER_UNIT || other.Object.GetAbove<UnitWrap>() is not { } handle)
            return;
        // a unit that waits for its wave has no behaviour yet, but is as solid as the others
        UnitBehaviour? unit = handle.unitAction;
        if (unit == this || unit?.specificType == UnitSpecificType.SpecialUAVIntercept || !BattleRules.Now.Counts(new(unit, this, DamageSource.Crash)))
            return;
        bool hostile = other.Object.Tag == FightConst.TAG_RED;
        if (hostile || handle.Kind is null or { IsPlane: false } or { Kind: UnitSpecificType.BossPlane })
            Damage(handle.Object.Name, Deadly, DamageSource.Unknown, fromPlayer: false);
        if (hostile)
            handle.Damage(Object.Name, Deadly, DamageSource.Unknown, fromPlayer: false);
    }

    public override void MyDestroy()
    {
        base.MyDestroy();
        // a long frame may have carried a crashed plane below the ground, where its explosion could not be seen
        Vector3 place = Object.Position;
        float ground = Ground.HeightAt(place.X, place.Z);
        bool crashed = LastDamage == DamageSource.GroundCrash || place.Y <= ground;
        BurstMgr.Instance.PlayerExplosion(place with { Y = MathF.Max(place.Y, ground + 1f) }, crashed ? Vector3.Zero : Object.Forward * Speed());
        Object.Destroy();
    }

    protected override void OnUpdate()
    {
        if (planeProperty is null || ExeOrder.playerControl is null)
            return;
        float dt = Clock.Delta;
        gunPoint.Forward = Object.Forward;
        Cannon();
        if (!playerControl.IsSA && !speedCtrl.speedUp && !playerControl.IsHover)
            planeProperty.Energy = MathF.Min(planeProperty.Energy + planeProperty.GetEnergyRecover() * dt, planeProperty.MaxEnergy);
        SetEnergyBar();
        SendHeat();
        if (Object.Position.Y < DeadlyDepth)
            Drown();
    }

    /// <summary>Destroys a plane that has flown into the water. It explodes at the surface, because an explosion below could not be seen.</summary>
    void Drown()
    {
        Object.Position = Object.Position with { Y = 0f };
        BurstMgr.Instance.M_WaterExplosion(Object.Position);
        if (BattleRules.Now.Counts(new(null, this, DamageSource.GroundCrash)))
            Damage("", Deadly, DamageSource.GroundCrash, fromPlayer: false);
    }

    void OnSwitchTarget()
    {
        if (!targetLockerManager.SwitchTarget())
            Tip.Show("battle/tip/noOtherTarget");
    }

    float Cost(Configs.ManeuverActionData row) => row.energy * (1f - planeProperty.SAEnergyReduce);

    void BuildRecords()
    {
        PlayerConfigure who = FightUnitsInfo.Instance.Pilot;
        (planeProperty, missilePropertyToAir, cannonProperty) = AttributePack.PackAll(PlaneName, who.MissileId, who.CannonId);
        unitProperty = planeProperty;
        suppliesProperty = new SuppliesProperty { colliderSize = 100f, flashBombDuration = 5f, canUseFlashBomb = true };
    }
}
