/*
 * Runs battles in simulated time and checks how pilots, hunters and guns behave in them. Each test
 * builds a Skirmish, places its units and lets Run advance the clock; the function passed to Run
 * steers or moves a plane between frames and ends the run early by returning false. Results are
 * read from the units themselves or through the static FightUnitsInfo.Instance, so a battle is
 * disposed of before the next one is built.
 */
using Saltwing.Rooms;

namespace Saltwing.Battle.Tests;

/// <summary>Battles run by their rules alone, without a screen.</summary>
public sealed class UnwatchedTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void OrdersAloneWinADogfight(int seed)
    {
        using var field = new Skirmish(seed);
        field.AddPlayer(new Vector3(0f, 1000f, -5000f));
        field.Run(1f);
        field.AddPlane(1, Camps.Red, new Vector3(-300f, 1200f, -1500f), 180f);
        field.AddPlane(1, Camps.Red, new Vector3(300f, 1200f, -1500f), 180f);
        var pilot = new Pilot(Skill.Able);
        // The run ends when the player is lost, when both enemies are gone or after 180 seconds.
        // The two assertions below tell these apart: a lost player fails the first, a fight
        // without a decision the second.
        field.Run(180f, () =>
        {
            field.Fly(pilot);
            return field.Player is not null && FightUnitsInfo.Instance.EnemyUnitCount > 0;
        });
        Assert.NotNull(field.Player);
        Assert.Equal(0, FightUnitsInfo.Instance.EnemyUnitCount);
    }

    [Fact]
    public void SixteenPilotsOfTheComputerFightEachOther()
    {
        using var field = new Skirmish(3);
        int hits = 0, dead = 0;
        Messenger.AddEventListener(Constant.UNIT_HP_DAMAGED, _ => hits++);
        Messenger.AddEventListener(FightConst.UNIT_DEAD, _ => dead++);
        for (int i = 0; i < 8; i++)
        {
            // The remainders spread the eight pairs over several rows: red takes 1 to 6, then 1
            // and 2, while blue repeats 21 to 23. The sides start 5500 apart, each in a line from
            // x = -1200 to 900.
            field.AddPlane(1 + i % 6, Camps.Red, new Vector3(i * 300f - 1200f, 1200f, 3500f), 180f);
            field.AddPlane(21 + i % 3, Camps.Blue, new Vector3(i * 300f - 1200f, 1200f, -2000f));
        }
        field.Run(120f);
        Assert.True(hits >= 25 && dead > 0, $"{hits} hits, {dead} dead");
    }

    /// <summary>The test includes planes that brake or stop in a manoeuvre.</summary>
    [Theory]
    [InlineData(SAType.None)]
    [InlineData(SAType.Sanke)]
    [InlineData(SAType.BF)]
    public void HuntersDoNotRamThePlaneTheyAimAt(SAType type)
    {
        for (int seed = 1; seed <= 8; seed++)
        {
            using var field = new Skirmish(seed);
            field.AddPlayer(new Vector3(0f, 2000f, 0f));
            PlaneAttribute own = field.Player!.planeProperty;
            // With this much hull, the hunter's fire cannot end the chase before the time is up.
            own.MaxHp = own.Hp = 1e6f;
            UnitWrap hunter = field.AddPlane(4, Camps.Red, new Vector3(0f, 2000f, -400f));
            // The manoeuvre begins after 4.5 seconds for seed 1 and after 8 for seed 8, so it
            // meets the hunter at different moments of his approach.
            field.Run(4f + 0.5f * seed);
            // Without a manoeuvre the player brakes by a standing order. Otherwise the swipe must
            // be accepted, or the test would pass without the plane ever having stopped in front
            // of the hunter.
            if (type == SAType.None)
                Skirmish.Order(static now => now with { Speed = SpeedCtrlType.down });
            else
                Assert.True(PlayerPlaneCommondMgr.Inst.FingerSwipe(type));
            field.Run(30f, hunter.Exists);
            Assert.True(hunter.Exists(), $"seed {seed}: rammed after {field.Time:0.0} s");
        }
    }

    /// <summary>A battle must take the same course each time, however long its loading takes.</summary>
    [Fact]
    public void ABattleGoesTheSameWayWheneverItBegins()
    {
        Vector3[] places = Fight(0f);
        Assert.NotEmpty(places);
        // Positions are compared exactly and in list order, so the smallest drift, a missing unit
        // or a different order fails the test.
        Assert.Equal(places, Fight(7.3f));

        static Vector3[] Fight(float before)
        {
            using var field = new Skirmish(3);
            field.Run(before);
            field.AddPlayer(new Vector3(0f, 1000f, -5000f));
            for (int i = 0; i < 4; i++)
            {
                field.AddPlane(1 + i, Camps.Red, new Vector3(i * 300f, 1200f, 0f), 180f);
                field.AddPlane(21, Camps.Blue, new Vector3(i * 300f, 1200f, -6000f));
            }
            // The pilot's start is set to the clock after the idle time. Left at a fixed value, it
            // would make his age differ by 7.3 seconds between the two battles.
            var pilot = new Pilot(Skill.Able) { Began = field.World.Clock.Time };
            field.Run(60f, () =>
            {
                field.Fly(pilot);
                return true;
            });
            FightUnitsInfo all = FightUnitsInfo.Instance;
            return [.. all.enemyUnitMangerList.Concat(all.friendUnitMangerList).Select(static unit => unit.Object.Position)];
        }
    }

    [Theory]
    [InlineData(UnitSpecificType.AirDefenseGun)]
    [InlineData(UnitSpecificType.Tank)]
    [InlineData(UnitSpecificType.LockedTank)]
    public void GunsHitWithoutBeingSeen(UnitSpecificType kind)
    {
        using var field = new Skirmish();
        UnitsCreator.CreateUnit(new UnitCreateInfo { specificType = kind, grade = 2, position = new Vector3(0f, 1f, 3000f) });
        UnitWrap plane = field.AddStill(23, Camps.Blue, new Vector3(700f, 700f, 3000f));
        float hp = plane.unitAction.unitProperty.Hp;
        // The plane is moved by hand at 60 per second past the unit, beginning at about 990 from
        // it. The run stops at the first loss of hull.
        field.Run(25f, () =>
        {
            plane.Object.Position += new Vector3(0f, 0f, 60f * Skirmish.Frame);
            return plane.Exists() && plane.unitAction.unitProperty.Hp == hp;
        });
        Assert.True(plane.unitAction.unitProperty.Hp < hp);
    }

    /// <summary>A player's new plane is younger than the guns on the ground. They must not aim at where it was a frame ago.</summary>
    [Fact]
    public void GunsAimAtWhereANewPlaneIsNow()
    {
        using var field = new Skirmish();
        SceneObject launcher = UnitsCreator.CreateUnit(new UnitCreateInfo { specificType = UnitSpecificType.AirDefenceMissile, grade = 2 })!;
        RoomServiceStrongHold.OnCreateStrongHold(new()
        {
            holdId = 1, holdType = HoldWords.Fort, hp = 100, maxHp = 100, position = new Vector3(200f, 0f, 0f),
            weapons = [new() { armoryId = 1, weaponType = HoldWords.Gun }],
        });
        // The player must be added after the launcher and the stronghold, because the test is
        // about a target that is younger than the guns.
        field.AddPlayer(new Vector3(-300f, 300f, -500f));
        SceneObject plane = field.Player!.Object;
        StrongholdGun gun = RoomServiceStrongHold.Find(1)!.guns[1];
        // rounds so fast that the gun need not lead its target
        gun.StartFire(100, 5000, 90, plane, 1e6f, 1);
        // Long frames of 0.05 seconds make an aim that lags one frame behind stand out against the
        // tolerance of 0.1.
        field.Run(3f, frame: 1f / 20f);
        foreach (VirtualSight sight in (VirtualSight[])[launcher.GetBelow<VirtualSight>()!, gun.Get<VirtualSight>()!])
            Assert.Equal(0f, Space.Angle(sight.barrelTrans.Forward, plane.Position - sight.barrelTrans.Position), 0.1f);
    }

    /// <summary>A plane that keeps turning must not be safer at a low frame rate.</summary>
    [Fact]
    public void GunsAimWhereATurningPlaneIsFlying()
    {
        // The circle gives a speed of 200 * 1.5 = 300, and one turn takes about 4.2 seconds. In a
        // frame the plane moves about 15.
        const float Frame = 1f / 20f, Turn = 1.5f, Radius = 200f, ShotSpeed = 1000f;
        using var field = new Skirmish();
        var order = new UnitCreateInfo { specificType = UnitSpecificType.AirDefenseGun, grade = 2 };
        VirtualSight sight = UnitsCreator.CreateUnit(order)!.GetBelow<VirtualSight>()!;
        SceneObject plane = field.AddStill(23, Camps.Blue, new Vector3(Radius, 700f, 0f)).Object;
        float worst = 0f;
        field.Run(6f, () =>
        {
            var (sin, cos) = MathF.SinCos(field.Time * Turn);
            // The lead points along the tangent of the circle and is as long as the plane's way
            // during the shot's flight: at a distance of 700, 300 * 700 / 1000 = 210.
            Vector3 ahead = new Vector3(-sin, 0f, cos) * (Radius * Turn * Vector3.Distance(plane.Position, sight.muzzleTrans.Position) / ShotSpeed);
            // The first three seconds are not measured, which leaves the barrel time to swing onto
            // the plane.
            if (field.Time > 3f)
                worst = MathF.Max(worst, Space.Angle(sight.barrelTrans.Forward, plane.Position + ahead - sight.barrelTrans.Position));
            (sin, cos) = MathF.SinCos((field.Time + Frame) * Turn);
            // The plane moves to its place for the next frame only after the measurement. Moved
            // earlier, it would be compared with a barrel that was aimed at its previous place.
            plane.Position = new Vector3(cos * Radius, 700f, sin * Radius);
            return true;
        }, Frame);
        Assert.InRange(worst, 0f, 0.1f);
    }

    /// <summary>Mission 0 has neither enemies nor tasks.</summary>
    [Fact]
    public void OnADayOffNobodyElseFlies()
    {
        using var field = new Skirmish(new BattlePlan(Rows.FirstStage, GameModes.Map_Ship, 0, TerrainNames.Map_Islandday));
        field.Begin();
        // A minute leaves time for a late wave to show itself before the enemy list is checked.
        field.Run(60f);
        Assert.True(field.Player is { Destroyed: false });
        Assert.Empty(FightUnitsInfo.Instance.enemyUnitMangerList);
    }
}
