/*
 * Collects specks from the sources of a view and draws them as blended quads. Each Draw refills
 * the shared list, sorts the visible specks through two parallel arrays, then writes four corners
 * for each into one vertex array. SpeckRoom adapts a speck before SpeckShapes turns it into
 * corners and adjusts those corners afterwards, while SpeckRuns is told the shape and texture of
 * each in the same order.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Saltwing.Engine;
using Saltwing.Window.Interface;

namespace Saltwing.Window;

/// <summary>Draws all smoke, fire, lights, clouds and vapour from one buffer, from far to near.</summary>
sealed class SpeckPass
{
    /// <summary>
    /// Limits what is drawn, not what is collected. Four corners each give a highest index of
    /// 31,999, which must stay within the 65,535 of a ushort.
    /// </summary>
    const int Most = 8000;

    /// <summary>Height of the sea when there is none, lower than any object.</summary>
    const float NoSea = -1e6f;

    /// <summary>Least distance of a speck. Nearer ones would fill the whole picture for a moment.</summary>
    const float Nearest = 1f;

    readonly SpeckRuns runs;
    readonly GpuMesh buffer;
    readonly List<Speck> specks = [];
    readonly Vertex[] corners = new Vertex[Most * 4];
    float[] depths = new float[Most];
    /// <summary>
    /// Holds indices into specks, sorted along with depths, so the specks themselves stay in place.
    /// </summary>
    int[] order = new int[Most];

    public SpeckPass(AssetFolder assets)
    {
        runs = new SpeckRuns(assets);
        var indices = new ushort[Most * 6];
        for (int i = 0; i < Most; i++)
        {
            int k = i * 4;
            // Two triangles share the corners k and k + 2. This pattern never changes, so only
            // vertices are uploaded later.
            Span<int> two = [k, k + 1, k + 2, k, k + 2, k + 3];
            for (int n = 0; n < 6; n++)
                indices[i * 6 + n] = (ushort)two[n];
        }
        buffer = new GpuMesh(corners, indices, changes: true);
    }

    /// <summary>Finds the texture of a picture by its address.</summary>
    public Func<string, TexturePart?> FindPicture { get; set; } = _ => null;

    public void Draw(View view, Air air, Camera camera, in Eye eye, SceneTextures textures)
    {
        specks.Clear();
        foreach (ISpeckSource source in view.SpeckSources)
            source.Add(specks, camera);
        int count = Sort(eye), most = Math.Min(Most, view.Quality.Specks);
        float sea = view.Sea?.Object.Position.Y ?? NoSea;
        var room = new SpeckRoom(view.Terrain?.Surface, sea, view.Flashes, eye.IsMirrored);
        // if there are too many, the farthest are left out
        int drawn = Write(Math.Max(0, count - most), count, eye, air.Mood.SunDirection, room);
        if (drawn == 0)
            return;
        buffer.Update<Vertex>(corners.AsSpan(0, drawn * 4));
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.DisableDepthMask();
        runs.Draw(buffer, air, eye, textures, sea);
        Rlgl.EnableDepthMask();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.DisableColorBlend();
    }

    /// <returns>number of visible specks</returns>
    int Sort(in Eye eye)
    {
        if (depths.Length < specks.Count)
            (depths, order) = (new float[specks.Count * 2], new int[specks.Count * 2]);
        int count = 0;
        for (int i = 0; i < specks.Count; i++)
        {
            ref Speck speck = ref CollectionsMarshal.AsSpan(specks)[i];
            Vector3 way = speck.Position - eye.Position;
            float depth = Vector3.Dot(way, eye.Forward), reach = speck.Size * MathF.Max(1f, speck.Long) + speck.Way.Length();
            // Half the visible height at this depth plus a margin: the corner of a turned square
            // lies 1.41 sizes from its centre, so 1.5 covers it.
            float up = eye.Slope * MathF.Max(depth, 0f) + reach * 1.5f;
            if (depth < MathF.Max(Nearest, SpeckRoom.Nearest(speck)) || MathF.Abs(Vector3.Dot(way, eye.Up)) > up
                || MathF.Abs(Vector3.Dot(way, eye.Right)) > up * eye.Aspect + reach)
                continue;
            (depths[count], order[count]) = (-MathF.Max(SpeckRoom.Layer(speck, depth), Nearest), i);
            count++;
        }
        // Depths are negated, so ascending order puts the farthest first: 50 m becomes -50 and
        // precedes -10. A glow of size 5 at 10 m counts as 10 - 6 = 4 m and so covers smoke at 5
        // m.
        Array.Sort(depths, order, 0, count);
        return count;
    }

    int Write(int first, int end, in Eye eye, Vector3 sun, in SpeckRoom room)
    {
        runs.Clear();
        int written = 0;
        for (int i = first; i < end; i++)
        {
            // A reference into the list, so Fit changes the stored speck. The list must not grow
            // while it is in use.
            ref Speck speck = ref CollectionsMarshal.AsSpan(specks)[order[i]];
            TexturePart? picture = speck.Picture is null ? null : FindPicture(speck.Picture);
            if (speck.Shape == SpeckShape.Picture && picture is null || !room.Fit(ref speck, -depths[i], eye.Position))
                continue;
            runs.Add(speck.Shape, picture?.Texture ?? 0);
            Span<Vertex> own = corners.AsSpan(written * 4, 4);
            SpeckShapes.Write(speck, eye, sun, own);
            room.Settle(speck, own, eye.Position);
            if (picture is { } part)
                SpeckShapes.Place(own, part.Low, part.High);
            // Skipped specks do not get here, so the corners stay without gaps.
            written++;
        }
        return written;
    }
}
