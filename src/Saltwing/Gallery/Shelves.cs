/*
 * Lays out models in grids or by hand, each method building its own stage with a camera first and
 * then placing the models. Grid positions come from a running index: the remainder gives the
 * column, the whole-number quotient the row. OpenBuilding shows one model by name and lets the
 * camera circle it. MovingSurfaces, added to the planes, animates their control surfaces and
 * propellers.
 */
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Game.Maps;
using Saltwing.Game.Models;

namespace Saltwing.Gallery;

/// <summary>Models side by side.</summary>
static class Shelves
{
    const string OneBuilding = "building-";

    /// <summary>
    /// Origin for the models shown in the air; the camera's position is given relative to it, so
    /// moving it moves the whole scene.
    /// </summary>
    static readonly Vector3 Sky = new(0, 400, -9000);

    public static string OneByOne => string.Join(", ", Game.Models.Buildings.Names.Select(static name => OneBuilding + name));

    public static void Planes()
    {
        GalleryStage.Build(Moods.Day, Sky + new Vector3(0, 26, 58), Sky + new Vector3(0, -3, 0)).FieldOfView = 50f;
        string[] names = ["kestrel", "swift", "osprey", "shrike", "albatross", "raven", "vulture", "pelican"];
        for (int i = 0; i < names.Length; i++)
        {
            // Four planes to a row, centred by the 1.5. Plane 5 is in column 1 of row 1: x = (1 -
            // 1.5) * 21 = -10.5 and z = 1 * -24 + 8 = -16. The division i / 4 must stay one of
            // integers, or the rows would slant.
            SceneObject plane = PlaneModels.Get(names[i]).Put(Sky + new Vector3((i % 4 - 1.5f) * 21f, 0, i / 4 * -24f + 8f), new(0, 35, 0));
            plane.Add(new Turntable());
            plane.Add(new MovingSurfaces());
        }
    }

    public static void Ships()
    {
        GalleryStage.Build(Moods.Day, new(170, 75, -9190), new(10, 0, -9010), land: false);
        Game.Models.Ships.Frigate.Put(new(60, 0, -9080), new(0, -60, 0));
        Game.Models.Ships.PatrolBoat.Put(new(110, 0, -9130), new(0, -50, 0));
        Game.Models.Ships.Submarine.Put(new(10, 0, -9120), new(0, -40, 0));
        Game.Models.Ships.Cargo.Put(new(-20, 0, -8990), new(0, -60, 0));
        Game.Models.Ships.Warship.Put(new(-80, 0, -8880), new(0, -60, 0));
    }

    public static void Buildings()
    {
        GalleryStage.Build(Moods.Day, new(0, 75, -9110), new(0, 0, -8990), land: false);
        int i = 0;
        foreach (string name in Game.Models.Buildings.Names)
        {
            // Five to a row: building 7 stands in column 2 of row 1, at x = 0 and z = -9020 + 70 =
            // -8950.
            Game.Models.Buildings.Get(name).Put(new((i % 5 - 2) * 48f, 2, -9020f + i / 5 * 70f), new(0, 200, 0));
            i++;
        }
        // The index runs on from the buildings, so the 13 depends on their number. With ten
        // buildings the seven vehicles get 10 to 16 and stand evenly from x = -36 to 36; another
        // count shifts the whole row sideways.
        foreach (Model vehicle in new[]
        {
            Vehicles.Tank, Vehicles.AntiAirGun, Vehicles.MissileSite, Vehicles.SeaMine, Vehicles.WeakPoint, Vehicles.Wreck, Vehicles.Drone,
        })
            vehicle.Put(new((i++ - 13) * 12f, 4, -9056f), new(0, 215, 0));
    }

    /// <summary>Shows a single building, such as "building-depot", with a camera that circles it.</summary>
    public static bool OpenBuilding(string name)
    {
        // The name is cut only after its prefix has matched, and must be in the list before a
        // model is asked for.
        if (!name.StartsWith(OneBuilding, StringComparison.Ordinal) || !Game.Models.Buildings.Names.Contains(name[OneBuilding.Length..]))
            return false;
        Model model = Game.Models.Buildings.Get(name[OneBuilding.Length..]);
        // The distance grows with the model, so small and large buildings fill the view alike. A
        // radius of 20 puts the camera 22 away and 7.7 up, aimed 2.64 above the base.
        float away = model.Mesh!.Radius * 1.1f;
        Vector3 middle = new(0, 2, -9020);
        Camera eye = GalleryStage.Build(Moods.Day, middle + new Vector3(0, away * 0.35f, -away), middle + new Vector3(0, away * 0.12f, 0), land: false);
        model.Put(middle, new(0, 200, 0));
        // The turntable turns this axis in the middle of the building and carries the camera, its
        // child, around; the model itself stands still.
        var axis = new SceneObject("Axis") { Position = middle };
        eye.Object.SetParent(axis);
        axis.Add(new Turntable());
        return true;
    }

    public static void Specials()
    {
        GalleryStage.Build(Moods.Day, Sky + new Vector3(0, 3.2f, 6.6f), Sky + new Vector3(0, -0.4f, 0), land: false);
        // The models are numbered from 1, hence i + 1. Eleven of them make rows of four, four and
        // three.
        for (int i = 0; i < 11; i++)
            SpecialModels.Get(i + 1).Put(Sky + new Vector3((i % 4 - 1.5f) * 2.7f, 0, i / 4 * -2.6f + 2f), new(0, 140, 0));
    }

    public static void Weapons()
    {
        GalleryStage.Build(Moods.Day, Sky + new Vector3(0, 5, 11), Sky, land: false);
        var models = new List<Model>();
        for (int number = 1; number <= 8; number++)
            models.Add(Missiles.Get($"missile-{number}"));
        models.AddRange([Missiles.Rocket, Missiles.Torpedo, Missiles.FlashBomb, Missiles.ArtilleryShell, Mounts.Get("rack"), Mounts.Get("pylon")]);
        // Eight numbered missiles and six other models make 14, in rows of six, six and two. The
        // last, index 13, lies at x = (1 - 2.5) * 2.6 = -3.9 and z = 2 * -4.4 + 3 = -5.8 from the
        // origin.
        for (int i = 0; i < models.Count; i++)
            models[i].Put(Sky + new Vector3((i % 6 - 2.5f) * 2.6f, 0, i / 6 * -4.4f + 3f), new(0, 60, 0));
        Missiles.Supplies.Put(Sky + new Vector3(12, -4, -14));
        new SceneObject("Card") { Position = Sky
            + new Vector3(-9, 2, -6) }.Add(new Billboard { Shape = SpeckShape.Picture, Picture = "item:crate", Size = 2f });
    }
}

/// <summary>Moves ailerons, elevators and rudders back and forth.</summary>
sealed class MovingSurfaces : Component
{
    /// <summary>
    /// Largest angle to each side, and pace of the sine in radians per second. The ailerons have
    /// opposite signs because they move against each other; the other pairs move together.
    /// </summary>
    static readonly (string Part, float Angle, float Pace)[] moves =
    [
        (PlaneParts.AileronLeft, 20f, 1.3f), (PlaneParts.AileronRight, -20f, 1.3f), (PlaneParts.ElevatorLeft, 14f, 1.9f), (PlaneParts.ElevatorRight, 14f, 1.9f),
        (PlaneParts.CanardLeft, 14f, 1.9f), (PlaneParts.CanardRight, 14f, 1.9f), (PlaneParts.RudderLeft, 18f, 0.9f), (PlaneParts.RudderRight, 18f, 0.9f),
        (PlaneParts.RudderMiddle, 18f, 0.9f),
    ];

    protected override void OnUpdate()
    {
        foreach (var (part, angle, pace) in moves)
        {
            // Planes differ in their parts, so one that is not found is passed over. The angle is
            // set from the clock rather than added up, so it cannot drift: an elevator swings
            // between -14 and 14 degrees.
            if (Object.FindDeep(part) is { } found)
                found.LocalEulerAngles = new Vector3(angle * MathF.Sin((float)Clock.Time * pace), 0, 0);
        }
        // Looks at direct children only, but turns each one with the propeller's name, so a plane
        // with several engines has them all running. A frame of 0.02 seconds turns them by 28
        // degrees.
        foreach (SceneObject child in Object.Children)
        {
            if (child.Name == PlaneParts.Propeller)
                child.Rotate(new Vector3(0, 0, 1400f * Clock.Delta));
        }
    }
}
