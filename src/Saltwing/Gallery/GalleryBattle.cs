/*
 * Stages a moving scene that reaches its planned arrangement after Moment seconds. Build places
 * camera, planes and ship; Start moves the camera and the planes back along their common course,
 * so that they glide into position together. Fight runs beside them on a timetable of explosions
 * and launches a missile, which Chase steers at the enemy until one of the two is gone.
 */
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Game.Effects;
using Saltwing.Game.Maps;
using Saltwing.Game.Models;

namespace Saltwing.Gallery;

/// <summary>A staged battle over the islands. After <see cref="Moment"/> seconds everything is in place for a picture.</summary>
static class GalleryBattle
{
    const float Moment = 5f, Pace = 60f;

    /// <summary>
    /// Place is the origin to which all positions below are relative. Camera and planes share the
    /// velocity Way, so their distances to each other stay the same throughout.
    /// </summary>
    static readonly Vector3 Place = new(0, 0, -9000), Way = new Vector3(0.05f, 0f, 1f) * Pace;

    public static void Build(Mood mood)
    {
        Camera camera = GalleryStage.Build(mood, Vector3.Zero, Vector3.UnitZ);
        // Replaces the pose given to GalleryStage.Build, and makes the camera fly along with the
        // planes.
        Start(camera.Object, new(-1.5f, 327.2f, -25.5f), new(6.6f, 1.7f, -2.9f));
        SceneObject own = Plane("kestrel", new(0, 320, 0), new(-4f, 2.9f, -17.2f));
        SceneObject enemy = Plane("raven", new(28.5f, 342.5f, 68), new(-35.5f, 5.7f, -31.5f));
        Plane("swift", new(-64, 304, 84), new(-2.9f, 5.7f, -21.8f));
        Trails.WingClouds(5f).SetParent(own, keepWorldPose: false);
        own.World.Run(Fight(own, enemy));

        // The ship does not go through Start: it begins at this place and sails on at its own
        // speed.
        SceneObject ship = Ships.Frigate.Put(Place + new Vector3(905, 0, 1560), new(0, -60, 0), 1.6f);
        ship.Add(new Glide { Velocity = ship.Forward * 12f });
        ship.Find("Stern")!.Add(Trails.Wake(5f));
        Trails.Column(5f).SetParent(ship.Find("Funnel"), keepWorldPose: false);
    }

    static IEnumerator<Wait> Fight(SceneObject own, SceneObject enemy)
    {
        // The fight begins at 2.8 s. Six bursts at 0.22 s bring it to about 4.1 s, when the
        // missile starts, so it has been flying for nearly a second at Moment.
        yield return Moment - 2.2f;
        Vector3[] bursts = [new(-20, 395, 420), new(22, 436, 520), new(-70, 420, 600), new(95, 398, 470), new(-30, 470, 640), new(60, 425, 700)];
        foreach (Vector3 burst in bursts)
        {
            Explosions.Flak(6f).Position = Place + burst;
            yield return 0.22f;
        }
        // The launch point is taken from the plane's pose now, after the waits, because the plane
        // has moved on since Build.
        SceneObject missile = Missiles.Get("missile-1").Put(own.ToWorld(new Vector3(4.4f, -0.6f, 3f)));
        Trails.Rocket(0.6f).SetParent(missile.Find(Missiles.Tail), keepWorldPose: false);
        own.World.Run(Chase(missile, enemy));
        yield return 0.3f;
        Explosions.Air(15f).Position = Place + new Vector3(-88, 346, 235);
    }

    static IEnumerator<Wait> Chase(SceneObject missile, SceneObject enemy)
    {
        Vector3 velocity = Way + new Vector3(30, -12, 40);
        while (missile.Exists() && enemy.Exists())
        {
            Vector3 wanted = Space.Normal(enemy.Position - missile.Position) * 130f;
            // The exponential makes the turn depend on time and not on the frame rate: a frame of
            // 0.1 s covers 1 − e^−0.19, about 17 %, of the way to the wanted velocity.
            velocity = Vector3.Lerp(velocity, wanted, 1f - MathF.Exp(-1.9f * missile.World.Clock.Delta));
            missile.SetPose(missile.Position + velocity * missile.World.Clock.Delta, Space.Look(velocity));
            yield return Wait.Frame;
        }
    }

    static SceneObject Plane(string name, Vector3 place, Vector3 angles)
    {
        SceneObject made = PlaneModels.Get(name).Place();
        Start(made, place, angles);
        PlaneWheel.ShowWheels(made, on: false);
        made.Add(new MovingSurfaces());
        // The model has to contain both wing tip parts, since the result of Find is used
        // unchecked.
        foreach (string tip in (string[])[PlaneParts.WingTipLeft, PlaneParts.WingTipRight])
            made.Find(tip)!.Add(Trails.WingTip());
        return made;
    }

    static void Start(SceneObject thing, Vector3 place, Vector3 angles)
    {
        // Way is (3, 0, 60), so five seconds are 15 and 300 units: a plane planned at (0, 320, 0)
        // starts at (−15, 320, −9300) and reaches (0, 320, −9000) at Moment.
        thing.SetPose(Place + place - Way * Moment, Space.Euler(angles));
        thing.Add(new Glide { Velocity = Way });
    }
}
