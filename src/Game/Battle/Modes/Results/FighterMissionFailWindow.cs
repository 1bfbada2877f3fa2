namespace Saltwing.Game;

/// <summary>The mission is lost; what was won before stays.</summary>
public sealed class FighterMissionFailWindow : SimpleWindow
{
    protected override string PackageName => "FightPage";
    protected override string ComponentName => "MissionFailFrame";

    public override bool ComesByItself => true;

    FightPage.MissionFailFrame Page => (FightPage.MissionFailFrame)ContentPane!;

    public void SetData(Defeat why)
    {
        Page.Visible = true;
        string reason = why switch
        {
            Defeat.Time => "battle/page/timeRanOut",
            Defeat.Friend => "battle/page/friendLost",
            _ => FighterReviveWindow.Reason,
        };
        Page.reasonText.Text = I18n.Translate(reason);
        // no other plane helps against the ground or the rules, or where one has no choice
        string advised = GamestageMgr.Instance.FindStage(Digits.Of(PreFightInfo.Instance.GameStageID))?.recommendLoadout ?? "";
        Page.adviceText.Visible = (why != Defeat.Plane || reason == FighterReviveWindow.ShotDown) && !StageRules.LendsPlane(advised);
        // with this the server ends the battle and pays: here one sees for what, in the lobby it would come out of the blue
        Requests.NetSendUpdateWeaponBullet();
        RefreshRewardList();
        MissionResult.RefreshExpBar(Page.expBar);
    }

    protected override void OnInit()
    {
        base.OnInit();
        this.ListenLobby(BasicGameProxy.MSG_QX_GAME_REWARD_LIST_R, RefreshRewardList);
        this.Listen(Constant.Msg_RefreshPlayerInfo, () => MissionResult.RefreshExpBar(Page.expBar));
        Page.hangarButton.OnClick.Add(OnGoHangarClick);
        Page.confirmButton.OnClick.Add(() => MissionResult.CheckLevelUp(SceneMgr.EnterMainScene));
        Page.Visible = false;
    }

    protected override void OnShown()
    {
        PreFightInfo.Instance.jumpToSignalModeView = true;
        PreFightInfo.Instance.lostStage = PreFightInfo.Instance.GameStageID;
        base.OnShown();
    }

    void RefreshRewardList() => MissionResult.TakeRewards(Page.rewardList);

    static void OnGoHangarClick()
    {
        PreFightInfo.Instance.jumpToHangerView = true;
        SceneMgr.EnterMainScene();
    }
}
