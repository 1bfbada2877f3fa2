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

    /// <summary>A cannon as it is shown in the hangar; more barrels for higher numbers.</summary>
    public static Model Cannon(string id) => Kit.Once("cannon " + id, () =>
    {
        int barrels = 1 + (int.TryParse(id, out int n) ? Math.Abs(n - 3001) % 6 : 0);
        return Kit.Make("Cannon", 0.8f, m =>
        {
            m.In(Finish.Rail).Loft([new(0.4f, 0, 0, 0.22f, 0.24f, 0.22f, 4f), new(-0.6f, 0, 0, 0.26f, 0.30f, 0.26f, 4f), new(-1.4f, 0, 0, 0.18f, 0.2f, 0.18f, 4f)], 8, 16);
            m.In(Finish.Steel);
            for (int i = 0; i < barrels; i++)
            {
                (float sin, float cos) = MathF.SinCos(i * MathF.Tau / barrels);
                float away = barrels == 1 ? 0f : 0.09f;
                m.Post(new(cos * away, sin * away, 0.3f), new(cos * away, sin * away, 1.9f), 0.045f, 0.04f, 8);
            }
            m.Post(new(0, 0, 1.2f), new(0, 0, 1.28f), 0.16f, 0.16f, 14);
            m.In(Finish.Plain(0.75f, 0.6f, 0.3f, 0.3f)).Post(new(0.2f, -0.05f, -0.9f), new(0.55f, -0.35f, -0.9f), 0.1f, 0.1f, 8);
        }, Model.Point("Muzzle", new(0, 0, 1.95f)));
    });
}
