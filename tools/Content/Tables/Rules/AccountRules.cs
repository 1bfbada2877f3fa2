/*
 * Checks the tables behind a player's account: levels, items, names, banned words, login servers
 * and locked functions. The public methods do not depend on each other or on an order; each reads
 * its tables from the TableCheck and reports errors there or at a row. Items uses OwnTable to
 * compare the item table with the tables of the goods in both directions.
 */
using System.Globalization;
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

static class AccountRules
{
    /// <summary>
    /// Both ends belong to the reserved range: items 8000 and 9000 are allowed, 8001 and 8999 are
    /// not.
    /// </summary>
    const int FirstServerBox = 8001, LastServerBox = 8999;

    public static void Levels(TableCheck check)
    {
        // Asking for the ids from 1 to the number of rows finds any gap: with the rows 1, 2 and 4
        // the range is 1 to 3, and 3 is missing.
        check.Complete<Configs.levelUp>(1, check.Table<Configs.levelUp>().mDataMap.Count, "levels have no gaps");
        check.Complete<Configs.parameter>(parameterMagr.HighestPlaneLevel, parameterMagr.HighestPlaneLevel, "the highest plane level");
        check.Complete<Configs.parameter>(parameterMagr.PartLevelIcon, parameterMagr.PartLevelIcon, "icon of a part level");
        // Slots count from 0, so the last id is one below the number of rows. Max keeps the range
        // at 0 to 0 for an empty table, which then still lacks row 0.
        check.Complete<Configs.battlePage>(0, Math.Max(0, check.Table<Configs.battlePage>().mDataMap.Count - 1), "slots have no gaps");
        check.Needs<Configs.PlayerArgs>(check.Table<Configs.PlayerArgs>().mDataList.Count == 1, "has exactly one row");
        // The pattern fails for no row, for two rows and for a price list that is null or empty.
        check.Needs<Configs.GoldCosume>(
            check.Table<Configs.GoldCosume>().mDataList is [{ refreshCosts.Length: > 0, reviveCosts.Length: > 0 }],
            "has exactly one row, and both price lists an entry");
    }

    public static void Items(TableCheck check)
    {
        Configs.item items = check.Table<Configs.item>();
        foreach (var (line, item) in check.Each(items))
        {
            // An item with a table of its own shares its id with a row there.
            if (OwnTable((GoodsType)item.type) is { } own)
                line.Needs(check.Has(own, item.id), "type", $"{own.Name} has no row {item.id}");
            line.Needs(item.id is < FirstServerBox or > LastServerBox, "id", "the server's boxes take this number");
            // Only items without a table of their own must have their icon drawn; portraits are
            // looked up in another folder than the rest.
            if (OwnTable((GoodsType)item.type) is null)
            {
                string folder = item.type == (int)GoodsType.PORTRAITS_TYPE ? "icons" : "items";
                line.Needs(check.Pictures(folder).Contains(item.icon), "icon", $"content/{folder} draws no {item.icon}");
            }
            if (item.type == (int)GoodsType.PLANE_EXP)
                line.Needs(int.TryParse(item.effectValue, CultureInfo.InvariantCulture, out _), "effectValue", "is the experience that it gives");
        }
        // The opposite direction: a row in a table of goods needs an item with the same id and the
        // matching type.
        foreach (GoodsType type in Enum.GetValues<GoodsType>())
        {
            if (OwnTable(type) is not { } table)
                continue;
            foreach (var (id, row) in check.Table(table).AllRows)
            {
                // Planes that the hangar does not show need no item. Rows of the other tables
                // always do.
                bool owned = row is not Configs.PlaneCodeData plane || plane.showInHangar == 1;
                // A missing item gives null, which equals no type, so a missing item and one of
                // the wrong type are both reported.
                check.Line(table, id).Needs(!owned || items.Find(id)?.type == (int)type, "id", $"the item table has no row of type {(int)type} for it");
            }
        }
        foreach (int id in (int[])[Rows.Diamonds, Rows.Gold])
            check.Needs<Configs.item>(items.Find(id)?.type == (int)GoodsType.CURRENCY_TYPE, $"row {id} must be a currency");
        check.Complete<Configs.item>(Rows.Silicon, Rows.Silicon, "what chips are levelled with");
        // The first and last id span a range, so the ids between them need rows, too.
        check.Complete<Configs.item>(Rows.FlightNotes[0], Rows.FlightNotes[^1], "experience for planes");
    }

    /// <summary>
    /// Null means that the item table alone describes the goods. A type added here is at once
    /// checked in both directions by Items, and its icon no longer is.
    /// </summary>
    static Type? OwnTable(GoodsType type) => type switch
    {
        GoodsType.PLANE_TYPE => typeof(Configs.PlaneCode),
        GoodsType.MISSILE_TYPE => typeof(Configs.MissileAttr),
        GoodsType.CANNON_TYPE => typeof(Configs.CannonAttr),
        GoodsType.FLAMEMISSILE_TYPE => typeof(Configs.SpecialWeapon),
        GoodsType.SPECIALSKILL_TYPE => typeof(Configs.ManeuverAction),
        GoodsType.SKIN_TYPE => typeof(Configs.PlaneSkin),
        GoodsType.CHIP_TYPE => typeof(Configs.Chip),
        GoodsType.TZID_TYPE => typeof(Configs.Equipment),
        _ => null,
    };

    public static void Words(TableCheck check)
    {
        Configs.DirtyConfig words = check.Table<Configs.DirtyConfig>();
        foreach (var (line, word) in check.Each(words))
            line.Needs(word.prohibit.Length > 1, "prohibit", "a word of one letter or none would ban far too much");
        Configs.NameConfig names = check.Table<Configs.NameConfig>();
        // At least the names 1 to 3 must exist: a table with two rows is still asked for the
        // third.
        check.Complete<Configs.NameConfig>(1, Math.Max(3, names.mDataMap.Count), "names are drawn by number");
        // A banned word counts anywhere in a name, also inside a longer word, but only with the
        // same capitals.
        foreach (var (line, name) in check.Each(names))
            line.Needs(!words.mDataMap.Values.Any(word => name.name.Contains(word.prohibit)), "name", "holds a banned word");
        check.Needs<Configs.LoginServer>(check.Table<Configs.LoginServer>().mDataMap.Count > 0, "without a server nobody can log in");
    }

    public static void Unlocks(TableCheck check)
    {
        foreach (var (line, row) in check.Each(check.Table<Configs.function>()))
        {
            // For these two functions the row itself is the error, whatever its condition says.
            bool needed = row.id is (int)FunctionOpenType.HANGAR or (int)FunctionOpenType.SINGLEMODE1;
            // The cast accepts any number, so only IsDefined finds an unknown function.
            line.Needs(Enum.IsDefined((FunctionOpenType)row.id), "id", "no such function");
            line.Needs(!needed, "id", "a new player needs it: it cannot be locked");
            // openType decides what openValue means: 1 is a level, 2 a chapter. Each line passes
            // rows of the other types.
            line.Needs(row.openType != 1 || check.Has<Configs.levelUp>(row.openValue), "openValue", "no such level");
            line.Needs(row.openType != 2 || check.Has<Configs.Gamechapter>(row.openValue), "openValue", "no such chapter");
        }
    }
}
