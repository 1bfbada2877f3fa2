/*
 * Builds a frigate: Build hands Kit.Make a function that lays down the hull and stacks deckhouses,
 * funnel, masts and gun bases on it, followed by the guns and named points. The guns come from
 * ShipPlans.Frigate through Turrets.On, while their bases are placed here by hand, so a mount that
 * moves in the plan needs its barbette moved as well.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Frigate with a length of 130 metres and five guns.</summary>
static class Frigate
{
    static readonly Finish side = Finish.Plain(0.31f, 0.36f, 0.37f), house = Finish.Plain(0.43f, 0.46f, 0.45f), fresh = Finish.Plain(0.36f, 0.42f, 0.42f),
        deck = Finish.Plain(0.22f, 0.25f, 0.25f, 0.85f);

    /// <summary>
    /// Reads side and deck, so it must stay below them: static fields are set in the order in which
    /// they are written.
    /// </summary>
    static readonly HullPlan hull = new(68f, -63f, 17.4f, 6.4f, 5f) { Side = side, Planks = deck, Rust = 0.9f, Sheer = 4f, SternWidth = 0.76f, Rake = 7f };

    public static Model Build() => Kit.Make("Frigate", 2.4f, m =>
    {
        hull.Build(m);
        m.House(house, 0, 6.4f, 18, 6.6f, 4, 14, 1, 0.8f);
        m.House(fresh, 0, 10.4f, 19, 5.4f, 3.6f, 10, 1, 0.8f);
        m.House(house, 0, 14, 21, 4.8f, 3.2f, 6, 1, 1f, 0.55f);
        m.In(fresh).Box(0, 14.6f, 24, 7.2f, 0.35f, 1.6f);
        m.In(house).Pillar(0, 17.2f, 18, 2.4f, 1.6f, 1.3f, 12);
        m.In(Finish.White).Dome(0, 19.6f, 18, 1.9f, 1.9f, 14);
        m.House(house, 0, 6.4f, -14, 5.6f, 4.4f, 12, 1, 0.8f);
        m.House(house, 0, 6.4f, -38, 5.4f, 4.8f, 8, 1, 0.8f);
        m.Funnel(0, 10.6f, -8, 10, 2.6f, 3.4f, side, Shipyard.Yellow);
        m.Mast(12, 14, 16);
        m.Mast(-20, 10.6f, 15);
        // A barbette starts one metre below the height given, so this one runs from 5.6 to 7.4,
        // just above the deck, which has risen to about 7.25 here.
        m.Barbette(house, 0, 6.6f, 44, 0.8f, 3.4f);
        m.Barbette(house, 0, 6.2f, -50, 0.2f, 3.4f);
        for (int x = -1; x <= 1; x += 2)
        {
            m.Barbette(house, x * 6, 6.4f, 0, 2.6f, 2.4f);
            m.Boat(x * 6.9f, 9.2f, -16);
            m.In(side).Post(new(x * 3.4f, 8.2f, 56), new(x * 2.6f, 10f, 60), 0.3f, 0.25f, 6);
            for (int i = 0; i < 3; i++)
                m.In(Shipyard.Orange).Pillar(x * 7.2f, 6.8f, -24 - i * 1.6f, 1.1f, 0.55f, 0.55f, 8);
        }
        m.In(Finish.Plain(0.55f, 0.1f, 0.08f)).Box(0, 10.6f, -63.4f, 0.05f, 0.9f, 1.6f);
        m.In(house).Pillar(0, 6.2f, -62, 5.2f, 0.1f);
    }, [.. Turrets.On(ShipPlans.Frigate), Model.Point("Funnel", new(0, 20, -9)), Model.Point("Stern", new(0, 0.4f, -63))]);
}
