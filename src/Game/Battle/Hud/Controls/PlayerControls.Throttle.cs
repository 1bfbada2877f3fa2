namespace Saltwing.Game;

/// <summary>Keys keep a speed as long as they are held; the wheel steps from slow over cruising to boost.</summary>
public sealed partial class PlayerControls
{
    /// <summary>What the keys say, and which of them was pressed last: it counts while both are held.</summary>
    SpeedCtrlType heldSpeed, pressedSpeed;

    void ChangeSpeed()
    {
        if (logic.speedCtrl is not { } throttle)
            return;
        if (throttle.IsForced)
        {
            // a player who still holds the key afterwards boosts again
            if (heldSpeed == SpeedCtrlType.up)
                heldSpeed = SpeedCtrlType.none;
            return;
        }
        SpeedCtrlType held = HeldSpeed();
        if (held != heldSpeed)
            throttle.Hold(heldSpeed = held);
        float wheel = MouseFights && !MiddleHeld ? Input.Wheel : 0f;
        SpeedCtrlType now = throttle.speedCtlType;
        if (wheel > 0f)
            throttle.Hold(now == SpeedCtrlType.down ? SpeedCtrlType.none : SpeedCtrlType.up);
        else if (wheel < 0f)
            throttle.Hold(now == SpeedCtrlType.up ? SpeedCtrlType.none : SpeedCtrlType.down);
    }

    SpeedCtrlType HeldSpeed()
    {
        bool boost = Held(KeyTable.Boost) || Pressed(KeyTable.Boost), slow = Held(KeyTable.Slow) || Pressed(KeyTable.Slow);
        if (Pressed(KeyTable.Boost))
            pressedSpeed = SpeedCtrlType.up;
        if (Pressed(KeyTable.Slow))
            pressedSpeed = SpeedCtrlType.down;
        return boost && slow ? pressedSpeed : boost ? SpeedCtrlType.up : slow ? SpeedCtrlType.down : SpeedCtrlType.none;
    }
}
