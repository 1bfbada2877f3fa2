using System.Runtime.CompilerServices;

namespace Saltwing.Engine;

/// <summary>Everything that runs together: time, scenes, routines, collision, drawing, sound, input and interface. It has no window and no timer; its
/// owner steps it.</summary>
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

    /// <summary>Current world of this thread. A world is only used on one thread.</summary>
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

    /// <summary>True when the world runs the same way each time with the same seed. It then waits at once for work on other threads.</summary>
    public bool Repeatable => Options.Repeatable;

    /// <summary>Frame rate that the game asks for, in frames per second.</summary>
    public int TargetFrameRate { get; set; } = 60;

    /// <summary>True when the game wants to end.</summary>
    public bool QuitRequested { get; private set; }

    internal FrameLoop Loop { get; } = new();

    internal Routines Routines { get; }

    public void Quit() => QuitRequested = true;

    /// <summary>Starts a routine without an owner. It runs until it ends or the world is emptied.</summary>
    public Routine Run(IEnumerator<Wait> body) => Routines.Start(null, body);

    // Higher layers add themselves and their step in each frame through these partial methods, from their own folders.

    partial void OpenSound();

    partial void StepInterface();

    partial void StepTweens();

    partial void FindContacts();

    partial void StepSound();

    /// <summary>Runs one frame: fixed steps, updates, aiming, routines, contacts, and then late updates.</summary>
    public void Step(float seconds)
    {
        Enter();
        Clock.Advance(seconds);
        // before all that plays sounds, so that a new one is heard from its start
        StepSound();
        StepInterface();
        Loop.StartNew();
        while (Clock.TakeFixedStep())
            Loop.FixedStep();
        Loop.Update();
        Loop.Aim();
        Routines.Step();
        StepTweens();
        Loop.StartNew();
        FindContacts();
        Loop.LateUpdate();
        Loop.Tidy();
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

    /// <summary>Path of the settings file. Null: nothing is saved.</summary>
    public string? SettingsFile { get; init; }

    /// <summary>Folder with the built assets. By default the one nearest to the program.</summary>
    public string? AssetFolder { get; init; }

    public bool Repeatable { get; init; }
}
