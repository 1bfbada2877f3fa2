using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Effects;

/// <summary>What a plane stirs up when it flies low: spray and a white line on the water, dust over dry ground.</summary>
public sealed class LowFlight : Component
{
    const float Highest = 40f, Step = 5f;

    /// <summary>The air that the wings press down reaches the ground so far behind the plane, in lengths of its height.</summary>
    const float Behind = 0.25f;

    /// <summary>Begins behind the pilot's camera, or each ball would fill the picture for a blink.</summary>
    const float BehindEye = -44f;

    /// <summary>Stays behind as a cloud of fine drops: what others see.</summary>
    static readonly ParticleKind spray = new()
    {
        Shape = SpeckShape.Cloud, Spacing = 0.7f, Life = (0.8f, 2.2f), Size = (1.1f, 2.4f), Growth = 4.6f, Area = new Vector3(3.6f, 0.3f, 1.5f),
        Push = new Vector3(0f, 13f, 30f), Speed = (0.5f, 6f), Drag = 1.0f, Fall = 7f, Colour = new Vector3(0.95f, 0.98f, 1f), Cover = 0.72f, FadeIn = 0.06f, Heat = 0.9f, HeatLife = 100f,
    };

    /// <summary>Runs along with the plane on both sides: what the pilot sees.</summary>
    static readonly ParticleKind curtain = new()
    {
        Shape = SpeckShape.Cloud, Rate = 16f, Life = (0.30f, 0.45f), Size = (0.8f, 1.1f), Growth = 2.2f, Follows = true, Area = new Vector3(0.7f, 0.2f, 4f),
        Push = new Vector3(0f, 12f, -55f), Speed = (0f, 3f), Fall = 6f, Colour = new Vector3(0.95f, 0.98f, 1f), Cover = 0.75f, FadeIn = 0.22f, Heat = 0.9f, HeatLife = 100f,
    };

    static readonly ParticleKind drops = new()
    {
        Shape = SpeckShape.Streak, Rate = 60f, Life = (0.25f, 0.6f), Size = (0.012f, 0.03f), Follows = true, Area = new Vector3(6f, 0.2f, 5f), Aim = new Vector3(0f, 1.4f, 0f),
        Push = new Vector3(0f, 3f, -45f), Speed = (4f, 13f), Fall = 16f, Colour = new Vector3(0.20f, 0.22f, 0.24f), Stretch = 0.012f,
    };

    readonly ParticleSystem[] wet = new ParticleSystem[4], dusty = new ParticleSystem[3];
    SceneObject below = null!;
    Vector3 last;

    public Vector3 Dust { get; set; } = new(1.0f, 0.84f, 0.60f);

    /// <summary>Off: stirs up nothing that is seen.</summary>
    public bool Shown
    {
        set
        {
            foreach (ParticleSystem system in wet.Concat(dusty))
                system.Shown = value;
        }
    }

    protected override void OnCreated()
    {
        below = new SceneObject("Stirred");
        ParticleSystem Make(ParticleKind kind, float side = 0f, float along = 0f)
        {
            var place = new SceneObject("Spray", below) { LocalPosition = new Vector3(side, 0f, along) };
            return place.Add(new ParticleSystem(kind with { Push = kind.Push + new Vector3(side * 1.1f, 0f, 0f) }, looping: true) { RateScale = 0f, Limit = 700 });
        }

        wet[0] = Make(spray, 0f, BehindEye);
        wet[1] = Make(drops);
        wet[2] = Make(curtain, -4.2f);
        wet[3] = Make(curtain, 4.2f);
        ParticleKind Dry(ParticleKind kind) => kind with { Life = new Spread(kind.Life.Low * 1.5f, kind.Life.High * 1.7f), Fall = -0.4f, Growth = 6f, Colour = Dust, Cover = kind.Cover * 1.1f };
        dusty[0] = Make(Dry(spray), 0f, BehindEye);
        dusty[1] = Make(Dry(curtain), -4.2f);
        dusty[2] = Make(Dry(curtain), 4.2f);
    }

    protected override void OnUpdate()
    {
        Vector3 here = Object.Position, forward = Space.Normal(Object.Forward with { Y = 0f });
        View view = World.View;
        float land = view.Terrain?.Surface?.HeightAt(here.X, here.Z) ?? -100f, sea = view.Sea?.Object.Position.Y ?? -100f;
        bool water = sea > land;
        float ground = MathF.Max(land, sea), high = here.Y - ground, strength = view.Quality == Quality.Low ? 0f : Noise.Step(Highest, 12f, high), plenty = view.Quality.Reflections ? 3f : 1f;
        Vector3 place = here + forward * (17f - high * Behind);
        place.Y = MathF.Max(view.Terrain?.Surface?.HeightAt(place.X, place.Z) ?? -100f, sea) + 0.3f;
        below.SetPose(place, Space.Look(forward));
        foreach (ParticleSystem system in wet)
            system.RateScale = water ? strength * plenty : 0f;
        // dry ground: sand at the shore, all of a desert
        bool dry = !water && (view.Sea is null || land < 9f);
        foreach (ParticleSystem system in dusty)
            system.RateScale = dry ? strength * plenty : 0f;
        if (water && strength > 0f && Vector3.DistanceSquared(place, last) > Step * Step)
        {
            bool starts = Vector3.DistanceSquared(place, last) > 400f * 400f;
            view.Wake.Add(new WakePoint(place with { Y = sea + 0.05f }, Vector3.Cross(Vector3.UnitY, forward), Clock.Time, starts ? 0f : strength));
            last = place;
        }
    }
}
