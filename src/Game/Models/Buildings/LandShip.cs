using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Warship on rollers that is pulled over land by oxen.</summary>
static class LandShip
{
    const float Keel = 9f;

    static readonly Finish sand = Finish.Plain(0.62f, 0.53f, 0.33f, 0.95f), trodden = Finish.Plain(0.48f, 0.37f, 0.23f, 0.95f);

    /// <summary>Number of oxen that go side by side, and of their rows.</summary>
    const int Abreast = 4, Rows = 6;

    public static Model Build() => Kit.Building("LandShip", 6f, m =>
    {
        // the sand below the ship, which shows the shadows of the rollers; its edges lie below the ground
        m.In(sand).Patch(48, 16, Bed, static (_, _) => new Vector3(0f, -20f, 0f), static (along, across) =>
            Vector3.Lerp(trodden.Colour, sand.Colour, Edge(along, across)) * (0.9f + 0.2f * Noise.Hills(along * 30f, across * 9f, 5)));
        for (int i = 0; i < 9; i++)
        {
            float z = -48 + i * 12f;
            m.In(Yard.Wood).Post(new(-13, 1.6f, z), new(13, 1.6f, z), 1.7f, 1.7f, 14);
            m.In(Yard.Iron).Post(new(-13.2f, 1.6f, z), new(-12.4f, 1.6f, z), 1.9f, 1.9f, 14);
            m.Post(new(12.4f, 1.6f, z), new(13.2f, 1.6f, z), 1.9f, 1.9f, 14);
        }
        for (int side = -1; side <= 1; side += 2)
        {
            m.In(Yard.Wood).Box(side * 7.5f, 4, 0, 1.2f, 0.9f, 54);
            for (int i = 0; i < 7; i++)
                m.Post(new(side * 10, 4, -42 + i * 14), new(side * 7.6f, Keel + 3, -42 + i * 14), 0.6f, 0.5f, 6);
        }
        for (int rope = 0; rope < Abreast; rope++)
        {
            Vector3 end = Place(rope + Abreast * (Rows - 1));
            m.Post(end + new Vector3(0f, 1.9f, 0f), new(end.X * 0.3f, Keel + 2, 58), 0.12f, 0.12f, 4);
        }
    }, Ships.Frigate.At(new(0, Keel, 0)), Oxen.Herd(Enumerable.Range(0, Abreast * Rows).Select(static i => (Place(i), 1))));

    static Vector3 Bed(float along, float across) => new((across * 2f - 1f) * 23f, 0.1f - 2.5f * Edge(along, across), (along * 2f - 1f) * 72f);

    /// <summary>Returns 0 on the flat part of the sand, and 1 at its edges.</summary>
    static float Edge(float along, float across) => Smooth.Clamp01((MathF.Max(MathF.Abs(across * 2f - 1f), MathF.Abs(along * 2f - 1f)) - 0.7f) / 0.3f);

    /// <summary>Returns the place of an ox. The ground rises before the ship.</summary>
    static Vector3 Place(int ox)
    {
        int row = ox / Abreast;
        return new((ox % Abreast - (Abreast - 1) / 2f) * 4.6f, 0.1f + 0.4f * row, 84 + row * 7f);
    }
}
