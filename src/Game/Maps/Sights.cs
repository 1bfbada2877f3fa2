using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game.Effects;
using Saltwing.Game.Models;

namespace Saltwing.Game.Maps;

/// <summary>Group of houses within a radius, at places where the ground is suitable.</summary>
public readonly record struct Town(float X, float Z, float Radius, int Houses);

/// <summary>A building by its name in <see cref="Buildings"/>.</summary>
public readonly record struct Landmark(string Building, float X, float Z, float Heading);

/// <summary>Ship that sails in a circle: radius in metres, and speed in metres a second.</summary>
public readonly record struct Course(Func<Model> Ship, float X, float Z, float Radius, float Speed);

/// <summary>Scenery that no battle is about. It shows the player how large everything is.</summary>
public sealed record Sights(Town[] Towns, Landmark[] Landmarks, Course[] Ships)
{
    const float WakeWidth = 5f, ChimneySmoke = 4f, ChimneyRate = 0.35f;

    const float LampSize = 7f;

    /// <summary>Brightness of the sun on level ground from which on no lamp is lit.</summary>
    const float Bright = 0.8f;

    /// <summary>Radius in metres without trees around houses and around landmarks.</summary>
    const float Yard = 15f, Grounds = 45f;

    static readonly Colour lampLight = new(1.4f, 0.95f, 0.45f);

    public IEnumerable<Clearing> Clearings(TerrainSurface land) => Towns.SelectMany(town => TownBuilder.Places(town, land))
        .Select(house => new Clearing(house.X, house.Z, Yard)).Concat(Landmarks.Select(mark => new Clearing(mark.X, mark.Z, Grounds)));

    /// <summary>Builds all models in advance. This takes a while and may run on any thread.</summary>
    public void Prepare(TerrainSurface land)
    {
        foreach (Town town in Towns)
            TownBuilder.Build(town, land);
        foreach (Landmark mark in Landmarks)
            Buildings.Get(mark.Building);
        foreach (Course course in Ships)
            course.Ship();
    }

    public void Place(TerrainSurface land, Mood mood)
    {
        float sun = Vector3.Dot(mood.Sun, new Vector3(0.3f, 0.59f, 0.11f)) * mood.SunDirection.Y;
        foreach (Town town in Towns)
            TownBuilder.Place(town, land, Smooth.Clamp01(1f - sun / Bright));
        foreach (Landmark mark in Landmarks)
        {
            SceneObject building = Buildings.Get(mark.Building).Place();
            building.SetPose(new Vector3(mark.X, land.HeightAt(mark.X, mark.Z), mark.Z), Space.Euler(0f, mark.Heading, 0f));
            building.Find("Lamp")?.Add(new Billboard { Shape = SpeckShape.Glow, Size = LampSize, Colour = lampLight });
        }
        foreach (Course course in Ships)
            Launch(course);
    }

    public static void Launch(Course course)
    {
        SceneObject ship = course.Ship().Place();
        ship.LocalScale = new Vector3(ShipPlans.Size);
        ship.Add(new Sailing(course));
        ship.Find("Stern")?.Add(Trails.Wake(WakeWidth));
        ship.Add<Waterline>();
        if (ship.Find("Funnel") is { } funnel)
        {
            SceneObject smoke = Trails.Column(ChimneySmoke);
            smoke.SetParent(funnel, keepWorldPose: false);
            smoke.Get<ParticleSystem>()!.RateScale = ChimneyRate;
        }
    }

    sealed class Sailing(Course course) : Component
    {
        protected override void OnAwake() => Steer();

        protected override void OnUpdate() => Steer();

        void Steer()
        {
            (float sin, float cos) = MathF.SinCos((float)Clock.Time * course.Speed / course.Radius + course.X);
            Object.SetPose(new Vector3(course.X + cos * course.Radius, 0f, course.Z + sin * course.Radius), Space.Look(new Vector3(-sin, 0f, cos)));
        }
    }
}
