/*
 * Draws trees and bushes as flat cards, cached per land square as one mesh for single trees and
 * one for groups of trees. Draw collects the squares in range into a shared list, planting those
 * not met before, and draws them with single trees first. DrawShadows reads the same list, so it
 * has to follow Draw and covers the squares found there. The index layout written while planting
 * is what both methods rely on for their offsets. A new terrain surface empties the cache.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Trees and bushes as cards that face the eye. They stand in square groves, planted when the eye comes near; their
/// colour is that of the painted land below them, so they are lit like it and melt into it far away.</summary>
sealed class TreePass(AssetFolder assets)
{
    const float Grove = 150f;

    /// <summary>Metres between trees, and between the groups that stand for them further away.</summary>
    const float Apart = 8.6f, GroupsApart = 19f;

    /// <summary>
    /// Floats in each part of a Corner, in order: three for Place, four for Shape. They must change
    /// together with that record.
    /// </summary>
    static readonly int[] fields = [3, 4];

    readonly ShaderProgram shader = new(assets, "scene/tree.vert", "scene/tree.frag");
    readonly ShaderProgram shade = new(assets, "scene/tree.vert", "scene/treeshadow.frag", "GROUND");
    /// <summary>
    /// The key is column, row and whether the square holds groups. Squares where nothing grows are
    /// kept too, with a null mesh, so that they are not planted again in every picture.
    /// </summary>
    readonly Dictionary<(int, int, bool), Stand> groves = [];
    readonly List<(float Distance, Stand Stand)> seen = [];
    /// <summary>
    /// Scratch lists for Plant, which clears them at its start. Both hold the index of a card's
    /// first corner.
    /// </summary>
    readonly List<int> lone = [];
    readonly List<(Vector2 Place, int Corner)> order = [];
    TerrainSurface? planted;

    /// <summary>Cards drawn in the last picture.</summary>
    public int Drawn { get; private set; }

    public void Draw(TerrainRenderer terrain, Air air, Camera camera, in Eye eye, SceneTextures textures, Quality quality)
    {
        if (terrain.Surface is not { } surface)
            return;
        if (surface != planted)
        {
            // The meshes stand at heights of the old surface. They are unloaded before the
            // dictionary drops the references to them.
            foreach (var grove in groves.Values)
                grove.Mesh?.Unload();
            groves.Clear();
            planted = surface;
        }
        // single trees up to the first distance, groups up to the second
        Vector2 reach = Reach(quality);
        seen.Clear();
        Collect(surface, terrain.Colours, camera, eye, groups: false, 0f, reach.X);
        int single = seen.Count;
        Collect(surface, terrain.Colours, camera, eye, groups: true, reach.X, reach.Y);
        if (seen.Count == 0)
            return;
        Prepare(shader, terrain, air, eye, textures);
        Vector3 wood = terrain.Colours.LightWood + terrain.Colours.DarkWood;
        // Dividing by the weighted brightness leaves the hue alone, so it makes no difference that
        // the two colours were added and not averaged.
        shader.Set("leaf", wood / Vector3.Dot(wood, new Vector3(0.3f, 0.59f, 0.11f)));
        shader.Set("leafy", terrain.Colours.Woods > 0f ? 0.75f : 0.2f);
        shader.Set("eyeUp", eye.Up);
        shader.Set("eyeRight", eye.Right);
        Drawn = 0;
        // each grove knows its trees from near to far for four ways to look
        int way = MathF.Abs(eye.Forward.X) > MathF.Abs(eye.Forward.Z) ? eye.Forward.X > 0f ? 0 : 1 : eye.Forward.Z > 0f ? 2 : 3;
        for (int i = 0; i < seen.Count; i++)
        {
            // The range changes once, where the groups begin. Without single trees that is already
            // at index 0, and the groups' range is set there.
            if (i == 0 || i == single)
                shader.Set("reach", i < single ? new Vector2(0f, reach.X) : reach);
            Stand stand = seen[i].Stand;
            // The index buffer holds the cards four times, once for each way to look. With 100
            // cards, way 2 starts at index 1200 and draws 600.
            stand.Mesh!.Draw(way * stand.Cards * 6, stand.Cards * 6);
            Drawn += stand.Cards;
        }
    }

    /// <summary>The shadows of trees that stand alone, laid on the ground; below a wood it is dark anyway.</summary>
    public void DrawShadows(TerrainRenderer terrain, Air air, in Eye eye, SceneTextures textures, Quality quality)
    {
        if (air.Mood.SunDirection.Y < 0.05f || !seen.Exists(s => s.Stand.Lone > 0))
            return;
        Prepare(shade, terrain, air, eye, textures);
        shade.Set("reach", new Vector2(0f, Reach(quality).X));
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        // Shadows are blended over the land without writing depth. This state outlasts the method,
        // so it is restored after the loop.
        Rlgl.DisableDepthMask();
        foreach (var (_, stand) in seen)
        {
            // The lone trees follow the four sorted copies: with 100 cards, 10 of them lone, they
            // start at index 2400 and take 60.
            if (stand.Lone > 0)
                stand.Mesh!.Draw(4 * stand.Cards * 6, stand.Lone * 6);
        }
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
    }

    static void Prepare(ShaderProgram shader, TerrainRenderer terrain, Air air, in Eye eye, SceneTextures textures)
    {
        air.Send(shader, eye);
        shader.Set("land", 0, textures.Land);
        shader.Set("trees", 1, textures.Trees);
        shader.Set("landArea", LandPass.Area(terrain));
        shader.Set("tint", air.Tint);
    }

    public static Vector2 Reach(Quality quality) => quality.Reflections ? new Vector2(800f, 2600f) : new Vector2(260f, 720f);

    void Collect(TerrainSurface surface, LandColours colours, Camera camera, in Eye eye, bool groups, float from, float to)
    {
        int first = seen.Count;
        Vector3 at = eye.Position;
        // Floor also rounds down below zero, where a cast alone would miss a square: from X = 100
        // with a reach of 260, the columns run from -2 to 2.
        int left = (int)MathF.Floor((at.X - to) / Grove), right = (int)MathF.Floor((at.X + to) / Grove);
        int low = (int)MathF.Floor((at.Z - to) / Grove), high = (int)MathF.Floor((at.Z + to) / Grove);
        for (int j = low; j <= high; j++)
        {
            for (int i = left; i <= right; i++)
            {
                if (!groves.TryGetValue((i, j, groups), out var grove))
                    groves[(i, j, groups)] = grove = Plant(surface, colours, i, j, groups);
                if (grove.Mesh is null || !camera.Sees(grove.Centre, grove.Radius))
                    continue;
                float distance = Vector3.Distance(grove.Centre, at);
                // Squares that straddle the limit are listed for both kinds. With a limit of 260,
                // a centre 300 away and a radius of 107, the nearest point is at 193 and the
                // farthest at 407.
                if (distance - grove.Radius < to && distance + grove.Radius > from)
                    seen.Add((distance, grove));
            }
        }
        // Sorts just the squares added by this call, so that the single trees stay ahead of the
        // groups and the boundary index in Draw holds.
        CollectionsMarshal.AsSpan(seen)[first..].Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
    }

    Stand Plant(TerrainSurface surface, LandColours colours, int column, int row, bool groups)
    {
        float apart = groups ? GroupsApart : Apart;
        // Rounded down, this gives 17 cells along a side for trees and 7 for groups.
        int count = (int)(Grove / apart);
        var corners = new List<Corner>();
        order.Clear();
        lone.Clear();
        float lowest = float.MaxValue, highest = float.MinValue;
        for (int j = 0; j < count; j++)
        {
            for (int i = 0; i < count; i++)
            {
                // Cells are numbered across squares, so the random values do not repeat from
                // square to square: with 17 cells, column 0 ends at 16 and column 1 begins at 17.
                int a = column * count + i, b = row * count + j;
                float x = (column + (i + 0.1f + 0.8f * Noise.Random(a, b, 1)) / count) * Grove, z = (row + (j + 0.1f + 0.8f * Noise.Random(a, b, 2)) / count) * Grove;
                if (!surface.Covers(x, z))
                    continue;
                float height = surface.HeightAt(x, z);
                if (height < 2.6f)
                    continue;
                Vector3 normal = surface.NormalAt(x, z);
                // Slope is the tangent of the steepness: a normal with Y = 0.8 gives 0.6 / 0.8 =
                // 0.75. Chance mixes a value per tree with broad noise, so that density varies in
                // patches.
                float slope = MathF.Sqrt(1f - normal.Y * normal.Y) / normal.Y, chance = 0.45f * Noise.Random(a, b, 3) + 0.55f * Noise.Step(0.25f, 0.75f, Noise.Hills(x / 38f, z / 38f, 91)), wood = Woods.At(x, z, height, slope, colours);
                if (Pick(colours, wood, height, slope, chance, Noise.Random(a, b, 4), groups) is not { } kind)
                    continue;
                float size = kind.Size * (0.7f + 0.6f * Noise.Random(a, b, 5));
                var place = new Vector3(x, height - size * 0.06f, z);
                // mirrored every second time; the fraction is a shade of its own
                float card = kind.Card + 0.98f * Noise.Random(a, b, 6);
                float mirror = Noise.Random(a, b, 7) < 0.5f ? -1f : 1f;
                // in the wood nobody sees the trunks
                float low = wood > 0.85f && !groups ? 0.42f : 0f, top = kind.Card is >= 8 and < 12 ? 1f : kind.Card >= 12 ? 1.35f : 1.95f;
                // Taken before the corners are added, so the count is the index of this card's
                // first corner.
                if (wood < 0.3f && !groups)
                    lone.Add(corners.Count);
                order.Add((new Vector2(x, z), corners.Count));
                corners.Add(new Corner(place, new Vector4(-mirror, low, size, card)));
                corners.Add(new Corner(place, new Vector4(mirror, low, size, card)));
                corners.Add(new Corner(place, new Vector4(mirror, top, size, card)));
                corners.Add(new Corner(place, new Vector4(-mirror, top, size, card)));
                lowest = MathF.Min(lowest, height);
                highest = MathF.Max(highest, height + 14f);
            }
        }
        if (corners.Count == 0)
            return default;
        var indices = new List<ushort>();
        // The order of these directions must match the numbers that Draw gives to the ways to
        // look. Y stands for Z here, as Place holds x and z.
        foreach (Vector2 way in (ReadOnlySpan<Vector2>)[Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY])
        {
            foreach (var (_, first) in order.OrderBy(o => Vector2.Dot(o.Place, way)))
            {
                // Two triangles share the corners 0 and 2. At most 17 × 17 cards with 4 corners
                // make 1156 vertices, well within a ushort.
                foreach (int n in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3])
                    indices.Add((ushort)(first + n));
            }
        }
        foreach (int first in lone)
        {
            foreach (int n in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3])
                indices.Add((ushort)(first + n));
        }
        var centre = new Vector3((column + 0.5f) * Grove, (lowest + highest) / 2f, (row + 0.5f) * Grove);
        return new Stand(GpuMesh.Of<Corner>(CollectionsMarshal.AsSpan(corners), fields, [.. indices]), centre, new Vector3(Grove, highest - lowest, Grove).Length() / 2f, corners.Count / 4, lone.Count);
    }

    /// <summary>What grows here: a card and half its height in metres.</summary>
    static (int Card, float Size)? Pick(LandColours colours, float wood, float height, float slope, float chance, float kind, bool groups)
    {
        // The height limit varies from tree to tree between 230 and 350 metres, so the kinds
        // mingle there instead of meeting at a line.
        bool high = height > 230f + 120f * kind;
        // A low chance makes growth easier: at 0 a wood value above 0.12 is enough, at 1 it takes
        // more than 0.87.
        if (wood > 0.12f + 0.75f * chance)
            return groups ? (high ? 15 : 12 + (int)(kind * 3f), 8.5f) : high ? (4 + (int)(kind * 2f), 5.6f) : ((int)(kind * 4f), 5.4f);
        if (slope > 0.75f || groups)
            return null;
        // single ones on open ground; palms behind the beach
        if (colours.Woods > 0f && height < 9f)
            return chance < 0.16f ? (6 + (int)(kind * 2f), 5.6f) : chance < 0.22f ? (8 + (int)(kind * 4f), 1.3f) : null;
        // A second random number drawn from the first, so that the choice of card does not depend
        // on how rare the plant is.
        float single = Noise.Random((int)(kind * 9999f), 5);
        if (single < 0.012f * colours.Woods)
            return ((int)(kind * 4f), 4.2f);
        // With Woods at 1, values below 0.012 have become trees, those from there to 0.10 become
        // bushes, and the rest stays bare.
        return single < (colours.Woods > 0f ? 0.10f : 0.045f) && height < 700f ? (8 + (int)(kind * 4f), 1.1f + kind) : null;
    }

    /// <summary>The trees of a square; those that stand alone come once more at the end.</summary>
    readonly record struct Stand(GpuMesh? Mesh, Vector3 Centre, float Radius, int Cards, int Lone);

    /// <summary>Shape: across, upwards, half the size, number of the card and its shade.</summary>
    readonly record struct Corner(Vector3 Place, Vector4 Shape);
}
