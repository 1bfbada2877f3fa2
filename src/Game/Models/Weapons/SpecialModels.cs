using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Models of special weapons, below a wing and in flight, by the number in their table. They look like their pictures, except for the gun pod, whose
/// picture shows a box of rounds.</summary>
public static class SpecialModels
{
    static readonly Finish slate = Finish.Plain(0.40f, 0.45f, 0.47f, 0.45f);

    public static Model Get(int number) => number switch
    {
        1 => Missiles.Get("flock"),
        2 => Missiles.Get("multi-fire"),
        3 => Missiles.Get("blast"),
        4 => Missiles.Get("lantern"),
        5 => Missiles.Get("chain"),
        6 => Missiles.Get("drone"),
        7 => Missiles.Get("tank"),
        8 => Missiles.Get("jammer"),
        9 => Kit.Once("gun pod", () => GunPod),
        10 => Missiles.Get("owl"),
        _ => Missiles.Get("rockets"),
    };

    /// <summary>Pod with a gun of three barrels, and a belt of glowing rounds.</summary>
    static Model GunPod => Kit.Machine("GunPod", 0.8f, m =>
    {
        Pod(m, slate, 1.25f, 0.23f);
        m.In(Finish.Steel);
        for (int i = 0; i < 3; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / 3f + 0.5f);
            m.Post(new(cos * 0.075f, sin * 0.075f, 0.9f), new(cos * 0.075f, sin * 0.075f, 1.95f), 0.035f, 0.03f, 8);
        }
        m.Post(new(0, 0, 1.7f), new(0, 0, 1.76f), 0.13f, 0.13f, 12);
        m.In(Finish.Lamp(1f, 0.42f, 0.12f, 2.2f));
        for (int i = 0; i < 6; i++)
            m.Box(new Vector3(0.225f, 0, 0.4f - i * 0.15f), new Vector3(0.015f, 0.05f, 0.035f));
    }, Model.Point("Muzzle", new(0, 0, 1.95f)));

    static void Pod(MeshBuilder m, Finish finish, float half, float radius) => m.In(finish).Loft(
        [Ring.Round(half, 0, 0, radius * 0.3f), Ring.Round(half * 0.8f, 0, 0, radius * 0.92f), Ring.Round(half * 0.3f, 0, 0, radius),
            Ring.Round(-half * 0.6f, 0, 0, radius), Ring.Round(-half, 0, 0, radius * 0.3f)], 14, 18);
}
