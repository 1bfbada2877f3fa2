using static Saltwing.Tables.Configs;

namespace Saltwing.Battle;

/// <summary>Something that happens by itself in a mission, at once or for as long as it is needed.</summary>
public abstract class PasStroyEventBase
{
    public int pasId { get; set; }

    /// <summary>It is over.</summary>
    public bool isTrigger { get; set; }

    /// <summary>One frame of it.</summary>
    public abstract void Trigger(MapModeBasicCtl mode);
}

/// <summary>Units of some rows come.</summary>
public sealed class PasStroyCreatorAiUnit([RowOf(typeof(MapStroyCombat))] int[] combatIds) : PasStroyEventBase
{
    public static readonly PasKind Kind = new(PasStroyEventType.CreatorAiUnit);

    public override void Trigger(MapModeBasicCtl mode)
    {
        isTrigger = true;
        mode.SpawnCombatRows(combatIds.Select(MapStroyCombatMgr.Instance.GetById));
    }
}

/// <summary>Plays a chain of dialogue lines. Nobody speaks to a pilot who has been shot down: it waits until he is back.</summary>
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

/// <summary>Units change sides.</summary>
public sealed class PasStroyChangeCamp : PasStroyEventBase
{
    public static readonly PasKind Kind = new(PasStroyEventType.ChangeCamp);

    readonly int combatId;
    readonly Camps targetCamp;

    /// <param name="kind">only for people who read the table</param>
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

/// <summary>The player's plane changes.</summary>
public sealed class PasStroyChangeProperty([RowOf(typeof(MapStroyCombat), OrNone = true)] int combatId, string attrName, int value) : PasStroyEventBase
{
    public static readonly PasKind Kind = new(PasStroyEventType.ChangeProperty);

    public override void Trigger(MapModeBasicCtl mode)
    {
        isTrigger = true;
        FightUnitsInfo.Instance.SetUnitAttr(combatId, attrName, value);
    }
}

/// <summary>Other entries end, or never begin.</summary>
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

/// <summary>The first unit of a row drives along a road.</summary>
public sealed class PasStroyFixRouteMove([RowOf(typeof(MapStroyCombat))] int combatId, int step, int loopType, Vector3[] points) : PasStroyEventBase
{
    public static readonly PasKind Kind = new(PasStroyEventType.FixRouteMove);

    /// <summary>Slower, they would slide through the bends.</summary>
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

/// <summary>Units of some rows do nothing any more, also those who come later.</summary>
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

/// <summary>Some units cannot be hurt or locked, or can be again.</summary>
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
