namespace Saltwing.Battle;

/// <summary>Control input for the player's plane. Keyboard, mouse, gamepad, the buttons on the screen and programs that fly the plane all write this
/// record. Flight and weapons read no other input.</summary>
public readonly record struct PilotOrders
{
    /// <summary>Position of the stick: x to the right, y down, each −1 to 1.</summary>
    public Vector2 Stick { get; init; }

    /// <summary>Boost, slow flight, or neither.</summary>
    public SpeedCtrlType Speed { get; init; }

    /// <summary>True while the trigger is held.</summary>
    public bool Cannon { get; init; }

    /// <summary>Number of requests so far for missiles, for another target and for a drop. They are counted so that a press between two frames is not
    /// lost.</summary>
    public int Missiles { get; init; }

    public int Targets { get; init; }

    public int Drops { get; init; }

    /// <summary>Weapon requested last: 0 for the ordinary missiles, 1 and 2 for the special weapons of the loadout.</summary>
    public int Weapon { get; init; }

    /// <summary>Number of requests for a weapon so far. They are counted because some special weapons act at each press.</summary>
    public int Weapons { get; init; }

    public PilotOrders Take(int weapon) => this with { Weapon = weapon, Weapons = Weapons + 1 };

    /// <summary>Number of requests for a manoeuvre so far, and the slot of the last one: 0 left, 1 right, 2 up, 3 back.</summary>
    public int Manoeuvres { get; init; }

    public int ManoeuvreSlot { get; init; }
}
