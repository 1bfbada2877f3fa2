using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Guns and launchers that turn. Below each hang a sight that rises and falls, and in it a barrel with its muzzle.</summary>
public static class Turrets
{
    /// <summary>Names of guns on a deck begin so.</summary>
    public const string Mounted = "Turret";

    public const string Sight = "Sight", Barrel = "Barrel", Muzzle = "Muzzle";

    static readonly Finish armour = Finish.Plain(0.42f, 0.46f, 0.50f), paint = Finish.Plain(0.33f, 0.37f, 0.38f),
    steel = Finish.Plain(0.20f, 0.22f, 0.24f, 0.4f),
        bag = Finish.Plain(0.44f, 0.40f, 0.32f, 0.9f), red = Finish.Plain(0.50f, 0.12f, 0.08f), olive = Finish.Plain(0.27f, 0.29f, 0.18f, 0.75f),
        white = Finish.Plain(0.80f, 0.80f, 0.76f);

    /// <summary>What stands on ships, by the names that the rules use.</summary>
    public static Model Get(string name) => Kit.Once("naval " + name, () => name switch
    {
        "heavy" => Naval("Heavy", 5f, 17f, 0.5f, 3),
        "light" => Naval("Light", 2.1f, 6f, 0.16f, 2),
        "launcher" => Cells(),
        _ => Naval("Gun", 3.1f, 11f, 0.32f, 1),
    });

    /// <summary>The guns of a ship that has not been armed.</summary>
    public static IEnumerable<Model> On(ShipPlan plan) =>
        plan.Mounts.Select((mount, i) => Get(mount.Gun).At(new(mount.X, mount.Y, mount.Z), mount.Heading, $"{Mounted}{i + 1}"));

    /// <summary>Two long barrels in a low turret.</summary>
    public static Model Twin => Kit.Once("turret twin", () => Kit.Make("Twin", 2.5f, m =>
    {
        m.In(olive).Pillar(0, -0.3f, 0, 0.6f, 2.3f, 2.3f, 18);
        m.Box(0, 1.1f, -0.4f, 2.3f, 0.9f, 3f, 0.78f, 0.66f);
        m.In(steel).Box(1.1f, 2.1f, -0.9f, 0.5f, 0.14f, 0.5f);
        m.In(red).Box(-2.15f, 1.1f, -0.6f, 0.05f, 0.35f, 0.9f);
    }, new Model(Sight) { Position = new(0, 1.2f, 1.5f), Parts = [Barrels(2, 1f, 9f, 0.26f, 0f)] }));

    /// <summary>Four thin barrels behind a shield.</summary>
    public static Model Flak => Kit.Once("turret flak", () => Kit.Make("Flak", 2.5f, m =>
    {
        m.In(olive).Pillar(0, 0, 0, 1.2f, 1.9f, 1.5f, 16);
        m.Box(-1.7f, 2f, 0, 0.25f, 1f, 1.2f, 1f, 0.6f);
        m.Box(1.7f, 2f, 0, 0.25f, 1f, 1.2f, 1f, 0.6f);
    }, new Model(Sight) { Position = new(0, 2.5f, 0), Parts = [Barrels(4, 0.62f, 6.2f, 0.13f, 1.5f)] }));

    /// <summary>Four missiles on rails that tilt.</summary>
    public static Model Rails => Kit.Once("turret rails", () =>
    {
        Model rails = Kit.Make(Barrel, 2.5f, m =>
        {
            m.In(olive).Box(0, 0, 0, 2.1f, 0.25f, 2.6f);
            for (int i = 0; i < 4; i++)
            {
                float x = (i % 2 - 0.5f) * 2.4f, y = 0.7f + i / 2 * 1.15f;
                m.In(steel).Box(x, y - 0.5f, -0.2f, 0.1f, 0.12f, 3f);
                m.In(white).Loft([Ring.Round(3.9f, x, y, 0.03f), Ring.Round(3f, x, y, 0.34f), Ring.Round(-3f, x, y, 0.36f), Ring.Round(-3.3f, x, y, 0.24f)], 8,
                    10);
                m.In(red).Loft([Ring.Round(2.7f, x, y, 0.385f), Ring.Round(2.2f, x, y, 0.39f)], 1, 10);
                m.Box(x, y, -2.7f, 0.85f, 0.05f, 0.45f, 0.6f, 0.6f);
            }
            m.In(steel).Box(0, 1f, -0.4f, 0.16f, 1f, 1.2f);
        }, Model.Point(Muzzle, new(0, 0.9f, 4)));
        return Kit.Make("Rails", 2.5f, m =>
        {
            m.In(olive).Pillar(0, 0, 0, 1.4f, 1.8f, 1.4f, 16);
            m.Box(0, 1.8f, 0, 1f, 0.6f, 0.9f);
        }, new Model(Sight) { Position = new(0, 2.5f, 0), Parts = [rails] });
    });

    /// <summary>Barrels side by side, some with a shield.</summary>
    static Model Barrels(int count, float apart, float length, float calibre, float shield) => Kit.Make(Barrel, 2.5f, m =>
    {
        if (shield > 0f)
            m.In(olive).Box(0, 0.1f, 0.8f, shield, 1.1f, 0.1f, 0.8f);
        for (int i = 0; i < count; i++)
        {
            float x = (i - (count - 1) / 2f) * apart * 2f / MathF.Max(count - 1f, 1f) * (count > 2 ? 1.5f : 1f);
            m.In(steel).Post(new(x, 0, -0.8f), new(x, 0, length), calibre * 1.3f, calibre * 0.9f, 8);
            m.Post(new(x, 0, length - calibre * 3f), new(x, 0, length + 0.05f), calibre * 1.6f, calibre * 1.6f, 8);
            m.In(Finish.Throat).Disc(new(x, 0, length + 0.07f), Vector3.UnitZ, calibre, 8);
        }
    }, Model.Point(Muzzle, new(0, 0, length)));

    /// <summary>Armour with a sloping face, ears that measure distance, and barrels in bags.</summary>
    static Model Naval(string name, float size, float length, float calibre, int barrels)
    {
        Model barrel = Kit.Make(Barrel, size, m =>
        {
            for (int i = 0; i < barrels; i++)
            {
                float x = (i - (barrels - 1) / 2f) * size * 0.5f;
                m.In(bag).Post(new(x, 0, size * 0.1f), new(x, 0, size * 0.55f), calibre * 2f, calibre * 1.5f, 8);
                m.In(steel).Post(new(x, 0, 0), new(x, 0, length), calibre * 1.25f, calibre * 0.9f, 8);
                m.Post(new(x, 0, length - calibre * 2f), new(x, 0, length + 0.05f), calibre * 1.2f, calibre * 1.2f, 8);
                m.In(Finish.Throat).Disc(new(x, 0, length + 0.07f), Vector3.UnitZ, calibre * 0.8f, 8);
            }
        }, Model.Point(Muzzle, new(0, 0, length)));
        return Kit.Make(name, size, m =>
        {
            m.In(armour).Pillar(0, -0.3f, 0, 0.5f + size * 0.1f, size * 0.95f, size * 0.95f, 18);
            m.In(paint).Box(0, size * 0.5f, -size * 0.2f, size * 0.98f, size * 0.42f, size * 1.15f, 0.84f, 0.74f);
            m.In(armour).Box(0, size * 0.95f, -size * 0.3f, size * 0.62f, size * 0.05f, size * 0.6f);
            m.Box(0, size * 0.72f, -size * 0.8f, size * 1.16f, size * 0.13f, size * 0.14f);
            m.In(Finish.Throat).Box(size * 0.45f, size * 1.02f, 0f, size * 0.14f, size * 0.05f, size * 0.14f);
        }, new Model(Sight) { Position = new(0, size * 0.5f, size * 0.6f), Parts = [barrel] });
    }

    /// <summary>Eight cells that tilt together.</summary>
    static Model Cells()
    {
        Model cells = Kit.Make(Barrel, 3f, m =>
        {
            m.In(paint).Box(0, 0.9f, 0, 2.5f, 1.5f, 2.9f);
            for (int i = 0; i < 8; i++)
            {
                var lid = new Vector3((i % 4 - 1.5f) * 1.15f, 0.9f + (i / 4 - 0.5f) * 1.3f, 2.93f);
                m.In(red).Face(lid + new Vector3(-0.48f, -0.55f, 0), lid + new Vector3(0.48f, -0.55f, 0), lid + new Vector3(0.48f, 0.55f, 0),
                    lid + new Vector3(-0.48f, 0.55f, 0), Vector3.Zero);
            }
        }, Model.Point(Muzzle, new(0, 0.9f, 3.2f)));
        return Kit.Make("Launcher", 3f, m =>
        {
            m.In(armour).Pillar(0, -0.3f, 0, 1.2f, 2.6f, 2.3f, 16);
            m.Box(-2f, 2f, 0, 0.35f, 1.5f, 1.1f, 1f, 0.5f);
            m.Box(2f, 2f, 0, 0.35f, 1.5f, 1.1f, 1f, 0.5f);
        }, new Model(Sight) { Position = new(0, 2.6f, 0), Parts = [cells] });
    }
}
