namespace Saltwing.Game.MainMenu;

/// <summary>Shows that a search for opponents is running, with a button to cancel it. Used on every screen that can start a quick match.</summary>
partial class RoomMatchPart
{
    partial void OnConstructed()
    {
        btn_CancelMatch.OnClick.Add(CancelMatch);
        this.ListenLobby<bool>(ReceiveMsg.DATA_REFRESH_TEAM_INFO, OnTeamInfo);
    }

    static void CancelMatch()
    {
        Requests.NetSendCancelMatch();
        Requests.NetSendLeaveTeamByOwner();
    }

    /// <summary>Updates a screen that was opened during the search.</summary>
    public void Refresh() => OnTeamInfo(GameDataManager.basicTeamDataInfo.Users.Count > 0);

    void OnTeamInfo(bool hasTeam)
    {
        if (hasTeam && GameDataManager.basicTeamDataInfo.Team?.eStatus == ESTATUS.EST_PIPEI)
            StartMatchTimer();
        else
            StopMatchTimer();
    }
}
