using Saltwing.Engine.Ui;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Counts up the experience that the plane got from a battle between players. Parameter: the player's row of the result.</summary>
public sealed class PlaneExpSettlementMainView : Screen<PlaneExpSettlementView.SettlementView>
{
    const float Seconds = 1f;

    int planeId, startLevel, startExp, gained;
    double begun = double.PositiveInfinity;
    bool counted;

    static MSG_QX_GAME_FIGHTOVER_R? Answer => BasicGameProxy.Instance.fightOver;

    MSG_QX_GAME_UPDATE_PLANE_R? Now => GameDataManager.planeInfoDic.GetValueOrDefault(planeId);

    protected override void Build()
    {
        PvpResultDetailItemData own = Given(0, new PvpResultDetailItemData());
        _ = int.TryParse(own.planeCode, CultureInfo.InvariantCulture, out planeId);
        Pane.killNumText.Text = own.killNum.ToString(CultureInfo.InvariantCulture);
        Pane.dieNumText.Text = own.deadNum.ToString(CultureInfo.InvariantCulture);
        Pane.helpNumText.Text = own.assitsNum.ToString(CultureInfo.InvariantCulture);
        Pane.planeNameText.Text = PlaneConfigureMgr.Instance.GetPlaneCode(own.planeCode)?.name ?? "";
        ShowPlane(own.planeSkinId);
        this.ListenLobby(BasicGameProxy.MSG_FIGHT_OVER, Redraw);
        Pane.OnClick.Add(OnBackClick);
        Pane.animation.Play(Begin);
        Root.Timers.EachFrame(Count);
    }

    /// <summary>Shows the plane as in the battle, with its paint and weapons.</summary>
    /// <param name="skin">the paint in the battle; the player may have chosen another plane since</param>
    void ShowPlane(string skin)
    {
        MSG_QX_PLANE_CFG_DATA_R loadout = BasicPlaneProxy.Instance.curEquipedPlaneData;
        _ = int.TryParse(skin, CultureInfo.InvariantCulture, out int paint);
        if (!Pane.planeView.ShowHangarModel(planeId, paint))
            return;
        SceneObject plane = Pane.planeView.Model!.Content!;
        PlaneWheel.ShowWheels(plane, on: false);
        string missile = Digits.Of(loadout.nMisId);
        PlaneOutSideCtrl.MountMissiles(plane, missile);
        PlaneOutSideCtrl.SetupSpecialWeapon(Digits.Of(loadout.nSpecId0), plane, 1, missile);
        PlaneOutSideCtrl.SetupSpecialWeapon(Digits.Of(loadout.nSpecId1), plane, 2, missile);
    }

    public override void Dispose()
    {
        Root.Timers.Remove(Count);
        base.Dispose();
    }

    /// <summary>Starts from the plane's state before the battle, because the server sends the new level afterwards.</summary>
    protected override void Redraw()
    {
        bool late = gained == 0 && counted;
        gained = Answer?.nPlaneGetExp ?? 0;
        (startLevel, startExp) = BasicGameProxy.Instance.lastPlaneData is { } before ? (before.nLevel, before.nExp) : CountBack();
        Pane.scrText.Text = planeXpScoreMgr.Instance.GetById(Answer?.nPlaneScr ?? 0)?.scoreText ?? "";
        // a player who took part in only a small part of the battle gets a grade, but no items
        List<_ITEM> things = Answer?.ltData ?? [];
        Pane.expItemList.ItemRenderer = (index, row) => ((PlaneExpSettlementView.expItem)row).icon.Url = ItemURLUtil.GetItemUrl(things[index].nItemId);
        Pane.expItemList.ItemCount = things.Count;
        Pane.dayCurExyText.Text = (Answer?.nPlaneDateExp ?? 0).ToString("N0", CultureInfo.InvariantCulture);
        Pane.dayMaxEXPText.Text = I18n.Translate("plane/ofToday", Answer?.nPlaneMaxExp ?? 0);
        Show(0f);
        // on a slow line the answer comes after the counting, which had nothing to count
        if (late && gained > 0)
            Begin();
    }

    /// <summary>The old level and experience, calculated from the current ones.</summary>
    (int Level, int Exp) CountBack()
    {
        (int level, int exp) = (Now?.nLevel ?? 1, (Now?.nExp ?? 0) - gained);
        while (exp < 0 && level > 1)
            exp += PlaneLvMgr.Instance.GetLevelExp(planeId.ToString(CultureInfo.InvariantCulture), --level);
        return (level, Math.Max(0, exp));
    }

    /// <summary>Closes the window, but only after all experience was counted up and a new level is celebrated.</summary>
    protected override void OnBackClick()
    {
        if (gained > 0 && !counted)
            return;
        Close();
    }

    void Begin()
    {
        (begun, counted) = (World.Current.Clock.RealTime, false);
        Root.Timers.Once(Seconds, () =>
        {
            counted = true;
            if (Disposed || Now is not { } plane || plane.nLevel <= startLevel)
                return;
            BasicGameProxy.Instance.ForgetGrownPlane(planeId);
            UIWindowManager.Instance.OpenWindow<PlaneLvUp>(null, planeId, startLevel, plane.nLevel);
        });
    }

    void Count() => Show(Math.Clamp((float)((World.Current.Clock.RealTime - begun) / Seconds), 0f, 1f));

    void Show(float share)
    {
        string plane = planeId.ToString(CultureInfo.InvariantCulture);
        int added = (int)(gained * share);
        (int level, long exp) = PlaneLvMgr.Instance.Grow(plane, startLevel, startExp + added);
        int need = PlaneLvMgr.Instance.GetLevelExp(plane, level);
        bool full = level >= PlaneLvMgr.Highest || need <= 0;
        Pane.levelText.Text = I18n.Translate("menu/level", level);
        bool passed = level > startLevel;
        Pane.curExpText.Text = full || passed ? "" : startExp.ToString("N0", CultureInfo.InvariantCulture);
        Pane.addExpText.Text = full ? "" : passed ? exp.ToString("N0", CultureInfo.InvariantCulture) : ValueRows.Difference(added);
        Pane.levelUpExpText.Text = full ? I18n.Translate("hangar/full") : string.Create(CultureInfo.InvariantCulture, $"/ {need:N0}");
        Pane.addExpImg.FillAmount = full ? 1f : exp / (float)need;
        Pane.curExpImg.FillAmount = full || passed ? 0f : startExp / (float)need;
    }
}
