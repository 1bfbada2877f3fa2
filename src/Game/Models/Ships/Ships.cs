using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Ships, by length and rows of boxes. The origin lies on the water line amidships.</summary>
public static class Ships
{
    static readonly Finish Hull = Finish.Plain(0.36f, 0.40f, 0.44f), House = Finish.Plain(0.46f, 0.50f, 0.54f), Deck = Finish.Plain(0.24f, 0.27f, 0.30f),
        Glass = Finish.Plain(0.06f, 0.07f, 0.08f, 0.2f), Red = Finish.Plain(0.55f, 0.10f, 0.08f), Hold = Finish.Plain(0.10f, 0.24f, 0.34f);

    public static Model Get(string name) => name switch
    {
        "frigate" => Frigate,
        "warship" => Warship,
        "patience" => Patience,
        _ => Cargo,
    };

    /// <summary>130 metres, with a gun before and one behind the house.</summary>
    public static Model Frigate => Kit.Once("frigate", () => Kit.Make("Frigate", 14f, m =>
    {
        m.In(Hull).Loft(
        [
            new(68f, 0, 4.4f, 0.1f, 5.6f, 5f, 3f), new(60f, 0, 4f, 3f, 5f, 6f, 4f), new(42f, 0, 3.6f, 7f, 4f, 6f, 6f), new(15f, 0, 3.2f, 8.6f, 3.4f, 6f, 8f),
            new(-30f, 0, 3f, 8.7f, 3.2f, 6f, 8f), new(-60f, 0, 3f, 7.8f, 3f, 6f, 8f), new(-63f, 0, 3f, 7.6f, 3f, 6f, 8f),
        ], 14, 14);
        m.Box(0, 4, -62.8f, 7.3f, 2.2f, 0.3f);
        m.In(House);
        m.Box(0, 10, 18, 7.2f, 4, 15, 0.86f, 0.9f); // bridge, three steps high
        m.Box(0, 16.5f, 20, 5.6f, 3, 8, 0.82f, 0.82f);
        m.Box(0, 21, 18, 3.2f, 2.2f, 4, 0.7f, 0.7f);
        m.Box(0, 9, -16, 6.4f, 3.4f, 12, 0.86f, 0.9f); // funnel and hangar
        m.Box(0, 14, -14, 3.6f, 2.6f, 5, 0.8f, 0.8f);
        m.Box(0, 15.5f, 3, 2.6f, 5.5f, 3.4f, 0.7f, 0.75f);
        m.Box(0, 8.4f, -38, 6.6f, 2.8f, 8, 0.9f, 0.95f);
        Mast(m, 15, 21, 14);
        Mast(m, -24, 10, 18);
        for (int side = -1; side <= 1; side += 2)
        {
            m.Box(side * 6.4f, 8, 0, 0.8f, 1.6f, 4); // boats
            m.Box(side * 5.2f, 13, 30, 0.9f, 1.2f, 1.2f);
        }
        m.In(Glass).Box(0, 17.6f, 27.2f, 4.9f, 0.6f, 0.5f);
        m.Box(0, 17, -14, 2.6f, 0.5f, 3.6f);
        m.In(Deck).Box(0, 6.3f, -54, 7.2f, 0.15f, 8);
        m.In(Red).Box(0, 16.5f, 12.2f, 5.8f, 0.5f, 0.4f);
    }, Turrets.Gun.At(new(0, 7.4f, 44), 0, "Turret1"), Turrets.Gun.At(new(0, 6.4f, -50), 180, "Turret2"),
        Turrets.Launcher.At(new(0, 11.2f, -38), 180, "Turret3"), Model.Point("Funnel", new(0, 18, -14)), Model.Point("Stern", new(0, 0.4f, -64))));

    public static Model PatrolBoat => Kit.Once("patrol boat", () => Kit.Make("PatrolBoat", 5f, m =>
    {
        m.In(Hull).Loft([new(17f, 0, 1.6f, 0.1f, 1.6f, 2f, 3f), new(12f, 0, 1.3f, 1.8f, 1.4f, 2.4f, 4f), new(3f, 0, 1f, 3f, 1.2f, 2.4f, 6f), new(-15f, 0, 1f, 2.9f, 1f, 2.2f, 7f), new(-16f, 0, 1f, 2.7f, 1f, 2.2f, 7f)], 10, 12);
        m.In(House).Box(0, 3.4f, 0, 2f, 1.5f, 4, 0.8f, 0.8f);
        m.Box(0, 5.4f, -0.5f, 1.3f, 0.6f, 1.6f, 0.8f, 0.8f);
        Mast(m, -1, 6, 4);
        m.In(Glass).Box(0, 4f, 3.3f, 1.6f, 0.4f, 0.3f);
        m.In(Red).Box(0, 2.1f, -12, 2.2f, 0.1f, 2.5f);
    }, Turrets.Light.At(new(0, 2.3f, 8.5f), 0, "Turret1"), Model.Point("Stern", new(0, 0.3f, -16))));

    /// <summary>150 metres of containers, no arms.</summary>
    public static Model Cargo => Kit.Once("cargo ship", () => Kit.Make("CargoShip", 12f, m =>
    {
        m.In(Hold).Loft([new(78f, 0, 5f, 0.3f, 6f, 6f, 3f), new(66f, 0, 4.5f, 6f, 5f, 7f, 4f), new(46f, 0, 4f, 11f, 4f, 7f, 7f), new(-62f, 0, 4f, 11f, 4f, 7f, 8f), new(-74f, 0, 4.4f, 9.6f, 4f, 6f, 6f)], 14, 14);
        m.In(Red).Loft([new(76f, 0, 0f, 0.3f, 0.7f, 4f, 3f), new(46f, 0, 0f, 11.1f, 0.7f, 4f, 7f), new(-62f, 0, 0f, 11.1f, 0.7f, 4f, 8f), new(-73f, 0, 0f, 9.4f, 0.7f, 4f, 6f)], 10, 12);
        m.In(Finish.White).Box(0, 14, -60, 9.5f, 6, 6, 0.95f, 0.9f);
        m.Box(0, 21.5f, -59, 10.5f, 1.6f, 4);
        m.In(Glass).Box(0, 21.8f, -54.9f, 9.8f, 0.7f, 0.2f);
        m.In(Finish.Plain(0.8f, 0.5f, 0.15f)).Box(0, 25, -64, 2.2f, 4, 3, 0.8f, 0.8f);
        Vector3[] colours = [new(0.55f, 0.22f, 0.14f), new(0.16f, 0.34f, 0.5f), new(0.2f, 0.42f, 0.3f), new(0.72f, 0.6f, 0.3f), new(0.5f, 0.52f, 0.55f)];
        for (int row = 0; row < 7; row++)
        {
            for (int column = -1; column <= 1; column++)
            {
                int high = 1 + (int)(Noise.Random(row, column, 4) * 3f);
                m.In(new Finish(colours[(int)(Noise.Random(row, column, 9) * 4.99f)], new Surface(0f, 0.7f))).Box(column * 6.6f, 8f + high * 1.6f, 44 - row * 14.5f, 3.1f, high * 1.6f, 6.6f);
            }
        }
    }, Model.Point("Funnel", new(0, 29, -64)), Model.Point("Stern", new(0, 0.4f, -75))));

    public static Model Patience => Kit.Once("patience", Models.Patience.Build);

    public static Model Warship => Kit.Once("warship", Models.Warship.Build);

    public static Model Submarine => Kit.Once("submarine", Models.Submarine.Build);

    static void Mast(MeshBuilder m, float z, float foot, float height)
    {
        m.Box(0, foot + height / 2f, z, 0.09f * height, height / 2f, 0.09f * height, 0.35f, 0.35f);
        m.Box(0, foot + height * 0.65f, z, height * 0.28f, 0.22f, 0.3f);
        m.Box(0, foot + height * 0.85f, z, height * 0.17f, 0.18f, 0.3f);
    }
}
