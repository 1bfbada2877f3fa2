using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Tables;

namespace Saltwing.Measurements;

/// <summary>
/// Time of a step in the largest battle that a mission can have, over real land and with every kind of unit. All units decide, fly, fire and are hit. Most of
/// the time is access to memory, because a thousand objects move, each in another place of the memory.
/// </summary>
public sealed class FullBattle : Measurement
{
    const int Planes = 60, Missiles = 200, Rounds = 300;
    public const int Steps = 1000;
    const float Frame = 0.02f;
    const int Pause = 25;

    /// <summary>Number of steps after which the plain loop has its turn.</summary>
    const int Turn = 10;

    static readonly List<SpecialWeaponBehaviourBase> specials = [];

    public override string Name => "full battle";
    public override string Unit => "k turns a step";
    public override double Limit => 265;

    public override double Run() => Measure().Turns;

    /// <summary>Processor time of one step, the same in thousands of turns of a plain loop, and bytes allocated by all steps together.</summary>
    /// <param name="crowd">multiplies planes, missiles and rounds</param>
    public static (double Milliseconds, double Turns, long Bytes) Measure(bool watched = false, int crowd = 1, int steps = Steps)
    {
        using var world = new World(new WorldOptions { Repeatable = true, Seed = 5 });
        world.View.Watched = watched;
        using var session = new GameSession(world);
        specials.Clear();
        List<UnitWrap> planes = Begin(world, crowd);
        Surround();
        Salvo(world, planes, crowd);
        // until each drone has been lost once, because the line in the log stays in memory
        for (int i = 0; i < steps * 5; i++)
            Step(world, planes, crowd);
        GC.Collect();
        double time = 0, plain = 0;
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < steps; i++)
        {
            double start = Cpu.Milliseconds;
            Step(world, planes, crowd);
            time += Cpu.Milliseconds - start;
            if (i % Turn == 0)
                plain += PlainLoop.Thousand() * Turn;
        }
        long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        return (time / steps, time / plain, bytes);
    }

    static List<UnitWrap> Begin(World world, int crowd)
    {
        FighterScene.Furnish();
        new SceneObject("Fight").Add(new FightMgr { Enabled = false, isReady = true });
        TerrainFlyRange.ResetFlyRange();
        TerrainManager.Instance.CreateTerrain(TerrainNames.Map_Islandday);
        while (!TerrainManager.Instance.IsTerrainLoaded)
            world.Step(Frame);
        var planes = new List<UnitWrap>();
        AddPlayer();
        for (int i = 0; i < Planes * crowd; i++)
        {
            bool red = i % 2 == 0;
            UnitWrap plane = UnitsCreator.CreateUnit(new UnitCreateInfo
            {
                grade = 1 + i % 6,
                camp = red ? Camps.Red : Camps.Blue,
                position = new Vector3(i % Planes * 150f - 4500f, 1500f + i / Planes * 100f, red ? 1500f : -1500f),
                rotation = Space.Euler(0f, red ? 180f : 0f, 0f),
            })!.Get<UnitWrap>()!;
            // no plane can be destroyed, so that the battle stays full
            plane.unitAction.SetLockHp(1f);
            planes.Add(plane);
        }
        return planes;
    }

    /// <summary>Adds a player's plane that carries every special weapon.</summary>
    static void AddPlayer()
    {
        UnitsCreator.CreateRoomPlane(new PlayerConfigure("1012", new Vector3(0f, 1500f, -3000f), Quaternion.Identity, ""), isLocal: true);
        MyPlaneBehaviour plane = FightUnitsInfo.Instance.Player!.Get<MyPlaneBehaviour>()!;
        foreach (Configs.SpecialWeaponData row in SpecialWeaponMgr.Instance.tableData.mDataMap.Values)
            specials.Add(SpecialWeapons.Mount(plane, row.id, 1)!);
    }

    /// <summary>Adds a unit of every other kind on each side: guns, ships, boats and unmanned planes.</summary>
    static void Surround()
    {
        int place = 0;
        string drone = SpecialUAVMgr.Instance.tableData.mDataMap.Keys.First();
        foreach (UnitKind kind in UnitFactoryMgr.Ordered.Where(static kind =>
            kind.Kind is not (UnitSpecificType.Planes or UnitSpecificType.RobotPlanes or UnitSpecificType.LaunchPad or UnitSpecificType.StrongholdPvp)))
        {
            for (int grade = 1; grade < 40; grade++)
            {
                if (kind.Row is { } row && row(grade) is null)
                    continue;
                for (Camps camp = Camps.Blue; camp <= Camps.Red; camp++)
                {
                    var order = new UnitCreateInfo
                    {
                        specificType = kind.Kind, grade = grade, code = drone, camp = camp,
                        position = new Vector3(place++ * 260f - 4600f, 900f, camp == Camps.Red ? 2600f : -2600f),
                    };
                    if (UnitsCreator.CreateUnit(order)?.Get<UnitWrap>() is not { unitAction: { } unit })
                        continue;
                    unit.SetLockHp(1f);
                    // units that burn after many hits burn from the beginning
                    unit.unitProperty.Hp = 1f;
                }
                break;
            }
        }
    }

    /// <summary>Launches and explodes twice as much as later, all at once, so that everything that the battle needs exists afterwards.</summary>
    static void Salvo(World world, List<UnitWrap> planes, int crowd)
    {
        BurstMgr bursts = BurstMgr.Instance;
        Vector3 place = Vector3.Zero, island = Island();
        PoolTable pools = ObjectPoolMgr.Instance.Pools;
        pools[FightConst.POOL_ARTILLERY_SHELL].Prewarm(Rounds * crowd);
        pools[FightConst.POOL_FAKE_BULLET].Prewarm(WeaponComArgsMgr.Instance.GetFakeBulletLimit());
        for (int i = 0; i < 2 * Missiles * crowd; i++)
        {
            Any(world, planes).Missile();
            bursts.M_E_Long(place);
            bursts.M_E_Short(planes[0].Object);
            bursts.M_E_Range(place);
            bursts.M_TerrainExplosion(place);
            bursts.M_TerrainExplosion(island);
            bursts.M_WaterExplosion(place);
        }
        for (int i = 0; i < 2 * Rounds * crowd; i++)
        {
            Any(world, planes).Cannon();
            bursts.C_Explosion(place, Quaternion.Identity);
            bursts.C_TerrainExplosion(place);
            bursts.C_WaterExplosion(place);
            bursts.ArtilleryShellExplosion(place, Quaternion.Identity);
            bursts.ArtilleryShellToSkyExplosion(place);
        }
    }

    static Vector3 Island()
    {
        for (float x = -5000f; x < 5000f; x += 50f)
        {
            if (Ground.HeightAt(x, x) is var height && height > Ground.WaterLine + 1f)
                return new Vector3(x, height, x);
        }
        throw new InvalidOperationException("this battle has no land");
    }

    static void Step(World world, List<UnitWrap> planes, int crowd)
    {
        PoolTable pools = ObjectPoolMgr.Instance.Pools;
        for (int missing = Missiles * crowd - pools[FightConst.POOL_MISSILE].CountInUse; missing > 0; missing--)
            Any(world, planes).Missile();
        for (int missing = Rounds * crowd - pools[FightConst.POOL_BULLET].CountInUse; missing > 0; missing--)
            Any(world, planes).Cannon();
        Player(world);
        world.Step(Frame);
    }

    /// <summary>Fires every special weapon that is ready. The plane cannot be damaged and stays in place.</summary>
    static void Player(World world)
    {
        MyPlaneBehaviour plane = specials[0].Mount.Plane;
        plane.planeProperty.Hp = plane.planeProperty.MaxHp;
        plane.Object.Position = new Vector3(0f, 1500f, -3000f);
        if (world.Clock.Frame % Pause != 0)
            return;
        foreach (SpecialWeaponBehaviourBase special in specials)
        {
            if (special is not HoverBehaviour && special.Magazine.Ready == special.Magazine.Capacity)
                special.DoAction();
        }
    }

    static PlaneBehaviour Any(World world, List<UnitWrap> planes) =>
        (PlaneBehaviour)planes[world.Chance.Range(0, planes.Count)].unitAction;
}

/// <summary>The same with a picture, which adds smoke, fire and sparks. Most of them are only calculated when they are drawn.</summary>
public sealed class WatchedBattle : Measurement
{
    public override string Name => "full battle, watched";
    public override string Unit => "ms a step";
    public override double Limit => 0.4;
    public override int Runs => 3;

    public override double Run() => FullBattle.Measure(watched: true).Milliseconds;
}

/// <summary>How much longer a step takes with eight times as many units. Units that check all others would make large battles slow.</summary>
public sealed class CrowdedBattle : Measurement
{
    const int Crowd = 8, Steps = 200, Rounds = 4;

    public override string Name => "480 planes against 60";
    public override string Unit => "times";
    public override double Limit => 12;
    public override int Runs => 1;

    /// <summary>Measures both sizes in turn, because other programs slow down the large battle more.</summary>
    public override double Run()
    {
        double crowded = double.PositiveInfinity, usual = double.PositiveInfinity;
        for (int i = 0; i < Rounds; i++)
        {
            crowded = Math.Min(crowded, FullBattle.Measure(crowd: Crowd, steps: Steps).Milliseconds);
            usual = Math.Min(usual, FullBattle.Measure(steps: Steps).Milliseconds);
        }
        return crowded / usual;
    }
}
