using Raylib_cs;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Window.Interface;

namespace Saltwing.Window;

public sealed record WindowOptions
{
    public string Title { get; init; } = "Saltwing";

    /// <summary>In logical pixels: a screen with finer ones shows more of them.</summary>
    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    public bool Maximised { get; init; }

    /// <summary>Off while a script plays: real hands must not get in its way.</summary>
    public bool HearsHands { get; init; } = true;

    /// <summary>Keep pictures that took long to make for the next start.</summary>
    public bool KeepsPictures { get; init; } = true;
}

/// <summary>Shows a world in a window and lets it run in real time.</summary>
public sealed partial class GameWindow : IDisposable
{
    const int SmallestWidth = 960, SmallestHeight = 540;

    /// <summary>Pixels of a picture that hangs in the scene.</summary>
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
        // the server must not lose a player who has minimised the game
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.HighDpiWindow | ConfigFlags.AlwaysRunWindow);
        NoWindow.Unless(() => Raylib.InitWindow(options.Width, options.Height, options.Title));
        Raylib.SetWindowMinSize(SmallestWidth, SmallestHeight);
        Raylib.SetExitKey(KeyboardKey.Null);
        screen = Measure();
        ShowFirstPicture();
        CountInPixels();
        // a larger screen may have been there the last time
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

    /// <summary>In logical pixels; while the game fills the screen, what the window had before.</summary>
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

    /// <summary>Something that the last picture should have shown is still being painted.</summary>
    public bool Busy => world.View.Painted < 1f || world.View.IsPainting || canvas.Busy;

    /// <summary>Runs until the game wants to end or the window is closed.</summary>
    /// <param name="afterFrame">called after each picture</param>
    public void Run(Action? afterFrame = null)
    {
        while (!world.QuitRequested && !Raylib.WindowShouldClose())
        {
            Frame(Raylib.GetFrameTime());
            afterFrame?.Invoke();
        }
    }

    /// <summary>One step of the world and one picture of it.</summary>
    public void Frame(float seconds)
    {
        world.Away = Raylib.IsWindowMinimized();
        // some systems shrink a minimised window to nothing: the interface must not follow
        if (!world.Away && (Raylib.IsWindowResized() || screen.Width != Raylib.GetRenderWidth() || screen.Height != Raylib.GetRenderHeight()))
            screen = Measure();
        hands?.Update();
        // the hands have looked at the system once more, and the library says only once that the window was closed
        if (Raylib.WindowShouldClose())
            world.Quit();
        stickyKeys?.Rest(Raylib.IsWindowFocused());
        awake?.Keep(world.Input.Attended);
        world.Step(seconds);
        loudspeaker.Update();
        Show();
    }

    /// <summary>A picture of the world as it stands: nothing happens in it.</summary>
    public void Show()
    {
        FollowWishes();
        Raylib.BeginDrawing();
        if (!world.Away)
            Draw();
        Raylib.EndDrawing();
    }

    /// <summary>Keeps what the window shows as a PNG file.</summary>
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

    /// <summary>The interface says first what it will cover: behind a pop-up the scene can rest.</summary>
    void Draw()
    {
        canvas.Begin(screen.Width, screen.Height);
        world.Ui.DrawAll(canvas);
        scenes.Draw(world, screen, canvas.HidesScene);
        if (!canvas.HidesScene && scenes.Scene is { } scene)
            canvas.Frost(scene.Picture, scenes.IsNew);
        canvas.End();
    }

    /// <summary>The game chooses while it runs: in its settings, and with each scene.</summary>
    void FollowWishes()
    {
        fullScreen.On = world.View.FullScreen;
        fullScreen.Follow();
        if (world.TargetFrameRate == frameRate)
            return;
        frameRate = world.TargetFrameRate;
        Raylib.SetTargetFPS(frameRate);
    }

    /// <summary>Where the desktop enlarges everything, the library counts in larger units until the window first changes its
    /// size, and scales the pointer for ever as if it still did. A Mac keeps its points.</summary>
    static void CountInPixels()
    {
        if (OperatingSystem.IsMacOS())
            return;
        Raylib.SetWindowSize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        Raylib.SetMouseScale(1f, 1f);
    }

    /// <summary>Something to look at while shaders are compiled.</summary>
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
