using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Saltwing.Window;

/// <summary>Ends the program with a message when no window can be opened. Raylib only logs an error number and then crashes.</summary>
static unsafe class NoWindow
{
    // in both languages, because no translations are loaded yet
    const string Card = "Saltwing needs OpenGL 3.3, and the graphics driver of this machine does not have it. A newer driver may help.\n\n"
        + "本游戏需要 OpenGL 3.3，这台电脑的显卡驱动不支持。更新驱动也许有用。";

    static readonly (string Sign, string Missing)[] signs =
    [
        ("Failed to initialize GLFW", "Saltwing needs a display to open its window on, and there is none here.\n\n没有可用的显示器，无法打开游戏窗口。"),
        ("Error: 65542 ", Card), ("Error: 65543 ", Card), ("Error: 65545 ", Card),
    ];

    /// <summary>Opens the window, or ends the program with the reason.</summary>
    public static void Unless(Action opened)
    {
        Raylib.SetTraceLogCallback(&Hear);
        opened();
        Raylib.SetTraceLogCallback(null);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Hear(int level, sbyte* text, sbyte* values)
    {
        string told = Logging.GetLogMessage((nint)text, (nint)values);
        foreach (var (sign, missing) in signs)
        {
            if (!told.Contains(sign))
                continue;
            LastWords.Say(missing);
            Environment.Exit(1);
        }
        if (level >= (int)TraceLogLevel.Warning)
            Engine.Log.Warning(told);
    }
}
