/*
 * Shows one survival run, taken from param[0], with a comment text whose key is built from
 * param[1], while MissionResult.ShowRun adds the server's rewards when they arrive.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Result of a survival run: waves, time, rewards, and the teacher's comment.</summary>
public sealed class FighterSurvivalMissionClearWindow : SurvivalResult<FightPage.SurvivalClearFrame>
{
    public override UiButton? BackButton => Pane.confirmButton;

    protected override void Redraw()
    {
        var run = (SurvivalBattleResult)param[0]!;
        Pane.headingText.Text = I18n.Translate(run.isWin ? "battle/page/survived" : "battle/page/runOver");
        Pane.txtDunn.Text = I18n.Translate($"survival/{(string)param[1]!}/text");
        Pane.waveText.Text = Digits.Of(run.iWave);
        Pane.timeText.Text = MissionResult.Duration(run.iPassTime);
        Pane.newRecordMark.Visible = run.isNewRecord;
        // Gold already holds the record factor. ShowRun leaves the rewards alone once its list has
        // data.
        MissionResult.ShowRun(this, Pane.rewardSlot, Pane.rewardList, Pane.soldText, run.Gold);
    }
}
