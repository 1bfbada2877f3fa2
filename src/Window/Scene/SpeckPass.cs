using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Saltwing.Engine;
using Saltwing.Window.Interface;

namespace Saltwing.Window;

/// <summary>All smoke, fire, light and vapour in one buffer, from far to near, in one call.</summary>
sealed class SpeckPass
{
    const int Most = 8000;

    /// <summary>Lower than anything flies.</summary>
    const float NoSea = -1e6f;

    /// <summary>Nearer specks would fill the whole picture for a blink.</summary>
    const float Nearest = 1f;

    /// <summary>Smoke fades where the eye flies into it, between these shares of a ball's size: grey from edge to edge would tell
    /// nothing, and is what costs most.</summary>
    const float SmokeGone = 0.8f, SmokeWhole = 2.6f;

    /// <summary>Share of its size over which smoke fades into the ground, and by which it is drawn nearer to the eye than it is:
    /// hulls and walls would cut it.</summary>
    const float GroundFade = 0.45f, Nearer = 0.35f;

    /// <summary>Flat things lie so far above the ground, in shares of their distance.</summary>
    const float Lift = 0.004f;

    /// <summary>Stands for the texture of the clouds in the list of runs.</summary>
    const uint CloudRun = uint.MaxValue;

    /// <summary>Clouds thin out before the eye reaches them; inside, the haze takes over.</summary>
    const float CloudGone = 0.15f, CloudWhole = 1.15f;

    /// <summary>From this distance on a third of the heaps, drawn larger, makes the same cloud.</summary>
    const float FarCloud = 2600f, FarHeap = 1.45f;

    readonly ShaderProgram shader, pictures, clouds;
    readonly List<(int First, uint Picture)> runs = [];
    readonly GpuMesh buffer;
    readonly List<Speck> specks = [];
    readonly Vertex[] corners = new Vertex[Most * 4];
    float[] depths = new float[Most];
    int[] order = new int[Most];
    TerrainSurface? ground;
    List<Flash> flashes = [];
    float sea;

    public SpeckPass(AssetFolder assets)
    {
        shader = new ShaderProgram(assets, "scene/speck.vert", "scene/speck.frag");
        clouds = new ShaderProgram(assets, "scene/cloud.vert", "scene/cloud.frag");
        pictures = new ShaderProgram(assets, "scene/speck.vert", "scene/picture.frag");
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

    /// <summary>Finds the texture behind a picture's address.</summary>
    public Func<string, TexturePart?> FindPicture { get; set; } = _ => null;

    public void Draw(View view, Air air, Camera camera, in Eye eye, SceneTextures textures)
    {
        specks.Clear();
        foreach (ISpeckSource source in view.SpeckSources)
            source.Add(specks, camera);
        (ground, sea) = (view.Terrain?.Surface, view.Sea?.Object.Position.Y ?? NoSea);
        flashes = view.Flashes;
        int drawn = Fill(eye, air.Mood.SunDirection, Math.Min(Most, view.Quality.Specks));
        if (drawn == 0)
            return;
        buffer.Update(corners.AsSpan(0, drawn * 4));
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.DisableDepthMask();
        for (int i = 0; i < runs.Count; i++)
        {
            var (first, picture) = runs[i];
            int end = i + 1 < runs.Count ? runs[i + 1].First : drawn;
            ShaderProgram used = picture == 0 ? shader : picture == CloudRun ? clouds : pictures;
            air.Send(used, eye);
            used.Set("picture", 0, picture == 0 ? textures.Smoke : picture == CloudRun ? textures.Puffs : picture);
            if (picture == CloudRun)
            {
                used.Set("seaHeight", sea);
                used.Set("cloudShade", air.Mood.CloudShade * air.Tint);
            }
            buffer.Draw(first * 6, (end - first) * 6);
        }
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
            float depth = Vector3.Dot(way, eye.Forward), reach = specks[i].Size * MathF.Max(1f, specks[i].Long) + specks[i].Way.Length();
            float up = eye.Slope * MathF.Max(depth, 0f) + reach * 1.5f;
            float nearest = specks[i].Shape == SpeckShape.Smoke ? MathF.Max(Nearest, specks[i].Size * SmokeGone) : Nearest;
            if (depth < nearest || MathF.Abs(Vector3.Dot(way, eye.Up)) > up || MathF.Abs(Vector3.Dot(way, eye.Right)) > up * eye.Aspect + reach)
                continue;
            // a glow lies over what makes it
            (depths[count], order[count]) = (specks[i].Shape == SpeckShape.Glow ? -MathF.Max(depth - specks[i].Size * 1.2f, Nearest) : -depth, i);
            count++;
        }
        Array.Sort(depths, order, 0, count);
        // too many: the farthest are missed least
        return Write(Math.Max(0, count - most), count, eye, sun);
    }

    static void Thin(ref Speck heap, float depth)
    {
        heap.Cover *= Smooth.InverseLerp(CloudGone, CloudWhole, depth / heap.Size);
        float far = Smooth.InverseLerp(FarCloud * 0.8f, FarCloud, depth);
        if (heap.Ball % 3 == 1)
            heap.Size *= 1f + (FarHeap - 1f) * far;
        else
            heap.Cover *= 1f - far;
    }

    /// <summary>Pictures have textures of their own: the buffer is cut into runs that share one.</summary>
    int Write(int first, int end, in Eye eye, Vector3 sun)
    {
        runs.Clear();
        int written = 0;
        for (int i = first; i < end; i++)
        {
            ref Speck speck = ref CollectionsMarshal.AsSpan(specks)[order[i]];
            if (speck.Shape == SpeckShape.Cloud)
                Thin(ref speck, -depths[i]);
            if (speck.Cover <= 0f && speck.Shape == SpeckShape.Cloud)
                continue;
            bool smoke = speck.Shape is SpeckShape.Smoke or SpeckShape.Flat;
            if (smoke)
                Light(ref speck);
            if (speck.Shape == SpeckShape.Smoke)
                speck.Cover *= Smooth.InverseLerp(SmokeGone, SmokeWhole, -depths[i] / speck.Size);
            TexturePart? picture = speck.Picture is null ? null : FindPicture(speck.Picture);
            if (speck.Shape == SpeckShape.Picture && picture is null)
                continue;
            uint texture = speck.Shape == SpeckShape.Cloud ? CloudRun : picture?.Texture ?? 0;
            if (runs.Count == 0 || runs[^1].Picture != texture)
                runs.Add((written, texture));
            Span<Vertex> own = corners.AsSpan(written * 4, 4);
            if (speck.Shape is SpeckShape.Smoke or SpeckShape.Glow)
                Approach(ref speck, eye.Position);
            SpeckShapes.Write(speck, eye, sun, own);
            if (smoke)
                Settle(speck, own, eye.Position);
            if (picture is { } part)
                SpeckShapes.Place(own, part.Low, part.High);
            written++;
        }
        return written;
    }

    /// <summary>Blasts near by shine on smoke.</summary>
    void Light(ref Speck speck)
    {
        foreach (Flash flash in flashes)
            speck.Glow += flash.At(speck.Position);
    }

    /// <summary>Looks the same from here, but stands before what it surrounds.</summary>
    static void Approach(ref Speck speck, Vector3 eye)
    {
        Vector3 look = speck.Position - eye;
        float distance = look.Length(), share = speck.Shape == SpeckShape.Glow ? MathF.Min(1.2f * speck.Size / distance, 0.9f) : MathF.Min(Nearer * speck.Size / distance, 0.4f);
        speck.Position -= look * share;
        speck.Size *= 1f - share;
    }

    /// <summary>Tells each corner how high it is above sea or land.</summary>
    void Settle(in Speck speck, Span<Vertex> corners, Vector3 eye)
    {
        float reach = speck.Size * 1.5f * MathF.Max(1f, speck.Long);
        bool flat = speck.Shape == SpeckShape.Flat;
        if (!flat && speck.Position.Y - reach > HeightAt(speck.Position) + reach)
            return;
        foreach (ref Vertex corner in corners)
        {
            float height = HeightAt(corner.Position);
            if (flat)
                corner.Position.Y = height + Lift * Vector3.Distance(corner.Position, eye);
            else
                corner.Surface = corner.Surface with { Painted = (corner.Position.Y - height) / (speck.Size * GroundFade) };
        }
    }

    float HeightAt(Vector3 place) => ground is null ? sea : MathF.Max(sea, ground.HeightAt(place.X, place.Z));
}
