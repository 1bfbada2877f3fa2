namespace Saltwing.Battle.Tests;

/// <summary>The enemies that the first task of a mission is about must be marked, to tell them from those that can be ignored.</summary>
public sealed class GoalTests
{
    [Theory]
    [InlineData(18, 18011)]
    [InlineData(19, 19011)]
    public void WhateverMissilesCanLockOfAGoalIsMarked(int mission, int goal)
    {
        using Skirmish field = Skirmish.OfMission(mission);
        Messenger.AddEventListener(Constant.DIALOGUE_LINE, (_, then) => FightMgr.Inst!.Run(then ?? Enumerable.Empty<Wait>().GetEnumerator()));
        field.Begin();
        field.Run(12f);
        UnitBehaviour[] seen = [.. FightUnitsInfo.Instance.enemyUnitMangerList.Where(static unit => unit.targetManager is { CanBeAttacked: true })
            .Select(static unit => unit.unitAction).Where(unit => unit.combatId == goal || unit.parentAction?.combatId == goal)];
        Assert.NotEmpty(seen);
        Assert.All(seen, static unit => Assert.True(unit.isGoal));
    }

    /// <summary>Marks tell the enemies that count from others. Where all enemies count, none has a mark.</summary>
    [Theory]
    [InlineData(10203)]
    [InlineData(10204)]
    public void WhereAllEnemiesCountNoneIsMarked(int wave)
    {
        using Skirmish field = Skirmish.OfMission(2);
        FightMgr.Inst!.Show = new Steadfast();
        field.Begin();
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        field.Run(300f, () =>
        {
            if (field.Wave != wave)
                enemies.ToList().ForEach(static enemy => enemy.Damage("", 1e6f, DamageSource.Missile, true));
            return field.Wave != wave || enemies.Count == 0;
        });
        Assert.Equal(wave, field.Wave);
        Assert.NotEmpty(enemies);
        Assert.All(enemies, static enemy => Assert.False(enemy.unitAction.isGoal));
    }

    /// <summary>Planes that the player may leave alone lose their marks with their task. The next task must not seem to be about them.</summary>
    [Theory]
    [InlineData(18)]
    [InlineData(19)]
    public void AMarkEndsWithItsTask(int mission)
    {
        using Skirmish field = Skirmish.OfMission(mission);
        FightMgr.Inst!.Show = new Steadfast();
        field.Begin();
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        field.Run(90f, () =>
        {
            enemies.FindAll(static enemy => enemy.unitAction.unitType != UnitType.AIPlane)
                .ForEach(static enemy => enemy.Damage("", 1e6f, DamageSource.Missile, fromPlayer: true));
            return field.Wave != 2;
        });
        Assert.Equal(2, field.Wave);
        Assert.NotEmpty(enemies);
        Assert.All(enemies, static enemy => Assert.False(enemy.unitAction.isGoal));
    }

    /// <summary>The drones and scouts around the ship of mission 3 are replaced until she has arrived, so none of them is a goal.</summary>
    [Fact]
    public void NoneOfThoseWhoAreReplacedIsMarked()
    {
        const int BelowUs = 10304;
        using Skirmish field = Skirmish.OfMission(3);
        FightMgr.Inst!.Show = new Steadfast();
        field.Begin();
        field.Run(200f, () => field.Wave != BelowUs);
        field.Run(10f);
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        Assert.Contains(enemies, static enemy => enemy.unitAction.specificType == UnitSpecificType.Pilotless);
        Assert.Contains(enemies, static enemy => enemy.unitAction.specificType == UnitSpecificType.UAV);
        Assert.All(enemies, static enemy => Assert.False(enemy.unitAction.isGoal));
    }

    /// <summary>In mission 4, the arrow with the distance must not lead back to a camp that has been found.</summary>
    [Fact]
    public void AFoundCampIsNoTargetAnyMore()
    {
        using Skirmish field = Skirmish.OfMission(4);
        FightMgr.Inst!.Show = new Steadfast();
        field.Begin();
        List<UnitWrap> friends = FightUnitsInfo.Instance.friendUnitMangerList;
        field.Run(60f, () => !friends.Exists(static friend => friend.unitAction.isGoal));
        UnitWrap camp = friends.First(static friend => friend.unitAction.isGoal);
        PilotsTarget target = field.Player!.targetLockerManager.Chosen;
        MisLockTgtBehaviour? watched = null;
        field.Run(15f, () =>
        {
            field.Player.Object.SetPose(camp.Object.Position + new Vector3(0f, 100f, -1000f), Quaternion.Identity);
            watched ??= target.Unit;
            return camp.unitAction.isGoal;
        });
        Assert.False(camp.unitAction.isGoal);
        Assert.Equal((camp.targetManager, null), (watched, target.Unit));
    }

    /// <summary>A crate that is dropped as soon as mission 4 asks for it must count when it lands.</summary>
    [Fact]
    public void TheFirstCrateCountsThoughItIsDroppedAtOnce()
    {
        const int NinetyDegrees = 10402;
        const float Fall = 6f;
        using Skirmish field = Skirmish.OfMission(4);
        FightMgr.Inst!.Show = new Steadfast();
        field.Begin();
        List<UnitWrap> friends = FightUnitsInfo.Instance.friendUnitMangerList;
        field.Run(60f, () => !friends.Exists(static friend => friend.unitAction.isGoal));
        UnitWrap[] camps = [.. friends.Where(static friend => friend.unitAction.isGoal)];
        Array.ForEach(camps, static camp => Messenger.BroadcastEvent(Constant.MSG_DiscoveryLocked, camp.Object));
        field.Run(30f, () => field.Wave != NinetyDegrees);
        field.Run(Fall);
        camps[0].Damage("", 0f, DamageSource.Supplies, fromPlayer: false);
        Assert.True(camps[0].unitAction is BuidingUnitAction { isHaveSupplies: true });
    }

    /// <summary>The submarine of mission 3 moves under water to the place where it surfaces. Its mark must not lead the player to the old place.</summary>
    [Fact]
    public void TheSubmarineSurfacesWhereItIsMarked()
    {
        const int EightDoors = 10307;
        using Skirmish field = Skirmish.OfMission(3);
        FightMgr.Inst!.Show = new Steadfast();
        field.Begin();
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        field.Run(500f, () =>
        {
            enemies.FindAll(static enemy => enemy.unitAction.specificType == UnitSpecificType.LandMine)
                .ForEach(static mine => mine.Damage("", 1e6f, DamageSource.Missile, fromPlayer: true));
            return field.Wave != EightDoors;
        });
        UnitWrap boat = enemies.Single(static enemy => enemy.unitAction.specificType == UnitSpecificType.Submarine);
        var marked = new HashSet<(float, float)>();
        field.Run(12f, () =>
        {
            if (boat.unitAction.isGoal)
                marked.Add((boat.Object.Position.X, boat.Object.Position.Z));
            return true;
        });
        Assert.True(boat.Object.Position.Y > Ground.WaterLine);
        Assert.Single(marked);
    }

    /// <summary>A player who has opened the locks without destroying the guns must still find the guns in the dark.</summary>
    [Fact]
    public void InTheLastNightAllWhoAreLeftAreMarkedAndCounted()
    {
        const int Towers = 20901;
        using Skirmish field = Skirmish.OfMission(20);
        (int Done, int Of) told = default;
        Messenger.AddEventListener(Constant.OBJECTIVE_UPDATE, (_, done, of) => told = (done, of));
        var mission = (StoryMission)field.Begin();
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        static bool IsTower(UnitWrap unit) => unit.unitAction.combatId == Towers;
        void Beat(Func<UnitWrap, bool> chosen, float seconds)
        {
            foreach (UnitWrap enemy in enemies.Where(chosen).ToArray())
                enemy.Damage("", 1e6f, DamageSource.Missile, true);
            field.Run(seconds);
        }
        for (int i = 0; i < 100 && !enemies.Exists(IsTower); i++)
            Beat(static _ => true, 1f);
        field.Run(2f);
        Beat(IsTower, 1f);
        Assert.Equal((0, enemies.Count), told);
        field.Run(6f);
        Assert.Equal((0, enemies.Count), told);
        Assert.All(enemies, static enemy => Assert.True(enemy.unitAction.isGoal));
        int left = enemies.Count;
        Beat(static _ => true, 1f);
        Assert.Equal((true, (left, left)), (mission.IsDecided, told));
    }

    /// <summary>When a tower of the last night falls after all defenders, nothing may ask for defenders.</summary>
    [Fact]
    public void ATowerThatFallsLastEndsTheTaskOfTheTowers()
    {
        const int Towers = 20901;
        using Skirmish field = Skirmish.OfMission(20);
        (string? Task, int Done, int Of) told = default;
        Messenger.AddEventListener(Constant.OBJECTIVE_UPDATE, (task, done, of) => told = (task, done, of));
        var mission = (StoryMission)field.Begin();
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        static void Beat(UnitWrap enemy) => enemy.Damage("", 1e6f, DamageSource.Missile, true);
        void BeatDefenders() => enemies.FindAll(static enemy => enemy.unitAction.combatId != Towers).ForEach(Beat);
        field.Run(200f, () =>
        {
            BeatDefenders();
            return enemies.Count < 3;
        });
        string? task = told.Task;
        foreach (UnitWrap tower in enemies.ToArray())
        {
            // time for the planes that the tower before has called
            field.Run(10f, () =>
            {
                BeatDefenders();
                return true;
            });
            Beat(tower);
        }
        field.Run(0.1f);
        Assert.Equal((true, (task, 3, 3)), (mission.IsDecided, told));
    }

    /// <summary>In mission 11, the player may fly through the blue pillars in any order. One marker shows the next, and none is left after the last.</summary>
    [Fact]
    public void OneMarkerShowsTheNextPlaceInWhateverOrderTheyAreReached()
    {
        using Skirmish field = Skirmish.OfMission(11);
        field.Begin();
        field.Run(1f);
        var marks = new List<int> { CountMarks(field) };
        foreach (Vector3 pillar in (Vector3[])[new(700f, 600f, -3900f), new(3600f, 600f, -6100f), new(-200f, 600f, -900f)])
        {
            field.Player!.unitManager.Jump(pillar, Quaternion.Identity);
            field.Run(0.5f);
            marks.Add(CountMarks(field));
        }
        Assert.Equal([1, 1, 1, 0], marks);

        static int CountMarks(Skirmish field) =>
            field.World.Scenes.Active.RootObjects.Count(static root => root.Get<UnitWrap>()?.unitAction is WaymarkUnitAction);
    }
}
