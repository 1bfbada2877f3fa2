using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>How one side of an object keeps to its parent when that grows.</summary>
public enum Align : byte
{
    /// <summary>Left or top edge: nothing moves.</summary>
    Start,
    Centre,
    End,

    /// <summary>Both edges: the object grows along.</summary>
    Both,
}

/// <summary>Which edges of the parent an object keeps its distance to.</summary>
public readonly record struct Pin(Align Across, Align Down)
{
    public static readonly Pin Middle = new(Align.Centre, Align.Centre);
    public static readonly Pin Fill = new(Align.Both, Align.Both);

    internal void Apply(UiObject thing, Vector2 growth)
    {
        var (move, grow) = (Vector2.Zero, Vector2.Zero);
        (move.X, grow.X) = Share(Across, growth.X);
        (move.Y, grow.Y) = Share(Down, growth.Y);
        thing.Size += grow;
        thing.Position += move;
    }

    static (float Move, float Grow) Share(Align align, float growth) => align switch
    {
        Align.Centre => (growth / 2, 0),
        Align.End => (growth, 0),
        Align.Both => (0, growth),
        _ => (0, 0),
    };
}
