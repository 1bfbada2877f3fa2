using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Mounts for weapons below the wings. The weapons hang at the places that <see cref="Racks"/> defines.</summary>
public static class Mounts
{
    /// <summary>Finds a mount by its name in the tables: a rack for two weapons, or a pylon for one.</summary>
    public static Model Get(string name) => Kit.Once("mount " + name, () => Kit.Machine(name, 0.8f, name == "rack" ? Rack : Pylon));

    static void Rack(MeshBuilder m)
    {
        m.In(Finish.Rail).Box(0, -0.12f, 0, 0.05f, 0.14f, 0.85f, 1f, 1.2f);
        m.Box(0, -0.27f, 0, 0.34f, 0.03f, 0.55f);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.In(Finish.Rail).Box(0.3f * side, -0.31f, 0, 0.03f, 0.04f, 0.5f);
            Braces(m, 0.3f * side, -0.33f);
        }
    }

    static void Pylon(MeshBuilder m)
    {
        m.In(Finish.Rail).Box(0, -0.12f, 0, 0.05f, 0.16f, 0.6f, 1f, 1.3f);
        Braces(m, 0f, -0.27f);
    }

    /// <summary>Arms with screws that hold the weapon still.</summary>
    static void Braces(MeshBuilder m, float x, float y)
    {
        if (m.Detail < 1f)
            return;
        foreach (float z in (ReadOnlySpan<float>)[-0.3f, 0.3f])
        {
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                m.In(Finish.Gun).Post(new(x, y + 0.03f, z), new(x + side * 0.085f, y - 0.01f, z), 0.014f, 0.012f, 6);
                m.In(Finish.Steel).Post(new(x + side * 0.08f, y + 0.02f, z), new(x + side * 0.07f, y - 0.045f, z), 0.009f, 0.014f, 6);
            }
        }
    }
}
