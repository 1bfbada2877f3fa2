using System.Runtime.InteropServices;

namespace Saltwing.Window;

/// <summary>Disables the sticky-keys dialog of Windows while the game has the focus. Shift is the throttle, and after five presses the dialog would
/// take the focus in the middle of a battle.</summary>
sealed partial class StickyKeys
{
    const uint Get = 0x3A, Set = 0x3B;
    const uint InUse = 0x1, ByShift = 0x4, Asks = 0x8;

    /// <summary>The player's own setting. Null while it is not changed.</summary>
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
        // leave the setting alone for a player who uses sticky keys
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
