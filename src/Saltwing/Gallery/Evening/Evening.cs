/*
 * Opens lobby screens by name for a made-up player. Open finds the entry, creates a session, loads
 * the translations, signs the player in and only then runs the entry's action, because the windows
 * read the player's data. Entries come from a table of actions, most of them made by Real for a
 * window type. A name ending in "-walk" opens the same screen and then starts the keyboard test.
 */
using qxmsg;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Tables;

namespace Saltwing.Gallery;

/// <summary>Screens of the lobby, filled as for a player after a few evenings.</summary>
static partial class Evening
{
    const int Own = Rows.FirstPlane;

    static readonly Dictionary<string, Action> all = new()
    {
        ["evening-menu"] = Real<MainMenuView>(),
        ["evening-stages"] = Real<SingleModeView>(),
        ["evening-hangar"] = Real<HangarMainView>(),
        ["evening-loadouts"] = Real<HangarBeforeBattleView>(),
        ["evening-loadout"] = Real<HangarBattleView>(PlaneEquipmentType.Missile, 0),
        ["evening-chips"] = Real<HangarBattleView>(PlaneEquipmentType.clips, 0),
        ["evening-parts"] = Real<PartMainView>(Own, PlaneUpGradeType.Engine),
        ["evening-plane-level"] = Real<PlaneLevelMainView>(Own),
        ["evening-plane-learns"] = Real<PlaneExpSettlementMainView>(new PvpResultDetailItemData { planeCode = Rows.FirstPlaneCode, killNum = 9, deadNum = 5,
            assitsNum = 8 }),
        ["evening-storage"] = Real<BagView>(3),
        ["evening-shop"] = Real<SynthesizeShoppingMainView>(),
        ["evening-tasks"] = Real<TaskMainView>(),
        ["evening-activities"] = Real<ActivitiesView>(),
        ["evening-ranking"] = Ranking,
    };

    /// <summary>Windows that show nothing without a player's planes, and the entries with which they open.</summary>
    static readonly Dictionary<string, string> windows = new()
    {
        [nameof(HangarMainView)] = "evening-hangar",
        [nameof(PlaneLevelMainView)] = "evening-plane-level",
        [nameof(PlaneExpSettlementMainView)] = "evening-plane-learns",
    };

    /// <summary>
    /// Lists the entries alone; the window names and the "-walk" ending are accepted by Open but
    /// not listed.
    /// </summary>
    public static string Names => string.Join(", ", all.Keys);

    /// <param name="name">with "-walk" at its end, tests whether the arrow keys reach everything, and then quits</param>
    public static bool Open(string name)
    {
        const string walk = "-walk";
        bool walks = name.EndsWith(walk);
        // The ending is cut off before the lookup, so "evening-shop-walk" opens "evening-shop".
        if (walks)
            name = name[..^walk.Length];
        // A window name is first turned into its entry, such as HangarMainView into
        // "evening-hangar"; other names stand for themselves. An unknown name returns before a
        // session exists, so the caller can go on to try other scenes.
        if (!all.TryGetValue(windows.GetValueOrDefault(name, name), out Action? show))
            return false;
        _ = new GameSession(World.Current);
        I18n.Instance.Init();
        SignIn();
        show();
        if (walks)
            Walk(name);
        return true;
    }

    /// <summary>Logs in a player of level 12 with three missions won and three planes.</summary>
    internal static void SignIn()
    {
        // Other screens repeat these values as literals: the team result looks for "Marlow", and
        // the shop works out the remaining gold from 18450.
        BasicPlayerInfo player = GameDataManager.basicPlayerInfo;
        (player.strNick, player.nIconId, player.nLevel, player.nExp, player.llGold, player.llDia) = ("Marlow", "7002", 12, 410, 18450, 320);
        foreach (int stage in (int[])[10001, 10002, 10003])
            GameDataManager.gameDataStageDic[stage] = 3;
        GameDataManager.curSingleModeId = 10003;
        // The pairs are plane id and level. The first is the plane also equipped below, and its
        // level 9 is the one that the menu's plane card prints.
        foreach (var (plane, level) in ((int, int)[])[(Own, 9), (1015, 4), (1021, 2)])
            GameDataManager.planeInfoDic[plane] = new MSG_QX_GAME_UPDATE_PLANE_R { nItemId = plane, nLevel = level, nExp = 640 };
        // The loadout object held by the proxy is changed in place. Missile 2001 is the one with
        // which the shop compares its goods.
        MSG_QX_PLANE_CFG_DATA_R loadout = BasicPlaneProxy.Instance.curEquipedPlaneData;
        (loadout.nPlaneId, loadout.nMisId, loadout.nCanId) = (Own, 2001, 3001);
    }
}
