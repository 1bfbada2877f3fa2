using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>What hangs below a wing and holds weapons. Numbered slots take the models of what is loaded.</summary>
public static class Mounts
{
    public static string Slot(int number) => $"Slot{number}";

    /// <summary>A mount by the name in the tables: rack, pod or tube.</summary>
    public static Model Get(string name) => Kit.Once("mount " + name, () => name switch
    {
        "pod" => Kit.Make(name, 0.8f, m =>
        {
            m.In(Finish.Rail).Loft([Ring.Round(1.7f, 0, -0.3f, 0.03f), Ring.Round(1.3f, 0, -0.3f, 0.2f), Ring.Round(-1.2f, 0, -0.3f, 0.22f), Ring.Round(-1.7f, 0, -0.3f, 0.08f)], 10, 12);
            m.In(Finish.Lamp(0.35f, 0.8f, 1f, 1.5f)).Post(new(0, -0.3f, 1.28f), new(0, -0.3f, 1.34f), 0.19f, 0.17f, 12);
        }, Model.Point(Slot(1), new(0, -0.3f, 0))),
        "tube" => Kit.Make(name, 0.8f, m =>
        {
            m.In(Finish.Rail).Post(new(0, -0.35f, -1f), new(0, -0.35f, 1f), 0.3f, 0.3f, 16);
            m.In(Finish.Throat);
            for (int i = 0; i < 7; i++)
            {
                (float sin, float cos) = MathF.SinCos(i * MathF.Tau / 6f);
                float away = i == 6 ? 0f : 0.18f;
                m.Disc(new(cos * away, -0.35f + sin * away, 1.01f), Vector3.UnitZ, 0.07f, 8);
            }
        }, Model.Point(Slot(1), new(0, -0.35f, 1f))),
        _ => Kit.Make("rack", 0.8f, m =>
        {
            m.In(Finish.Rail).Box(0, -0.15f, 0, 0.06f, 0.15f, 1f, 1f, 1.2f);
            m.Box(0, -0.3f, 0, 0.34f, 0.04f, 0.8f);
        }, [.. Enumerable.Range(1, 4).Select(i => Model.Point(Slot(i), new(i % 2 == 0 ? 0.3f : -0.3f, i > 2 ? -0.62f : -0.42f, 0f)))]),
    });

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
