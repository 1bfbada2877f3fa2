using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>What hangs below a wing and holds weapons: as many as <see cref="Racks"/> has places for.</summary>
public static class Mounts
{
    /// <summary>A mount by the name in the tables: a rack for pairs, or a pylon for one.</summary>
    public static Model Get(string name) => Kit.Once("mount " + name, () => name == "rack"
        ? Kit.Make(name, 0.8f, m =>
        {
            m.In(Finish.Rail).Box(0, -0.12f, 0, 0.05f, 0.14f, 0.85f, 1f, 1.2f);
            m.Box(0, -0.27f, 0, 0.34f, 0.03f, 0.55f);
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
                m.Box(0.3f * side, -0.31f, 0, 0.03f, 0.04f, 0.5f);
        })
        : Kit.Make(name, 0.8f, m => m.In(Finish.Rail).Box(0, -0.12f, 0, 0.05f, 0.16f, 0.6f, 1f, 1.3f)));
}
