namespace Saltwing.Battle;

/// <summary>Something that happens by itself in a mission, at once or for as long as it is needed.</summary>
public abstract class PasStroyEventBase
{
    public int pasId { get; set; }

    /// <summary>It is over.</summary>
    public bool isTrigger { get; set; }

    public abstract void Init(string[] fields);

    /// <summary>One frame of it.</summary>
    public abstract void Trigger(MapModeBasicCtl mode);

    public static PasStroyEventBase? Create(PasStroyEventType type) => type switch
    {
        PasStroyEventType.CreatorAiUnit => new PasStroyCreatorAiUnit(),
        PasStroyEventType.PlayStroy => new PasStroyPlayStroy(),
        PasStroyEventType.ChangeCamp => new PasStroyChangeCamp(),
        PasStroyEventType.SustainedCreator => new PasStroySustainedCreator(),
        PasStroyEventType.ChangeProperty => new PasStroyChangeProperty(),
        PasStroyEventType.RemoveEvent => new PasStroyRemoveEvent(),
        PasStroyEventType.FixRouteMove => new PasStroyFixRouteMove(),
        PasStroyEventType.UnitParalysis => new PasStroyUnitParalysis(),
        PasStroyEventType.CantBeAtt => new PasStroyCantBeAtt(),
        _ => null,
    };
}

/// <summary>Units of some rows come.</summary>
public sealed class PasStroyCreatorAiUnit : PasStroyEventBase
{
    int[] combatIds = [];

    public override void Init(string[] fields) => combatIds = PasFields.Numbers(fields[0]);

    public override void Trigger(MapModeBasicCtl mode)
    {
        isTrigger = true;
        foreach (int id in combatIds)
        {
            Configs.MapStroyCombatData row = MapStroyCombatMgr.Instance.GetById(id);
            for (int i = 0; i < row.unitCount; i++)
                mode.SpawnCombatUnit(row, i);
        }
    }
}

/// <summary>Somebody speaks.</summary>
public sealed class PasStroyPlayStroy : PasStroyEventBase
{
    int stroyId;

    public override void Init(string[] fields) => stroyId = PasFields.Numbers(fields[0])[0];

    public override void Trigger(MapModeBasicCtl mode)
    {
        isTrigger = true;
        mode.Run(mode.PlayStroy(null, stroyId));
    }
}

/// <summary>Units change sides.</summary>
public sealed class PasStroyChangeCamp : PasStroyEventBase
{
    int combatId;
    Camps targetCamp;

    public override void Init(string[] fields) => (combatId, targetCamp) = (PasFields.Numbers(fields[0])[0], (Camps)PasFields.Numbers(fields[2])[0]);

    public override void Trigger(MapModeBasicCtl mode)
    {
        isTrigger = true;
        foreach (UnitWrap unit in PasFields.UnitsOf(combatId))
            FightUnitsInfo.Instance.ChuangeCamp(unit.Object, unit.unitAction.specificType, targetCamp);
    }
}

/// <summary>Whoever is lost of a row is replaced, one after the other.</summary>
public sealed class PasStroySustainedCreator : PasStroyEventBase
{
    int combatId;
    float interval, timer;

    public override void Init(string[] fields) => (combatId, interval) = (PasFields.Numbers(fields[0])[0], PasFields.Decimal(fields[1]));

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
public sealed class PasStroyChangeProperty : PasStroyEventBase
{
    int combatId, value;
    string attrName = "";

    public override void Init(string[] fields) => (combatId, attrName, value) = (PasFields.Numbers(fields[0])[0], fields[1], PasFields.Numbers(fields[2])[0]);

    public override void Trigger(MapModeBasicCtl mode)
    {
        isTrigger = true;
        FightUnitsInfo.Instance.SetUnitAttr(combatId, attrName, value);
    }
}

/// <summary>Other entries end, or never begin.</summary>
public sealed class PasStroyRemoveEvent : PasStroyEventBase
{
    int[] pasIds = [];

    public override void Init(string[] fields) => pasIds = PasFields.Numbers(fields[0]);

    public override void Trigger(MapModeBasicCtl mode)
    {
        isTrigger = true;
        foreach (int id in pasIds)
            mode.passiveEvents.Remove(id);
    }
}

/// <summary>The first unit of a row drives along a road.</summary>
public sealed class PasStroyFixRouteMove : PasStroyEventBase
{
    /// <summary>Slower, they would slide through the bends.</summary>
    const float TurnRate = 40f;

    int combatId;
    Route route = null!;

    public override void Init(string[] fields)
    {
        combatId = PasFields.Numbers(fields[0])[0];
        route = new Route(PasFields.Places(fields[3]))
        {
            FixedStep = PasFields.Numbers(fields[1])[0], Loops = PasFields.Numbers(fields[2])[0] == 1, TurnRate = TurnRate, FromStart = true, Drives = true,
        };
    }

    public override void Trigger(MapModeBasicCtl mode)
    {
        isTrigger = true;
        if (PasFields.UnitsOf(combatId) is [var first, ..])
            first.Object.GetOrAdd<MoveByBezierControl>().InitPoint(route);
    }
}

/// <summary>Units of some rows do nothing any more, also those who come later.</summary>
public sealed class PasStroyUnitParalysis : PasStroyEventBase
{
    int[] combatIds = [];

    public override void Init(string[] fields) => combatIds = PasFields.Numbers(fields[0]);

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

/// <summary>Nobody can hurt or lock some units, or everybody can again.</summary>
public sealed class PasStroyCantBeAtt : PasStroyEventBase
{
    int[] combatIds = [];
    bool protect;

    public override void Init(string[] fields) => (combatIds, protect) = (PasFields.Numbers(fields[0]), PasFields.Numbers(fields[1])[0] == 0);

    public override void Trigger(MapModeBasicCtl mode)
    {
        isTrigger = true;
        foreach (UnitWrap wrap in combatIds.SelectMany(PasFields.UnitsOf))
        {
            UnitBehaviour unit = wrap.unitAction;
            unit.SetLockHp(protect ? unit.unitProperty.Hp : UnitBehaviour.NoLock);
            unit.isHpHidden = unit.isOffRadar = protect;
            unit.Tell();
            if (wrap.targetManager is { } lockTarget)
                lockTarget.targetType = protect ? MisTgtType.cantLock : MisTgtType.air;
        }
    }
}
