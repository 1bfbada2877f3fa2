using System.Runtime.InteropServices;

namespace Saltwing.Window;

/// <summary>Shift is the throttle, and after five presses Windows asks whether keys should stick: that takes the keyboard away in the middle of a
/// fight. The question rests while the game has the keyboard.</summary>
sealed partial class StickyKeys
{
    const uint Get = 0x3A, Set = 0x3B;
    const uint InUse = 0x1, ByShift = 0x4, Asks = 0x8;

    /// <summary>As the player had it; null while nothing rests.</summary>
    State? before;

    [StructLayout(LayoutKind.Sequential)]
    struct State
    {
        public uint Size, Flags;
    }

    public void Rest(bool resting)
    {
        if (resting == before is not null)
            return;
        if (!resting)
        {
            State own = before!.Value;
            SystemParametersInfoW(Set, own.Size, ref own, 0);
            before = null;
            return;
        }
        var now = new State { Size = 8 };
        // a player who needs sticky keys keeps them
        if (!SystemParametersInfoW(Get, now.Size, ref now, 0) || (now.Flags & InUse) != 0)
            return;
        before = now;
        now.Flags &= ~(ByShift | Asks);
        SystemParametersInfoW(Set, now.Size, ref now, 0);
    }

    [LibraryImport("user32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool SystemParametersInfoW(uint action, uint size, ref State state, uint tell);
}
