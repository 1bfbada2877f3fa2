using System.Numerics;
using Saltwing.Engine;
using static Saltwing.Game.Models.Yard;

namespace Saltwing.Game.Models;

/// <summary>Houses, and parts of walls: windows, doors, gutters, ladders, railings. Distant models have only walls and roofs.</summary>
static class Houses
{
    static readonly Finish frame = Finish.Plain(0.62f, 0.61f, 0.56f, 0.7f), zinc = Finish.Plain(0.42f, 0.44f, 0.45f, 0.4f),
        shutter = Finish.Plain(0.20f, 0.30f, 0.27f, 0.8f) with { Strip = Masonry.Boards };

    /// <summary>A house with a gabled roof along z, windows, and a door in front.</summary>
    public static void Cottage(this MeshBuilder m, Finish wall, Finish roof, float x, float z, float halfX, float height, float halfZ, float lit = 0.3f)
    {
        const float Over = 0.6f, Thick = 0.16f;
        m.In(wall).Box(x, height / 2f, z, halfX, height / 2f, halfZ);
        float ridge = height + halfX * 0.62f, eave = height - 0.25f, outX = halfX + Over, outZ = halfZ + Over;
        var middle = new Vector3(x, 0f, z);
        for (int side = -1; side <= 1; side += 2)
        {
            Vector3 Roof(float share, float end, float deep = 0f) =>
                new(x + side * outX * (1f - share), eave + (ridge - eave) * share - deep, z + end * outZ);
            m.In(roof).Face(Roof(0f, -1f), Roof(0f, 1f), Roof(1f, 1f), Roof(1f, -1f), middle);
            float gable = z + side * halfZ;
            m.In(wall with { Strip = wall.Strip.Dry }).Face(new(x - halfX, height, gable), new(x + halfX, height, gable), new(x, ridge - 0.3f, gable),
                new(x, ridge - 0.3f, gable), new(x, height, z));
            if (!m.Near())
                continue;
            m.In(Wood).Face(Roof(0f, -1f, Thick), Roof(0f, 1f, Thick), Roof(1f, 1f, Thick), Roof(1f, -1f, Thick), new(x, ridge + 20f, z));
            m.In(frame).Face(Roof(0f, -1f), Roof(0f, 1f), Roof(0f, 1f, Thick), Roof(0f, -1f, Thick), middle);
            foreach (float end in (ReadOnlySpan<float>)[-1f, 1f])
                m.Face(Roof(0f, end), Roof(1f, end), Roof(1f, end, Thick * 1.5f), Roof(0f, end, Thick * 1.5f), middle);
            float storey = height > 6f ? height / 2f : height;
            for (float foot = 0f; foot < height - 1f; foot += storey)
                m.Windows(new(x + side * halfX, foot + storey * 0.56f, z - halfZ + 0.7f), new(x + side * halfX, foot + storey * 0.56f, z + halfZ - 0.7f),
                    Vector3.UnitX * side, MathF.Min(storey * 0.3f, 1.1f), lit, side + 4 + (int)foot);
            // gutters along the eaves, and pipes at the corners
            float gutter = x + side * (outX + 0.05f), pipe = x + side * (halfX + 0.12f), corner = z - halfZ + 0.2f;
            m.In(zinc).Post(new(gutter, eave - 0.06f, z - outZ), new(gutter, eave - 0.06f, z + outZ), 0.1f, 0.1f, 6);
            m.Post(new(gutter, eave, corner), new(pipe, eave - 0.7f, corner), 0.07f, 0.07f, 5);
            m.Post(new(pipe, eave - 0.7f, corner), new(pipe, 0f, corner), 0.07f, 0.07f, 5);
        }
        if (!m.Near())
        {
            m.In(Wood).Box(x, height * 0.32f, z + halfZ + 0.05f, halfX * 0.3f, height * 0.32f, 0.08f);
            return;
        }
        m.In(new(roof.Colour * 0.85f, roof.Surface)).Post(new(x, ridge + 0.02f, z - outZ), new(x, ridge + 0.02f, z + outZ), 0.17f, 0.17f, 6);
        m.In(Concrete).Box(x, 0.2f, z, halfX + 0.1f, 0.22f, halfZ + 0.1f);
        float level = height * 0.56f;
        m.Windows(new(x - halfX, level, z - halfZ), new(x + halfX, level, z - halfZ), -Vector3.UnitZ, MathF.Min(height * 0.22f, 0.9f), lit, 3);
        m.Door(x, z + halfZ, MathF.Min(halfX * 0.3f, 1.5f), MathF.Min(height * 0.64f, 3.2f));
        m.Chimney(x + halfX * 0.45f, ridge - halfX * 0.3f, z - halfZ * 0.5f);
    }

    static void Chimney(this MeshBuilder m, float x, float y, float z)
    {
        m.In(Finish.Plain(0.52f, 0.30f, 0.24f, 0.9f) with { Strip = Masonry.Stone }).Box(x, y + 0.4f, z, 0.42f, 1.2f, 0.42f);
        m.In(Concrete).Box(x, y + 1.62f, z, 0.52f, 0.09f, 0.52f);
        m.In(Dark).Pillar(x, y + 1.7f, z, 0.4f, 0.17f, 0.15f, 8);
    }

    /// <summary>Wooden door with a frame, a step and a lamp. It faces forward.</summary>
    public static void Door(this MeshBuilder m, float x, float wall, float half, float height, float foot = 0f)
    {
        if (!m.Near())
            return;
        m.In(frame).Box(x, foot + height / 2f, wall + 0.03f, half + 0.16f, height / 2f + 0.14f, 0.1f);
        m.In(shutter);
        foreach (float side in (ReadOnlySpan<float>)[-0.5f, 0.5f])
            m.Box(x + side * half, foot + height / 2f, wall + 0.12f, half * 0.48f, height / 2f, 0.08f);
        m.In(Finish.Steel).Box(x + 0.14f, foot + height * 0.45f, wall + 0.24f, 0.05f, 0.14f, 0.05f);
        m.In(Concrete).Box(x, foot + 0.12f, wall + 0.7f, half + 0.4f, 0.14f, 0.7f);
        m.In(zinc).Box(x, foot + height + 0.42f, wall + 0.3f, 0.3f, 0.05f, 0.3f);
        m.In(Shipyard.Light).Box(x, foot + height + 0.3f, wall + 0.3f, 0.13f, 0.09f, 0.13f);
    }

    /// <summary>Row of windows with four panes and a sill, and with shutters where there is room. Some of them are lit.</summary>
    public static void Windows(this MeshBuilder m, Vector3 from, Vector3 to, Vector3 outwards, float size, float lit, int seed = 0, bool shutters = true)
    {
        const float Proud = 0.09f, Glass = 0.15f, Apart = 3.2f;
        if (!m.Near())
            return;
        Vector3 way = to - from, along = Space.Normal(way), level = Vector3.Abs(along), deep = Vector3.Abs(outwards);
        int count = Math.Max((int)(way.Length() / (size * Apart)), 1);
        for (int i = 0; i < count; i++)
        {
            Vector3 middle = from + way * ((i + 0.5f) / count);
            m.In(frame).Box(middle, level * (size * 0.6f) + Vector3.UnitY * (size * 0.72f) + deep * Proud);
            m.Box(middle - Vector3.UnitY * (size * 0.76f), level * (size * 0.72f) + Vector3.UnitY * 0.06f + deep * (Proud * 2.4f));
            m.In(Noise.Random(i, seed, 31) < lit ? Shipyard.Light : Shipyard.Glass);
            for (int pane = 0; pane < 4; pane++)
            {
                Vector3 centre = middle + outwards * Glass + along * (size * (pane % 2 == 0 ? -0.27f : 0.27f)) + Vector3.UnitY * (size * (pane < 2
                    ? -0.34f : 0.3f));
                Vector3 half = along * (size * 0.23f), up = Vector3.UnitY * (size * (pane < 2 ? 0.3f : 0.25f));
                m.Face(centre - half - up, centre + half - up, centre + half + up, centre - half + up, centre - outwards);
            }
            if (!shutters)
                continue;
            m.In(shutter);
            foreach (float side in (ReadOnlySpan<float>)[-0.92f, 0.92f])
            {
                Vector3 centre = middle + outwards * Proud + along * (side * size), half = along * (size * 0.3f), up = Vector3.UnitY * (size * 0.72f);
                m.Face(centre - half - up, centre + half - up, centre + half + up, centre - half + up, centre - outwards);
            }
        }
    }

    /// <summary>Ladder on a wall, with rails on both sides.</summary>
    public static void Rungs(this MeshBuilder m, Vector3 foot, Vector3 top, Vector3 across)
    {
        const float Step = 0.55f;
        if (!m.Near())
            return;
        m.In(zinc);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            m.Post(foot + across * side, top + across * side, 0.05f, 0.05f, 4);
        int count = (int)(Vector3.Distance(foot, top) / Step);
        for (int i = 1; i < count; i++)
            m.Box(Vector3.Lerp(foot, top, i / (float)count), Vector3.Abs(across) + new Vector3(0.035f));
    }

    /// <summary>Railing with two bars between posts at the given places.</summary>
    public static void Railing(this MeshBuilder m, Finish paint, params Vector3[] places)
    {
        const float High = 1.1f, Bar = 0.05f;
        if (!m.Near())
            return;
        m.In(paint);
        for (int i = 0; i < places.Length; i++)
        {
            m.Post(places[i], places[i] + Vector3.UnitY * High, Bar, Bar, 4);
            for (int bar = 1; bar <= 2 && i > 0; bar++)
                m.Post(places[i - 1] + Vector3.UnitY * (High * bar / 2f), places[i] + Vector3.UnitY * (High * bar / 2f), Bar, Bar, 4);
        }
    }

    /// <summary>Railing in a circle.</summary>
    public static void RoundRailing(this MeshBuilder m, Finish paint, float x, float y, float z, float radius, int posts) =>
        m.Railing(paint, [.. Enumerable.Range(0, posts + 1).Select(i => MathF.SinCos(i * MathF.Tau / posts))
            .Select(turn => new Vector3(x + turn.Cos * radius, y, z + turn.Sin * radius))]);
}
