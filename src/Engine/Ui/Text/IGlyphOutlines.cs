namespace Saltwing.Engine.Ui;

/// <summary>Draws glyphs in the units of the font, with y up. There is one implementation for each of the two outline formats.</summary>
interface IGlyphOutlines
{
    void Draw(int glyph, OutlinePen pen);
}
