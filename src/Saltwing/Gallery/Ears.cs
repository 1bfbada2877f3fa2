using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Game.Maps;
using Saltwing.Game.Models;

namespace Saltwing.Gallery;

/// <summary>A scene to test 3D sound: an engine that moves with L, R and O, and a listener that moves with the steering keys.</summary>
static class Ears
{
    const string Sound = "engine-other";

    public static void Build()
    {
        GalleryStage.Build(Moods.Day, new Vector3(0f, 22f, -52f), new Vector3(0f, 2f, 12f), land: false);
        World world = World.Current;
        KeyTable.Bind(world.Input.Bindings);
        SceneObject plane = PlaneModels.Get("kestrel").Put(Vector3.Zero);
        plane.Position = Vector3.Zero;
        var source = new SoundSource { Clip = world.Sound.Library.Find(Sound), Loop = true, Spatial = 1f, MaxDistance = 200f };
        plane.Add(source);
        plane.Add(new TestAudio(source));
        source.Play();
        SceneObject ears = PlaneModels.Get("kestrel").Put(new Vector3(0f, 0f, -12f), size: 0.2f);
        ears.Add<SoundListener>();
        ears.Add(new CtrlTest { MetresPerSecond = 12f });
    }
}
