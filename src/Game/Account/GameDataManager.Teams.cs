namespace Saltwing.Game;

public enum RoomMatchType { CUSTOM_TYPE, TEAM_TYPE, RANK_TYPE, None }

/// <summary>The kind of team in which the player is, from the last messages of the server.</summary>
public static partial class GameDataManager
{
    static MSG_QX_RANK_TEAM_DATA_INFO_R Ranked => BasicRankProxy.Instance._msg_qx_rank_team_data_info_r;

    public static RoomMatchType teamType =>
        Ranked.ltUser.Count > 0 ? RoomMatchType.RANK_TYPE
        : basicTeamDataInfo.Users.Count == 0 ? RoomMatchType.None
        : basicTeamDataInfo.Team?.bOhter == 0 ? RoomMatchType.CUSTOM_TYPE : RoomMatchType.TEAM_TYPE;

    static ESTATUS TeamStatus => teamType switch
    {
        RoomMatchType.None => ESTATUS.EST_IDLE,
        RoomMatchType.RANK_TYPE => Ranked.teamInfo.eStatus,
        _ => basicTeamDataInfo.Team?.eStatus ?? ESTATUS.EST_IDLE,
    };

    /// <summary>Whether the team is in a battle, even if the player is not.</summary>
    public static bool IsBattleOn => TeamStatus == ESTATUS.EST_FIGHT;

    /// <summary>Ends the team's battle. The player sees its result before the game server's message about the team comes.</summary>
    public static void EndBattle()
    {
        if (!IsBattleOn)
            return;
        if (teamType == RoomMatchType.RANK_TYPE)
            Ranked.teamInfo.eStatus = ESTATUS.EST_IDLE;
        else
            basicTeamDataInfo.Team!.eStatus = ESTATUS.EST_IDLE;
    }

    /// <summary>Whether the team is searching for opponents.</summary>
    public static bool IsSearching => TeamStatus == ESTATUS.EST_PIPEI;

    /// <summary>Whether the player searched for a battle alone. Such a team ends with the battle, so there is no room to return to.</summary>
    public static bool IsTeamOfOne => teamType == RoomMatchType.TEAM_TYPE && basicTeamDataInfo.Users.Count == 1;

    /// <summary>Clears the team data after the player has left or was logged out.</summary>
    public static void ForgetTeams()
    {
        basicTeamDataInfo.Clear();
        basicRoomDataInfo.Clear();
        BasicRankProxy.Instance._msg_qx_rank_team_data_info_r = new();
    }

    /// <summary>Clears the team data and closes the team's screen.</summary>
    public static void LeaveTeams(SimpleWindow screen)
    {
        ForgetTeams();
        if (UIWindowManager.Instance.CurrentWindow() != screen)
        {
            UIWindowManager.Instance.GoHome();
            return;
        }
        UIWindowManager.Instance.GoBack();
        screen.Close();
    }
}
