using System.Text;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>The library tells keys and letters apart: here each letter finds the key that wrote it, so that a slow picture erases and confirms
/// in the right place.</summary>
static class Typing
{
    /// <param name="struck">the keys of a picture, in their order</param>
    /// <param name="written">its letters, in theirs</param>
    public static void Feed(Input input, List<KeyboardKey> struck, List<Rune> written)
    {
        // what is too much was written by a key that is still held; accents and shortcuts write nothing themselves
        int next = 0, ahead = written.Count - struck.Count(Writes);
        for (; next < ahead; next++)
            input.Type(written[next].ToString());
        foreach (KeyboardKey key in struck)
        {
            if (Writes(key) && ahead++ >= 0)
                input.Type(written[next++].ToString());
            Key ours = KeyNames.Of(key);
            input.Set(ours, false);
            input.Set(ours, true);
        }
    }

    static bool Writes(KeyboardKey key) => key is >= KeyboardKey.Space and < KeyboardKey.Escape or >= KeyboardKey.Kp0 and <= KeyboardKey.KpAdd
        or KeyboardKey.KpEqual;
}
