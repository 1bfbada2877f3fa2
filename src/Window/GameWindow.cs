using Raylib_cs;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Window.Interface;

namespace Saltwing.Window;

public sealed record WindowOptions
{
    public string Title { get; init; } = "Saltwing";

    /// <summary>Width in logical pixels. On a high-resolution screen the window has more physical ones.</summary>
    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    public bool Maximised { get; init; }

    /// <summary>False while a script plays, so that real input does not disturb it.</summary>
    public bool HearsHands { get; init; } = true;

    /// <summary>True to store generated pictures for the next start.</summary>
    public bool KeepsPictures { get; init; } = true;
}

/// <summary>Shows a world in a window and runs it in real time.</summary>
public sealed partial class GameWindow : IDisposable
{
    const int SmallestWidth = 960, SmallestHeight = 540;

    /// <summary>Size in pixels of a picture that is shown in the scene.</summary>
    const int PictureInScene = 256;

    readonly World world;
    readonly SceneDrawer scenes;
    readonly Hands? hands;
    readonly StayAwake? awake = StayAwake.OfSystem();
    readonly StickyKeys? stickyKeys = OperatingSystem.IsWindows() ? new StickyKeys() : null;
    readonly FullScreen fullScreen = new();
    readonly Loudspeaker loudspeaker;
    readonly InterfaceCanvas canvas;
    DrawSurface screen;
    int frameRate;

    public GameWindow(World world, WindowOptions? options = null)
    {
        options ??= new WindowOptions();
        this.world = world;
        NativeMemory.Tune();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // keeps running while minimised, or the server would drop the player
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.HighDpiWindow | ConfigFlags.AlwaysRunWindow);
        NoWindow.Unless(() => Raylib.InitWindow(options.Width, options.Height, options.Title));
        Raylib.SetWindowMinSize(SmallestWidth, SmallestHeight);
        Raylib.SetExitKey(KeyboardKey.Null);
        screen = Measure();
        ShowFirstPicture();
        CountInPixels();
        // the last session may have been on a larger screen
        if (options.Maximised || FullScreen.IsTooSmallFor(Raylib.GetScreenWidth(), Raylib.GetScreenHeight()))
            Raylib.MaximizeWindow();
        WindowIcon.Show(world.Assets);
        scenes = new SceneDrawer(world.Assets, options.KeepsPictures ? BakeCache.OfUser() : new BakeCache(null));
        hands = options.HearsHands ? new Hands(world) : null;
        if (options.HearsHands)
            world.Ui.Clipboard = new SystemClipboard();
        loudspeaker = new Loudspeaker(world);
        canvas = new InterfaceCanvas(world.Assets, world.Ui.Measure as TextSetter ?? new TextSetter(new Typeface(world.Assets)), world.PictureModels);
        canvas.Sources["target"] = new TargetPictures(scenes);
        canvas.Sources["live"] = new LivePictures(world.View);
        scenes.FindPicture = address => canvas.FindPicture(address, PictureInScene, PictureInScene);
        world.View.Watched = true;
    }

    /// <summary>Size of the window in logical pixels. In full screen, the size that it had before.</summary>
    public (int Width, int Height) Size
    {
        get
        {
            (int width, int height) = fullScreen.On ? fullScreen.Before : (Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
            float scale = OperatingSystem.IsMacOS() ? 1f : Raylib.GetWindowScaleDPI().X;
            return ((int)MathF.Round(width / scale), (int)MathF.Round(height / scale));
        }
    }

    public bool IsMaximised => Raylib.IsWindowMaximized();

    /// <summary>True while parts of the picture are still being painted.</summary>
    public bool Busy => world.View.Painted < 1f || world.View.IsPainting || canvas.Busy;

    /// <summary>Runs the game until it quits or the window is closed.</summary>
    /// <param name="afterFrame">called after each frame</param>
    public void Run(Action? afterFrame = null)
    {
        while (!world.QuitRequested && !Raylib.WindowShouldClose())
        {
            Frame(Raylib.GetFrameTime());
            afterFrame?.Invoke();
        }
    }

    /// <summary>Steps the world and draws one frame.</summary>
    public void Frame(float seconds)
    {
        world.Away = Raylib.IsWindowMinimized();
        // some systems report a size of 0 for a minimised window, which the interface must ignore
        if (!world.Away && (Raylib.IsWindowResized() || screen.Width != Raylib.GetRenderWidth() || screen.Height != Raylib.GetRenderHeight()))
            screen = Measure();
        hands?.Update();
        // checked again, because the input was polled a second time and Raylib reports a closed window only once
        if (Raylib.WindowShouldClose())
            world.Quit();
        stickyKeys?.Rest(Raylib.IsWindowFocused());
        awake?.Keep(world.Input.Attended);
        world.Step(seconds);
        loudspeaker.Update();
        Show();
    }

    /// <summary>Draws the current state of the world without a step.</summary>
    public void Show()
    {
        FollowWishes();
        Raylib.BeginDrawing();
        if (world.Away)
            scenes.Paint(world.View, hidden: true);
        else
            Draw();
        Raylib.EndDrawing();
    }

    /// <summary>Saves the content of the window as a PNG file.</summary>
    public void Screenshot(string path)
    {
        Rlgl.DrawRenderBatchActive();
        Image picture = Raylib.LoadImageFromScreen();
        Raylib.ImageFormat(ref picture, PixelFormat.UncompressedR8G8B8);
        if (!Raylib.ExportImage(picture, path))
            Log.Error($"the picture could not be written to {path}");
        Raylib.UnloadImage(picture);
    }

    public void Dispose()
    {
        world.View.Watched = false;
        hands?.Dispose();
        stickyKeys?.Rest(false);
        loudspeaker.Dispose();
        canvas.Dispose();
        Raylib.CloseWindow();
    }

    /// <summary>The interface is recorded first, so that the scene need not be drawn when a pop-up covers it.</summary>
    void Draw()
    {
        canvas.Begin(screen.Width, screen.Height);
        world.Ui.DrawAll(canvas);
        scenes.Draw(world, screen, canvas.HidesScene);
        if (!canvas.HidesScene && scenes.Scene is { } scene)
            canvas.Frost(scene.Picture, scenes.IsNew);
        canvas.End();
    }

    /// <summary>Applies the full-screen setting and the frame rate, which the game may change at any time.</summary>
    void FollowWishes()
    {
        fullScreen.On = world.View.FullScreen;
        fullScreen.Follow();
        if (world.TargetFrameRate == frameRate)
            return;
        frameRate = world.TargetFrameRate;
        Raylib.SetTargetFPS(frameRate);
    }

    /// <summary>Sets the window size in pixels on desktops with scaling. Raylib otherwise uses scaled units until the window is first resized, and
    /// keeps scaling the mouse position after that. macOS always uses scaled units.</summary>
    static void CountInPixels()
    {
        if (OperatingSystem.IsMacOS())
            return;
        Raylib.SetWindowSize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        Raylib.SetMouseScale(1f, 1f);
    }

    /// <summary>Shows a simple picture while the shaders are compiled.</summary>
    static void ShowFirstPicture()
    {
        int width = Raylib.GetScreenWidth(), height = Raylib.GetScreenHeight();
        Raylib.BeginDrawing();
        Raylib.DrawRectangleGradientV(0, 0, width, height, new Color(13, 22, 33, 255), new Color(30, 58, 82, 255));
        Raylib.DrawRectangle(width / 2 - 60, height / 2, 120, 2, new Color(144, 252, 214, 255));
        Raylib.EndDrawing();
    }

    DrawSurface Measure()
    {
        int width = Math.Max(1, Raylib.GetRenderWidth()), height = Math.Max(1, Raylib.GetRenderHeight());
        world.Ui.Resize(width, height);
        return DrawSurface.Screen(width, height);
    }
}
