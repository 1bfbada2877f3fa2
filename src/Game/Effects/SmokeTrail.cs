using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Effects;

/// <summary>Smoke along the path of its object. Only the path is stored. The clouds are computed from it when they are drawn: fewer and larger ones at a
/// greater distance.</summary>
public sealed class SmokeTrail(ParticleKind kind) : Component, ISpeckSource
{
    /// <summary>Seconds between two points of the path, which is short enough for smooth curves.</summary>
    const float Beat = 0.08f;

    const int MostPoints = 64;

    /// <summary>Distance in metres from which on the number of clouds is halved with each doubling of the distance, and the most halvings.</summary>
    const float ThinsOutAt = 350f, MostHalvings = 3f;

    readonly record struct Point(Vector3 Place, double Time, float Way);

    readonly Queue<Point> way = new(MostPoints);
    Point last;
    double next, end;
    bool burns;

    public ParticleKind Kind { get; set; } = kind;

    /// <summary>Seconds for which the object gives off smoke.</summary>
    public float Seconds { get; init; } = float.PositiveInfinity;

    /// <summary>Longest lifetime of a cloud in seconds.</summary>
    public float Lifetime => Kind.Life.High;

    /// <summary>Starts the smoke. Its path begins in the next frame, so that the object can be moved into place before.</summary>
    public void Play()
    {
        Clear();
        burns = true;
        (next, end) = (0, Clock.Time + Seconds);
        Wake();
    }

    /// <summary>Stops new smoke. The existing clouds fade in their own time.</summary>
    public void Stop()
    {
        if (burns && way.Count > 0)
            Remember();
        burns = false;
    }

    public void Clear() => way.Clear();

    public void Add(List<Speck> specks, Camera camera)
    {
        if (way.Count == 0 || !camera.SeesLayer(Object.Layer))
            return;
        Point from = way.Peek();
        foreach (Point to in way)
        {
            Fill(specks, camera, from, to);
            from = to;
        }
        if (burns)
            Fill(specks, camera, from, Here());
    }

    protected override void OnEnabled()
    {
        World.View.Show(this);
        Play();
    }

    protected override void OnDisabled()
    {
        World.View.Hide(this);
        burns = false;
        Clear();
    }

    protected override void OnLateUpdate()
    {
        if (Clock.Time < next || SleepsUnseen())
            return;
        next = Clock.Time + Beat;
        while (way.TryPeek(out Point oldest) && Clock.Time - oldest.Time > Lifetime)
            way.Dequeue();
        if (Clock.Time > end)
            Stop();
        if (burns)
            Remember();
        else if (way.Count == 0)
            Sleep();
    }

    void Remember() => way.Enqueue(last = Here());

    Point Here()
    {
        Vector3 here = Object.Position;
        return new Point(here, Clock.Time, way.Count == 0 ? 0f : last.Way + Vector3.Distance(here, last.Place));
    }

    void Fill(List<Speck> specks, Camera camera, in Point from, in Point to)
    {
        float length = to.Way - from.Way, oldest = (float)(Clock.Time - from.Time);
        if (length <= 0f || !camera.Sees(from.Place, length + Kind.Size.High * Kind.Growth * Kind.Long + World.View.Wind.Length() * oldest))
            return;
        float halvings = Math.Clamp(MathF.Log2(Vector3.Distance(from.Place, camera.Object.Position) / ThinsOutAt), 0f, MostHalvings);
        int step = 1 << (int)halvings, first = (int)MathF.Ceiling(from.Way / (Kind.Spacing * step)) * step;
        float larger = Object.Scale.X * MathF.Pow(2f, halvings * 0.8f), leaving = halvings - (int)halvings;
        Vector3 back = (from.Place - to.Place) / length;
        for (int i = first; i * Kind.Spacing < to.Way; i += step)
        {
            float along = (i * Kind.Spacing - from.Way) / length, age = oldest - along * (float)(to.Time - from.Time), life = Kind.Life.Pick(Chance(i, 0));
            if (age >= life)
                continue;
            Speck cloud = Cloud(i, age, age / life, back);
            cloud.Position += Vector3.Lerp(from.Place, to.Place, along);
            cloud.Size *= larger;
            // every second cloud fades out, because at this distance only half of them are drawn
            cloud.Cover *= (i & step) == 0 ? 1f : 1f - leaving;
            specks.Add(cloud);
        }
    }

    /// <summary>Creates a cloud near the place where the object left it.</summary>
    /// <param name="part">age as a share of the lifetime</param>
    Speck Cloud(int number, float age, float part, Vector3 back)
    {
        Vector3 thrown = new Vector3(Chance(number, 1) - 0.5f, Chance(number, 2) - 0.5f, Chance(number, 3) - 0.5f) * (2f * Kind.Speed.High);
        float heat = Kind.Heat.Pick(Chance(number, 4)) * MathF.Max(0f, 1f - age / Kind.HeatLife);
        return new Speck
        {
            Shape = Kind.Shape,
            Position = thrown * ((1f - MathF.Exp(-Kind.Drag * age)) / Kind.Drag) - Vector3.UnitY * (Kind.Fall / 2f * age * age)
                + World.View.Wind * ((0.4f + 1.2f * Chance(number, 5)) * (age - Kind.Drift * (1f - MathF.Exp(-age / Kind.Drift)))),
            Way = back,
            Long = Kind.Long,
            Size = Kind.Size.Pick(Chance(number, 6)) * (1f + (Kind.Growth - 1f) * MathF.Sqrt(part)),
            Colour = Kind.Colour,
            Cover = Kind.Cover * MathF.Pow(1f - part, Kind.Fading) * (part < Kind.FadeIn ? part / Kind.FadeIn : 1f),
            Heat = heat,
            Glow = heat * 0.8f,
            Ball = (byte)(Chance(number, 7) * 16f),
            Age = Kind.Age.Pick(part),
        };
    }

    float Chance(int cloud, int what) => Noise.Random(cloud, what, Object.Id);
}
