using Saltwing.Engine.Ui;

namespace Saltwing.Game.Hangar;

/// <summary>The paints of a loadout's plane. Whichever is chosen is on the plane at once; wearing it is another step.</summary>
partial class PlaneSkinFrame
{
    readonly List<Configs.PlaneSkinData> skinList = [];
    int slotPos;

    /// <summary>Points at the use button while a beginner is led here.</summary>
    public UiComponent? skinGuideCom;

    MSG_QX_PLANE_CFG_DATA_R Slot => BasicPlaneProxy.Instance.planeCfgDataDic[slotPos];

    Configs.PlaneSkinData? Chosen => skinList.ElementAtOrDefault(planeList.SelectedIndex);

    public void SetData(int slot)
    {
        slotPos = slot;
        BuildSkinList();
        ShowChosen();
    }

    void BuildSkinList()
    {
        skinList.Clear();
        PlaneSkinMgr.Instance.GetSkinsOfPlane(Slot.nPlaneId.ToString(CultureInfo.InvariantCulture), skinList);
        planeList.ItemCount = skinList.Count;
        planeList.Select(Math.Max(0, skinList.FindIndex(IsCurrentSkin)), scrollTo: true);
    }

    public void ScrollToSkin(int skin)
    {
        int place = skinList.FindIndex(row => IdOf(row) == skin);
        if (place < 0)
            return;
        planeList.Select(place, scrollTo: true);
        ShowChosen();
    }

    partial void OnConstructed()
    {
        this.ListenLobby<int>(ReceiveMsg.REFESH_HANGAR_BATTLE_SKIN, OnSkinChanged);
        planeList.SetVirtual();
        planeList.ItemRenderer = RenderSkinItem;
        planeList.OnItemClick.Add(ShowChosen);
        skinLeftBtn.OnClick.Add(() => Step(-1));
        skinRightBtn.OnClick.Add(() => Step(1));
        useBtn.OnClick.Add(OnUseClicked);
        getBtn.OnClick.Add(OnGetClicked);
    }

    void RenderSkinItem(int index, UiObject row)
    {
        var item = (SkinItem)row;
        Configs.PlaneSkinData skin = skinList[index];
        item.ctor_isUnlock.SelectedPage = IsCurrentSkin(skin) ? "worn" : IsOwned(skin) ? "owned" : "missing";
        ((Basics.CommonItem)item.itemCom).SetData(new ItemInfo { id = IdOf(skin), kind = (int)GoodsType.SKIN_TYPE }, showQuality: true);
        item.Title = skin.name;
    }

    static int IdOf(Configs.PlaneSkinData skin) => int.Parse(skin.id, CultureInfo.InvariantCulture);

    static bool IsOwned(Configs.PlaneSkinData skin) => GameDataManager.skinInfoDic.ContainsKey(IdOf(skin));

    bool IsCurrentSkin(Configs.PlaneSkinData skin) =>
        IdOf(skin) == (Slot.nSkin == 0 ? PlaneConfigureMgr.Instance.GetPlaneCode(skin.planeId)?.defaultSkinId : Slot.nSkin);

    /// <summary>After the last comes the first.</summary>
    void Step(int by)
    {
        if (skinList.Count == 0)
            return;
        planeList.Select((planeList.SelectedIndex + by + skinList.Count) % skinList.Count, scrollTo: true);
        ShowChosen();
    }

    void ShowChosen()
    {
        useBtn.Visible = getBtn.Visible = time.Visible = false;
        if (Chosen is not { } skin)
            return;
        nameText.Text = skin.name;
        planeName.Text = PlaneConfigureMgr.Instance.GetPlaneName(skin.planeId);
        desText.Text = skin.desc + (IsOwned(skin) ? "" : "\n\n" + Origin.Of(IdOf(skin)));
        useBtn.Visible = IsOwned(skin) && !IsCurrentSkin(skin);
        getBtn.Visible = !IsOwned(skin);
        HangerPlaneMgr.Instance.CreateModelByPos(GoodsType.SKIN_TYPE, IdOf(skin));
    }

    void OnUseClicked()
    {
        if (Chosen is not { } skin)
            return;
        useBtn.Ask(() => BasicPlaneProxy.Instance.SendPlaneCfgSetSkin(new() { nPos = slotPos, nSkin = IdOf(skin) }));
        HangarGuide.Pass(HangarGuide.Wear);
        skinGuideCom?.Visible = false;
    }

    static void OnGetClicked() => GameDataManager.OpenFunction(FunctionOpenType.SHOP,
        UIWindowManager.Instance.CloseWindow<HangarBattleView>, null, ShopPart.ShopView, GoodsType.SKIN_TYPE);

    void OnSkinChanged(int slot)
    {
        if (slot != slotPos)
            return;
        Root.PlaySound("button-equip");
        planeList.Refresh();
        ShowChosen();
    }
}
