namespace Saltwing.Game;

/// <summary>Speed control: keys hold a speed while they are down, and the mouse wheel steps from slow over cruising to boost.</summary>
public sealed partial class PlayerControls
{
    /// <summary>Speed that the keys ask for, and the key pressed last, which counts while both are down.</summary>
    SpeedCtrlType heldSpeed, pressedSpeed;

    void ChangeSpeed()
    {
        if (logic.speedCtrl is not { } throttle)
            return;
        if (throttle.IsForced)
        {
            // a key that is still down afterwards boosts again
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
        bool boost = Pressed(KeyTable.Boost), slow = Pressed(KeyTable.Slow);
        if (boost)
            pressedSpeed = SpeedCtrlType.up;
        if (slow)
            pressedSpeed = SpeedCtrlType.down;
        boost |= Held(KeyTable.Boost);
        slow |= Held(KeyTable.Slow);
        return boost && slow ? pressedSpeed : boost ? SpeedCtrlType.up : slow ? SpeedCtrlType.down : SpeedCtrlType.none;
    }
}
