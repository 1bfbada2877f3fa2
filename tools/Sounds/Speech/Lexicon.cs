namespace Saltwing.Sounds;

/// <summary>How the words of the game are spoken. A digit after a vowel is its stress.</summary>
static class Lexicon
{
    const string Words = """
        a           AX0
        ahead       AX0 HH EH1 D
        aircraft    EH1 R K R AE2 F T
        all         AO1 LX
        are         AA1 R
        base        B EY1 S
        blue        B L UW1
        cleared     K L IH1 R D
        critical    K R IH1 DX IX0 K AX0 LX
        damaged     D AE1 M IX0 JH D
        defeat      D IX0 F IY1 T
        destroyed   D IX0 S T R OY1 D
        enemy       EH1 N AX0 M IY0
        fighters    F AY1 DX ER0 Z
        first       F ER1 S T
        follow      F AA1 L OW0
        fuel        F Y UW1 AX0 LX
        good        G UH1 D
        hit         HH IH1 T
        hull        HH AH1 LX
        is          IH1 Z
        kill        K IH1 LX
        leads       L IY1 D Z
        lock        L AA1 K
        locked      L AA1 K T
        lost        L AO1 S T
        low         L OW1
        me          M IY1
        missile     M IH1 S AX0 LX
        new         N UW1
        on          AA1 N
        ours        AW1 ER0 Z
        pilot       P AY1 L AX0 T
        planes      P L EY1 N Z
        promotion   P R AX0 M OW1 SH AX0 N
        rank        R AE1 NG K
        ready       R EH1 DX IY0
        red         R EH1 D
        return      R IX0 T ER1 N
        room        R UW1 M
        shooting    SH UW1 DX IX0 NG
        six         S IH1 K S
        sky         S K AY1
        target      T AA1 R G IX0 T
        team        T IY1 M
        the         DH AX0
        to          T AX0
        victory     V IH1 K T ER0 IY0
        watch       W AA1 CH
        wave        W EY1 V
        you         Y UW1
        your        Y AO1 R
        """;

    static readonly Dictionary<string, (Phone, int, bool)[]> ByWord = Words
        .Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
        .Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        .ToDictionary(parts => parts[0], parts => parts[1..].Select((phone, i) => Parse(phone, i == parts.Length - 2)).ToArray());

    static (Phone, int, bool) Parse(string phone, bool wordEnd)
    {
        bool vowel = char.IsDigit(phone[^1]);
        return (Phones.Find(vowel ? phone[..^1] : phone), vowel ? phone[^1] - '0' : 0, wordEnd);
    }

    /// <summary>Words with spaces between them; a comma or full stop is a short pause.</summary>
    public static IReadOnlyList<(Phone, int, bool)> Read(string sentence)
    {
        var phones = new List<(Phone, int, bool)>();
        foreach (string word in sentence.ToLowerInvariant().Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            string bare = word.TrimEnd(',', '.', '!', '?', ':');
            if (!ByWord.TryGetValue(bare, out var spoken)) throw new FormatException($"nobody knows how to say \"{bare}\"");
            phones.AddRange(spoken);
            if (bare != word) phones.Add((Phones.Pause, 0, true));
        }
        return phones;
    }
}
