using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Result of a mission that was lost. Rewards for what was reached before are kept.</summary>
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
        // advises another plane only if the player was beaten by enemies, has a choice, and does not fly the recommended one already
        string advised = GamestageMgr.Instance.FindStage(Digits.Of(PreFightInfo.Instance.GameStageID))?.recommendLoadout ?? "";
        bool beaten = why != Defeat.Plane || reason.StartsWith(FighterReviveWindow.ShotDown, StringComparison.Ordinal);
        MSG_QX_PLANE_CFG_DATA_R own = BasicPlaneProxy.Instance.curEquipedPlaneData;
        Pane.adviceText.Visible = beaten && !StageRules.LendsPlane(advised) && advised != $"{own.nPlaneId}|{own.nMisId}|{own.nCanId}";
        // the server ends the battle and sends the rewards after this message, so that the player sees here what they are for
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
