/*
 * Keeps a queue of timed places, oldest first, and turns it into ribbon specks. OnLateUpdate drops
 * expired places and records the object's position, while Add joins neighbouring places and ends
 * at the object. Enabling the trail registers it with the view and empties the queue, so no ribbon
 * spans the time it was off.
 */
using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A line of light or vapour along the way that its object has taken.</summary>
public sealed class Trail : Component, ISpeckSource
{
    readonly Queue<(Vector3 Place, double Time)> way = new();
    Vector3 last;

    public float Lifetime { get; set; } = 1f;

    /// <summary>Half the width at the object and at the far end.</summary>
    public float StartWidth { get; set; } = 0.1f;

    public float EndWidth { get; set; } = 0.3f;

    /// <summary>Light, not paint: trails add to what is behind them.</summary>
    public Colour Colour { get; set; } = new(0.09f, 0.10f, 0.11f);

    /// <summary>Shortest piece.</summary>
    public float Step { get; set; } = 2f;

    /// <summary>Off: grows no further and dies out.</summary>
    public bool Emitting { get; set; } = true;

    public void Clear() => way.Clear();

    public void Add(List<Speck> specks, Camera camera)
    {
        if (way.Count == 0 || !camera.SeesLayer(Object.Layer))
            return;
        double now = Clock.Time;
        (Vector3 Place, double Time)? before = null;
        foreach (var point in way.Append((Object.Position, Emitting ? now : way.Last().Time)))
        {
            if (before is { } from)
            {
                // Age as a share of the lifetime sets width and brightness: with the default
                // values, a place 0.25 s old gives 0.1 + 0.2 * 0.25 = 0.15. Without the upper
                // clamp, an overdue place would make the base of the power below negative and the
                // colour NaN.
                float part = Smooth.Clamp01((float)(now - from.Time) / Lifetime), next = Smooth.Clamp01((float)(now - point.Item2) / Lifetime);
                specks.Add(new Speck
                {
                    Shape = SpeckShape.Ribbon,
                    Position = from.Place,
                    Way = point.Item1 - from.Place,
                    Size = StartWidth + (EndWidth - StartWidth) * part,
                    EndSize = StartWidth + (EndWidth - StartWidth) * next,
                    Colour = new Vector3(Colour.R, Colour.G, Colour.B) * (Colour.A * MathF.Pow(1f - part, 1.4f)),
                });
            }
            before = point;
        }
    }

    protected override void OnEnabled()
    {
        World.View.SpeckSources.Add(this);
        Clear();
    }

    protected override void OnDisabled() => World.View.SpeckSources.Remove(this);

    protected internal override void OnLateUpdate()
    {
        double now = Clock.Time;
        // Times only grow towards the back, so the loop can stop at the first place still young
        // enough. It runs before the Emitting check, so a stopped trail still fades away.
        while (way.TryPeek(out var oldest) && now - oldest.Time > Lifetime)
            way.Dequeue();
        Vector3 here = Object.Position;
        // An empty queue skips the distance test, because the last place may then be out of date.
        if (!Emitting || (way.Count > 0 && Vector3.DistanceSquared(here, last) < Step * Step))
            return;
        way.Enqueue((here, now));
        last = here;
    }

    protected internal override void CopyFrom(Component source)
    {
        var t = (Trail)source;
        (Lifetime, StartWidth, EndWidth, Colour, Step) = (t.Lifetime, t.StartWidth, t.EndWidth, t.Colour, t.Step);
    }
}
