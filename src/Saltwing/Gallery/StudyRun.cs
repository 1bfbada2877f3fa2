/*
 * Compares two ways of drawing the same scene, switched by Study.On, under the control of a text
 * file that is read while the program runs. Run prepares the map and both sets of clouds, waits
 * until the picture is painted, then passes each new line to Do until "quit". Stand flies a rig
 * with the camera to a wanted spot, Now switches between the two pictures, and Pair times them in
 * turns. They share the static world, window, camera and cloud lists, so Run must set these first.
 */
using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Game.Effects;
using Saltwing.Game.Maps;
using Saltwing.Game.Models;
using Saltwing.Window;

namespace Saltwing.Gallery;

/// <summary>Takes pictures and measures pairs of today's picture and the new one, told by lines in a file.</summary>
static class StudyRun
{
    const float FrameTime = 1f / 60f;

    static World world = null!;
    static GameWindow window = null!;
    static SceneObject? rig, camera;
    static LowFlight? low;
    static readonly List<SceneObject> oldClouds = [], newClouds = [];

    public static void Run(World w, GameWindow win, string name, string commands)
    {
        (world, window) = (w, win);
        _ = new GameSession(World.Current);
        BattleMap map = BattleMaps.All[name];
        TerrainScenes.Place(map, LandShaper.Shape(map.Land));
        // One cloud may hold several speck sources under the same root, so a root is kept only
        // once. This must happen before the new clouds are built, or the search could pick them up
        // as well.
        foreach (ISpeckSource source in world.View.SpeckSources.ToList())
        {
            if (source is Component { Object.Root: { } root } && root.Name == "Cloud" && !oldClouds.Contains(root))
                oldClouds.Add(root);
        }
        foreach (Cloud cloud in map.Clouds.Concat(map.Clouds.Length > 0 ? CloudHeaps.Field(7) : []))
            newClouds.Add(CloudHeaps.Build(cloud, map.Mood));
        // Empties the file, so that commands left from an earlier run are not carried out again.
        File.WriteAllText(commands, "");
        camera = new SceneObject("Camera");
        camera.Add(new Camera());
        Console.WriteLine("ready to paint");
        do
            window.Frame(0f);
        while (world.View.Painted < 1f);
        Console.WriteLine("painted");
        int done = 0;
        while (true)
        {
            string[] lines = File.Exists(commands) ? File.ReadAllLines(commands) : [];
            // Lines are counted, not removed, so commands must be appended. After a file with 5
            // finished lines is shortened to 2, nothing happens until it has a sixth.
            if (lines.Length <= done)
            {
                Thread.Sleep(100);
                continue;
            }
            string line = lines[done++];
            try
            {
                if (!Do(line.Split(' ', StringSplitOptions.RemoveEmptyEntries)))
                    return;
            }
            catch (Exception e)
            {
                // A failed command is only reported and counts as done, so a typing error does not
                // end the run.
                Console.WriteLine($"{line}: {e.Message} {e.StackTrace}");
            }
            Console.WriteLine("done " + line);
        }
    }

    static bool Do(string[] words)
    {
        float F(int i, float missing = 0f) => words.Length > i ? float.Parse(words[i], CultureInfo.InvariantCulture) : missing;
        switch (words[0])
        {
            case "quit":
                return false;
            case "reload":
                Study.Version++;
                break;
            case "off":
                Study.Off.Add(words[1]);
                break;
            case "on":
                Study.Off.Remove(words[1]);
                break;
            case "quality":
                world.View.Quality = words[1] == "low" ? Quality.Low : words[1] == "high" ? Quality.High : Quality.Normal;
                break;
            // view x y z heading pitch roll speed seconds plane; y as g30: above the ground
            case "view":
                bool above = words[2][0] == 'g';
                // With "g30" the height is 30 above the ground, or above zero where the ground
                // lies lower: ground at 12 gives 42, ground at -5 gives 30.
                float x = F(1), z = F(3), y = above ? float.Parse(words[2][1..], CultureInfo.InvariantCulture) + MathF.Max(0f, world.View.Terrain!.Surface!.HeightAt(x, z)) : F(2);
                Stand(new Vector3(x, y, z), F(4), F(5), F(6), F(7, 150f), F(8, 0.5f), words.Length > 9 ? words[9] : "kestrel");
                break;
            case "cam":
                camera!.LocalPosition = new Vector3(F(1), F(2), F(3));
                // The words come as heading, pitch, roll, but the angles are stored with pitch
                // first, hence 5 before 4.
                camera.LocalEulerAngles = new Vector3(F(5), F(4), F(6));
                camera.Get<Camera>()!.FieldOfView = F(7, 55f);
                break;
            case "shot":
                Now(true);
                window.Screenshot(words[1] + "-new.png");
                // Any third word asks for the old picture too; its text does not matter.
                if (words.Length > 2)
                {
                    Now(false);
                    window.Screenshot(words[1] + "-old.png");
                }
                break;
            case "holes":
                camera!.Get<Camera>()!.Background = new Colour(1f, 0f, 1f);
                break;
            case "pair":
                Pair((int)F(1, 12f));
                break;
        }
        return true;
    }

    static void Now(bool on)
    {
        Study.On = on;
        foreach (SceneObject cloud in oldClouds)
            cloud.Active = !on;
        foreach (SceneObject cloud in newClouds)
            cloud.Active = on;
        if (low is { } flight)
            flight.Shown = on;
        // Draws a few frames after the switch, so that a picture or a measurement does not begin
        // with the very frame that changes over.
        for (int i = 0; i < 3; i++)
            window.Frame(0f);
    }

    static void Stand(Vector3 place, float heading, float pitch, float roll, float speed, float seconds, string plane)
    {
        if (rig is not null)
        {
            // The camera is used again under the next rig, so it must leave the old one before
            // that is destroyed.
            camera!.SetParent(null);
            rig.Destroy();
        }
        world.View.Wake.Clear();
        low = null;
        rig = new SceneObject("Rig");
        Quaternion turn = Space.Euler(pitch, heading, 0f);
        Vector3 velocity = Space.Rotate(turn, Vector3.UnitZ) * speed;
        // Starts back along the path by the distance flown in the given time, so that the flight
        // ends at the place: speed 150 for 0.5 seconds starts 75 behind it. Roll is left out of
        // the turn and given to the plane alone, which keeps the camera level.
        rig.SetPose(place - velocity * seconds, turn);
        rig.Add(new Glide { Velocity = velocity });
        camera!.SetParent(rig, keepWorldPose: false);
        camera.LocalPosition = new Vector3(0f, 6.2f, -26f);
        camera.LocalEulerAngles = new Vector3(4f, 0f, 0f);
        if (plane != "none")
        {
            SceneObject own = PlaneModels.Get(plane).Place();
            own.SetParent(rig, keepWorldPose: false);
            own.LocalEulerAngles = new Vector3(0f, 0f, roll);
            own.Find(PlaneParts.Wheels)!.Active = false;
            foreach (string tip in (string[])[PlaneParts.WingTipLeft, PlaneParts.WingTipRight])
                own.Find(tip)!.Add(Trails.WingTip());
            low = own.Add(new LowFlight());
        }
        Study.On = true;
        window.Frame(0f);
        while (world.View.Painted < 1f)
            window.Frame(0f);
        // Near a cloud the last 1.6 seconds are drawn, in steps three times as long; all other
        // time is only simulated, without pictures.
        bool clouds = world.View.Clouds.Exists(c => Vector3.Distance(new Vector3(c.X, c.Y, c.Z), place) < c.W * 3f);
        float wet = 0f, drawn = clouds ? 1.6f : 0f;
        // Half a frame of tolerance keeps rounding errors in the sum from adding a step: 0.5
        // seconds make 30 plain steps, or 10 drawn ones.
        for (float t = 0f; t < seconds - FrameTime / 2f;)
        {
            bool draws = seconds - t < drawn;
            float step = draws ? FrameTime * 3f : FrameTime;
            if (draws)
                window.Frame(step);
            else
                world.Step(step);
            t += step;
            Vector3 eye = camera.Position;
            bool inside = world.View.Clouds.Exists(c => Vector3.Distance(new Vector3(c.X, c.Y, c.Z), eye) < c.W * 0.8f);
            // Inside a cloud the wetness rises from 0 to 1 in 0.7 seconds; outside it takes 4
            // seconds to dry.
            wet = Smooth.Clamp01(wet + (inside ? step / 0.7f : -step / 4f));
            (world.View.Drops.Amount, world.View.Drops.Count, world.View.Drops.Speed) = (wet * 0.8f, 13f, 0.04f);
        }
    }

    static void Pair(int rounds)
    {
        const int Frames = 3;
        var own = Process.GetCurrentProcess();
        List<double> old = [], now = [], oldWall = [], nowWall = [];
        // Even passes draw the new picture, odd ones the old. The first two only warm up, so 12
        // rounds make 26 passes and 12 pairs; at least one round is needed, because the median of
        // an empty list fails.
        for (int i = 0; i < rounds * 2 + 2; i++)
        {
            bool on = i % 2 == 0;
            Now(on);
            own.Refresh();
            double before = own.TotalProcessorTime.TotalMilliseconds;
            var watch = Stopwatch.StartNew();
            for (int f = 0; f < Frames; f++)
                window.Frame(0f);
            own.Refresh();
            double cpu = (own.TotalProcessorTime.TotalMilliseconds - before) / Frames, wall = watch.Elapsed.TotalMilliseconds / Frames;
            if (i < 2)
                continue;
            (on ? now : old).Add(cpu);
            (on ? nowWall : oldWall).Add(wall);
        }
        static double Median(List<double> all)
        {
            var sorted = all.Order().ToList();
            // With an even count this takes the upper of the two middle values, such as the
            // seventh of 12.
            return sorted[sorted.Count / 2];
        }

        // neighbours in time share what else the machine does
        double ratio = Median([.. now.Zip(old, (n, o) => n / o)]);
        Console.WriteLine($"processor ms a frame: today {Median(old):0.0}, new {Median(now):0.0}; each pair {(ratio - 1) * 100:+0.0;-0.0} %; least {old.Min():0.0} {now.Min():0.0} {(now.Min() / old.Min() - 1) * 100:+0.0;-0.0} %; clock {Median(oldWall):0} {Median(nowWall):0}");
    }
}
