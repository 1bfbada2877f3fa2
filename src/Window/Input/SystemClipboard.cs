using System.Runtime.InteropServices;
using Raylib_cs;
using Saltwing.Engine.Ui;

namespace Saltwing.Window;

/// <summary>The clipboard of the desktop: a pilot's number can be sent to a friend, and a gift code be pasted from his letter.</summary>
sealed unsafe class SystemClipboard : Clipboard
{
    public override string Text
    {
        // nothing while it holds a picture, or is empty
        get => Marshal.PtrToStringUTF8((nint)Raylib.GetClipboardText()) ?? "";
        set => Raylib.SetClipboardText(value);
    }
}
