/*
 * Adds deck parts to a mesh through extension methods that the ship models call from their own
 * build functions. The caller gives positions in the ship's metres, and each method picks its
 * finishes with In before adding shapes, so the finish in use afterwards is the last one set here.
 * House builds its windows with Panes, which can also be called alone.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Parts on the decks of ships. Windows are single faces, which cost little and show the size of a ship.</summary>
static class Shipyard
{
    public static readonly Finish Glass = Finish.Plain(0.03f, 0.045f, 0.055f, 0.15f), Light = Finish.Lamp(1f, 0.72f, 0.36f, 0.55f),
    Dark = Finish.Plain(0.07f, 0.075f, 0.08f, 0.7f),
        Orange = Finish.Plain(0.72f, 0.24f, 0.06f, 0.6f), Yellow = Finish.Plain(0.70f, 0.50f, 0.10f, 0.6f);

    /// <summary>
    /// Distance of the windows from the wall. It exceeds zero because faces in the plane of the
    /// wall would flicker.
    /// </summary>
    const float Out = 0.06f;

    /// <summary>Deckhouse with rows of windows on all four sides and a dark roof.</summary>
    public static void House(this MeshBuilder m, Finish wall, float x, float y, float z, float halfX, float height, float halfZ, int rows = 1, float pane = 1f,
        float lit = 0.25f)
    {
        // Box takes a centre and half sizes, while y is the floor of the house. With y = 6.4 and
        // height = 4 the centre is 8.4 and the top 10.4, where a further house can begin.
        m.In(wall).Box(x, y + height / 2f, z, halfX, height / 2f, halfZ);
        m.In(Dark).Box(x, y + height + 0.1f, z, halfX + 0.04f, 0.12f, halfZ + 0.04f);
        for (int row = 0; row < rows; row++)
        {
            // Windows sit at 62 percent of each storey: one row in a house of 4 metres at 6.4 lies
            // at 8.88.
            float level = y + height * (row + 0.62f) / rows;
            for (int side = -1; side <= 1; side += 2)
            {
                // The seeds of the four walls are row * 7 plus -1, 1, 2 and 4, so no two walls or
                // rows of one house share a seed and its pattern of lit windows.
                m.Panes(new(x + side * (halfX + Out), level, z - halfZ + pane), new(x + side * (halfX + Out), level, z + halfZ - pane), pane, lit,
                    row * 7 + side);
                m.Panes(new(x - halfX + pane, level, z + side * (halfZ + Out)), new(x + halfX - pane, level, z + side * (halfZ + Out)), pane, lit,
                    row * 7 + side + 3);
            }
        }
    }

    /// <summary>Row of windows on a wall. Some of them are lit.</summary>
    public static void Panes(this MeshBuilder m, Vector3 from, Vector3 to, float size, float lit, int seed = 0)
    {
        // Below this level of detail, houses keep their walls and roofs but have no windows.
        if (m.Detail < 1f)
            return;
        Vector3 way = to - from, along = Space.Normal(way);
        // A window takes up twice its size along the wall. A wall line of 26.4 metres with size
        // 0.8 gives 16.5, cut to 16; a short wall still gets one.
        int count = Math.Max((int)(way.Length() / (size * 2f)), 1);
        var inside = new Vector3(0f, from.Y, MathF.Abs(along.Z) > 0.5f ? (from.Z + to.Z) / 2f : 0f);
        if (MathF.Abs(along.Z) <= 0.5f)
            inside = (from + to) / 2f - Vector3.UnitZ * MathF.Sign(from.Z) * 1000f;
        for (int i = 0; i < count; i++)
        {
            Vector3 middle = from + way * ((i + 0.5f) / count), half = along * (size * 0.62f), up = Vector3.UnitY * (size * 0.5f);
            m.In(Noise.Random(i, seed, 31) < lit ? Light : Glass).Face(middle - half - up, middle + half - up, middle + half + up, middle - half + up, inside);
        }
    }

    /// <summary>Oval funnel with a band and a black top, which leans back.</summary>
    public static void Funnel(this MeshBuilder m, float x, float y, float z, float height, float width, float length, Finish colour, Finish band)
    {
        // Builds one section between two shares of the height. Width and length act as radii,
        // shrink by 12 percent towards the top, and the axis leans back by 16 percent of the
        // height, so a funnel of 10 metres ends 1.6 metres behind its foot. The second function
        // follows the same axis and must change with the first.
        void Piece(Finish finish, float from, float to, float wider)
        {
            m.In(finish).Patch(1, 18, (u, v) =>
            {
                (float sin, float cos) = MathF.SinCos(v * MathF.Tau);
                float up = from + (to - from) * u, thin = 1f - 0.12f * up;
                return new Vector3(x + cos * width * thin * wider, y + height * up, z + sin * length * thin * wider - up * height * 0.16f);
            }, (u, _) => new Vector3(x, y + height * (from + (to - from) * u), z - (from + (to - from) * u) * height * 0.16f));
        }

        // The sections meet at 0.62 and 0.8, and each is slightly wider than the one below, which
        // gives a visible edge.
        Piece(colour, 0f, 0.62f, 1f);
        Piece(band, 0.62f, 0.8f, 1.015f);
        Piece(Dark, 0.8f, 1f, 1.03f);
        m.In(Finish.Throat).Disc(new(x, y + height * 0.97f, z - height * 0.155f), Vector3.UnitY, width * 0.86f, 14);
    }

    /// <summary>Mast with yards, a radar antenna and a lamp.</summary>
    public static void Mast(this MeshBuilder m, float z, float foot, float height, float x = 0f)
    {
        m.In(Finish.Plain(0.22f, 0.24f, 0.26f));
        // Nearly all sizes are shares of the height, so one number scales the mast: at 16 metres
        // the post narrows from 0.72 to 0.224. The lamp at the top keeps a fixed size.
        m.Post(new(x, foot, z), new(x, foot + height, z), 0.045f * height, 0.014f * height, 8);
        m.Post(new(x, foot, z - height * 0.13f), new(x, foot + height * 0.72f, z), 0.02f * height, 0.014f * height, 5);
        foreach (var (up, wide) in ((float, float)[])[(0.5f, 0.2f), (0.68f, 0.3f), (0.86f, 0.16f)])
            m.Box(x, foot + height * up, z, height * wide, 0.012f * height, 0.012f * height);
        m.In(Finish.White).Box(x, foot + height * 0.58f, z + 0.06f * height, height * 0.16f, 0.035f * height, 0.012f * height);
        m.In(Finish.Lamp(1f, 0.25f, 0.15f, 3f)).Box(x, foot + height * 1.01f, z, 0.2f, 0.25f, 0.2f);
    }

    /// <summary>Lifeboat below its davits.</summary>
    public static void Boat(this MeshBuilder m, float x, float y, float z)
    {
        m.In(Orange).Loft([new(z + 3.6f, x, y, 0.1f, 0.3f, 0.3f), new(z + 2f, x, y, 1f, 0.9f, 0.8f, 2.4f), new(z - 2f, x, y, 1f, 0.9f, 0.8f, 2.4f),
            new(z - 3.6f, x, y, 0.3f, 0.5f, 0.5f)], 6, 8);
        m.In(Finish.White);
        // The davits stand 0.6 metres towards the middle of the ship, found from the sign of x. At
        // x = 0 they would stand in the boat itself.
        foreach (float end in (ReadOnlySpan<float>)[-2.4f, 2.4f])
            m.Box(x - MathF.Sign(x) * 0.6f, y + 0.6f, z + end, 0.12f, 1.6f, 0.12f);
    }

    /// <summary>Round base of a gun.</summary>
    public static void Barbette(this MeshBuilder m, Finish finish, float x, float y, float z, float height, float radius) =>
        m.In(finish).Pillar(x, y - 1f, z, height + 1f, radius, radius, 18);
}
