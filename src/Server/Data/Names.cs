using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Saltwing.Tables;

namespace Saltwing.Server;

public static partial class Names
{
    const int Longest = 20;

    /// <summary>Finds characters that a name may only have in these places: the invisible ones that Persian, Hindi and Sinhala need within a word, and the
    /// accents on ẹ and ọ in Yoruba, for which there are no letters like é.</summary>
    [GeneratedRegex(@"(?<=[\u0600-\u0dff])[\u200c\u200d](?=[\u0600-\u0dff])|(?<=[ẸẹỌọ])[\u0300\u0301]")]
    private static partial Regex Spelling();

    /// <summary>Whether a name is allowed: readable, in characters that every game can draw, and without banned words.</summary>
    public static bool IsGood(string name) =>
        name.Length is > 0 and <= Longest && name == name.Trim() && Spelling().Replace(name, "").EnumerateRunes().All(IsAllowed)
        && name.EnumerateRunes().Any(Rune.IsLetterOrDigit) && !DirtyConfigMgr.IsBannedName(name);

    /// <summary>Whether a character is visible, and none with which a name like Jörg or 居鲁士 could be written a second time.</summary>
    static bool IsAllowed(Rune letter) => letter.Value switch
    {
        >= 0x300 and <= 0x36F => false, // loose accents. The game's text fields join those of a Vietnamese keyboard with their letters
        >= 0x1100 and <= 0x11FF => false, // parts of Korean characters
        >= 0x2E80 and <= 0x2FDF => false, // parts of Chinese characters
        0xFA0E or 0xFA0F or 0xFA11 or 0xFA13 or 0xFA14 or 0xFA1F or 0xFA21 or 0xFA23 or 0xFA24 or 0xFA27 or 0xFA28 or 0xFA29 => true, // 﨑 in the surname 山﨑
        >= 0xF900 and <= 0xFDFF or >= 0xFE70 and <= 0xFEFF or >= 0x2F800 and <= 0x2FA1F => false, // second forms of Chinese and Arabic characters, and ﬁ
        >= 0x1D400 and <= 0x1D7FF or >= 0x1EE00 and <= 0x1EEFF => false, // letters of mathematics
        0x17B4 or 0x17B5 or 0x2800 or 0x3164 or 0xFFA0 => false, // drawn as blanks
        _ => Rune.GetUnicodeCategory(letter) is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.PrivateUse
            or UnicodeCategory.OtherNotAssigned or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator),
    };

    /// <param name="except">id of the player whose own name does not count</param>
    public static bool IsTaken(Database data, string name, int except = 0) =>
        data.Rows($"SELECT name FROM player WHERE look = look({name}) AND id != {except}", row => row.GetString(0))
            .Exists(other => Lookalikes.Instance.AreAlike(name, other));

    /// <summary>Returns an unused name from the table of names. A number is appended when most of them are taken.</summary>
    public static string Random(Database data)
    {
        string name = NameConfigMgr.Instance.RandomName();
        for (int digits = 10; IsTaken(data, name); digits = Math.Min(digits * 10, 100_000_000))
            name = NameConfigMgr.Instance.RandomName() + System.Random.Shared.Next(digits);
        return name;
    }
}
