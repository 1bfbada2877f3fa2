/*
 * Measures the cost of drawing as two ratios, each between two ways to draw the same scene.
 * DrawCalls compares the engine's mesh pass with a plain loop over the same mesh and matrices, in
 * processor time from Cpu.Time. LowSetting compares whole window frames of a built battle at two
 * qualities, in processor time of the process. Both take the two sides in turn and keep the
 * smallest time of each, because disturbances only add time. In both, the world and the window
 * must exist before the scene is filled and drawn.
 */
using System.Diagnostics;
using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;
using Saltwing.Game.Effects;
using Saltwing.Game.Maps;
using Saltwing.Game.Models;
using Saltwing.Window;
using Mesh = Saltwing.Engine.Mesh;

namespace Saltwing.Measurements;

/// <summary>Time to draw 300 objects with a transform, a material and culling, relative to the same draw calls without the engine.</summary>
public sealed class DrawCalls : Measurement
{
    /// <summary>
    /// Rows and Columns divide the surface of the ball. The grid of objects does not use them.
    /// </summary>
    const int Objects = 300, Rows = 20, Columns = 50;

    public override string Name => "300 objects";
    public override string Unit => "of bare";
    /// <summary>
    /// At 1.5 the engine takes half as long again as the bare loop.
    /// </summary>
    public override double Limit => 1.5;

    public override double Run()
    {
        using var world = new World();
        using var window = new GameWindow(world, new WindowOptions { KeepsPictures = false });
        Camera camera = new SceneObject("camera").Add(new Camera { Clear = CameraClear.Colour });
        Mesh mesh = Ball();
        var material = new Saltwing.Engine.Material("plain");
        for (int i = 0; i < Objects; i++)
        {
            // Whole-number division gives 15 rows of 20, centred on the axis: object 0 is at
            // (-9.5, -7) and object 299 at (9.5, 7).
            var thing = new SceneObject("ball") { Position = new Vector3(i % 20 - 9.5f, i / 20 - 7f, 22f) };
            thing.Add(new MeshRenderer(mesh, material.Copy()));
        }
        var store = new MeshStore();
        var pass = new MeshPass(world.Assets, store, new SkinStore(new BakeCache(null)));
        var shadows = new ShadowPass(world.Assets, store);
        var textures = new SceneTextures(world.Assets, new BakeCache(null));
        DrawSurface surface = DrawSurface.Make(1280, 720);
        var bare = new ShaderProgram(world.Assets, "scene/mesh.vert", "scene/mesh.frag");
        // Taken once before the timing, so the bare loop pays nothing for working out transforms.
        Matrix4x4[] places = [.. world.View.Meshes.Select(m => m.Object.Matrix)];

        double ours = double.PositiveInfinity, theirs = double.PositiveInfinity;
        // The first round also carries work done on first use, such as loading the mesh. The
        // minimum drops it once a later round is faster.
        for (int round = 0; round < 24; round++)
        {
            ours = Math.Min(ours, Timed(surface, () =>
            {
                // The eye and the air are made inside the timed part on both sides, so their cost
                // weighs on both. The ratio 16:9 fits the surface of 1280×720.
                var eye = new Eye(camera, 16f / 9f);
                pass.Collect(world.View, camera);
                pass.Draw(Air.Of(world, 0f), eye, textures, shadows);
            }));
            theirs = Math.Min(theirs, Timed(surface, () =>
            {
                Air.Of(world, 0f).Send(bare, new Eye(camera, 16f / 9f), textures.Haze);
                bare.Set("sky", 0, textures.Sky);
                bare.Set("skin", 1, textures.Sky);
                // The name is looked up once, and the 300 matrices are then sent by number.
                int place = bare.Place("toWorld");
                // The pass uses this store too, so both sides draw the same loaded mesh.
                GpuMesh loaded = store.Of(mesh);
                Rlgl.EnableBackfaceCulling();
                Rlgl.SetCullFace(0);
                foreach (Matrix4x4 matrix in places)
                {
                    bare.Set(place, matrix);
                    loaded.Draw();
                }
            }));
        }
        return ours / theirs;
    }

    /// <summary>
    /// Binding and clearing the surface come before the clock starts, so each side begins with an
    /// empty surface and is charged only for its own calls.
    /// </summary>
    static double Timed(DrawSurface surface, Action draw)
    {
        surface.Begin();
        Rlgl.EnableDepthTest();
        Rlgl.ClearScreenBuffers();
        return Cpu.Time(draw);
    }

    /// <summary>
    /// The rings run from 0.4 to -0.4 and widen from 0.01 to 0.35 and back, which gives a small
    /// body almost closed at both ends.
    /// </summary>
    static Mesh Ball()
    {
        var m = new MeshBuilder();
        m.Loft([Ring.Round(0.4f, 0, 0, 0.01f), Ring.Round(0.2f, 0, 0, 0.35f), Ring.Round(-0.2f, 0, 0, 0.35f), Ring.Round(-0.4f, 0, 0, 0.01f)], Rows, Columns);
        return m.Build();
    }
}

/// <summary>Time to draw a whole battle at the low setting, relative to the normal one. It has sky, sea, land, planes, a ship and explosions.</summary>
public sealed class LowSetting : Measurement
{
    const int Frames = 30;

    public override string Name => "low setting";
    public override string Unit => "of normal";
    public override double Limit => 0.6;
    public override int Runs => 1;

    public override double Run()
    {
        (double normal, double low) = Milliseconds();
        return low / normal;
    }

    /// <summary>Processor time of all cores for one picture of 1280×720.</summary>
    public static (double Normal, double Low) Milliseconds()
    {
        using var world = new World();
        using var window = new GameWindow(world);
        // Build takes no world: new scene objects join the one created above, so it cannot be
        // called earlier.
        Build();
        // At least one frame is drawn before Painted is read. Steps of 0 seconds keep the battle
        // from moving on while the painting is finished.
        do
            window.Frame(0f);
        while (world.View.Painted < 1f);
        double normal = double.PositiveInfinity, low = double.PositiveInfinity;
        for (int round = 0; round < 6; round++)
        {
            world.View.Quality = Quality.Normal;
            normal = Math.Min(normal, Picture(window));
            world.View.Quality = Quality.Low;
            low = Math.Min(low, Picture(window));
        }
        return (normal, low);
    }

    static double Picture(GameWindow window)
    {
        // One frame outside the timing takes up what the change of quality causes.
        window.Frame(0f);
        using Process own = Process.GetCurrentProcess();
        TimeSpan before = own.TotalProcessorTime;
        // The 30 frames advance the battle by only 0.05 s, and all 12 calls together by 0.6 s, so
        // both qualities draw nearly the same moment of the explosions.
        for (int i = 0; i < Frames; i++)
            window.Frame(1f / 600f);
        // Process keeps values it has read, and Refresh discards them before the second reading.
        own.Refresh();
        return (own.TotalProcessorTime - before).TotalMilliseconds / Frames;
    }

    static void Build()
    {
        // Planes, camera and explosions are placed relative to this point and move with it. The
        // frigate has a fixed position, 1560 further along z, and has to be moved separately.
        var place = new Vector3(0, 320, -9000);
        var weather = new SceneObject("weather");
        weather.Add(new Sky { Mood = Moods.Day });
        weather.Add(new Sea());
        weather.Add(new TerrainRenderer(LandShaper.Shape(Lands.Islands)));
        var camera = new SceneObject("camera");
        camera.SetPose(place + new Vector3(-1.5f, 7f, -25.5f), Space.Euler(6.6f, 1.7f, -2.9f));
        camera.Add(new Camera());
        PlaneModels.Get("kestrel").Place().SetPose(place, Space.Euler(-4f, 3f, -17f));
        PlaneModels.Get("raven").Place().SetPose(place + new Vector3(28, 22, 68), Space.Euler(-35f, 6f, -31f));
        PlaneModels.Get("raven").Place().SetPose(place + new Vector3(-64, -16, 84), Space.Euler(-3f, 6f, -22f));
        Ships.Frigate.Place().SetPose(new Vector3(905, 0, -7440), Space.Euler(0f, -60f, 0f));
        Explosions.Air(15f).Position = place + new Vector3(-88, 26, 235);
        Explosions.Air(15f).Position = place + new Vector3(60, 60, 300);
    }
}
