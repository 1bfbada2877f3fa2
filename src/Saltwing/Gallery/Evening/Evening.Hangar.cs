/*
 * Fills the game's own data stores with an invented player and opens real windows on top of the
 * hangar scene. Real returns an action, so nothing changes until it is invoked. It then writes the
 * data first and opens the window last, once the hangar has loaded. Most data goes in through the
 * proxies' Receive methods, as messages, and the rest straight into the dictionaries.
 */
using qxmsg;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Tables;

namespace Saltwing.Gallery;

static partial class Evening
{
    /// <summary>Opens one of the game's real windows in front of the hangar, with the data of a player after a few evenings.</summary>
    static Action Real<T>(params object?[] parameters) where T : SimpleWindow, new() => () =>
    {
        Furnish();
        Stock();
        World.Current.Run(Enter());

        IEnumerator<Wait> Enter()
        {
            Loading hangar = World.Current.Scenes.LoadBeside(SceneNames.Hangar);
            // Checks once per frame, so that the window opens only after the scene is complete.
            while (!hangar.Done)
                yield return Wait.Frame;
            UIWindowManager.Instance.OpenWindow<T>(null, parameters);
        }
    };

    /// <summary>Gives the player parts of different levels, chips in most places, and weapons to choose from.</summary>
    internal static void Furnish()
    {
        // Both arrays are ordered by part: levels[4] = 12 belongs to the part with chips[4]. In a
        // row of chips, 0 is an empty place, and other numbers are short for 900000 plus the
        // number, so 13 is item 900013.
        int[] levels = [7, 6, 11, 6, 12, 3, 6];
        int[][] chips = [[13, 11, 0], [42, 53, 0], [72, 83, 71], [62, 0, 0], [102, 112, 33], [93, 0, 0], [33, 0, 0]];
        // The plane must already have an entry under Own, since only its parts are replaced.
        GameDataManager.planeInfoDic[Own].ltData = [.. levels.Select(level => new MSG_QX_GAME_UPDATE_PLANE_R._CHIP { nLevel = level })];
        GameDataManager.planeInfoDic[Own].ltData[4].nTZId = 7000502;
        var page = new MSG_QX_GAME_DATA_CHIP_PAGE_R { nPlaneId = Own, strNick = "Marlow" };
        for (int part = 0; part < chips.Length; part++)
        {
            for (int place = 0; place < chips[part].Length; place++)
                page.Part(part)[place] = chips[part][place] == 0 ? 0 : 900000 + chips[part][place];
        }
        ChipDataMgr.chipPageInfoDic[Own] = [page];
        foreach (int item in (int[])[.. chips.SelectMany(row => row).Where(chip => chip > 0).Select(chip => 900000 + chip), 900044, 900064, 2001, 2002, 2003,
            2004, 3001, 3002, 7000501, 7000502, 7000503])
        {
            // The count is read anew for each entry, so chip 900033, which two parts use, is
            // raised twice. Items below 10000 get -1 instead.
            int count = item < 10000 ? -1 : (GameDataManager.itemInfoDic.GetValueOrDefault(item)?.nNum ?? 0) + 1;
            BasicGameProxy.Instance.ReceiveGameUpdateItem(new() { nItemId = item, nNum = count });
        }
        foreach (var (item, count) in ((int, int)[])[(5, 1240), (11, 60), (12, 25), (13, 4), (101, 14), (102, 3)])
            BasicGameProxy.Instance.ReceiveGameUpdateItem(new() { nItemId = item, nNum = count });
        // the last battle has raised the plane by two levels
        BasicGameProxy.Instance.ReceiveGameFightover(new() { nPlaneId = Own, nPlaneGetExp = 5200, nPlaneScr = 3, nPlaneDateExp = 1600, nPlaneMaxExp = 3000 });
        BasicGameProxy.Instance.lastPlaneData = new() { nItemId = Own, nLevel = 7, nExp = 1100 };
        BasicPlaneProxy.Instance.ReceivePlaneCfgData(new()
        {
            nEqup = 1, nPlaneId = Own, nMisId = 2001, nCanId = 3001, nSpecId0 = 5000001, nSpecId1 = 5000002, nManAct0 = 4001, nManAct1 = 4002, nManAct2 = 4003,
        });
    }
}
