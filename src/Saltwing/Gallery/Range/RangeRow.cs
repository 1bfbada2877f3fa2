using Saltwing.Battle;

namespace Saltwing.Gallery;

/// <summary>One thing that can be chosen on the range: its own row on the panel, and its own key. The range finds all of them.</summary>
abstract class RangeRow
{
    /// <summary>Rows stand, and have their keys, in this order.</summary>
    public abstract int Order { get; }

    public abstract string Name { get; }

    public abstract int Count { get; }

    public int Chosen { get; set; }

    /// <summary>What a choice is called, and in one sentence what it is for.</summary>
    public abstract string Label(int choice);

    /// <summary>For the next flight.</summary>
    public virtual void Arm(PlayerConfigure pilot) { }

    /// <summary>For what he finds before him.</summary>
    public virtual void Call(RangeTargets targets) { }
}
