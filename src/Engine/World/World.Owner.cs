namespace Saltwing.Engine;

public sealed partial class World
{
    bool away;

    /// <summary>True while the game is in the background. Time continues.</summary>
    public bool Away
    {
        get => away;
        set
        {
            bool returned = away && !value;
            away = value;
            if (returned)
                Returned?.Invoke();
        }
    }

    public event Action? Returned;

    /// <summary>Data of the game that belongs to this world. Several worlds can run in turn on one thread, each with its own data.</summary>
    public object? Owner { get; set; }

    /// <summary>Called when this world becomes the current one of the thread.</summary>
    public Action? Entered { get; set; }

    /// <summary>Makes this the current world of the thread. Each step does the same.</summary>
    public void Enter()
    {
        if (current == this)
            return;
        current = this;
        Entered?.Invoke();
    }

    partial void ClearInterface();

    /// <summary>Removes all routines, objects and windows, and resets the speed of the game. Settings, assets and registered scenes remain.</summary>
    public void Empty()
    {
        Enter();
        Routines.StopAll();
        ClearInterface();
        Scenes.Empty();
        Clock.Scale = 1f;
    }
}
