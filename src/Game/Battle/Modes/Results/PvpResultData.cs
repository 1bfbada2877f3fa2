using Saltwing.Rooms;

namespace Saltwing.Game;

/// <summary>One player's row in the result.</summary>
public sealed class PvpResultDetailItemData
{
    public int id;
    public Camps camp;
    public string nickName = "";
    public int lv, vipLv, killNum, deadNum, assitsNum;
    public bool isMvp, isSmvp;
    public string planeCode = "", planeSkinId = "";
    public int score, holdScore;
}

/// <summary>Result of a battle between players.</summary>
public sealed record PvpResultData(int BlueScore, int RedScore, int Exp, int Gold, RoomOutcome Outcome, PvpResultDetailItemData[] Rows)
{
    /// <summary>Reason why the battle has ended early; mostly empty.</summary>
    public string Reason { get; init; } = "";

    /// <summary>False for a battle in a private room.</summary>
    public bool Pays { get; init; } = true;

    public static PvpResultData Of(RoomBattleEnded end)
    {
        PvpResult result = end.Result;
        bool holds = PreFightInfo.Instance.PvpDetailMode == PvpModes.StrongHold;
        int self = GameDataManager.basicPlayerInfo.nUserId;
        var rows = new List<PvpResultDetailItemData>();
        foreach (PlayerResult one in result.players)
        {
            if (RoomServiceRoomData.Instance.GetPlayer(one.userId) is not { } player)
                continue;
            rows.Add(new()
            {
                id = one.userId, camp = player.Camp, nickName = player.NickName, lv = one.lv, killNum = one.killNum, deadNum = one.deadNum,
                assitsNum = one.assitsNum, score = one.score, holdScore = one.holdScore,
                isMvp = one.userId == result.mvpId, isSmvp = one.userId == result.smvpId,
                planeCode = one.planeId, planeSkinId = one.skinId,
            });
        }
        PlayerResult? own = Array.Find(result.players, one => one.userId == self);
        (int blue, int red) = holds ? (result.blueHoldScore, result.redHoldScore) : (result.blueScore, result.redScore);
        return new(blue, red, own?.exp ?? 0, own?.gold ?? 0, end.Outcome, [.. rows])
        {
            Reason = ReasonOf(end),
        };
    }

    /// <summary>Says who has ended a duel by leaving it. The player himself reads it after a long break of the connection.</summary>
    public static string ReasonOf(RoomBattleEnded end) => end.Leaver is not { } leaver ? ""
        : end.Result.leftId == GameDataManager.basicPlayerInfo.nUserId ? I18n.Translate("pvp/leftSelf") : I18n.Translate("pvp/left", leaver.NickName);
}
