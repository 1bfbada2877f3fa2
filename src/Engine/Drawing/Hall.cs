namespace Saltwing.Engine;

/// <summary>A dark hall with lamps under its roof and a polished floor that reflects the objects on it. It replaces sky and sea while it is active.
/// Its object sets its position and size.</summary>
public sealed class Hall : Component
{
    public Hall()
    {
    }

    public Hall(Mesh room, Mesh floor, Mood mood)
    {
        Room = room;
        Floor = floor;
        Mood = mood;
    }

    /// <summary>Position of the strongest lamp, and the colour grading of the picture.</summary>
    public Mood Mood { get; private set; } = new("hall");

    /// <summary>Walls, ribs and lamps. Only the lamps glow.</summary>
    public Mesh Room { get; private set; } = Mesh.Empty;

    /// <summary>The floor, at height 0 of the hall.</summary>
    public Mesh Floor { get; private set; } = Mesh.Empty;

    /// <summary>True when the player only passes through this hall: its contents are painted sooner, with less detail.</summary>
    public bool IsPassed { get; init; }

    protected override void OnEnabled() => World.View.Hall = this;

    protected override void OnDisabled()
    {
        if (World.View.Hall == this)
            World.View.Hall = null;
    }

    protected internal override void CopyFrom(Component source)
    {
        var h = (Hall)source;
        (Room, Floor, Mood) = (h.Room, h.Floor, h.Mood);
    }
}
