using static Saltwing.Tables.Configs;

namespace Saltwing.Battle;

/// <summary>What has to happen first.</summary>
public abstract class PasStroyBase
{
    public int pasId { get; set; }

    /// <summary>It has happened; it will not a second time.</summary>
    public bool isTriggered { get; set; }

    /// <summary>What follows.</summary>
    public PasStroyEventBase Event { get; set; } = null!;

    /// <param name="unit">the unit that the news is about, if there is one</param>
    public abstract bool Holds(UnitWrap? unit);
}

/// <summary>Units of some rows are gone.</summary>
/// <param name="enough">so many of them together; all, when nothing is said</param>
public sealed class PasStroyAiDestroy([RowOf(typeof(MapStroyCombat))] int[] combatIds, int enough = 0) : PasStroyBase
{
    public static readonly PasKind Kind = new(PasStroyTriggerType.AiDestroy);

    readonly Dictionary<int, int> killCounts = combatIds.Distinct().ToDictionary(static id => id, static _ => 0);

    public override bool Holds(UnitWrap? unit)
    {
        int id = unit!.unitAction.combatId;
        if (!killCounts.TryGetValue(id, out int dead))
            return false;
        killCounts[id] = dead + 1;
        return enough > 0 ? killCounts.Values.Sum() >= enough
            : killCounts.All(static group => group.Value >= MapStroyCombatMgr.Instance.GetById(group.Key).unitCount);
    }
}

/// <summary>The player, or a unit of a row, has come into a rectangle over the ground.</summary>
public sealed class PasStroyEnterRng([RowOf(typeof(MapStroyCombat), OrNone = true)] int watched, Vector2 centre, Vector2 halfSize, float angle) : PasStroyBase
{
    public static readonly PasKind Kind = new(PasStroyTriggerType.EnterRange);

    readonly Vector2 xHoriz = new(MathF.Cos(angle * Space.ToRadians), -MathF.Sin(angle * Space.ToRadians)),
        zHoriz = new(MathF.Sin(angle * Space.ToRadians), MathF.Cos(angle * Space.ToRadians));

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
public sealed class PasStroyHpPercentage([RowOf(typeof(MapStroyCombat))] int combatId, float hpRatio) : PasStroyBase
{
    public static readonly PasKind Kind = new(PasStroyTriggerType.HpPercentage);

    public override bool Holds(UnitWrap? unit) => unit!.unitAction.combatId == combatId && unit.unitAction.HpPercent() <= hpRatio;
}
