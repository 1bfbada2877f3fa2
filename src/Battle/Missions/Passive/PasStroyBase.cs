using static Saltwing.Tables.Configs;

namespace Saltwing.Battle;

/// <summary>Trigger of a passive event: the condition that has to be met first.</summary>
public abstract class PasStroyBase
{
    public int pasId { get; set; }

    /// <summary>True once the condition has been met. A trigger fires only once.</summary>
    public bool isTriggered { get; set; }

    /// <summary>The event that the trigger starts.</summary>
    public PasStroyEventBase Event { get; set; } = null!;

    /// <param name="unit">the unit that was lost or damaged, if the check is about one</param>
    public abstract bool Holds(UnitWrap? unit);
}

/// <summary>Fires when units of the given rows have been destroyed.</summary>
/// <param name="enough">number of destroyed units in all rows together; 0 means all units</param>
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

/// <summary>Fires when the player, or a unit of a row, enters a rectangular area.</summary>
public sealed class PasStroyEnterRng([RowOf(typeof(MapStroyCombat), OrNone = true)] int watched, Vector2 centre, Vector2 halfSize, float angle) : PasStroyBase
{
    public static readonly PasKind Kind = new(PasStroyTriggerType.EnterRange);

    readonly Vector2 xHoriz = new(MathF.Cos(angle * Space.ToRadians), -MathF.Sin(angle * Space.ToRadians)),
        zHoriz = new(MathF.Sin(angle * Space.ToRadians), MathF.Cos(angle * Space.ToRadians));

    // looked up each time, because a lost plane is replaced by a new object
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

/// <summary>Fires when the HP of a unit have fallen to a share of the maximum.</summary>
public sealed class PasStroyHpPercentage([RowOf(typeof(MapStroyCombat))] int combatId, float hpRatio) : PasStroyBase
{
    public static readonly PasKind Kind = new(PasStroyTriggerType.HpPercentage);

    public override bool Holds(UnitWrap? unit) => unit!.unitAction.combatId == combatId && unit.unitAction.HpPercent() <= hpRatio;
}
