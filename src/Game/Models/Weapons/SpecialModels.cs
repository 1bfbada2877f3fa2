using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>What special weapons look like below a wing and in flight, by the number in their table. Each has a shape and colours
/// that no other has.</summary>
public static class SpecialModels
{
    static readonly Finish ivory = Finish.Plain(0.88f, 0.86f, 0.78f, 0.45f), teal = Finish.Plain(0.10f, 0.50f, 0.52f, 0.4f), red = Finish.Plain(0.70f, 0.12f, 0.09f, 0.4f),
        gold = new(new(0.86f, 0.62f, 0.22f), new Surface(0.8f, 0.3f)), plum = Finish.Plain(0.26f, 0.16f, 0.34f, 0.4f), slate = Finish.Plain(0.30f, 0.36f, 0.42f, 0.45f),
        black = Finish.Plain(0.07f, 0.075f, 0.08f, 0.35f), amber = Finish.Plain(0.90f, 0.58f, 0.08f, 0.4f);

    public static Model Get(int number) => Kit.Once("special " + number, () => number switch
    {
        1 => Flock,
        2 => Volley,
        3 => Firework,
        4 => Lantern,
        5 => Stone,
        6 => Wasp,
        7 => Missiles.DropTank,
        8 => Jammer,
        9 => GunPod,
        10 => Owl,
        _ => Rockets,
    });

    /// <summary>Slim, with wings like a small bird.</summary>
    static Model Flock => Missile("Flock", 1.15f, m =>
    {
        m.In(teal).Loft([Ring.Round(1.15f, 0, 0, 0.01f), Ring.Round(0.95f, 0, 0, 0.075f), Ring.Round(0.8f, 0, 0, 0.09f)], 6, 12);
        m.In(ivory).Loft([Ring.Round(0.8f, 0, 0, 0.09f), Ring.Round(-1.05f, 0, 0, 0.09f), Ring.Round(-1.15f, 0, 0, 0.06f)], 4, 12);
        m.In(teal);
        Fins(m, 2, 0f, 0.25f, -0.45f, 0.42f, -0.35f, -0.6f);
        Fins(m, 4, 45f, -0.85f, -1.1f, 0.22f, -1f, -1.12f);
    });

    /// <summary>Short and blunt: many of them fit below a wing.</summary>
    static Model Volley => Missile("Volley", 0.95f, m =>
    {
        m.In(amber).Loft([Ring.Round(0.95f, 0, 0, 0.05f), Ring.Round(0.9f, 0, 0, 0.11f), Ring.Round(0.7f, 0, 0, 0.13f)], 5, 14);
        m.In(slate).Loft([Ring.Round(0.7f, 0, 0, 0.13f), Ring.Round(-0.9f, 0, 0, 0.13f), Ring.Round(-0.95f, 0, 0, 0.09f)], 4, 14);
        m.In(amber).Post(new(0, 0, 0.1f), new(0, 0, 0.2f), 0.134f, 0.134f, 14);
        m.In(slate);
        Fins(m, 4, 0f, -0.5f, -0.95f, 0.28f, -0.75f, -1f);
    });

    /// <summary>A fat head in red and gold.</summary>
    static Model Firework => Missile("Firework", 1.6f, m =>
    {
        m.In(red).Loft([Ring.Round(1.6f, 0, 0, 0.02f), Ring.Round(1.3f, 0, 0, 0.2f), Ring.Round(0.9f, 0, 0, 0.27f), Ring.Round(0.3f, 0, 0, 0.27f), Ring.Round(0.05f, 0, 0, 0.15f)], 14, 18);
        m.In(ivory).Loft([Ring.Round(0.05f, 0, 0, 0.15f), Ring.Round(-1.5f, 0, 0, 0.15f), Ring.Round(-1.6f, 0, 0, 0.1f)], 4, 14);
        m.In(gold);
        foreach (float z in (ReadOnlySpan<float>)[0.9f, 0.6f, 0.3f])
            m.Post(new(0, 0, z - 0.03f), new(0, 0, z + 0.03f), 0.278f, 0.278f, 18);
        m.In(red);
        Fins(m, 4, 45f, -0.9f, -1.55f, 0.48f, -1.25f, -1.65f);
    });

    /// <summary>Its nose is a lamp.</summary>
    static Model Lantern => Missile("Lantern", 1.45f, m =>
    {
        m.In(Finish.Lamp(0.55f, 0.95f, 1f, 2.4f)).Loft([Ring.Round(1.45f, 0, 0, 0.02f), Ring.Round(1.38f, 0, 0, 0.1f), Ring.Round(1.2f, 0, 0, 0.15f), Ring.Round(1.1f, 0, 0, 0.14f)], 8, 14);
        m.In(gold).Post(new(0, 0, 1.03f), new(0, 0, 1.12f), 0.165f, 0.165f, 14);
        m.In(plum).Loft([Ring.Round(1.05f, 0, 0, 0.14f), Ring.Round(-1.35f, 0, 0, 0.14f), Ring.Round(-1.45f, 0, 0, 0.09f)], 4, 14);
        Fins(m, 3, 30f, -0.75f, -1.35f, 0.42f, -1.15f, -1.45f);
        Fins(m, 3, 30f, 0.7f, 0.5f, 0.25f, 0.55f, 0.45f);
    });

    /// <summary>Flat as a stone that skips over water.</summary>
    static Model Stone => Missile("Stone", 1.5f, m =>
    {
        m.In(slate).Loft([new(1.5f, 0, 0, 0.03f, 0.02f, 0.02f), new(1f, 0, 0, 0.26f, 0.11f, 0.09f), new(0f, 0, 0, 0.42f, 0.14f, 0.11f), new(-1.2f, 0, 0, 0.34f, 0.12f, 0.1f), new(-1.5f, 0, 0, 0.14f, 0.08f, 0.07f)], 16, 20);
        m.In(Finish.Lamp(0.25f, 0.75f, 1f, 2.2f));
        m.Box(new Vector3(0, 0.125f, -0.1f), new Vector3(0.035f, 0.03f, 0.75f));
        m.In(ivory);
        Fins(m, 2, 0f, 0.2f, -1.1f, 0.85f, -0.8f, -1.2f);
        Fins(m, 2, 62f, -1f, -1.45f, 0.45f, -1.3f, -1.55f);
    });

    /// <summary>Striped, with folded wings and two eyes.</summary>
    static Model Wasp => Missile("Wasp", 1.7f, m =>
    {
        for (int i = 0; i < 7; i++)
        {
            float Width(float z) => 0.3f * MathF.Sqrt(MathF.Max(1f - z * z, 0.01f));
            float from = 0.95f - i * 0.27f, to = from - 0.27f;
            m.In(i % 2 == 0 ? black : amber).Loft([Ring.Round(from * 1.7f, 0, 0, Width(from)), Ring.Round((from + to) * 0.85f, 0, 0, Width((from + to) / 2f)), Ring.Round(to * 1.7f, 0, 0, Width(to))], 4, 16);
        }
        m.In(Finish.Lamp(1f, 0.25f, 0.12f, 3f));
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            m.Post(new(0.14f * side, 0.08f, 1.28f), new(0.17f * side, 0.1f, 1.42f), 0.07f, 0.05f, 10);
        m.In(Finish.Plain(0.72f, 0.78f, 0.80f, 0.2f));
        Fins(m, 2, 8f, 0.5f, -0.1f, 1.5f, -0.5f, -0.9f);
        m.In(black);
        Fins(m, 2, 70f, -1.1f, -1.5f, 0.5f, -1.5f, -1.75f);
    });

    /// <summary>A pod full of aerials.</summary>
    static Model Jammer => Kit.Make("Jammer", 0.8f, m =>
    {
        Pod(m, ivory, 1.5f, 0.2f);
        m.In(slate);
        for (int i = 0; i < 5; i++)
            m.Box(new Vector3(0, -0.27f, 0.8f - i * 0.35f), new Vector3(0.012f, 0.1f - i * 0.012f, 0.05f));
        m.In(Finish.Lamp(0.35f, 0.8f, 1f, 2.4f)).Post(new(0, 0, 1.34f), new(0, 0, 1.42f), 0.14f, 0.1f, 12);
        m.Post(new(0, 0, -1.42f), new(0, 0, -1.34f), 0.1f, 0.14f, 12);
    });

    /// <summary>Three barrels out of a dark pod, with glowing rounds in its belt.</summary>
    static Model GunPod => Kit.Make("GunPod", 0.8f, m =>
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

    /// <summary>Two great eyes that never blink.</summary>
    static Model Owl => Kit.Make("Owl", 0.8f, m =>
    {
        Pod(m, Finish.Plain(0.42f, 0.33f, 0.24f, 0.5f), 1.3f, 0.27f);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.In(gold).Post(new(0.13f * side, 0.03f, 1.05f), new(0.14f * side, 0.03f, 1.3f), 0.135f, 0.125f, 16);
            m.In(Finish.Lamp(1f, 0.8f, 0.25f, 2f)).Post(new(0.14f * side, 0.03f, 1.29f), new(0.14f * side, 0.03f, 1.32f), 0.1f, 0.085f, 16);
            m.In(black).Post(new(0.14f * side, 0.03f, 1.31f), new(0.14f * side, 0.03f, 1.345f), 0.045f, 0.04f, 12);
        }
    });

    /// <summary>Seven tubes with a nose in each.</summary>
    static Model Rockets => Kit.Make("Rockets", 0.8f, m =>
    {
        m.In(Finish.Rail).Loft([Ring.Round(1.05f, 0, 0, 0.31f), Ring.Round(0.9f, 0, 0, 0.32f), Ring.Round(-0.9f, 0, 0, 0.32f), Ring.Round(-1.3f, 0, 0, 0.12f)], 10, 18);
        for (int i = 0; i < 7; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / 6f);
            float away = i == 6 ? 0f : 0.19f;
            m.In(Finish.Throat).Disc(new(cos * away, sin * away, 1.055f), Vector3.UnitZ, 0.08f, 12);
            m.In(red).Post(new(cos * away, sin * away, 1.0f), new(cos * away, sin * away, 1.14f), 0.055f, 0.01f, 10);
        }
    });

    static Model Missile(string name, float half, Action<MeshBuilder> shape) => Kit.Make(name, 0.5f, m =>
    {
        shape(m);
        m.In(Finish.Throat).Disc(new(0, 0, -half - 0.005f), -Vector3.UnitZ, 0.05f, 8);
    }, Model.Point(Missiles.Tail, new Vector3(0f, 0f, -half)));

    static void Pod(MeshBuilder m, Finish finish, float half, float radius) => m.In(finish).Loft(
        [Ring.Round(half, 0, 0, radius * 0.3f), Ring.Round(half * 0.8f, 0, 0, radius * 0.92f), Ring.Round(half * 0.3f, 0, 0, radius), Ring.Round(-half * 0.6f, 0, 0, radius), Ring.Round(-half, 0, 0, radius * 0.3f)], 14, 18);

    /// <summary>Blades about the body, from the front and back of their roots to those of their tips.</summary>
    static void Fins(MeshBuilder m, int count, float turn, float rootFront, float rootBack, float span, float tipFront, float tipBack)
    {
        for (int i = 0; i < count; i++)
        {
            // two lie flat or lean alike, more stand around
            float angle = count == 2 ? (i == 0 ? turn : 180f - turn) : turn + i * 360f / count;
            (float sin, float cos) = MathF.SinCos(angle * Space.ToRadians);
            Vector3 way = new(cos, sin, 0f), up = new(-sin, cos, 0f);
            m.Foil([new Station(way * 0.04f + Vector3.UnitZ * rootFront, way * 0.04f + Vector3.UnitZ * rootBack, 0.012f),
                new Station(way * span + Vector3.UnitZ * tipFront, way * span + Vector3.UnitZ * tipBack, 0.004f)], up, 3);
        }
    }
}
