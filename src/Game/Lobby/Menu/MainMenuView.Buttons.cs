/*
 * Connects the buttons of the main menu to their screens and fills the news banner. Lead and Go
 * open functions through GameDataManager.OpenFunction, while Open<T> closes the menu and opens a
 * window without asking for a lock. Both Go and Open<T> set navigated, which silences the idle
 * report of CountIdleGuide. The banner draws its rows from news, which RefreshActivityList fills
 * later, when the menu is shown.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Buttons of the main menu.</summary>
public sealed partial class MainMenuView
{
    /// <summary>Backgrounds of the news: a landscape and the plane above it, used in turn.</summary>
    static readonly (TerrainNames Land, string Plane)[] views =
        [(TerrainNames.Map_Islandday, "kestrel"), (TerrainNames.Map_Coast, "osprey"), (TerrainNames.Map_Islanddusk, "swift")];

    /// <summary>Whether the player has opened another screen.</summary>
    bool navigated;

    void BindMainMenuButtons()
    {
        MainMenu.MainMenuFrame f = Pane;
        Lead(f.btnBottom_1, FunctionOpenType.HANGAR);
        Lead(f.btnBottom_3, FunctionOpenType.TASK);
        // The red dot is read at the moment of the click, so the bag opens at the boxes only while
        // RefreshWorkRedDots has it marked. The shop button chooses between the lottery and the
        // normal shop in the same way.
        f.btnBottom_5.OnClick.Add(() => Go(FunctionOpenType.BAG, f.btnBottom_5.reddot.Visible ? BagView.Boxes : 0));
        Lead(f.btnFriend, FunctionOpenType.FRIEND);
        Lead(f.btnMail, FunctionOpenType.MAIL);
        Lead(f.btnRank, FunctionOpenType.RANKLIST);
        f.btnShop.OnClick.Add(() => Go(FunctionOpenType.SHOP, f.btnShop.reddot.Visible ? ShopPart.GoldLotteryView : ShopPart.ShopView));
        Lead(f.ChoujiangBtn, FunctionOpenType.LOTTERY);
        Lead(f.btnXinshou, FunctionOpenType.ACTIVITY);
        Lead(f.btnSetting2, FunctionOpenType.SIGN);
        f.btnBottom_2.OnClick.Add(() =>
        {
            EndGuide();
            Open<HangarBeforeBattleView>();
        });
        f.btnFight.OnClick.Add(Open<MainMenuBattleView>);
        f.headCom.OnClick.Add(Open<UserInfoMainView>);
        // Settings and chat bypass Go and Open<T> and leave the menu open, so they have to set
        // navigated themselves.
        f.btnSetting.OnClick.Add(() =>
        {
            navigated = true;
            NoticeMgr.Instance.ShowSetting();
        });
        f.chatCom.OnClick.Add(() =>
        {
            navigated = true;
            UIWindowManager.Instance.OpenWindow<ChatView>(null, ChatBehavior.WORLD_CHAT);
        });
        f.btnSetting4.OnClick.Add(Requests.NetSendGetWebKey);
        f.btnSetting5.OnClick.Add(ShowVideo);
        f.firstRechargeBtn.OnClick.Add(() => UIWindowManager.Instance.OpenWindow<FirstReachMainView>());
        f.moonCardBtn.OnClick.Add(() => UIWindowManager.Instance.OpenWindow<MoonCarMainView>());
        f.btn6Vs6.OnClick.Add(() => AskQuickMatch(Rows.SixAgainstSix));
        f.btn10Vs10.OnClick.Add(() => AskQuickMatch(Rows.TenAgainstTen));
        f.btnQuit.OnClick.Add(NoticeMgr.Instance.AskQuit);
        HangerPlaneMgr.TurnBy(f.planeRotControl);

        UiList banner = f.MainActivityList;
        banner.ItemRenderer = RenderBannerItem;
        banner.SetVirtualAndEndless();
        banner.OnItemClick.Add(OnBannerClick);
        // A touch stops the automatic scrolling, so that the banner does not move under the
        // finger. ResumeBanner adds the timer again only if it is not already running.
        banner.OnTouchBegin.Add(PauseBanner);
        banner.OnTouchEnd.Add(ResumeBanner);
    }

    /// <summary>
    /// The remainders keep both lookups in range and let the three views repeat: with five news,
    /// index 4 takes news 4 and view 1. An empty list would divide by zero, so ItemCount has to
    /// follow news.Count, as RefreshActivityList ensures.
    /// </summary>
    void RenderBannerItem(int index, UiObject row)
    {
        (string head, string text, _) = news[index % news.Count];
        (TerrainNames land, string plane) = views[index % views.Length];
        var banner = (UiButton)row;
        banner.Icon = ResPaths.PictureChapter + Maps.PlacePicture.Show(World.Current.View, land.ToString());
        ((UiLoader)banner.GetChild("plane")!).Url = ResPaths.IconSkin + plane;
        banner.Title = text;
        ((UiText)banner.GetChild("txtHead")!).Text = head;
    }

    /// <summary>Opens the activity of the news, or the campaign for a letter.</summary>
    void OnBannerClick(UiEvent press)
    {
        UiList banner = Pane.MainActivityList;
        // The list is virtual, so the position of a child is not its position in the news and has
        // to be converted first.
        int item = banner.ChildToItemIndex(banner.GetChildIndex((UiObject)press.Data!));
        if (news[item % news.Count].Activity is var activity and > 0)
            Go(FunctionOpenType.ACTIVITY, activity);
        else
            Open<SingleModeView>();
    }

    void Lead(UiObject button, FunctionOpenType function) => button.OnClick.Add(() => Go(function));

    void Go(FunctionOpenType function, params object?[] parameters)
    {
        // Set before the call, so the press counts whatever OpenFunction then does.
        navigated = true;
        GameDataManager.OpenFunction(function, Close, null, parameters);
    }

    /// <summary>Opens a screen that is never locked.</summary>
    void Open<T>() where T : SimpleWindow, new()
    {
        navigated = true;
        Close();
        UIWindowManager.Instance.OpenWindow<T>();
    }

    /// <summary>
    /// The mode number is part of the text keys, so a new mode needs its own title and text under
    /// menu/match. The search starts only from the callback of the notice.
    /// </summary>
    static void AskQuickMatch(int mode) => NoticeMgr.Instance.ShowNotice(I18n.Translate($"menu/match{mode}/title"),
        I18n.Translate($"menu/match{mode}/text"), () => QuickMatch.StartQuickMatch(mode), deed: "Join");
}
