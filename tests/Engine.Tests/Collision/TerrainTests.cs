/*
 * Checks lines and chains of points against hilly ground, a sea and ships. The expected results
 * come from the height of the surface, from small steps along the line or from many single line
 * queries. The hills are moved by 300 along x and by 50 in height, and the helpers Over and
 * HeightAt repeat these numbers, so they must change together with the constructor.
 */
using System.Numerics;

namespace Saltwing.Engine.Tests;

public sealed class TerrainTests : IDisposable
{
    /// <summary>
    /// One bit for each layer. The shifts must match the Layer values given to the objects.
    /// </summary>
    const int Ground = 1 << 8, Water = 1 << 4, Ships = 1 << 10;
    const float Size = 2000f;

    readonly World world = new(new WorldOptions { AssetFolder = Path.GetTempPath(), Seed = 11 });
    // 97 cells to a side: the last blocks are not full
    readonly TerrainSurface hills = TerrainSurface.Measure(new Vector2(-Size / 2), Size, 97,
        (x, z) => 120f * MathF.Sin(x / 70f) * MathF.Cos(z / 90f));

    public TerrainTests()
    {
        new SceneObject("hills") { Layer = 8, Position = new Vector3(300, 50, 0) }.Add(new Collider { Terrain = hills });
        new SceneObject("sea") { Layer = 4 }.Add(new Collider { Shape = ColliderShape.Water });
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Draws a place within the square of the hills, which runs from −700 to 1300 along x and from
    /// −1000 to 1000 along z.
    /// </summary>
    Vector3 Over(float height) => new(
        300f + world.Chance.Range(-Size / 2, Size / 2), height, world.Chance.Range(-Size / 2, Size / 2));

    float HeightAt(Vector3 place) => 50f + hills.HeightAt(place.X - 300f, place.Z);

    float OverGround(Vector3 place) => place.Y - HeightAt(place);

    [Fact]
    public void NoLineSlipsThroughTheGround()
    {
        for (int i = 0; i < 100_000; i++)
        {
            // The ground lies between 50 − 120 = −70 and 50 + 120 = 170. A line from 200 to −100
            // therefore has to cross it.
            Vector3 from = Over(200f), to = Over(-100f);
            Assert.True(world.Collision.Line(from, to, Ground, out Hit hit), $"from {from} to {to}");
            Assert.Equal(HeightAt(hit.Point), hit.Point.Y, 0.1f);
        }
    }

    [Fact]
    public void TheFirstCrossingFromAboveIsFound()
    {
        int hits = 0, dips = 0;
        for (int i = 0; i < 2000; i++)
        {
            Vector3 from = Over(world.Chance.Range(-50f, 170f)), to = Over(world.Chance.Range(-50f, 170f));
            // walk along the line in small steps
            float expected = float.PositiveInfinity, length = Vector3.Distance(from, to);
            // Starts as false, so a line that begins under the ground must first come out before a
            // crossing counts.
            bool above = false;
            for (float at = 0f; at <= length; at += 0.5f)
            {
                Vector3 place = Vector3.Lerp(from, to, at / length);
                float over = OverGround(place);
                if (above && over < 0f)
                {
                    expected = at;
                    break;
                }
                above = over > 0f;
            }
            bool met = world.Collision.Line(from, to, Ground, out Hit hit);
            // the line enters and leaves the ground between two steps; it must still enter from above
            if (met && hit.Distance < expected - 3f)
            {
                Vector3 ahead = Space.Normal(to - from) * 0.2f;
                Assert.True(OverGround(hit.Point - ahead) > OverGround(hit.Point + ahead));
                dips++;
                continue;
            }
            Assert.Equal(float.IsFinite(expected), met);
            if (!met)
                continue;
            hits++;
            // The steps see a crossing up to 0.5 late, and the tolerance of 3 leaves room for
            // that.
            Assert.Equal(expected, hit.Distance, 3f);
        }
        Assert.True(hits > 500 && dips < 20, $"{hits} hits, {dips} dips");
    }

    [Fact]
    public void ALongFlightMeetsWhatItsSinglePiecesMeet()
    {
        for (int i = 0; i < 300; i++)
        {
            new SceneObject("ship") { Layer = 10, Position = Over(0f) }
                .Add(new Collider { Size = new Vector3(world.Chance.Range(10f, 60f), 20f, 30f) });
        }
        var points = new Vector3[400];
        var layers = new HashSet<int>();
        for (int flight = 0; flight < 200; flight++)
        {
            Vector3 place = Over(400f), way = Space.Normal(Over(0f) - place) * 6f;
            for (int i = 0; i < points.Length; i++)
            {
                points[i] = place;
                place += way;
                // Bends the flight downwards. After nearly 400 steps the fall per step has grown
                // by about 8.
                way.Y -= 0.02f;
            }
            // Each third flight ignores the ground, so it can reach the sea and the ships below
            // the hills.
            int mask = flight % 3 == 0 ? Water | Ships : Water | Ships | Ground;
            int expected = -1;
            Hit single = default;
            // Stops at the first piece that hits, so single keeps the hit of that piece, or the
            // result of the last miss.
            for (int i = 0; i + 1 < points.Length && expected < 0; i++)
            {
                if (world.Collision.Line(points[i], points[i + 1], mask, out single))
                    expected = i;
            }
            // Chain returns the index of the piece that hits, or −1 if none does.
            Assert.Equal(expected, world.Collision.Chain(points, mask, out Hit hit));
            Assert.Equal(single, hit);
            if (expected >= 0)
                layers.Add(hit.Object.Layer);
        }
        // Sea, ground and ships must each be hit at least once, or a part of the comparison would
        // have gone untested.
        Assert.Equal([4, 8, 10], layers.Order());
    }
}
