using System.Diagnostics;
using Raylib_cs;
using Saltwing.Engine;
using Saltwing.Window;

namespace Saltwing.Measurements;

/// <summary>
/// Time to draw a battle with its page, relative to a simple picture of the same size: a single shader that takes as long as a battle may take. Both are drawn
/// in turn. The cost is spread over a dozen passes, and cheaper formulas in them save nothing. The player flies straight on, because the window releases keys
/// that nobody really holds.
/// </summary>
public class BattlePicture : Measurement
{
    const int WarmUp = 40, Frames = 8, Rounds = 5;

    /// <summary>Number of windows to measure. In each, the textures are in other places of the memory, which changes the time by up to a tenth.</summary>
    const int Windows = 3;

    /// <summary>Grey noise. The number of octaves was chosen by comparison with a hand-made drawing of such a battle.</summary>
    const string Bare = """
        #version 330
        out vec4 colour;
        void main()
        {
            vec2 place = gl_FragCoord.xy * 0.01;
            float sum = 0.0;
            for (int i = 0; i < 118; i++)
            {
                place = mat2(0.8, 0.6, -0.6, 0.8) * place * 1.1 + 0.7;
                sum += fract(sin(dot(place, vec2(12.9898, 78.233))) * 43758.5);
            }
            colour = vec4(vec3(sum / 118.0), 1.0);
        }
        """;

    public override string Name => "battle picture";
    public override string Unit => "of bare";
    public override double Limit => 0.82;
    public override int Runs => 1;
    public override bool IsTriedAgain => true;

    protected virtual Quality Quality => Quality.Normal;

    public override double Run()
    {
        double battle = double.PositiveInfinity, bare = double.PositiveInfinity;
        for (int i = 0; i < Windows; i++)
        {
            (double drawn, double plain) = Milliseconds(Quality);
            (battle, bare) = (Math.Min(battle, drawn), Math.Min(bare, plain));
        }
        return battle / bare;
    }

    /// <summary>Processor time of all cores for one picture of 1280×720.</summary>
    public static (double Battle, double Bare) Milliseconds(Quality quality)
    {
        using var world = new World(new WorldOptions { Repeatable = true });
        world.View.Quality = quality;
        using var window = new GameWindow(world);
        using var page = new BattlePage(world);
        do
            window.Frame(0f);
        while (world.View.Painted < 1f);
        // skins and small pictures are still being painted in the background for some seconds
        void Draw()
        {
            page.Turn();
            window.Frame(BattlePage.Frame);
        }

        for (int i = 0; i < WarmUp; i++)
            Draw();
        return Compare(Draw);
    }

    /// <summary>Times a drawing and the simple picture in turn.</summary>
    public static (double Drawn, double Bare) Compare(Action draw)
    {
        Shader shader = Raylib.LoadShaderFromMemory(null, Bare);
        double drawn = double.PositiveInfinity, bare = double.PositiveInfinity;
        for (int round = 0; round < Rounds; round++)
        {
            drawn = Math.Min(drawn, Timed(draw));
            bare = Math.Min(bare, Timed(() =>
            {
                Raylib.BeginDrawing();
                Raylib.BeginShaderMode(shader);
                Raylib.DrawRectangle(0, 0, 1280, 720, Color.White);
                Raylib.EndShaderMode();
                Raylib.EndDrawing();
            }));
        }
        Raylib.UnloadShader(shader);
        return (drawn, bare);
    }

    static double Timed(Action draw)
    {
        draw();
        Textures.Wait();
        using Process own = Process.GetCurrentProcess();
        TimeSpan before = own.TotalProcessorTime;
        for (int i = 0; i < Frames; i++)
            draw();
        Textures.Wait();
        own.Refresh();
        return (own.TotalProcessorTime - before).TotalMilliseconds / Frames;
    }
}

/// <summary>The same at the low setting, for slow machines.</summary>
public sealed class LowBattlePicture : BattlePicture
{
    public override string Name => "battle picture, low";
    public override double Limit => 0.38;
    protected override Quality Quality => Quality.Low;
}
