using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Behaviour of one side of an object when its parent's size changes.</summary>
public enum Align : byte
{
    /// <summary>Keeps the distance to the left or top edge.</summary>
    Start,
    Centre,
    End,

    /// <summary>Keeps the distance to both edges, so the object grows with the parent.</summary>
    Both,
}

/// <summary>Edges of the parent to which an object keeps its distance.</summary>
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
