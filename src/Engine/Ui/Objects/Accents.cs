namespace Saltwing.Engine.Ui;

/// <summary>Vietnamese keyboards of Windows type an accent as a character of its own, after its vowel. The two are joined into the usual letter, which names
/// consist of.</summary>
static class Accents
{
    const string Vowels = "aăâeêioôơuưyAĂÂEÊIOÔƠUƯY";

    /// <summary>The vowels with each accent, in the same order.</summary>
    static readonly Dictionary<char, string> letters = new()
    {
        ['\u0300'] = "àằầèềìòồờùừỳÀẰẦÈỀÌÒỒỜÙỪỲ",
        ['\u0301'] = "áắấéếíóốớúứýÁẮẤÉẾÍÓỐỚÚỨÝ",
        ['\u0303'] = "ãẵẫẽễĩõỗỡũữỹÃẴẪẼỄĨÕỖỠŨỮỸ",
        ['\u0309'] = "ảẳẩẻểỉỏổởủửỷẢẲẨẺỂỈỎỔỞỦỬỶ",
        ['\u0323'] = "ạặậẹệịọộợụựỵẠẶẬẸỆỊỌỘỢỤỰỴ",
    };

    public static string Join(string text)
    {
        for (int i = text.Length - 1; i > 0; i--)
        {
            if (letters.TryGetValue(text[i], out string? accented) && Vowels.IndexOf(text[i - 1]) is >= 0 and var vowel)
                text = string.Concat(text.AsSpan(0, i - 1), accented.AsSpan(vowel, 1), text.AsSpan(i + 1));
        }
        return text;
    }
}
