using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The mission is lost; what was won before stays.</summary>
public sealed class FighterMissionFailWindow : SimpleWindow<FightPage.MissionFailFrame>
{
    public override bool ComesByItself => true;

    public override UiButton? BackButton => Pane.confirmButton;

    public void Show(Defeat why)
    {
        Pane.Visible = true;
        string reason = why switch
        {
            Defeat.Time => "battle/page/timeRanOut",
            Defeat.Friend => "battle/page/friendLost",
            _ => FighterReviveWindow.Reason,
        };
        Pane.reasonText.Text = I18n.Translate(reason);
        // no other plane helps against the ground or the rules, or where the player has no choice or flies what is advised
        string advised = GamestageMgr.Instance.FindStage(Digits.Of(PreFightInfo.Instance.GameStageID))?.recommendLoadout ?? "";
        bool beaten = why != Defeat.Plane || reason.StartsWith(FighterReviveWindow.ShotDown, StringComparison.Ordinal);
        MSG_QX_PLANE_CFG_DATA_R own = BasicPlaneProxy.Instance.curEquipedPlaneData;
        Pane.adviceText.Visible = beaten && !StageRules.LendsPlane(advised) && advised != $"{own.nPlaneId}|{own.nMisId}|{own.nCanId}";
        // with this the server ends the battle and pays: here the player sees for what, in the lobby it would come out of the blue
        Requests.NetSendUpdateWeaponBullet();
        RefreshRewardList();
        MissionResult.RefreshExpBar(Pane.expBar);
    }

    protected override void OnInit()
    {
        base.OnInit();
        this.ListenLobby(BasicGameProxy.MSG_QX_GAME_REWARD_LIST_R, RefreshRewardList);
        this.Listen(Constant.Msg_RefreshPlayerInfo, () => MissionResult.RefreshExpBar(Pane.expBar));
        Pane.hangarButton.OnClick.Add(OnGoHangarClick);
        Pane.confirmButton.OnClick.Add(() => MissionResult.CheckLevelUp(SceneMgr.EnterMainScene));
        Pane.Visible = false;
    }

    protected override void OnShown()
    {
        PreFightInfo.Instance.jumpToSignalModeView = true;
        PreFightInfo.Instance.lostStage = PreFightInfo.Instance.GameStageID;
        base.OnShown();
        Root.Focus(Pane.confirmButton);
    }

    void RefreshRewardList() => MissionResult.TakeRewards(Pane.rewardList, Pane.soldText);

    static void OnGoHangarClick()
    {
        PreFightInfo.Instance.jumpToHangerView = true;
        SceneMgr.EnterMainScene();
    }
}
