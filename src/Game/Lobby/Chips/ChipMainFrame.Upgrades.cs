/*
 * Builds upgrade plans in two ways, for one level of the chosen chip or for the whole page, and
 * hands them to the same confirmation window. The single step goes there without a look at the
 * silicon, because the window greys its button when the player has too little. The plan for the
 * page spends a running budget instead, so its total stays within what is owned. Levels form a
 * chain through nextId, which is 0 at the highest one.
 */
namespace Saltwing.Game.Hangar;

/// <summary>Plans chip upgrades and opens the window that asks for confirmation.</summary>
partial class ChipMainFrame
{
    const int OneChip = 0, AllChips = 1;

    void OnLevelUpClick()
    {
        Configs.ChipLevelData? row = ChipLevelMgr.Instance.GetById(chosen.chipId);
        if (row is null or { nextId: 0 })
        {
            NoticeMgr.Instance.ShowTip(I18n.Translate("answer/CHIP_LEVEL/ERR_LEVEL"));
            return;
        }
        var step = new ChipLevelUpData { chipId = row.id, levelUpNum = 1, money = row.cost, gradeType = part, gradeIndex = chosen.index };
        UIWindowManager.Instance.OpenWindow<ChipLvUpWindow>(null, new List<ChipLevelUpData> { step }, OneChip, nPos);
    }

    void PlanUpgrades()
    {
        // Without any cost there is nothing to confirm. The tip then tells apart an empty page, a
        // chip that could rise but costs too much, and chips that are all at the end of their
        // chain.
        List<ChipLevelUpData> plan = Plan(nPos);
        if (plan.Exists(record => record.money > 0))
            UIWindowManager.Instance.OpenWindow<ChipLvUpWindow>(null, plan, AllChips, nPos);
        else
            NoticeMgr.Instance.ShowTip(I18n.Translate(plan.Count == 0 ? "chip/noneFitted"
                : plan.Exists(static record => ChipLevelMgr.Instance.GetById(record.chipId) is { nextId: not 0 }) ? "chip/nothingToRaise" : "chip/allHighest"));
    }

    /// <summary>Plans upgrades for all chips of a loadout. The best chips come first, each as far as the silicon lasts.</summary>
    public static List<ChipLevelUpData> Plan(int slot)
    {
        if (ChipDataMgr.GetPageInUse(slot) is not { } page)
            return [];
        long silicon = GameDataManager.GetItemCount(Rows.Silicon);
        var plan = new List<ChipLevelUpData>();
        // Chips without a configuration row must go before the sort, which reads the row of each.
        // The sort is stable, so equal chips stay in the order of parts and places.
        foreach (var (part, place, chip) in ChipDataMgr.CollectSlottedChips(page).Where(entry => ChipMgr.Instance.GetById(entry.Chip) is not null)
            .OrderBy(entry => ChipMgr.Instance.GetById(entry.Chip)!, Comparer<Configs.ChipData>.Create(CompareForUpgrade)))
        {
            var record = new ChipLevelUpData { chipId = chip, gradeType = part, gradeIndex = place };
            AccumulateChipLevelUps(record, silicon);
            silicon -= record.money;
            plan.Add(record);
        }
        return plan;
    }

    /// <summary>
    /// Climbs the chain while the next step still fits. With 100 silicon and steps of 40, 50 and 60
    /// it takes two levels for 90, and the caller has 10 left for the next chip.
    /// </summary>
    static void AccumulateChipLevelUps(ChipLevelUpData record, long silicon)
    {
        Configs.ChipLevelData? row = ChipLevelMgr.Instance.GetById(record.chipId);
        for (; row is { nextId: not 0 } && record.money + row.cost <= silicon; row = ChipLevelMgr.Instance.GetById(row.nextId))
        {
            record.money += row.cost;
            record.levelUpNum++;
        }
    }

    /// <summary>
    /// A negative result puts a first: level 5 against level 3 gives −2. Colour decides between
    /// equal levels, then the higher id.
    /// </summary>
    static int CompareForUpgrade(Configs.ChipData a, Configs.ChipData b) =>
        a.level != b.level ? b.level - a.level : a.colour != b.colour ? ChipMgr.CompareChipColor(a.colour, b.colour) : b.id - a.id;
}
