using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Guns and launchers that turn. Below each hang a sight that rises and falls, and in it a barrel with its muzzle.</summary>
public static class Turrets
{
    /// <summary>Names of guns on a deck begin so.</summary>
    public const string Mounted = "Turret";

    public const string Sight = "Sight", Barrel = "Barrel", Muzzle = "Muzzle";

    static readonly Finish Armour = Finish.Plain(0.42f, 0.46f, 0.50f);

    public static Model Get(string name) => name switch
    {
        "heavy" => Heavy,
        "light" => Light,
        "launcher" => Launcher,
        _ => Gun,
    };

    public static Model Gun => Kit.Once("turret gun", () => Make("Gun", 2.2f, 7.5f, 0.24f, 1));

    public static Model Light => Kit.Once("turret light", () => Make("LightGun", 1f, 3.2f, 0.09f, 2));

    public static Model Heavy => Kit.Once("turret heavy", () => Make("HeavyGun", 5f, 16f, 0.5f, 3));

    public static Model Launcher => Kit.Once("turret launcher", () => Kit.Make("Launcher", 2f, m =>
    {
        m.In(Armour).Pillar(0, 0, 0, 1.2f, 1.5f, 1.2f, 14);
        m.Box(0, 1.8f, 0, 0.5f, 0.8f, 0.6f);
    }, new Model(Sight) { Position = new(0, 2.4f, 0), Parts = [Tubes()] }));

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
