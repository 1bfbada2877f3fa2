using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Stocks, icons, heat and the cells in which missiles come back.</summary>
public sealed partial class WeaponCtrlCom
{
    const int UsualCapacity = 2;

    PlaneType playerPlaneType = PlaneType.Fighter;
    string missileConfigId = "", cannonConfigId = "";
    WeaponAttribute? missileAttr;
    int secondsLeft;

    public List<MisFreshCom> misFreshComs { get; } = [];

    public int readyMissileCount { get; private set; } = UsualCapacity;

    public int missileCapacity { get; private set; } = UsualCapacity;

    public void Reset()
    {
        page.cannonBtn.cannonHeatImage.FillAmount = 0f;
        ShowDropCoolDown(0f);
    }

    /// <summary>As many cells as there are missiles.</summary>
    public void SetUiMisComCount(int count)
    {
        for (int i = 0; i < misFreshComs.Count; i++)
            misFreshComs[i].Show(i < count);
    }

    public void SetUiMisComShowIdx(int index)
    {
        for (int i = 0; i < misFreshComs.Count; i++)
            misFreshComs[i].Show(i == index);
    }

    public void ResetAllUiMisCom() => misFreshComs.ForEach(static cell => cell.Reset());

    /// <summary>The first ready cell among the first ones; none when all of them reload.</summary>
    public MisFreshCom? GetReadyUiMisCom(int count)
    {
        for (int i = 0; i < count && i < misFreshComs.Count; i++)
        {
            if (misFreshComs[i].isReady)
                return misFreshComs[i];
        }
        return null;
    }

    public MisFreshCom GetIdxUiMisCom(int index) => misFreshComs[index];

    public void ChgAttackIconToSpecial(int specialId)
    {
        if (SpecialWeaponMgr.GetInst().GetById(specialId) is { } row)
            page.missileBtn.attackIcon.Url = ResPaths.IconSpecial + row.icon;
    }

    public void ChgAttackIconToNormal()
    {
        if (missileAttr is not null)
            page.missileBtn.attackIcon.Url = ResPaths.IconWeapon + missileAttr.picid;
    }

    protected override void OnUpdate()
    {
        if (!myPlane.Exists())
            return;
        int seconds = myPlane.UpdateNormalCd();
        if (seconds != secondsLeft)
        {
            secondsLeft = seconds;
            RefreshWeapon(WeaponType.Missile);
        }
        float dt = Clock.Delta;
        foreach (MisFreshCom cell in misFreshComs)
            cell.OnUpdate(dt);
    }

    void Listen()
    {
        this.Listen<SceneObject>(FightConst.PLAYER_CREATED, plane => myPlane = plane.Get<MyPlaneBehaviour>());
        this.Listen<int, float>(FightConst.MISSILE_RELOAD_START, OnMissileReloadStart);
        this.Listen<int>(FightConst.MISSILE_RELOADED, ready => ShowReady(ready, missileCapacity));
        this.Listen<int>(FightConst.MISSILE_CAPACITY, count =>
        {
            SetUiMisComCount(count);
            ShowReady(count, count);
        });
        this.Listen<bool>(FightConst.CANNON_FIRE, OnCannonFire);
        this.Listen(FightConst.MISSILE_FIRE, () => missileCallback?.Invoke());
        this.Listen<float>(FightConst.CANNON_HEAT, heat => page.cannonBtn.cannonHeatImage.FillAmount = heat);
        this.Listen<WeaponType>(Constant.MSG_InGame_WeaponCousume, RefreshWeapon);
        this.Listen<PlaneType>(FightConst.PLAYER_PLANE_TYPE, OnPlayerPlaneType);
        this.Listen<float>(FightConst.FLASH_BOMB_CD, ShowDropCoolDown);
    }

    void ShowFirst()
    {
        FightPage.ReloadCell[] cells =
        [
            page.misFreshL1, page.misFreshR1, page.misFreshL2, page.misFreshR2,
            page.misFreshL3, page.misFreshR3, page.misFreshL4, page.misFreshR4,
        ];
        foreach (FightPage.ReloadCell cell in cells)
        {
            var made = new MisFreshCom();
            made.Init(cell);
            misFreshComs.Add(made);
        }
        SetUiMisComCount(UsualCapacity);
        page.cannonSlotBtn.Touchable = false;
        page.cannonSlotBtn.selectImage.Visible = page.speWeaponSwitchBtn1.selectImage.Visible = page.speWeaponSwitchBtn2.selectImage.Visible = false;
        Reset();
        ShowButtons();
        RefreshWeapon(WeaponType.Missile);
        RefreshWeapon(WeaponType.Cannon);
    }

    void OnMissileReloadStart(int ready, float seconds)
    {
        readyMissileCount = ready;
        GetReadyUiMisCom(missileCapacity)?.StartReload(seconds, 0f);
        RefreshWeapon(WeaponType.Missile);
    }

    void ShowReady(int ready, int capacity)
    {
        (readyMissileCount, missileCapacity) = (ready, capacity);
        RefreshWeapon(WeaponType.Missile);
    }

    void ShowDropCoolDown(float share) => page.suppliesBtn.cdImage.FillAmount = page.flashBombBtn.cdImage.FillAmount = share;

    void RefreshWeapon(WeaponType type)
    {
        if (type is not (WeaponType.Missile or WeaponType.Cannon))
            return;
        BaseLocalData equipped = GameDataManager.GetEquippedWeapon(type);
        string stock = equipped.CurNum < 0 ? Unlimited : Digits.Of(equipped.CurNum);
        if (type == WeaponType.Cannon)
        {
            page.cannonSlotBtn.stateText.Text = stock;
            if (cannonConfigId != equipped.ConfigID && WeaponAttrMgr.GetInst().GetAttr(cannonConfigId = equipped.ConfigID) is { } gun)
                page.cannonSlotBtn.iconLoader.Url = ResPaths.IconWeapon + gun.picid;
            return;
        }
        page.misSwitchBtn.stateText.Text = secondsLeft > 0
            ? I18n.Translate("battle/seconds", secondsLeft)
            : $"{Digits.Of(readyMissileCount)}/{stock}";
        if (missileConfigId == equipped.ConfigID)
            return;
        missileAttr = WeaponAttrMgr.GetInst().GetAttr(missileConfigId = equipped.ConfigID);
        page.misSwitchBtn.iconLoader.Url = ResPaths.IconWeapon + missileAttr.picid;
        ChgAttackIconToNormal();
    }

    void OnPlayerPlaneType(PlaneType type)
    {
        playerPlaneType = type;
        ShowButtons();
    }

    /// <summary>Transports drop things, fighters shoot. Other planes keep the buttons that are there.</summary>
    void ShowButtons()
    {
        if (playerPlaneType is not (PlaneType.Fighter or PlaneType.Transport))
            return;
        bool armed = playerPlaneType == PlaneType.Fighter;
        page.suppliesBtn.Visible = page.changeFightBtn.Visible = !armed;
        page.missileBtn.Visible = page.cannonBtn.Visible = page.cannonSlotBtn.Visible = page.misSwitchBtn.Visible = armed;
        page.speWeaponSwitchBtn1.Visible = armed && specialId1.Length > 0;
        page.speWeaponSwitchBtn2.Visible = armed && specialId2.Length > 0;
        // with one weapon there is nothing to choose
        page.misSwitchBtn.selectImage.Visible = specialId1.Length + specialId2.Length > 0;
        SetUiMisComCount(armed ? missileCapacity : 0);
    }
}
