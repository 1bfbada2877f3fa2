/*
 * Paints one square sheet of worn metal and offers it as a shared Skin, which Register hands to
 * the session's models. Paint asks Spot for each pixel, with x and y running from 0 to 1. Spot
 * finds the nearest joint first, since rivets, grime and chips all depend on that distance, and
 * then lays relief, words, dirt and bare metal over each other in this order. Tiled noise and
 * wrapped distances keep opposite edges alike.
 */
using Saltwing.Engine;
using static Saltwing.Engine.Noise;

namespace Saltwing.Game.Models;

/// <summary>Texture of worn, painted metal for vehicles, guns and ships: plates with joints and rivets, hatches, labels, dirt. It only darkens the colour of
/// the material, and repeats without seams.</summary>
sealed class WornSheet : IContent
{
    const int Size = 1024;

    /// <summary>
    /// A whole number of rivets, 28, fits the sheet, so their rows continue across its edges.
    /// </summary>
    const float Pixel = 1f / Size, Rivet = 1f / 28f, Clean = 0.9f;

    /// <summary>
    /// Must stay above the words: static fields are set in the order of the text, and the words
    /// copy these colours.
    /// </summary>
    static readonly Vector3 ink = new(0.16f, 0.17f, 0.19f), warning = new(0.74f, 0.2f, 0.15f);

    /// <summary>Columns of plates: right end of each, and positions of its horizontal joints.</summary>
    static readonly (float End, float[] Joints)[] columns = [(0.34f, [0f, 0.46f]), (0.72f, [0.2f, 0.62f]), (1f, [0.08f, 0.5f, 0.8f])];

    static readonly (string Text, float X, float Y, float Size, Vector3 Colour)[] words =
    [
        ("NO STEP", 0.05f, 0.38f, 0.026f, ink), ("DANGER", 0.42f, 0.54f, 0.03f, warning), ("LIFT HERE", 0.76f, 0.44f, 0.018f, ink),
        ("REMOVE COVER", 0.06f, 0.6f, 0.014f, warning), ("HANDLE WITH CARE", 0.4f, 0.11f, 0.015f, ink), ("TEST", 0.8f, 0.74f, 0.02f, ink),
    ];

    static readonly (float X, float Y, float HalfWidth, float HalfHeight)[] hatches =
        [(0.2f, 0.2f, 0.07f, 0.045f), (0.52f, 0.4f, 0.05f, 0.07f), (0.86f, 0.24f, 0.06f, 0.04f), (0.18f, 0.8f, 0.05f, 0.05f), (0.6f, 0.9f, 0.06f, 0.035f)];

    public static readonly Skin Skin = new("worn-sheet", typeof(WornSheet).Module.ModuleVersionId.ToString(), Paint);

    public void Register(Session session) => session.World.PictureModels.Sheet = Skin;

    static Picture Paint()
    {
        var pixels = new byte[Size * Size * 4];
        Parallel.For(0, Size, j =>
        {
            for (int i = 0; i < Size; i++)
            {
                var (colour, matt) = Spot((i + 0.5f) * Pixel, (j + 0.5f) * Pixel);
                int k = (j * Size + i) * 4;
                (pixels[k], pixels[k + 1], pixels[k + 2], pixels[k + 3]) = (Byte(colour.X), Byte(colour.Y), Byte(colour.Z), Byte(1f - matt));
            }
        });
        return new Picture(Size, Size, pixels);
    }

    static (Vector3 Colour, float Matt) Spot(float x, float y)
    {
        int column = x < columns[0].End ? 0 : x < columns[1].End ? 1 : 2;
        // Starts with the nearer vertical joint, along which y counts the rivets.
        float left = column == 0 ? 0f : columns[column - 1].End, right = columns[column].End, joint = MathF.Min(x - left, right - x), along = y;
        int plate = 0;
        foreach (float foot in columns[column].Joints)
        {
            // Wraps around the sheet: for y = 0.98 and a joint at 0 the distance is 0.02, not
            // 0.98.
            float away = MathF.Abs(y - foot - MathF.Floor(y - foot + 0.5f));
            // A nearer horizontal joint takes over, and its rivets must be counted along x.
            if (away < joint)
                (joint, along) = (away, x);
            plate += y > foot ? 1 : 0;
        }
        float dirt = Tiled(x, y, 7f, 7f, 11), grain = Tiled(x, y, 60f, 60f, 3), runs = Tiled(x, y, 50f, 4f, 5);
        // The remainder joins the plate above the last joint with the one below the first. With
        // joints at 0.2 and 0.62, y = 0.7 counts 2 and y = 0.1 counts 0, and both get shade 0, so
        // no step shows at the edge.
        Vector3 colour = new(Clean * (0.965f + 0.05f * Random(column, plate % columns[column].Joints.Length, 4)));
        // The dot is the distance to the nearest rivet, 0.013 away from the joint.
        float line = Line(joint - 0.0012f), turn = along / Rivet - MathF.Floor(along / Rivet) - 0.5f, dot = MathF.Sqrt(Square(joint - 0.013f) + Square(turn * Rivet));
        foreach (var (hx, hy, halfWidth, halfHeight) in hatches)
        {
            float across = MathF.Abs(x - hx) - halfWidth, up = MathF.Abs(y - hy) - halfHeight;
            line = MathF.Max(line, 0.9f * Line(MathF.Abs(MathF.Max(across, up))));
            // Screws sit 0.009 inside each corner. They share the distance of the rivets, so the
            // lines below draw both alike.
            if (across < 0f && up < 0f)
                dot = MathF.Min(dot, MathF.Sqrt(Square(across + 0.009f) + Square(up + 0.009f)));
        }
        // joints have a light far edge, rivets a light head
        colour += new Vector3(0.07f * Line(MathF.Abs(joint - 0.0038f)) + 0.06f * Line(MathF.Abs(dot - 0.001f)));
        colour *= 1f - 0.34f * Line(MathF.Abs(dot - 0.0036f));
        // Written before the dirt, so that grime and chips also cover the words.
        foreach (var (text, tx, ty, size, paint) in words)
            colour = Vector3.Lerp(colour, paint, 0.82f * Stencil.At(text, (x - tx) / size, (y - ty) / size, 0.085f, Pixel / size));
        // dirt along the joints, and streaks below them
        float grime = Step(0.42f, 0.85f, dirt) * 0.2f + 0.22f * MathF.Exp(-joint * 55f) * dirt + 0.1f * Step(0.5f, 0.9f, runs);
        colour = Vector3.Lerp(colour, new Vector3(0.33f, 0.29f, 0.24f), grime) * (0.97f + 0.05f * grain);
        // bright metal where the paint has chipped off
        float chip = Step(0.72f, 0.76f, Tiled(x, y, 46f, 46f, 21)) * Step(0.03f, 0.004f, joint);
        // The joint darkens first, so bare metal can cover it.
        colour = Vector3.Lerp(colour * (1f - 0.62f * line), Vector3.One, chip * 0.7f);
        return (colour, Smooth.Clamp01(0.1f + 0.5f * grime + 0.25f * grain - 0.4f * chip));
    }

    /// <summary>Noise that repeats without a seam at the edges of the texture.</summary>
    static float Tiled(float x, float y, float fineX, float fineY, int seed)
    {
        const float Seam = 0.85f;
        // The shift by 2 keeps the noise coordinates positive, even for x - 1.
        float At(float u, float v) => Layers((u + 2f) * fineX, (v + 2f) * fineY, 3, seed);
        // Past the seam the noise blends into its copy one sheet earlier, so x = 1 ends on the
        // value of x = 0. Halfway, at 0.925, both count equally.
        float Row(float v) => x < Seam ? At(x, v) : Smooth.Lerp(At(x, v), At(x - 1f, v), (x - Seam) / (1f - Seam));
        return y < Seam ? Row(y) : Smooth.Lerp(Row(y), Row(y - 1f), (y - Seam) / (1f - Seam));
    }

    /// <summary>
    /// Full up to 0.6 pixels and gone at 1.6, so a line keeps a soft edge.
    /// </summary>
    static float Line(float away) => Smooth.Clamp01(1.6f - away / Pixel);

    static float Square(float x) => x * x;

    static byte Byte(float c) => (byte)(255f * Smooth.Clamp01(c));
}
