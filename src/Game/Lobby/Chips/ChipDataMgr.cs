namespace Saltwing.Game;

/// <summary>The chip pages of all planes, and the values of the page in use.</summary>
public static class ChipDataMgr
{
    /// <summary>Marks a chip place that the part's level has not unlocked yet.</summary>
    public const string Closed = "0";

    sealed class Store : ServerState<Store>
    {
        public readonly Dictionary<int, List<MSG_QX_GAME_DATA_CHIP_PAGE_R>> Pages = [];
    }

    /// <summary>Pages by plane, in the order of their arrival.</summary>
    public static Dictionary<int, List<MSG_QX_GAME_DATA_CHIP_PAGE_R>> chipPageInfoDic => Store.Instance.Pages;

    /// <summary>The frame of an empty place for chips of a colour.</summary>
    public static string GetChipGradeUrl(int colour) => ResPaths.IconBadge + "chip-place-" + colour;

    /// <summary>The chip page of a loadout.</summary>
    public static MSG_QX_GAME_DATA_CHIP_PAGE_R? GetPageInUse(int slot) =>
        BasicPlaneProxy.Instance.planeCfgDataDic.GetValueOrDefault(slot) is { } loadout
            ? chipPageInfoDic.GetValueOrDefault(loadout.nPlaneId)?.Find(page => page.nIndex == loadout.nChipPage)
            : null;

    /// <summary>Chips on the page of a loadout, in the order of parts and places.</summary>
    public static List<int> GetSlottedChipIds(int slot) =>
        GetPageInUse(slot) is { } page && GameDataManager.planeInfoDic.ContainsKey(page.nPlaneId)
            ? [.. CollectSlottedChips(page).Select(place => place.Chip)]
            : [];

    /// <summary>Sum of a plane's chip values. Uses the page of the current loadout, or of another one with this plane, or else the
    /// plane's first page, which a new loadout would get.</summary>
    public static Dictionary<string, float> GetChipAttrTotals(int plane, bool pvp)
    {
        MSG_QX_PLANE_CFG_DATA_R? loadout = BasicPlaneProxy.Instance.planeCfgDataDic.Values.Where(loadout => loadout.nPlaneId == plane)
            .MaxBy(loadout => loadout.nPos == BasicPlaneProxy.Instance.curEquipedPlaneData.nPos);
        MSG_QX_GAME_DATA_CHIP_PAGE_R? page = chipPageInfoDic.GetValueOrDefault(plane)?.Find(page => page.nIndex == (loadout?.nChipPage ?? 0));
        return Fittings.ChipTotals(page is null ? [] : CollectSlottedChips(page).Select(place => place.Chip), pvp);
    }

    /// <summary>All chips of a page with their places. Skips places that the plane does not have.</summary>
    public static IEnumerable<(int Part, int Place, int Chip)> CollectSlottedChips(MSG_QX_GAME_DATA_CHIP_PAGE_R page)
    {
        for (int part = 0; part < MSG_QX_GAME_DATA_CHIP_PAGE_R.Parts; part++)
        {
            int places = PlaneUpGradeMgr.Instance.GetChipSlotFlags(page.nPlaneId, part).Length;
            for (int place = 0; place < places; place++)
            {
                if (page.Part(part)[place] is not 0 and var chip)
                    yield return (part, place, chip);
            }
        }
    }

    /// <summary>Chips of a page that the player owns, each at most as often as owned.</summary>
    public static IEnumerable<int> Held(MSG_QX_GAME_DATA_CHIP_PAGE_R page) =>
        CollectSlottedChips(page).GroupBy(place => place.Chip).SelectMany(copies => copies.Take((int)GameDataManager.GetItemCount(copies.Key)))
            .OrderBy(place => place.Part).ThenBy(place => place.Place).Select(place => place.Chip);

    /// <summary>The recommended page for a loadout's plane. It is not stored, but can be copied.</summary>
    public static MSG_QX_GAME_DATA_CHIP_PAGE_R? BuildRecommendedPage(int slot)
    {
        if (BasicPlaneProxy.Instance.planeCfgDataDic.GetValueOrDefault(slot) is not { } loadout
            || PlaneConfigureMgr.Instance.tableData.Find(loadout.nPlaneId) is not { } plane || ChipPlanMgr.Instance.GetById(plane.chipPlanId) is not { } plan)
            return null;
        var page = new MSG_QX_GAME_DATA_CHIP_PAGE_R { nPlaneId = loadout.nPlaneId, nIndex = loadout.nChipPage, strNick = plan.name };
        for (int part = 0; part < MSG_QX_GAME_DATA_CHIP_PAGE_R.Parts; part++)
        {
            string[] chips = (ChipPlanMgr.GetPartPlan(plan, part) ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries);
            for (int place = 0; place < chips.Length; place++)
                page.Part(part)[place] = int.Parse(chips[place], CultureInfo.InvariantCulture);
        }
        return page;
    }

    /// <summary>Numbers of filled and unlocked chip places of a loadout's plane.</summary>
    public static (int Filled, int Open) CountPlaces(MSG_QX_PLANE_CFG_DATA_R loadout) => (GetSlottedChipIds(loadout.nPos).Count,
        Enumerable.Range(0, MSG_QX_GAME_DATA_CHIP_PAGE_R.Parts)
            .Sum(part => PlaneUpGradeMgr.Instance.GetChipSlotFlags(loadout.nPlaneId, part).Count(flag => flag != Closed)));

    /// <param name="index">index of a page that has not been received yet, or −1 for the page's own</param>
    public static string GetPageName(MSG_QX_GAME_DATA_CHIP_PAGE_R? page, int index = -1) =>
        page is { strNick.Length: > 0 } ? page.strNick : I18n.Translate("chip/page", (index < 0 ? page?.nIndex ?? 0 : index) + 1);
}
