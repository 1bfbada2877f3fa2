/*
 * Builds the landing gear from simple shapes in a MeshBuilder, which keeps the finish last chosen
 * with In until the next one, so the order of calls decides the colours. Leg makes a mesh of its
 * own with the axle at its origin and calls Wheel for one or two tyres. Bay instead draws into the
 * caller's builder in the plane's coordinates, at the height that Belly finds from the plan.
 * ShowWheels only switches a finished plane's wheels on or off.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Landing gear: wheels, legs and bays.</summary>
public static class PlaneWheel
{
    static readonly Finish Paint = Finish.Plain(0.80f, 0.82f, 0.82f, 0.45f), Door = Finish.Plain(0.56f, 0.585f, 0.60f, 0.55f),
    Chrome = new(new Vector3(0.72f, 0.74f, 0.76f), new Surface(0.95f, 0.12f)), Dark = Finish.Plain(0.05f, 0.055f, 0.06f, 0.9f),
        Inside = Finish.Plain(0.74f, 0.77f, 0.72f, 0.6f), Hose = Finish.Plain(0.10f, 0.10f, 0.11f, 0.6f), Lamp = Finish.Lamp(0.95f, 0.97f, 1f, 2.2f),
        Red = Finish.Plain(0.72f, 0.12f, 0.10f, 0.5f);

    public static void ShowWheels(SceneObject plane, bool on)
    {
        // A plane without such an object is left as it is.
        if (plane.FindDeep(PlaneParts.Wheels) is { } wheels)
            wheels.Active = on;
    }

    /// <summary>Leg of a wheel, from the axle up: a bright piston in a painted tube, with brace, links, hose and lamp.</summary>
    public static Mesh Leg(float top, float radius, float width, bool twin)
    {
        var m = new MeshBuilder();
        // The knee lies 42 percent of the way from the tyre's top to the leg's top. With radius
        // 0.3 and top 1.5 it is 0.3 + 1.2 * 0.42 = 0.804.
        float knee = radius + (top - radius) * 0.42f;
        // The piston ends 0.1 above the knee, where the wider tube already surrounds it, so no gap
        // shows at the joint.
        m.In(Chrome).Post(new(0f, 0f, 0f), new(0f, knee + 0.1f, 0.03f), 0.045f, 0.045f, 10);
        m.In(Paint).Post(new(0f, knee, 0.03f), new(0f, top, 0.08f), 0.075f, 0.09f, 12);
        m.Post(new(0f, knee + 0.02f, 0.03f), new(0f, knee + 0.1f, 0.03f), 0.095f, 0.095f, 12);
        m.Post(new(0f, knee + 0.14f, 0f), new(0f, top, -0.72f), 0.035f, 0.045f, 10);
        m.Post(new(0f, 0.1f, 0.05f), new(0f, knee * 0.55f, 0.2f), 0.022f, 0.026f, 8);
        m.Post(new(0f, knee * 0.55f, 0.2f), new(0f, knee + 0.06f, 0.1f), 0.026f, 0.022f, 8);
        m.In(Hose).Post(new(0.06f, 0.06f, -0.06f), new(0.085f, knee, -0.06f), 0.012f, 0.012f, 6);
        m.Post(new(0.085f, knee, -0.06f), new(0.06f, top, 0f), 0.012f, 0.012f, 6);
        if (twin)
        {
            m.In(Paint).Post(new(0f, knee + 0.2f, 0.1f), new(0f, knee + 0.2f, 0.16f), 0.075f, 0.085f, 14);
            m.In(Lamp).Disc(new(0f, knee + 0.2f, 0.165f), Vector3.UnitZ, 0.07f, 14);
            // red tag that is removed before the flight
            m.In(Red).Box(new Vector3(-0.07f, knee - 0.12f, 0.03f), new Vector3(0.004f, 0.1f, 0.028f));
        }
        // A single wheel stands 0.21 beside the leg, while twins stand 0.17 to either side. The
        // axle below ends at the same X values, so change both together.
        foreach (float x in twin ? [-0.17f, 0.17f] : (ReadOnlySpan<float>)[0.21f])
            Wheel(m, x, radius, width);
        m.In(Paint).Post(new(twin ? -0.17f : 0f, 0f, 0f), new(twin ? 0.17f : 0.21f, 0f, 0f), 0.04f, 0.04f, 10);
        return m.Build();
    }

    /// <summary>Tyre with round edges on a hub with holes.</summary>
    static void Wheel(MeshBuilder m, float x, float radius, float width)
    {
        const float Rim = 0.58f;
        float thick = radius * (1f - Rim);
        // Here u runs across the tread and v around the wheel. The powers below 1 fill out the
        // shoulders: at u = 0.25 the point is at 0.81 of the half width and 0.93 of the radius.
        m.In(Finish.Rubber).Patch(8, 26, (u, v) =>
        {
            float across = MathF.Cos(u * MathF.PI), outward = MathF.Sin(u * MathF.PI);
            // CopySign and Max keep negative numbers out of Pow, which would give NaN. Even the
            // sine at u = 1 falls slightly below zero in floats.
            float side = MathF.CopySign(MathF.Pow(MathF.Abs(across), 0.6f), across) * width / 2f,
                r = radius * Rim + thick * MathF.Pow(MathF.Max(outward, 0f), 0.55f);
            (float sin, float cos) = MathF.SinCos(v * MathF.Tau);
            return new Vector3(x + side, r * cos, r * sin);
        }, (_, v) => new Vector3(x, radius * 0.7f * MathF.Cos(v * MathF.Tau), radius * 0.7f * MathF.Sin(v * MathF.Tau)));
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            // The hub lies inside the tyre's side, 0.42 against 0.5 of the width, and is a little
            // wider than the opening, so its edge stays hidden.
            float face = x + side * width * 0.42f;
            m.In(Paint).Disc(new(face, 0f, 0f), new(side, 0f, 0f), radius * (Rim + 0.03f), 22);
            m.In(Dark);
            for (int i = 0; i < 6; i++)
            {
                (float sin, float cos) = MathF.SinCos(i * MathF.Tau / 6f);
                m.Disc(new(face + side * 0.004f, radius * 0.36f * cos, radius * 0.36f * sin), new(side, 0f, 0f), radius * 0.085f, 7);
            }
            m.In(Chrome).Post(new(face, 0f, 0f), new(face + side * 0.03f, 0f, 0f), radius * 0.16f, radius * 0.12f, 14);
        }
    }

    /// <summary>Dark opening in the belly above a wheel, with an open door.</summary>
    public static void Bay(MeshBuilder m, PlanePlan plan, Vector3 wheel, float half, float length)
    {
        float belly = Belly(plan, wheel);
        // Both half and length are half sizes, so the opening runs from 0.65 of length before the
        // wheel to 1.35 behind it.
        Vector3 middle = new(wheel.X, belly, wheel.Z - length * 0.35f);
        m.In(Dark).Box(middle, new Vector3(half, 0.035f, length));
        // A wheel right of the centre line gets one longer door at its outer edge; any other gets
        // a pair.
        bool single = wheel.X > 0f;
        foreach (float side in single ? [1f] : (ReadOnlySpan<float>)[-1f, 1f])
        {
            Vector3 hinge = middle + new Vector3(side * half, 0f, 0f), low = hinge + new Vector3(side * 0.16f, single ? -0.5f : -0.36f, 0f);
            float from = middle.Z + length * (single ? 0.9f : 0.95f), to = middle.Z - length * (single ? 0.7f : 0.55f);
            Vector3 At(Vector3 p, float z) => p with { Z = z };
            m.In(Inside).Face(At(hinge, from), At(hinge, to), At(low, to + 0.12f), At(low, from - 0.12f), hinge + new Vector3(side, 0f, 0f));
            // The door's outer face lies 0.025 further out than its inner face, which gives it
            // thickness and keeps the two from flickering.
            Vector3 skin = new(side * 0.025f, 0f, 0f);
            m.In(Door).Face(At(hinge + skin, from), At(hinge + skin, to), At(low + skin, to + 0.12f), At(low + skin, from - 0.12f),
                hinge - new Vector3(side, 0f, 0f));
        }
    }

    /// <summary>Height of the lowest surface above a wheel, which belongs to the body or to a housing beside it.</summary>
    static float Belly(PlanePlan plan, Vector3 wheel)
    {
        float Under(Ring[] rings)
        {
            Ring over = Ring.At(rings, wheel.Z);
            // MaxValue means that nothing lies above the wheel here, so it drops out of the
            // minimum.
            return MathF.Abs(wheel.X - over.X) > over.Width ? float.MaxValue : over.Y - over.Bottom;
        }

        // Min throws on an empty sequence of floats, so a plan without pods needs the default.
        float lowest = MathF.Min(Under(plan.Body), plan.Pods.Select(p => Under(p.Rings)).DefaultIfEmpty(float.MaxValue).Min());
        return lowest == float.MaxValue ? plan.Wing.Height - 0.1f : lowest;
    }
}
