/*
 * Keeps the chosen speed, its two buttons and the pilot's orders in step. Clicks go through Hold,
 * which refuses a change or shows it with Select and sends it with Order. Messages about spent
 * energy, a forced slow-down and hovering set flags and buttons but send no order. Init must come
 * first, because Select writes to the buttons that it fetches.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Buttons for boosting and slowing down, of which at most one is on.</summary>
public sealed class SpeedCtrlCom : Component
{
    UiButton _speedUp = null!, _speedDown = null!;
    bool hoverLock;

    public SpeedCtrlType speedCtlType { get; private set; }

    /// <summary>True while a manoeuvre keeps the plane slow.</summary>
    public bool IsForced { get; private set; }

    public void Init(FightPage.FighterMainFrame page)
    {
        (_speedUp, _speedDown) = (page._speedUp, page._speedDown);
        _speedUp.OnClick.Add(SpeedUpClick_joystick);
        _speedDown.OnClick.Add(SpeedDownClick_joystick);
        Reset();
        this.Listen(Constant.MSG_UpSpeedOutOfEnergy, OnSpeedUpEnded);
        this.Listen(FightConst.SA_FORCE_SLOW, OnForceSlow);
        this.Listen(FightConst.HOVER, OnHoverChanged);
    }

    public void Reset()
    {
        IsForced = hoverLock = false;
        Select(SpeedCtrlType.none);
    }

    public void SpeedUpClick_joystick() => Click(SpeedCtrlType.up);

    public void SpeedDownClick_joystick() => Click(SpeedCtrlType.down);

    /// <summary>Sets a speed, which stays until the next call.</summary>
    public void Hold(SpeedCtrlType speed)
    {
        // Select overwrites speedCtlType, and the last branches need the old value to tell which
        // speed is being released.
        SpeedCtrlType before = speedCtlType;
        if (speed == before || IsForced)
            return;
        if (hoverLock)
        {
            Tip.Show("battle/tip/noSpeedInHover");
            return;
        }
        Select(speed);
        if (speed == SpeedCtrlType.up)
            SpeedUpPress();
        else if (speed == SpeedCtrlType.down)
            SpeedDownPress();
        else if (before == SpeedCtrlType.up)
            SpeedUpRelease();
        else
            SpeedDownRelease();
    }

    public void CancalSpeedUp()
    {
        Select(SpeedCtrlType.none);
        SpeedUpRelease();
    }

    public void SpeedUpPress() => Order(SpeedCtrlType.up);

    public void SpeedUpRelease() => Order(SpeedCtrlType.none);

    public void SpeedDownPress() => Order(SpeedCtrlType.down);

    public void SpeedDownRelease() => Order(SpeedCtrlType.none);

    static void Order(SpeedCtrlType speed)
    {
        PlayerPlaneCommondMgr pilot = PlayerPlaneCommondMgr.Inst;
        // Copies the present orders with just the speed replaced, so stick and manoeuvre orders
        // stay as they are.
        pilot.Obey(pilot.Orders with { Speed = speed });
    }

    void Select(SpeedCtrlType type)
    {
        speedCtlType = type;
        _speedUp.Selected = type == SpeedCtrlType.up;
        _speedDown.Selected = type == SpeedCtrlType.down;
    }

    void Click(SpeedCtrlType speed)
    {
        // A click on the button that is on asks for none; with up on, a click on down switches
        // straight to down, without a release in between.
        Hold(speedCtlType == speed ? SpeedCtrlType.none : speed);
        // the click has toggled the button itself, even when the change was refused
        Select(speedCtlType);
    }

    void OnSpeedUpEnded()
    {
        // The message concerns boosting alone, so a selected slow-down stays.
        if (speedCtlType == SpeedCtrlType.up)
            Select(SpeedCtrlType.none);
    }

    void OnForceSlow(bool hold)
    {
        IsForced = hold;
        // Forcing shows down without ordering it, so Orders.Speed still tells which button to show
        // when the force ends.
        Select(hold ? SpeedCtrlType.down : PlayerPlaneCommondMgr.Inst.Orders.Speed);
    }

    void OnHoverChanged(bool on)
    {
        hoverLock = on;
        if (on)
            Select(SpeedCtrlType.none);
    }
}
