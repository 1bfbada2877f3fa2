/*
 * Sets up a scene for comparing effects side by side, far out at Place. Standing effects go
 * through Show, which starts a coroutine that restarts them every five seconds. Moving ones go
 * through Fly, which gives them a Glide along the x axis. All positions given to both are offsets
 * from Place.
 */
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game.Effects;
using Saltwing.Game.Maps;

namespace Saltwing.Gallery;

/// <summary>All effects in a row, each repeated every few seconds.</summary>
static class EffectRow
{
    static readonly Vector3 Place = new(0, 0, -9000);

    public static void Build()
    {
        GalleryStage.Build(Moods.Day, Place + new Vector3(0, 60, -190), Place + new Vector3(0, 42, 0));
        Show(Explosions.Air(15f), new(-75, 75, 0));
        Show(Explosions.Air(8f), new(-30, 80, 0));
        Show(Explosions.Flak(6f), new(0, 85, 0));
        Show(Explosions.Hit(3f), new(22, 82, 0));
        Show(Explosions.JammingFlash(10f), new(48, 80, 0));
        Show(Explosions.MuzzleFlash(5f), new(75, 80, 0));
        Show(Explosions.OnWater(12f), new(-75, 0, -20));
        Show(Explosions.WaterHit(4f), new(-40, 0, -20));
        Show(Explosions.Ground(11f), new(0, 4, -20));
        Show(Explosions.GroundHit(4f), new(35, 4, -20));
        Trails.Column(6f, burning: true).Position = Place + new Vector3(75, 2, 10);
        Fly(Trails.Rocket(0.6f), new(-130, 50, 0));
        Fly(Trails.Flare(), new(-110, 38, 0), 25f);
        Fly(Trails.Burning(3f), new(-130, 28, 10), 60f);
        var tracer = new SceneObject("Tracer");
        tracer.Add(Trails.Tracer());
        Fly(tracer, new(-130, 62, 0), 90f);
    }

    static void Show(SceneObject effect, Vector3 place)
    {
        effect.Position = Place + place;
        effect.World.Run(Again(effect));
    }

    static void Fly(SceneObject thing, Vector3 from, float speed = 80f)
    {
        // Turned towards +x to match the velocity set below; change both together.
        thing.SetPose(Place + from, Space.Look(Vector3.UnitX));
        thing.Add(new Glide { Velocity = new Vector3(speed, 0, 0) });
    }

    static IEnumerator<Wait> Again(SceneObject effect)
    {
        while (effect.Exists())
        {
            yield return 5f;
            // Switching off and on without a wait between restarts the effect. The loop ends once
            // the effect has been destroyed.
            effect.Active = false;
            effect.Active = true;
        }
    }
}
