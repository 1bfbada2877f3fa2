using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>A row of the scoreboard.</summary>
public sealed class PvpFightInfoItemData
{
    public int id;
    public Camps camp;
    public string nickName = "";
    public int lv, vipLv, killNum, deadNum, assitsNum;
    public string planeCode = "", planeSkinId = "";
    public int strongHoldScore;

    /// <summary>Shows the pilot who has the seat now. A robot may have taken the place of a player, or given it back.</summary>
    internal void Describe(PlayerConfigure pilot) =>
        (camp, nickName, lv, planeCode, planeSkinId) = (pilot.Camp, pilot.NickName, pilot.Level, pilot.PlaneId, pilot.SkinId);
}

/// <summary>Sent when a player has lost the connection, when a robot takes over the plane, and when the player is back.</summary>
public readonly record struct SeatChanged(string Owner, bool IsAway, bool ToRobot);

/// <summary>The room as last reported: its players, their planes and the scores.</summary>
public sealed class RoomServiceRoomData : Singleton<RoomServiceRoomData>
{
    /// <summary>Each player as first reported, also while a robot flies in his place.</summary>
    readonly Dictionary<int, PlayerInfo> owners = [];

    public Dictionary<int, PlayerConfigure> playerDic { get; } = [];

    /// <summary>User of each plane by the number of its view, including planes that no longer exist.</summary>
    public Dictionary<int, int> planeOwenerDic { get; } = [];

    /// <summary>Number of the view of each player's current plane, by user.</summary>
    public Dictionary<int, int> playerCurrentPlaneDic { get; } = [];

    public List<PvpFightInfoItemData> playerScoreList { get; } = [];
    public Dictionary<int, PvpFightInfoItemData> playerScoreDic { get; } = [];

    public int redScore { get; set; }
    public int blueScore { get; set; }

    /// <summary>Seconds left in the battle at the last report of the room.</summary>
    public double timeLeft { get; set; }

    static int Self => UnitsCreator.LocalUser;

    public PlayerConfigure? GetPlayer(int userId) => playerDic.GetValueOrDefault(userId);

    public bool IsLocalUser(int userId) => userId == Self;

    /// <summary>Nothing in the game calls it.</summary>
    public int GetMasterActor() => GetPlayer(RoomData.Instance.masterUserId)?.ActorNumber ?? 0;

    public void ClearRoomData()
    {
        playerDic.Clear();
        owners.Clear();
        planeOwenerDic.Clear();
        playerCurrentPlaneDic.Clear();
        playerScoreList.Clear();
        playerScoreDic.Clear();
        (redScore, blueScore, timeLeft) = (0, 0, 0);
    }

    /// <summary>Updates the players of the room. Other data about them is kept.</summary>
    public void OnPlayerInfoUpdate(PlayerInfoUpdate news)
    {
        foreach (PlayerInfo info in news.players)
        {
            if (!playerDic.TryGetValue(info.userId, out PlayerConfigure? player))
                player = playerDic[info.userId] = new PlayerConfigure { isRobot = info.robotGrade > 0 };
            bool wasAway = owners.GetValueOrDefault(info.userId, info).isAway;
            bool changes = (player.isRobot != info.robotGrade > 0 || wasAway != info.isAway) && info.userId != Self;
            if (info.robotGrade == 0)
                owners[info.userId] = info;
            player.UserId = info.userId.ToString(CultureInfo.InvariantCulture);
            (player.ActorNumber, player.NickName, player.Camp, player.Level) = (info.actorNumber, info.nickName, (Camps)info.camp, info.level);
            (player.PlaneId, player.SkinId, player.SpecialWeapon0, player.SpecialWeapon1) =
                (info.planeId, info.skinId, info.specialWeapon1, info.specialWeapon2);
            (player.isRobot, player.Grade) = (info.robotGrade > 0, info.robotGrade);
            // the room sends new scores only after the next change
            playerScoreDic.GetValueOrDefault(info.userId)?.Describe(player);
            if (info.userId == Self)
                FightUnitsInfo.Instance.camp = player.Camp;
            if (changes)
                Messenger.Tell(new SeatChanged(owners[info.userId].nickName, info.isAway, player.isRobot));
        }
    }
}
