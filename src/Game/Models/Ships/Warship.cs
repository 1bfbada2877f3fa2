/*
 * Builds the enemy flagship in one coordinate system, with x across the ship, y up and z towards
 * the bow. Build lays down the hull, then sets houses, funnels, masts and barbettes on it at
 * literal positions. The turrets are separate parts that come from ShipPlans.Warship, so moving
 * one there does not move a barbette here.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Flagship of the enemy. Its turrets can be destroyed one by one.</summary>
static class Warship
{
    static readonly Finish side = Finish.Plain(0.25f, 0.29f, 0.32f), house = Finish.Plain(0.38f, 0.41f, 0.42f), fresh = Finish.Plain(0.30f, 0.36f, 0.36f);

    /// <summary>
    /// Static fields are initialised in the order of the text, so this must stay below side, which
    /// it reads.
    /// </summary>
    static readonly HullPlan hull = new(112f, -108f, 32f, 10f, 8f) { Side = side, Rust = 0.8f, Sheer = 5f, SternWidth = 0.66f };

    public static Model Build() => Kit.Make("Warship", 3f, m =>
    {
        hull.Build(m);
        // Each tier starts where the one below ends: 10 + 6 = 16, then 21, 26, 31, and 35 for the
        // pillar. A new height shifts what stands above it.
        m.House(house, 0, 10, 4, 10.5f, 6, 28, 2, 0.9f);
        m.House(fresh, 0, 16, 10, 8.5f, 5, 19, 1, 0.9f);
        m.House(house, 0, 21, 16, 7.5f, 5, 9, 1, 1.1f, 0.5f);
        m.House(fresh, 0, 26, 15, 5.4f, 5, 7, 1, 1f);
        m.House(house, 0, 31, 14, 4.2f, 4, 4.5f, 1, 1.2f, 0.6f);
        m.In(house).Box(0, 27.6f, 20, 12f, 0.5f, 2.4f); // sides of the bridge
        m.Pillar(0, 35, 14, 3.5f, 2.6f, 2.2f, 14);
        m.In(Shipyard.Dark).Box(0, 37.4f, 14, 5.4f, 0.7f, 0.9f); // range finder
        m.Funnel(0, 21, -4, 16, 4, 5.2f, side, Shipyard.Yellow);
        m.House(house, 0, 10, -34, 9f, 6, 17, 2, 0.9f);
        m.House(fresh, 0, 16, -30, 7f, 4.9f, 13, 1, 0.9f);
        m.Funnel(0, 20.9f, -33, 11, 3.2f, 4, side, Shipyard.Yellow);
        // Half its height is 7, so it reaches from 21 to 35, where the mast begins.
        m.In(house).Box(0, 28, 7.6f, 1.6f, 7, 2.4f); // carries the mast behind the bridge
        m.Mast(9, 35, 20);
        m.Mast(-40, 20, 22);
        m.Barbette(house, 0, 10, 52, 3.5f, 5.4f);
        m.Barbette(house, 0, 10, 78, 0.6f, 5.4f);
        m.Barbette(house, 0, 10, -58, 2.5f, 5.4f);
        for (int x = -1; x <= 1; x += 2)
        {
            m.Barbette(house, x * 12, 10, 28, 1f, 3.2f);
            m.Boat(x * 11.5f, 14.5f, 2);
            m.Boat(x * 11.5f, 14.5f, -10);
            m.In(house).Box(x * 13f, 11f, -20, 1.2f, 1f, 4f);
            m.In(side).Post(new(x * 7, 12.6f, 96), new(x * 5.5f, 15.8f, 101), 0.5f, 0.4f, 8); // capstans and chains
            m.Box(x * 4, 12.4f, 92, 0.35f, 0.25f, 8);
        }
        // landing pad with a hand-painted mark
        m.In(Finish.Plain(0.17f, 0.19f, 0.2f, 0.9f)).Box(0, 10.1f, -86, 9.5f, 0.15f, 15);
        // At 10.3 the mark rises above the pad, whose top is at 10.25.
        m.In(Shipyard.Yellow).Box(0, 10.3f, -86, 0.7f, 0.06f, 6);
        for (int x = -1; x <= 1; x += 2)
            m.Box(x * 4, 10.3f, -86, 0.7f, 0.06f, 6);
        m.Post(new(0, 10, -105), new(0, 17, -107), 0.15f, 0.08f, 6);
        m.In(Finish.Plain(0.55f, 0.1f, 0.08f)).Box(0, 15.4f, -109, 0.05f, 1.2f, 2.2f); // the flag
    },
    [
        .. Turrets.On(ShipPlans.Warship), Model.Point("Funnel", new(0, 37, -6)), Model.Point("Stern", new(0, 0.5f, -108)),
    ]);
}
