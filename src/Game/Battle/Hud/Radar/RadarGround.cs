namespace Saltwing.Game;

/// <summary>Background of the radar: sea, land from the height field, and the border of the battle area.</summary>
sealed class RadarGround
{
    /// <summary>Width and height of the picture in pixels: those of the panel on a small screen.</summary>
    const int Side = 168;

    /// <summary>Radius of the disc in pixels, and the part of it that corresponds to the radar's range.</summary>
    const float Radius = 80f, Range = 58f;

    /// <summary>Heights in metres between which the colour changes from sea to land.</summary>
    const float Deep = -2f, Dry = 3f;

    static readonly Vector3 sea = new(0.035f, 0.09f, 0.14f), land = new(0.2f, 0.34f, 0.36f), outside = new(0.42f, 0.1f, 0.09f),
        rimColour = new(0.8f, 0.86f, 0.9f);

    const float Cover = 0.76f;

    readonly RadarMap radar;
    readonly LivePicture picture = new(Side, Side);

    /// <summary>Opacity of each pixel, and the share of the rim in it.</summary>
    readonly float[] cover = new float[Side * Side], rim = new float[Side * Side];

    public RadarGround(RadarMap radar)
    {
        this.radar = radar;
        radar.World.View.LivePictures["radar"] = picture;
        for (int i = 0; i < cover.Length; i++)
        {
            float r = new Vector2(i % Side + 0.5f - Side / 2f, i / Side + 0.5f - Side / 2f).Length();
            cover[i] = Smooth.Clamp01(Radius + 0.5f - r);
            rim[i] = Smooth.Clamp01(1.6f - MathF.Abs(r - Radius + 1f)) * 0.7f;
        }
    }

    /// <summary>Draws the picture in every other frame, which is enough because the land moves slowly.</summary>
    public void Paint()
    {
        if (!radar.World.View.Watched || radar.Clock.Frame % 2 != 0)
            return;
        TerrainSurface? surface = radar.World.View.Terrain?.Surface;
        Vector3 player = FightUnitsInfo.Instance.PlayerPosition;
        float metres = radar.minDistance / Range, sin = radar.rotedSin * metres, cos = radar.rotedCos * metres;
        var centre = new Vector2(TerrainFlyRange.centerPoint.X, TerrainFlyRange.centerPoint.Z);
        Vector2 half = TerrainFlyRange.horizLimit, alongX = TerrainFlyRange.xHoriz, alongZ = TerrainFlyRange.zHoriz;
        uint[] pixels = picture.Pixels;
        for (int y = 0, i = 0; y < Side; y++)
        {
            float v = Side / 2f - y - 0.5f;
            for (int x = 0; x < Side; x++, i++)
            {
                if (cover[i] <= 0f)
                    continue;
                float u = x + 0.5f - Side / 2f;
                float wx = player.X + u * cos - v * sin, wz = player.Z + u * sin + v * cos;
                Vector3 colour = sea;
                if (surface is not null && surface.Covers(wx, wz))
                    colour = Vector3.Lerp(sea, land, Smooth.Clamp01((surface.HeightAt(wx, wz) - Deep) / (Dry - Deep)));
                Vector2 off = new Vector2(wx, wz) - centre;
                float beyond = MathF.Max(MathF.Abs(Vector2.Dot(off, alongX)) - half.X, MathF.Abs(Vector2.Dot(off, alongZ)) - half.Y) / metres;
                if (beyond > -1f)
                    colour = Vector3.Lerp(colour, outside, beyond < 1f ? 1f : 0.45f);
                pixels[i] = Pack(Vector3.Lerp(colour, rimColour, rim[i]), cover[i] * (Cover + (1f - Cover) * rim[i]));
            }
        }
        picture.Changed();
    }

    static uint Pack(Vector3 colour, float alpha)
    {
        colour *= alpha * 255f;
        return (uint)colour.X | (uint)colour.Y << 8 | (uint)colour.Z << 16 | (uint)(alpha * 255f) << 24;
    }
}
