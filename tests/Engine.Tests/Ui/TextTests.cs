/*
 * Checks the measuring, setting and breaking of text, and the outlines of glyphs, against known
 * numbers. One static typeface serves the whole class, while xUnit makes a new instance, and with
 * it a new TextSetter, for each test case. The last test needs no font: it feeds bytes straight to
 * a GlyphProgram and reads the contour from the pen.
 */
using System.Numerics;
using Saltwing.Engine.Ui;

namespace Saltwing.Engine.Tests.Ui;

public sealed class TextTests
{
    static readonly Typeface Inter = new(new AssetFolder());
    readonly TextSetter text = new(Inter);

    /// <summary>Widths from a full text shaper for the same fonts, with kerning, as multiples of the type size.</summary>
    [Theory]
    [InlineData("AVATAR To. We", Weight.Regular, 7.16193f)]
    [InlineData("AVATAR To. We", Weight.Bold, 7.45455f)]
    [InlineData("Two seats left for the strait, who is in?", Weight.Medium, 18.13139f)]
    [InlineData("Größe: 25°/s −3", Weight.SemiBold, 7.71911f)]
    public void TextIsAsWideAsATextShaperSetsIt(string line, Weight weight, float expected) =>
        Assert.Equal(expected * 16, text.Width(line, 16, weight), 0.01f);

    /// <summary>
    /// Both strings have four digits and one comma, so their widths agree only if a narrow 1 takes
    /// as much room as a 4.
    /// </summary>
    [Fact]
    public void ChangingNumbersKeepTheirWidth() =>
        Assert.Equal(text.Width("1,111", 16, Weight.Medium, equalDigits: true), text.Width("4,074", 16, Weight.Medium, equalDigits: true), 0.001f);

    [Fact]
    public void ChineseComesFromAnotherFontAndHasAnOutline()
    {
        var set = new List<SetGlyph>();
        float width = text.Set("Ace 王牌", 20, Weight.Regular, false, set);

        // The last glyph is 牌. Its advance is what remains from its x to the end of the line,
        // about one type size of 20.
        var (face, glyph, x) = set[^1];
        Assert.NotSame(Inter[Weight.Regular], face);
        Assert.InRange(width - x, 18, 22);
        List<Vector2> points = face.Outline(glyph).SelectMany(contour => contour).ToList();
        Assert.InRange(points.Max(p => p.Y) - points.Min(p => p.Y), 0.7f, 1.1f);
    }

    [Fact]
    public void AnAccentedLetterHasBothItsParts()
    {
        FontFace inter = Inter[Weight.Regular];
        float plain = inter.Outline(inter.Glyph('o')).Max(c => c.Max(p => p.Y)), dotted = inter.Outline(inter.Glyph('ö')).Max(c => c.Max(p => p.Y));
        // The letter o has an outer and an inner contour, and each of the two dots adds one, which
        // makes four.
        Assert.Equal(3 + 1, inter.Outline(inter.Glyph('ö')).Length);
        Assert.True(dotted > plain + 0.1f);
    }

    /// <summary>
    /// Spaces and newlines at a break belong to no range, and a blank line gives an empty one. In
    /// the Chinese case four characters of about 16 would fit into 66, but then the comma would
    /// begin the next line, so 袭 moves down with it.
    /// </summary>
    [Theory]
    [InlineData("Two seats left for the strait", 90, "Two seats|left for the|strait")]
    [InlineData("First line\n\nthird", 200, "First line||third")]
    [InlineData("an Unbreakablewordofgreatlength", 90, "an|Unbreakabl|ewordofgre|atlength")]
    [InlineData("敌机来袭，立即起飞！", 66, "敌机来|袭，立即|起飞！")]
    public void LinesBreakWhereAReaderExpectsIt(string paragraph, float width, string expected)
    {
        List<Range> lines = text.Lines(paragraph, width, 16, Weight.Regular);
        Assert.Equal(expected, string.Join('|', lines.Select(line => paragraph[line])));
        Assert.All(lines, line => Assert.True(text.Width(paragraph[line], 16, Weight.Regular) <= width));
    }

    /// <summary>With equal digits, a 1 is wider than usual, which must be considered when lines are broken.</summary>
    [Fact]
    public void LinesWithEqualDigitsFitToo()
    {
        const string Ones = "1111 1111 1111 1111 1111 1111";
        for (float width = 60f; width < 200f; width += 5f)
            Assert.All(text.Lines(Ones, width, 16, Weight.Regular, equalDigits: true),
                line => Assert.True(text.Width(Ones[line], 16, Weight.Regular, equalDigits: true) <= width));
    }

    /// <summary>Glyphs in large Chinese fonts are small programs like this one: a width, a move, then lines and a curve from a shared subroutine.</summary>
    [Fact]
    public void ACompactGlyphProgramDrawsItsContour()
    {
        var pen = new OutlinePen();
        byte[] shared = [0, 1, 1, 1, 6, Number(-50), Number(100), Number(-50), 7, 11];
        var pieces = new FontList(new FontTable(shared, 0));

        // The first number is the width. The pen moves to (10, 20) and draws 100 to the right; the
        // subroutine then goes 50 down, 100 right and 50 down, which ends at (210, -80).
        new GlyphProgram(pen, default, pieces).Run([Number(7), Number(10), Number(20), 21, Number(100), 6, Number(-107), 10, 14]);

        Vector2[] contour = Assert.Single(pen.Finish());
        Assert.Equal([new Vector2(10, 20), new(110, 20), new(110, -30), new(210, -30), new(210, -80)], contour);

        // One byte holds only values from -107 to 107 in this way.
        static byte Number(int value) => (byte)(value + 139);
    }
}
