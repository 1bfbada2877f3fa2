using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The home screen of the lobby, with the player's plane and buttons for all other screens.</summary>
public sealed partial class MainMenuView : SimpleWindow<MainMenu.MainMenuFrame>
{
    const float BannerSeconds = 3f;

    /// <summary>Seconds until the menu has slid in and the camera has stopped. An earlier hint would point at the wrong place.</summary>
    const float ArrivalSeconds = 0.8f;

    UiComponent? bottomGuide;

    static BasicPlayerInfo Player => GameDataManager.basicPlayerInfo;

    public override bool DestroyOnClose => false;

    /// <summary>There is no previous screen, so back asks whether to quit.</summary>
    public override UiButton? BackButton => Pane.btnQuit;

    public override void Dispose()
    {
        Root.Timers.Remove(CountIdleGuide);
        Root.Timers.Remove(PointAtJobs);
        Root.Timers.Remove(ScrollBanner);
        EquippedPlane.HideHangarModel();
        base.Dispose();
    }

    protected override void OnInit()
    {
        base.OnInit();
        AddMainMenuListeners();
        RefreshPlayerInfo();
        BindMainMenuButtons();
        Root.Timers.Add(1f, 0, CountIdleGuide);
        PrepareGuide();
        if (!GameDataManager.isFirstEnterMainmenu)
        {
            GameDataManager.isFirstEnterMainmenu = true;
            PlatformTool.PlatformRoleInfo();
            PayTool.RequestDoubleRechargeInfo();
        }
        RefreshFirstRecharge();
        RefreshFeatureButtons();
    }

    protected override void OnShown()
    {
        base.OnShown();
        if (GameDataManager.basicTeamDataInfo is { Users.Count: > 0 } team)
        {
            Close();
            UIWindowManager.Instance.OpenWindow<RoomMainView>(null, (RoomMatchType)(team.Team?.bOhter ?? 0));
            return;
        }
        Root.Timers.Add(BannerSeconds, 0, ScrollBanner);
        idleTicks = IdleSeconds;
        EquippedPlane.HideHangarModel();
        Pane.roomMatchPart.Refresh();
        RefreshAll();
        ShowFirstJobs();
        Root.Focus(Pane.btnFight);
        // last, so that the message has the focus
        ShowEscapePenalty();
    }

    protected override void OnHide()
    {
        base.OnHide();
        if (UIWindowManager.Instance.IsWindowOpen(nameof(GuideSys)))
            UIWindowManager.Instance.GetWindow<GuideSys>().CloseGuide();
        Root.Timers.Remove(ScrollBanner);
        Root.Timers.Remove(PointAtJobs);
        EquippedPlane.HideHangarModel();
    }

    /// <summary>Shows the way to the loadouts after the second cleared stage.</summary>
    void PrepareGuide()
    {
        if (GameDataManager.gameDataStageDic.Count > 1)
            HangarGuide.Begin();
        bottomGuide = HangarGuide.Show(HangarGuide.Loadouts, Pane.btnBottom_2);
    }

    void EndGuide()
    {
        HangarGuide.Pass(HangarGuide.Loadouts);
        bottomGuide?.Visible = false;
    }

    void RefreshAll()
    {
        RefreshPlayerInfo();
        ShowEquippedPlane();
        RefreshActivityList();
        RefreshMailRedDot();
        RefreshSignRedDot();
        ShowLastChat(GameDataManager.basicChatDataInfo.WorldChats.LastOrDefault());
        RefreshFriendRedDot();
        RefreshActivityRedDots();
        RefreshWorkRedDots();
        RefreshFunctionLocks();
    }

    void ShowEquippedPlane()
    {
        EquippedPlane.Show();
        Pane.planeCard.SetData(BasicPlaneProxy.Instance.curEquipedPlaneData);
    }

    /// <summary>News in the banner: heading, text, and the activity that they are about, or 0.</summary>
    List<(string Head, string Text, int Activity)> news = [];

    /// <summary>The letter before the next mission, with its first sentence as the heading.</summary>
    static IEnumerable<(string, string, int)> Letter()
    {
        string letter = StageRules.Letter(StageRules.Next(GameDataManager.curSingleModeId));
        int head = letter.IndexOfAny(['.', '。']);
        if (head > 0)
            yield return (letter[..head], letter[(head + 1)..].Trim(), 0);
    }

    void RefreshActivityList()
    {
        var activities = BasicActProxy.Instance.GetActDataMap().Values;
        if (activities.Any(a => a.nType == BasicActProxy.PopUp) && GameDataManager.isFirstOpenActWindow)
        {
            GameDataManager.isFirstOpenActWindow = false;
            UIWindowManager.Instance.OpenWindow<MainMenuActWindowView>();
        }
        news = [.. Letter(), .. activities.Where(ActivitiesView.IsListed).Select(a => (a.strName, a.strContent, a.nDataId))];
        Pane.MainActivityList.ItemCount = news.Count;
    }

    void ScrollBanner()
    {
        if (!SceneMgr.isFightScene)
            Pane.MainActivityList.Scroll?.StepRight();
    }

    void PauseBanner() => Root.Timers.Remove(ScrollBanner);

    void ResumeBanner()
    {
        if (!Root.Timers.Has(ScrollBanner) && !SceneMgr.isFightScene)
            Root.Timers.Add(BannerSeconds, 0, ScrollBanner);
    }
}
