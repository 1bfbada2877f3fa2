namespace Saltwing.Battle;

/// <summary>How rows of PassiveStroy write lists, places and units.</summary>
static class PasFields
{
    public static int[] Numbers(string field) => [.. field.Split(',').Select(static part => int.Parse(part, CultureInfo.InvariantCulture))];

    public static float Decimal(string field) => float.Parse(field, CultureInfo.InvariantCulture);

    public static Vector2 Pair(string field) => field.Trim('(', ')').Split(',') is var parts ? new(Decimal(parts[0]), Decimal(parts[1])) : default;

    /// <summary>Whole numbers; a point stands between two places.</summary>
    public static Vector3[] Places(string field) =>
        [.. field.Split('.').Select(static place => Numbers(place.Trim('(', ')')) is var at ? new Vector3(at[0], at[1], at[2]) : default)];

    /// <summary>The living units of a row; a list of its own, because those found may leave their camp.</summary>
    public static List<UnitWrap> UnitsOf(int combatId) =>
        FightUnitsInfo.Instance.GetUnitByCamp((Camps)MapStroyCombatMgr.Instance.GetById(combatId).camp)?
            .FindAll(unit => unit.Exists() && unit.unitAction.combatId == combatId) ?? [];
}
