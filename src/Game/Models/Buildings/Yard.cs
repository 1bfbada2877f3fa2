/*
 * Holds the finishes that the buildings share, and extension methods that add common surroundings
 * to a MeshBuilder. The methods choose finishes with m.In, and the last one stays chosen after
 * they return, so a caller has to choose its own again. Uneven shapes come from Noise with the
 * seeds and indexes passed to it, and no state is kept here between calls. Some methods read
 * m.Detail and add finer pieces from 1 upwards.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Surroundings of buildings: levelled ground, sandbags, crates, barrels, flags.</summary>
static class Yard
{
    public static readonly Finish Earth = Finish.Plain(0.30f, 0.265f, 0.155f, 0.95f) with { Strip = Masonry.Earth },
        Gravel = Finish.Plain(0.46f, 0.42f, 0.335f, 0.95f) with { Strip = Masonry.Earth }, Bags = Finish.Plain(0.50f, 0.43f, 0.29f, 0.95f),
        Concrete = Finish.Plain(0.58f, 0.57f, 0.52f, 0.85f) with { Strip = Masonry.Concrete },
        Stone = Finish.Plain(0.64f, 0.585f, 0.49f, 0.9f) with { Strip = Masonry.Stone },
        Plaster = Finish.Plain(0.78f, 0.72f, 0.59f, 0.85f) with { Strip = Masonry.Plaster },
        Tiles = Finish.Plain(0.60f, 0.36f, 0.265f, 0.85f) with { Strip = Masonry.Tiles },
        Roofing = Finish.Plain(0.40f, 0.41f, 0.41f, 0.5f) with { Strip = Masonry.Ribs },
        Olive = Finish.Plain(0.29f, 0.31f, 0.20f, 0.75f) with { Strip = Masonry.Plates },
        Khaki = Finish.Plain(0.45f, 0.40f, 0.24f, 0.75f) with { Strip = Masonry.Plates },
        Dark = Finish.Plain(0.06f, 0.065f, 0.07f, 0.6f), Iron = Finish.Plain(0.30f, 0.31f, 0.31f, 0.5f) with { Strip = Masonry.Plates },
        Red = Finish.Plain(0.58f, 0.15f, 0.10f) with { Strip = Masonry.Plates }, White = Finish.Plain(0.77f, 0.76f, 0.71f) with { Strip = Masonry.Plates },
        Wood = Finish.Plain(0.42f, 0.335f, 0.23f, 0.85f) with { Strip = Masonry.Boards }, Cloth = Finish.Plain(0.78f, 0.75f, 0.67f, 0.95f);

    /// <summary>Levelled ground with soft banks, which is deep enough for any slope.</summary>
    public static void Ground(this MeshBuilder m, float halfX, float halfZ, int seed = 1)
    {
        // The root of cosine and sine turns a circle into a rectangle with rounded corners: at 45
        // degrees it gives 0.84 instead of 0.71. For one seed the raggedness depends only on the
        // direction, so the bank and the gravel get the same outline where they meet.
        Vector3 Edge(float cos, float sin, float size, float y)
        {
            float ragged = 1f + 0.10f * (Noise.Layers(cos * 2f + 5f, sin * 2f + seed, 3, seed) - 0.5f);
            return new Vector3(MathF.CopySign(MathF.Sqrt(MathF.Abs(cos)), cos) * halfX * size * ragged, y,
                MathF.CopySign(MathF.Sqrt(MathF.Abs(sin)), sin) * halfZ * size * ragged);
        }

        // At u = 0 the bank has 1.55 times the size and lies at -8; at u = 1 it has size 1 and a
        // height of 0.1, where the gravel begins.
        m.In(Earth).Patch(3, 34, (u, v) => Edge(MathF.Cos(v * MathF.Tau), MathF.Sin(v * MathF.Tau), 1.55f - 0.55f * MathF.Sqrt(u),
            -8f + 8.1f * MathF.Pow(u, 0.8f)), (_, _) => new Vector3(0f, -20f, 0f));
        // trodden earth, which spreads over the edge; the faces are small enough for shadows of the objects on it
        int cells = Math.Clamp((int)(MathF.Max(halfX, halfZ) * 1.3f), 16, 26);
        m.In(Gravel).Patch(cells, cells, (u, v) =>
        {
            // This lays a square grid over the rounded outline. Dividing by length makes the pair
            // a cosine and a sine, and away is 1 along the border of the grid, so that border
            // meets the bank. In the middle length is 0 and the division is impossible, so a fixed
            // point is returned; its 0.12 is what the height formula gives there.
            float x = u * 2f - 1f, z = v * 2f - 1f, away = MathF.Max(MathF.Abs(x), MathF.Abs(z)), length = MathF.Sqrt(x * x * x * x + z * z * z * z);
            return length > 0f ? Edge(x * MathF.Abs(x) / length, z * MathF.Abs(z) / length, away, 0.1f + 0.02f * (1f - away)) : new Vector3(0f, 0.12f, 0f);
        }, (_, _) => new Vector3(0f, -20f, 0f), (u, v) =>
        {
            float x = u * 2f - 1f, z = v * 2f - 1f, away = MathF.Max(MathF.Abs(x), MathF.Abs(z));
            float patches = Noise.Hills(x * halfX * 0.35f + 40f, z * halfZ * 0.35f + 40f, seed);
            return Vector3.Lerp(Gravel.Colour, Earth.Colour, Smooth.Clamp01(MathF.Pow(away, 4f) + patches * 0.7f)) * (1.05f - 0.25f * patches);
        });
    }

    /// <summary>Ring of sandbags with an opening at the back. Each row covers the joints of the one below.</summary>
    public static void Sandbags(this MeshBuilder m, float x, float z, float radius, float height, float open = 0.12f)
    {
        const int Rows = 5;
        const float BagLength = 1.5f;
        int bags = (int)(radius * MathF.Tau * (1f - open) / BagLength);
        bool near = m.Detail >= 1f;
        // Three quarters of a turn points to negative z, the back. v runs from one side of the
        // opening round to the other.
        float Angle(float v) => (0.75f + open / 2f + v * (1f - open)) * MathF.Tau;

        static float Bulge(float t) => 1f - MathF.Pow(2f * t - 1f, 4f);

        (int Row, int Bag, float Round) Place(float u, float v)
        {
            // u crosses the wall from the inner foot over the top to the outer foot, so there are
            // twice Rows rows. Odd rows are shifted by half a bag.
            float row = u * Rows * 2f, bag = v * bags + ((int)row % 2 == 0 ? 0f : 0.5f);
            float up = row - MathF.Floor(row), along = bag - MathF.Floor(bag);
            return ((int)row, (int)bag, Bulge(up) * (0.45f + 0.55f * Bulge(along)));
        }

        m.In(Bags).Patch(near ? Rows * 6 : 6, near ? bags * 4 : 40, (u, v) =>
        {
            // In single precision the sine of pi comes out slightly below 0, and a fractional
            // power of that is not a number, so Max holds it at 0.
            float up = u * MathF.PI, bulge = near ? 0.87f + 0.14f * Place(u, v).Round : 1f, r = radius - MathF.Cos(up) * 0.9f * bulge;
            float top = height * (0.9f + 0.1f * bulge), y = MathF.Pow(MathF.Max(MathF.Sin(up), 0f), 0.8f) * top;
            return new Vector3(x + MathF.Cos(Angle(v)) * r, y, z + MathF.Sin(Angle(v)) * r);
        }, (_, v) => new Vector3(x + MathF.Cos(Angle(v)) * radius, 0f, z + MathF.Sin(Angle(v)) * radius), (u, v) =>
        {
            var (row, bag, round) = Place(u, v);
            return Bags.Colour * ((near ? 0.4f + 0.44f * round : 0.8f) + 0.22f * Noise.Random(row, bag, 3));
        });
    }

    /// <summary>Wooden crates.</summary>
    public static void Crates(this MeshBuilder m, float x, float z, int seed, int count = 5)
    {
        for (int i = 0; i < count; i++)
        {
            // Three crates stand in a row and the next three above them. A seventh would take the
            // place of the fourth, so count should not go above 6.
            float size = 0.8f + 0.5f * Noise.Random(i, seed), up = i >= 3 ? 2.3f : 0f;
            Vector3 middle = new(x + (i % 3 - 1) * 2.5f, up + size, z + 0.6f * Noise.Random(i, seed, 2)), half = new(size * 1.2f, size, size);
            Finish wood = i % 3 == 0 ? Olive : Wood;
            m.In(wood).Box(middle, half);
            if (m.Detail < 1f)
                continue;
            m.In(new(wood.Colour * 0.8f, wood.Surface));
            foreach (float end in (ReadOnlySpan<float>)[-0.86f, 0.86f])
                m.Box(middle + Vector3.UnitX * (end * half.X), half * new Vector3(0.1f, 1.04f, 1.05f));
            m.Box(middle, half * new Vector3(0.8f, 0.08f, 1.04f));
        }
    }

    public static void Barrels(this MeshBuilder m, float x, float z, int count = 4)
    {
        for (int i = 0; i < count; i++)
            m.In(i % 2 == 0 ? Red : Iron).Pillar(x + i % 2 * 1.5f, 0, z + i / 2 * 1.5f, 1.7f, 0.62f, 0.62f, 10);
    }

    /// <summary>Empty cartridge cases beside a gun.</summary>
    public static void Cases(this MeshBuilder m, float x, float z)
    {
        if (m.Detail < 1f)
            return;
        m.In(new(new(0.66f, 0.5f, 0.22f), new Surface(0.8f, 0.35f)));
        for (int i = 0; i < 14; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * 2.4f);
            Vector3 place = new(x + 1.5f * (Noise.Random(i, 1) - 0.5f), 0.72f, z + 1.5f * (Noise.Random(i, 2) - 0.5f));
            m.Post(place, place + new Vector3(cos, 0f, sin) * 0.55f, 0.09f, 0.07f, 8);
        }
    }

    public static void Flag(this MeshBuilder m, float x, float z, float height, Finish cloth)
    {
        m.In(White).Pillar(x, 0, z, height, 0.16f, 0.08f, 6);
        // A Patch faces one way, so the cloth is made twice, 0.02 apart, with the inner points on
        // opposite sides. The wave is 0 at v = 0, which keeps the cloth at the pole.
        m.In(cloth).Patch(1, 6, (u, v) => new Vector3(x + 0.2f * MathF.Sin(v * 5f), height - 0.2f - u * 2.2f, z - v * 3.6f),
            (_, _) => new Vector3(x - 9f, height, z));
        m.Patch(1, 6, (u, v) => new Vector3(x - 0.02f + 0.2f * MathF.Sin(v * 5f), height - 0.2f - u * 2.2f, z - v * 3.6f),
            (_, _) => new Vector3(x + 9f, height, z));
    }

    /// <summary>Lattice mast with four legs.</summary>
    public static void Lattice(this MeshBuilder m, Finish finish, float x, float z, float foot, float height, float wide, float narrow, int steps = 4)
    {
        m.In(finish);
        Vector3 At(int corner, float t)
        {
            float half = wide + (narrow - wide) * t;
            return new Vector3(x + ((corner & 1) == 0 ? half : -half), foot + height * t, z + (corner is 0 or 1 ? half : -half));
        }

        // The corners in their order round the square. Counting 0, 1, 2, 3 would lead the braces
        // from 1 to 2 through the middle, as the lowest bit of a corner chooses its side in x and
        // the other bit its side in z.
        int[] round = [0, 1, 3, 2];
        for (int i = 0; i < 4; i++)
        {
            m.Post(At(round[i], 0f), At(round[i], 1f), 0.16f, 0.12f, 4);
            for (int k = 0; k < steps; k++)
                m.Post(At(round[i], k / (float)steps), At(round[(i + 1) % 4], (k + 1f) / steps), 0.07f, 0.07f, 3);
        }
    }
}
