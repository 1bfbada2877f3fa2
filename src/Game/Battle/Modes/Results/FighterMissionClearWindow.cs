namespace Saltwing.Game;

/// <summary>The mission is won.</summary>
public sealed class FighterMissionClearWindow : SimpleWindow
{
    ItemInfo? featuredReward;

    protected override string PackageName => "FightPage";
    protected override string ComponentName => "MissionClearFrame";

    FightPage.MissionClearFrame Page => (FightPage.MissionClearFrame)ContentPane!;

    /// <param name="kills">enemies that the player's side brought down</param>
    public void SetData(int kills)
    {
        int stage = PreFightInfo.inst.GameStageID;
        Page.Visible = true;
        Page.stageText.Text = GamestageMgr.GetInst().FindStage(stage.ToString(CultureInfo.InvariantCulture))?.stageName ?? "";
        Page.chapterText.Text = I18n.Translate("battle/result/stage", stage / 10000, stage % 10000);
        Page.numberText.Text = I18n.Translate("battle/result/kills", kills);
        Refresh();
        MissionResult.ShowExperience(Page.expBar);
        MissionResult.TellWhenOffline();
    }

    protected override void OnInit()
    {
        base.OnInit();
        this.ListenLobby(BasicGameProxy.MSG_QX_GAME_REWARD_LIST_R, Refresh);
        Page.confirmButton.OnClick.Add(OnConfirmClick);
        Page.Visible = false;
    }

    protected override void OnShown()
    {
        PreFightInfo.inst.jumpToSignalModeView = true;
        base.OnShown();
    }

    void Refresh() => featuredReward = MissionResult.TakeRewards(Page.rewardList) ?? featuredReward;

    void OnConfirmClick()
    {
        if (featuredReward is null)
        {
            Proceed();
            return;
        }
        UIWindowManager.Instance.OpenWindow<CommonGetRwdShowView>(Proceed, featuredReward, false);
        Close();
    }

    static void Proceed() => MissionResult.AfterLevelUp(SceneMgr.EnterMainScene);
}
