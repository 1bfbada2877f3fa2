namespace Saltwing.Battle;

/// <summary>What can be seen of a unit has changed: its hull or shield, its name or buffs, whether it is visible.</summary>
public readonly record struct UnitChanged(UnitBehaviour Unit);

/// <summary>What every unit of a battle shares: who it is, whose side it is on, what it can take. Others reach it
/// through its <see cref="UnitWrap"/>.</summary>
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

    /// <summary>The name that players read; the marker of planes and drones shows it.</summary>
    public string unitAlias { get; set; } = "";

    public SceneObject? target { get; set; }

    /// <summary>The unit that this one is a part of.</summary>
    public UnitBehaviour? parentAction { get; set; }

    /// <summary>Damage to this part counts for the whole.</summary>
    public bool isHitRelation { get; set; }

    public int combatId { get; set; }

    /// <summary>The truth about this unit is here. Among people, each one's plane is flown by his own machine, and what others fly is only shown.
    /// Shots inherit it from the shooter.</summary>
    public bool FlownHere { get; set; } = true;

    public bool isAttactPlayer { get; set; } = true;
    public bool isUnlockSupplies { get; set; }
    public bool isParalysis { get; set; }
    public int grade { get; set; }
    public string LastAttackerName { get; protected set; } = "";

    /// <summary>What hit the unit last: guns, missiles, or the ground.</summary>
    public DamageSource LastDamage { get; protected set; }

    /// <summary>The paint that its pilot has chosen; empty for the usual one.</summary>
    public string skin { get; set; } = "";

    public InvisibleState invisibleState { get; private set; }

    /// <summary>A mission is about this unit.</summary>
    public bool isGoal { get; set; }

    /// <summary>The player does not need to know what this unit can take, or that it is there at all.</summary>
    public bool isHpHidden { get; set; }

    public bool isOffRadar { get; set; }

    /// <summary>Nobody is to shoot at it: it has no marker.</summary>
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

    /// <summary>Story targets that must be found before they can be locked. 0 seconds: found at once.</summary>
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

    /// <summary>Markers, plates and looks read the unit again.</summary>
    public void Tell() => Messenger.Tell(new UnitChanged(this));
}
