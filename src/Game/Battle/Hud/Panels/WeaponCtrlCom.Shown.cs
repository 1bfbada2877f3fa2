/*
 * Mirrors the state of the plane's weapons on the buttons, partly by polling and partly by
 * messages. Init in the other part of the class calls Listen and then ShowFirst, which builds the
 * indicators and slots that OnUpdate fills. OnUpdate compares the weapon in hand, the missiles
 * ready and the seconds left with what was last shown, and repaints the attack icon or the missile
 * text only after a change. RefreshWeapon paints stock and icons, both for messages and for that
 * comparison, while ShowButtons chooses the buttons that suit the type of plane.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Display of the weapons: rounds, icons, heat and reloading. Everything is read from the plane's weapons; this class counts nothing.</summary>
public sealed partial class WeaponCtrlCom
{
    /// <summary>
    /// Stands until PLAYER_PLANE_TYPE arrives, so ShowFirst lays out the buttons of an armed plane.
    /// </summary>
    PlaneType playerPlaneType = PlaneType.Fighter;
    /// <summary>
    /// Ids of the weapons whose icons were last looked up; RefreshWeapon looks up again only when
    /// the equipped id differs.
    /// </summary>
    string missileConfigId = "", cannonConfigId = "";
    WeaponAttribute? missileAttr;
    SpecialSlot[] specials = [];
    Arm? shownArm;
    /// <summary>
    /// No magazine count equals -1, so the first comparison in UpdateNormalCd differs and paints
    /// the text.
    /// </summary>
    int secondsLeft, shownReady = -1;

    public List<MisFreshCom> misFreshComs { get; } = [];

    public int readyMissileCount => Arms?.Missiles.Magazine.Ready ?? 0;

    /// <summary>Nothing in the game reads it.</summary>
    public int missileCapacity => Arms?.Missiles.Magazine.Capacity ?? 0;

    /// <summary>
    /// Null before the plane is created and once it no longer exists; the counts then read 0 and
    /// OnUpdate leaves the display as it is.
    /// </summary>
    PlaneArms? Arms => myPlane.Exists() ? myPlane.Arms : null;

    /// <summary>Whole seconds until the next round is back; 0 while one is ready.</summary>
    public static int WholeSeconds(Magazine rounds) => rounds.SecondsLeft is > 0f and float left ? (int)left + 1 : 0;

    public void Reset()
    {
        OnCannonHeat(0f);
        OnFlashBombCd(0f);
    }

    /// <summary>The first ready indicator among the first ones; null when all of them reload. Nothing in the game calls it.</summary>
    public MisFreshCom? GetReadyUiMisCom(int count) => misFreshComs.Take(count).FirstOrDefault(static cell => cell.isReady);

    /// <summary>Nothing in the game calls it.</summary>
    public MisFreshCom GetIdxUiMisCom(int index) => misFreshComs[index];

    protected override void OnUpdate()
    {
        if (Arms is not { } arms || !Armed)
            return;
        SetUiMisComCount(arms.InHand.Magazine);
        if (arms.InHand != shownArm)
        {
            // Stored before the call, because ShowAttackIcon reads the field to choose the icon.
            shownArm = arms.InHand;
            ShowAttackIcon();
        }
        // The plane numbers its special weapons from 1, so specials[0] shows Special(1).
        for (int i = 0; i < specials.Length; i++)
            specials[i].Show(arms.Special(i + 1), arms.InHand == arms.Special(i + 1));
        // with one weapon there is no choice, so no key is shown
        page.misSwitchBtn.keyText.Visible = (arms.Special(1) ?? arms.Special(2)) is not null;
        // The frame marks a choice, so it stays hidden when missiles are the only weapon.
        page.misSwitchBtn.selectImage.Visible = page.misSwitchBtn.keyText.Visible && arms.InHand == arms.Missiles;
        UpdateNormalCd(arms.Missiles.Magazine);
    }

    /// <summary>Shows the number of missiles, or the seconds until the next one.</summary>
    void UpdateNormalCd(Magazine missiles)
    {
        var now = (WholeSeconds(missiles), missiles.Ready);
        if (now == (secondsLeft, shownReady))
            return;
        (secondsLeft, shownReady) = now;
        RefreshWeapon(WeaponType.Missile);
    }

    /// <summary>True for planes that shoot. Transports only drop things.</summary>
    bool Armed => playerPlaneType != PlaneType.Transport;

    void Listen()
    {
        this.Listen(FightConst.PLAYER_CREATED, plane => myPlane = plane.Get<MyPlaneBehaviour>());
        this.Listen(FightConst.CANNON_FIRE, OnCannonFire);
        this.Listen(FightConst.CANNON_HEAT, OnCannonHeat);
        this.Listen(Constant.MSG_InGame_WeaponCousume, RefreshWeapon);
        this.Listen(FightConst.PLAYER_PLANE_TYPE, OnPlayerPlaneType);
        this.Listen(FightConst.FLASH_BOMB_CD, OnFlashBombCd);
    }

    void ShowFirst()
    {
        // Left and right alternate, and the index is the number of the round: round 0 is L1, round
        // 1 is R1, round 2 is L2.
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
        specials = [new(page.speWeaponSwitchBtn1, page.missileBtn.specialIcon1), new(page.speWeaponSwitchBtn2, page.missileBtn.specialIcon2)];
        // requests the pictures of the special weapons now, so that they are painted while the battle is loaded
        MSG_QX_PLANE_CFG_DATA_R loadout = BasicPlaneProxy.Instance.curEquipedPlaneData;
        page.missileBtn.specialIcon1.Url = PictureOf(loadout.nSpecId0);
        page.missileBtn.specialIcon2.Url = PictureOf(loadout.nSpecId1);
        page.cannonSlotBtn.Touchable = false;
        page.cannonSlotBtn.selectImage.Visible = false;
        Reset();
        ShowButtons();
        RefreshWeapon(WeaponType.Missile);
        RefreshWeapon(WeaponType.Cannon);
    }

    static string PictureOf(int special) => SpecialWeaponMgr.Instance.GetById(special) is { } row ? ResPaths.IconSpecial + row.icon : "";

    /// <summary>Shows an indicator beside the button for each round that the magazine holds.</summary>
    void SetUiMisComCount(Magazine rounds)
    {
        // With a capacity of 4 the first four cells show their rounds and the others are hidden.
        // Rounds beyond the last cell get no indicator, and a hidden missile button hides all of
        // them.
        int cells = page.missileBtn.Visible ? rounds.Capacity : 0;
        for (int i = 0; i < misFreshComs.Count; i++)
            misFreshComs[i].Show(i < cells ? rounds.Share(i) : null);
    }

    void ShowAttackIcon()
    {
        // A special weapon in hand goes first. Otherwise the missile's icon is shown, once
        // RefreshWeapon has loaded its attributes.
        if (shownArm is SpecialWeaponBehaviourBase special)
            ChgAttackIconToSpecial(special);
        else if (missileAttr is not null)
            ChgAttackIconToNormal(missileAttr);
    }

    void ChgAttackIconToSpecial(SpecialWeaponBehaviourBase special) => page.missileBtn.attackIcon.Url = ResPaths.IconSpecial + special.specialData.icon;

    void ChgAttackIconToNormal(WeaponAttribute missile) => page.missileBtn.attackIcon.Url = ResPaths.IconWeapon + missile.picid;

    void OnCannonHeat(float share) => page.cannonBtn.cannonHeatImage.FillAmount = share;

    void OnFlashBombCd(float share) => page.suppliesBtn.cdImage.FillAmount = page.flashBombBtn.cdImage.FillAmount = share;

    void RefreshWeapon(WeaponType type)
    {
        if (type is not (WeaponType.Missile or WeaponType.Cannon))
            return;
        BaseLocalData equipped = GameDataManager.GetEquippedWeapon(type);
        if (type == WeaponType.Cannon)
        {
            page.cannonSlotBtn.stateText.Text = Stock(equipped);
            // The id is stored within the condition, so a cannon without attributes keeps the old
            // icon and is not looked up again until the id changes.
            if (cannonConfigId != equipped.ConfigID && WeaponAttrMgr.Instance.GetAttr(cannonConfigId = equipped.ConfigID) is { } gun)
                page.cannonSlotBtn.iconLoader.Url = ResPaths.IconWeapon + gun.picid;
            return;
        }
        // While a round is awaited the seconds replace the count; otherwise the text is the rounds
        // ready in the magazine over the equipped stock.
        page.misSwitchBtn.stateText.Text = secondsLeft > 0
            ? I18n.Translate("battle/seconds", secondsLeft)
            : $"{Digits.Of(readyMissileCount)}/{Stock(equipped)}";
        if (missileConfigId == equipped.ConfigID)
            return;
        missileAttr = WeaponAttrMgr.Instance.GetAttr(missileConfigId = equipped.ConfigID);
        page.misSwitchBtn.iconLoader.Url = ResPaths.IconWeapon + missileAttr.picid;
        // Changes the large icon only while no special weapon is in hand.
        ShowAttackIcon();
    }

    /// <summary>
    /// A negative stock stands for an unlimited one; 0 is shown as a number.
    /// </summary>
    static string Stock(BaseLocalData equipped) => equipped.CurNum < 0 ? I18n.Translate("battle/page/unlimited") : Digits.Of(equipped.CurNum);

    void OnPlayerPlaneType(PlaneType type)
    {
        playerPlaneType = type;
        ShowButtons();
    }

    /// <summary>
    /// A transport gets supplies and the camera button, a Special plane gets weapons, flash bomb
    /// and camera button, and other types get weapons only.
    /// </summary>
    void ShowButtons()
    {
        bool armed = Armed;
        bool flashes = playerPlaneType == PlaneType.Special;
        page.skillControl.SelectedIndex = flashes ? 1 : 0;
        page.suppliesBtn.Visible = !armed;
        page.flashBombBtn.Visible = flashes;
        page.changeFightBtn.Visible = !armed || flashes;
        page.missileBtn.Visible = page.switchTarget.Visible = page.cannonBtn.Visible = page.cannonSlotBtn.Visible = page.misSwitchBtn.Visible = armed;
        // Hidden for now: OnUpdate shows the slots again through SpecialSlot.Show, which it
        // reaches only for armed planes.
        page.speWeaponSwitchBtn1.Visible = page.speWeaponSwitchBtn2.Visible = page.misSwitchBtn.selectImage.Visible = false;
        ResetAllUiMisCom();
    }

    /// <summary>
    /// Null hides a cell and also sets it back to ready.
    /// </summary>
    void ResetAllUiMisCom() => misFreshComs.ForEach(static cell => cell.Show(null));
}
