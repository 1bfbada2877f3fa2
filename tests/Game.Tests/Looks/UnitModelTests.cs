/*
 * Models of ships, buildings, rockets, mines and oxen are checked by their geometry, without
 * drawing them. The first tests read the meshes directly, and take their cases from the ship plans
 * and building names, so that a new plan is tested without a change here. The later ones create
 * units in a battle stage and measure where their meshes are in the world.
 */
using Saltwing.Engine;
using Saltwing.Game.Models;

namespace Saltwing.Game.Tests.Looks;

public sealed class UnitModelTests
{
    public static TheoryData<string> Names => [.. ShipPlans.All.Keys, "submarine", "boat", .. Buildings.Names];

    /// <summary>A dozen of them can be in one picture, even on machines without a graphics card.</summary>
    [Theory]
    [MemberData(nameof(Names))]
    public void LargeThingsAreCheapFarAway(string name)
    {
        // A name that is neither special nor a ship plan is taken for a building.
        Model model = name switch
        {
            "submarine" => Ships.Submarine,
            "boat" => FlyingBoat.Whole,
            _ => ShipPlans.All.ContainsKey(name) ? Ships.Get(name) : Buildings.Get(name),
        };
        Assert.InRange(model.Mesh!.Triangles, 50, 11000);
        // Up to 900 triangles a model needs no far mesh, so it may be null there. Above that, a
        // mesh of 1000 needs a far one with fewer than 600.
        Assert.True(model.Mesh.Triangles <= 900
            || model.FarMesh!.Triangles < model.Mesh.Triangles * 0.6f, $"{model.FarMesh?.Triangles} of {model.Mesh.Triangles}");
    }

    public static TheoryData<string> ShipNames => [.. ShipPlans.All.Keys];

    /// <summary>Masts and their stays are tall and thin. Each of them stands on something wider. Funnels and deckhouses stand there with their whole foot.</summary>
    [Theory]
    [MemberData(nameof(ShipNames))]
    public void MastsOfShipsStandOnSomething(string name)
    {
        const float Gap = 1.2f, Tall = 5f, Thin = 4f, Broad = 11f;
        Mesh ship = Ships.Get(name).Mesh!;
        // faces with common corners belong to one part
        var parts = new List<HashSet<Vector3>>();
        foreach (Vector3[] face in ship.Indices.Select(corner => ship.Vertices[corner].Position).Chunk(3))
        {
            // A face can touch several parts found so far. They are all taken out and put back as
            // one together with the face, so no two parts ever share a corner. Corners must match
            // exactly to count as common.
            List<HashSet<Vector3>> joined = parts.FindAll(part => face.Any(part.Contains));
            parts.RemoveAll(joined.Contains);
            parts.Add([.. face, .. joined.SelectMany(static part => part)]);
        }
        static Slice Around(IEnumerable<Vector3> corners) => new(corners.Aggregate(Vector3.Min), corners.Aggregate(Vector3.Max));
        // Thin means narrow in both directions: a wall 1 wide and 10 long isn't thin.
        static bool IsThin(IEnumerable<Vector3> part) => Around(part) is var box && box.High - box.Low is { X: < Thin, Z: < Thin };
        List<HashSet<Vector3>> posts = parts.FindAll(static part => IsThin(part) && part.Max(static at => at.Y) - part.Min(static at => at.Y) > Tall);
        HashSet<Vector3> wide = [.. parts.Where(static part => !IsThin(part)).SelectMany(static part => part)];
        // Each face gets a box of its own, because one box around a whole hull would also contain
        // the empty air above a low deck. The first corner is enough to choose a face, as all
        // three are in the same part.
        List<Slice> walls = [.. ship.Indices.Select(corner => ship.Vertices[corner].Position).Chunk(3).Where(face => wide.Contains(face[0])).Select(Around)];
        Assert.NotEmpty(posts);
        Assert.All(posts, post =>
        {
            Vector3 foot = post.MinBy(static corner => corner.Y);
            // Clamping the foot to the box gives the point of the box nearest to it. The distance
            // is 0 when the foot is inside.
            Assert.Contains(walls, wall => Vector3.Distance(Vector3.Clamp(foot, wall.Low, wall.High), foot) < Gap);
        });
        // These are the funnels and deckhouses: taller than 5, under 11 in both directions, but at
        // least 4 in one of them.
        foreach (HashSet<Vector3> funnel in parts.Where(part => !IsThin(part) && Around(part) is var box && box.High - box.Low is { X: < Broad, Y: > Tall, Z: < Broad }))
        {
            float bottom = funnel.Min(static corner => corner.Y);
            List<Slice> others = [.. parts.Where(part => part != funnel).Select(Around)];
            // Every corner at the bottom is checked, not only the lowest one, so a funnel that
            // hangs over an edge fails.
            Assert.All(funnel.Where(corner => corner.Y < bottom + 0.1f), foot =>
                Assert.Contains(others, part => Vector3.Distance(Vector3.Clamp(foot, part.Low, part.High), foot) < Gap));
        }
    }

    /// <summary>Planes fire rockets, too. Their model has the same name, but it is another one.</summary>
    [Fact]
    public void ARocketOnItsStandIsLargerThanThoseOfPlanes()
    {
        using var battle = new BattleStage();
        Model ofPlanes = Missiles.Rocket;
        SceneObject rocket = UnitsCreator.CreateUnit(new UnitCreateInfo { specificType = UnitSpecificType.Missile, grade = 22 })!;
        // The ranges keep the rocket on its stand at least five times as large as that of a plane.
        Assert.InRange(ofPlanes.Mesh!.Radius, 0.5f, 2f);
        Assert.InRange(rocket.GetBelow<MeshRenderer>()!.Mesh!.Radius, 10f, 40f);
        // flames burn backwards, here towards the ground
        Assert.Equal(1f, rocket.FindDeep(Missiles.Tail)!.Forward.Y, 3);
    }

    /// <summary>Mines appear in the middle of the open sea, where a player may be looking.</summary>
    [Fact]
    public void MinesComeUpFromBelowTheWater()
    {
        const float Highest = 9f;
        using var battle = new BattleStage();
        SceneObject field = UnitsCreator.CreateUnit(new UnitCreateInfo { specificType = UnitSpecificType.LandMine, grade = 3, camp = Camps.Red })!;
        // Depth is counted downwards from the field, so it is positive below. The function
        // measures anew at each call, which lets the same check run before and after the rise.
        float[] Depths() => [.. field.Children.Where(static part => part.Name == LandmineUnitAction.Mine)
            .Select(mine => field.Position.Y - mine.GetBelow<MeshRenderer>()!.Object.Position.Y)];
        Assert.All(Depths(), static depth => Assert.True(depth > Highest));
        battle.Run(4f);
        Assert.All(Depths(), static depth => Assert.Equal(0f, depth, 3));
    }

    /// <summary>The film at the end of mission 5 shows them from nearby, on a slope.</summary>
    [Fact]
    public void TheOxenBeforeTheShipStandOnTheGround()
    {
        const int TheShip = 5026;
        const float Apart = 7f;
        using var battle = new BattleStage(terrain: TerrainNames.Map_Gobi);
        Configs.MapStroyCombatData row = MapStroyCombatMgr.Instance.GetById(TheShip);
        var order = new UnitCreateInfo { position = new(row.posX[0], row.posY[0], row.posZ[0]), rotation = Space.Euler(0f, row.rotY[0], 0f) };
        SceneObject oxen = FightUnitsInfo.Instance.CreateOnDate(order, row)!.FindDeep("Oxen")!;
        // Vertices are grouped by their local Z, but the groups hold world positions. With rows 7
        // apart, a local Z of 10 belongs to row 1 and one of 11 to row 2.
        var rows = oxen.Get<MeshRenderer>()!.Mesh!.Vertices.Select(static vertex => vertex.Position)
            .GroupBy(static place => (int)MathF.Round(place.Z / Apart), oxen.ToWorld);
        Assert.All(rows, static abreast =>
        {
            float[] heights = [.. abreast.Select(static place => place.Y - Ground.HeightAt(place.X, place.Z))];
            // Each row is measured by itself, since on a slope one row could float while another
            // is buried. Its lowest point may be up to 1.3 in the ground, but not above it.
            Assert.InRange(heights.Min(), -1.3f, 0f);
            Assert.InRange(heights.Max(), 1.8f, 3.5f);
        });
    }
}
