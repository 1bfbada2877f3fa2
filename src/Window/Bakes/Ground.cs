using System.Numerics;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Heights, colours and woods of a landscape, shared by the painter, the terrain mesh and the trees.</summary>
sealed class Ground
{
    readonly TerrainSurface surface;

    public Ground(Landscape land)
    {
        (Land, Woods) = (land, new Woods(land));
        surface = land.Surface;
        Print = $"{Convert.ToHexString(SHA256.HashData(MemoryMarshal.AsBytes(surface.Heights)))} {land.Colours} {string.Join(' ', land.Clearings)}";
    }

    public Landscape Land { get; }

    public Woods Woods { get; }

    /// <summary>Hash of the land, to recognise it in the cache.</summary>
    public string Print { get; }

    /// <summary>Number of points along one side.</summary>
    public int Points => surface.Points;

    /// <summary>x and z of the first point.</summary>
    public Vector2 Corner => surface.Corner;

    public float Size => surface.Size;

    public float Cell => Size / (Points - 1);

    public float this[int i, int j] => surface[i, j];

    public float At(float x, float y) => At(x, y, out _, out _);

    /// <summary>Interpolated height at a position in grid steps, and the slope in both directions.</summary>
    public float At(float x, float y, out float riseX, out float riseY)
    {
        x = Math.Clamp(x, 0f, Points - 1.01f);
        y = Math.Clamp(y, 0f, Points - 1.01f);
        int i = (int)x, j = (int)y, k = j * Points + i;
        ReadOnlySpan<float> heights = surface.Heights;
        float u = x - i, v = y - j;
        float a = heights[k], b = heights[k + 1], c = heights[k + Points], d = heights[k + Points + 1];
        riseX = (b - a) * (1 - v) + (d - c) * v;
        riseY = (c - a) * (1 - u) + (d - b) * u;
        return (a * (1 - u) + b * u) * (1 - v) + (c * (1 - u) + d * u) * v;
    }
}
