namespace Saltwing.Game;

/// <summary>The last wave of a survival run is over.</summary>
public sealed class FighterSurvivalMissionClearWindow : Dialog<FightPage.SurvivalClearFrame>
{
    protected override void Build() => Pane.confirmButton.OnClick.Add(MissionResult.ReturnToModeList);

    protected override void Redraw()
    {
        var run = (SurvivalBattleResult)param[0]!;
        Pane.waveText.Text = Digits.Of(run.iWave);
        Pane.timeText.Text = MissionResult.Duration(run.iPassTime);
        Pane.newRecordMark.Visible = run.isNewRecord;
        MissionResult.ShowRun(this, Pane.rewardSlot, Pane.rewardList, run.Gold);
    }
}
