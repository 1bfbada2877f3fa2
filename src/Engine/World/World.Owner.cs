namespace Saltwing.Engine;

public sealed partial class World
{
    bool away;

    /// <summary>The player has put the game aside. Time goes on.</summary>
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

    /// <summary>What the game keeps beside this world. Several worlds can take turns on one thread, each with its own.</summary>
    public object? Owner { get; set; }

    /// <summary>Called when this world takes over from another one of the thread.</summary>
    public Action? Entered { get; set; }

    /// <summary>Makes this the current world of the thread, as each step does.</summary>
    public void Enter()
    {
        if (current == this)
            return;
        current = this;
        Entered?.Invoke();
    }

    partial void ClearInterface();

    /// <summary>Ends everything that runs, stands or is shown. Time goes on at its usual pace; settings, assets and
    /// registered scenes stay.</summary>
    public void Empty()
    {
        Enter();
        Routines.StopAll();
        ClearInterface();
        Scenes.Empty();
        Clock.Scale = 1f;
    }
}
