namespace Saltwing.Game;

/// <summary>The plane was lost in a survival run; the waves until then are paid.</summary>
public sealed class FighterSurvivalMissionFailWindow : SimpleWindow
{
    protected override string PackageName => "FightPage";
    protected override string ComponentName => "SurvivalFailFrame";

    protected override bool IsFullScreen => false;

    public override bool IsPopup => true;

    FightPage.SurvivalFailFrame Page => (FightPage.SurvivalFailFrame)ContentPane!;

    public void SetData(SurvivalBattleResult run)
    {
        Page.timeText.Text = MissionResult.Duration(run.iPassTime);
        Page.rewardSlot.SetData(new ItemInfo { id = MissionResult.GoldItem, num = run.iRwd }, true);
    }

    protected override void OnInit()
    {
        base.OnInit();
        Page.returnButton.OnClick.Add(MissionResult.ReturnToModeList);
    }
}
