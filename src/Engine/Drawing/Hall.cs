namespace Saltwing.Engine;

/// <summary>A dark hall with lamps under its roof and a polished floor that reflects the objects on it. It replaces sky and sea while it is active.
/// Its object sets its position and size.</summary>
public sealed class Hall(Mesh room, Mesh floor, Mood mood) : Component
{
    /// <summary>Position of the strongest lamp, and the colour grading of the picture.</summary>
    public Mood Mood { get; } = mood;

    /// <summary>Walls, ribs and lamps. Only the lamps glow.</summary>
    public Mesh Room { get; } = room;

    /// <summary>The floor, at height 0 of the hall.</summary>
    public Mesh Floor { get; } = floor;

    /// <summary>True when the player only passes through this hall: its contents are painted sooner, with less detail.</summary>
    public bool IsPassed { get; init; }

    protected override void OnEnabled() => World.View.Hall = this;

    protected override void OnDisabled()
    {
        if (World.View.Hall == this)
            World.View.Hall = null;
    }
}
