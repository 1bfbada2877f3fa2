using System.Runtime.InteropServices;
using Raylib_cs;
using Saltwing.Engine.Ui;

namespace Saltwing.Window;

/// <summary>The system clipboard, so that players can copy their pilot number and paste gift codes.</summary>
sealed unsafe class SystemClipboard : Clipboard
{
    public override string Text
    {
        // empty when the clipboard holds no text
        get => Marshal.PtrToStringUTF8((nint)Raylib.GetClipboardText()) ?? "";
        set => Raylib.SetClipboardText(value);
    }
}
