/*
 * Feeds the keys and letters of one frame into an Input through Typing.Feed and compares the order
 * of the resulting strokes, written out as text.
 */
using System.Text;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window.Tests;

public sealed class TypingTests
{
    /// <summary>The keys and the letters of one frame, and the combined sequence that they must give.</summary>
    [Theory]
    [InlineData("LeftShift A D I Backspace A Enter", "Adia", "LeftShift 'A' A 'd' D 'i' I Backspace 'a' A Enter")]
    [InlineData("Apostrophe E", "é", "Apostrophe 'é' E")]
    [InlineData("LeftControl A B O", "bo", "LeftControl A 'b' B 'o' O")]
    [InlineData("Enter", "aaa", "'a' 'a' 'a' Enter")]
    public void EachLetterStandsWhereItsKeyWasStruck(string keys, string letters, string strokes)
    {
        var input = new Input();
        Typing.Feed(input, [.. keys.Split(' ').Select(Enum.Parse<KeyboardKey>)], [.. letters.EnumerateRunes()]);
        // A stroke without a key carries letters and is put in quotes; the others appear by key
        // name. This tells the letter 'A' from the key A.
        Assert.Equal(strokes, string.Join(' ', input.Strokes.Select(stroke => stroke.Key == Key.None ? $"'{stroke.Letters}'" : $"{stroke.Key}")));
    }
}
