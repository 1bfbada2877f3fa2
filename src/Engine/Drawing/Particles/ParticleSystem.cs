using System.Numerics;
using System.Runtime.InteropServices;

namespace Saltwing.Engine;

/// <summary>Creates particles and removes them at the end of their life. Positions are a formula of the age, so a frame only pays for new particles.</summary>
public sealed class ParticleSystem : Component, ISpeckSource
{
    const int DefaultLimit = 1000;

    /// <summary>Seconds after which particles have a third left of the speed in <see cref="Carried"/>.</summary>
    public const float Coast = 0.7f;

    /// <summary>Distance to the camera beyond which a trail has fewer, larger particles, and the greatest factor for that.</summary>
    const float ThinsOutAt = 350f, ThinnestShare = 4f;

    readonly List<Particle> particles = [];
    uint random;
    float time, playedFor, owed, walked, thinning = 1f;
    Vector3 lastPosition;
    float tidyAt;
    bool begins;
    int plays;

    public ParticleSystem(ParticleKind kind, bool looping = false)
    {
        Kind = kind;
        Looping = looping;
    }

    public ParticleKind Kind { get; set; }

    /// <summary>True when particles are created until <see cref="Stop"/>.</summary>
    public bool Looping { get; set; }

    /// <summary>True when the effect starts by itself whenever its object is switched on.</summary>
    public bool PlaysOnEnable { get; set; } = true;

    /// <summary>Multiplies the number of new particles.</summary>
    public float RateScale { get; set; } = 1f;

    /// <summary>Speed of the effect; 0 freezes it.</summary>
    public float Speed { get; set; } = 1f;

    public float SizeScale { get; set; } = 1f;

    /// <summary>Speed of the object that sends out the particles. They keep it for a moment.</summary>
    public Vector3 Carried { get; set; }

    /// <summary>Multiplies colour and opacity of new particles.</summary>
    public Colour StartColour { get; set; } = Colour.White;

    public int Limit { get; set; } = DefaultLimit;

    /// <summary>False hides the particles without stopping them.</summary>
    public bool Shown { get; set; } = true;

    /// <summary>True while new particles are created.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Starts the effect. The first particles are created in the next update, so the object can still be moved before. Without a window,
    /// none are created.</summary>
    public void Play()
    {
        IsPlaying = begins = World.View.Watched;
        plays++;
        playedFor = owed = walked = 0f;
        Wake();
    }

    /// <summary>Stops the creation of particles; existing ones live on.</summary>
    public void Stop() => IsPlaying = false;

    public void Clear() => particles.Clear();

    public void Add(List<Speck> specks, Camera camera)
    {
        if (!Shown || !camera.SeesLayer(Object.Layer))
            return;
        foreach (Particle p in particles)
        {
            if (time < p.Born + p.Life)
                specks.Add(p.Look(Kind, time - p.Born, Kind.Follows ? Object : null, World.View.Wind));
        }
    }

    protected override void OnAwake() => random = (uint)Object.Id * 2654435761u | 1u;

    protected override void OnEnabled()
    {
        World.View.Show(this);
        if (PlaysOnEnable)
            Play();
    }

    protected override void OnDisabled()
    {
        World.View.Hide(this);
        IsPlaying = false;
        Clear();
    }

    protected internal override void OnUpdate()
    {
        float dt = Clock.Delta * Speed;
        time += dt;
        // dead particles are not drawn, so it is enough to remove them now and then
        if (particles.Count > 0 && (time >= tidyAt || particles.Count >= Limit))
            Tidy();
        if (!IsPlaying)
        {
            if (particles.Count == 0)
                Sleep();
            return;
        }
        Emit(dt);
        playedFor += dt;
        if (!Looping && playedFor >= Kind.Duration)
            IsPlaying = false;
    }

    void Tidy()
    {
        Span<Particle> all = CollectionsMarshal.AsSpan(particles);
        int living = 0;
        for (int i = 0; i < all.Length; i++)
        {
            if (time >= all[i].Born + all[i].Life)
                continue;
            if (living < i)
                all[living] = all[i];
            living++;
        }
        CollectionsMarshal.SetCount(particles, living);
        tidyAt = time + Kind.Life.High / 2f;
    }

    void Emit(float dt)
    {
        Vector3 here = Object.Position;
        if (playedFor == 0f)
        {
            lastPosition = here;
            Grow(here);
        }
        if (begins && playedFor >= Kind.Delay)
        {
            begins = false;
            Bear((int)(Kind.Burst * RateScale), here, here);
        }
        if (dt > 0f)
        {
            owed += Kind.Rate * RateScale * dt;
            if (Kind.Spacing > 0f)
            {
                thinning = World.View.Current is { } camera
                    ? Math.Clamp(Vector3.Distance(camera.Object.Position, here) / ThinsOutAt, 1f, ThinnestShare) : 1f;
                walked += Vector3.Distance(here, lastPosition) / (Kind.Spacing * thinning) * RateScale;
            }
            int count = (int)owed, steps = (int)walked;
            (owed, walked) = (owed - count, walked - steps);
            Bear(count + steps, lastPosition, here);
        }
        lastPosition = here;
    }

    void Grow(Vector3 here)
    {
        int before = particles.Count;
        Bear((int)(Kind.Rate * RateScale * Kind.Grown), here, here);
        Span<Particle> old = CollectionsMarshal.AsSpan(particles)[before..];
        for (int i = 0; i < old.Length; i++)
            old[i].Born -= Kind.Grown * (i + 1f) / old.Length;
    }

    /// <summary>Creates particles, spread evenly along the path since the last frame.</summary>
    void Bear(int count, Vector3 from, Vector3 to)
    {
        int before = particles.Count;
        count = Math.Min(count, Limit - before);
        if (count <= 0)
            return;
        CollectionsMarshal.SetCount(particles, before + count);
        Span<Particle> newborn = CollectionsMarshal.AsSpan(particles)[before..];
        for (int i = 0; i < count; i++)
            Bear(out newborn[i], Kind.Follows ? Vector3.Zero : Vector3.Lerp(from, to, (i + 1f) / count));
    }

    /// <summary>Initialises a particle in place in the list, because thousands are created per second.</summary>
    void Bear(out Particle p, Vector3 place)
    {
        Vector3 way = Kind.Lobes > 0 ? Space.Normal(Lobe((int)(Next() * Kind.Lobes)) + Direction() * Kind.Stray) : Direction();
        if (Kind.Level)
            way = Space.Normal(way with { Y = 0f });
        if (Kind.Aim != Vector3.Zero)
            way = Space.Normal(way + InWorld(Kind.Aim));
        if (Kind.Area != Vector3.Zero)
            place += InWorld(Kind.Area * new Vector3(Next() * 2f - 1f, Next() * 2f - 1f, Next() * 2f - 1f));
        if (Kind.Radius > 0f)
            place += way * (Kind.Radius * SizeScale * (1f - Kind.Shell * (1f - MathF.Pow(Next(), 0.45f))));
        p.Position = place;
        p.Velocity = InWorld(Kind.Push) + way * (Kind.Speed.Pick(Next()) * SizeScale);
        p.Carried = Carried;
        p.Born = time;
        p.Life = Kind.Life.Pick(Next());
        p.Size = Kind.Size.Pick(Next()) * SizeScale * MathF.Pow(thinning, 0.8f);
        p.Heat = Kind.Heat.Pick(Next());
        p.Turn = Next() * MathF.Tau;
        p.Spin = (Next() * 2f - 1f) * Kind.Spin;
        p.Colour = new Vector3(StartColour.R, StartColour.G, StartColour.B);
        p.Cover = StartColour.A;
        p.Ball = (byte)(Next() * 16f);
    }

    /// <summary>Converts a direction from the coordinates of the object to those of its particles, which are the same when the particles follow.</summary>
    Vector3 InWorld(Vector3 way) => Kind.Follows ? way : Space.Rotate(Object.Rotation, way);

    /// <summary>One of the main directions of a burst. Each has its own sector, so they are spread more widely than random ones.</summary>
    Vector3 Lobe(int i)
    {
        int seed = Object.Id * 31 + plays;
        float angle = (i + 0.7f * Noise.Random(seed, i, 1)) * MathF.Tau / Kind.Lobes + seed, y = Noise.Random(seed, i, 2) * 1.5f - 0.6f,
            r = MathF.Sqrt(MathF.Max(0f, 1f - y * y));
        return new Vector3(r * MathF.Cos(angle), y, r * MathF.Sin(angle));
    }

    Vector3 Direction()
    {
        float y = Next() * 2f - 1f, angle = Next() * MathF.Tau, r = MathF.Sqrt(1f - y * y);
        return new Vector3(r * MathF.Cos(angle), y, r * MathF.Sin(angle));
    }

    /// <summary>Random numbers apart from those of the world, so that drawing a battle does not change its course.</summary>
    float Next()
    {
        random ^= random << 13;
        random ^= random >> 17;
        random ^= random << 5;
        return (random >> 8) / 16777216f;
    }
}
