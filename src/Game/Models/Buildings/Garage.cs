using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Parts of vehicles and guns. Distant models have only the parts that can be seen in their outline.</summary>
static class Garage
{
    static readonly Finish track = Finish.Plain(0.12f, 0.115f, 0.105f, 0.82f), canvas = Finish.Plain(0.38f, 0.36f, 0.26f, 0.95f),
        letters = Finish.Plain(0.78f, 0.76f, 0.68f, 0.85f), lamp = Finish.Lamp(1f, 0.9f, 0.7f, 0.8f), rust = Finish.Plain(0.17f, 0.12f, 0.10f, 0.85f);

    public static bool Near(this MeshBuilder m) => m.Detail >= 1f;

    /// <summary>Track of a tank: links around a driving wheel in front, road wheels, and a wheel behind.</summary>
    public static void Track(this MeshBuilder m, float x, float half, float front, float back, Finish hub)
    {
        const float Ground = 0.1f, High = 1.36f, End = 0.74f, Wheel = 0.68f, Thick = 0.13f, Bar = 0.07f;
        const int Links = 56, Wheels = 6;
        Vector2[] way = [.. Arc(front, 90f, -50f), new(front - 1.15f, Ground), new(back + 1.15f, Ground), .. Arc(back, -130f, -270f)];
        IEnumerable<Vector2> Arc(float z, float from, float to) => Enumerable.Range(0, 8)
            .Select(i => MathF.SinCos((from + (to - from) * i / 7f) * Space.ToRadians)).Select(turn => new Vector2(z + turn.Cos * End, High + turn.Sin * End));

        float[] until = new float[way.Length + 1];
        for (int i = 0; i < way.Length; i++)
            until[i + 1] = until[i] + Vector2.Distance(way[i], way[(i + 1) % way.Length]);
        Vector3 On(float across, float v, float deep)
        {
            float along = v * until[^1];
            int i = 0;
            while (i < way.Length - 1 && until[i + 1] < along)
                i++;
            Vector2 place = Vector2.Lerp(way[i], way[(i + 1) % way.Length], (along - until[i]) / (until[i + 1] - until[i]));
            place += Vector2.Normalize(new Vector2(Math.Clamp(place.X, back, front), High) - place) * deep;
            return new Vector3(x + across * half, place.Y, place.X);
        }

        Vector3 Core(float v) => On(0f, v, 0.5f);
        m.In(track).Patch(1, Links, (u, v) => On(u * 2f - 1f, v, 0f), (_, v) => Core(v));
        float outside = MathF.Sign(x);
        m.Patch(1, Links, (u, v) => On(outside, v, u * Thick), (_, _) => new Vector3(0f, High, 0f));
        if (m.Near())
            m.Patch(1, Links, (u, v) => On(u * 2f - 1f, v, Thick), (_, v) => On(0f, v, -0.5f));
        for (int i = 0; i < Links && m.Near(); i++)
        {
            // bar on each link
            float from = (i + 0.1f) / Links, to = (i + 0.55f) / Links;
            m.Face(On(-1f, from, -Bar), On(1f, from, -Bar), On(1f, to, -Bar), On(-1f, to, -Bar), Core(from));
            m.Face(On(-1f, from, 0f), On(1f, from, 0f), On(1f, from, -Bar), On(-1f, from, -Bar), Core(to));
            m.Face(On(-1f, to, 0f), On(1f, to, 0f), On(1f, to, -Bar), On(-1f, to, -Bar), Core(from));
            m.Face(On(outside, from, 0f), On(outside, to, 0f), On(outside, to, -Bar), On(outside, from, -Bar), new Vector3(0f, High, 0f));
        }
        for (int i = 0; i < Wheels; i++)
            m.Wheel(x, Wheel + Ground + Thick, front - 1.2f + (back - front + 2.4f) * i / (Wheels - 1f), Wheel, half * 0.86f, hub);
        if (!m.Near())
            return;
        m.Wheel(x, High, front, End - Thick * 1.4f, half * 0.8f, hub);
        m.Wheel(x, High, back, End - Thick * 1.4f, half * 0.8f, hub);
    }

    /// <summary>Tyre on a hub with nuts. Its axis is x.</summary>
    public static void Wheel(this MeshBuilder m, float x, float y, float z, float radius, float half, Finish hub)
    {
        Vector3 At(float across, float up = 0f, float along = 0f) => new(x + across, y + up, z + along);
        m.In(Finish.Rubber).Post(At(-half), At(half), radius, radius, m.Near() ? 20 : 12);
        if (!m.Near())
            return;
        float side = MathF.Sign(x);
        m.In(hub).Post(At(side * half * 0.9f), At(side * half * 1.06f), radius * 0.74f, radius * 0.62f, 14);
        m.Post(At(side * half), At(side * half * 1.2f), radius * 0.3f, radius * 0.22f, 8);
        m.In(Finish.Steel);
        for (int i = 0; i < 6; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / 6f);
            m.Disc(At(side * half * 1.08f, sin * radius * 0.46f, cos * radius * 0.46f), Vector3.UnitX * side, radius * 0.08f, 6);
        }
    }

    /// <summary>Round hatch with hinge, handle and small windows.</summary>
    public static void Hatch(this MeshBuilder m, Finish paint, float x, float y, float z, float radius)
    {
        if (!m.Near())
            return;
        m.In(paint).Pillar(x, y, z, 0.16f, radius * 1.1f, radius * 1.06f, 18);
        m.Pillar(x, y + 0.16f, z, 0.08f, radius * 0.92f, radius * 0.84f, 18);
        m.In(Finish.Steel).Box(x, y + 0.2f, z - radius, radius * 0.34f, 0.07f, 0.09f);
        m.Post(new(x - radius * 0.3f, y + 0.32f, z + radius * 0.3f), new(x + radius * 0.3f, y + 0.32f, z + radius * 0.3f), 0.035f, 0.035f, 6);
        for (int i = 0; i < 5; i++)
        {
            (float sin, float cos) = MathF.SinCos((i - 2f) * 0.62f);
            m.In(paint).Box(x + sin * radius * 1.26f, y + 0.12f, z + cos * radius * 1.26f, 0.15f, 0.12f, 0.1f);
            m.In(Shipyard.Glass).Box(x + sin * radius * 1.26f, y + 0.15f, z + cos * radius * 1.26f + 0.1f, 0.11f, 0.05f, 0.02f);
        }
    }

    /// <summary>Headlamp with bars in front of it.</summary>
    public static void Headlamp(this MeshBuilder m, float x, float y, float z)
    {
        if (!m.Near())
            return;
        m.In(Finish.Gun).Post(new(x, y, z - 0.22f), new(x, y, z), 0.15f, 0.2f, 14);
        m.In(lamp).Disc(new(x, y, z + 0.01f), Vector3.UnitZ, 0.16f, 14);
        m.In(Finish.Steel);
        foreach (float side in (ReadOnlySpan<float>)[-0.26f, 0.26f])
            m.Hose(new(x + side, y - 0.26f, z - 0.1f), new(x + side, y + 0.26f, z - 0.1f), new(0, 0, 0.24f), 0.025f, 6);
    }

    /// <summary>Box of sheet metal with a lid and two clasps.</summary>
    public static void Locker(this MeshBuilder m, Finish paint, float x, float y, float z, float halfX, float halfY, float halfZ)
    {
        m.In(paint).Box(x, y, z, halfX, halfY, halfZ);
        if (!m.Near())
            return;
        m.Box(x, y + halfY, z, halfX * 1.03f, 0.05f, halfZ * 1.03f);
        m.In(Finish.Steel);
        foreach (float share in (ReadOnlySpan<float>)[-0.5f, 0.5f])
            m.Box(x + MathF.Sign(x) * halfX, y + halfY * 0.72f, z + halfZ * share, 0.03f, 0.11f, 0.07f);
    }

    /// <summary>A rolled tarpaulin with its straps.</summary>
    public static void Roll(this MeshBuilder m, Vector3 from, Vector3 to, float radius)
    {
        if (!m.Near())
            return;
        m.In(canvas).Post(from, to, radius, radius, 12);
        m.In(Finish.Gun);
        foreach (float share in (ReadOnlySpan<float>)[0.2f, 0.8f])
            m.Post(Vector3.Lerp(from, to, share - 0.015f), Vector3.Lerp(from, to, share + 0.015f), radius * 1.06f, radius * 1.06f, 12);
    }

    /// <summary>Ladder on a wall that faces along x or z.</summary>
    public static void Ladder(this MeshBuilder m, Vector3 foot, float height, Vector3 across)
    {
        if (!m.Near())
            return;
        m.In(Finish.Steel);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            m.Post(foot + across * side, foot + across * side + Vector3.UnitY * height, 0.035f, 0.035f, 6);
        for (float y = 0.2f; y < height; y += 0.4f)
            m.Post(foot - across + Vector3.UnitY * y, foot + across + Vector3.UnitY * y, 0.03f, 0.03f, 5);
    }

    /// <summary>Flexible aerial on a spring.</summary>
    public static void Aerial(this MeshBuilder m, float x, float y, float z, float height)
    {
        if (!m.Near())
            return;
        m.In(Finish.Gun).Pillar(x, y, z, 0.3f, 0.09f, 0.06f, 10);
        m.Hose(new(x, y + 0.3f, z), new(x, y + height, z - height * 0.12f), new(0, 0, 0.12f), 0.022f, 6);
    }

    /// <summary>Exhaust pipe without paint.</summary>
    public static void Exhaust(this MeshBuilder m, Vector3 from, Vector3 to, float radius)
    {
        if (m.Near())
            m.In(rust).Tube(from, to, radius, radius * 0.8f, radius * 3f);
    }

    /// <summary>Number on a wall that faces to one side.</summary>
    /// <param name="side">1 for the right wall, −1 for the left one</param>
    public static void Number(this MeshBuilder m, string text, float side, float wall, float y, float z, float height)
    {
        float half = text.Length * height * Stencil.Step / 2f;
        m.In(letters).Write(text, height, (x, up) => new Vector3(side * wall, y + up, z + side * (x - half)), new Vector3(0f, y, z));
    }

    /// <summary>Gun barrel with jacket, bands and muzzle brake, whose sizes depend on its length.</summary>
    public static void Barrel(this MeshBuilder m, Finish steel, float x, float y, float from, float to, float radius)
    {
        Vector3 At(float z) => new(x, y, z);
        float length = to - from, brake = MathF.Min(radius * 6f, length * 0.14f);
        m.In(steel).Post(At(from), At(to - brake), radius * 1.22f, radius * 0.92f, 12);
        m.Tube(At(to - brake), At(to + 0.05f), radius * 1.5f, radius * 0.8f, radius * 3f, 12);
        if (!m.Near())
            return;
        m.Post(At(from), At(from + length * 0.3f), radius * 1.7f, radius * 1.55f, 14);
        m.Post(At(from + length * 0.3f), At(from + length * 0.3f + radius), radius * 1.8f, radius * 1.8f, 14);
        m.Post(At(from + length * 0.6f), At(from + length * 0.6f + radius * 2.4f), radius * 1.45f, radius * 1.45f, 14);
        m.In(Finish.Throat);
        for (int i = 0; i < 8; i++)
        {
            (float sin, float cos) = MathF.SinCos((i % 4 + 0.5f) * MathF.Tau / 4f);
            m.Disc(At(to - brake * (i < 4 ? 0.68f : 0.3f)) + new Vector3(cos, sin, 0f) * (radius * 1.52f), new(cos, sin, 0f), radius * 0.5f, 8);
        }
    }
}
