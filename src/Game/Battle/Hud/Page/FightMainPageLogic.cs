/*
 * Builds the battle page from its panels and decides which parts of it can be seen. SetMainView
 * comes first: it stores the page, lets AddPanels create the panels, fits the page to the game
 * mode and subscribes to the battle's events. Those events lead back to methods such as PlayerDead
 * and OnPlayerPlaneType, which switch parts of the page on and off. Panels that receive this
 * object reach each other through its properties, which are null until AddPanels has set them.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Controller of the battle page: creates the parts of the page, and shows or hides them for the player's plane, missions and the tutorial.</summary>
public sealed partial class FightMainPageLogic : MonoSingleton<FightMainPageLogic>
{
    /// <summary>
    /// Kept because PlayerDead needs the type again when the controls return. It counts as Fighter
    /// until the first PLAYER_PLANE_TYPE event.
    /// </summary>
    PlaneType playerPlaneType = PlaneType.Fighter;
    bool someUiHidden;

    /// <summary>The page; null until the battle window has created it.</summary>
    public FightPage.FighterMainFrame? page { get; private set; }

    public JoyStick? joystickControl { get; private set; }
    public JoyStickCam? camRotJoy { get; private set; }
    public SpeedCtrlCom? speedCtrl { get; private set; }
    public SACtrlCom? saCtrl { get; private set; }
    public WeaponCtrlCom? weaponCtrl { get; private set; }
    public AimCtrl? aimCtrl { get; private set; }
    public HpEnergyCom? hpEnergyCtrl { get; private set; }
    public FightInfoCom? fightInfoCom { get; private set; }
    public HeightSpeedCom? heightSpeedCom { get; private set; }
    public PlayerControls? controls { get; private set; }
    public FirstSteps? lessons { get; private set; }

    public void SetMainView(FightPage.FighterMainFrame view)
    {
        page = view;
        view.handCom.Visible = false;
        // subscribed before the panels, because the flight school hides again what it has not explained yet
        this.Listen(FightConst.PLAYER_CREATED, _ =>
        {
            ResetAllBtnState();
            PlayerDead(false);
        });
        // The panels come before the changes for the mode, so that these have the last word on the
        // groups below.
        AddPanels(view);
        PreFightInfo battle = PreFightInfo.Instance;
        view.survivalTopGroup.Visible = battle.GameMode == GameModes.Map_Survival;
        if (view.survivalTopGroup.Visible)
            view.GetOrAdd<SurvivalTopCom>().Init(view);
        if (battle.PvpMode)
        {
            view.GetOrAdd<PvpInfoCom>().Init(view);
            // Outside PvP these groups are left as they are instead of being shown, so one that a
            // panel has hidden during AddPanels stays hidden.
            view.pveTopGroup.Visible = view.wavePassInfoGroup.Visible = view.wavePassInfoList.Visible = false;
        }
        else
            view.pvpRoomInfo.Visible = view.pvpKillInfo.Visible = false;
        view.quitBtn.OnClick.Add(OnQuitBtnClick);
        this.Listen(FightConst.PLAYER_DEAD, () => PlayerDead(true));
        this.Listen<MissionEnded>(_ => joystickControl?.RemoveListen());
        // Only the button goes. The key still reaches Pause, which then calls OnQuitBtnClick
        // directly, and gameEnded decides there whether the pause window opens.
        this.Listen(FightConst.BATTLE_OVER, () => SetingBtnState(false));
        this.Listen(FightConst.PLAYER_PLANE_TYPE, OnPlayerPlaneType);
        this.Listen(Constant.MSG_SettingJoyAccFixed, OnJoyFixedChanged);
    }

    /// <summary>True while a warning, a tip or a new task of the mission is shown. Other hints wait.</summary>
    public bool IsUrgent => page is { } view
        && (view.areaWarning.Visible || view.missileWarning.Visible || view.tipGroup.Visible || view.smallInfoGroup.Visible);

    /// <summary>True while the player reads something important: <see cref="IsUrgent"/>, a lesson, or the title of a wave.</summary>
    public bool IsRead => IsUrgent || page is { lessonGroup.Visible: true } or { bigInfoGroup.Visible: true };

    /// <summary>
    /// Leaves the flags of the single parts alone, so they reappear as they were. A call before the
    /// page exists has no effect and is not made up for later.
    /// </summary>
    public void Hide(bool hide)
    {
        if (page is not null)
            page.Visible = !hide;
    }

    /// <summary>Hides the controls when the player's plane is lost, and shows them again with the next one.</summary>
    public void PlayerDead(bool dead)
    {
        if (page is not { } view)
            return;
        view.joyGroup.Visible = !dead;
        if (dead)
            fightInfoCom?.ClearSmallInfo();
        else
            view.aeroStickView.Get<AeroJoyStick>()?.Reset();
        UiObject[] operating =
        [
            view.speedCtrlGroup, view.weaponGroup, view.camRotJoyObj, view.aimCom, view.radarObj, view.radarMapObj,
            view.speedHeight, view.compass, view.steerMark,
        ];
        foreach (UiObject part in operating)
            part.Visible = !dead;
        // Stands apart from the list because it has a second condition: a new Fighter gets the
        // group back, a new Transport does not.
        view.aeroGroup.Visible = !dead && playerPlaneType != PlaneType.Transport;
    }

    public void ResetAllBtnState()
    {
        speedCtrl?.Reset();
        weaponCtrl?.Reset();
    }

    /// <summary>Hides all controls. The tutorial shows them one after the other.</summary>
    public void UnShowAllOperateBtn()
    {
        if (page is not { } view)
            return;
        // Nothing records that these are hidden. PlayerDead(false) shows the flying controls again
        // with the next plane, so the tutorial has to hide them after that call. The wave parts
        // and pveTopGroup do not come back that way.
        UiObject[] all =
        [
            view.joyGroup, view.speedCtrlGroup, view.aeroGroup, view.weaponGroup, view.pveTopGroup, view.camRotJoyObj,
            view.wavePassInfoGroup, view.wavePassInfoList,
        ];
        foreach (UiObject part in all)
            part.Visible = false;
    }

    /// <summary>Hides the controls or shows them again, for screenshots of the battle.</summary>
    public void HideSomeUiForTest()
    {
        if (page is not { } view)
            return;
        UiObject[] controls =
        [
            view.aeroGroup, view.joyGroup, view.speedCtrlGroup, view.weaponGroup, view.camRotJoyObj, view.wavePassInfoGroup, view.wavePassInfoList,
            view.hpEnergyShieldGroup, view.quitBtn,
        ];
        // The loop needs the old value, so the flag is flipped afterwards: at the first call false
        // hides the parts, at the second true shows them.
        foreach (UiObject part in controls)
            part.Visible = someUiHidden;
        someUiHidden = !someUiHidden;
    }

    public void SetingBtnState(bool on)
    {
        if (page is not null)
            page.quitBtn.Visible = on;
    }

    public override void Release() => MyDebug.Debug.Log("the battle page is gone");

    /// <summary>
    /// Each property is assigned before its panel's Init runs, but those further down are still
    /// null then. A panel that keeps this object must read them later or check them: FirstSteps is
    /// created before controls is set, and looks at it only in OnUpdate.
    /// </summary>
    void AddPanels(FightPage.FighterMainFrame view)
    {
        (joystickControl = Object.GetOrAdd<JoyStick>()).Init(view);
        (camRotJoy = view.camRotJoyObj.GetOrAdd<JoyStickCam>()).Init(view.camRotJoyObj);
        (speedCtrl = Object.GetOrAdd<SpeedCtrlCom>()).Init(view);
        (saCtrl = Object.GetOrAdd<SACtrlCom>()).Init(view);
        (weaponCtrl = Object.GetOrAdd<WeaponCtrlCom>()).Init(view);
        (aimCtrl = Object.GetOrAdd<AimCtrl>()).Init(view.aimCom);
        view.radarMapObj.GetOrAdd<RadarMap>().Init(view.radarMapObj, view.radarObj);
        view.markerLayer.GetOrAdd<TargetScreenInfoMgr>().Init(view.markerLayer, [view.pveTopGroup, view.lineBand],
            [view.bluePlateList, view.redPlateList, view.killLine, view.suicideLine, view.announceText, view.aeroRing], view.hpEnergyShieldGroup,
            view.compass, view.speedHeight, view.quitBtn, view.radarMapObj, view.missileAlarm, view.areaAlarm, view._center, view._speedDown, view._speedUp,
            view.cannonBtn, view.missileBtn, view.switchTarget, view.misSwitchBtn, view.speWeaponSwitchBtn1, view.speWeaponSwitchBtn2,
            view.scoreboardBtn, view.bigInfoText, view.smallInfoText, view.lessonText, view.countdownText, view.survivalTopGroup,
            view.blueScoreText, view.pvpTimeText, view.redScoreText, view.killNumText, view.deadNumText, view.assistNumText);
        view.markerLayer.GetOrAdd<CrossHair>().Init(view.crossHairCom);
        (hpEnergyCtrl = Object.GetOrAdd<HpEnergyCom>()).Init(view);
        (fightInfoCom = Object.GetOrAdd<FightInfoCom>()).Init(view);
        (heightSpeedCom = Object.GetOrAdd<HeightSpeedCom>()).Init(view);
        Object.GetOrAdd<BuffTopCom>().Init(view);
        Object.GetOrAdd<BuffEffectCom>().Init(view);
        Object.GetOrAdd<FightStroyCom>().Init(view);
        if (!PreFightInfo.Instance.PvpMode)
        {
            Object.GetOrAdd<MissionInfoCom>().Init(view);
            // Shows its hint in tipGroup, which IsUrgent reads, so the lessons of FirstSteps wait
            // while a drop is explained.
            Object.GetOrAdd<DropGuide>().Init(view);
        }
        Object.GetOrAdd<MissileAlarm>().Init(view, this);
        Object.GetOrAdd<AreaAlarm>().Init(view);
        Object.GetOrAdd<AreaFence>();
        (lessons = Object.GetOrAdd<FirstSteps>()).Init(view, this);
        Object.GetOrAdd<DamageDirection>().Init(view.damageRing);
        view.bulletHoles.GetOrAdd<ScreenBulletHole>().Init(view.bulletHoles);
        (controls = Object.GetOrAdd<PlayerControls>()).Init(this, view);
        // Created last, so that Init finds all panel properties set and its listeners follow the
        // page's own PLAYER_CREATED listener. FirstSteps disables itself in this mode.
        if (PreFightInfo.Instance.GameMode == GameModes.Map_Guide)
            Object.GetOrAdd<FightGuide>().Init(view, this);
    }

    /// <summary>
    /// The joystick cannot be null here, because SetMainView subscribes this method after
    /// AddPanels.
    /// </summary>
    void OnJoyFixedChanged(bool on) => joystickControl!.Model.IsFixed = on;

    void OnPlayerPlaneType(PlaneType type)
    {
        playerPlaneType = type;
        if (page is not null)
            page.aeroGroup.Visible = type != PlaneType.Transport;
    }
}
