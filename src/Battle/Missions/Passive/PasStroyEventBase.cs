using static Saltwing.Tables.Configs;

namespace Saltwing.Battle;

/// <summary>A passive event of a mission. It acts once, or in each frame until it is done.</summary>
public abstract class PasStroyEventBase
{
    public int pasId { get; set; }

    /// <summary>True once the event is done.</summary>
    public bool isTrigger { get; set; }

    /// <summary>Runs one frame of the event.</summary>
    public abstract void Trigger(MapModeBasicCtl mode);
}

/// <summary>Creates the units of the given rows.</summary>
public sealed class PasStroyCreatorAiUnit([RowOf(typeof(MapStroyCombat))] int[] combatIds) : PasStroyEventBase
{
    public static readonly PasKind Kind = new(PasStroyEventType.CreatorAiUnit);

    public override void Trigger(MapModeBasicCtl mode)
    {
        isTrigger = true;
        mode.SpawnCombatRows(combatIds.Select(MapStroyCombatMgr.Instance.GetById));
    }
}

/// <summary>Plays a chain of dialogue lines. Waits while the player has no plane.</summary>
public sealed class PasStroyPlayStroy([RowOf(typeof(FightStroy))] int stroyId) : PasStroyEventBase
{
    public static readonly PasKind Kind = new(PasStroyEventType.PlayStroy);

    public override void Trigger(MapModeBasicCtl mode)
    {
        if (!FightUnitsInfo.Instance.Player.Exists())
            return;
        isTrigger = true;
        mode.Run(mode.PlayStroy(null, stroyId));
    }
}

/// <summary>Moves the units of a row to another camp.</summary>
public sealed class PasStroyChangeCamp : PasStroyEventBase
{
    public static readonly PasKind Kind = new(PasStroyEventType.ChangeCamp);

    readonly int combatId;
    readonly Camps targetCamp;

    /// <param name="kind">not used; a remark for readers of the table</param>
    public PasStroyChangeCamp([RowOf(typeof(MapStroyCombat))] int combatId, string kind, int targetCamp) =>
        (this.combatId, this.targetCamp) = (combatId, (Camps)targetCamp);

    public override void Trigger(MapModeBasicCtl mode)
    {
        isTrigger = true;
        foreach (UnitWrap unit in PasFields.UnitsOf(combatId))
            FightUnitsInfo.Instance.ChuangeCamp(unit.Object, unit.unitAction.specificType, targetCamp);
    }
}

/// <summary>Replaces the lost units of a row, one after the other.</summary>
public sealed class PasStroySustainedCreator([RowOf(typeof(MapStroyCombat))] int combatId, float interval) : PasStroyEventBase
{
    public static readonly PasKind Kind = new(PasStroyEventType.SustainedCreator);

    float timer;

    public override void Trigger(MapModeBasicCtl mode)
    {
        if (timer < interval)
        {
            timer += mode.Clock.Delta;
            return;
        }
        Configs.MapStroyCombatData row = MapStroyCombatMgr.Instance.GetById(combatId);
        if (PasFields.UnitsOf(combatId).Count >= row.unitCount)
            return;
        mode.SpawnCombatUnit(row, mode.World.Chance.Range(0, row.unitCount));
        timer = 0f;
    }
}

/// <summary>Changes an attribute of the player's plane.</summary>
public sealed class PasStroyChangeProperty([RowOf(typeof(MapStroyCombat), OrNone = true)] int combatId, string attrName, int value) : PasStroyEventBase
{
    public static readonly PasKind Kind = new(PasStroyEventType.ChangeProperty);

    public override void Trigger(MapModeBasicCtl mode)
    {
        isTrigger = true;
        FightUnitsInfo.Instance.SetUnitAttr(combatId, attrName, value);
    }
}

/// <summary>Removes other entries: triggers that wait never fire, and events that run are ended.</summary>
public sealed class PasStroyRemoveEvent([RowOf(typeof(PassiveStroy))] int[] pasIds) : PasStroyEventBase
{
    public static readonly PasKind Kind = new(PasStroyEventType.RemoveEvent);

    public override void Trigger(MapModeBasicCtl mode)
    {
        isTrigger = true;
        foreach (int id in pasIds)
            mode.passiveEvents.Remove(id);
    }
}

/// <summary>Moves the first unit of a row along a road.</summary>
public sealed class PasStroyFixRouteMove([RowOf(typeof(MapStroyCombat))] int combatId, int step, int loopType, Vector3[] points) : PasStroyEventBase
{
    public static readonly PasKind Kind = new(PasStroyEventType.FixRouteMove);

    /// <summary>Degrees per second. With a lower rate, vehicles would slide through the bends.</summary>
    const float TurnRate = 40f;

    public override void Trigger(MapModeBasicCtl mode)
    {
        isTrigger = true;
        if (PasFields.UnitsOf(combatId) is [var first, ..])
        {
            first.Object.GetOrAdd<MoveByBezierControl>().InitPoint(new Route(points)
            {
                FixedStep = step, Loops = loopType == 1, TurnRate = TurnRate, FromStart = true, Drives = true,
            });
        }
    }
}

/// <summary>Paralyses the units of the given rows, including those that are created later.</summary>
public sealed class PasStroyUnitParalysis([RowOf(typeof(MapStroyCombat))] int[] combatIds) : PasStroyEventBase
{
    public static readonly PasKind Kind = new(PasStroyEventType.UnitParalysis);

    public override void Trigger(MapModeBasicCtl mode)
    {
        foreach (int id in combatIds)
        {
            foreach (UnitWrap unit in PasFields.UnitsOf(id))
            {
                if (!unit.unitAction.isParalysis)
                    unit.unitAction.SetIsParalysis(true);
            }
        }
    }
}

/// <summary>Makes units invulnerable and impossible to lock on, or makes them normal targets again.</summary>
public sealed class PasStroyCantBeAtt([RowOf(typeof(MapStroyCombat))] int[] combatIds, int free) : PasStroyEventBase
{
    public static readonly PasKind Kind = new(PasStroyEventType.CantBeAtt);

    public override void Trigger(MapModeBasicCtl mode)
    {
        isTrigger = true;
        bool protect = free == 0;
        foreach (UnitWrap wrap in combatIds.SelectMany(PasFields.UnitsOf))
        {
            UnitBehaviour unit = wrap.unitAction;
            unit.SetLockHp(protect ? unit.unitProperty.Hp : UnitBehaviour.NoLock);
            unit.isUnmarked = unit.isOffRadar = protect;
            unit.Tell();
            if (wrap.targetManager is { } lockTarget)
                lockTarget.targetType = protect ? MisTgtType.cantLock : MisTgtType.air;
        }
    }
}
