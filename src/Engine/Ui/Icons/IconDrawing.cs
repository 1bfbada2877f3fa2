using System.Numerics;

namespace Saltwing.Engine.Ui;

public enum IconInk : byte { Stroke, Fill, Erase }

/// <summary>Lines that are drawn together in one style. Closed ones join their ends.</summary>
public readonly record struct IconPart(IconInk Ink, float Pen, IReadOnlyList<(Vector2[] Points, bool Closed)> Paths);

/// <summary>
/// An icon, described by commands on a square of 24 units, with y down:
/// <code>
/// line x y x y …            starts a line       to x y x y …      continues it
/// bend cx cy x y            continues as curve  close             joins its ends
/// arc cx cy r from to       part of a circle; 0 degrees is right, 90 down; continues an open line
/// circle cx cy r            box x y width height roundness
/// pen width                 stroke | fill | erase    draws everything since the last of these three
/// gap width                 clears a margin around the next stroke, so that it appears in front
/// </code>
/// </summary>
public sealed class IconDrawing
{
    public const float Side = 24f;
    const float DefaultPen = 1.6f;

    readonly string[] words;
    readonly List<IconPart> parts = [];
    readonly List<(List<Vector2> Points, bool Closed)> paths = [];
    int next;
    float pen = DefaultPen;

    /// <exception cref="FormatException">names the wrong word</exception>
    public IconDrawing(string text)
    {
        words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        while (next < words.Length)
            Do(words[next++]);
        if (paths.Count > 0)
            throw new FormatException("the last lines are not inked: end with stroke, fill or erase");
    }

    public IReadOnlyList<IconPart> Parts => parts;

    void Do(string word)
    {
        switch (word)
        {
            case "line": Begin(); More(); break;
            case "to": More(); break;
            case "bend": Bend(Point(), Point()); break;
            case "arc": Arc(Point(), Number(), Number(), Number()); break;
            case "circle":
                var (centre, radius) = (Point(), Number());
                Begin();
                Turn(centre, radius, 0, 360, 36);
                Close();
                break;
            case "box": Box(Point(), Point(), Number()); break;
            case "close": Close(); break;
            case "pen": pen = Number(); break;
            case "stroke": Ink(IconInk.Stroke, pen); break;
            case "fill": Ink(IconInk.Fill, 0); break;
            case "erase": Ink(IconInk.Erase, 0); break;
            case "gap": Add(IconInk.Erase, Number()); break;
            default: throw new FormatException($"no drawing word: {word}");
        }
    }

    void Ink(IconInk ink, float width)
    {
        Add(ink, width);
        paths.Clear();
    }

    void Add(IconInk ink, float width)
    {
        if (paths.Count == 0)
            throw new FormatException("there is no line to ink");
        parts.Add(new IconPart(ink, width, [.. paths.Select(path => (path.Points.ToArray(), path.Closed))]));
    }

    void Begin() => paths.Add(([], false));

    List<Vector2> Open => paths.Count > 0 && !paths[^1].Closed ? paths[^1].Points : throw new FormatException("there is no open line to go on with");

    void Close() => paths[^1] = (Open, true);

    void More()
    {
        List<Vector2> line = Open;
        do
            line.Add(Point());
        while (next < words.Length && IsNumber(words[next]));
    }

    void Bend(Vector2 control, Vector2 to)
    {
        const int Steps = 10;
        Vector2 from = Open[^1];
        for (int i = 1; i <= Steps; i++)
        {
            float t = i / (float)Steps;
            Open.Add(Vector2.Lerp(Vector2.Lerp(from, control, t), Vector2.Lerp(control, to, t), t));
        }
    }

    void Arc(Vector2 centre, float radius, float from, float to)
    {
        if (paths.Count == 0 || paths[^1].Closed)
            Begin();
        Turn(centre, radius, from, to, Math.Max(6, (int)(MathF.Abs(to - from) / 9)));
    }

    void Box(Vector2 corner, Vector2 size, float round)
    {
        Begin();
        Vector2 low = corner + new Vector2(round), high = corner + size - new Vector2(round);
        Turn(high, round, 0, 90, 5);
        Turn(new(low.X, high.Y), round, 90, 180, 5);
        Turn(low, round, 180, 270, 5);
        Turn(new(high.X, low.Y), round, 270, 360, 5);
        Close();
    }

    void Turn(Vector2 centre, float radius, float from, float to, int steps)
    {
        for (int i = 0; i <= steps; i++)
        {
            var (sin, cos) = MathF.SinCos((from + (to - from) * i / steps) * Space.ToRadians);
            Open.Add(centre + new Vector2(cos, sin) * radius);
        }
    }

    Vector2 Point() => new(Number(), Number());

    float Number() => NamedLines.Number(next < words.Length ? words[next++] : "the end");

    static bool IsNumber(string word) => char.IsAsciiDigit(word[^1]);
}
