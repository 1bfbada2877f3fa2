using System.Globalization;
using System.Numerics;

namespace Saltwing.Engine;

/// <summary>
/// Builds an item from a line of words. Lengths are metres for weapons; z leads to the nose, y up, x to the right.
/// <code>
/// paint RRGGBB   metal m rough        colour and shine of what follows: metal 0 to 1, rough 0 to 1
/// body length radius nose             a round body from z 0, its nose in the colour of "tip RRGGBB"
/// blunt length radius tail            a bomb: round at its front, narrow at its tail
/// band z width RRGGBB                 a ring around the last body
/// fins z chord span sweep count       around the last body, swept back
/// block x y z  width height depth     its middle and its size; "roof part" before it makes the top smaller
/// rod x y z  x y z  radius radius     between two points, as thick at each end as asked for
/// plate sides radius hole height      lies flat, standing on y 0; 6 sides make a nut, 40 a coin
/// again x y z  times                  all so far once more, each time shifted further
/// view yaw pitch roll
/// </code>
/// </summary>
sealed class ItemModeller
{
    const int Around = 28;
    static readonly Vector3 SideView = new(-112, 14, 12);

    readonly string[] words;
    readonly MeshBuilder builder = new();
    int next;
    Vector3 origin, view = SideView, tip = new(0.17f, 0.2f, 0.23f);
    float radius = 0.1f, roof = 1;

    public ItemModeller(string description) => words = description.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    public ItemModel Build()
    {
        Run(words.Length);
        return new ItemModel(new Model("Item") { Mesh = builder.Build(), Material = new Material() }, view);
    }

    void Run(int end)
    {
        while (next < end)
            Do(words[next++]);
    }

    void Do(string word)
    {
        switch (word)
        {
            case "paint": builder.Colour = Paint(); break;
            case "metal": builder.Surface = new Surface(Number(), Number()); break;
            case "tip": tip = Paint(); break;
            case "body": Body(Number(), Number(), Number()); break;
            case "blunt": Blunt(Number(), Number(), Number()); break;
            case "band": Band(Number(), Number(), Paint()); break;
            case "fins": Fins(Number(), Number(), Number(), Number(), (int)Number()); break;
            case "roof": roof = Number(); break;
            case "block": builder.Box(origin + Point(), Point() / 2, roof, roof); break;
            case "rod": builder.Post(origin + Point(), origin + Point(), Number(), Number(), Around); break;
            case "plate": Plate((int)Number(), Number(), Number(), Number()); break;
            case "again": Again(next - 1, Point(), (int)Number()); break;
            case "view": view = Point(); break;
            default: throw new FormatException($"no word for items: {word}");
        }
    }

    void Body(float length, float thick, float nose)
    {
        radius = thick;
        float shoulder = length - nose;
        Turned([(0, thick * 0.8f), (0.04f, thick), (shoulder, thick)]);
        Vector3 paint = builder.Colour;
        builder.Colour = new(0.13f, 0.15f, 0.17f);
        builder.Disc(origin + new Vector3(0, 0, 0.002f), -Vector3.UnitZ, thick * 0.8f, Around);
        builder.Colour = tip;
        builder.Patch(7, Around,
            (u, v) => origin + Round(v, thick * MathF.Sqrt(MathF.Max(0, 1 - u * u)) * (1 - 0.12f * u)) + Vector3.UnitZ * (shoulder + nose * u),
            (u, _) => origin + Vector3.UnitZ * (shoulder + nose * u * 0.9f));
        builder.Colour = paint;
    }

    void Blunt(float length, float thick, float tail)
    {
        radius = thick;
        Turned([(0, thick * 0.42f), (tail, thick)]);
        Turned([(tail, thick), (length - thick, thick)]);
        builder.Patch(8, Around,
            (u, v) => origin + Round(v, thick * MathF.Cos(u * MathF.PI / 2)) + Vector3.UnitZ * (length - thick + thick * MathF.Sin(u * MathF.PI / 2)),
            (_, _) => origin + Vector3.UnitZ * (length - thick));
    }

    void Band(float z, float width, Vector3 colour)
    {
        Vector3 paint = builder.Colour;
        builder.Colour = colour;
        radius *= 1.012f;
        Turned([(z, radius), (z + width, radius)]);
        radius /= 1.012f;
        builder.Colour = paint;
    }

    /// <summary>Straight pieces between points of a profile: place and radius.</summary>
    void Turned((float Z, float Radius)[] profile)
    {
        for (int i = 0; i + 1 < profile.Length; i++)
        {
            var (a, b) = (profile[i], profile[i + 1]);
            Vector3 Middle(float u) => origin + Vector3.UnitZ * (a.Z + (b.Z - a.Z) * u);
            builder.Patch(1, Around, (u, v) => Middle(u) + Round(v, a.Radius + (b.Radius - a.Radius) * u), (u, _) => Middle(u));
        }
    }

    void Fins(float z, float chord, float span, float sweep, int count)
    {
        const float Thick = 0.02f;
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI / 4 + i * MathF.Tau / count);
            Vector3 outward = new(cos, sin, 0), up = new(-sin, cos, 0);
            Vector3 At(float away, float along) => origin + outward * away + Vector3.UnitZ * along;
            builder.Foil(
                [
                    new Station(At(radius * 0.9f, z + chord), At(radius * 0.9f, z), Thick),
                    new Station(At(radius + span, z + chord - sweep), At(radius + span, z), Thick / 2)
                ], up, 4);
        }
    }

    void Plate(int sides, float wide, float hole, float height)
    {
        Vector3 Edge(int i, float r, float y)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / sides);
            return origin + new Vector3(r * sin, y, r * cos);
        }
        // The edges are broken, so that they catch the light.
        float bevel = MathF.Min(height * 0.2f, wide * 0.08f);
        (float Radius, float Y)[] profile = [(hole, 0), (wide, 0), (wide, height - bevel), (wide - bevel, height), (hole, height), (hole, 0)];
        for (int i = 0; i < sides; i++)
        {
            for (int k = 0; k + 1 < profile.Length; k++)
            {
                var (a, b) = (profile[k], profile[k + 1]);
                Vector3 inside = Edge(i, (wide + hole) / 2, height / 2);
                if (a != b && (a.Radius > 0 || b.Radius > 0))
                    builder.Face(Edge(i, a.Radius, a.Y), Edge(i + 1, a.Radius, a.Y), Edge(i + 1, b.Radius, b.Y), Edge(i, b.Radius, b.Y), inside);
            }
        }
    }

    void Again(int before, Vector3 shift, int times)
    {
        int after = next;
        Vector3 start = origin;
        for (int i = 1; i <= times; i++)
        {
            origin = start + shift * i;
            next = 0;
            Run(before);
        }
        (origin, next) = (start, after);
    }

    static Vector3 Round(float turn, float radius)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        return new Vector3(cos, sin, 0) * radius;
    }

    Vector3 Point() => new(Number(), Number(), Number());

    Vector3 Paint()
    {
        string word = Word();
        if (word.Length != 6 || !uint.TryParse(word, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out _))
            throw new FormatException($"no colour: {word}");
        Colour colour = Colour.Hex(word);
        return new Vector3(colour.R, colour.G, colour.B);
    }

    float Number() => NamedLines.Number(Word());

    string Word() => next < words.Length ? words[next++] : throw new FormatException("the description ends too early");
}
