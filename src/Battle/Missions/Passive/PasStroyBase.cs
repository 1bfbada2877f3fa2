namespace Saltwing.Battle;

/// <summary>What has to happen first.</summary>
public abstract class PasStroyBase
{
    public int pasId { get; set; }

    /// <summary>It has happened; it will not a second time.</summary>
    public bool isTriggered { get; set; }

    /// <summary>What follows.</summary>
    public PasStroyEventBase Event { get; set; } = null!;

    public abstract PasStroyTriggerType Type { get; }

    public abstract void Init(string[] fields);

    /// <param name="unit">whom the news is about, if it is about somebody</param>
    public abstract bool Holds(UnitWrap? unit);

    public static PasStroyBase? Create(PasStroyTriggerType type) => type switch
    {
        PasStroyTriggerType.AiDestroy => new PasStroyAiDestroy(),
        PasStroyTriggerType.EnterRange => new PasStroyEnterRng(),
        PasStroyTriggerType.HpPercentage => new PasStroyHpPercentage(),
        _ => null,
    };
}

/// <summary>All units of some rows are gone.</summary>
public sealed class PasStroyAiDestroy : PasStroyBase
{
    readonly Dictionary<int, int> killCounts = [];

    public override PasStroyTriggerType Type => PasStroyTriggerType.AiDestroy;

    public override void Init(string[] fields)
    {
        foreach (int id in PasFields.Numbers(fields[0]))
            killCounts[id] = 0;
    }

    public override bool Holds(UnitWrap? unit)
    {
        int id = unit!.unitAction.combatId;
        if (!killCounts.TryGetValue(id, out int dead))
            return false;
        killCounts[id] = dead + 1;
        return killCounts.All(static group => group.Value >= MapStroyCombatMgr.Instance.GetById(group.Key).unitCount);
    }
}

/// <summary>The player, or a unit of a row, has come into a rectangle over the ground.</summary>
public sealed class PasStroyEnterRng : PasStroyBase
{
    int watched;
    Vector2 centre, halfSize, xHoriz, zHoriz;

    public override PasStroyTriggerType Type => PasStroyTriggerType.EnterRange;

    public override void Init(string[] fields)
    {
        watched = PasFields.Numbers(fields[0])[0];
        (centre, halfSize) = (PasFields.Pair(fields[1]), PasFields.Pair(fields[2]));
        (float sin, float cos) = MathF.SinCos(PasFields.Decimal(fields[3]) * Space.ToRadians);
        (xHoriz, zHoriz) = (new Vector2(cos, -sin), new Vector2(sin, cos));
    }

    // looked up anew each time: a plane that was lost has another one in its place
    public override bool Holds(UnitWrap? unit) => watched == 0
        ? IsInside(FightUnitsInfo.Instance.Player)
        : PasFields.UnitsOf(watched).Exists(found => IsInside(found.Object));

    bool IsInside(SceneObject? thing)
    {
        if (!thing.Exists())
            return false;
        Vector2 off = new Vector2(thing.Position.X, thing.Position.Z) - centre;
        return MathF.Abs(Vector2.Dot(off, xHoriz)) <= halfSize.X && MathF.Abs(Vector2.Dot(off, zHoriz)) <= halfSize.Y;
    }
}

/// <summary>A unit has lost so much of its HP.</summary>
public sealed class PasStroyHpPercentage : PasStroyBase
{
    int combatId;
    float hpRatio;

    public override PasStroyTriggerType Type => PasStroyTriggerType.HpPercentage;

    public override void Init(string[] fields) => (combatId, hpRatio) = (PasFields.Numbers(fields[0])[0], PasFields.Decimal(fields[1]));

    public override bool Holds(UnitWrap? unit) => unit!.unitAction.combatId == combatId && unit.unitAction.HpPercent() <= hpRatio;
}
