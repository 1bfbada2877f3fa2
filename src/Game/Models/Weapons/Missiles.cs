using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Missiles, bombs and everything else that leaves a plane. Their noses look forward, their middle is the origin.</summary>
public static class Missiles
{
    /// <summary>Where the trail hangs.</summary>
    public const string Tail = "Tail";

    /// <summary>What a crate hangs from.</summary>
    public const string Canopy = "Canopy";

    /// <summary>The missile that the picture of this name shows.</summary>
    public static Model Get(string picture) => Kit.Once("missile " + picture, () =>
    {
        if (World.Current.PictureModels.Find("item", picture) is not { } build)
            return Rocket;
        Model drawn = build().Model;
        Vector3 middle = drawn.Mesh!.Centre;
        return new Model("Missile")
        {
            Mesh = drawn.Mesh.Moved(-middle),
            FarMesh = drawn.FarMesh!.Moved(-middle),
            FarDistance = drawn.FarDistance,
            Material = drawn.Material,
            Parts = [Model.Point(Tail, new Vector3(0f, 0f, drawn.Mesh.Low.Z - middle.Z))],
        };
    });

    public static Model Rocket => Kit.Once("rocket", () => Kit.Machine("Rocket", 0.4f, m =>
    {
        PlaneShapes.Missile(m, 0f, 0f, 0.75f, 1.5f, 0.06f, new(0.2f, 0.22f, 0.2f), new(0.42f, 0.46f, 0.40f));
        m.In(Finish.Throat).Disc(new(0, 0, -0.755f), -Vector3.UnitZ, 0.036f, 8);
    }, Model.Point(Tail, new Vector3(0f, 0f, -0.75f))));

    public static Model Torpedo => Kit.Once("torpedo", () => Kit.Machine("Torpedo", 1f, m =>
    {
        m.In(Finish.Plain(0.2f, 0.25f, 0.3f, 0.35f)).Loft(
            [Ring.Round(3f, 0, 0, 0.05f), Ring.Round(2.7f, 0, 0, 0.22f), Ring.Round(2.2f, 0, 0, 0.27f), Ring.Round(-2.2f, 0, 0, 0.27f),
                Ring.Round(-3f, 0, 0, 0.08f)], 14, 14);
        m.In(Finish.Steel).Post(new(0, 0, -3.15f), new(0, 0, -3f), 0.22f, 0.22f, 12);
    }, Model.Point(Tail, new Vector3(0f, 0f, -3f))));

    public static Model ArtilleryShell => Kit.Once("shell", () => Kit.Machine("Shell", 0.4f, m =>
        m.In(Finish.Plain(0.5f, 0.38f, 0.2f, 0.35f)).Loft([Ring.Round(0.6f, 0, 0, 0.01f), Ring.Round(0.1f, 0, 0, 0.13f), Ring.Round(-0.5f, 0, 0, 0.14f),
            Ring.Round(-0.52f, 0, 0, 0.01f)], 6, 10)));

    /// <summary>A crate below a parachute.</summary>
    public static Model Supplies => Kit.Once("supplies", () => Kit.Machine("Supplies", 2f, m =>
    {
        m.In(Finish.Plain(0.52f, 0.42f, 0.28f)).Box(0, 0, 0, 1.1f, 0.9f, 1.1f);
        m.In(Finish.Plain(0.22f, 0.62f, 0.55f));
        m.Box(0, 0, 0, 1.13f, 0.16f, 1.13f);
    }, Kit.Make(Canopy, 2f, m =>
    {
        m.In(Finish.Plain(0.92f, 0.5f, 0.18f, 0.9f)).Dome(0, 7.5f, 0, 3.6f, 2.2f);
        m.In(Finish.Rail);
        foreach (var (x, z) in new[] { (1f, 1f), (-1f, 1f), (1f, -1f), (-1f, -1f) })
            m.Post(new(x, 0.9f, z), new(x * 2.5f, 7.5f, z * 2.5f), 0.03f, 0.03f, 4);
    })));

    public static Model FlashBomb => Kit.Once("flash bomb", () => Kit.Machine("FlashBomb", 0.6f, m =>
    {
        m.In(Finish.Plain(0.75f, 0.77f, 0.8f, 0.3f)).Loft([Ring.Round(0.7f, 0, 0, 0.02f), Ring.Round(0.4f, 0, 0, 0.25f), Ring.Round(-0.5f, 0, 0, 0.22f),
            Ring.Round(-0.8f, 0, 0, 0.05f)], 8, 12);
        m.In(Finish.Lamp(0.5f, 0.9f, 1f)).Post(new(0, 0, -0.05f), new(0, 0, 0.08f), 0.26f, 0.26f, 12);
    }));
}
