using qxmsg;
using Saltwing.Protocol;
using Saltwing.Tables;

namespace Saltwing.Server.Tests;

/// <summary>The data that a game has of its player, which is only what the server has sent.</summary>
public sealed class Known
{
    public const int Ready = 5;

    public long Gold { get; private set; }
    public long Diamonds { get; private set; }
    public int Level { get; private set; }
    public bool CanSign { get; private set; }
    public Dictionary<int, int> Items { get; } = [];
    public Dictionary<int, MSG_QX_GAME_UPDATE_PLANE_R> Planes { get; } = [];
    public Dictionary<int, MSG_QX_GAME_DATA_CHIP_PAGE_R> ChipPages { get; } = [];
    public MSG_QX_PLANE_CFG_DATA_R Loadout { get; private set; } = new();
    public HashSet<int> Won { get; } = [];
    public HashSet<int> Letters { get; } = [];
    public Dictionary<int, int> Goals { get; } = [];
    public Dictionary<int, int> Cards { get; private set; } = [];
    public List<MSG_QX_GAME_USER_DATA_LOTTERY_R._LOTTERY> Draws { get; private set; } = [];
    public List<MSG_QX_GAME_DBDATA_THEME_RANGE_R._TREMERANGE> Wheels { get; private set; } = [];
    public List<MSG_QX_GAME_DBDATA_SHOP_R._SHOP> Shop { get; private set; } = [];

    public void Hear(BasicMsgStruct message)
    {
        switch (message)
        {
            case MSG_QX_GAME_DATA_USERINFO_R profile: (Gold, Diamonds, Level) = (profile.llGold, profile.llDia, profile.nLevel); break;
            case MSG_QX_GAME_DATA_USER_GOLD_R gold: Gold = gold.llGold; break;
            case MSG_QX_GAME_DATA_USER_DIA_R diamonds: Diamonds = diamonds.llDia; break;
            case MSG_QX_GAME_DATA_USER_LEVEL_R level: Level = level.nLevel; break;
            case MSG_QX_GAME_UPDATE_ITEM_R item: Items[item.nItemId] = item.nNum; break;
            case MSG_QX_GAME_DELETE_ITEM_R item: Items.Remove(item.nItemId); break;
            case MSG_QX_GAME_UPDATE_PLANE_R plane: Planes[plane.nItemId] = plane; break;
            case MSG_QX_GAME_DATA_CHIP_PAGE_R { nIndex: 0 } page: ChipPages[page.nPlaneId] = page; break;
            case MSG_QX_PLANE_CFG_DATA_R { nEqup: 1 } loadout: Loadout = loadout; break;
            case MSG_QX_GAME_DATA_STAGE_R stage: Won.Add(stage.nStage); break;
            case MSG_QX_GAME_DATA_QIANDAO_R sign: CanSign = sign.nCurDate == 0; break;
            case MSG_QX_EMAIL_UPDATE_R letter: Letters.Add(letter.nId); break;
            case MSG_QX_EMAIL_DELETE_R letter: Letters.Remove(letter.nId); break;
            case MSG_QX_ACT_UPDATE_ACT_R goal: Goals[goal.nActId] = goal.nStatus; break;
            case MSG_QX_EMAIL_TKA_R cards: Cards = cards.ltData.ToDictionary(card => card.nTKAId, card => card.nLeftTimes); break;
            case MSG_QX_GAME_USER_DATA_LOTTERY_R draws: Draws = draws.ltData; break;
            case MSG_QX_GAME_DBDATA_THEME_RANGE_R wheels: Wheels = wheels.ltData; break;
            case MSG_QX_GAME_DBDATA_SHOP_R shop: Shop = shop.ltShop; break;
        }
    }

    /// <summary>Sum of all levels that make the player stronger.</summary>
    public int Strength => Level + Planes.Values.Sum(plane => plane.nLevel + plane.ltData.Sum(part => part.nLevel))
        + ChipPages.Values.SelectMany(Server.ChipPages.Places).Sum(place => ChipMgr.Instance.GetById(place.Chip)?.level ?? 0);

    /// <summary>Everything that the player can do now. A new entry means that something was unlocked.</summary>
    public IEnumerable<string> Possibilities() =>
    [
        .. Won.Select(stage => $"mission {stage}"),
        .. Planes.Keys.Select(plane => $"plane {plane}"),
        .. Items.Keys.Where(item => Bag.KindOf(item).IsUnique()).Select(item => $"{Bag.KindOf(item)} {item}"),
        .. FunctionMgr.Instance.tableData.mDataMap.Values.Where(row => row.openType == 1 && row.openValue <= Level).Select(row => $"function {row.id}"),
        .. Planes.Values.SelectMany(plane => PlaneMasterMgr.Instance.tableData.mDataMap.Values
            .Where(row => row.planeId == plane.nItemId && row.needLevel <= plane.nLevel && row.giveType is Loadouts.SpecialWeapon or Loadouts.Manoeuvre)
            .Select(row => $"{plane.nItemId} can {row.giveValue}")),
    ];
}
