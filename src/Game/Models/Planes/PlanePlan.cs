using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Shape of a plane in numbers, in metres from its middle. Parts beside the middle exist on both sides.</summary>
public sealed record PlanePlan(string Name)
{
    public required Ring[] Body { get; init; }

    public required Ring[] Canopy { get; init; }

    /// <summary>Positions of the frames of the canopy.</summary>
    public float[] Frames { get; init; } = [];

    /// <summary>Intakes, engine housings, bulges.</summary>
    public Pod[] Pods { get; init; } = [];

    public Nozzle[] Nozzles { get; init; } = [];

    public required WingPlan Wing { get; init; }

    /// <summary>Tailplane, which turns as a whole.</summary>
    public WingPlan? Tail { get; init; }

    /// <summary>Small wings in front, which turn as a whole.</summary>
    public WingPlan? Canard { get; init; }

    public FinPlan? Fin { get; init; }

    /// <summary>Half the width and half the length of the area that the texture covers.</summary>
    public Vector2 Extent { get; init; } = new(7f, 10f);

    /// <summary>Missiles below the wing: distance from the middle, and position of their tips.</summary>
    public (float X, float Tip)[] Stores { get; init; } = [];

    /// <summary>True if there is a missile on each wing tip.</summary>
    public bool TipMissiles { get; init; }

    public Vector3 Muzzle { get; init; } = new(0.5f, 0.3f, 6f);

    /// <summary>Radius of a visible gun; 0 without one.</summary>
    public float GunRadius { get; init; }

    /// <summary>Positions of the nose wheel and a main wheel. The height of the main wheel defines the ground.</summary>
    public Vector3 NoseWheel { get; init; } = new(0f, -1.45f, 5f);

    public Vector3 MainWheel { get; init; } = new(1.5f, -1.36f, -1.6f);

    public Propeller[] Propellers { get; init; } = [];
}

/// <summary>Additional body beside the main one. If its front is open, it has a dark inside.</summary>
public readonly record struct Pod(Ring[] Rings, bool Open = false, float Rake = 0f);

public readonly record struct Nozzle(float X, float Y, float Z, float Radius)
{
    /// <summary>Ring behind the start of the nozzle. The distance is scaled with the nozzle's radius.</summary>
    public Ring At(float back, float share) => Ring.Round(Z - back * Radius / 0.665f, X, Y, Radius * share);
}

public readonly record struct Propeller(float X, float Y, float Z, float Radius);

/// <summary>Level wing. Each row has the distance from the middle, front edge, back edge and half the thickness.</summary>
/// <param name="Rise">metres that the wing rises for each metre outwards</param>
public sealed record WingPlan(float Height, float Rise, params (float X, float Front, float Back, float Thickness)[] Rows)
{
    /// <summary>Part of the span with an aileron. <see cref="Hinge"/> is the share of the chord in front of it.</summary>
    public (float From, float To) Aileron { get; init; }

    public const float Hinge = 0.76f;

    /// <summary>Length in metres by which neighbouring parts overlap, so that no light shines through the gap.</summary>
    public const float Overlap = 0.025f;

    /// <summary>Makes an overlapping part thinner, so that it is hidden inside its neighbour.</summary>
    public static Station[] Thinner(Station[] stations) => [.. stations.Select(s => s with { Thickness = s.Thickness * 0.95f })];

    public float Tip => Rows[^1].X;

    public Station[] Stations => [.. Rows.Select(r => At(r.X))];

    public float Front(float x) => At(x).Front.Z;

    public float Back(float x) => At(x).Back.Z;

    /// <summary>Part of the wing between two distances from the middle.</summary>
    public Station[] Cut(float from, float to) =>
        [At(from), .. Rows.Where(r => r.X > from && r.X < to).Select(r => At(r.X)), At(to)];

    public Station At(float x)
    {
        int i = 1;
        while (i < Rows.Length - 1 && x > Rows[i].X)
            i++;
        var (a, b) = (Rows[i - 1], Rows[i]);
        float t = Smooth.Clamp01((x - a.X) / (b.X - a.X)), y = Height + (x - 1f) * Rise;
        return new Station(new Vector3(x, y, a.Front + (b.Front - a.Front) * t), new Vector3(x, y - 0.02f, a.Back + (b.Back - a.Back) * t),
            a.Thickness + (b.Thickness - a.Thickness) * t);
    }
}

/// <summary>Upright fin. Each row has the height above its base, front edge, back edge and half the thickness.</summary>
/// <param name="Lean">angle in degrees by which the fin leans outwards</param>
public sealed record FinPlan(float X, float Y, float Lean, params (float Height, float Front, float Back, float Thickness)[] Rows)
{
    /// <summary>Share of the chord in front of the rudder.</summary>
    public const float Hinge = 0.70f;

    public Vector3 Up => new(MathF.Sin(Lean * Space.ToRadians), MathF.Cos(Lean * Space.ToRadians), 0f);

    /// <summary>Direction of the fin's thickness.</summary>
    public Vector3 Side => new(MathF.Cos(Lean * Space.ToRadians), -MathF.Sin(Lean * Space.ToRadians), 0f);

    public Vector3 Foot => new(X, Y, 0f);

    public float Top => Rows[^1].Height;

    public Station[] Stations =>
        [.. Rows.Select(r => new Station(Foot + Up * r.Height + Vector3.UnitZ * r.Front, Foot + Up * r.Height + Vector3.UnitZ * r.Back, r.Thickness))];

    public (float Front, float Back) At(float height)
    {
        int i = 1;
        while (i < Rows.Length - 1 && height > Rows[i].Height)
            i++;
        float t = (height - Rows[i - 1].Height) / (Rows[i].Height - Rows[i - 1].Height);
        return (Rows[i - 1].Front + (Rows[i].Front - Rows[i - 1].Front) * t, Rows[i - 1].Back + (Rows[i].Back - Rows[i - 1].Back) * t);
    }
}
