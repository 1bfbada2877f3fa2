using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Basic shapes for building planes.</summary>
static class PlaneShapes
{
    const float Petals = 8f;

    static readonly Vector3 steel = new(0.44f, 0.40f, 0.38f);

    /// <summary>Number of faces of a round part for a level of detail, which is 1 for near planes.</summary>
    static int Faces(int near, float detail) => Math.Max(3, (int)(near * detail));

    public static void Glass(MeshBuilder m, PlanePlan plan, float detail) =>
        m.In(Finish.Glass).Loft(plan.Canopy, Faces(22, detail), Faces(24, detail));

    /// <summary>Housing of an engine. An open one has a dark inside that becomes narrower.</summary>
    public static void Pod(MeshBuilder m, Pod pod, float detail)
    {
        m.In(Finish.Painted).Loft(pod.Rings, Faces(22, detail), Faces(30, detail), pod.Rake);
        if (!pod.Open)
            return;
        Ring mouth = pod.Rings[0];
        Ring Narrow(float back, float share) => mouth with
        {
            Z = mouth.Z - back,
            Width = mouth.Width * share,
            Top = mouth.Top * share,
            Bottom = mouth.Bottom * share,
        };
        m.In(Finish.Throat).Loft([Narrow(0f, 1f), Narrow(0.03f, 0.92f), Narrow(0.5f, 0.73f), Narrow(0.9f, 0.04f)], 4, Faces(16, detail), pod.Rake);
    }

    /// <summary>Housing of a nozzle, which begins inside the body, with its fire. Distant models have the petals in the same mesh.</summary>
    public static void Nozzle(MeshBuilder m, Nozzle n, float detail)
    {
        bool near = detail >= 1f;
        m.In(Finish.Steel).Loft(near ? [n.At(-0.25f, 0.97f), n.At(0f, 1f), n.At(0.3f, 0.985f), n.At(0.5f, 0.96f), n.At(0.47f, 0.9f)]
            : [n.At(0f, 1f), n.At(0.3f, 0.985f), n.At(0.9f, 0.90f), n.At(1.55f, 0.75f)],
            near ? 8 : 2, Faces(48, detail * 0.8f), 0f, near ? 0.012f : 0f, (u, v) => Petal(near ? u * 0.3f : u, v, steel, 0.42f));
        // flame holders, white-hot in the middle
        m.In(Finish.Fire).Loft([n.At(near ? 0.52f : 1.5f, 0.65f), n.At(near ? 0.54f : 1.5f, 0.33f), n.At(near ? 0.5f : 1.45f, 0.02f)],
            near ? 5 : 2, Faces(20, detail), 0f, 0f, (u, _) =>
        {
            float rim = 1f - u, strength = rim < 0.45f ? 1.2f : 0.35f + 0.5f * MathF.Abs(MathF.Sin(rim * 9f));
            return new Vector3(1f, 0.62f * (1f - rim * 0.35f), 0.32f * (1f - rim * 0.5f)) * strength;
        });
    }

    /// <summary>Petals of a nozzle. They begin inside the housing, so that there is no gap when they open.</summary>
    public static void NozzlePetals(MeshBuilder m, Nozzle n)
    {
        m.In(Finish.Steel).Loft([n.At(0.3f, 0.88f), n.At(0.6f, 0.88f), n.At(1f, 0.83f), n.At(1.55f, 0.70f)], 5, 38, 0f, 0.012f,
            (u, v) => Petal(0.2f + 0.8f * u, v, steel, 0.42f));
        // faces that are seen from inside, unlike those of a body
        Vector3 Throat(float u, float v, float share)
        {
            Ring ring = n.At(1.55f - 1.05f * u, share * (1f + 0.02f * MathF.Abs(MathF.Sin(v * MathF.Tau * Petals))));
            (float sin, float cos) = MathF.SinCos(v * MathF.Tau);
            return new Vector3(ring.X + cos * ring.Width, ring.Y + sin * ring.Width, ring.Z);
        }

        m.In(Finish.Soot).Patch(4, 32, (u, v) => Throat(u, v, 0.69f - 0.07f * u), (u, v) => Throat(u, v, 2f),
            (u, v) => Petal(u, v, new Vector3(0.5f, 0.26f, 0.12f), 0.3f));
    }

    /// <summary>Start and end of the flaps over a nozzle, from the nozzle's start.</summary>
    public const float FlapFront = -0.12f, FlapBack = 0.46f;

    /// <summary>Flap on the housing of a nozzle.</summary>
    /// <param name="turn">angle in degrees from the top</param>
    public static void EjectorFlap(MeshBuilder m, Nozzle n, float turn)
    {
        const float Half = 15f;
        Vector3 On(float u, float v, float share)
        {
            Ring ring = n.At(FlapFront + (FlapBack - FlapFront) * u, share - 0.03f * u);
            (float sin, float cos) = MathF.SinCos((turn + Half * (2f * v - 1f)) * Space.ToRadians);
            return new Vector3(ring.X + sin * ring.Width, ring.Y + cos * ring.Width, ring.Z);
        }

        m.In(Finish.Steel).Patch(3, 4, (u, v) => On(u, v, 1.035f), (u, v) => On(u, v, 0.5f), (u, _) => steel * (0.8f - 0.2f * u));
        // the pilot's camera sees the inside of the flap
        m.In(Finish.Steel).Patch(3, 4, (u, v) => On(u, v, 1.015f), (u, v) => On(u, v, 2f), (u, _) => steel * (0.35f + 0.3f * u));
    }

    static Vector3 Petal(float along, float around, Vector3 colour, float fade) =>
        colour * (0.6f + 0.4f * MathF.Abs(MathF.Sin(around * MathF.Tau * Petals))) * (1f - fade * along);

    /// <summary>Missile with crossed fins, given by the position of its tip.</summary>
    public static void Missile(MeshBuilder m, float x, float y, float tip, float length, float radius, Vector3? nose = null, Vector3? body = null)
    {
        Vector3 front = nose ?? new Vector3(0.42f, 0.46f, 0.5f), back = body ?? Finish.White.Colour;
        m.In(Finish.White).Loft([Ring.Round(tip, x, y, 0.01f), Ring.Round(tip - length * 0.05f, x, y, radius * 0.7f),
            Ring.Round(tip - length * 0.12f, x, y, radius)], 5, 10, 0f, 0f, (_, _) => front);
        m.Loft([Ring.Round(tip - length * 0.12f, x, y, radius), Ring.Round(tip - length * 0.95f, x, y, radius), Ring.Round(tip - length, x, y, radius * 0.65f)],
            4, 10, 0f, 0f, (_, _) => back);
        for (int side = 0; side < 4; side++)
        {
            (float sin, float cos) = MathF.SinCos(MathF.PI / 4f + side * MathF.PI / 2f);
            Vector3 way = new(cos, sin, 0f), up = new(-sin, cos, 0f), axis = new(x, y, tip);
            Vector3 At(float back, float rim) => axis + way * rim - Vector3.UnitZ * back * length;
            m.Foil([new Station(At(0.81f, radius * 0.7f), At(0.96f, radius * 0.7f), 0.008f),
                new Station(At(0.89f, radius * 3f), At(0.96f, radius * 3f), 0.004f)], up, 2);
            m.Foil([new Station(At(0.24f, radius * 0.7f), At(0.32f, radius * 0.7f), 0.008f),
                new Station(At(0.30f, radius * 2.2f), At(0.33f, radius * 2.2f), 0.004f)], up, 2);
        }
    }

    /// <summary>Narrow ring on the surface of the canopy.</summary>
    public static Ring Band(Ring[] glass, float z)
    {
        Ring pane = Ring.At(glass, z);
        return pane with { Width = pane.Width * 1.05f, Top = pane.Top * 1.045f, Bottom = 0.1f, Roundness = 2f };
    }
}
