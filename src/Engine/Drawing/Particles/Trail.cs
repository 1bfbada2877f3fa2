using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A line of light or vapour along the path of its object.</summary>
public sealed class Trail : Component, ISpeckSource
{
    /// <summary>Initial size of the queue, enough for the fastest plane, so that it need not grow during a battle.</summary>
    const int UsualPoints = 128;

    /// <summary>Cosine of the angle from which a bend gets a point of its own, and the least distance between points in a bend.</summary>
    const float Straight = 0.9986f, ShortestBend = 1f;

    readonly Queue<(Vector3 Place, double Time)> way = new(UsualPoints);
    Vector3 last, ahead;

    public float Lifetime { get; set; } = 1f;

    /// <summary>Half the width at the object. <see cref="EndWidth"/> is the same for the far end.</summary>
    public float StartWidth { get; set; } = 0.1f;

    public float EndWidth { get; set; } = 0.3f;

    /// <summary>Greatest width as a share of the distance to the camera. A pilot who flies through a thin trail would otherwise see a wide beam.</summary>
    public float Widest { get; set; } = 1f;

    /// <summary>Whether the trail lies on the water. All others face the camera.</summary>
    public bool Level { get; set; }

    /// <summary>Colour of the light that the trail adds to the background.</summary>
    public Colour Colour { get; set; } = new(0.09f, 0.10f, 0.11f);

    /// <summary>Distance between points on a straight path; in bends they are closer.</summary>
    public float Step { get; set; } = 2f;

    public void Clear() => way.Clear();

    public void Add(List<Speck> specks, Camera camera)
    {
        if (way.Count == 0 || !camera.SeesLayer(Object.Layer))
            return;
        Vector3 eye = camera.Object.Position;
        var from = way.Peek();
        foreach (var to in way)
        {
            if (to != from)
                specks.Add(Piece(from, to, eye));
            from = to;
        }
        specks.Add(Piece(from, (Object.Position, Clock.Time), eye));
    }

    protected override void OnEnabled()
    {
        World.View.Show(this);
        Clear();
    }

    protected override void OnDisabled() => World.View.Hide(this);

    protected internal override void OnLateUpdate()
    {
        if (SleepsUnseen())
            return;
        double now = Clock.Time;
        while (way.TryPeek(out var oldest) && now - oldest.Time > Lifetime)
            way.Dequeue();
        Vector3 here = Object.Position;
        if (way.Count > 0 && !IsDue(here - last))
            return;
        way.Enqueue((here, now));
        (last, ahead) = (here, Space.Normal(here - last));
    }

    bool IsDue(Vector3 piece)
    {
        float length = piece.Length();
        return length >= Step || (length >= ShortestBend && Vector3.Dot(piece, ahead) < Straight * length);
    }

    Speck Piece((Vector3 Place, double Time) from, (Vector3 Place, double Time) to, Vector3 eye)
    {
        float age = Age(from.Time);
        return new Speck
        {
            Shape = SpeckShape.Ribbon,
            Position = from.Place,
            Way = to.Place - from.Place,
            Level = Level,
            Size = HalfWidth(from.Place, age, eye),
            EndSize = HalfWidth(to.Place, Age(to.Time), eye),
            Colour = new Vector3(Colour.R, Colour.G, Colour.B) * (Colour.A * MathF.Pow(1f - age, 1.4f)),
        };
    }

    float HalfWidth(Vector3 place, float age, Vector3 eye) => MathF.Min(StartWidth + (EndWidth - StartWidth) * age, Vector3.Distance(place, eye) * Widest);

    /// <summary>Share of the lifetime that has passed since a point was added.</summary>
    float Age(double time) => Smooth.Clamp01((float)(Clock.Time - time) / Lifetime);
}
