using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Two triangles from corner to corner, for whatever is worked out for each pixel.</summary>
static class ScreenQuad
{
    static readonly ushort[] Corners = [0, 1, 2, 0, 2, 3];

    public static GpuMesh Upright() => new([At(-1, -1, 0), At(1, -1, 0), At(1, 1, 0), At(-1, 1, 0)], Corners);

    /// <summary>Lies flat in the world, so far to each side.</summary>
    public static GpuMesh Flat(float half) => new([At(-half, 0, -half), At(half, 0, -half), At(half, 0, half), At(-half, 0, half)], Corners);

    /// <summary>What <see cref="Flat"/> leaves around a smaller one.</summary>
    public static GpuMesh Frame(float inner, float outer) => new(
        [At(-inner, 0, -inner), At(inner, 0, -inner), At(inner, 0, inner), At(-inner, 0, inner), At(-outer, 0, -outer), At(outer, 0, -outer),
            At(outer, 0, outer), At(-outer, 0, outer)],
        [0, 1, 5, 0, 5, 4, 1, 2, 6, 1, 6, 5, 2, 3, 7, 2, 7, 6, 3, 0, 4, 3, 4, 7]);

    /// <summary>Fills a surface with what a shader makes of another one.</summary>
    /// <param name="pixel">the step from one read to the next</param>
    public static void Fill(this GpuMesh quad, DrawSurface to, ShaderProgram shader, DrawSurface from, Vector2 pixel = default)
    {
        to.Begin();
        shader.Use();
        shader.Set("scene", 0, from.Texture);
        shader.Set("pixel", pixel);
        quad.Draw();
    }

    static Vertex At(float x, float y, float z) => new() { Position = new Vector3(x, y, z) };
}
