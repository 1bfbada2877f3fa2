/*
 * Turns the gun and launcher words of a description into mesh parts. Do reads the numbers and
 * calls one method per word, with Origin already added to the position. Barrels, receivers and
 * launch tubes lie along z, the tubes of Cells along y. Sizes derive from the radius or half size
 * passed in, so a part keeps its proportions at any scale. In swaps the finish for one group of
 * parts, and Near keeps small parts out of the distant mesh. Cells and Tube colour their rounds
 * with tip, so that word has to come before them.
 */
using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Guns, ammunition belts and launch tubes.</summary>
sealed partial class ItemModeller
{
    void Barrel(Vector3 from, float length, float thick)
    {
        Vector3 At(float along) => from + Vector3.UnitZ * along;
        // The brake is 5.5 radii long but at most a fifth of the barrel. With length 1 and radius
        // 0.02 it takes min(0.11, 0.2) = 0.11, so the plain barrel ends at 0.89 and the jacket at
        // 0.46.
        float jacket = length * 0.46f, brake = MathF.Min(thick * 5.5f, length * 0.2f);
        builder.Post(from, At(length - brake), thick, thick * 0.82f, 14);
        builder.Tube(At(length - brake), At(length), thick * 1.45f, thick * 0.72f, thick * 3f, 16);
        if (!Near)
            return;
        In((builder.Colour * 0.8f, builder.Surface), () => builder.Post(from, At(jacket), thick * 1.6f, thick * 1.5f, 18));
        In(steel, () => builder.Post(At(jacket - thick * 0.4f), At(jacket + thick * 0.6f), thick * 1.75f, thick * 1.75f, 18));
        In(shadow, () =>
        {
            Holes(jacket * 0.08f, jacket * 0.92f, thick * 3.2f, thick * 1.58f, thick * 0.5f, 6);
            Holes(length - brake * 0.8f, length - brake * 0.15f, brake * 0.3f, thick * 1.47f, thick * 0.42f, 4);
        });

        void Holes(float first, float last, float apart, float away, float size, int around)
        {
            // Nothing is cut out: the holes are dark discs laid at the surface. Rounding down to
            // whole rows widens the spacing a little. For the jacket of a barrel of length 1 and
            // radius 0.02, 0.386 / 0.064 gives 6 rows of 6 discs.
            int rows = Math.Max(1, (int)((last - first) / apart));
            for (int i = 0; i < rows * around; i++)
            {
                // Odd rows are turned by half a step. With 6 around, i = 7 is the second disc of
                // row 1: 1.5 / 6 = 0.25 of a turn, which points straight up.
                Vector3 outward = Round((i % around + 0.5f * (i / around % 2)) / around, 1f);
                builder.Disc(At(first + (i / around + 0.5f) * (last - first) / rows) + outward * away, outward, size, 8);
            }
        }
    }

    /// <summary>Adds a receiver with a hinged lid, an ejection port, a handle, a buffer at the back, and the trunnions of its mount.</summary>
    void Breech(Vector3 middle, Vector3 half)
    {
        builder.Box(middle, half);
        if (!Near)
            return;
        Vector3 paint = builder.Colour;
        // Coordinates are shares of the half size, so ±1 is a face of the receiver and 1.02 lies
        // just outside it. Radii below use half.Y alone, which keeps round parts round in a
        // receiver that is not a cube.
        Vector3 At(float x, float y, float z) => middle + half * new Vector3(x, y, z);
        In((paint * 0.8f, builder.Surface), () =>
        {
            builder.Box(At(0f, 1.08f, 0.2f), half * new Vector3(0.8f, 0.14f, 0.66f), 0.86f, 0.96f);
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
                builder.Box(At(side * 1.02f, -0.3f, 0f), half * new Vector3(0.06f, 0.5f, 0.9f));
        });
        In(steel, () =>
        {
            builder.Post(At(-0.7f, 1.16f, 0.9f), At(0.7f, 1.16f, 0.9f), half.Y * 0.1f, half.Y * 0.1f, 10);
            builder.Box(At(0f, 1.12f, -0.56f), half * new Vector3(0.3f, 0.1f, 0.06f));
            builder.Post(At(0f, 0f, -1f), At(0f, 0f, -1.22f), half.Y * 0.62f, half.Y * 0.56f, 20);
            builder.Post(At(0f, 0f, -1.2f), At(0f, 0f, -1.3f), half.Y * 0.36f, half.Y * 0.3f, 6);
            builder.Post(At(0f, 0f, 0.98f), At(0f, 0f, 1.16f), half.Y * 0.7f, half.Y * 0.62f, 20);
            builder.Post(At(-1.3f, -0.45f, 0.5f), At(1.3f, -0.45f, 0.5f), half.Y * 0.2f, half.Y * 0.2f, 14);
            // the handle, and screws along the plates
            builder.Post(At(1f, 0.5f, -0.5f), At(1.5f, 0.5f, -0.5f), half.Y * 0.07f, half.Y * 0.09f, 8);
            // Six screws per side, in three columns of two. i = 9 gives the right side, the lower
            // row (odd) and column 9 % 6 / 2 = 1, which is z 0. They start at 1.08, the outer face
            // of the side plates.
            for (int i = 0; i < 12; i++)
            {
                float side = i < 6 ? -1f : 1f;
                Vector3 head = At(side * 1.08f, i % 2 == 0 ? 0.06f : -0.66f, (i % 6 / 2 - 1f) * 0.78f);
                builder.Post(head, head + Vector3.UnitX * (side * half.X * 0.07f), half.Y * 0.055f, half.Y * 0.05f, 6);
            }
        });
        In(dark, () => builder.Box(At(1f, 0.42f, 0.1f), half * new Vector3(0.02f, 0.24f, 0.3f)));
        In(brass, () => builder.Post(At(0.98f, 0.42f, -0.06f), At(0.98f, 0.42f, 0.24f), half.Y * 0.13f, half.Y * 0.13f, 8));
        In(dark, () => builder.Hose(At(-1.06f, 0.66f, -0.9f), At(-1.06f, 0.6f, 0.6f), new Vector3(-0.12f * half.X, -0.16f * half.Y, 0f), half.Y * 0.05f, 10));
    }

    /// <summary>Adds an ammunition belt that comes out of the side, bends, and hangs down.</summary>
    void Belt(Vector3 from, int count, float thick)
    {
        // The sign of x picks the side on which the belt leaves, and at x 0 it drops without
        // moving sideways. Centres are 2.25 radii apart, so neighbouring cases do not touch.
        float side = MathF.Sign(from.X), apart = thick * 2.25f, bend = apart * 2.4f;
        for (int i = 0; i < count; i++)
        {
            // The belt follows a quarter circle, then hangs straight. The angle is i / 2.4 for any
            // radius: round 3 is at 1.25 and still on the curve, round 4 would be at 1.67, beyond
            // π/2, so its excess length becomes the drop.
            float way = i * apart, turn = MathF.Min(way / bend, MathF.PI / 2f), down = MathF.Max(way - bend * MathF.PI / 2f, 0f);
            Vector3 middle = from + new Vector3(side * bend * MathF.Sin(turn), bend * (MathF.Cos(turn) - 1f) - down, thick * 0.7f * MathF.Sin(i * 0.9f));
            void Piece(float back, float front, float wide, float end) =>
                builder.Post(middle + Vector3.UnitZ * (thick * back), middle + Vector3.UnitZ * (thick * front), thick * wide, thick * end, Near ? 10 : 4);

            // The case ends at 3.4 and the bullet starts at 3.3, so that no gap shows between
            // them.
            In(brass, () => Piece(-6f, 3.4f, 1f, 0.94f));
            In(copper, () => Piece(3.3f, 7f, 0.78f, 0.14f));
            if (Near)
                In(steel, () => Piece(-1.6f, 0.9f, 1.12f, 1.12f));
        }
    }

    /// <summary>Adds a block of launch tubes. One of them is empty, as if it had been fired.</summary>
    void Cells(Vector3 middle, int columns, int rows, float apart, float thick)
    {
        for (int i = 0; i < columns * rows; i++)
        {
            // The position is the centre of the block's underside. With 4 columns and 2 rows, the
            // first tube stands at x −1.5 and z −0.5 spacings from it.
            Vector3 foot = middle + new Vector3(i % columns - (columns - 1) / 2f, 0f, i / columns - (rows - 1) / 2f) * apart;
            Vector3 top = foot + Vector3.UnitY * thick;
            In(steel, () => builder.Tube(foot, top, thick, thick * 0.82f, thick * 2f, Near ? 18 : 6));
            // The last tube but one stays empty: index 6 of 4 by 2. A single tube has no such
            // index and keeps its round.
            if (i != columns * rows - 2)
                In((tip, new Surface(0.1f, 0.5f)), () =>
                {
                    builder.Post(foot, top + Vector3.UnitY * (thick * 0.4f), thick * 0.78f, thick * 0.66f, Near ? 18 : 6);
                    builder.Post(top + Vector3.UnitY * (thick * 0.38f), top + Vector3.UnitY * (thick * 0.55f), thick * 0.2f, thick * 0.16f, 6);
                });
        }
    }

    void Tube(Vector3 from, float length, float thick)
    {
        Vector3 mouth = from + Vector3.UnitZ * length;
        builder.Tube(from, mouth, thick, thick * 0.84f, thick * 3f, Near ? 16 : 6);
        // The round is narrower than the bore, 0.72 to 0.84 radii, and its point sticks out of the
        // mouth by 0.3 radii.
        In((tip, new Surface(0.1f, 0.45f)), () =>
            builder.Post(mouth - Vector3.UnitZ * (thick * 2.6f), mouth + Vector3.UnitZ * (thick * 0.3f), thick * 0.72f, thick * 0.1f, 12));
    }
}
