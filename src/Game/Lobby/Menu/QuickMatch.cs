/*
 * Checks the lock, creates a team if there is none, and then asks the server to start the search.
 */
namespace Saltwing.Game;

/// <summary>Starts a battle between players directly from the menu.</summary>
public static class QuickMatch
{
    public static void StartQuickMatch(int mode)
    {
        const int Function = (int)FunctionOpenType.PVPMODE;
        if (FunctionMgr.Instance.IsLocked(Function))
        {
            NoticeMgr.Instance.ShowTip(FunctionMgr.Instance.GetUnlockText(Function));
            return;
        }
        BasicGameProxy.Instance.SendLogEvent(LogType.PvpMode, "");
        StatisticsTools.SendEvent("QuickMatch");
        // An existing team is kept, and mode then has no effect. Otherwise the request to create
        // one must go out before NetSendStartMatch.
        if (GameDataManager.basicTeamDataInfo.Users.Count == 0)
        {
            const byte Team = 1;
            (GameDataManager.curSelectModeID, GameDataManager.curSelectMapID) = (mode, Rows.FirstMap);
            Requests.NetSendCreateTeam((ushort)mode, (ushort)Rows.FirstMap, Team);
        }
        Requests.NetSendStartMatch();
    }
}
