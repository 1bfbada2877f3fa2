using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Wide track in the sand that leads to the ship of mission 5. It was left by the rollers below the ship and by the oxen that pulled it.</summary>
static class ShipTracks
{
    /// <summary>Points of the track. It passes all landmarks and ends at the ship's stern.</summary>
    static readonly Vector3[] way =
    [
        new(-1500, 0, -6200), new(-400, 0, -3800), new(-230, 0, -2900), new(610, 0, -1650), new(1290, 0, -880), new(1960, 0, 300), new(2720, 0, 900),
        new(3450, 0, 1980),
        new(3390, 0, 3230), new(2330, 0, 4310), new(1320, 0, 4810), new(180, 0, 5010), new(-940, 0, 4770), new(-2100, 0, 4800), new(-3150, 0, 5100),
        new(-3640, 0, 4720), new(-3408, 0, 4095),
    ];

    /// <summary>Metres: half the width of the track, distance between two samples of the ground, and height above it, without which the coarse distant ground
    /// would cover the track.</summary>
    const float Half = 26f, Step = 24f, Lift = 0.9f;

    /// <summary>Length in metres of each mesh. Short ones can be culled when they are out of sight.</summary>
    const float Piece = 960f;

    static readonly Finish sand = Finish.Plain(0.47f, 0.345f, 0.215f, 0.95f);

    public static void Lay()
    {
        var path = new SmoothPath(way);
        for (float from = 0f; from < path.Length; from += Piece)
        {
            float begin = from / path.Length, end = MathF.Min(1f, (from + Piece) / path.Length);
            Vector3 middle = On(path, (begin + end) / 2f, 0.5f);
            Vector3 At(float u, float v) => On(path, Smooth.Lerp(begin, end, u), v) - middle;
            Kit.Make("Tracks", 0.1f, m => m.In(sand).Patch((int)(Piece / Step), 6, At, (u, v) => At(u, v) - Vector3.UnitY,
                (u, v) => sand.Colour * Tone(Smooth.Lerp(begin, end, u) * path.Length, v))).At(middle).Place();
        }
    }

    static Vector3 On(SmoothPath path, float share, float across)
    {
        Vector3 place = path.At(share, out Vector3 ahead), side = Space.Normal(new Vector3(ahead.Z, 0f, -ahead.X));
        place += side * ((across * 2f - 1f) * Half);
        return place with { Y = Ground.HeightAt(place.X, place.Z) + Lift };
    }

    /// <summary>Brightness of the sand: two deep ruts with hoof prints between them.</summary>
    static float Tone(float along, float across)
    {
        float rut = MathF.Abs(MathF.Abs(across - 0.5f) - 0.33f) < 0.09f ? 0.58f : across is < 0.05f or > 0.95f ? 1.12f : 0.86f;
        return rut * (0.92f + 0.16f * Noise.Random((int)(along / Step), (int)(across * 6f), 4));
    }
}
