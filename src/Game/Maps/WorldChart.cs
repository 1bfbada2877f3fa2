using System.Numerics;
using Saltwing.Engine;
using static Saltwing.Engine.Noise;

namespace Saltwing.Game.Maps;

/// <summary>Nautical chart of the whole world, which is drawn from the height fields of the lands: islands in the east, then the coast, the highland
/// and the dry sea.</summary>
public static class WorldChart
{
    /// <summary>Kilometres for each logical pixel.</summary>
    const float Scale = 0.0715f;

    const float Land = 2f * LandPlan.Half / 1000f;

    /// <summary>Lands with their positions in kilometres east and north of the chart's middle, and their dryness.</summary>
    static readonly (LandPlan Plan, Vector2 Place, float Dry)[] sheets =
    [
        (Lands.Gobi, new(-34.5f, -9.5f), 1f), (Lands.Plateau, new(-31f, 9.5f), 0.55f), (Lands.Coast, new(-13f, 7f), 0f), (Lands.Islands, new(6.4f, 8.5f), 0f),
        (Lands.Stronghold, new(1.5f, -11f), 0f),
    ];

    static readonly Vector3 Deep = new(0.030f, 0.075f, 0.115f), Shallow = new(0.085f, 0.235f, 0.300f), Shore = new(0.55f, 0.74f, 0.80f),
        Low = new(0.235f, 0.305f, 0.285f), High = new(0.58f, 0.61f, 0.59f), DryLow = new(0.40f, 0.325f, 0.235f), DryHigh = new(0.70f, 0.585f, 0.435f);

    /// <summary>Size in logical pixels, and real pixels for each of them.</summary>
    const int Width = 1720, Height = 720;
    const float Fineness = 1.25f;

    const string Name = "chart";

    /// <summary>Draws the chart once, in the background. The lobby calls this before a window needs the chart.</summary>
    public static void Show(View view) => view.PaintOnce(Name, (int)(Width * Fineness), (int)(Height * Fineness), Paint);

    static void Paint(LivePicture made)
    {
        int wide = made.Width, high = made.Height;
        var heights = new float[wide * high];
        var dry = new float[wide * high];
        float step = Scale / Fineness;
        Parallel.For(0, high, j =>
        {
            for (int i = 0; i < wide; i++)
                (heights[j * wide + i], dry[j * wide + i]) = At((i - wide / 2f) * step, (high / 2f - j) * step);
        });
        Parallel.For(0, high, j =>
        {
            for (int i = 0; i < wide; i++)
            {
                int at = j * wide + i, right = j * wide + Math.Min(i + 1, wide - 1), below = Math.Min(j + 1, high - 1) * wide + i;
                Vector3 c = Tone(heights[at], heights[right], heights[below], dry[at], step * 1000f);
                c *= Grid((i - wide / 2f) * step, (high / 2f - j) * step, step);
                made.Pixels[at] = Pixel(c);
            }
        });
    }

    /// <summary>Height and dryness at a point. Between the lands there is a continent with one long coast.</summary>
    static (float Height, float Dry) At(float east, float north)
    {
        float coast = -15.5f + 5f * (Layers(north / 9f, 3f, 4, 61) - 0.5f) + 0.10f * north + 7f * (Layers(east / 5f, north / 5f, 5, 62) - 0.5f),
            inland = coast - east;
        float height = inland > 0f
            ? 14f + 1500f * Step(0f, 7f, inland) * MathF.Pow(Layers(east / 4f, north / 4f, 7, 63), 3f) * Layers(east / 13f, north / 13f, 3, 65)
            : MathF.Max(-62f, inland * 22f);
        float dry = Step(6f, 17f, inland) * Step(14f, -4f, north);
        foreach (var (plan, place, dryness) in sheets)
        {
            Vector2 away = new Vector2(east, north) - place;
            float edge = Land / 2f - MathF.Max(MathF.Abs(away.X), MathF.Abs(away.Y));
            if (edge <= 0f)
                continue;
            float share = Step(0.3f, 5.2f, edge + 5f * (Layers(east / 3f, north / 3f, 4, 64) - 0.5f));
            height += (LandShaper.RawHeight(plan, away.X * 1000f, away.Y * 1000f) - height) * share;
            dry += (dryness - dry) * share;
        }
        return (height, dry);
    }

    /// <summary>Dryness of a land: 0 by the sea, 1 without water.</summary>
    internal static float DrynessOf(LandPlan land) => Array.Find(sheets, sheet => sheet.Plan == land).Dry;

    internal static uint Pixel(Vector3 colour) =>
        0xFF000000u | (uint)(255f * Smooth.Clamp01(colour.Z)) << 16 | (uint)(255f * Smooth.Clamp01(colour.Y)) << 8 | (uint)(255f * Smooth.Clamp01(colour.X));

    internal static Vector3 Tone(float height, float right, float below, float dry, float metres)
    {
        // a dry land has no water below height 0
        if (height < 0f && dry < 0.5f)
        {
            float depth = Smooth.Clamp01(-height / 62f);
            Vector3 water = Vector3.Lerp(Shallow, Deep, MathF.Sqrt(depth));
            foreach (float line in (ReadOnlySpan<float>)[-8f, -20f, -40f])
            {
                if ((height - line) * (right - line) < 0f || (height - line) * (below - line) < 0f)
                    water += new Vector3(0.028f, 0.060f, 0.072f);
            }
            return right >= 0f || below >= 0f ? Shore * 0.8f : water;
        }
        if (dry < 0.5f && (right < 0f || below < 0f))
            return Shore;
        // the light comes from the upper left, as usual on charts
        float slope = ((height - right) * -1f + (height - below) * -1f) / metres, light = Math.Clamp(0.78f - slope * 1.5f, 0.32f, 1.35f);
        float rise = Smooth.Clamp01(height / 620f);
        Vector3 ground = Vector3.Lerp(Vector3.Lerp(Low, High, rise), Vector3.Lerp(DryLow, DryHigh, rise), dry);
        float contour = MathF.Floor(height / 120f) != MathF.Floor(right / 120f) || MathF.Floor(height / 120f) != MathF.Floor(below / 120f) ? 0.86f : 1f;
        return ground * light * contour * 0.74f;
    }

    static float Grid(float east, float north, float step)
    {
        const float Apart = 10f;
        float x = MathF.Abs(east / Apart - MathF.Round(east / Apart)) * Apart, y = MathF.Abs(north / Apart - MathF.Round(north / Apart)) * Apart;
        return MathF.Min(x, y) < step * 0.6f ? 1.18f : 1f;
    }
}
