using System.Runtime.CompilerServices;

namespace Saltwing.Engine;

/// <summary>Everything that runs together: time, scenes, routines, collision, drawing, sound, input, interface.
/// It opens no window and starts no clock: its owner steps it.</summary>
public sealed partial class World : IDisposable
{
    [ThreadStatic] static World? current;

    public World(WorldOptions? options = null)
    {
        current = this;
        Options = options ?? new WorldOptions();
        Chance = new Chance(Options.Seed);
        Routines = new Routines(this);
        Scenes = new SceneList(this);
        Settings = new SettingsStore(Options.SettingsFile);
        Assets = new AssetFolder(Options.AssetFolder);
        OpenSound();
    }

    /// <summary>The world of this thread. A world lives on one thread.</summary>
    public static World Current
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get => current ?? throw new InvalidOperationException("no world was made on this thread");
    }

    public static bool Exists => current is not null;

    public WorldOptions Options { get; }

    public Clock Clock { get; } = new();

    public Chance Chance { get; }

    public SceneList Scenes { get; }

    public SettingsStore Settings { get; }

    public AssetFolder Assets { get; }

    public Input Input { get; } = new();

    /// <summary>Runs the same each time with the same seed: work on other threads is waited for at once.</summary>
    public bool Repeatable => Options.Repeatable;

    /// <summary>Pictures a second that the game asks for.</summary>
    public int TargetFrameRate { get; set; } = 60;

    /// <summary>Set when the game wants to end.</summary>
    public bool QuitRequested { get; private set; }

    internal FrameLoop Loop { get; } = new();

    internal Routines Routines { get; }

    public void Quit() => QuitRequested = true;

    /// <summary>Starts a routine without an owner: it ends by itself or with the world.</summary>
    public Routine Run(IEnumerator<Wait> body) => Routines.Start(null, body);

    // What stands above scenes adds itself to the world, and its turn in each frame, in its own folder.

    partial void OpenSound();

    partial void StepInterface();

    partial void StepTweens();

    partial void FindContacts();

    partial void StepSound();

    /// <summary>One frame. Fixed steps, updates, routines, contacts, then late updates.</summary>
    public void Step(float seconds)
    {
        Enter();
        Clock.Advance(seconds);
        StepInterface();
        Loop.StartNew();
        while (Clock.TakeFixedStep())
            Loop.FixedStep();
        Loop.Update();
        Routines.Step();
        StepTweens();
        Loop.StartNew();
        FindContacts();
        Loop.LateUpdate();
        Loop.Tidy();
        StepSound();
        Input.EndFrame();
        Settings.SaveIfChanged();
    }

    public void Dispose()
    {
        (Owner as IDisposable)?.Dispose();
        Scenes.Clear();
        Settings.Save();
        if (current == this)
            current = null;
    }
}

public sealed record WorldOptions
{
    public int Seed { get; init; } = 1;

    /// <summary>Nothing is kept when there is no file.</summary>
    public string? SettingsFile { get; init; }

    /// <summary>The folder that the content build fills; by default the one nearest to the program.</summary>
    public string? AssetFolder { get; init; }

    public bool Repeatable { get; init; }
}
