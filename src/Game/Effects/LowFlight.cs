using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Effects;

/// <summary>Effects of a plane that flies low: spray and a white wake on water, dust on dry ground.</summary>
public sealed class LowFlight : Component
{
    const float Highest = 40f, Whole = 12f, Step = 5f, Beach = 9f, Nothing = -1000f;

    /// <summary>Position of the effect on the ground: metres ahead at height 0, and metres that it moves back for each metre of height.</summary>
    const float Ahead = 17f, Behind = 0.25f;

    /// <summary>Metres from there to the beginning of the spray. It is behind the camera, because near particles would fill the screen.</summary>
    const float BehindEye = -44f;

    /// <summary>Cloud of fine drops that stays behind the plane, for other observers.</summary>
    static readonly ParticleKind spray = new()
    {
        Shape = SpeckShape.Cloud, Spacing = 0.7f, Life = (0.8f, 2.2f), Size = (1.1f, 2.4f), Growth = 4.6f, Area = new Vector3(3.6f, 0.3f, 1.5f),
        Push = new Vector3(0f, 13f, 30f), Speed = (0.5f, 6f), Drag = 1.0f, Fall = 7f, Colour = new Vector3(0.95f, 0.98f, 1f), Cover = 0.72f, FadeIn = 0.06f,
        Heat = 0.9f, HeatLife = 100f,
    };

    /// <summary>Spray that moves along on both sides of the plane, for the pilot.</summary>
    static readonly ParticleKind curtain = new()
    {
        Shape = SpeckShape.Cloud, Rate = 30f, Life = (0.34f, 0.55f), Size = (0.8f, 1.5f), Growth = 2.9f, Follows = true, Area = new Vector3(0.7f, 0.2f, 4f),
        Push = new Vector3(0f, 16f, -58f), Speed = (0f, 4f), Fall = 6f, Colour = new Vector3(0.95f, 0.98f, 1f), Cover = 0.85f, FadeIn = 0.16f, Heat = 0.9f,
        HeatLife = 100f,
    };

    static readonly ParticleKind drops = new()
    {
        Shape = SpeckShape.Streak, Rate = 60f, Life = (0.25f, 0.6f), Size = (0.012f, 0.03f), Follows = true, Area = new Vector3(6f, 0.2f, 5f),
        Aim = new Vector3(0f, 1.4f, 0f),
        Push = new Vector3(0f, 3f, -45f), Speed = (4f, 13f), Fall = 16f, Colour = new Vector3(0.20f, 0.22f, 0.24f), Stretch = 0.012f,
    };

    /// <summary>Metres from the plane's middle to the spray on each side, which is below the wings.</summary>
    const float Side = 4.2f;

    /// <summary>Metres without a wake after which a new one begins.</summary>
    const float Apart = 400f;

    /// <summary>Factor for the colour of the sand, which is brighter in the air than on the ground.</summary>
    const float Pale = 1.25f;

    readonly List<ParticleSystem> wet = [], dusty = [];
    SceneObject below = null!;
    Vector3 last;

    protected override void OnAwake()
    {
        below = new SceneObject("Stirred");
        Vector3 dust = (World.View.Terrain?.Land?.Colours ?? new LandColours()).LightSand * Pale;
        foreach (var (kind, side, along) in new[] { (spray, 0f, BehindEye), (curtain, -Side, 0f), (curtain, Side, 0f) })
        {
            wet.Add(Stir(kind, side, along));
            dusty.Add(Stir(kind with
            {
                Life = (kind.Life.Low * 1.5f, kind.Life.High * 1.7f), Fall = -0.4f, Growth = 6f, Colour = dust, Cover = kind.Cover * 1.1f,
            }, side, along));
        }
        wet.Add(Stir(drops, 0f, 0f));
    }

    protected override void OnUpdate()
    {
        View view = World.View;
        Vector3 here = Object.Position, forward = Space.Normal(Object.Forward with { Y = 0f }),
            place = here + forward * (Ahead - (here.Y - Ground(view, here)) * Behind);
        float sea = Sea(view), land = Land(view, here);
        float strength = view.Quality == Quality.Low ? 0f : Noise.Step(Highest, Whole, here.Y - Ground(view, here));
        place.Y = Ground(view, place) + 0.3f;
        below.SetPose(place, Space.Look(forward));
        // dust rises from the sand of a beach, and everywhere on a map without sea
        Blow(wet, sea > land ? strength : 0f, view.Quality);
        Blow(dusty, sea <= land && (view.Sea is null || land < Beach) ? strength : 0f, view.Quality);
        float since = Vector3.DistanceSquared(place, last);
        if (sea <= land || strength <= 0f || since < Step * Step)
            return;
        view.Wake.Add(new WakePoint(place with { Y = sea + 0.05f }, Vector3.Cross(Vector3.UnitY, forward), Clock.Time, since > Apart * Apart ? 0f : strength));
        last = place;
    }

    protected override void OnDisabled()
    {
        Blow(wet, 0f, World.View.Quality);
        Blow(dusty, 0f, World.View.Quality);
    }

    protected override void OnRelease() => below.Destroy();

    ParticleSystem Stir(ParticleKind kind, float side, float along) => new SceneObject("Spray", below) { LocalPosition = new Vector3(side, 0f, along) }
        .Add(new ParticleSystem(kind with { Push = kind.Push + new Vector3(side * 1.1f, 0f, 0f) }, looping: true) { RateScale = 0f, Limit = 700 });

    /// <summary>Sets the number of particles. Better picture quality has more of them.</summary>
    static void Blow(List<ParticleSystem> systems, float strength, Quality quality)
    {
        foreach (ParticleSystem system in systems)
            system.RateScale = strength * (quality.Reflections ? 3f : 1f);
    }

    static float Sea(View view) => view.Sea?.Object.Position.Y ?? Nothing;

    static float Land(View view, Vector3 at) => view.Terrain?.Surface?.HeightAt(at.X, at.Z) ?? Nothing;

    static float Ground(View view, Vector3 at) => MathF.Max(Sea(view), Land(view, at));
}
