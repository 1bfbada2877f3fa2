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

    /// <summary>
    /// Ranges of characters in which a name like Jörg or 居鲁士 could be written a second time: loose accents, parts of Korean characters, second forms of Chinese
    /// and Arabic characters, joined letters such as ﬁ, and the letters of mathematics. The game's text fields join the accents of a Vietnamese keyboard with their
    /// letters.
    /// </summary>
    static readonly (int First, int Last)[] Doubles =
        [(0x300, 0x36F), (0x1100, 0x11FF), (0x2E80, 0x2FDF), (0xF900, 0xFDFF), (0xFE70, 0xFEFF), (0x1D400, 0x1D7FF), (0x1EE00, 0x1EEFF), (0x2F800, 0x2FA1F)];

    /// <summary>Characters in these ranges that are no second forms. The surname 山﨑 has one.</summary>
    const string Single = "\ufa0e\ufa0f\ufa11\ufa13\ufa14\ufa1f\ufa21\ufa23\ufa24\ufa27\ufa28\ufa29";

    /// <summary>Digits and letters of other alphabets that look like Latin letters. <see cref="Latin"/> has the similar letter at the same index.</summary>
    const string
        Alike = "АВЕІЈКМНОРСТУХЅԚԜавеіјкмнорстухѕԛԝΑΒΕΖΗΙΚΜΝΟΡΤΥΧαιοκνρυχ01|ЗзҮүҺһӀӏͿϳϹϲϺϻɡⅠⅤⅩⅬⅭⅮⅯⅰⅴⅹⅼⅽⅾⅿ"
            + "ՕօՍսՑցՀհՈոꓮꓐꓚꓓꓰꓝꓖꓧꓲꓙꓗꓡꓟꓠꓳꓑꓣꓢꓔꓴꓦꓪꓫꓬꓜⴹⵏⴸⵝᗞᕼᒪᑌᐯᴄᴋᴏᴠᴡᴢꜱεη\u0627",
        Latin = "abeijkmhopctyxsqwabeijkmhopctyxsqwabezhikmnoptyxaiokvpyxoll33yyhhlljjccmmgivxlcdmivxlcdm"
            + "oouugghhnnabcdefghijklmnoprstuvwxyzelvxdhluvckovwzsɛƞl";

    /// <summary>Characters that are drawn as a single stroke. The first three are the capital I of three alphabets.</summary>
    const string Strokes = "I\u0406\u0399l1|\u04c0\u04cf\u2160\u217c\u0627\u2d4f\ua4f2";

    /// <summary>
    /// Characters that are drawn like one or several others. Each is followed by these. Both cases of a letter are listed even if only one is drawn alike, so
    /// that a name stays taken in capitals.
    /// </summary>
    static readonly string[] Same = (
        "ĲIJ ĳij ǄDŽ ǅDž ǆdž ǇLJ ǈLj ǉlj ǊNJ ǋNj ǌnj ǱDZ ǲDz ǳdz ѸOy ѹoy ⅡII ⅢIII ⅣIV ⅥVI ⅦVII ⅧVIII ⅨIX ⅪXI ⅫXII ⅱii ⅲiii ⅳiv ⅵvi ⅶvii ⅷviii ⅸix ⅺxi ⅻxii "
        + "ӒÄ ӓä ӐĂ ӑă ᾸĂ ᾰă ᾹĀ ᾱā ӔÆ ӕæ ҪÇ ҫç ÐĐ ðđ ƉĐ ɖđ ЀÈ ѐè ЁË ёë ӖĔ ӗĕ ЋĦ ћħ ЇÏ їï ΪÏ ϊï ῘĬ ῐĭ ῙĪ ῑī ĹÍ ĺí ḶỊ ḷị ȽƗ ƚɨ ЌḰ ќḱ "
        + "ӦÖ ӧö ϷÞ ϸþ ӰŸ ӱÿ ΫŸ ϋÿ ӮȲ ӯȳ ῩȲ ῡȳ ӠƷ ӡʒ ɑa ⱭA ʙb ʜh ɩi ƖI ĸk ΓГ γг ΠП πп ΣƩ σʃ ςʃ ѰΨ ѱψ ẟδ ∆Δ µμ ͶИ ͷи ƂБ ƃб "
        + "ѲӨ ѳө ƟӨ ɵө ϴӨ ΘӨ θө ƎӘ ǝә ƏӘ əә ӋҶ ӌҷ ҌѢ ҍѣ ϽƆ ͻɔ ↃƆ ↄɔ ǃ! ǀ| ʹ' \u0374' ʻ' ʼ' ˈ' ˉ' ˊ' ˋ'").Split(' ');

    /// <summary>Whether a name is allowed: readable, in characters that every game can draw, and without banned words.</summary>
    public static bool IsGood(string name) =>
        name.Length is > 0 and <= Longest && name == name.Trim() && name.EnumerateRunes().All(IsVisible)
        && name.EnumerateRunes().Any(Rune.IsLetterOrDigit) && !DirtyConfigMgr.IsBannedName(name);

    static bool IsDouble(Rune letter) => !Single.Contains(letter.ToString(), StringComparison.Ordinal)
        && Array.Exists(Doubles, range => letter.Value >= range.First && letter.Value <= range.Last);

    static bool IsVisible(Rune letter) => !IsDouble(letter) && !Blank.Contains(letter.ToString(), StringComparison.Ordinal) && Rune.GetUnicodeCategory(letter)
        is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned
            or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator or UnicodeCategory.Surrogate);

    /// <summary>
    /// Letters that count as the one at the same index of <see cref="Others"/> in the simplified form of a name. The Greek ν, for instance, is drawn like a v, but
    /// its capital like an N.
    /// </summary>
    const string Some = "ivƞɛβζμτ", Others = "lnhebzmt";

    /// <summary>
    /// Simplified form of a name. Names that look alike have the same form. So have some others, such as Neil and Nell, because i and l count as one letter.
    /// </summary>
    public static string Look(string name) =>
        string.Concat(Letters(name).Select(sign => Some.IndexOf(sign.Letter) is >= 0 and var found ? Others[found] : sign.Letter));

    /// <param name="except">id of the player whose own name does not count</param>
    public static bool IsTaken(Database data, string name, int except = 0) =>
        data.Rows($"SELECT name FROM player WHERE look = look({name}) AND id != {except}", row => row.GetString(0)).Exists(other => IsLike(name, other));

    /// <summary>Whether a name can be taken for another one with the same look. An i and an l differ, unless both are drawn as a stroke: as I and l.
    /// Capitals make no difference.</summary>
    static bool IsLike(string name, string other) => Vowels(name).SequenceEqual(Vowels(other))
        && Letters(name).Zip(Letters(other)).All(pair => pair.First.Letter == pair.Second.Letter || pair.First.Capital == pair.Second.Capital
            || (pair.First.IsStroke && pair.Second.IsStroke));

    /// <summary>
    /// Vowels that are signs on a letter, as in Hindi and Thai, with the number of that letter. Only they tell राम from रीमा. Their order is that of the characters,
    /// because nobody sees in which order the signs of a letter were typed.
    /// </summary>
    static IEnumerable<(int Letter, char Sign)> Vowels(string name) => name
        .Select((sign, place) => (Letter: name.Take(place).Count(char.IsLetterOrDigit), Sign: sign))
        .Where(static one => one.Sign is >= '\u0900' and <= '\u17ff'
            && CharUnicodeInfo.GetUnicodeCategory(one.Sign) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark)
        .Order();

    /// <summary>The letters of a name, in lower case and in the Latin alphabet where it has a similar one.</summary>
    static List<(char Letter, char Capital, bool IsStroke)> Letters(string name)
    {
        name = Same.Aggregate(name, static (text, one) => text.Replace(one[..1], one[1..], StringComparison.Ordinal));
        // among capitals, a stroke is read as I
        bool capitals = name.Count(char.IsUpper) > 1 && !name.Any(letter => char.IsLower(letter) && letter != 'l');
        var letters = new List<(char, char, bool)>();
        foreach (char written in name)
        {
            char letter = written is >= (char)(First + Wide) and <= (char)(Last + Wide) ? (char)(written - Wide) : written;
            int alike = Alike.IndexOf(letter, StringComparison.Ordinal);
            char shown = char.ToLowerInvariant(alike >= 0 ? Latin[alike] : letter);
            bool stroke = Strokes.Contains(letter, StringComparison.Ordinal);
            if (char.IsLetterOrDigit(shown) || char.IsSurrogate(shown))
                letters.Add((stroke && capitals ? 'i' : shown, char.ToUpperInvariant(written), stroke));
        }
        return letters;
    }

    /// <summary>Returns an unused name from the table of names. A number is appended when most of them are taken.</summary>
    public static string Random(Database data)
    {
        string name = NameConfigMgr.Instance.RandomName();
        for (int digits = 10; IsTaken(data, name); digits = Math.Min(digits * 10, 100_000_000))
            name = NameConfigMgr.Instance.RandomName() + System.Random.Shared.Next(digits);
        return name;
    }
}
