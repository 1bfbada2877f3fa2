using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>
/// Won missions. The game reports a win again until it has heard the answer, so only the first report of a stage pays.
/// </summary>
public sealed class StageReports : Module
{
    public override void Register(Registry registry) =>
        registry.Answer<MSG_QX_GAME_USER_STAGE, MSG_QX_GAME_USER_STAGE_R>((player, request, answer) =>
        {
            answer.nStage = request.nStage;
            if (GamestageMgr.GetInst().tableData.Find(request.nStage) is not { } stage)
                answer.e = MSG_QX_GAME_USER_STAGE_R.NO_STAGE;
            else if (!IsOpen(player, stage))
                answer.e = MSG_QX_GAME_USER_STAGE_R.STAGE_UNLOCK;
            else
                Win(player, stage);
        });

    private static int Wins(Player player, int stage) =>
        (int)player.Data.One<long>($"SELECT wins FROM stage WHERE player = {player.Id} AND id = {stage}");

    /// <summary>A mission opens when the one before it is won; the tutorial holds nobody up.</summary>
    private static bool IsOpen(Player player, Configs.GamestageData stage) =>
        GamestageMgr.GetInst().tableData.mDataMap.Values.FirstOrDefault(row => row.nextStageId == stage.stageId) is not { } before
            || before.gameModeName == nameof(GameModes.Map_Guide) || Wins(player, before.stageId) > 0;

    private static void Win(Player player, Configs.GamestageData stage)
    {
        int wins = Wins(player, stage.stageId) + 1;
        player.Data.Run($"INSERT OR REPLACE INTO stage VALUES ({player.Id}, {stage.stageId}, {wins})");
        player.Send(new MSG_QX_GAME_DATA_STAGE_R { nStage = stage.stageId, nNum = wins });
        if (wins > 1)
            return;
        // Each mission won for the first time lifts the player by one level, so functions open along the story.
        player.GainExperience(Levels.Need(player.Level));
        player.Reward(Rewards.Parse(stage.rewards));
    }
}
