using System.Diagnostics;

namespace Saltwing.Battle.Tests;

/// <summary>The rules stand on their own.</summary>
public sealed class UnwatchedTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void OrdersAloneWinADogfight(int seed)
    {
        using var field = new Field(seed);
        field.AddPlayer(new Vector3(0f, 1000f, -5000f));
        field.Run(1f);
        field.AddPlane(1, Camps.Red, new Vector3(-300f, 1200f, -1500f), 180f);
        field.AddPlane(1, Camps.Red, new Vector3(300f, 1200f, -1500f), 180f);
        field.Run(180f, () =>
        {
            field.Fly();
            return field.Player is not null && FightUnitsInfo.inst.EnemyUnitCount > 0;
        });
        Assert.NotNull(field.Player);
        Assert.Equal(0, FightUnitsInfo.inst.EnemyUnitCount);
    }

    /// <summary>Whoever referees or balances battles has to play many of them.</summary>
    [Fact]
    public void ABattleOfSixteenRunsFarFasterThanTime()
    {
        using var field = new Field(3);
        int hits = 0, dead = 0;
        Messenger.AddEventListener<UnitWrap>(Constant.AIApplyDamage, _ => hits++);
        Messenger.AddEventListener<UnitWrap>(FightConst.UNIT_DEAD, _ => dead++);
        for (int i = 0; i < 8; i++)
        {
            field.AddPlane(1 + i % 6, Camps.Red, new Vector3(i * 300f - 1200f, 1200f, 3500f), 180f);
            field.AddPlane(21 + i % 3, Camps.Blue, new Vector3(i * 300f - 1200f, 1200f, -2000f));
        }
        field.Run(10f);
        var watch = Stopwatch.StartNew();
        field.Run(110f);
        double pace = 110 / watch.Elapsed.TotalSeconds;
        Assert.True(hits >= 25 && dead > 0, $"{hits} hits, {dead} dead");
        Assert.True(pace > 30, $"only {pace:0} times as fast as time");
        Console.WriteLine($"{pace:0} times as fast as time; {hits} hits, {dead} dead");
    }

    /// <summary>Whoever changes a plane or a wave can play the whole mission a hundred times before lunch.</summary>
    [Fact]
    public void AMissionIsPlayedFromItsFirstWaveToItsEnd()
    {
        var watch = Stopwatch.StartNew();
        int won = 0, ended = 0;
        float seconds = 0f;
        for (int seed = 1; seed <= 10; seed++)
        {
            using var field = new Field(seed);
            FightUnitsInfo.inst.Pilot = new PlayerConfigure("1012", default, Quaternion.Identity, "");
            FightMgr fight = FightMgr.Inst!;
            fight.Plan = new BattlePlan(10001, GameModes.Map_Ship, 1, TerrainNames.Map_Islandday);
            MissionEnded? end = null;
            fight.Listen<MissionEnded>(told => end = told);
            fight.Object.Add(Missions.Create(fight.Plan.Mode, fight.Plan.Mission)!);
            field.Run(900f, () =>
            {
                field.Fly();
                return end is null;
            });
            (won, ended, seconds) = (won + (end is { Won: true } ? 1 : 0), ended + (end is null ? 0 : 1), seconds + field.Time);
        }
        Console.WriteLine($"{won} of 10 won, {seconds:0} s of battle in {watch.Elapsed.TotalSeconds:0.0} s");
        Assert.Equal(10, ended);
        Assert.True(won > 0, "nobody can win this mission");
    }

    [Theory]
    [InlineData(UnitSpecificType.AirDefenseGun)]
    [InlineData(UnitSpecificType.Tank)]
    [InlineData(UnitSpecificType.LockedTank)]
    public void GunsHitWithoutBeingSeen(UnitSpecificType kind)
    {
        using var field = new Field();
        UnitsCreator.CreateUnit(new UnitCreateInfo { specificType = kind, grade = 2, position = new Vector3(0f, 1f, 3000f) });
        UnitWrap plane = field.AddPlane(23, Camps.Blue, new Vector3(700f, 700f, 3000f));
        plane.Get<PlaneAICtrl>()!.Enabled = false;
        float hp = plane.unitAction.unitProperty.Hp;
        field.Run(25f, () =>
        {
            plane.Object.Position += new Vector3(0f, 0f, 60f * Field.Frame);
            return plane.Exists() && plane.unitAction.unitProperty.Hp == hp;
        });
        Assert.True(plane.unitAction.unitProperty.Hp < hp);
    }
}
