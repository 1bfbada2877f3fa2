namespace Saltwing.Game;

/// <summary>The last wave of a survival run is over.</summary>
public sealed class FighterSurvivalMissionClearWindow : SimpleWindow
{
    protected override string PackageName => "FightPage";
    protected override string ComponentName => "SurvivalClearFrame";

    protected override bool IsFullScreen => false;

    public override bool IsPopup => true;

    FightPage.SurvivalClearFrame Page => (FightPage.SurvivalClearFrame)ContentPane!;

    public void SetData(SurvivalBattleResult run)
    {
        Page.waveText.Text = run.iWave.ToString(CultureInfo.InvariantCulture);
        Page.timeText.Text = MissionResult.Duration(run.iPassTime);
        Page.newRecordMark.Visible = run.isNewRecord;
        Page.rewardSlot.SetData(new ItemInfo { id = MissionResult.GoldItem, num = run.Gold }, true);
    }

    protected override void OnInit()
    {
        base.OnInit();
        Page.confirmButton.OnClick.Add(MissionResult.ReturnToModeList);
    }
}
