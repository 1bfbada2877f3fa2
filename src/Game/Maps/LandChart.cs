using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Maps;

/// <summary>Chart of a battle's land, in the style of the campaign's chart and tinted by the light of the battle.</summary>
public static class LandChart
{
    const int Width = 504, Height = 270;

    /// <summary>Width of the chart in metres.</summary>
    const float Across = 2f * LandPlan.Half, Step = Across / Width;

    /// <summary>Brightness of the sun at noon, share of the sun's colour in the chart, and brightness of a chart without sun.</summary>
    const float Noon = 3.5f, Tint = 0.45f, Darkest = 0.4f;

    /// <summary>Address of the chart for a map. It is drawn when it is first needed. Empty for the row that stands for a random map.</summary>
    public static string Of(Configs.MapData row, View view)
    {
        if (!BattleMaps.All.TryGetValue(row.mapTerrain, out BattleMap? map))
            return "";
        string name = "land-" + map.Terrain;
        view.PaintOnce(name, Width, Height, chart => Paint(chart, map));
        return "live:" + name;
    }

    static void Paint(LivePicture chart, BattleMap map)
    {
        TerrainSurface ground = LandShaper.Shape(map.Land);
        Vector3 sun = map.Mood.Sun;
        float most = MathF.Max(sun.X, MathF.Max(sun.Y, sun.Z));
        Vector3 light = Vector3.Lerp(Vector3.One, sun / most, Tint) * Smooth.Lerp(Darkest, 1f, MathF.Min(most / Noon, 1f));
        float dry = WorldChart.DrynessOf(map.Land);
        Parallel.For(0, Height, j =>
        {
            for (int i = 0; i < Width; i++)
            {
                float x = (i - Width / 2f) * Step, z = (Height / 2f - j) * Step;
                chart.Pixels[j * Width + i] =
                    WorldChart.Pixel(light * WorldChart.Tone(ground.HeightAt(x, z), ground.HeightAt(x + Step, z), ground.HeightAt(x, z - Step), dry, Step));
            }
        });
    }
}
