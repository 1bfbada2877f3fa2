namespace Saltwing.Battle.Tests;

/// <summary>Forts and lighthouses stand and are solid during the whole mission, not only while they are to be taken or destroyed.</summary>
public sealed class LandmarkTests
{
    /// <summary>The fort of mission 6 and the wells of mission 7 are taken in the last wave, but everybody speaks of them from the beginning.</summary>
    [Theory]
    [InlineData(6, 0f, 0f)]
    [InlineData(7, -3277f, -3135f)]
    public void AStrongholdStandsBeforeItIsTaken(int mission, float x, float z)
    {
        using Skirmish field = Skirmish.OfMission(mission);
        field.Begin();
        field.Run(3f);
        Assert.InRange(HeightAbove(field, x, z), 10f, 50f);
    }

    /// <summary>When Control says that the lights are off, the lighthouses are dark, but they still stand.</summary>
    [Fact]
    public void ALighthouseStandsWhenItsLightIsOff()
    {
        const int Loud = 11102;
        const float X = 4500f, Z = -7600f;
        using Skirmish field = Skirmish.OfMission(11);
        var lights = new List<LightHouseCheck>();
        FightMgr.Inst!.Listen<LightLit>(lit => lights.Add(lit.Light));
        field.Begin();
        field.Run(3f);
        Assert.All(lights, static light => Assert.True(light.Exists()));
        field.Run(60f, () =>
        {
            Messenger.BroadcastEvent(Constant.ARRIVAL_REACHED);
            return field.Wave != Loud;
        });
        field.Run(1f);
        Assert.Equal((Loud, 7), (field.Wave, lights.Count));
        Assert.All(lights, static light => Assert.False(light.Exists()));
        Assert.InRange(HeightAbove(field, X, Z), 10f, 50f);
    }

    /// <summary>The player cannot fly through a fort that is not to be taken yet, or that he has taken in an earlier mission.</summary>
    [Theory]
    [InlineData(6)]
    [InlineData(14)]
    public void AStrongholdIsSolidWhenItIsNotToBeTaken(int mission)
    {
        const float X = 2000f, Z = 2200f, Low = 12f, Away = 200f;
        using Skirmish field = Skirmish.OfMission(mission);
        field.Begin();
        field.Run(3f);
        MyPlaneBehaviour plane = field.Player!;
        plane.unitManager.Jump(new(X, Ground.HeightAt(X, Z) + Low, Z - Away), Quaternion.Identity);
        field.Run(5f, () => plane.Exists());
        Assert.Equal((false, DamageSource.Unknown), (plane.Exists(), plane.LastDamage));
    }

    /// <summary>Rounds and missiles of the player hit a fort that is not to be taken yet, although they cannot damage it.</summary>
    [Fact]
    public void AStrongholdStopsShotsBeforeItIsTaken()
    {
        const float X = 2000f, Z = 2200f, High = 60f, Away = 700f, Wall = 8f;
        using Skirmish field = Skirmish.OfMission(6);
        field.Begin();
        field.Run(3f);
        var hits = new HashSet<string>();
        FightMgr.Inst!.Listen<Burst>(burst => hits.Add(burst.Kind));
        var fort = new Vector3(X, Ground.HeightAt(X, Z), Z);
        Vector3 here = fort + new Vector3(0f, High, -Away);
        field.Player!.unitManager.Jump(here, Space.Look(fort + Vector3.UnitY * Wall - here));
        Skirmish.Order(static orders => orders with { Cannon = true, Missiles = orders.Missiles + 1 });
        field.Run(2.4f, () => hits.Count < 2);
        Assert.Equal([FightConst.POOL_CANNON_EXPLOSION, FightConst.POOL_MIS_EXPLOSION_LONG], hits.Order());
    }

    /// <summary>Metres from the ground to the top of the building at this place.</summary>
    static float HeightAbove(Skirmish field, float x, float z)
    {
        Assert.True(field.World.Collision.Ray(new(x, 500f, z), -Vector3.UnitY, 500f, Layers.FlightProbe, out Hit top));
        return top.Point.Y - Ground.HeightAt(x, z);
    }
}
