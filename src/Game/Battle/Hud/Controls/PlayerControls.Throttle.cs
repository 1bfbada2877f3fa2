namespace Saltwing.Game;

/// <summary>Speed control: keys hold a speed while they are down, and the mouse wheel steps from slow over cruising to boost.</summary>
public sealed partial class PlayerControls
{
    /// <summary>Seconds without a movement after which the wheel begins a new notch.</summary>
    const double NotchSeconds = 0.1;

    double lastTurned;

    /// <summary>Part of the last notch that is still to come.</summary>
    float restOfNotch;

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
        float wheel = MouseFights && !MiddleHeld ? WheelStep() : 0f;
        SpeedCtrlType now = throttle.speedCtlType;
        if (wheel > 0f)
            throttle.Hold(now == SpeedCtrlType.down ? SpeedCtrlType.none : SpeedCtrlType.up);
        else if (wheel < 0f)
            throttle.Hold(now == SpeedCtrlType.up ? SpeedCtrlType.none : SpeedCtrlType.down);
    }

    /// <summary>Movement of the wheel at the beginning of a notch, otherwise 0. Fine wheels report a notch in several parts, and each would change the
    /// speed.</summary>
    float WheelStep()
    {
        float wheel = Input.Wheel;
        if (wheel == 0f)
            return 0f;
        if (Clock.RealTime > lastTurned + NotchSeconds)
            restOfNotch = 0f;
        lastTurned = Clock.RealTime;
        restOfNotch -= MathF.Abs(wheel);
        // ten tenths can be slightly more than 1
        if (restOfNotch > -0.01f)
            return 0f;
        restOfNotch++;
        return wheel;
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
