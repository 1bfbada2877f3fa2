/*
 * Lets the player pick a level of a plane, see its reward and choose flight notes to get there.
 * SelectLevel shows the reward and calls Aim, which fills the ExpChoice; ShowChoice then updates
 * the notes, the previewed level and the use button. The buttons for single notes and for all
 * notes end in ShowChoice too, which keeps previewLevel in step with the page. Use sends the
 * chosen notes, and OnFed clears the choice and redraws the page after REFESH_PLANE_USE_EXP.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The levels of a plane as a runway with their rewards, and the flight notes to reach them. Parameter: the plane.</summary>
public sealed class PlaneLevelMainView : Screen<PlaneLevelView.LevelMainView>
{
    const int Model = 0, Picture = 1;

    /// <summary>
    /// Made in Build, because it needs the plane's id. It stores only the chosen numbers and reads
    /// level and experience afresh on each access, so it need not be rebuilt after the plane has
    /// grown.
    /// </summary>
    ExpChoice choice = null!;
    /// <summary>
    /// The reward of the selected level, kept for the film button. Null for level 1 and for a level
    /// without a reward.
    /// </summary>
    Configs.planeMasterData? shownGift;
    /// <summary>
    /// previewLevel is the level shown between the plus and minus buttons. It may lie above what
    /// the owned notes can reach.
    /// </summary>
    int planeId, previewLevel;

    /// <summary>An open film covers the page and is closed first.</summary>
    public override UiButton? BackButton =>
        ContentPane is PlaneLevelView.LevelMainView { showInfoCom: { Visible: true, Touchable: true } watched } ? watched.closeBtn : base.BackButton;

    protected override void Build()
    {
        // The plane has to be in planeInfoDic, because the choice and Redraw index it without a
        // fallback.
        planeId = Given(0, BasicPlaneProxy.Instance.curEquipedPlaneData.nPlaneId);
        choice = new ExpChoice(planeId);
        this.ListenLobby(ReceiveMsg.REFESH_PLANE_USE_EXP, OnFed);
        Pane.planeLvList.SetVirtual();
        Pane.planeLvList.ItemRenderer = (index, row) => RenderLevel(index, (PlaneLevelView.PlaneLevelItem)row);
        // The highest level has its own item outside the list, so each of the two click handlers
        // must clear the other's selection. Row 0 is level 1.
        Pane.planeLvList.OnItemClick.Add(() =>
        {
            Pane.maxLevelItem.Selected = false;
            SelectLevel(Pane.planeLvList.SelectedIndex + 1);
        });
        Pane.maxLevelItem.OnClick.Add(() =>
        {
            Pane.planeLvList.ClearSelection();
            Pane.maxLevelItem.Selected = true;
            SelectLevel(PlaneLvMgr.Highest);
        });
        Pane.showBtn.OnClick.Add(() => ShowFilm(shownGift));
        Pane.showInfoCom.closeBtn.OnClick.Add(() => ShowFilm(null));
        Pane.addLvCom.addBtn.OnClick.Add(() =>
        {
            if (previewLevel < PlaneLvMgr.Highest)
                Aim(previewLevel + 1);
        });
        Pane.addLvCom.reduceBtn.OnClick.Add(() => Aim(previewLevel - 1));
        Pane.selectAllBtn.OnClick.Add(() =>
        {
            choice.TakeAll();
            ShowChoice(choice.Reached);
        });
        Pane.useBtn.OnClick.Add(Use);
        BuildBooks();
    }

    protected override void OnShown()
    {
        base.OnShown();
        // the use button is disabled until notes are chosen
        Root.Focus(Pane.addLvCom.addBtn);
    }

    protected override void Redraw()
    {
        int level = choice.Level, highest = PlaneLvMgr.Highest;
        Pane.txtLevel2.Text = I18n.Translate("menu/level", level);
        Pane.txtExp.Text = level < highest ? I18n.Translate("hangar/exp", GameDataManager.planeInfoDic[planeId].nExp, choice.Need(level))
            : I18n.Translate("hangar/full");
        // The list has rows 0 to highest - 2 for the levels up to highest - 1. Index highest - 1
        // is drawn into the separate item.
        Pane.planeLvList.ItemCount = highest - 1;
        RenderLevel(highest - 1, Pane.maxLevelItem);
        Pane.maxLevelItem.Selected = false;
        Pane.planeLvList.Select(0);
        // keeps the next reward in view
        Pane.planeLvList.ScrollToItem(Math.Min(level, highest - 2));
        // Aim(1) leaves the choice alone if the plane is above level 1, so a caller that wants it
        // empty must clear it before Redraw.
        SelectLevel(1);
    }

    void BuildBooks()
    {
        Pane.expItemList.ItemRenderer = (index, row) =>
        {
            ExpChoice.Book book = choice.Books[index];
            var item = (PlaneLevelView.ExpItemCom)row;
            item.icon.Url = ItemURLUtil.GetItemUrl(book.Id);
            item.txtName.Text = ItemMgr.Instance.GetById(book.Id)?.name ?? "";
            item.txtWorth.Text = I18n.Translate("plane/worth", book.Value);
            item.num.Text = book.Owned.ToString("N0", CultureInfo.InvariantCulture);
            item.numCom.Title = book.Chosen.ToString(CultureInfo.InvariantCulture);
            // Notes can be short after Take, which also chooses notes that the player does not own
            // when the owned ones are not enough.
            item.numCom.title.Colour = book.IsShort ? Palette.Warning : Palette.Text1;
            // Rows are rendered again after each change, so the handlers are set and not added.
            // Added ones would pile up, and one click would count several notes.
            item.numCom.addBtn.OnClick.Set(() => Change(() => choice.Add(book)));
            item.numCom.reduceBtn.OnClick.Set(() => Change(() => choice.Remove(book)));
        };
    }

    /// <summary>
    /// Previews the level that the notes now give, where Aim previews the level that was asked for.
    /// </summary>
    void Change(Action change)
    {
        change();
        ShowChoice(choice.Reached);
    }

    /// <summary>Chooses the notes for a level. The choice stays if the plane has already passed that level.</summary>
    void Aim(int level)
    {
        // With the plane at level 5, aiming at 6 takes notes, at 5 clears them, and at 3 keeps
        // them and shows 5.
        if (level == choice.Level)
            choice.Clear();
        else if (level > choice.Level)
            choice.Take(level);
        ShowChoice(Math.Max(level, choice.Level));
    }

    void ShowChoice(int level)
    {
        previewLevel = level;
        Pane.expItemList.ItemCount = choice.Books.Count;
        Pane.txtLevel.Text = I18n.Translate("menu/level", level);
        Pane.addLvCom.Title = ValueRows.Difference(level - choice.Level);
        // Grey only if a click would do nothing. A higher level without any owned notes leaves the
        // button active, because Use then leads to the shop.
        Pane.useBtn.Greyed = level == choice.Level && choice.Request().ltData.Count == 0;
    }

    /// <param name="index">counted from 0, which stands for the plane itself</param>
    void RenderLevel(int index, PlaneLevelView.PlaneLevelItem item)
    {
        int level = index + 1;
        // A level without a reward also gives null and shows the plane's picture. For a plane at
        // level 5, index 4 is reached and index 5 is locked.
        Configs.planeMasterData? gift = index == 0 ? null : PlaneGifts.Of(planeId, level);
        bool reached = choice.Level >= level;
        item.lockObj.Visible = !reached;
        item.have.Visible = reached && index > 0;
        item.Icon = gift is null ? ResPaths.IconSkin + PlaneConfigureMgr.Instance.tableData.Find(planeId)?.icon : PlaneGifts.Picture(gift);
        item.icon.Alpha = reached ? 1f : 0.6f;
        item.Title = level.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Shows the reward of a level, and the notes that the plane needs for it.</summary>
    void SelectLevel(int level)
    {
        // A manoeuvre's film starts at once and a special weapon's waits for the film button. Any
        // other selection closes an open film.
        Configs.planeMasterData? gift = level == 1 ? null : PlaneGifts.Of(planeId, level);
        ShowFilm(gift?.giveType == PlaneGifts.Manoeuvre ? gift : null);
        Pane.showBtn.Visible = gift?.giveType == PlaneGifts.Special;
        shownGift = gift;
        Pane.txtItemName.Text = gift is null ? PlaneConfigureMgr.Instance.tableData.Find(planeId)?.name ?? "" : PlaneGifts.Name(gift);
        Pane.txtItemInfo.Text = gift is null ? PlaneConfigureMgr.Instance.tableData.Find(planeId)?.desc ?? "" : PlaneGifts.Description(gift);
        Pane.attrList.Show(gift is null ? ValueRows.Plane(planeId, planeId) : []);
        Pane.ctor_itemType.SelectedIndex = gift is null ? Model : Picture;
        Pane.loader_ItemIcon.Url = gift is null ? "" : PlaneGifts.Picture(gift);
        // these pictures are symbols in one colour
        Pane.loader_ItemIcon.Colour = gift?.giveType is PlaneGifts.Manoeuvre or PlaneGifts.PartLevel ? Palette.Accent : Colour.White;
        if (HangerPlaneMgr.Exist)
            ShowModel(gift);
        Aim(level);
    }

    /// <summary>Plays a manoeuvre beside the page, or a special weapon above it. Null closes the film.</summary>
    void ShowFilm(Configs.planeMasterData? gift)
    {
        const int Above = 0, Beside = 1;
        Basics.SpecialWeaponShowInfo film = Pane.showInfoCom;
        film.effIcon.Hold(null);
        film.Visible = gift is not null;
        if (gift is null)
            return;
        // Touchable also decides the place below and tells BackButton whether the film has to be
        // closed first. A manoeuvre's film is not touchable, so the back button keeps its usual
        // effect.
        film.Touchable = gift.giveType == PlaneGifts.Special;
        film.place.SelectedIndex = film.Touchable ? Above : Beside;
        if (film.Touchable)
            film.effIcon.Fire(gift.giveValue);
        else
            film.effIcon.Fly(gift.giveValue);
    }

    /// <summary>
    /// Manoeuvres, part levels, items and null have no model of their own and show the plane in its
    /// current skin.
    /// </summary>
    void ShowModel(Configs.planeMasterData? gift)
    {
        switch (gift?.giveType)
        {
            case PlaneGifts.Special:
                HangerPlaneMgr.Instance.CreateModelByPos(GoodsType.FLAMEMISSILE_TYPE, gift.giveValue);
                break;
            case PlaneGifts.Skin:
                HangerPlaneMgr.Instance.CreateModelByPos(GoodsType.SKIN_TYPE, gift.giveValue);
                break;
            default:
                HangerPlaneMgr.Instance.CreateModelByPos(GoodsType.PLANE_TYPE, planeId, GameDataManager.planeInfoDic[planeId].nSkinId);
                break;
        }
    }

    /// <summary>
    /// The request holds only owned notes. If a level needs 5 and the player owns 3, those 3 are
    /// sent; the shop is offered only when none can be sent and a higher level is previewed.
    /// </summary>
    void Use()
    {
        MSG_QX_PLANE_USE_ITEM_LEVEL request = choice.Request();
        if (request.ltData.Count > 0)
            Pane.useBtn.Ask(() => BasicPlaneProxy.Instance.SendPlaneUseItemLevel(request));
        else if (previewLevel > choice.Level)
            NoticeMgr.Instance.ShowNotice(I18n.Translate("plane/noBooksTitle"), I18n.Translate("plane/noBooks"), () =>
                GameDataManager.OpenFunction(FunctionOpenType.SHOP, Close, null, ShopPart.ShopView, GoodsType.PLANE_EXP), deed: "To the shop");
    }

    /// <summary>
    /// PlaneLvUp plays its own sound, so the sound and the tip are left out while it is open. The
    /// choice is cleared before Redraw, which would otherwise keep the used notes chosen for a
    /// plane above level 1.
    /// </summary>
    void OnFed()
    {
        if (!UIWindowManager.Instance.IsWindowOpen<PlaneLvUp>())
        {
            Root.PlaySound("confirm");
            NoticeMgr.Instance.ShowTip(I18n.Translate("plane/fed"));
        }
        choice.Clear();
        Redraw();
    }
}
