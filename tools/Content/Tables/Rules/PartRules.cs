/*
 * Checks the upgradable parts of planes, the chips for their slots, and the equipment. Levels
 * walks the part levels and hands each part to CheckPart. Chips checks the chains of chip levels
 * and then, through CheckPlan, compares the chip plan of each hangar plane with the slots of its
 * highest level. Refit checks equipment and its two skills. Many columns hold numbers as text, so
 * Slots and Number convert them, with -1 for what cannot be read.
 */
using System.Globalization;
using Saltwing.Battle;
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

static class PartRules
{
    /// <summary>
    /// Parts are numbered 0 to 6. The number indexes main and is cast to PlaneUpGradeType for
    /// column names, so the constant, the array and the enum must agree.
    /// </summary>
    const int PartCount = 7;

    /// <summary>The attribute of each part that screens show.</summary>
    static readonly string[] main =
    [
        PAttrType.Damage, PAttrType.MissileTurnRate, PAttrType.Hp, PAttrType.RotateSpeed, PAttrType.Speed, PAttrType.Interference,
        PAttrType.MissileFireRate,
    ];

    /// <summary>The part levels of a plane in ascending order.</summary>
    public static IEnumerable<Configs.PlaneUpGradeData> Levels(TableCheck check, Configs.PlaneCodeData plane) =>
        check.Table<Configs.PlaneUpGrade>().mDataMap.Values.Where(row => row.PlaneId.ToString() == plane.id).OrderBy(row => row.Level);

    public static void Levels(TableCheck check)
    {
        Configs.PlaneUpGrade levels = check.Table<Configs.PlaneUpGrade>();
        Dictionary<int, int> first = levels.mDataMap.Values.GroupBy(row => row.PlaneId).ToDictionary(rows => rows.Key, rows => rows.Min(row => row.Level));
        foreach (var (line, row) in check.Each(levels))
        {
            // Ids are plane × 100 + level, so 304 comes before 305. The test of PlaneId below
            // keeps a neighbour of another plane from passing as the level before.
            Configs.PlaneUpGradeData? before = levels.Find(row.Id - 1);
            line.Needs(row.Id == row.PlaneId * 100 + row.Level, "Id", "is plane × 100 + level");
            line.Needs(row.Level == first[row.PlaneId] || before?.PlaneId == row.PlaneId, "Level", "the level before it is missing");
            for (int part = 0; part < PartCount; part++)
                CheckPart(check, line, row, before, part);
        }
    }

    static void CheckPart(TableCheck check, RowCheck line, Configs.PlaneUpGradeData row, Configs.PlaneUpGradeData? before, int part)
    {
        string name = ((PlaneUpGradeType)part).ToString();
        PlaneUpGradeAttr? attributes = check.Table<Configs.PlaneUpGradeAttr>().Find(PlaneUpGradeMgr.GetPartColumn(row, part, ""));
        line.Needs(attributes?.Values.ContainsKey(main[part]) == true, name, $"its set lacks {main[part]}, which the screens show");

        int[] slots = Slots(row, part);
        int[] old = before is null ? [] : Slots(before, part);
        // Split returns at least one piece, so an empty column gives the single slot -1 and fails
        // here, and slots[0] below exists.
        line.Needs(slots.Length is > 0 and <= 3 && !slots.Contains(-1), name + "Core", "write up to three numbers between bars");
        line.Needs(slots.All(slot => slot == 0) || slots[0] is >= 1 and <= 3, name + "Core", "the first slot gives the colour of all, 1 to 3");
        // Zip stops at the shorter list, so the lengths are compared first. From 1|0 to 1|1 a slot
        // opens and passes; from 1|1 to 1|0 or 1|2 it fails.
        line.Needs(old.Length <= slots.Length && old.Zip(slots).All(pair => pair.First == 0 || pair.First == pair.Second), name + "Core",
            "a slot that was open closes or changes its colour");
        // An empty cost is valid and yields no prices. A price needs exactly two fields, and an
        // amount that is no number becomes -1 and fails like 0.
        foreach (string? price in PlaneUpGradeMgr.GetPartColumn(row, part, "Cost").Split('|', StringSplitOptions.RemoveEmptyEntries))
            line.Needs(price.Split(',') is [_, var amount] && Number(amount) > 0, name + "Cost", "write item,amount|item,amount");
    }

    static int[] Slots(Configs.PlaneUpGradeData row, int part) =>
        [.. PlaneUpGradeMgr.GetPartColumn(row, part, "Core").Split('|').Select(Number)];

    /// <summary>
    /// Gives -1 for text that is no whole number, so callers reject it with the same range test
    /// that they use for wrong numbers.
    /// </summary>
    static int Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : -1;

    public static void Chips(TableCheck check)
    {
        check.Needs<Configs.ChipAttr>(check.Has<Configs.ChipAttr>("default"), "the row \"default\" is missing");
        Configs.Chip chips = check.Table<Configs.Chip>();
        foreach (var (line, chip) in check.Each(chips))
            line.Needs(check.Has<Configs.ChipLevel>(chip.id), "id", "ChipLevel has no row for it");
        foreach (var (line, row) in check.Each(check.Table<Configs.ChipLevel>()))
        {
            // The end of a chain has no next chip and is passed over, as is a row without a chip
            // of its own.
            if (chips.Find(row.id) is not { } chip || chips.Find(row.nextId) is not { } next)
                continue;
            // if each step raises the level by one, the chain cannot be circular
            line.Needs(next.level == chip.level + 1 && next.name == chip.name && next.colour == chip.colour, "nextId",
                "the next chip has the same name and colour, and one level more");
            line.Needs(row.cost > 0, "cost", "the next level has a price");
        }
        foreach (var (_, plane) in PlaneRules.Hangar(check))
            CheckPlan(check, plane);
    }

    static void CheckPlan(TableCheck check, Configs.PlaneCodeData plane)
    {
        // PlaneRules.Catalogue reports both gaps. Levels come in ascending order, so the last row
        // is the highest level, whose slots the plan has to fill.
        if (check.Table<Configs.ChipPlan>().Find(plane.chipPlanId) is not { } plan || Levels(check, plane).LastOrDefault() is not { } best)
            return;
        RowCheck line = check.Line<Configs.ChipPlan>(plan.id);
        for (int part = 0; part < PartCount; part++)
        {
            string column = (PlaneUpGradeType)part + "Chips";
            int[] slots = Slots(best, part);
            string[] chips = ChipPlanMgr.GetPartPlan(plan, part)!.Split('|');
            line.Needs(chips.Length == slots.Length, column, $"plane {plane.id} has {slots.Length} slots there");
            // Ids that name no chip are skipped. Colour 0 fits any slot; other colours are
            // compared with the first slot, which stands for all.
            foreach (Configs.ChipData? chip in chips.Select(id => check.Table<Configs.Chip>().Find(id)).OfType<Configs.ChipData>())
                line.Needs(chip.colour == 0 || chip.colour == slots[0], column, $"chip {chip.id} does not fit the slots' colour {slots[0]}");
        }
    }

    public static void Refit(TableCheck check)
    {
        check.Needs<Configs.EquipmentAttr>(check.Has<Configs.EquipmentAttr>("default"), "the row \"default\" is missing");
        foreach (var (line, row) in check.Each(check.Table<Configs.Equipment>()))
        {
            line.Needs(row.id.Length >= 5 && row.id[4] is >= '1' and <= '7', "id", "the fifth digit is the part, 1 to 7");
            line.Needs(check.Has<Configs.EquipmentAttr>(row.id), "id", "EquipmentAttr has no row for it");
            CheckSkill(check, line, "1", row.triggerType1, row.triggerNum1, row.resultType1, row.resultNum1, row.buffId1);
            CheckSkill(check, line, "2", row.triggerType2, row.triggerNum2, row.resultType2, row.resultNum2, row.buffId2);
        }
    }

    static void CheckSkill(TableCheck check, RowCheck line, string group, string trigger, string percent, string result, string amount, int buff)
    {
        // Without trigger and percentage there is no skill, and the other columns are not looked
        // at.
        if (trigger.Length == 0 && percent.Length == 0)
            return;
        line.Needs(Number(percent) is >= 1 and <= 99, "triggerNum" + group, "a percentage of HP, 1 to 99");
        line.Needs(trigger.Length > 0 && result.Length > 0 && Number(amount) >= 0, "resultNum" + group,
            "a skill has a condition, a description and its number");
        line.Needs(check.Table<Configs.BuffData>().Find(buff) is { } row && BuffMgr.Gives(row), "buffId" + group,
            "a skill gives a buff that players know");
    }
}
