/*
 * Turns clicks and touches on the weapon buttons into orders for the pilot. Init stores the page
 * and hooks up the buttons, then calls Listen and ShowFirst, which rely on that page. Weapon
 * handlers copy the current orders with one value changed and pass them to Obey; the camera button
 * calls LockCamera instead.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Weapon buttons. This file has their functions; WeaponCtrlCom.Shown.cs has the display of rounds, heat and reloading.</summary>
public sealed partial class WeaponCtrlCom : Component
{
    FightPage.FighterMainFrame page = null!;
    MyPlaneBehaviour? myPlane;

    // Nothing in the game reads these three.
    public UiButton missileBtn => page.missileBtn;
    public UiButton cannonBtn => page.cannonBtn;
    public UiButton switchTarget => page.switchTarget;

    /// <summary>True while the pilot looks down to aim a drop.</summary>
    public bool isLockCamare => myPlane.Exists() && myPlane.Get<PlaneDrops>() is { dropAimOn: true };

    public void Init(FightPage.FighterMainFrame component)
    {
        page = component;
        page.missileBtn.OnClick.Add(MissileBtn);
        page.cannonBtn.OnTouchBegin.Add(CannonBtnPress);
        page.cannonBtn.OnTouchEnd.Add(CannonBtnRelease);
        page.switchTarget.OnClick.Add(SwitchMissileTarget);
        page.suppliesBtn.OnClick.Add(OnSuppliesClick);
        page.flashBombBtn.OnClick.Add(OnSuppliesClick);
        page.changeFightBtn.OnTouchEnd.Add(OnChangeFightRelease);
        page.misSwitchBtn.OnClick.Add(MisSwitch);
        page.speWeaponSwitchBtn1.OnClick.Add(Special1Switch);
        page.speWeaponSwitchBtn2.OnClick.Add(Special2Switch);
        Listen();
        ShowFirst();
    }

    static PlayerPlaneCommondMgr Pilot => PlayerPlaneCommondMgr.Inst;

    /// <summary>
    /// A running count and not a flag, so two clicks differ from one.
    /// </summary>
    void MissileBtn() => Pilot.Obey(Pilot.Orders with { Missiles = Pilot.Orders.Missiles + 1 });

    /// <summary>
    /// The order stays on until CannonBtnRelease withdraws it.
    /// </summary>
    void CannonBtnPress() => Pilot.Obey(Pilot.Orders with { Cannon = true });

    void CannonBtnRelease() => Pilot.Obey(Pilot.Orders with { Cannon = false });

    void SwitchMissileTarget() => Pilot.Obey(Pilot.Orders with { Targets = Pilot.Orders.Targets + 1 });

    /// <summary>
    /// The pressed look follows the CANNON_FIRE message, not the touch.
    /// </summary>
    void OnCannonFire(bool on) => page.cannonBtn.Held = on;

    void OnSuppliesClick() => Pilot.Obey(Pilot.Orders with { Drops = Pilot.Orders.Drops + 1 });

    /// <summary>
    /// Asks for the opposite of the present view; without a plane isLockCamare is false, so it asks
    /// for the lock.
    /// </summary>
    void OnChangeFightRelease() => Pilot.LockCamera(!isLockCamare);

    static void MisSwitch() => Take(0);

    static void Special1Switch() => Take(1);

    static void Special2Switch() => Take(2);

    /// <summary>
    /// 0 is the missiles, 1 and 2 the special slots.
    /// </summary>
    static void Take(int weapon) => Pilot.Obey(Pilot.Orders.Take(weapon));
}
