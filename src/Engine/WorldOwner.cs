namespace Saltwing.Engine;

public sealed partial class World
{
    /// <summary>What the game keeps beside this world. Several worlds can take turns on one thread, each with its own.</summary>
    public object? Owner { get; set; }

    /// <summary>Makes this the current world of the thread, as each step does.</summary>
    public void Enter() => current = this;
}
