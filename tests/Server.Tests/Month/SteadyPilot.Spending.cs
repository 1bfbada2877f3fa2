using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server.Tests;

/// <summary>The player's purchases and upgrades between battles.</summary>
public sealed partial class SteadyPilot
{
    public const int Favourite = 1033;

    const int Silicon = 5, HighestLevel = 20, PartLevel = 4, BestRefit = 3, Patrol = 41, PatrolCard = 101, SignIn = 30010;

    /// <summary>Gold for the next plane: half of all income is saved.</summary>
    long savings, before;

    int Flown => Has.Planes.ContainsKey(Favourite) ? Favourite : Has.Planes.Keys.Max();

    long Purse => Has.Gold - savings;

    int Count(int item) => Has.Items.GetValueOrDefault(item);

    void Spend()
    {
        TakeWhatIsThere();
        savings += Math.Max(Has.Gold - before, 0) / 2;
        if (Has.Loadout.nPlaneId != Flown)
            Ask(new MSG_QX_PLANE_CFG_SET_PLANE { nPos = Has.Loadout.nPos, nPlaneId = Flown });
        List<KeyValuePair<int, int>> notes = [.. Has.Items.Where(item => Bag.KindOf(item.Key) == GoodsType.PLANE_EXP)];
        if (notes.Count > 0 && Has.Planes[Flown].nLevel < HighestLevel)
            Ask(new MSG_QX_PLANE_USE_ITEM_LEVEL
            {
                nPlaneId = Flown, ltData = [.. notes.Select(note => new MSG_QX_PLANE_USE_ITEM_LEVEL._PLANEEXP { nItemId = note.Key, nNum = note.Value })],
            });
        while (RaisePart())
        {
        }
        FitChips();
        Has.Shop.Where(goods => goods.nLimttParam <= Has.Level && IsWanted(goods)).ToList().ForEach(Buy);
        TakeWhatIsThere();
        before = Has.Gold;
    }

    void TakeWhatIsThere()
    {
        while (Has.CanSign && IsOpen(SignIn))
            Ask(new MSG_QX_GAME_QIANDAO());
        foreach (int letter in Has.Letters.ToList())
            Ask(new MSG_QX_EMAIL_DEL { nId = letter });
        while (Has.Goals.FirstOrDefault(goal => goal.Value == Known.Ready).Key is > 0 and var goal)
            Ask(new MSG_QX_ACT_GET_ACT { nActId = goal });
        foreach (MSG_QX_GAME_USER_DATA_LOTTERY_R._LOTTERY? draw in Has.Draws.Where(draw => draw is { nLeftNum: > 0, nLeftTimes: 0 }).ToList())
            Ask(new MSG_QX_GAME_USER_ONE_LOTTERY { nLoId = draw.nLoId });
        while (Has.Wheels.Find(wheel => Count(wheel.nItemId) >= wheel.ltRNum[0].nItemNum) is { } wheel)
            Ask(new MSG_QX_SHOP_THEME_RANGE_ROLL { nTrId = wheel.nRId });
        while (Has.Items.Keys.FirstOrDefault(item => Bag.KindOf(item) == GoodsType.BOX_TYPE) is > 0 and var box)
        {
            List<int> contents = [.. Rewards.Parse(BoxMgr.Instance.tableData.Get(box).contents).Select(content => content.Item)];
            int choice = contents.Contains(Favourite) ? contents.IndexOf(Favourite) : contents.IndexOf(contents.MinBy(Count));
            Ask(new MSG_QX_GAME_OPEN_BOX_ITEM { nItemId = box, nNum = 1, nSel = choice });
        }
    }

    /// <summary>Raises the lowest part that the player can afford.</summary>
    bool RaisePart()
    {
        foreach ((int part, int level) in Has.Planes[Flown].ltData.Select((part, index) => (index, part.nLevel)).OrderBy(part => part.nLevel))
        {
            bool isOpen = PlaneUpGradeMgr.Instance.GetById(Flown, level + 1) is not null && PlaneMasterMgr.Instance.GetUnlocksOfType(Flown, PartLevel)
                .All(row => row.giveValue != level + 1 || row.needLevel <= Has.Planes[Flown].nLevel);
            string price = PlaneUpGradeMgr.GetPartColumn(PlaneUpGradeMgr.Instance.GetById(Flown, level)!, part, "Cost");
            if (!isOpen || !Rewards.Parse(price).All(cost => (cost.Item == Rows.Gold ? Purse : Count(cost.Item)) >= cost.Count))
                continue;
            Ask(new MSG_QX_GAME_PLANE_GRADE_UP { nPlaneId = Flown, nEqupPos = part });
            return true;
        }
        return false;
    }

    void FitChips()
    {
        foreach ((int part, int place, int chip) in ChipPages.Places(Has.ChipPages[Flown]).ToList())
        {
            string[] places = PlaneUpGradeMgr.GetPartColumn(PlaneUpGradeMgr.Instance.GetById(Flown, Has.Planes[Flown].ltData[part].nLevel)!, part,
                "Core").Split('|');
            if (places[place] == "0")
                continue;
            int free = Has.Items.Keys.FirstOrDefault(item => ChipMgr.Instance.GetById(item) is { } row
                && (row.colour == 0 || row.colour.ToString() == places[0])
                && ChipPages.Places(Has.ChipPages[Flown]).Count(other => other.Chip == item) < Count(item));
            if (chip == 0 && free != 0)
                Ask(new MSG_QX_CHIP_PAGE_SET_CHIPID_ONE { nPlaneId = Flown, nChipId = free, nPlaneGrade = part, nPlaneGradePos = place });
            else if (ChipLevelMgr.Instance.GetById(chip) is { nextId: > 0 } step && Count(Silicon) >= step.cost)
                Ask(new MSG_QX_CHIP_LEVEL { nPlaneId = Flown, ltData = [new() { nPlaneGrade = part, nPlaneGradePos = place }] });
        }
    }

    /// <summary>Whether the player buys something: planes from the savings, the best refits for the plane in use, and cards and skins for diamonds.</summary>
    bool IsWanted(MSG_QX_GAME_DBDATA_SHOP_R._SHOP goods) => (GoodsType)goods.nType switch
    {
        GoodsType.PLANE_TYPE => !Has.Planes.ContainsKey(goods.nItemId) && Has.Gold >= goods.nCost,
        GoodsType.TZID_TYPE => Count(goods.nItemId) == 0 && goods.nItemId % 10 == BestRefit && Purse >= goods.nCost,
        GoodsType.SKIN_TYPE => Count(goods.nItemId) == 0 && Has.Diamonds >= goods.nCost,
        _ => goods.nItemId is Patrol or Patrol + 1 && Has.Cards.GetValueOrDefault(goods.nItemId - Patrol + PatrolCard) <= now && Has.Diamonds >= goods.nCost,
    };

    void Buy(MSG_QX_GAME_DBDATA_SHOP_R._SHOP goods)
    {
        if (!IsWanted(goods))
            return;
        Ask(new MSG_QX_SHOP_BUY { nShopId = goods.nShopId, nNum = 1 });
        if (Has.Planes.ContainsKey(goods.nItemId))
            savings = 0;
    }

    bool IsOpen(int function) => FunctionMgr.Instance.GetById(function) is not { } row || row.openValue <= Has.Level;
}
