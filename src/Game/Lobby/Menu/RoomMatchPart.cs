namespace Saltwing.Game.MainMenu;

/// <summary>Tells that the player looks for others, and lets him stop. It shows itself wherever a quick match can be pressed.</summary>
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

    /// <summary>For a screen that opens while the search runs.</summary>
    public void Refresh() => OnTeamInfo(GameDataManager.basicTeamDataInfo.Users.Count > 0);

    void OnTeamInfo(bool hasTeam)
    {
        if (hasTeam && GameDataManager.basicTeamDataInfo.Team?.eStatus == ESTATUS.EST_PIPEI)
            StartMatchTimer();
        else
            StopMatchTimer();
    }
}
