using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game.Maps;

namespace Saltwing.Game.Tests.Looks;

public sealed class LandTests
{
    [Fact]
    public void ShipsFindOpenSeaAmongTheIslands()
    {
        TerrainSurface land = LandShaper.Shape(Lands.Islands);
        for (float x = -9200; x <= 1400; x += 100)
        {
            for (float z = 1100; z <= 5700; z += 100)
                Assert.True(land.HeightAt(x, z) < -3f, $"land at {x}, {z}");
        }
    }

    /// <summary>Routes that missions fly without checking the height of the ground.</summary>
    [Theory]
    [InlineData(-7280, 500, 3587, -2020, 300, 3805)]
    [InlineData(-2020, 300, 3805, 2020, 1500, 3805)]
    [InlineData(2020, 1500, 3805, 2020, 500, -3805)]
    [InlineData(2020, 500, -3805, 2020, 700, 805)]
    public void NothingStandsInTheCouriersWay(float x, float y, float z, float toX, float toY, float toZ)
    {
        TerrainSurface land = LandShaper.Shape(Lands.Islands);
        Vector3 from = new(x, y, z), to = new(toX, toY, toZ);
        for (float t = 0f; t <= 1f; t += 0.01f)
        {
            Vector3 place = Vector3.Lerp(from, to, t);
            Assert.True(place.Y > land.HeightAt(place.X, place.Z) + 60f, $"{place}");
        }
    }

    [Fact]
    public void EveryLandHasLevelFieldsAndFreeAirWherePlanesArrive()
    {
        foreach (LandPlan plan in BattleMaps.All.Values.Select(m => m.Land).Distinct())
        {
            TerrainSurface land = LandShaper.Shape(plan);
            Assert.True(land.HeightAt(0, -5000) < 700f, plan.Name);
            foreach (Field field in plan.Fields)
            {
                Assert.Equal(field.Height, land.HeightAt(field.X, field.Z), 1);
                Assert.Equal(field.Height, land.HeightAt(field.X + field.Radius * 0.6f, field.Z), 1);
            }
        }
    }

    /// <summary>Land or shallow water at the edge of the map would end there in a straight line, which the player sees from high up.</summary>
    [Fact]
    public void LandsByTheSeaEndBeforeTheMapDoes()
    {
        foreach (LandPlan plan in BattleMaps.All.Values.Select(m => m.Land).Distinct().Where(static plan => plan.Sea))
        {
            TerrainSurface land = LandShaper.Shape(plan);
            for (float along = -LandPlan.Half; along <= LandPlan.Half; along += 50f)
            {
                foreach (var (x, z) in ((float, float)[])[(along, LandPlan.Half), (along, -LandPlan.Half), (LandPlan.Half, along), (-LandPlan.Half, along)])
                    Assert.True(land.HeightAt(x, z) < -40f, $"{plan.Name} reaches the edge at {x}, {z}");
            }
        }
    }

    /// <summary>A coast that runs along the edge of the map needs bays and capes. A straight one looks like the edge itself.</summary>
    [Fact]
    public void NoCoastFollowsTheEdgeOfTheMapInAStraightLine()
    {
        const float Step = 50f, Bay = 40f;
        const int Stretch = 40;
        foreach (LandPlan plan in BattleMaps.All.Values.Select(m => m.Land).Distinct().Where(static plan => plan.Sea))
        {
            TerrainSurface land = LandShaper.Shape(plan);
            for (int side = 0; side < 4; side++)
            {
                float[] coast = [.. Enumerable.Range(0, (int)(2f * LandPlan.Half / Step)).Select(i => Coast(land, side, i * Step - LandPlan.Half))];
                for (int i = 0; i + Stretch <= coast.Length; i++)
                {
                    float[] part = coast[i..(i + Stretch)];
                    bool open = part.Max() >= LandPlan.Rim;
                    Assert.True(open || part.Max() - part.Min() > Bay, $"{plan.Name}, side {side}: a straight coast at {i * Step - LandPlan.Half}");
                }
            }
        }

        // distance from the edge of the map to the first land
        static float Coast(TerrainSurface land, int side, float along)
        {
            const float Fine = 10f;
            float inland = 0f;
            for (; inland < LandPlan.Rim; inland += Fine)
            {
                float across = side < 2 ? inland - LandPlan.Half : LandPlan.Half - inland;
                if ((side % 2 == 0 ? land.HeightAt(across, along) : land.HeightAt(along, across)) > Ground.WaterLine)
                    break;
            }
            return inland;
        }
    }

    /// <summary>Ground below the height of a shore is not drawn. In a desert, the player would see the sky through it.</summary>
    [Fact]
    public void TheDesertHasNoHoles()
    {
        TerrainSurface land = LandShaper.Shape(Lands.Gobi);
        for (float x = -LandPlan.Half; x <= LandPlan.Half; x += 10f)
        {
            for (float z = -LandPlan.Half; z <= LandPlan.Half; z += 10f)
                Assert.True(land.HeightAt(x, z) >= Lands.Gobi.Lowest, $"hole at {x}, {z}");
        }
    }
}
