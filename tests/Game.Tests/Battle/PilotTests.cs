/*
 * Checks how computer pilots lean, judge their position, find their neighbours and fly. The
 * calculations of PlaneAIAPI are called directly, and those that need scene objects get a bare
 * World. The search for neighbours is compared with plain distances over many random placements.
 * The flying tests run a BattleStage and measure the path of a real plane, some of them after each
 * frame.
 */
namespace Saltwing.Game.Tests;

public sealed class PilotTests
{
    /// <summary>
    /// The bank has the opposite sign of the turn. A turn of 9 degrees leaves the plane level, one
    /// just above 10 already leans it by 31, and 90 degrees give 45.
    /// </summary>
    [Theory]
    [InlineData(9f, 0f)]
    [InlineData(10.01f, -31f)]
    [InlineData(20f, -41.5f)]
    [InlineData(90f, -45f)]
    [InlineData(-20f, 41.5f)]
    public void PlanesLeanIntoTheirTurns(float turn, float bank) =>
        Assert.Equal(bank, PlaneAIAPI.BankAngle(Quaternion.Identity, Space.Euler(0f, turn, 0f)), 0.1f);

    /// <summary>
    /// The results fit eight sectors of 45 degrees, counted from the target's nose. A bearing of
    /// -100 is the same as 260 and lies in the sixth, from 225 to 270.
    /// </summary>
    [Theory]
    [InlineData(0f, 1)]
    [InlineData(60f, 2)]
    [InlineData(100f, 3)]
    [InlineData(170f, 4)]
    [InlineData(190f, 5)]
    [InlineData(-100f, 6)]
    [InlineData(-60f, 7)]
    [InlineData(-10f, 8)]
    public void SectorsRunAroundTheTarget(float bearing, int sector)
    {
        using var world = new World(new WorldOptions { AssetFolder = Path.GetTempPath() });
        var target = new SceneObject("target") { EulerAngles = new Vector3(0f, 30f, 0f) };
        // The target is turned by 30 degrees, so the bearing is relative to its heading and not to
        // the world. The extra 0.01 keeps a bearing of 0 off the border between the last sector
        // and the first.
        var plane = new SceneObject("plane") { Position = Space.Rotate(Space.Euler(0f, 30.01f + bearing, 0f), new Vector3(0f, 200f, 500f)) };
        Assert.Equal(sector, PlaneAIAPI.TargetSector(target, plane));
    }

    [Fact]
    public void WhoLooksAroundMissesNobodyNear()
    {
        using var world = new World(new WorldOptions { AssetFolder = Path.GetTempPath() });
        var units = new UnitList();
        for (int step = 0; step < 40; step++)
        {
            // add more and more units, then remove some within the same frame
            units.Add(new SceneObject("unit").Add<UnitWrap>());
            foreach (UnitWrap unit in units)
                unit.Object.Position = new Vector3(world.Chance.Range(-900f, 900f), world.Chance.Range(0f, 900f), world.Chance.Range(-900f, 900f));
            world.Step(0.02f);
            LookAround(world, units);
            if (step % 3 == 0)
                units.RemoveAt(0);
            // The clock has not moved since the last look, so the search must notice by itself
            // that the list is shorter.
            LookAround(world, units);
        }

        static void LookAround(World world, UnitList units)
        {
            float distance = world.Chance.Range(100f, 1500f);
            units.KnowPlaces(world.Clock);
            var seen = new List<int>();
            // Before gives the next lower index that may be near, and a negative number ends the
            // walk. Callers can go through the list backwards this way.
            for (int i = units.Before(units.Count, Vector3.Zero, distance * distance); i >= 0; i = units.Before(i, Vector3.Zero, distance * distance))
                seen.Add(i);
            Assert.Equal(seen.OrderDescending(), seen);
            Assert.All(Enumerable.Range(0, units.Count).Where(i => units[i].Object.Position.Length() < distance), i => Assert.Contains(i, seen));
            // The search may include units up to 11 too far away, but the check above allows it to
            // miss none that is near.
            Assert.All(seen, i => Assert.InRange(units[i].Object.Position.Length(), 0f, distance + 11f));
        }
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(135f)]
    [InlineData(180f)]
    public void LowPlanesPullUpWithoutATwist(float heading)
    {
        using var battle = new BattleStage();
        SceneObject plane = battle.AddPlane(3, Camps.Red, new Vector3(0f, 450f, 4500f), heading).Object;
        battle.Run(1.5f);
        // A Forward.Y of 0.35 is a climb of about 20 degrees, reached within 1.5 seconds and
        // without leaving the heading by more than 1 degree.
        Assert.InRange(plane.Forward.Y, 0.35f, 1f);
        Assert.Equal(0f, Smooth.DeltaAngle(heading, plane.EulerAngles.Y), 1f);
    }

    [Theory]
    [InlineData(SPlaneAIMT.nlc, -1f)]
    [InlineData(SPlaneAIMT.nrc, 1f)]
    public void SomeMovesCircleRoundTheTarget(SPlaneAIMT move, float side)
    {
        using var battle = new BattleStage();
        battle.AddStill(3, Camps.Blue, new Vector3(0f, 1500f, 1500f));
        // The plane starts 800 from the target and flies across the line to it, in the opposite
        // direction for the other move.
        SceneObject plane = battle.AddPlane(3, Camps.Red, new Vector3(0f, 1500f, 700f), -90f * side).Object;
        battle.Run(0.1f);
        PlaneAITempData pilot = plane.Get<PlaneAICtrl>()!.data;
        pilot.searchLeftTime = pilot.Now;
        pilot.machine.ChangeState(pilot, pilot.machine.GetMoveState(move));
        float turned = 0f, before = plane.EulerAngles.Y;
        battle.Run(7.5f, () =>
        {
            // Small turns are summed frame by frame, because the difference between first and last
            // heading would wrap at 180 degrees.
            turned += Smooth.DeltaAngle(before, plane.EulerAngles.Y);
            before = plane.EulerAngles.Y;
            Assert.InRange(PlaneAIAPI.TargetDistance(pilot), 400f, 900f);
            return true;
        });
        Assert.InRange(turned * side, 90f, 200f);
    }

    [Fact]
    public void AGuardStaysWithWhatItGuards()
    {
        using var battle = new BattleStage();
        var convoy = new SceneObject("convoy") { Position = new Vector3(4000f, 0f, 3000f) };
        SceneObject guard = battle.AddPlane(3, Camps.Red, new Vector3(4000f, 1100f, 3000f)).Object;
        guard.Get<PlaneAICtrl>()!.SetRangeToTarget(convoy, new Vector3(900f, 700f, 0f), 1000f);
        float farthest = 0f, turned = 0f;
        Quaternion before = guard.Rotation;
        battle.Run(120f, () =>
        {
            farthest = MathF.Max(farthest, Vector3.Distance(guard.Position, convoy.Position));
            turned += Space.Angle(before, guard.Rotation);
            before = guard.Rotation;
            return true;
        });
        // The guard starts 1100 above the convoy, so it must fly at least a little farther away,
        // but never beyond 3200.
        Assert.InRange(farthest, 1200f, 3200f);
        Assert.True(turned > 360f);
    }
}
