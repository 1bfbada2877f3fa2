using System.Globalization;
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

static class AccountRules
{
    const int Diamonds = 1, Gold = 2, ChipMaterial = 5;
    const int FirstServerBox = 8001, LastServerBox = 8999;

    public static void Levels(TableCheck check)
    {
        check.Complete<Configs.levelUp>(1, check.Table<Configs.levelUp>().mDataMap.Count, "levels have no gaps");
        check.Complete<Configs.parameter>(parameterMagr.HighestPlaneLevel, parameterMagr.HighestPlaneLevel, "the highest plane level");
        check.Complete<Configs.parameter>(parameterMagr.PartLevelIcon, parameterMagr.PartLevelIcon, "icon of a part level");
        check.Complete<Configs.battlePage>(0, Math.Max(0, check.Table<Configs.battlePage>().mDataMap.Count - 1), "slots have no gaps");
        check.That<Configs.PlayerArgs>(check.Table<Configs.PlayerArgs>().mDataList.Count == 1, "has exactly one row");
        check.That<Configs.GoldCosume>(check.Table<Configs.GoldCosume>().mDataList is [{ refreshCosts.Length: > 0, reviveCosts.Length: > 0 }],
            "has exactly one row, and both price lists an entry");
    }

    public static void Items(TableCheck check)
    {
        foreach (var (id, row) in check.Table<Configs.item>().mDataMap)
        {
            if (OwnTable((GoodsType)row.type) is { } own)
                check.That<Configs.item>(check.Has(own, id), id, "type", $"{own.Name} has no row {id}");
            check.That<Configs.item>(row.id is < FirstServerBox or > LastServerBox, id, "id", "the server's boxes take this number");
            if (row.type == (int)GoodsType.PLANE_EXP)
                check.That<Configs.item>(int.TryParse(row.effectValue, CultureInfo.InvariantCulture, out _), id, "effectValue", "is the experience that it gives");
        }
        foreach (var (type, table) in from type in Enum.GetValues<GoodsType>() let table = OwnTable(type) where table != null select (type, table))
        {
            foreach (var (id, row) in check.Table(table).AllRows)
            {
                var owned = row is not Configs.PlaneCodeData plane || plane.showInHangar == 1;
                if (owned && !(check.Table<Configs.item>().Find(id)?.type == (int)type))
                    check.Error(table, id, "id", $"the item table has no row of type {(int)type} for it");
            }
        }
        foreach (var id in (int[])[Diamonds, Gold])
            check.That<Configs.item>(check.Table<Configs.item>().Find(id)?.type == (int)GoodsType.CURRENCY_TYPE, $"row {id} must be a currency");
        check.Complete<Configs.item>(ChipMaterial, ChipMaterial, "what chips are levelled with");
        check.Complete<Configs.item>(101, 103, "experience for planes");
    }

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
        var words = check.Table<Configs.DirtyConfig>().mDataMap;
        foreach (var (id, row) in words)
            check.That<Configs.DirtyConfig>(row.prohibit.Length > 1, id, "prohibit", "a word of one letter or none would ban far too much");
        var names = check.Table<Configs.NameConfig>().mDataMap;
        check.Complete<Configs.NameConfig>(1, Math.Max(3, names.Count), "names are drawn by number");
        foreach (var (id, row) in names)
            check.That<Configs.NameConfig>(!words.Values.Any(word => row.name.Contains(word.prohibit)), id, "name", "holds a banned word");
        check.That<Configs.LoginServer>(check.Table<Configs.LoginServer>().mDataMap.Count > 0, "without a server nobody can log in");
    }

    public static void Unlocks(TableCheck check)
    {
        foreach (var (id, row) in check.Table<Configs.function>().mDataMap)
        {
            check.That<Configs.function>(Enum.IsDefined((FunctionOpenType)row.id), id, "id", "no such function");
            check.That<Configs.function>(row.id is not ((int)FunctionOpenType.HANGAR or (int)FunctionOpenType.SINGLEMODE1), id, "id", "a new player needs it: it cannot be locked");
            check.That<Configs.function>(row.openType != 2 || check.Has<Configs.Gamechapter>(row.openValue), id, "openValue", "no such chapter");
            check.That<Configs.function>(row.openType != 1 || check.Has<Configs.levelUp>(row.openValue), id, "openValue", "no such level");
        }
    }
}
