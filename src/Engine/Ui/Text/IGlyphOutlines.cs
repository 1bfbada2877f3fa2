namespace Saltwing.Engine.Ui;

/// <summary>Draws glyphs in the font's own units, y up. Fonts keep their outlines in one of two forms.</summary>
interface IGlyphOutlines
{
    void Draw(int glyph, OutlinePen pen);
}
