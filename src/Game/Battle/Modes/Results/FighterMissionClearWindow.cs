using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Result of a mission that was won.</summary>
public sealed class FighterMissionClearWindow : SimpleWindow<FightPage.MissionClearFrame>
{
    /// <summary>Marks of the teacher Dunn: the best one for a player who has lost no plane, and one less for each loss. The last mission always earns one more
    /// than the best.</summary>
    const int BestMark = 7, LeastMark = 2;

    /// <summary>Widths in logical pixels: a reward with the gap beside it, that gap, and the list of rewards.</summary>
    const float Card = 124f, Gap = 12f, Room = 520f;

    ItemInfo? featuredReward;

    public override bool ComesByItself => true;

    public override UiButton? BackButton => Pane.confirmButton;

    /// <param name="kills">number of enemies that the player's side has shot down</param>
    public void Show(int kills)
    {
        int stage = PreFightInfo.Instance.GameStageID;
        Pane.Visible = true;
        Pane.chapterText.Text = StageRules.Title(stage);
        // missions without kills do not mention them
        Pane.numberText.Text = kills > 0 ? I18n.Translate("battle/result/kills", kills) : "";
        string[] tasks = GamestageMgr.Instance.FindStage(Digits.Of(stage))?.taskTexts.Split('|') ?? [];
        (Pane.stageText.Text, Pane.txtTask_2.Text, Pane.txtTask_3.Text) = (Task(0), Task(1), Task(2));
        string Task(int i) => tasks.ElementAtOrDefault(i) ?? "";
        Pane.tick2.Visible = tasks.Length > 1;
        Pane.tick3.Visible = tasks.Length > 2;
        ShowMark();
        RefreshRewardList();
        RefreshLevel();
        MissionResult.TellWhenOffline();
    }

    void ShowMark()
    {
        int lost = FightMgr.Inst?.modeController?.reviveCount ?? 0, mission = PreFightInfo.Instance.MissionIndex;
        Pane.txtMark.Text = Digits.Of(mission == Rows.LastMission ? BestMark + 1 : Math.Max(LeastMark, BestMark - lost));
        Pane.txtDunn.Text = I18n.Translate($"dunn/after-{Digits.Of(mission)}");
    }

    protected override void OnInit()
    {
        base.OnInit();
        this.ListenLobby(BasicGameProxy.MSG_QX_GAME_REWARD_LIST_R, RefreshRewardList);
        this.Listen(Constant.Msg_RefreshPlayerInfo, RefreshLevel);
        Pane.confirmButton.OnClick.Add(OnConfirmClick);
        Pane.Visible = false;
    }

    protected override void OnShown()
    {
        PreFightInfo.Instance.jumpToSignalModeView = true;
        // a newcomer's first visit to the lobby begins with this chart, so it is drawn now
        Maps.WorldChart.Show(World.Current.View);
        base.OnShown();
        Root.Focus(Pane.confirmButton);
    }

    void RefreshRewardList()
    {
        featuredReward = MissionResult.TakeRewards(Pane.rewardList, Pane.soldText) ?? featuredReward;
        Pane.txtRewards.Visible = Pane.rewardList.Children.Count > 0;
        ShowAllRewards();
        foreach (UiObject slot in Pane.rewardList.Children)
        {
            if (slot is Basics.itemSlot { item: { } reward } && MissionResult.ForHangar(reward.id) is { } row)
            {
                (Pane.txtOpened.Text, Pane.txtOpenedText.Text, Pane.openedImg.Url) = (row.name, row.desc, ItemURLUtil.GetItemUrl(row));
                Pane.opened.Visible = true;
                break;
            }
        }
    }

    void RefreshLevel()
    {
        BasicPlayerInfo player = GameDataManager.basicPlayerInfo;
        Pane.txtLevel.Text = I18n.Translate("menu/level", player.nLevel);
        Pane.txtExp.Text = player.LevelText;
        MissionResult.RefreshExpBar(Pane.expBar);
    }

    /// <summary>Scales the list down until all rewards fit, because players do not scroll here.</summary>
    void ShowAllRewards()
    {
        UiList list = Pane.rewardList;
        list.Width = MathF.Max(Room, list.Children.Count * Card - Gap);
        list.Scale = new Vector2(Room / list.Width);
    }

    void OnConfirmClick()
    {
        if (featuredReward is null)
        {
            ProceedFromResult();
            return;
        }
        UIWindowManager.Instance.OpenWindow<CommonGetRwdShowView>(ProceedFromResult, featuredReward, false);
        Close();
    }

    static void ProceedFromResult() => MissionResult.CheckLevelUp(SceneMgr.EnterMainScene);
}
