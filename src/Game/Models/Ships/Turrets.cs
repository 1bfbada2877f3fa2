using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Guns and launchers that turn. Below each hang a sight that rises and falls, and in it a barrel with its muzzle.</summary>
public static class Turrets
{
    /// <summary>Names of guns on a deck begin so.</summary>
    public const string Mounted = "Turret";

    public const string Sight = "Sight", Barrel = "Barrel", Muzzle = "Muzzle";

    static readonly Finish Armour = Finish.Plain(0.42f, 0.46f, 0.50f), Paint = Finish.Plain(0.33f, 0.37f, 0.38f), Steel = Finish.Plain(0.20f, 0.22f, 0.24f, 0.4f),
        Bag = Finish.Plain(0.44f, 0.40f, 0.32f, 0.9f), Red = Finish.Plain(0.50f, 0.12f, 0.08f);

    /// <summary>What stands on ships, by the names that the rules use.</summary>
    public static Model Get(string name) => Kit.Once("naval " + name, () => name switch
    {
        "heavy" => Naval("Heavy", 5f, 17f, 0.5f, 3),
        "light" => Naval("Light", 2.1f, 6f, 0.16f, 2),
        "launcher" => Box(),
        _ => Naval("Gun", 3.1f, 11f, 0.32f, 1),
    });

    /// <summary>The guns of a ship that has not been armed.</summary>
    public static IEnumerable<Model> On(ShipPlan plan) =>
        plan.Mounts.Select((mount, i) => Get(mount.Gun).At(new(mount.X, mount.Y, mount.Z), mount.Heading, $"{Mounted}{i + 1}"));

    public static Model Gun => Kit.Once("turret gun", () => Make("Gun", 2.2f, 7.5f, 0.24f, 1));

    public static Model Light => Kit.Once("turret light", () => Make("LightGun", 1f, 3.2f, 0.09f, 2));

    public static Model Heavy => Kit.Once("turret heavy", () => Make("HeavyGun", 5f, 16f, 0.5f, 3));

    public static Model Launcher => Kit.Once("turret launcher", () => Kit.Make("Launcher", 2f, m =>
    {
        m.In(Armour).Pillar(0, 0, 0, 1.2f, 1.5f, 1.2f, 14);
        m.Box(0, 1.8f, 0, 0.5f, 0.8f, 0.6f);
    }, new Model(Sight) { Position = new(0, 2.4f, 0), Parts = [Tubes()] }));

    /// <summary>Armour with a sloping face, ears that measure distance, and barrels in bags.</summary>
    static Model Naval(string name, float size, float length, float calibre, int barrels)
    {
        Model barrel = Kit.Make(Barrel, size, m =>
        {
            for (int i = 0; i < barrels; i++)
            {
                float x = (i - (barrels - 1) / 2f) * size * 0.5f;
                m.In(Bag).Post(new(x, 0, size * 0.1f), new(x, 0, size * 0.55f), calibre * 2f, calibre * 1.5f, 8);
                m.In(Steel).Post(new(x, 0, 0), new(x, 0, length), calibre * 1.25f, calibre * 0.9f, 8);
                m.Post(new(x, 0, length - calibre * 2f), new(x, 0, length + 0.05f), calibre * 1.2f, calibre * 1.2f, 8);
                m.In(Finish.Throat).Disc(new(x, 0, length + 0.07f), Vector3.UnitZ, calibre * 0.8f, 8);
            }
        }, Model.Point(Muzzle, new(0, 0, length)));
        return Kit.Make(name, size, m =>
        {
            m.In(Armour).Pillar(0, -0.3f, 0, 0.5f + size * 0.1f, size * 0.95f, size * 0.95f, 18);
            m.In(Paint).Box(0, size * 0.5f, -size * 0.2f, size * 0.98f, size * 0.42f, size * 1.15f, 0.84f, 0.74f);
            m.In(Armour).Box(0, size * 0.95f, -size * 0.3f, size * 0.62f, size * 0.05f, size * 0.6f);
            m.Box(0, size * 0.72f, -size * 0.8f, size * 1.16f, size * 0.13f, size * 0.14f);
            m.In(Finish.Throat).Box(size * 0.45f, size * 1.02f, 0f, size * 0.14f, size * 0.05f, size * 0.14f);
        }, new Model(Sight) { Position = new(0, size * 0.5f, size * 0.6f), Parts = [barrel] });
    }

    /// <summary>Eight cells that tilt together.</summary>
    static Model Box()
    {
        Model cells = Kit.Make(Barrel, 3f, m =>
        {
            m.In(Paint).Box(0, 0.9f, 0, 2.5f, 1.5f, 2.9f);
            for (int i = 0; i < 8; i++)
            {
                var lid = new Vector3((i % 4 - 1.5f) * 1.15f, 0.9f + (i / 4 - 0.5f) * 1.3f, 2.93f);
                m.In(Red).Face(lid + new Vector3(-0.48f, -0.55f, 0), lid + new Vector3(0.48f, -0.55f, 0), lid + new Vector3(0.48f, 0.55f, 0), lid + new Vector3(-0.48f, 0.55f, 0), Vector3.Zero);
            }
        }, Model.Point(Muzzle, new(0, 0.9f, 3.2f)));
        return Kit.Make("Launcher", 3f, m =>
        {
            m.In(Armour).Pillar(0, -0.3f, 0, 1.2f, 2.6f, 2.3f, 16);
            m.Box(-2f, 2f, 0, 0.35f, 1.5f, 1.1f, 1f, 0.5f);
            m.Box(2f, 2f, 0, 0.35f, 1.5f, 1.1f, 1f, 0.5f);
        }, new Model(Sight) { Position = new(0, 2.6f, 0), Parts = [cells] });
    }

    static Model Make(string name, float size, float length, float calibre, int barrels)
    {
        Model barrel = Kit.Make(Barrel, size, m =>
        {
            m.In(Finish.Plain(0.30f, 0.33f, 0.36f, 0.4f));
            for (int i = 0; i < barrels; i++)
                m.Post(new((i - (barrels - 1) / 2f) * size * 0.42f, 0, 0), new((i - (barrels - 1) / 2f) * size * 0.42f, 0, length), calibre * 1.2f, calibre, 8);
        }, Model.Point(Muzzle, new(0, 0, length)));
        return Kit.Make(name, size, m => m.In(Armour).Box(0, size * 0.45f, -size * 0.1f, size * 0.95f, size * 0.5f, size * 1.25f, 0.72f, 0.62f),
            new Model(Sight) { Position = new(0, size * 0.5f, size * 0.6f), Parts = [barrel] });
    }

    static Model Tubes() => Kit.Make(Barrel, 1.5f, m =>
    {
        foreach (var (x, y) in new[] { (-0.75f, 0f), (0.75f, 0f), (-0.75f, 0.9f), (0.75f, 0.9f) })
        {
            m.In(Finish.Plain(0.40f, 0.45f, 0.42f)).Post(new(x, y, -2f), new(x, y, 2.2f), 0.4f, 0.4f, 10);
            m.In(Finish.Throat).Disc(new(x, y, 2.21f), Vector3.UnitZ, 0.32f, 10);
        }
    }, Model.Point(Muzzle, new(0, 0.45f, 2.4f)));
}
