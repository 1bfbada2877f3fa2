namespace Saltwing.Engine;

/// <summary>A dark hall with lamps under its roof and a polished floor that mirrors what stands on it. While there is one,
/// it takes the place of sky and sea. Its object gives it a place and a size.</summary>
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

    /// <summary>Where the strongest lamp stands, and how the picture is finished.</summary>
    public Mood Mood { get; private set; } = new("hall");

    /// <summary>Walls, ribs, lamps. What glows are lamps.</summary>
    public Mesh Room { get; private set; } = Mesh.Empty;

    /// <summary>Lies at height 0 of the hall.</summary>
    public Mesh Floor { get; private set; } = Mesh.Empty;

    /// <summary>The player is on his way through it: what stands here is painted in less detail, and sooner.</summary>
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
