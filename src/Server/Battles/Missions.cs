using System.Globalization;
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Story missions, from the game's report that one begins to the report that it is won. Each report counts once.</summary>
public sealed class Missions : Module
{
    /// <summary>Id of the log event that a game sends when a mission begins. The event's text is the stage.</summary>
    const int Begun = 12;

    /// <summary>Id of the log event that a game sends when the player is choosing a survival run.</summary>
    const int ChoosesRun = 4;

    const int StagesAChapter = 10_000;

    public override void Register(Registry registry)
    {
        // all other log events need no action
        registry.Hear<MSG_QX_GAME_LOG_EVENT_R>((player, log) =>
        {
            if (log.nEId == Begun && int.TryParse(log.strEData, CultureInfo.InvariantCulture, out int stage) && stage > 0)
                Battle.Begin(player, stage);
            // a game that was closed in the middle of a run has not reported its end
            else if (log.nEId == ChoosesRun && Battle.Of(player) is var run && SurvivalStageMgr.Instance.GetById(run.Stage) is not null)
                run.End(player, shortest: 0);
        });

        registry.Answer<MSG_QX_GAME_USER_STAGE, MSG_QX_GAME_USER_STAGE_R>((player, request, answer) =>
        {
            answer.nStage = request.nStage;
            if (GamestageMgr.Instance.tableData.Find(request.nStage) is not { } stage)
                answer.e = MSG_QX_GAME_USER_STAGE_R.NO_STAGE;
            else if (!IsOpen(player, stage))
                answer.e = MSG_QX_GAME_USER_STAGE_R.STAGE_UNLOCK;
            else if (Battle.End(player, stage.stageId, BattlePay.For(PayOf(stage)).shortest))
                Win(player, stage);
            // a stage that was won before is not refused, but a full disk may have lost the beginning of this mission
            else if (Wins(player, stage.stageId) == 0 || player.Link!.Lost != 0)
                answer.e = MSG_QX_GAME_USER_STAGE_R.UNKNOWN;
        });

        // The game sends this message whenever it returns to the lobby. A mission that is not won by then is lost; a lesson cannot be lost. For a survival run
        // without any result it is the only report of the end, after which the first revival is free again.
        registry.Hear<MSG_QX_EQUP_PVE_SET_NUM>((player, arms) =>
        {
            int stage = Battle.Of(player).Stage;
            if (Battle.End(player, stage, BattlePay.For("missionLost").shortest) && GamestageMgr.Instance.tableData.Find(stage) is { } left && !IsLesson(left))
                player.PayBattle("missionLost", left: stage);
            // weapons never run out, whatever number the game reports
            foreach (int arm in arms.ltData.Select(arm => arm.nItemId).Distinct())
                if (Bag.KindOf(arm) is GoodsType.MISSILE_TYPE or GoodsType.CANNON_TYPE && player.Holds(arm) is > 0)
                    player.Stock(arm, Bag.Unlimited);
        });
    }

    static bool IsLesson(Configs.GamestageData stage) => stage.gameModeName == nameof(GameModes.Map_Guide);

    static string PayOf(Configs.GamestageData stage) => IsLesson(stage) ? "lesson" : "missionWon";

    static int Wins(Player player, int stage) =>
        (int)player.Data.One<long>($"SELECT wins FROM stage WHERE player = {player.Id} AND id = {stage}");

    /// <summary>A mission opens when the one before it is won; the tutorial may be left out.</summary>
    static bool IsOpen(Player player, Configs.GamestageData stage) =>
        GamestageMgr.Instance.tableData.mDataMap.Values.FirstOrDefault(row => row.nextStageId == stage.stageId) is not { } before
            || IsLesson(before) || Wins(player, before.stageId) > 0;

    static void Win(Player player, Configs.GamestageData stage)
    {
        int wins = Wins(player, stage.stageId) + 1;
        player.Data.Run($"INSERT INTO stage (player, id, wins) VALUES ({player.Id}, {stage.stageId}, {wins}) ON CONFLICT DO UPDATE SET wins = excluded.wins");
        player.Send(new MSG_QX_GAME_DATA_STAGE_R { nStage = stage.stageId, nNum = wins });
        player.PayBattle(PayOf(stage), chapter: stage.stageId / StagesAChapter, besides: wins == 1 ? Rewards.Parse(stage.rewards) : null);
        player.Did(Deed.MissionWon, detail: stage.stageId);
    }
}
