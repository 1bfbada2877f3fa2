namespace Saltwing.Game;

public enum RoomMatchType { CUSTOM_TYPE, TEAM_TYPE, RANK_TYPE, None }

/// <summary>With whom the player plays. Only the server knows, so this is what it said last.</summary>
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

    /// <summary>The team is in a battle, wherever the player is.</summary>
    public static bool IsBattleOn => TeamStatus == ESTATUS.EST_FIGHT;

    /// <summary>The team looks for others.</summary>
    public static bool IsSearching => TeamStatus == ESTATUS.EST_PIPEI;

    /// <summary>The player looked for a battle alone. Such a team ends with the battle: nobody waits for him in a room.</summary>
    public static bool IsTeamOfOne => teamType == RoomMatchType.TEAM_TYPE && basicTeamDataInfo.Users.Count == 1;

    /// <summary>The player is in no team any more, or has lost the server that knew of it.</summary>
    public static void ForgetTeams()
    {
        basicTeamDataInfo.Clear();
        basicRoomDataInfo.Clear();
        BasicRankProxy.Instance._msg_qx_rank_team_data_info_r = new();
    }

    /// <summary>The player is in no team any more, and its screen has nothing to show.</summary>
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
