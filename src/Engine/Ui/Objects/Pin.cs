using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>How one side of an object keeps to its parent when that grows.</summary>
public enum Hold : byte
{
    /// <summary>Left or top edge: nothing moves.</summary>
    Start,
    Centre,
    End,

    /// <summary>Both edges: the object grows along.</summary>
    Both,
}

/// <summary>Which edges of the parent an object keeps its distance to.</summary>
public readonly record struct Pin(Hold Across, Hold Down)
{
    public static readonly Pin Middle = new(Hold.Centre, Hold.Centre);
    public static readonly Pin Fill = new(Hold.Both, Hold.Both);

    internal void Apply(UiObject thing, Vector2 growth)
    {
        var (move, grow) = (Vector2.Zero, Vector2.Zero);
        (move.X, grow.X) = Share(Across, growth.X);
        (move.Y, grow.Y) = Share(Down, growth.Y);
        thing.Size += grow;
        thing.Position += move;
    }

    static (float Move, float Grow) Share(Hold hold, float growth) => hold switch
    {
        Hold.Centre => (growth / 2, 0),
        Hold.End => (growth, 0),
        Hold.Both => (0, growth),
        _ => (0, 0),
    };
}
