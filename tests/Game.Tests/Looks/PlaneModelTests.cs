/*
 * Plane models are built from the fleet's plans and checked for what the game relies on: named
 * parts, their places and the number of triangles. A second test asks for a name without a plan
 * and reads the log.
 */
using Saltwing.Engine;
using Saltwing.Game.Models;

namespace Saltwing.Game.Tests.Looks;

public sealed class PlaneModelTests
{
    /// <summary>Parts that the game finds by their name on every plane.</summary>
    static readonly string[] everywhere =
    [
        PlaneParts.Nose, PlaneParts.Muzzle, PlaneParts.MissileLeft, PlaneParts.MissileRight, PlaneParts.ChainMissile, PlaneParts.HitPoint,
        PlaneParts.WingTipLeft,
        PlaneParts.WingTipRight, PlaneParts.Wheels, PlaneParts.Special(1, 'A'), PlaneParts.Special(1, 'B'), PlaneParts.Special(2, 'A'),
        PlaneParts.Special(2, 'B'),
    ];

    [Fact]
    public void EveryPlaneHasItsNamedPartsAndIsCheapFarAway()
    {
        using var world = new World(new WorldOptions { AssetFolder = Path.GetTempPath() });
        foreach (string name in Fleet.Plans.Keys)
        {
            Model model = PlaneModels.Get(name);
            SceneObject plane = model.Place();
            Assert.All(everywhere, part => Assert.True(plane.Find(part).Exists(), $"{name} has no {part}"));
            // Left is negative X and forward is positive Z, so swapped or mirrored parts fail
            // here.
            Assert.True(plane.Find(PlaneParts.WingTipLeft)!.Position.X < -3f, name);
            Assert.True(plane.Find(PlaneParts.Muzzle)!.Position.Z > 0f, name);
            // The two ranges don't overlap: the far mesh has at most 1500 triangles and the near
            // one at least 4000.
            Assert.InRange(model.FarMesh!.Triangles, 300, 1500);
            Assert.InRange(model.Mesh!.Triangles, 4000, 14000);
        }
    }

    [Fact]
    public void AnUnknownPlaneIsNamedAndStillSeen()
    {
        var log = new List<string>();
        using IDisposable capture = Log.Capture((_, line) => log.Add(line));
        Assert.NotNull(PlaneModels.Get("paper dart").Mesh);
        // Single also fails when the same problem is logged twice.
        Assert.Contains("paper dart", Assert.Single(log));
    }
}
