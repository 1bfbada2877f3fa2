namespace Saltwing.Battle;

/// <summary>What a pilot wants of the player's plane just now. Hands on keys, mouse, gamepad and screen, and programs that fly in
/// their place, write this one record; flight and weapons know no other.</summary>
public readonly record struct PilotOrders
{
    /// <summary>x to the right, y down, each −1 to 1.</summary>
    public Vector2 Stick { get; init; }

    /// <summary>Boost, slow flight, or neither.</summary>
    public SpeedCtrlType Speed { get; init; }

    /// <summary>The trigger is held.</summary>
    public bool Cannon { get; init; }

    /// <summary>How often missiles, another target, and a drop were asked for so far: a press between two frames is not lost.</summary>
    public int Missiles { get; init; }

    public int Targets { get; init; }

    public int Drops { get; init; }

    /// <summary>The arm that was asked for last: 0 the ordinary missiles, 1 and 2 the special weapons of the loadout.</summary>
    public int Weapon { get; init; }

    /// <summary>How often an arm was asked for: some special weapons act at each press.</summary>
    public int Weapons { get; init; }

    public PilotOrders Take(int weapon) => this with { Weapon = weapon, Weapons = Weapons + 1 };

    /// <summary>How often a manoeuvre was asked for so far, and which of the four that the plane carries: 0 left, 1 right, 2 up,
    /// 3 back.</summary>
    public int Manoeuvres { get; init; }

    public int ManoeuvreSlot { get; init; }
}
