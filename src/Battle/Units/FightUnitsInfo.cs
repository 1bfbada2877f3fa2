namespace Saltwing.Battle;

/// <summary>Sent when the effect of an electromagnetic pulse begins or ends.</summary>
public readonly record struct Pulse(bool On);

/// <summary>The units of a battle by camp, and the player's plane.</summary>
public sealed class FightUnitsInfo : MonoSingleton<FightUnitsInfo>
{
    Routine? pulseEnd;

    public UnitList friendUnitMangerList { get; } = [];
    public UnitList enemyUnitMangerList { get; } = [];
    public UnitList thirdPartyUnitMangerList { get; } = [];
    public SceneObject? Player { get; set; }
    /// <summary>The player's view; null without a camera.</summary>
    public ISight? Sight { get; set; }

    /// <summary>Pilot and equipment of the player's plane.</summary>
    public PlayerConfigure Pilot { get; set; } = new();

    public string CurrentPlaneName { get; set; } = "";
    public PlaneType CurPlaneType { get; set; } = PlaneType.Fighter;
    public Camps camp { get; set; } = Camps.Blue;

    /// <summary>Whether the next cannon hit shows the hit banner.</summary>
    public bool isHitInfo { get; set; } = true;

    /// <summary>True during an electromagnetic pulse, which blinds the radar and prevents manoeuvres.</summary>
    public bool isApplyEP { get; private set; }

    public Vector3 PlayerPosition => Player.Exists() ? Player.Position : Vector3.Zero;

    public int EnemyUnitCount => enemyUnitMangerList.Count;

    /// <summary>The units of a camp. The lists are those of the player's friends and enemies, whatever the colour of the player's camp.</summary>
    public List<UnitWrap>? GetUnitByCamp(Camps of) => of switch
    {
        Camps.NULL => null,
        Camps.Yellow => thirdPartyUnitMangerList,
        _ => of == camp ? friendUnitMangerList : enemyUnitMangerList,
    };

    /// <summary>Velocity of a unit that has moved by the given distance in this frame. The player's plane moves by the average of recent frame times, so
    /// that it does not shake on the screen when they differ.</summary>
    public Vector3 VelocityOf(SceneObject? unit, Vector3 moved)
    {
        float seconds = unit == Player ? Clock.SmoothDelta : Clock.Delta;
        return seconds > 0f ? moved / seconds : Vector3.Zero;
    }

    public void Forget(UnitWrap unit)
    {
        if (!enemyUnitMangerList.Remove(unit) && !friendUnitMangerList.Remove(unit))
            thirdPartyUnitMangerList.Remove(unit);
    }

    /// <summary>Creates the unit that a row of the mission tables describes.</summary>
    public SceneObject? CreateOnDate(UnitCreateInfo order, Configs.MapStroyCombatData row)
    {
        order.specificType = (UnitSpecificType)row.unitSpecificType;
        order.grade = row.unitConfigId;
        order.camp = (Camps)row.camp;
        order.isLock = row.preSpawn == 1;
        order.doAttack = row.attackFlag == 1;
        order.combatId = row.combatId;
        return UnitsCreator.CreateUnit(order);
    }

    public void ChuangeCamp(SceneObject unit, UnitSpecificType kind, Camps to)
    {
        if (kind != UnitSpecificType.Player)
            UnitFactoryMgr.GetFactory(kind)?.ChangeUnitCamp(unit, to);
    }

    /// <summary>Starts an electromagnetic pulse. A new one starts the time anew.</summary>
    public void ApplyElectromagneticPulse(float seconds)
    {
        pulseEnd?.Stop();
        pulseEnd = After(seconds, EndElectromagneticPulse);
        if (!isApplyEP)
            SetPulse(true);
    }

    public override void Release() => CurrentPlaneName = "";

    void EndElectromagneticPulse() => SetPulse(false);

    void SetPulse(bool on)
    {
        isApplyEP = on;
        Messenger.Tell(new Pulse(on));
    }
}
