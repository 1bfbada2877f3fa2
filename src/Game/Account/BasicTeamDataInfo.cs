using Team = qxmsg.MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R;

namespace Saltwing.Game;

/// <summary>The player's team before a battle between players.</summary>
public sealed class BasicTeamDataInfo : ServerState<BasicTeamDataInfo>
{
    /// <summary>Null until the player joins a team for the first time.</summary>
    public Team._TEAM? Team { get; private set; }

    public List<Team._USER> Users { get; private set; } = [];

    public Team._USER? SelfUser => Users.Find(user => user.nUserId == GameDataManager.basicPlayerInfo.nUserId);

    double searchesSince;

    /// <summary>Seconds since the team began to search for opponents.</summary>
    public int SearchSeconds => (int)(World.Current.Clock.Wall - searchesSince);

    public void SetTeam(Team._TEAM team)
    {
        if (team.eStatus == ESTATUS.EST_PIPEI && Team?.eStatus != ESTATUS.EST_PIPEI)
            searchesSince = World.Current.Clock.Wall;
        Team = team;
    }

    public void SetUsers(List<Team._USER> users)
    {
        // a screen that still holds the old list must not show players who have left
        if (users != Users)
            Users.Clear();
        Users = users;
    }

    public void Clear()
    {
        Team = new();
        Users.Clear();
    }
}

public static partial class GameDataManager
{
    public static BasicTeamDataInfo basicTeamDataInfo => BasicTeamDataInfo.Instance;
}
