using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>All smoke, fire, light and vapour in one buffer, from far to near, in one call.</summary>
sealed class SpeckPass
{
    const int Most = 8000;

    /// <summary>Nearer specks would fill the whole picture for a blink.</summary>
    const float Nearest = 1f;

    readonly ShaderProgram shader;
    readonly GpuMesh buffer;
    readonly List<Speck> specks = [];
    readonly Vertex[] corners = new Vertex[Most * 4];
    float[] depths = new float[Most];
    int[] order = new int[Most];

    public SpeckPass(AssetFolder assets)
    {
        shader = new ShaderProgram(assets, "scene/speck.vert", "scene/speck.frag");
        var indices = new ushort[Most * 6];
        for (int i = 0; i < Most; i++)
        {
            int k = i * 4;
            Span<int> two = [k, k + 1, k + 2, k, k + 2, k + 3];
            for (int n = 0; n < 6; n++)
                indices[i * 6 + n] = (ushort)two[n];
        }
        buffer = new GpuMesh(corners, indices, changes: true);
    }

    public int Drawn { get; private set; }

    public void Draw(View view, Air air, Camera camera, in Eye eye, SceneTextures textures)
    {
        specks.Clear();
        foreach (ISpeckSource source in view.SpeckSources)
            source.Add(specks, camera);
        Drawn = Fill(eye, air.Mood.SunDirection, Math.Min(Most, view.Quality.Specks));
        if (Drawn == 0)
            return;
        buffer.Update(corners.AsSpan(0, Drawn * 4));
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.DisableDepthMask();
        air.Send(shader, eye);
        shader.Set("balls", 0, textures.Smoke);
        buffer.Draw(0, Drawn * 6);
        Rlgl.EnableDepthMask();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.DisableColorBlend();
    }

    int Fill(in Eye eye, Vector3 sun, int most)
    {
        if (depths.Length < specks.Count)
            (depths, order) = (new float[specks.Count * 2], new int[specks.Count * 2]);
        int count = 0;
        for (int i = 0; i < specks.Count; i++)
        {
            Vector3 way = specks[i].Position - eye.Position;
            float depth = Vector3.Dot(way, eye.Forward), reach = specks[i].Size + specks[i].Way.Length();
            float up = eye.Slope * MathF.Max(depth, 0f) + reach * 1.5f;
            if (depth < Nearest || MathF.Abs(Vector3.Dot(way, eye.Up)) > up || MathF.Abs(Vector3.Dot(way, eye.Right)) > up * eye.Aspect + reach)
                continue;
            (depths[count], order[count]) = (-depth, i);
            count++;
        }
        Array.Sort(depths, order, 0, count);
        // too many: the farthest are missed least
        int first = Math.Max(0, count - most);
        for (int i = first; i < count; i++)
            SpeckShapes.Write(specks[order[i]], eye, sun, corners.AsSpan((i - first) * 4, 4));
        return count - first;
    }
}
