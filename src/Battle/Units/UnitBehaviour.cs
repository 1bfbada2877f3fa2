namespace Saltwing.Battle;

/// <summary>Sent when something that players see of a unit has changed: its HP or shield, its name or buffs, or whether it is invisible.</summary>
public readonly record struct UnitChanged(UnitBehaviour Unit);

/// <summary>Base of all units of a battle, with their identity, side and HP. Other objects reach it through its <see cref="UnitWrap"/>.</summary>
public abstract partial class UnitBehaviour : Component
{
    public int id { get; set; }
    public UnitWrap unitManager { get; set; } = null!;
    public UnitAttribute unitProperty { get; set; } = null!;
    public SceneObject unitNode { get; set; } = null!;
    public Camps camp { get; set; }
    public PlayerType playerType { get; set; }
    public UnitType unitType { get; set; }
    public PlaneType planeType { get; set; } = PlaneType.Fighter;
    public UnitSpecificType specificType { get; set; }

    /// <summary>Name displayed to players, for example on the markers of planes and drones.</summary>
    public string unitAlias { get; set; } = "";

    public SceneObject? target { get; set; }

    /// <summary>The unit that this one is a part of.</summary>
    public UnitBehaviour? parentAction { get; set; }

    /// <summary>True for a part whose destruction damages the unit that it belongs to.</summary>
    public bool isHitRelation { get; set; }

    public int combatId { get; set; }

    /// <summary>True if this machine decides about the unit. In a battle between players, each plane is flown on its player's machine and only shown
    /// on the others. Shots take the value from their shooter.</summary>
    public bool FlownHere { get; set; } = true;

    public bool isAttactPlayer { get; set; } = true;
    public bool isUnlockSupplies { get; set; }
    public bool isParalysis { get; set; }
    public int grade { get; set; }
    public string LastAttackerName { get; protected set; } = "";

    /// <summary>Source of the last damage, such as guns, missiles or the ground.</summary>
    public DamageSource LastDamage { get; internal set; }

    /// <summary>Paint chosen by the pilot; empty for the usual one.</summary>
    public string skin { get; set; } = "";

    public InvisibleState invisibleState { get; private set; }

    /// <summary>True if the mission is about this unit.</summary>
    public bool isGoal { get; set; }

    /// <summary>Hide the unit's HP from the player, and the unit itself from the radar.</summary>
    public bool isHpHidden { get; set; }

    public bool isOffRadar { get; set; }

    /// <summary>True for a unit without a marker, because nobody is to shoot at it.</summary>
    public bool isUnmarked { get; set; }

    /// <summary>Buffs of the unit's team by name, with their levels.</summary>
    public Dictionary<string, int> teamBuffs { get; } = [];

    public virtual void Init(Camps camp, UnitType unitType, UnitSpecificType specificType, string configId, int userId)
    {
        unitNode = Object;
        unitManager = Get<UnitWrap>()!;
        this.camp = camp;
        this.unitType = unitType;
        this.specificType = specificType;
        playerType = SideOf(camp);
        if (unitType == UnitType.PlayerPlane)
        {
            Messenger.BroadcastEvent(FightConst.PLAYER_CREATED, Object);
            MyDebug.Debug.Log("the player's plane is in the air", this);
            return;
        }
        if (!unitManager.targetManager.Exists())
            return;
        Announce();
    }

    public void ChangeCamp(Camps to)
    {
        camp = to;
        playerType = SideOf(to);
        Announce();
        ArmorFresh();
        MyDebug.Debug.Log($"now fights for {to}", this);
    }

    public abstract float Speed();

    public virtual float EnergyPercent() => 0f;

    public virtual void SetGrade(int value) => grade = value;

    public virtual string GetMarkerName() => "";

    public virtual void SetIsParalysis(bool on) => isParalysis = on;

    public virtual void Invisible(InvisibleState state)
    {
        if (unitManager.targetManager.Exists())
        {
            unitManager.targetManager.targetType = state switch
            {
                InvisibleState.invisible => MisTgtType.invisible,
                InvisibleState.invisibleBeAnti => MisTgtType.invisibleBeAnti,
                _ => MisTgtType.air,
            };
        }
        invisibleState = state;
        Tell();
    }

    public void TeamBuffState(string name, bool on, int level)
    {
        if (on)
            teamBuffs[name] = level;
        else
            teamBuffs.Remove(name);
        Tell();
    }

    /// <summary>Sets whether the player has to find the unit before it can be locked, and the seconds for which it has to be watched. With 0 seconds
    /// it is found at once.</summary>
    public void SetDiscoveryLock(bool on, float seconds)
    {
        if (unitManager.targetManager is not { } lockTarget)
            return;
        lockTarget.isDiscoveryLock = on;
        lockTarget.interferMLockSpd = seconds;
        if (on && seconds <= 0f)
        {
            lockTarget.BeDiscoveryLocked();
            lockTarget.SetDiscoveryTime(100, Discovery.Known);
        }
        else
        {
            lockTarget.SetDiscoveryTime(0, on ? Discovery.Searched : Discovery.Known);
        }
    }

    PlayerType SideOf(Camps of) =>
        of == Camps.Yellow ? PlayerType.ThirdParty
        : of == FightUnitsInfo.Instance.camp ? PlayerType.Friend
        : PlayerType.Enemy;

    void Announce()
    {
        PlayerType side = camp == FightUnitsInfo.Instance.camp ? PlayerType.Friend : PlayerType.Enemy;
        Messenger.BroadcastEvent(FightConst.UNIT_ADDED, unitManager, side);
    }

    /// <summary>Sends <see cref="UnitChanged"/>, so that markers, plates and models are updated.</summary>
    public void Tell() => Messenger.Tell(new UnitChanged(this));
}
