/*
 * Gives access to the ship models, each through Kit.Once with a key and a function that builds it.
 * Get matches lower-case names exactly and returns the cargo ship for any other, including
 * "submarine" and "patrol boat", which are reached through their properties.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>All ships. Their origin lies on the water line amidships.</summary>
public static class Ships
{
    /// <summary>Finds a ship by its name in the tables.</summary>
    public static Model Get(string name) => name switch
    {
        "frigate" => Frigate,
        "warship" => Warship,
        "patience" => Patience,
        _ => Cargo,
    };

    /// <summary>
    /// Models. is needed because the plain name Frigate means this property here, not the class.
    /// </summary>
    public static Model Frigate => Kit.Once("frigate", Models.Frigate.Build);

    public static Model Warship => Kit.Once("warship", Models.Warship.Build);

    public static Model Patience => Kit.Once("patience", Models.Patience.Build);

    public static Model Cargo => Kit.Once("cargo ship", CargoShip.Build);

    public static Model Submarine => Kit.Once("submarine", Models.Submarine.Build);

    public static Model PatrolBoat => Kit.Once("patrol boat", () => Kit.Make("PatrolBoat", 2f, m =>
    {
        // The small hull is built with 20 steps along its length instead of the default 44. The
        // houses above it end at 4.2 and 5.4, where the mast begins.
        new HullPlan(17f, -16f, 6f, 2f, 1.4f)
        {
            Side = Finish.Plain(0.34f, 0.39f, 0.42f), Planks = Finish.Plain(0.25f, 0.27f, 0.28f, 0.8f), Sheer = 1.2f, SternWidth = 0.9f, Rake = 3f, Rust = 0.3f,
        }.Build(m, 20);
        m.House(Finish.Plain(0.48f, 0.52f, 0.54f), 0, 2, -1, 1.9f, 2.2f, 4, 1, 0.6f, 0.3f);
        m.House(Finish.Plain(0.48f, 0.52f, 0.54f), 0, 4.2f, -0.6f, 1.4f, 1.2f, 1.8f, 1, 0.5f, 0.3f);
        m.Mast(-2, 5.4f, 4);
        m.In(Shipyard.Orange).Box(0, 2.4f, -12, 1.2f, 0.35f, 2f);
    }, Turrets.Get("light").At(new(0, 2.2f, 8.5f), 0, "Turret1"), Model.Point("Stern", new(0, 0.3f, -16))));
}
