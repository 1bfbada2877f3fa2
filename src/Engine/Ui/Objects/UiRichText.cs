/*
 * Lays out and draws text whose bracketed tags change colour and weight or insert pictures. Pieces
 * splits the text at the tags into words and pictures, Divided cuts words wider than a line, and
 * Place gives each piece an x and a line. That layout stays in placed and widths until the text,
 * style or size changes. Place alone fills widths, so it must run before widths is read.
 */
using System.Numerics;
using System.Text.RegularExpressions;

namespace Saltwing.Engine.Ui;

/// <summary>Text with colours, bold words and pictures: [c=#FFC24D]gold[/c], [b]name[/b], [icon=lock]. Text typed by players must go through
/// <see cref="Plain"/> first.</summary>
public sealed partial class UiRichText : UiText
{
    /// <summary>
    /// A null Colour means the text's own colour at the moment of drawing, so changing that needs
    /// no new layout.
    /// </summary>
    readonly record struct Piece(string Text, Colour? Colour, bool Heavy, string? Picture);

    readonly record struct Placed(Piece Piece, float X, int Line);

    List<Placed>? placed;
    readonly List<float> widths = [];

    public override float TextHeight => (Place().Count == 0 ? 1 : widths.Count) * Style.Size * LineHeight;

    /// <summary>Disables the markup in a text, so that players cannot use it.</summary>
    public static string Plain(string text) => text.Replace("[", "[\u200B");

    protected override string Shown => Mark().Replace(Text, "");

    protected override void Fit()
    {
        placed = null;
        base.Fit();
        // The base class measures the tagless text in one weight, so the width is set again from
        // the laid-out lines. Resizing clears placed but leaves widths filled.
        if (AutoSize == AutoSize.Width && widths.Count > 0)
            Width = MathF.Ceiling(widths.Max());
    }

    protected override void SizeChanged(Vector2 change)
    {
        placed = null;
        base.SizeChanged(change);
    }

    protected internal override void Draw(Canvas canvas)
    {
        // Calling base.Draw instead would also draw the tagless text.
        Looks.Draw(this, canvas);
        float step = Style.Size * LineHeight;
        List<Placed> all = Place();
        float top = Start(VerticalAlign, Height, widths.Count * step);
        // A picture costs one character, a word its full length: with 3 left, "gold" shows "gol",
        // left falls to −1 and the loop returns.
        int left = VisibleCharacters < 0 ? int.MaxValue : VisibleCharacters;
        foreach ((Piece piece, float x, int line) in all)
        {
            if (left <= 0)
                return;
            float from = Start(Align, Width, widths[line]) + x;
            if (piece.Picture is { } picture)
            {
                // Place reserves 1.3 font sizes, which leaves a gap of 0.1 to the right of the
                // picture.
                float size = Style.Size * 1.2f;
                var area = new Rect(from, top + line * step + (step - size) / 2, size, size);
                if (picture.StartsWith("icon:"))
                    canvas.Icon(picture[5..], area, piece.Colour ?? Colour);
                else
                    canvas.Picture(picture, area, Engine.Colour.White);
                left--;
                continue;
            }
            // Centres the capitals in the line: a step of 27.2 and a cap height of 14 put the
            // baseline 20.6 below the line's top.
            float baseline = top + line * step + (step + Root.Measure.CapHeight(Style.Size, Style.Weight)) / 2;
            ReadOnlySpan<char> part = piece.Text.AsSpan(0, Math.Min(left, piece.Text.Length));
            canvas.Text(part, new Vector2(from, baseline), StyleOf(piece));
            left -= piece.Text.Length;
        }
    }

    TextStyle StyleOf(Piece piece) =>
        Style with { Colour = piece.Colour ?? Colour, Weight = piece.Heavy ? Weight.SemiBold : Style.Weight };

    /// <summary>Positions of all words and pictures.</summary>
    List<Placed> Place()
    {
        if (placed is not null)
            return placed;
        placed = [];
        widths.Clear();
        widths.Add(0f);
        float room = Wraps && Width > 0f ? Width : float.PositiveInfinity;
        float x = 0f;
        foreach (Piece piece in Pieces().SelectMany(piece => Divided(piece, room)))
        {
            if (piece.Text == "\n")
            {
                widths.Add(x = 0f);
                continue;
            }
            // spaces at the end of a line need no room
            float width = piece.Picture is null ? WidthOf(piece, piece.Text.TrimEnd()) : Style.Size * 1.3f;
            // Without x > 0, a piece as wide as this at the start of a line would leave an empty
            // line above it. A piece of spaces has no width here and stays on the line.
            if (x + width > room && x > 0f && width > 0f)
                widths.Add(x = 0f);
            placed.Add(new Placed(piece, x, widths.Count - 1));
            widths[^1] = MathF.Max(widths[^1], x + width);
            x += piece.Picture is null ? WidthOf(piece, piece.Text) : width;
        }
        return placed;
    }

    /// <summary>Divides a word that is wider than a line.</summary>
    IEnumerable<Piece> Divided(Piece word, float room)
    {
        string rest = word.Text;
        while (WidthOf(word, rest.TrimEnd()) > room)
        {
            int end = LineBreaks.LineEnd(Root.Measure, rest, room, Style.Size, StyleOf(word).Weight, Style.EqualDigits);
            yield return word with { Text = rest[..end] };
            rest = rest[end..];
        }
        yield return word with { Text = rest };
    }

    float WidthOf(Piece piece, string text) => Root.Measure.Width(text, Style.Size, StyleOf(piece).Weight, Style.EqualDigits);

    IEnumerable<Piece> Pieces()
    {
        var colours = new Stack<Colour>();
        bool heavy = false;
        int at = 0;
        foreach (Match mark in Mark().Matches(Text))
        {
            foreach (Piece word in Words(Text[at..mark.Index]))
                yield return word;
            at = mark.Index + mark.Length;
            string value = mark.Groups["value"].Value;
            switch (mark.Groups["name"].Value)
            {
                // Colours nest, so [/c] returns to the enclosing colour, and a surplus one does
                // nothing. Bold is a flag, so a single [/b] ends it.
                case "c" when value.Length > 0: colours.Push(Engine.Colour.Hex(value)); break;
                case "/c": colours.TryPop(out _); break;
                case "b": heavy = true; break;
                case "/b": heavy = false; break;
                case "icon": yield return new Piece("", Now(), heavy, "icon:" + value); break;
                case "img": yield return new Piece("", Now(), heavy, value); break;
            }
        }
        foreach (Piece word in Words(Text[at..]))
            yield return word;

        Colour? Now() => colours.TryPeek(out Colour c) ? c : null;

        // Select is lazy and reads colour and weight as each word is taken, so the words before a
        // tag must be used up before the switch changes them.
        IEnumerable<Piece> Words(string text) => LineBreaks.Words(text).Select(word => new Piece(word, Now(), heavy, null));
    }

    /// <summary>
    /// Other names in brackets do not match and stay visible as text.
    /// </summary>
    [GeneratedRegex(@"\[(?<name>/?c|/?b|icon|img)(=(?<value>[^\]]+))?\]")]
    private static partial Regex Mark();
}
