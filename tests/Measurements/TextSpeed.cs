using System.Numerics;
using System.Text;
using Raylib_cs;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Window.Interface;

namespace Saltwing.Measurements;

/// <summary>
/// Time to lay out and draw a page with 2,400 characters, relative to the same page drawn with plain Raylib. The glyphs are prepared before. Half of the time
/// would be better, but most of it is the driver's work on the same vertices.
/// </summary>
public sealed class TextSpeed : Measurement
{
    const int Lines = 40, Size = 14, WarmUp = 200, Rounds = 20;
    const string Line = "Two seats left for the strait, who is in? Meet at 0740.    ";

    public override string Name => "text";
    public override string Unit => "of plain";
    public override double Limit => 0.8;

    public override double Run()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.SetConfigFlags(ConfigFlags.HiddenWindow);
        Raylib.InitWindow(1280, 720, Name);
        var assets = new AssetFolder();
        var canvas = new InterfaceCanvas(assets, new TextSetter(new Typeface(assets)), new PictureModels(assets));
        Font font = Raylib.LoadFontFromMemory(".ttf", assets.Read("fonts/Inter-Medium.ttf"), Size, null, 0);
        byte[] line = Encoding.UTF8.GetBytes(Line + '\0');
        double ours = double.MaxValue, plain = double.MaxValue;
        // the runtime takes some time to optimise code that runs often
        for (int i = -WarmUp; i < Rounds; i++)
        {
            double own = Timed(() => Page(canvas)), other = Timed(() => Plain(font, line));
            if (i >= 0)
                (ours, plain) = (Math.Min(ours, own), Math.Min(plain, other));
        }
        canvas.Dispose();
        Raylib.UnloadFont(font);
        Raylib.CloseWindow();
        return ours / plain;
    }

    static double Timed(Action page)
    {
        Raylib.BeginDrawing();
        double time = Cpu.Time(page);
        Raylib.EndDrawing();
        return time;
    }

    static void Page(InterfaceCanvas canvas)
    {
        canvas.Begin(1280, 720);
        for (int i = 0; i < Lines; i++)
            canvas.Text(Line, Place(i), new TextStyle(Size, Weight.Medium, Colour.White));
        canvas.End();
    }

    static unsafe void Plain(Font font, byte[] line)
    {
        fixed (byte* text = line)
        {
            for (int i = 0; i < Lines; i++)
                Raylib.DrawTextEx(font, (sbyte*)text, Place(i), Size, 0f, Color.White);
        }
        Rlgl.DrawRenderBatchActive();
    }

    static Vector2 Place(int line) => new(20, 20 + 17 * line);
}
