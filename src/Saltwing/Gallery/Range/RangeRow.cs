using Saltwing.Battle;

namespace Saltwing.Gallery;

/// <summary>Something that can be chosen on the range. It has a row on the panel and a key. The range finds all subclasses by itself.</summary>
abstract class RangeRow
{
    /// <summary>Position of the row on the panel, and of its key.</summary>
    public abstract int Order { get; }

    public abstract string Name { get; }

    public abstract int Count { get; }

    public int Chosen { get; set; }

    /// <summary>Name of a choice, with a sentence that describes it.</summary>
    public abstract string Label(int choice);

    /// <summary>Applies the choice to the player's next plane.</summary>
    public virtual void Arm(PlayerConfigure pilot) { }

    /// <summary>Applies the choice to the next targets.</summary>
    public virtual void Call(RangeTargets targets) { }
}
