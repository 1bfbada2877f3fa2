using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Result of a survival run that <see cref="FightConst.MISSION_FAIL_REQUEST"/> has ended. The waves until then are paid.</summary>
public sealed class FighterSurvivalMissionFailWindow : SurvivalResult<FightPage.SurvivalFailFrame>
{
    public override UiButton? BackButton => Pane.returnButton;

    protected override void Redraw()
    {
        var run = (SurvivalBattleResult)param[0]!;
        Pane.timeText.Text = MissionResult.Duration(run.iPassTime);
        MissionResult.ShowRun(this, Pane.rewardSlot, Pane.rewardList, Pane.soldText, run.iRwd);
    }
}
