using System.Text;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Combines the separate lists of keys and letters from Raylib into one sequence, so that letters, Backspace and Enter take effect in the
/// right order after a slow frame.</summary>
static class Typing
{
    /// <param name="struck">keys pressed in the frame, in order</param>
    /// <param name="written">letters typed in the frame, in order</param>
    public static void Feed(Input input, List<KeyboardKey> struck, List<Rune> written)
    {
        // extra letters come from a key that is still held; accents and shortcuts type nothing themselves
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
