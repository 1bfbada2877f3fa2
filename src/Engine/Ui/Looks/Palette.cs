/*
 * Defines the fixed colours and text styles that the painters use. Code reads the colour fields
 * directly, while names given as text go through ColourOf and TextStyleOf, which look them up in
 * two dictionaries. Those dictionaries are built from the fields above them when the class is
 * initialised and do not change afterwards. Rarity colours can be reached both by number and by
 * name.
 */
namespace Saltwing.Engine.Ui;

/// <summary>The colours and text styles of the interface.</summary>
public static class Palette
{
    /// <summary>Selections, main actions and links.</summary>
    public static readonly Colour Accent = new(0.306f, 0.757f, 1f);

    /// <summary>Losses, danger and unread messages.</summary>
    public static readonly Colour Warning = new(0.89f, 0.306f, 0.263f);

    /// <summary>Approaching missiles, in a stronger red than enemies.</summary>
    public static readonly Colour Threat = Colour.Hex("#FF4B2E");

    /// <summary>Gains, fitted equipment and the player's own side.</summary>
    public static readonly Colour Own = new(0.565f, 0.988f, 0.84f);

    public static readonly Colour Text1 = Colour.Hex("#EAF2F8"), Text2 = Colour.Hex("#A3B4C2"), Text3 = Colour.Hex("#6F8292");
    public static readonly Colour OnAccent = Colour.Hex("#04101A");
    public static readonly Colour GlassTop = Colour.Hex("#101C27"), GlassBottom = Colour.Hex("#0A121A");
    public static readonly Colour Gold = Colour.Hex("#FFC24D");
    public static readonly Colour Greyed = new(0.55f, 0.55f, 0.55f, 0.6f);

    /// <summary>
    /// Index 0 holds rarity 1, so Rarity subtracts one after clamping: 0 and 1 give the first
    /// colour, 5 and 9 the last.
    /// </summary>
    static readonly Colour[] rarities =
        [Colour.Hex("#9FB0BD"), Colour.Hex("#6FCE8E"), Colour.Hex("#7D8CFF"), Colour.Hex("#C77DFF"), Colour.Hex("#FFC24D")];

    /// <summary>
    /// Static fields are initialised from top to bottom, so this must stay below the colours and
    /// rarities it copies. Placed above them, it would find the rarities array still null and the
    /// class would fail to initialise. Names are case-sensitive.
    /// </summary>
    static readonly Dictionary<string, Colour> colours = new()
    {
        ["accent"] = Accent, ["warning"] = Warning, ["threat"] = Threat, ["own"] = Own, ["gold"] = Gold,
        ["text1"] = Text1, ["text2"] = Text2, ["text3"] = Text3, ["onaccent"] = OnAccent,
        ["ink"] = Colour.Hex("#26303A"), ["ink2"] = Colour.Hex("#5D6468"),
        ["white"] = Colour.White, ["black"] = Colour.Black, ["clear"] = Colour.Clear, ["dark"] = GlassBottom,
        ["rarity1"] = rarities[0], ["rarity2"] = rarities[1], ["rarity3"] = rarities[2], ["rarity4"] = rarities[3], ["rarity5"] = rarities[4],
    };

    /// <summary>
    /// Must also stay below the colours. Looks asks for "name", "label" and "heading" by text, so
    /// renaming one of these keys breaks drawing at run time, not at compile time.
    /// </summary>
    static readonly Dictionary<string, TextStyle> styles = new()
    {
        ["body"] = new(16, Weight.Regular, Text2),
        ["note"] = new(14, Weight.Regular, Text2),
        ["small"] = new(12, Weight.Medium, Text3),
        ["label"] = new(14, Weight.Medium, Text2),
        ["name"] = new(16, Weight.SemiBold, Text1),
        ["number"] = new(16, Weight.SemiBold, Text1, EqualDigits: true),
        ["count"] = new(14, Weight.SemiBold, Text1, EqualDigits: true),
        ["gain"] = new(14, Weight.SemiBold, Own, EqualDigits: true),
        ["loss"] = new(14, Weight.SemiBold, Warning, EqualDigits: true),
        ["link"] = new(14, Weight.SemiBold, Accent),
        ["price"] = new(16, Weight.SemiBold, Gold, EqualDigits: true),
        ["caption"] = new(20, Weight.SemiBold, Text1),
        ["heading"] = new(24, Weight.SemiBold, Text1),
        ["headline"] = new(28, Weight.SemiBold, Text1),
        ["big"] = new(36, Weight.Bold, Text1),
        ["display"] = new(56, Weight.Bold, Text1, EqualDigits: true),
        // text over sky and sea
        ["hud"] = new(20, Weight.SemiBold, Text1, EqualDigits: true, Outlined: true),
        ["hudnote"] = new(14, Weight.SemiBold, Text1, EqualDigits: true, Outlined: true),
        ["hudbig"] = new(36, Weight.Bold, Text1, EqualDigits: true, Outlined: true),
    };

    public static IEnumerable<string> TextStyles => styles.Keys;

    /// <summary>Colour of a rarity from 1 to 5. Other numbers get the nearest one.</summary>
    public static Colour Rarity(int quality) => rarities[Math.Clamp(quality, 1, 5) - 1];

    public static bool HasTextStyle(string name) => styles.ContainsKey(name);

    /// <summary>
    /// Throws KeyNotFoundException for an unknown name; HasTextStyle tells beforehand.
    /// </summary>
    public static TextStyle TextStyleOf(string name) => styles[name];

    /// <summary>Parses the name of a colour such as "accent", or "#FFC24D". Null when it is neither.</summary>
    public static Colour? ColourOf(string name)
    {
        if (colours.TryGetValue(name, out Colour known))
            return known;
        // Accepts # with six or eight hex digits, so "#FFC" gives null. The length is tested
        // first, which keeps name[0] from being read on an empty name, and the digits are tested
        // before Colour.Hex gets the text.
        bool hex = name.Length is 7 or 9 && name[0] == '#' && name.AsSpan(1).IndexOfAnyExcept("0123456789abcdefABCDEF") < 0;
        return hex ? Colour.Hex(name) : null;
    }
}
