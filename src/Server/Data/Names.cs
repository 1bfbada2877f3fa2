using System.Globalization;
using System.Text;
using Saltwing.Tables;

namespace Saltwing.Server;

public static class Names
{
    const int Longest = 20;

    /// <summary>
    /// Offset from the ASCII characters between <see cref="First"/> and <see cref="Last"/> to their full-width forms, which Asian keyboards type.
    /// </summary>
    const int Wide = 0xFEE0;
    const char First = '!', Last = '~';

    /// <summary>Characters that Unicode counts as letters, but that are drawn as blanks.</summary>
    const string Blank = "\u115f\u1160\u17b4\u17b5\u2800\u3164\uffa0";

    /// <summary>Digits and letters of other alphabets that look like Latin letters. <see cref="Latin"/> has the similar letter at the same index.</summary>
    const string
        Alike = "АВЕІЈКМНОРСТУХЅԚԜавеіјкмнорстухѕԛԝΑΒΕΖΗΙΚΜΝΟΡΤΥΧαιοκνρυχ01|",
        Latin = "abeijkmhopctyxsqwabeijkmhopctyxsqwabezhikmnoptyxaiokvpyxoll";

    /// <summary>Whether a name is allowed: readable, in characters that every game can draw, and without banned words.</summary>
    public static bool IsGood(string name) =>
        name.Length is > 0 and <= Longest && name == name.Trim() && name.EnumerateRunes().All(IsVisible)
        && name.EnumerateRunes().Any(Rune.IsLetterOrDigit) && !DirtyConfigMgr.IsBannedName(name);

    static bool IsVisible(Rune letter) => !Blank.Contains(letter.ToString(), StringComparison.Ordinal) && Rune.GetUnicodeCategory(letter)
        is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned
            or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator or UnicodeCategory.Surrogate);

    /// <summary>Simplified form of a name, used to find names that look alike: two such names have the same form.</summary>
    public static string Look(string name)
    {
        var look = new StringBuilder();
        foreach (char written in name)
        {
            char letter = written is >= (char)(First + Wide) and <= (char)(Last + Wide) ? (char)(written - Wide) : written;
            int alike = Alike.IndexOf(letter, StringComparison.Ordinal);
            char shown = char.ToLowerInvariant(alike >= 0 ? Latin[alike] : letter);
            // a capital I looks like a small l, and case does not count, so I, i and l are one letter
            if (shown == 'i')
                shown = 'l';
            if (char.IsLetterOrDigit(shown) || char.IsSurrogate(shown))
                look.Append(shown);
        }
        return look.ToString();
    }

    /// <param name="except">id of the player whose own name does not count</param>
    public static bool IsTaken(Database data, string name, int except = 0) =>
        data.One<long>($"SELECT 1 FROM player WHERE look = look({name}) AND id != {except}") == 1;

    /// <summary>Returns an unused name from the table of names. A number is appended when most of them are taken.</summary>
    public static string Random(Database data)
    {
        string name = NameConfigMgr.Instance.RandomName();
        for (int digits = 10; IsTaken(data, name); digits = Math.Min(digits * 10, 100_000_000))
            name = NameConfigMgr.Instance.RandomName() + System.Random.Shared.Next(digits);
        return name;
    }
}
