namespace Saltwing.Game;

/// <summary>One press from the menu into a battle between players.</summary>
public static class QuickMatch
{
    public const int Usual = 10002;

    const int Map = 101;

    public static void StartQuickMatch(int mode)
    {
        const int function = (int)FunctionOpenType.PVPMODE;
        if (FunctionMgr.Instance.IsLocked(function))
        {
            NoticeMgr.Instance.ShowTip(FunctionMgr.Instance.GetUnlockText(function));
            return;
        }
        BasicGameProxy.Instance.SendLogEvent(LogType.PvpMode, "");
        StatisticsTools.SendEvent("QuickMatch");
        if (GameDataManager.basicTeamDataInfo.Users.Count == 0)
        {
            const byte team = 1;
            (GameDataManager.curSelectModeID, GameDataManager.curSelectMapID) = (mode, Map);
            Requests.NetSendCreateTeam((ushort)mode, (ushort)Map, team);
        }
        Requests.NetSendStartMatch();
    }
}
