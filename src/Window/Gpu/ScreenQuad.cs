using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Rectangles of two triangles, for shaders that compute every pixel.</summary>
static class ScreenQuad
{
    static readonly ushort[] Corners = [0, 1, 2, 0, 2, 3];

    public static GpuMesh Upright() => new([At(-1, -1, 0), At(1, -1, 0), At(1, 1, 0), At(-1, 1, 0)], Corners);

    /// <summary>Creates a horizontal square in the world, with half its side length given.</summary>
    public static GpuMesh Flat(float half) => new([At(-half, 0, -half), At(half, 0, -half), At(half, 0, half), At(-half, 0, half)], Corners);

    /// <summary>Creates the area between two horizontal squares as made by <see cref="Flat"/>.</summary>
    public static GpuMesh Frame(float inner, float outer) => new(
        [At(-inner, 0, -inner), At(inner, 0, -inner), At(inner, 0, inner), At(-inner, 0, inner), At(-outer, 0, -outer), At(outer, 0, -outer),
            At(outer, 0, outer), At(-outer, 0, outer)],
        [0, 1, 5, 0, 5, 4, 1, 2, 6, 1, 6, 5, 2, 3, 7, 2, 7, 6, 3, 0, 4, 3, 4, 7]);

    /// <summary>Fills a surface with the result of a shader that reads another one.</summary>
    /// <param name="pixel">distance between two texture reads</param>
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
