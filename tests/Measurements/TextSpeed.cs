using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Window.Interface;

namespace Saltwing.Measurements;

/// <summary>A page full of text: 2,400 characters, set, placed and sent. Glyphs are filled before.</summary>
public sealed class TextSpeed : Measurement
{
    const int Lines = 40, WarmUp = 200;
    const string Line = "Two seats left for the strait, who is in? Meet at 0740.    ";

    public override string Name => "text";
    public override string Unit => "ms a page";
    // a warm machine takes twice as long as a cool one
    public override double Limit => 1.5;

    public override double Run()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.HiddenWindow);
        Raylib.InitWindow(1280, 720, Name);
        var assets = new AssetFolder();
        var canvas = new InterfaceCanvas(assets, new TextSetter(new Typeface(assets)), new PictureModels(assets));
        // the compiler takes its time to make good code of what runs often
        for (int i = 0; i < WarmUp; i++)
            Page(canvas);
        double best = double.MaxValue;
        for (int i = 0; i < 20; i++)
            best = Math.Min(best, Cpu.Time(() => Page(canvas)));
        canvas.Dispose();
        Raylib.CloseWindow();
        return best;
    }

    static void Page(InterfaceCanvas canvas)
    {
        Raylib.BeginDrawing();
        canvas.Begin(1280, 720);
        for (int i = 0; i < Lines; i++)
            canvas.Text(Line, new Vector2(20, 20 + 17 * i), new TextStyle(14, Weight.Medium, Colour.White));
        canvas.End();
        Raylib.EndDrawing();
    }
}
