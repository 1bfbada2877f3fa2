/*
 * Shows the paints for the plane of one loadout as a row that scrolls round without end. SetData
 * must come first: it sets the slot, fills skinList and centres the paint in use. Whenever
 * scrolling ends, SelectCentred works out the middle item and updates the texts, the buttons and
 * the model from it. Applying a paint sends a request, and OnSkinChanged refreshes the marks when
 * the server reports the change.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Hangar;

/// <summary>The paints of a loadout's plane, in an endless list. The plane previews the one in the middle; a button applies it.</summary>
partial class PlaneSkinFrame
{
    readonly List<Configs.PlaneSkinData> skinList = [];
    /// <summary>
    /// centredIndex is an index into skinList and is set in SelectCentred, which also brings the
    /// view in line with it.
    /// </summary>
    int slotPos, centredIndex;

    /// <summary>The hand that points at the use button during the guide.</summary>
    public UiComponent? skinGuideCom;

    /// <summary>
    /// Throws for a position without a loadout, so SetData needs one that the proxy knows.
    /// </summary>
    MSG_QX_PLANE_CFG_DATA_R Slot => BasicPlaneProxy.Instance.planeCfgDataDic[slotPos];

    Configs.PlaneSkinData? Chosen => skinList.ElementAtOrDefault(centredIndex);

    /// <summary>Middle of the visible part of the list.</summary>
    float Middle => planeList.Scroll!.Position.X + planeList.Width / 2;

    public void SetData(int slot)
    {
        slotPos = slot;
        BuildSkinList();
    }

    /// <summary>Fills the list, starting with the paint in use.</summary>
    void BuildSkinList()
    {
        List<Configs.PlaneSkinData> all = [];
        PlaneSkinMgr.Instance.GetSkinsOfPlane(Slot.nPlaneId.ToString(CultureInfo.InvariantCulture), all);
        skinList.Clear();
        // True sorts before false in descending order, which puts the paint in use first. The sort
        // is stable, so the others keep their order, and so does the whole list if no id matches.
        skinList.AddRange(all.OrderByDescending(skin => IdOf(skin) == Slot.nSkin));
        planeList.ItemCount = skinList.Count;
        Centre(0);
    }

    void Centre(int index)
    {
        // Scrolls to the item before the wanted one, because the middle item is the second in
        // view. With five paints, index 0 scrolls to (0 + 4) % 5 = 4, and SelectCentred gets back
        // to (4 + 1) % 5 = 0. Math.Max avoids a division by zero when the list is empty.
        planeList.ScrollToItem((index + skinList.Count - 1) % Math.Max(1, skinList.Count));
        SelectCentred();
    }

    public void ScrollToSkin(int skin)
    {
        int place = skinList.FindIndex(row => IdOf(row) == skin);
        // A paint that this plane does not have leaves the list where it is.
        if (place >= 0)
            Centre(place);
    }

    partial void OnConstructed()
    {
        this.ListenLobby<int>(ReceiveMsg.REFESH_HANGAR_BATTLE_SKIN, OnSkinChanged);
        planeList.SetVirtualAndEndless();
        planeList.ItemRenderer = RenderSkinItem;
        planeList.OnItemClick.Add(OnItemClicked);
        planeList.Scroll!.OnScrollEnd.Add(SelectCentred);
        OnUpdate = UpdateScales;
        skinLeftBtn.OnClick.Add(() => planeList.Scroll.StepLeft());
        skinRightBtn.OnClick.Add(() => planeList.Scroll.StepRight());
        useBtn.OnClick.Add(OnUseClicked);
        getBtn.OnClick.Add(OnGetClicked);
    }

    void RenderSkinItem(int index, UiObject row)
    {
        var item = (SkinItem)row;
        Configs.PlaneSkinData skin = skinList[index];
        // Worn is tested before owned, so a paint in use has its mark even without an entry of its
        // own in skinInfoDic.
        item.ctor_isUnlock.SelectedPage = IsCurrentSkin(skin) ? "worn" : IsOwned(skin) ? "owned" : "missing";
        ((Basics.CommonItem)item.itemCom).SetData(new ItemInfo { id = IdOf(skin), kind = (int)GoodsType.SKIN_TYPE }, showQuality: true);
        item.Title = skin.name;
    }

    static int IdOf(Configs.PlaneSkinData skin) => int.Parse(skin.id, CultureInfo.InvariantCulture);

    static bool IsOwned(Configs.PlaneSkinData skin) => GameDataManager.skinInfoDic.ContainsKey(IdOf(skin));

    /// <summary>
    /// A slot skin of 0 stands for the plane's default paint. If the plane is unknown, the
    /// comparison is with null and gives false.
    /// </summary>
    bool IsCurrentSkin(Configs.PlaneSkinData skin) =>
        IdOf(skin) == (Slot.nSkin == 0 ? PlaneConfigureMgr.Instance.GetPlaneCode(skin.planeId)?.defaultSkinId : Slot.nSkin);

    /// <summary>Enlarges the items near the middle.</summary>
    void UpdateScales()
    {
        // The distance is measured in item widths. At 0 the scale would be 1.2 and is cut to 1.15,
        // at 0.5 it is 1.1, and from 1 on it stays 1. The cut makes the size constant within a
        // quarter of a width around the middle.
        const float Growth = 0.2f, Most = 1.15f;
        foreach (UiObject item in planeList.Children)
        {
            float away = MathF.Abs(WayTo(item)) / item.Width;
            item.Scale = new Vector2(MathF.Min(1f + Growth * MathF.Max(0f, 1f - away), Most));
        }
    }

    /// <summary>Distance from the middle of the view to an item, positive to the right.</summary>
    float WayTo(UiObject item) => item.X + item.Width / 2 - Middle;

    /// <summary>
    /// A click on a side item moves the list one step towards it. Within half a width of the middle
    /// the item is already centred, and nothing happens.
    /// </summary>
    void OnItemClicked(UiEvent press)
    {
        var item = (UiObject)press.Data!;
        if (WayTo(item) < -item.Width / 2)
            planeList.Scroll!.StepLeft();
        else if (WayTo(item) > item.Width / 2)
            planeList.Scroll!.StepRight();
    }

    void SelectCentred()
    {
        // The second item in view is the middle one, the counterpart of the step back in Centre.
        // The remainder wraps from the last paint to the first.
        centredIndex = (planeList.FirstInView + 1) % Math.Max(1, skinList.Count);
        planeList.SelectedIndex = centredIndex;
        // Hidden before the check, so that an empty list shows no button from an earlier paint.
        useBtn.Visible = getBtn.Visible = time.Visible = false;
        if (Chosen is not { } skin)
            return;
        nameText.Text = skin.name;
        planeName.Text = PlaneConfigureMgr.Instance.GetPlaneName(skin.planeId);
        desText.Text = skin.desc + (IsOwned(skin) ? "" : "\n\n" + Origin.Of(IdOf(skin)));
        // An owned paint that is already in use gets neither button.
        useBtn.Visible = IsOwned(skin) && !IsCurrentSkin(skin);
        getBtn.Visible = !IsOwned(skin);
        HangerPlaneMgr.Instance.CreateModelByPos(GoodsType.SKIN_TYPE, IdOf(skin));
    }

    void OnUseClicked()
    {
        if (Chosen is not { } skin)
            return;
        // The paint is captured at the press, so later scrolling does not change what is sent. The
        // guide step below passes with the press and does not wait for the server.
        useBtn.Ask(() => BasicPlaneProxy.Instance.SendPlaneCfgSetSkin(new() { nPos = slotPos, nSkin = IdOf(skin) }));
        HangarGuide.Pass(HangarGuide.Wear);
        skinGuideCom?.Visible = false;
    }

    static void OnGetClicked() => GameDataManager.OpenFunction(FunctionOpenType.SHOP,
        UIWindowManager.Instance.CloseWindow<HangarBattleView>, null, ShopPart.ShopView, GoodsType.SKIN_TYPE);

    void OnSkinChanged(int slot)
    {
        // The message can concern another loadout, which this list does not show.
        if (slot != slotPos)
            return;
        Root.PlaySound("button-equip");
        // Renders the worn marks again, and SelectCentred then hides the use button. The list is
        // not sorted anew, so the paint stays in the middle.
        planeList.Refresh();
        SelectCentred();
    }
}
