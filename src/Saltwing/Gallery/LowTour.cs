using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Game.Effects;
using Saltwing.Game.Maps;
using Saltwing.Game.Models;

namespace Saltwing.Gallery;

/// <summary>Close above the ground of a battle map, from behind a plane: "low-Map_Coast".</summary>
sealed class LowTour : Component
{
    const string Prefix = "low-";

    const float Speed = 130f, Height = 28f, Look = 420f, Climb = 1.1f, Bend = 0.0011f;

    static readonly Vector3 behind = new(0f, 5.5f, -21f);

    float course, height = Height;

    public static string Names => string.Join(", ", BattleMaps.All.Keys.Select(static name => Prefix + name));

    public static bool Open(string name)
    {
        if (!name.StartsWith(Prefix, StringComparison.Ordinal) || !BattleMaps.All.TryGetValue(name[Prefix.Length..], out BattleMap? map))
            return false;
        _ = new GameSession(World.Current);
        TerrainScenes.Place(map);
        SceneObject plane = PlaneModels.Get("kestrel").Place();
        plane.Find(PlaneParts.Wheels)!.Active = false;
        plane.Position = new Vector3(-600f, 0f, -4600f);
        plane.Add<LowFlight>();
        plane.Add<LowTour>();
        return true;
    }

    Camera eye = null!;

    protected override void OnStarted() => eye = new SceneObject("Camera").Add(new Camera());

    protected override void OnUpdate()
    {
        course = 18f * MathF.Sin((float)Clock.Time * 0.35f);
        Quaternion turn = Space.Euler(0f, course, 0f);
        Vector3 way = Space.Rotate(turn, Vector3.UnitZ), here = Object.Position + way * (Speed * Clock.Delta);
        float highest = 0f;
        for (float ahead = 0f; ahead < Look; ahead += 30f)
            highest = MathF.Max(highest, Ground.HeightAt(here.X + way.X * ahead, here.Z + way.Z * ahead) - ahead * 0.25f);
        float wanted = highest + Height;
        height = Clock.Time < 0.1 ? wanted : height + (wanted - height) * (1f - MathF.Exp(-Climb * Clock.Delta));
        here.Y = height;
        Object.SetPose(here, Space.Euler(0f, course, -30f * MathF.Cos((float)Clock.Time * 0.35f)));
        eye.Object.SetPose(here + Space.Rotate(turn, behind), Space.Euler(4f, course, 0f));
    }
}
