/*
 * Shows one effect again and again, chosen by a name such as "effect-air-night-150". Open splits
 * the name, looks up the effect and the mood, places the camera and starts the coroutine Show.
 * Show makes a new object for each round and destroys it five seconds later, which is why the
 * table holds functions and not finished objects.
 */
using System.Globalization;
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game.Effects;
using Saltwing.Game.Maps;

namespace Saltwing.Gallery;

/// <summary>A single effect that is repeated, at a chosen time of day and distance in metres: "effect-air-night-150".</summary>
static class EffectStage
{
    const string Prefix = "effect-";

    const float Again = 5f, First = 1f;

    /// <summary>
    /// Height is measured from y = 0 over water, and from the terrain for the effects that Open
    /// places on land.
    /// </summary>
    static readonly Dictionary<string, (float Height, Func<SceneObject> Make)> all = new()
    {
        ["air"] = (120f, static () => Explosions.Air(22f, wreck: true)),
        ["missile"] = (120f, static () => Explosions.Air(13f, 3)),
        ["flak"] = (120f, static () => Explosions.Flak(6f)),
        ["hit"] = (120f, static () => Explosions.Hit(3f)),
        ["jam"] = (120f, static () => Explosions.JammingFlash(10f)),
        ["water"] = (0f, static () => Explosions.OnWater(12f)),
        ["waterhit"] = (0f, static () => Explosions.WaterHit(4f)),
        ["ship"] = (6f, static () => Explosions.Ship(16f)),
        ["ground"] = (3f, static () => Explosions.Ground(18f)),
        ["groundhit"] = (3f, static () => Explosions.GroundHit(4f)),
        ["column"] = (3f, static () => Trails.Column(6f, burning: true)),
        ["parachute"] = (120f, Parachute.Make),
        ["flares"] = (120f, Flares),
        ["rocket"] = (120f, static () => Pass(Trails.Rocket(0.6f), 60f)),
        // seen from the shooter's plane, 30 metres behind
        ["launch"] = (120f, static () => Fly(Trails.Rocket(0.6f), new Vector3(3f, 1f, -27f), new Vector3(8f, 0f, 150f))),
        ["burning"] = (120f, static () => Pass(Trails.Burning(4f), 60f)),
    };

    static readonly Dictionary<string, Mood> moods = new() { ["day"] = Moods.Day, ["dusk"] = Moods.Dusk, ["night"] = Moods.Night, ["rain"] = Moods.Rain };

    public static string Names => string.Join(", ", all.Keys.Select(static name => Prefix + name));

    public static bool Open(string name)
    {
        string[] words = name.Split('-');
        // The prefix is checked first: it contains a hyphen, so words[1] exists when it is read.
        // "effect-air-night-150" gives "effect", "air", "night" and "150".
        if (!name.StartsWith(Prefix, StringComparison.Ordinal) || !all.TryGetValue(words[1], out var shown))
            return false;
        // An unknown or omitted mood becomes day, and an omitted distance 150 metres.
        Mood mood = moods.GetValueOrDefault(words.Length > 2 ? words[2] : "day", Moods.Day);
        float far = words.Length > 3 ? float.Parse(words[3], CultureInfo.InvariantCulture) : 150f;
        bool onLand = words[1].StartsWith("ground", StringComparison.Ordinal) || words[1] == "column";
        Vector3 place = onLand ? new Vector3(-1050f, 0f, -4750f) : new Vector3(0f, shown.Height, -9000f);
        // At 150 metres the camera stands 18 metres above the place and looks at a point 7.5
        // metres above it.
        Camera camera = GalleryStage.Build(mood, place + new Vector3(0f, far * 0.12f, -far), place + new Vector3(0f, far * 0.05f, 0f));
        if (onLand)
        {
            // The terrain height is only known here, so the camera placed above is moved again to
            // suit it.
            place.Y = LandShaper.Shape(Lands.Islands).HeightAt(place.X, place.Z) + shown.Height;
            Vector3 eye = place + new Vector3(0f, far * 0.15f, -far);
            // Keeps the camera at least 5 metres above the ground, because the terrain at its own
            // position may be higher than at the effect.
            eye.Y = MathF.Max(eye.Y, LandShaper.Shape(Lands.Islands).HeightAt(eye.X, eye.Z) + 5f);
            camera.Object.SetPose(eye, Space.Look(place + new Vector3(0f, far * 0.12f, 0f) - eye));
        }
        World.Current.Run(Show(shown.Make, place));
        return true;
    }

    static IEnumerator<Wait> Show(Func<SceneObject> make, Vector3 place)
    {
        yield return First;
        while (true)
        {
            SceneObject made = make();
            // Added, not assigned, because Fly has already given some effects an offset, such as
            // 27 metres back for "launch".
            made.Position += place;
            yield return Again;
            made.Destroy();
        }
    }

    /// <summary>
    /// Starts before the middle of the view and flies through it: a speed of 60 gives a start at x
    /// = -90.
    /// </summary>
    static SceneObject Pass(SceneObject made, float speed) => Fly(made, new Vector3(-speed * 1.5f, 0f, 0f), new Vector3(speed, 0f, 0f));

    static SceneObject Fly(SceneObject made, Vector3 from, Vector3 velocity)
    {
        made.SetPose(from, Space.Look(velocity));
        made.Add(new Glide { Velocity = velocity });
        return made;
    }

    static SceneObject Flares()
    {
        // One parent for all flares, because Show moves and destroys a single object.
        var all = new SceneObject("Flares");
        for (int i = 0; i < 6; i++)
        {
            SceneObject one = Trails.Flare();
            one.SetParent(all, keepWorldPose: false);
            // Spreads the six flares evenly from -22.5 to 22.5 sideways. Those with an even index
            // sink at 6, the others at 9.
            one.Add(new Glide { Velocity = new Vector3((i - 2.5f) * 9f, -6f - 3f * (i % 2), 14f) });
        }
        return all;
    }
}
