using System.Globalization;
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

static class PartRules
{
    const int PartCount = 7;

    static readonly string[] main =
    [
        PAttrType.Damage, PAttrType.MissileTurnRate, PAttrType.Hp, PAttrType.RotateSpeed, PAttrType.Speed, PAttrType.Interference, PAttrType.MissileFireRate,
    ];

    public static void Levels(TableCheck check)
    {
        foreach (var levels in check.Table<Configs.PlaneUpGrade>().mDataMap.Values.GroupBy(row => row.PlaneId))
        {
            var rows = levels.OrderBy(row => row.Level).ToArray();
            for (var i = 0; i < rows.Length; i++)
            {
                check.That<Configs.PlaneUpGrade>(rows[i].Id == rows[i].PlaneId * 100 + rows[i].Level, rows[i].Id, "Id", "is plane × 100 + level");
                check.That<Configs.PlaneUpGrade>(rows[i].Level == rows[0].Level + i, rows[i].Id, "Level", "the level before it is missing");
                for (var part = 0; part < PartCount; part++)
                    CheckPart(check, rows[i], i > 0 ? rows[i - 1] : null, part);
            }
        }
    }

    static void CheckPart(TableCheck check, Configs.PlaneUpGradeData row, Configs.PlaneUpGradeData? before, int part)
    {
        var name = ((PlaneUpGradeType)part).ToString();
        var set = check.Table<Configs.PlaneUpGradeAttr>().Find(PlaneUpGradeMgr.GetPartColumn(row, part, ""));
        check.That<Configs.PlaneUpGrade>(set?.Values.ContainsKey(main[part]) == true, row.Id, name, $"its set lacks {main[part]}, which the screens show");
        var slots = Slots(row, part);
        check.That<Configs.PlaneUpGrade>(slots.Length is > 0 and <= 3 && !slots.Contains(-1), row.Id, name + "Core", "write up to three numbers between bars");
        check.That<Configs.PlaneUpGrade>(slots.All(slot => slot == 0) || slots[0] is >= 1 and <= 3, row.Id, name + "Core", "the first slot gives the colour of all, 1 to 3");
        if (before != null)
        {
            var old = Slots(before, part);
            check.That<Configs.PlaneUpGrade>(old.Zip(slots).All(pair => pair.First == 0 || pair.First == pair.Second) && old.Length <= slots.Length, row.Id, name + "Core",
                "a slot that was open closes or changes its colour");
        }
        foreach (var price in PlaneUpGradeMgr.GetPartColumn(row, part, "Cost").Split('|', StringSplitOptions.RemoveEmptyEntries))
            check.That<Configs.PlaneUpGrade>(price.Split(',') is [_, var amount] && Number(amount) > 0, row.Id, name + "Cost", "write item,amount|item,amount");
    }

    static int[] Slots(Configs.PlaneUpGradeData row, int part) => [.. PlaneUpGradeMgr.GetPartColumn(row, part, "Core").Split('|').Select(Number)];

    static int Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : -1;

    public static void Chips(TableCheck check)
    {
        check.That<Configs.ChipAttr>(check.Has<Configs.ChipAttr>("default"), "the row \"default\" is missing");
        var chips = check.Table<Configs.Chip>();
        foreach (var (id, chip) in chips.mDataMap)
            check.That<Configs.Chip>(check.Has<Configs.ChipLevel>(id), id, "id", "ChipLevel has no row for it");
        foreach (var (id, row) in check.Table<Configs.ChipLevel>().mDataMap)
        {
            if (chips.Find(row.id) is not { } chip || chips.Find(row.nextId) is not { } next)
                continue;
            // levels that only rise cannot run in a circle
            check.That<Configs.ChipLevel>(next.level == chip.level + 1 && next.name == chip.name && next.colour == chip.colour, id, "nextId",
                "the next chip has the same name and colour, and one level more");
            check.That<Configs.ChipLevel>(row.cost > 0, id, "cost", "the next level has a price");
        }
        foreach (var (id, plan) in check.Table<Configs.ChipPlan>().mDataMap)
        {
            foreach (var plane in PlaneRules.Hangar(check).Where(plane => plane.chipPlanId == id))
                CheckPlan(check, plan, plane);
        }
    }

    static void CheckPlan(TableCheck check, Configs.ChipPlanData plan, Configs.PlaneCodeData plane)
    {
        var best = check.Table<Configs.PlaneUpGrade>().mDataMap.Values.Where(row => row.PlaneId.ToString() == plane.id).MaxBy(row => row.Level);
        for (var part = 0; best != null && part < PartCount; part++)
        {
            var column = (PlaneUpGradeType)part + "Chips";
            var slots = Slots(best, part);
            var chips = ChipPlanMgr.GetPartPlan(plan, part)!.Split('|');
            check.That<Configs.ChipPlan>(chips.Length == slots.Length, plan.id, column, $"plane {plane.id} has {slots.Length} slots there");
            foreach (var chip in chips.Select(id => check.Table<Configs.Chip>().Find(id)))
                check.That<Configs.ChipPlan>(chip == null || chip.colour == 0 || chip.colour == slots[0], plan.id, column, $"chip {chip?.id} does not fit the slots' colour {slots[0]}");
        }
    }

    public static void Refit(TableCheck check)
    {
        check.That<Configs.EquipmentAttr>(check.Has<Configs.EquipmentAttr>("default"), "the row \"default\" is missing");
        foreach (var (id, row) in check.Table<Configs.Equipment>().mDataMap)
        {
            check.That<Configs.Equipment>(id.Length >= 5 && id[4] is >= '1' and <= '7', id, "id", "the fifth digit is the part, 1 to 7");
            check.That<Configs.Equipment>(check.Has<Configs.EquipmentAttr>(id), id, "id", "EquipmentAttr has no row for it");
            CheckSkill(check, id, "1", row.triggerType1, row.triggerNum1, row.resultType1, row.resultNum1, row.buffId1);
            CheckSkill(check, id, "2", row.triggerType2, row.triggerNum2, row.resultType2, row.resultNum2, row.buffId2);
        }
    }

    static void CheckSkill(TableCheck check, string id, string group, string trigger, string percent, string result, string amount, int buff)
    {
        if (trigger.Length == 0 && percent.Length == 0)
            return;
        check.That<Configs.Equipment>(Number(percent) is >= 1 and <= 99, id, "triggerNum" + group, "a percentage of HP, 1 to 99");
        check.That<Configs.Equipment>(trigger.Length > 0 && result.Length > 0 && Number(amount) >= 0, id, "resultNum" + group, "a skill has a condition, a description and its number");
        check.That<Configs.Equipment>(check.Table<Configs.BuffData>().Find(buff) is { } row && WeaponRules.IsOffered(row), id, "buffId" + group, "a skill gives a buff that players know");
    }
}
