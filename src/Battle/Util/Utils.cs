using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Saltwing.Battle;

/// <summary>Small helpers for the whole game. This file is about texts and the formats used in tables.</summary>
public static partial class Utils
{
    /// <summary>Name of a plane attribute as displayed to players.</summary>
    public static string LocalizeWithPrefix(string key) => I18n.Translate("attribute/" + key);

    // The game does not use the rest of this file.

    public const int IntDefaultVal = -1;

    public static string[] ConcatArrays(string[] a, string[] b) => [.. a, .. b];

    public static byte[] GetUtf8Bytes(string text) => Encoding.UTF8.GetBytes(text);

    public static byte XorByte(byte a, byte b) => (byte)(a ^ b);

    public static string Md5Hex(string text) => Convert.ToHexStringLower(MD5.HashData(GetUtf8Bytes(text)));

    /// <summary>Whether a text is a whole number, such as the number of a pilot or an item.</summary>
    public static bool MatchesPattern(string text) => WholeNumber().IsMatch(text);

    /// <summary>Replaces character references like "&amp;#20320;" by their characters.</summary>
    public static string DecodeCharRefs(string text) =>
        CharRef().Replace(text, match => ((char)int.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture)).ToString());

    /// <summary>Converts each number to "1", or to "0" if it is 0.</summary>
    public static string[] FlagsToTexts(int[] flags) => Array.ConvertAll(flags, flag => flag != 0 ? "1" : "0");

    /// <summary>Converts "12.5%" to 0.125. A text without % gives 0.</summary>
    public static float ParsePercent(string text, int digits)
    {
        if (!text.Contains('%'))
            return 0f;
        double number = double.Parse(text.Replace("%", "").Replace("+", ""), CultureInfo.InvariantCulture);
        return (float)Math.Round(number * 0.01, digits);
    }

    /// <summary>Reads "1,2,3", with or without brackets.</summary>
    public static Vector3 ParseVector3D(string text)
    {
        float[] n = Numbers(text, 3);
        return new Vector3(n[0], n[1], n[2]);
    }

    public static Vector2 ParseVector2D(string text)
    {
        float[] n = Numbers(text, 2);
        return new Vector2(n[0], n[1]);
    }

    /// <summary>Reads "(1,0.5,0,1)" as red, green, blue and opacity.</summary>
    public static Colour ParseColor(string text)
    {
        float[] n = Numbers(text, 4);
        return new Colour(n[0], n[1], n[2], n[3]);
    }

    /// <summary>Splits a text into pieces of equal length. The last ones may be shorter or empty.</summary>
    public static string[] SplitEvenly(string text, int pieces)
    {
        int size = (text.Length + pieces - 1) / pieces;
        return [.. Enumerable.Range(0, pieces).Select(i =>
            i * size < text.Length ? text.Substring(i * size, Math.Min(size, text.Length - i * size)) : "")];
    }

    static float[] Numbers(string text, int least)
    {
        var numbers = new List<float>();
        foreach (string part in text.Trim('(', ')').Split(','))
        {
            if (float.TryParse(part, CultureInfo.InvariantCulture, out float number))
                numbers.Add(number);
            else
                break;
        }
        return numbers.Count >= least ? [.. numbers] : throw new FormatException($"\"{text}\" does not hold {least} numbers");
    }

    [GeneratedRegex("^[0-9]+$")]
    private static partial Regex WholeNumber();

    [GeneratedRegex("&#([0-9]{5});")]
    private static partial Regex CharRef();
}
