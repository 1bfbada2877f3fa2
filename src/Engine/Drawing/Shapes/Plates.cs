using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Details of machines: bevelled edges, sheets of painted metal around every piece, and lettering.</summary>
public sealed partial class MeshBuilder
{
    /// <summary>Offset of the texture for each direction of a face. Without it, neighbouring pieces would show the same part of the sheet.</summary>
    static readonly Vector3 Shift = new(1.37f, 2.11f, 0.73f);

    /// <summary>Colour of bare metal, which shows at worn edges.</summary>
    static readonly Vector3 Bare = new(0.66f, 0.68f, 0.70f);

    const float Worn = 0.3f;

    /// <summary>Thickness of a part of a building, in multiples of the bevel, below which it gets no bevelled edges because they would not show.</summary>
    const float Thin = 8f;

    /// <summary>Roughness from which a surface counts as cloth or rubber, which has no paint.</summary>
    const float Cloth = 0.8f;

    /// <summary>Width of the bevelled edges of boxes and posts, in metres; 0: sharp edges.</summary>
    public float Bevel { get; set; }

    /// <summary>Size of the skin in metres when it is repeated over every piece; 0: <see cref="SkinMap"/> gives the texture coordinates.</summary>
    public float Sheet { get; set; }

    bool Bevelled(float thinnest) => Bevel > 0f && Detail >= 1f && (Storey <= 0f || thinnest > Bevel * Thin);

    Vector3 EdgeColour => Surface.Rough < Cloth ? Vector3.Lerp(Colour, Bare, Worn) : Colour;

    /// <summary>The surface, marked as painted where it has paint. Glass is too smooth for it, cloth and rubber are too rough, and bare metal and
    /// lamps have none.</summary>
    Surface Wrapped => Walled || Sheet > 0f && Surface is { Metal: < 0.5f, Glow: 0f, Rough: > 0.2f and < Cloth } ? Surface with { Painted = 1f } : Surface;

    /// <summary>Adds lettering to a surface. Each stroke is a row of narrow faces.</summary>
    /// <param name="height">height of a letter in metres</param>
    /// <param name="surface">converts metres to the right and up along the text to a point on the surface</param>
    public void Write(string text, float height, Func<float, float, Vector3> surface, Vector3 inside)
    {
        const float Thick = 0.075f, Piece = 0.4f;
        if (Detail < 1f)
            return;
        foreach (var (from, to) in Stencil.Lines(text))
        {
            Vector2 way = Vector2.Normalize(to - from) * Thick, side = new(-way.Y, way.X), first = from - way, last = to + way;
            // a long stroke would sink into a round surface, so it is divided into pieces
            int pieces = (int)MathF.Ceiling(Vector2.Distance(first, last) / Piece);
            Vector3 At(float share, Vector2 aside)
            {
                Vector2 place = (Vector2.Lerp(first, last, share) + aside) * height;
                return surface(place.X, place.Y);
            }

            for (int i = 0; i < pieces; i++)
            {
                float a = i / (float)pieces, b = (i + 1f) / pieces;
                Face(At(a, side), At(b, side), At(b, -side), At(a, -side), inside);
            }
        }
    }

    /// <summary>Adds a box, given by its centre and half its size. The top may be narrower than the bottom.</summary>
    public void Box(Vector3 centre, Vector3 half, float topX = 1f, float topZ = 1f)
    {
        float thinnest = MathF.Min(half.X, MathF.Min(half.Y, half.Z)), bevel = Bevelled(thinnest) ? MathF.Min(Bevel, thinnest * 0.4f) : 0f;
        Vector3 cut = Vector3.One - new Vector3(bevel) / half;
        Vector3 Corner(float x, float y, float z) => centre + half * new Vector3(
            x * (1f + (topX - 1f) * (y + 1f) / 2f), y, z * (1f + (topZ - 1f) * (y + 1f) / 2f));
        for (int s = -1; s <= 1; s += 2)
        {
            Face(Corner(s, -cut.Y, -cut.Z), Corner(s, cut.Y, -cut.Z), Corner(s, cut.Y, cut.Z), Corner(s, -cut.Y, cut.Z), centre);
            Face(Corner(-cut.X, s, -cut.Z), Corner(cut.X, s, -cut.Z), Corner(cut.X, s, cut.Z), Corner(-cut.X, s, cut.Z), centre);
            Face(Corner(-cut.X, -cut.Y, s), Corner(cut.X, -cut.Y, s), Corner(cut.X, cut.Y, s), Corner(-cut.X, cut.Y, s), centre);
        }
        if (bevel <= 0f)
            return;
        Vector3 paint = Colour;
        Colour = EdgeColour;
        for (int a = -1; a <= 1; a += 2)
        {
            for (int b = -1; b <= 1; b += 2)
            {
                Face(Corner(a, b * cut.Y, -cut.Z), Corner(a, b * cut.Y, cut.Z), Corner(a * cut.X, b, cut.Z), Corner(a * cut.X, b, -cut.Z), centre);
                Face(Corner(a, -cut.Y, b * cut.Z), Corner(a, cut.Y, b * cut.Z), Corner(a * cut.X, cut.Y, b), Corner(a * cut.X, -cut.Y, b), centre);
                Face(Corner(-cut.X, a, b * cut.Z), Corner(cut.X, a, b * cut.Z), Corner(cut.X, a * cut.Y, b), Corner(-cut.X, a * cut.Y, b), centre);
                foreach (int c in (ReadOnlySpan<int>)[-1, 1])
                {
                    Vector3 last = Corner(a * cut.X, b * cut.Y, c);
                    Face(Corner(a, b * cut.Y, c * cut.Z), Corner(a * cut.X, b, c * cut.Z), last, last, centre);
                }
            }
        }
        Colour = paint;
    }

    /// <summary>Adds a round post with closed ends between two points. The radius may differ at the ends.</summary>
    public void Post(Vector3 from, Vector3 to, float radius, float endRadius, int around = 10)
    {
        Vector3 axis = Space.Normal(to - from);
        Vector3 side = Space.Normal(Vector3.Cross(axis, MathF.Abs(axis.Y) > 0.9f ? Vector3.UnitZ : Vector3.UnitY));
        Vector3 other = Vector3.Cross(axis, side);
        float thinnest = MathF.Min(MathF.Min(radius, endRadius), Vector3.Distance(from, to));
        float bevel = Bevelled(thinnest) ? MathF.Min(Bevel, thinnest * 0.25f) : 0f;
        void Piece(Vector3 a, Vector3 b, float first, float last) => Patch(1, around, (u, v) =>
            Vector3.Lerp(a, b, u) + (side * MathF.Cos(v * MathF.Tau) + other * MathF.Sin(v * MathF.Tau)) * (first + (last - first) * u),
            (u, _) => Vector3.Lerp(a, b, u) + axis * (first > last ? -1f : first < last ? 1f : 0f) * bevel);
        if (bevel > 0f)
        {
            Vector3 paint = Colour;
            Colour = EdgeColour;
            Piece(from, from + axis * bevel, radius - bevel, radius);
            Piece(to - axis * bevel, to, endRadius, endRadius - bevel);
            Colour = paint;
        }
        Piece(from + axis * bevel, to - axis * bevel, radius, endRadius);
        // the ends of a thin bar on a building do not show
        if (Storey > 0f && thinnest < Bevel)
            return;
        Disc(from, -axis, radius - bevel, around);
        Disc(to, axis, endRadius - bevel, around);
    }

    /// <summary>Adds a post with a bore at its far end that is dark inside.</summary>
    /// <param name="depth">depth of the bore</param>
    public void Tube(Vector3 from, Vector3 to, float radius, float bore, float depth, int around = 14)
    {
        Vector3 axis = Space.Normal(to - from);
        Vector3 side = Space.Normal(Vector3.Cross(axis, MathF.Abs(axis.Y) > 0.9f ? Vector3.UnitZ : Vector3.UnitY));
        Vector3 other = Vector3.Cross(axis, side), ground = to - axis * depth;
        Vector3 Rim(float v) => side * MathF.Cos(v * MathF.Tau) + other * MathF.Sin(v * MathF.Tau);
        Patch(1, around, (u, v) => Vector3.Lerp(from, to, u) + Rim(v) * radius, (u, _) => Vector3.Lerp(from, to, u));
        Patch(1, around, (u, v) => to + Rim(v) * (bore + (radius - bore) * u), (_, _) => to - axis);
        Disc(from, -axis, radius, around);
        var (paint, surface) = (Colour, Surface);
        // the wall of the bore, which is seen from inside
        Patch(1, around, (u, v) => Vector3.Lerp(to, ground, u) + Rim(v) * bore, (u, v) => Vector3.Lerp(to, ground, u) + Rim(v) * (bore * 2f),
            (u, _) => paint * (0.5f - 0.4f * u));
        (Colour, Surface) = (new(0.02f), new Surface(0f, 0.9f));
        Disc(ground, axis, bore, around);
        (Colour, Surface) = (paint, surface);
    }

    /// <summary>Adds a hose or cable that hangs between two points.</summary>
    public void Hose(Vector3 from, Vector3 to, Vector3 sag, float radius, int steps = 8)
    {
        Vector3 way = Space.Normal(to - from), side = Space.Normal(Vector3.Cross(way, Space.Normal(sag))), other = Space.Normal(Vector3.Cross(way, side));
        Vector3 Middle(float u) => Vector3.Lerp(from, to, u) + sag * (4f * u * (1f - u));
        Patch(steps, 6, (u, v) => Middle(u) + (side * MathF.Cos(v * MathF.Tau) + other * MathF.Sin(v * MathF.Tau)) * radius, (u, _) => Middle(u));
    }

    /// <summary>Texture coordinates of a point on a flat face, with the sheet upright.</summary>
    Vector2 Flat(Vector3 point, Vector3 normal)
    {
        Vector3 right = Space.Normal(Vector3.Cross(normal, MathF.Abs(normal.Y) > 0.7f ? Vector3.UnitZ : Vector3.UnitY)), up = Vector3.Cross(right, normal);
        return new Vector2(Vector3.Dot(point, right) + Vector3.Dot(normal, Shift), Vector3.Dot(point, up)) / Sheet;
    }

    /// <summary>Texture coordinates of a curved surface as if it were unrolled: its length to the right, its girth upwards.</summary>
    static (float[] Along, float[] Around) Unroll(int rows, int columns, Func<float, float, Vector3> surface, Vector3 inside)
    {
        Vector3 middle = surface(0.5f, 0.5f), right = surface(0.5f + Probe, 0.5f) - middle, up = surface(0.5f, 0.5f + Probe) - middle;
        // the direction is chosen so that lettering on the sheet is not mirrored
        float hand = Vector3.Dot(Vector3.Cross(right, up), middle - inside) > 0f ? -1f : 1f, turn = up.Y * hand < 0f ? -1f : 1f;
        float[] Measure(int steps, Func<float, Vector3> line)
        {
            var way = new float[steps + 1];
            way[0] = Vector3.Dot(surface(0f, 0f), Shift);
            for (int i = 1; i <= steps; i++)
                way[i] = way[i - 1] + Vector3.Distance(line((i - 1f) / steps), line(i / (float)steps));
            return way;
        }

        return ([.. Measure(rows, u => surface(u, 0f)).Select(way => way * turn)],
            [.. Measure(columns, v => surface(0.5f, v)).Select(way => way * hand * turn)]);
    }

    /// <summary>Whether the surface is a closed body that lies on its side. Its two halves get separate texture coordinates, or the sheet would be
    /// upside down on one of them.</summary>
    static bool Lies(Func<float, float, Vector3> surface)
    {
        Vector3 first = surface(0.5f, 0f), across = surface(0.5f, 0.5f) - first, along = surface(0.6f, 0f) - surface(0.4f, 0f);
        return Vector3.DistanceSquared(first, surface(0.5f, 1f)) < 1e-6f && MathF.Abs(across.Y) < across.Length() * 0.1f
            && MathF.Abs(along.Y) < along.Length() * 0.5f;
    }
}
