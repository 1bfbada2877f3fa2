/*
 * Open checks the scene's name, starts a session, places the map's terrain and puts a LowTour on a
 * plane. The optional cloud, set right after the component is added, decides between two paths in
 * each update: a straight dive through that point, or a weaving flight that keeps its height above
 * the ground ahead. The camera is then set from the plane's new pose, so it has to come last.
 */
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Game.Effects;
using Saltwing.Game.Maps;
using Saltwing.Game.Models;

namespace Saltwing.Gallery;

/// <summary>
/// Follows a plane that flies close to the ground of a battle map ("low-Map_Coast") or dives through the map's first cloud ("dive-Map_Coast").
/// </summary>
sealed class LowTour : Component
{
    const string Prefix = "low-", Dive = "dive-";

    const float Speed = 130f, Height = 28f, Look = 420f, Climb = 1.1f;

    static readonly Vector3 behind = new(0f, 5.5f, -21f);

    /// <summary>Start of a dive, relative to the cloud.</summary>
    static readonly Vector3 aboveCloud = new(-150f, 330f, -900f);

    Camera eye = null!;
    float height = Height;

    /// <summary>The cloud to dive through; null for a low flight.</summary>
    Vector3? cloud;

    public static string Names => string.Join(", ", BattleMaps.All.Keys.Select(static name => $"{Prefix}{name}, {Dive}{name}"));

    public static bool Open(string name)
    {
        bool dives = name.StartsWith(Dive, StringComparison.Ordinal);
        string prefix = dives ? Dive : Prefix;
        // The prefix is cut off only after it has matched, and a dive is refused on a map without
        // clouds, because Open reads Clouds[0] later.
        if (!name.StartsWith(prefix, StringComparison.Ordinal) || !BattleMaps.All.TryGetValue(name[prefix.Length..], out BattleMap? map) || dives
            && map.Clouds.Length == 0)
            return false;
        _ = new GameSession(World.Current);
        TerrainScenes.Place(map);
        SceneObject plane = PlaneModels.Get("kestrel").Place();
        PlaneWheel.ShowWheels(plane, on: false);
        LowTour tour = plane.Add<LowTour>();
        if (dives)
            tour.cloud = new Vector3(map.Clouds[0].X, map.Clouds[0].Y, map.Clouds[0].Z);
        // The sum binds tighter than ??, and a null cloud makes the whole sum null, so a low
        // flight gets the fixed start.
        plane.Position = tour.cloud + aboveCloud ?? new Vector3(-600f, 0f, -4600f);
        plane.Add<LowFlight>();
        return true;
    }

    protected override void OnStarted() => eye = new SceneObject("Camera").Add(new Camera());

    protected override void OnUpdate()
    {
        if (cloud is null)
            StayLow();
        else
            Object.SetPose(Object.Position - Space.Normal(aboveCloud) * (Speed * Clock.Delta), Space.Look(-aboveCloud));
        // Built from the forward direction alone, this course leaves out the plane's bank, so the
        // horizon stays level while the plane rolls.
        Quaternion course = Space.Look(Object.Forward);
        eye.Object.SetPose(Object.Position + Space.Rotate(course, behind), course);
    }

    void StayLow()
    {
        float course = 18f * MathF.Sin((float)Clock.Time * 0.35f);
        Vector3 way = Space.Rotate(Space.Euler(0f, course, 0f), Vector3.UnitZ), here = Object.Position + way * (Speed * Clock.Delta);
        float highest = 0f;
        // Samples the ground at 0, 30 and so on up to 390 ahead. Each height loses a quarter of
        // its distance, so a hill of 100 at 300 ahead counts as 25 and lifts the plane gradually
        // as it comes nearer.
        for (float ahead = 0f; ahead < Look; ahead += 30f)
            highest = MathF.Max(highest, Ground.HeightAt(here.X + way.X * ahead, here.Z + way.Z * ahead) - ahead * 0.25f);
        float wanted = highest + Height;
        // Jumps to the wanted height at the start, then closes part of the gap each frame. The
        // exponential makes the pace independent of the frame rate.
        height = Clock.Time < 0.1 ? wanted : height + (wanted - height) * (1f - MathF.Exp(-Climb * Clock.Delta));
        // The bank follows the cosine because the course follows the sine: it is greatest where
        // the course changes fastest, and zero where the turn reverses.
        Object.SetPose(here with { Y = height }, Space.Euler(0f, course, -30f * MathF.Cos((float)Clock.Time * 0.35f)));
    }
}
