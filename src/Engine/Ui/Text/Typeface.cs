using System.Text;

namespace Saltwing.Engine.Ui;

/// <summary>The font Inter in four weights, with the installed fonts for characters that it does not have.</summary>
public sealed class Typeface
{
    static readonly string[] Files = ["Inter-Regular.ttf", "Inter-Medium.ttf", "Inter-SemiBold.ttf", "Inter-Bold.ttf"];

    readonly FontFace[] weights;
    readonly SystemFonts others;

    public Typeface(AssetFolder assets, SystemFonts? others = null)
    {
        weights = [.. Files.Select(file => new FontFace(assets.Read("fonts/" + file)
            ?? throw new FileNotFoundException($"the interface has no {file}: run the content build first")))];
        this.others = others ?? new SystemFonts();
    }

    public FontFace this[Weight weight] => weights[(int)weight];

    /// <summary>The font and glyph for a character. If no font has it, the glyph is the empty box of Inter.</summary>
    public (FontFace Face, int Glyph) Find(Rune character, Weight weight)
    {
        FontFace own = this[weight];
        int glyph = own.Glyph(character.Value);
        if (glyph != 0 || Rune.IsControl(character))
            return (own, glyph);
        return others.With(character.Value) is { } other ? (other, other.Glyph(character.Value)) : (own, 0);
    }
}
