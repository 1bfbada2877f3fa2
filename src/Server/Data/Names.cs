using System.Globalization;
using System.Text;
using Saltwing.Tables;

namespace Saltwing.Server;

public static class Names
{
    const int Longest = 20;

    /// <summary>From the Latin signs, which begin and end with these, to their wide forms on Asian keyboards.</summary>
    const int Wide = 0xFEE0;
    const char First = '!', Last = '~';

    /// <summary>Letters by their category that show nothing.</summary>
    const string Blank = "\u115f\u1160\u17b4\u17b5\u2800\u3164\uffa0";

    /// <summary>Letters of other alphabets and digits that pass for Latin ones, each above its double.</summary>
    const string
        Alike = "АВЕІЈКМНОРСТУХЅԚԜавеіјкмнорстухѕԛԝΑΒΕΖΗΙΚΜΝΟΡΤΥΧαιοκνρυχ01I|",
        Latin = "abeijkmhopctyxsqwabeijkmhopctyxsqwabezhikmnoptyxaiokvpyxollL";

    /// <summary>Something to read, in signs that every game can draw.</summary>
    public static bool IsGood(string name) =>
        name.Length is > 0 and <= Longest && name == name.Trim() && name.EnumerateRunes().All(IsVisible)
        && name.EnumerateRunes().Any(Rune.IsLetterOrDigit) && !DirtyConfigMgr.IsBannedName(name);

    static bool IsVisible(Rune letter) => !Blank.Contains(letter.ToString(), StringComparison.Ordinal) && Rune.GetUnicodeCategory(letter)
        is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned
            or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator or UnicodeCategory.Surrogate);

    /// <summary>What is left of a name at a quick glance. Two names that look alike have the same.</summary>
    public static string Look(string name)
    {
        var look = new StringBuilder();
        foreach (char written in name)
        {
            char letter = written is >= (char)(First + Wide) and <= (char)(Last + Wide) ? (char)(written - Wide) : written;
            int alike = Alike.IndexOf(letter, StringComparison.Ordinal);
            char shown = char.ToLowerInvariant(alike >= 0 ? Latin[alike] : letter);
            // a large one passes for a small l, and counts as a small one
            if (shown == 'i')
                shown = 'l';
            if (char.IsLetterOrDigit(shown) || char.IsSurrogate(shown))
                look.Append(shown);
        }
        return look.ToString();
    }

    /// <param name="except">the player who may keep the look of his own name</param>
    public static bool IsTaken(Database data, string name, int except = 0) =>
        data.One<long>($"SELECT 1 FROM player WHERE look = look({name}) AND id != {except}") == 1;

    /// <summary>A free name from the list of names, with a number behind it once they run short.</summary>
    public static string Random(Database data)
    {
        string name = NameConfigMgr.Instance.RandomName();
        for (int digits = 10; IsTaken(data, name); digits = Math.Min(digits * 10, 100_000_000))
            name = NameConfigMgr.Instance.RandomName() + System.Random.Shared.Next(digits);
        return name;
    }
}
