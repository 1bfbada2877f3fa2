/*
 * Turns the room's score reports and its final result into scoreboard rows and messages.
 * OnRoomState rebuilds the rows in RoomServiceRoomData from each report, then broadcasts the time
 * and the scores. OnPvpResult judges the result from the local player's camp and passes it on.
 * Both run inside Obey, so an exception ends only the event at hand.
 */
using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>Outcome of the battle for the player's side.</summary>
public enum RoomOutcome { Defeat, Victory, Draw }

/// <summary>Sent with the result when a battle between players is over.</summary>
public readonly record struct RoomBattleEnded(PvpResult Result, RoomOutcome Outcome)
{
    /// <summary>The player who has ended a duel by leaving it.</summary>
    public PlayerConfigure? Leaver => RoomServiceRoomData.Instance.GetPlayer(Result.leftId);
}

public static partial class RoomServiceCustomEvent
{
    public static void OnRoomState(RoomState news)
    {
        RoomServiceRoomData data = RoomServiceRoomData.Instance;
        // RoomState brings no stronghold points, so they are copied out before the rows are
        // cleared. A player with 30 points keeps 30; a new one starts at 0.
        Dictionary<int, int> holds = data.playerScoreDic.ToDictionary(static row => row.Key, static row => row.Value.strongHoldScore);
        data.playerScoreList.Clear();
        data.playerScoreDic.Clear();
        foreach (PlayerScore score in news.players)
        {
            // A row needs the name, camp and plane from PlayerInfoUpdate, so a user without that
            // entry gets no row.
            if (data.GetPlayer(score.userId) is not { } player)
                continue;
            var row = new PvpFightInfoItemData
            {
                id = score.userId, killNum = score.killNum, deadNum = score.deadNum, assitsNum = score.assitsNum,
                strongHoldScore = holds.GetValueOrDefault(score.userId),
            };
            row.Describe(player);
            data.playerScoreList.Add(row);
            // List and dictionary hold the same object, so a later change made through the
            // dictionary also shows in the list.
            data.playerScoreDic[score.userId] = row;
        }
        (data.redScore, data.blueScore, data.timeLeft) = (news.redScore, news.blueScore, news.timeLeft);
        PvpFightInfoItemData? own = data.playerScoreDic.GetValueOrDefault(UnitsCreator.LocalUser);
        Messenger.BroadcastEvent(Constant.FightLeftTimeUpdate, (float)news.timeLeft);
        Messenger.BroadcastEvent(Constant.FightScoreUpdate, news.blueScore, news.redScore, own?.killNum ?? 0, own?.deadNum ?? 0, own?.assitsNum ?? 0);
    }

    /// <summary>Publishes the result. After a draw, each side sees its own best player first.</summary>
    public static void OnPvpResult(PvpResult result)
    {
        Messenger.BroadcastEvent(FightConst.BATTLE_OVER);
        Camps own = FightUnitsInfo.Instance.camp;
        if (result.winCamp < 0)
        {
            // A negative winCamp means a draw. If mvpId belongs to the other camp the two ids
            // swap; if mvpId is 0, they swap only when smvpId is of the own camp. An mvpId above 0
            // that matches no known player leaves the order alone.
            Camps? best = RoomServiceRoomData.Instance.GetPlayer(result.mvpId)?.Camp, second = RoomServiceRoomData.Instance.GetPlayer(result.smvpId)?.Camp;
            if (result.mvpId > 0 ? best is not null && best != own : second == own)
                (result.mvpId, result.smvpId) = (result.smvpId, result.mvpId);
        }
        Messenger.Tell(new RoomBattleEnded(result, result.winCamp < 0 ? RoomOutcome.Draw : result.winCamp == (int)own ? RoomOutcome.Victory
            : RoomOutcome.Defeat));
    }
}
