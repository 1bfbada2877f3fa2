/*
 * Lets the player browse planes, see their values and go on to upgrades, chips, details or the
 * place where a plane can be had. The list is built and sorted once in Build; after that
 * curPlaneId says which plane is shown, and RefreshDetail brings model, texts, values and button
 * captions in line with it. Own and Loadout look the plane up at each read, and a null from them
 * decides what the buttons offer. Screens that need an owned plane are opened through Leave.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>All planes with their values, and buttons for their upgrades. Parameter: the plane to select first; the default is the one in use.</summary>
public sealed class HangarMainView : Screen<Hangar.HangarMainFrame>
{
    /// <summary>
    /// Used by ShareWidth: the gap between two cards, and the largest number of planes that still
    /// share the list's width.
    /// </summary>
    const int CardGap = 12, CardsAcross = 5;

    /// <summary>
    /// The index of a row in the list is also the index here, so the order must not change without
    /// a redraw.
    /// </summary>
    readonly List<Configs.PlaneCodeData> planes = [];
    int curPlaneId;

    /// <summary>
    /// Null for a plane that the player does not own.
    /// </summary>
    MSG_QX_GAME_UPDATE_PLANE_R? Own => GameDataManager.planeInfoDic.GetValueOrDefault(curPlaneId);

    /// <summary>
    /// Null when the plane is in no loadout, which can be so for an owned plane too.
    /// </summary>
    MSG_QX_PLANE_CFG_DATA_R? Loadout => BasicPlaneProxy.Instance.LoadoutOf(curPlaneId);

    protected override void Build()
    {
        curPlaneId = Given(0, BasicPlaneProxy.Instance.curEquipedPlaneData.nPlaneId);
        BuildPlaneList();
        Pane.lstPlane.ItemRenderer = RenderPlaneItem;
        Pane.lstPlane.OnItemClick.Add(OnPlaneSelected);
        Pane.lstPlane.OnKeyDown.Add(LeaveListUpwards);
        Pane.btn_lvup.OnClick.Add(() => Leave("hangar/notYoursLevel", () => OpenInstead<PlaneLevelMainView>(curPlaneId)));
        Pane.btn_Change.OnClick.Add(OpenPartWindow);
        Pane.btn_Part.OnClick.Add(() => Leave("hangar/notYoursChips", OpenChips));
        Pane.btnInfo.OnClick.Add(OpenPlaneInfo);
        Pane.btnGet.OnClick.Add(OnGetClick);
        Pane.com_Tip.OnClick.Add(ShowHelp);
        HangerPlaneMgr.TurnBy(Pane.planeRotControl);
    }

    /// <summary>
    /// Adds to the list without clearing it, so a second call would show each plane twice. It has
    /// to run before Redraw sets the item count.
    /// </summary>
    void BuildPlaneList()
    {
        planes.AddRange(PlaneConfigureMgr.Instance.GetAllPlanes().Where(plane => plane.showInHangar == 1));
        // Among planes of equal ownership the ids are compared as text, character by character, so
        // "10" comes before "9".
        planes.Sort(ComparePlanes);
    }

    /// <summary>Sorts the player's own planes first.</summary>
    static int ComparePlanes(Configs.PlaneCodeData a, Configs.PlaneCodeData b) =>
        IsOwned(a) != IsOwned(b) ? (IsOwned(a) ? -1 : 1) : string.CompareOrdinal(a.id, b.id);

    /// <summary>Moves the focus from any plane up to the buttons. Otherwise only the last plane would lead there.</summary>
    void LeaveListUpwards(UiEvent e)
    {
        if (e.Key != UiKey.Up)
            return;
        // btnGet is visible just for a plane that is not owned, so for an owned one the focus goes
        // to btnInfo.
        Root.Focus(Pane.btnGet.Visible ? Pane.btnGet : Pane.btnInfo);
        // Keeps the key from being handled a second time further up, which could move the focus
        // again.
        e.StopPropagation();
    }

    protected override void Redraw()
    {
        Pane.lstPlane.ItemCount = planes.Count;
        // Follows ItemCount, because it sets the width of cards that must already be there.
        ShareWidth();
        // FindIndex gives -1 when the plane is not listed, for example because it is hidden in the
        // hangar. The first row is selected then.
        int place = Math.Max(0, planes.FindIndex(plane => IdOf(plane) == curPlaneId));
        Pane.lstPlane.Select(place, scrollTo: true);
        RefreshDetail();
    }

    protected override void SizeChanged(Vector2 change)
    {
        base.SizeChanged(change);
        // The size can change before the pane has been created, and there is no list to lay out
        // yet.
        if (ContentPane is not null)
            ShareWidth();
    }

    /// <summary>Makes the cards fill the whole width as long as all planes fit.</summary>
    void ShareWidth()
    {
        // Beyond five planes the cards keep their width and the list scrolls. With a width of 1000
        // and four planes, three gaps take 36, and each card gets 964 / 4 = 241. Rounding down
        // keeps the sum within the list. With no planes there are no cards, so the division is not
        // reached.
        if (planes.Count > CardsAcross)
            return;
        foreach (UiObject card in Pane.lstPlane.Children)
            card.Width = MathF.Floor((Pane.lstPlane.Width - CardGap * (planes.Count - 1)) / planes.Count);
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.lstPlane.ItemAt(Pane.lstPlane.SelectedIndex));
    }

    /// <summary>
    /// The table keeps ids as text, while the server's data uses numbers. An id that is not a
    /// number throws here.
    /// </summary>
    static int IdOf(Configs.PlaneCodeData plane) => int.Parse(plane.id, CultureInfo.InvariantCulture);

    static bool IsOwned(Configs.PlaneCodeData plane) => GameDataManager.planeInfoDic.ContainsKey(IdOf(plane));

    void RenderPlaneItem(int index, UiObject row)
    {
        Configs.PlaneCodeData plane = planes[index];
        MSG_QX_GAME_UPDATE_PLANE_R? own = GameDataManager.planeInfoDic.GetValueOrDefault(IdOf(plane));
        var card = (Basics.HangarMainListItemRenderer)row;
        // An owned plane shows its level and any other where it comes from. Fitted marks the plane
        // of the loadout in use; a plane in another loadout counts as Free.
        card.SetData(IdOf(plane), plane.name, own is null ? Origin.Of(IdOf(plane)) : I18n.Translate("menu/level", own.nLevel),
            own is null ? CardState.Locked : BasicPlaneProxy.Instance.curEquipedPlaneData.nPlaneId == IdOf(plane) ? CardState.Fitted : CardState.Free);
    }

    void OnPlaneSelected()
    {
        int clicked = IdOf(planes[Pane.lstPlane.SelectedIndex]);
        // A click on the current plane would load the same model again for nothing.
        if (clicked == curPlaneId)
            return;
        curPlaneId = clicked;
        RefreshDetail();
    }

    /// <summary>
    /// Brings everything that depends on curPlaneId up to date, so it has to follow each change of
    /// that field. A plane that is not owned is shown with skin 0.
    /// </summary>
    void RefreshDetail()
    {
        HangerPlaneMgr.Instance.CreateModelByPos(GoodsType.PLANE_TYPE, curPlaneId, Own?.nSkinId ?? 0);
        Configs.PlaneCodeData? plane = planes.Find(row => IdOf(row) == curPlaneId);
        Pane.detailCom.txtPlaneName.Text = plane?.name ?? "";
        Pane.detailCom.txtMain.Text = plane?.desc ?? "";
        RefreshAttributes();
        ShowWays();
        UIWindowManager.Instance.Remember(this, curPlaneId);
    }

    void RefreshAttributes()
    {
        Hangar.HangarMainLeftCom left = Pane.planeInfoCom;
        // A plane that is not owned is shown as it would start, at level 1 with no experience.
        int level = Own?.nLevel ?? 1, need = PlaneLvMgr.Instance.GetLevelExp(curPlaneId.ToString(CultureInfo.InvariantCulture), level);
        left.txtPlaneLevel.Text = I18n.Translate("menu/level", level);
        // At the highest level there is no next step to measure, so the bar is set to 1 of 1 and
        // looks full. Below it, 50 of 200 points fill a quarter, and Math.Max keeps the maximum at
        // 1 or more if the table gives 0.
        bool full = level >= PlaneLvMgr.Highest;
        left.txtExp.Text = full ? I18n.Translate("hangar/full") : I18n.Translate("hangar/exp", Own?.nExp ?? 0, need);
        (left.progressbarLv.Max, left.progressbarLv.Value) = full ? (1, 1) : (Math.Max(1, need), Own?.nExp ?? 0);
        Hangar.HangarMainEntryCom.ShowPlane(curPlaneId, left.hpCom, left.speedCom, left.flexibleCom, left.energyCom, left.missileDamageCom, left.gunDamageCom);
    }

    /// <summary>Shows on each button what it offers for the current plane.</summary>
    void ShowWays()
    {
        Pane.btnGet.Visible = Own is null;
        Pane.btnGet.Title = I18n.Translate("hangar/get");
        // None of the upgrades can be used yet, so the three captions say the same and the rest,
        // which reads Own, is skipped.
        if (Own is null)
        {
            Pane.txtLvUp.Text = Pane.txtChange.Text = Pane.txtPart.Text = I18n.Translate("hangar/onceYours");
            return;
        }
        // Looks at the gift of the next level: at level 4 it names what level 5 brings. When there
        // is none, the caption says that the plane is full.
        Pane.txtLvUp.Text = PlaneGifts.Of(curPlaneId, Own.nLevel + 1) is { } gift
            ? I18n.Translate("hangar/brings", Own.nLevel + 1, PlaneGifts.Name(gift))
            : I18n.Translate("hangar/full");
        int ready = PartPrice.CountReady(curPlaneId);
        // A locked function shows how to unlock it, whatever the number of parts ready. Otherwise
        // 0 and 1 have their own sentences, and 3 gives "hangar/canRaise" with the number 3.
        Pane.txtChange.Text = FunctionMgr.Instance.IsLocked((int)FunctionOpenType.PART)
            ? FunctionMgr.Instance.GetUnlockText((int)FunctionOpenType.PART)
            : I18n.Translate(ready switch { 0 => "hangar/cannotRaise", 1 => "hangar/canRaiseOne", _ => "hangar/canRaise" }, ready);
        if (Loadout is not { } loadout)
        {
            Pane.txtPart.Text = I18n.Translate("hangar/noLoadout");
            return;
        }
        var (filled, open) = ChipDataMgr.CountPlaces(loadout);
        // With no open place the numbers would say nothing, so a sentence replaces them.
        Pane.txtPart.Text = open == 0 ? I18n.Translate("hangar/noChips") : I18n.Translate("hangar/chips", filled, open);
    }

    /// <summary>Opens a screen for one of the player's own planes. For any other, a message tells why not.</summary>
    void Leave(string otherwise, Action open)
    {
        if (Own is null)
            NoticeMgr.Instance.ShowTip(I18n.Translate(otherwise));
        else
            open();
    }

    /// <summary>Opens the mission that gives the plane, or the shop.</summary>
    void OnGetClick()
    {
        // A mission takes precedence over the shop. If the shop has no offer for the plane either,
        // it is opened with offer 0. Close is handed over and not called here, so OpenFunction
        // decides when this screen goes.
        if (Origin.Mission(curPlaneId) is { } mission)
            OpenInstead<SingleModeView>(StageRules.ChapterFromStage(mission.stageId), mission.stageId);
        else
            GameDataManager.OpenFunction(FunctionOpenType.SHOP, Close, null, ShopPart.ShopView, GoodsType.PLANE_TYPE, Origin.Offer(curPlaneId)?.id ?? 0);
    }

    void OpenPartWindow() => Leave("hangar/notYoursParts", () => GameDataManager.OpenFunction(FunctionOpenType.PART, Close, null, curPlaneId));

    void OpenPlaneInfo() => OpenInstead<PlaneInfoMainView>(curPlaneId);

    static void ShowHelp() => NoticeMgr.Instance.ShowBigTip(I18n.Translate("hangar/helpTitle"), I18n.Translate("hangar/help"));

    /// <summary>Opens the chips of the loadout with this plane. A plane without a loadout has no chips,
    /// so the player is asked to add it to one first.</summary>
    void OpenChips()
    {
        // The guide step counts as passed even if the plane has no loadout and the notice appears
        // instead.
        HangarGuide.Pass(HangarGuide.Plane);
        if (Loadout is { } loadout)
            OpenInstead<HangarBattleView>(PlaneEquipmentType.clips, loadout.nPos, 0);
        else
            NoticeMgr.Instance.ShowNotice(I18n.Translate("hangar/noLoadout"), I18n.Translate("hangar/firstLoadout", Pane.detailCom.txtPlaneName.Text),
                () => OpenInstead<HangarBeforeBattleView>(), deed: "To the loadouts");
    }

    /// <summary>
    /// Closes this screen before the next one opens. The caller has evaluated the parameters by
    /// then, so they do not depend on the closed screen.
    /// </summary>
    void OpenInstead<T>(params object?[] parameters) where T : SimpleWindow, new()
    {
        Close();
        UIWindowManager.Instance.OpenWindow<T>(null, parameters);
    }
}
