/*
 * Builds turrets as nested models: a base that turns, a Sight within it at the height of the
 * pivot, and within that a Barrel part that carries the Muzzle point. Whatever must rise with the
 * weapon belongs in the Barrel part, and the rest in the base. Get chooses ship weapons by name
 * and gives a single gun for an unknown one, and On places them on a ship's mounts as Turret1,
 * Turret2 and so on. Twin, Flak and Rails are separate properties that Get does not reach.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Guns and launchers that turn. Below each is a sight, which moves up and down and contains a barrel with its muzzle.</summary>
public static class Turrets
{
    /// <summary>Beginning of the names of guns on a deck.</summary>
    public const string Mounted = "Turret";

    /// <summary>
    /// These names form the chain from base to muzzle. Launchers use Barrel for their rails or
    /// cells too, and the submarine's periscope uses the same constants, so a changed name reaches
    /// all of them.
    /// </summary>
    public const string Sight = "Sight", Barrel = "Barrel", Muzzle = "Muzzle";

    static readonly Finish armour = Finish.Plain(0.42f, 0.46f, 0.50f), paint = Finish.Plain(0.33f, 0.37f, 0.38f),
        steel = new(new(0.30f, 0.32f, 0.34f), new Surface(0.55f, 0.4f)),
        bag = Finish.Plain(0.44f, 0.40f, 0.32f, 0.9f), red = Finish.Plain(0.50f, 0.12f, 0.08f), olive = Finish.Plain(0.27f, 0.29f, 0.18f, 0.75f),
        white = Finish.Plain(0.68f, 0.68f, 0.64f), nose = Finish.Plain(0.24f, 0.26f, 0.27f, 0.45f);

    /// <summary>Finds a gun or launcher by the name that the rules use.</summary>
    public static Model Get(string name) => Kit.Once("naval " + name, () => name switch
    {
        "heavy" => Naval("Heavy", 5f, 17f, 0.5f, 3),
        "light" => Naval("Light", 2.1f, 6f, 0.16f, 2),
        "launcher" => Cells(),
        _ => Naval("Gun", 3.1f, 11f, 0.32f, 1),
    });

    /// <summary>Guns in a ship's model, as long as the rules have not armed the ship.</summary>
    public static IEnumerable<Model> On(ShipPlan plan) =>
        plan.Mounts.Select((mount, i) => Get(mount.Gun).At(new(mount.X, mount.Y, mount.Z), mount.Heading, $"{Mounted}{i + 1}"));

    /// <summary>Low turret with two long barrels.</summary>
    public static Model Twin => Kit.Once("turret twin", () => Kit.Machine("Twin", 2.5f, m =>
    {
        // The ring starts 0.3 below the origin, so no gap shows where the turret meets an uneven
        // surface.
        m.In(olive).Pillar(0, -0.3f, 0, 0.6f, 2.3f, 2.2f, 24);
        // sloping plates, a step to the roof, and a basket behind
        m.Box(0, 0.86f, -0.3f, 2.3f, 0.56f, 2.9f, 0.92f, 0.94f);
        // The upper plate starts at 1.4 and the lower one ends at 1.42, an overlap that closes the
        // seam.
        m.Box(0, 1.7f, -0.45f, 2.1f, 0.3f, 2.6f, 0.74f, 0.72f);
        m.In(steel).Box(0, 1.15f, 2.5f, 1.5f, 0.5f, 0.3f, 0.94f, 0.8f);
        m.Hatch(olive, 0.95f, 1.95f, -0.7f, 0.52f);
        m.Hatch(olive, -0.85f, 1.95f, -1f, 0.44f);
        m.In(red).Box(-2.24f, 1f, -0.6f, 0.05f, 0.28f, 0.7f);
        // What follows is small detail for near views. Anything that shapes the outline from afar
        // must be added before this return.
        if (!m.Near())
            return;
        m.OnBothSides(() =>
        {
            m.Locker(olive, 1.3f, 1.1f, -3.5f, 0.75f, 0.42f, 0.36f);
            for (int i = 0; i < 3; i++)
                m.In(steel).Tube(new(2.1f, 1.5f, 0.7f + i * 0.36f), new(2.5f, 1.86f, 0.9f + i * 0.36f), 0.14f, 0.11f, 0.3f, 10);
        });
        m.Roll(new(-1.2f, 1.72f, -3.4f), new(1.2f, 1.72f, -3.4f), 0.22f);
        m.Aerial(-1.6f, 1.9f, -2f, 3.6f);
        m.In(steel).Box(0.1f, 2.1f, 0.75f, 0.24f, 0.16f, 0.22f);
        // The glass reaches 0.03 in front of its housing, which ends at 0.97, so it isn't
        // swallowed by it.
        m.In(Shipyard.Glass).Box(0.1f, 2.12f, 0.98f, 0.17f, 0.1f, 0.02f);
        m.Number("17", 1f, 2.24f, 0.8f, 0f, 0.5f);
    }, new Model(Sight) { Position = new(0, 1.2f, 1.5f), Parts = [Barrels(2, 1f, 9f, 0.26f, 0f)] }));

    /// <summary>Gun with four thin barrels and a shield.</summary>
    public static Model Flak => Kit.Once("turret flak", () => Kit.Machine("Flak", 2.5f, m =>
    {
        // The two pillars stack: the first ends at 0.35, where the second begins.
        m.In(olive).Pillar(0, 0, 0, 0.35f, 2f, 1.9f, 24);
        m.Pillar(0, 0.35f, 0, 0.85f, 1.6f, 1.2f, 20);
        m.OnBothSides(() =>
        {
            m.In(olive).Box(1.75f, 2f, 0, 0.16f, 1f, 1.2f, 1f, 0.5f);
            // The bearing lies at 2.5, the same height as the Sight below, so the guns seem to
            // turn about it. Change both together.
            m.In(steel).Post(new(1.6f, 2.5f, 0), new(2.1f, 2.5f, 0), 0.34f, 0.3f, 16);
            // seat of the gunner beside the breeches, with a handwheel
            m.In(steel).Post(new(2.2f, 1.1f, -1f), new(2.2f, 1.9f, -1.1f), 0.07f, 0.07f, 8);
            m.In(Finish.Rubber).Box(2.2f, 1.95f, -1.15f, 0.34f, 0.07f, 0.34f);
            m.Box(2.2f, 2.35f, -1.52f, 0.32f, 0.34f, 0.06f);
            // This leaves the inner function alone. Parts added after the OnBothSides call would
            // still be built at a distance.
            if (!m.Near())
                return;
            m.In(steel).Post(new(2.2f, 2.2f, -0.3f), new(2.2f, 2.3f, -0.14f), 0.05f, 0.05f, 8);
            // A post only 0.05 long with a radius of 0.3 makes a flat disc, the handwheel, tilted
            // along the line between its two ends.
            m.Post(new(2.2f, 2.18f, -0.34f), new(2.2f, 2.21f, -0.3f), 0.3f, 0.3f, 16);
            m.Box(2.2f, 0.85f, -0.5f, 0.4f, 0.05f, 0.9f);
        });
    }, new Model(Sight) { Position = new(0, 2.5f, 0), Parts = [Barrels(4, 0.62f, 6.2f, 0.13f, 1.5f)] }));

    /// <summary>Launcher with four missiles on rails.</summary>
    public static Model Rails => Kit.Once("turret rails", () =>
    {
        // The rails are built first, as the part that rises, so the missiles tilt with them. One
        // Muzzle point in the middle, just ahead of the noses at 3.95, serves all four.
        Model rails = Kit.Machine(Barrel, 2.5f, m =>
        {
            m.In(olive).Box(0, -0.05f, 0, 2.1f, 0.14f, 2.6f);
            m.Box(0, 0.95f, -0.4f, 0.14f, 0.95f, 1.4f);
            // The remainder by 2 picks the side and the whole-number division picks the row: i = 3
            // gives x = 1.2 and y = 1.85.
            for (int i = 0; i < 4; i++)
                Loaded(m, (i % 2 - 0.5f) * 2.4f, 0.7f + i / 2 * 1.15f);
            if (!m.Near())
                return;
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
                m.In(Finish.Throat).Hose(new(side * 0.2f, 0.2f, -2.2f), new(side * 0.5f, 1.5f, -1.6f), new(side * 0.3f, 0, -0.3f), 0.06f, 10);
        }, Model.Point(Muzzle, new(0, 0.9f, 4)));
        return Kit.Machine("Rails", 2.5f, m =>
        {
            m.In(olive).Pillar(0, 0, 0, 0.4f, 1.95f, 1.9f, 24);
            m.Pillar(0, 0.4f, 0, 1f, 1.6f, 1.3f, 20);
            m.Box(0, 1.75f, 0, 0.95f, 0.6f, 0.9f, 0.9f, 0.7f);
            m.OnBothSides(() =>
            {
                m.In(steel).Post(new(0.9f, 2.3f, 0), new(1.3f, 2.3f, 0), 0.42f, 0.4f, 16);
                // cylinder that lifts the rails
                m.Post(new(0.7f, 1.2f, 1f), new(0.7f, 2.1f, 1.7f), 0.17f, 0.17f, 12);
                // The rod starts slightly inside the end of the cylinder, so that no gap shows
                // between them.
                m.In(Finish.Steel).Post(new(0.7f, 2.05f, 1.66f), new(0.7f, 2.5f, 2f), 0.09f, 0.09f, 10);
            });
            m.Locker(olive, 1.5f, 0.8f, -1.5f, 0.5f, 0.45f, 0.4f);
        }, new Model(Sight) { Position = new(0, 2.5f, 0), Parts = [rails] });
    });

    /// <summary>Missile on its rail.</summary>
    static void Loaded(MeshBuilder m, float x, float y)
    {
        // The rail's top lies 0.36 below the axis of the missile, whose radius is 0.34, so the two
        // nearly touch.
        m.In(steel).Box(x, y - 0.46f, -0.2f, 0.12f, 0.1f, 3f);
        m.In(white).Loft([Ring.Round(3f, x, y, 0.34f), Ring.Round(-3f, x, y, 0.34f)], 1, 16);
        // The nose ends with a radius of 0.345, a little more than the body's 0.34, which covers
        // the joint. The red band stands out in the same way.
        m.In(nose).Loft([Ring.Round(3.95f, x, y, 0.03f), Ring.Round(3.6f, x, y, 0.2f), Ring.Round(3f, x, y, 0.345f)], 5, 16);
        m.In(steel).Tube(new(x, y, -2.98f), new(x, y, -3.3f), 0.3f, 0.22f, 0.4f, 14);
        m.In(red).Loft([Ring.Round(2.5f, x, y, 0.35f), Ring.Round(2.3f, x, y, 0.35f)], 1, 16);
        // The half step puts the fins at 45, 135, 225 and 315 degrees. A tip at 0.78 then reaches
        // about 0.55 up or down, so the fins of two rows 1.15 apart just clear each other; upright
        // fins would overlap.
        for (int i = 0; i < 4; i++)
        {
            (float sin, float cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 4f);
            Vector3 outward = new(cos, sin, 0f), middle = new(x, y, 0f);
            Vector3 At(float away, float z) => middle + outward * away + Vector3.UnitZ * z;
            m.In(white).Foil([new(At(0.3f, -2f), At(0.3f, -3f), 0.05f), new(At(0.78f, -2.5f), At(0.78f, -3f), 0.03f)], new(-sin, cos, 0f), 2);
            if (m.Near())
                m.Foil([new(At(0.3f, 1.2f), At(0.3f, 0.4f), 0.05f), new(At(0.62f, 0.8f), At(0.62f, 0.4f), 0.03f)], new(-sin, cos, 0f), 2);
        }
    }

    /// <summary>Barrels side by side, with a shield if its size is given.</summary>
    static Model Barrels(int count, float apart, float length, float calibre, float shield) => Kit.Machine(Barrel, 2.5f, m =>
    {
        // Shield is half the width of the plate, and zero means no shield.
        if (shield > 0f)
        {
            m.In(olive).Box(0, 0.1f, 0.8f, shield, 1.1f, 0.06f, 0.8f);
            m.In(steel).Box(0, 0, 0.1f, shield * 0.7f, 0.3f, 0.66f);
            m.Box(0, 0.62f, 0.5f, 0.14f, 0.1f, 0.3f);
        }
        for (int i = 0; i < count; i++)
        {
            // Two barrels stand at plus and minus apart, so apart = 1 gives -1 and 1. Four barrels
            // stand apart from each other by that value: 0.62 gives -0.93, -0.31, 0.31 and 0.93.
            // The lower limit of 1 avoids a division by zero for a single barrel, which lands at
            // 0.
            float x = (i - (count - 1) / 2f) * apart * 2f / MathF.Max(count - 1f, 1f) * (count > 2 ? 1.5f : 1f);
            m.Barrel(steel, x, 0, -0.8f, length, calibre);
            if (shield > 0f && m.Near())
                m.In(olive).Box(x, 0.42f, -0.2f, 0.16f, 0.34f, 0.3f);
        }
    }, Model.Point(Muzzle, new(0, 0, length)));

    /// <summary>Armoured turret with a sloping front, range finders on both sides, and covers at the barrels.</summary>
    static Model Naval(string name, float size, float length, float calibre, int barrels)
    {
        // All barrels share one part and one Muzzle on the centre line, so they rise together.
        // They are half of size apart: the heavy turret has them at -2.5, 0 and 2.5.
        Model barrel = Kit.Machine(Barrel, size, m =>
        {
            for (int i = 0; i < barrels; i++)
            {
                float x = (i - (barrels - 1) / 2f) * size * 0.5f;
                m.In(bag).Post(new(x, 0, size * 0.1f), new(x, 0, size * 0.55f), calibre * 2f, calibre * 1.5f, 8);
                m.Barrel(steel, x, 0, 0, length, calibre);
            }
        }, Model.Point(Muzzle, new(0, 0, length)));
        return Kit.Machine(name, size, m =>
        {
            // Size scales nearly the whole turret, but the base has a fixed share too. For the
            // heavy one it ends at 0.7, above the housing's lower edge at 0.4, so the two overlap.
            m.In(armour).Pillar(0, -0.3f, 0, 0.5f + size * 0.1f, size * 0.95f, size * 0.95f, 18);
            m.In(paint).Box(0, size * 0.5f, -size * 0.2f, size * 0.98f, size * 0.42f, size * 1.15f, 0.84f, 0.74f);
            m.In(armour).Box(0, size * 0.95f, -size * 0.3f, size * 0.62f, size * 0.05f, size * 0.6f);
            // The range finder is wider than the housing, 1.16 against 0.98 of size, so its ends
            // stick out on both sides.
            m.Box(0, size * 0.72f, -size * 0.8f, size * 1.16f, size * 0.13f, size * 0.14f);
            m.Hatch(armour, size * 0.45f, size * 0.98f, -size * 0.1f, size * 0.15f);
            m.Ladder(new(0, 0.2f, -size * 1.3f), size * 0.7f, new(0.3f, 0, 0));
        }, new Model(Sight) { Position = new(0, size * 0.5f, size * 0.6f), Parts = [barrel] });
    }

    /// <summary>Launcher with eight cells that are raised together.</summary>
    static Model Cells()
    {
        Model cells = Kit.Machine(Barrel, 3f, m =>
        {
            m.In(paint).Box(0, 0.9f, 0, 2.5f, 1.5f, 2.9f);
            for (int i = 0; i < 8; i++)
            {
                // Four columns and two rows: i = 6 gives x = 0.575 and y = 1.55. The lids lie 0.03
                // in front of the box, which ends at 2.9, because faces in its plane would
                // flicker.
                var lid = new Vector3((i % 4 - 1.5f) * 1.15f, 0.9f + (i / 4 - 0.5f) * 1.3f, 2.93f);
                m.In(red).Face(lid + new Vector3(-0.48f, -0.55f, 0), lid + new Vector3(0.48f, -0.55f, 0), lid + new Vector3(0.48f, 0.55f, 0),
                    lid + new Vector3(-0.48f, 0.55f, 0), Vector3.Zero);
            }
        }, Model.Point(Muzzle, new(0, 0.9f, 3.2f)));
        return Kit.Machine("Launcher", 3f, m =>
        {
            // The base and the two side arms stay level, while the box of cells rises between them
            // about the Sight at 2.6.
            m.In(armour).Pillar(0, -0.3f, 0, 1.2f, 2.6f, 2.3f, 16);
            m.Box(-2f, 2f, 0, 0.35f, 1.5f, 1.1f, 1f, 0.5f);
            m.Box(2f, 2f, 0, 0.35f, 1.5f, 1.1f, 1f, 0.5f);
        }, new Model(Sight) { Position = new(0, 2.6f, 0), Parts = [cells] });
    }
}
