namespace Saltwing.Battle.Tests;

/// <summary>Dialogue is spoken during the fight, not only before it, and is true when it is spoken.</summary>
public sealed class TalkTests
{
    [Theory]
    [InlineData(2, UnitSpecificType.Building, 3, 1020102)]
    [InlineData(15, UnitSpecificType.Weakness, 4, 1150102)]
    public void ALineFallsWhenHalfOfTheWaveIsDone(int mission, UnitSpecificType kind, int count, int line)
    {
        using Skirmish field = Skirmish.OfMission(mission);
        List<int> said = Listen();
        field.Begin();
        List<UnitWrap> Targets() => FightUnitsInfo.Instance.enemyUnitMangerList.FindAll(unit => unit.unitAction.specificType == kind);
        field.Run(30f, () => Targets().Count < count);
        for (int left = count; left * 2 > count; left--)
        {
            Assert.Equal(left, Targets().Count);
            Assert.DoesNotContain(line, said);
            ShootDown(Targets()[0]);
            field.Run(0.5f);
        }
        Assert.Contains(line, said);
    }

    /// <summary>An answer is spoken while the player still remembers the question, not in the middle of the fight.</summary>
    [Theory]
    [InlineData(13, 1130101, 1130102, 1130103)]
    [InlineData(14, 1140101, 1140102, 1140103, 1140112)]
    [InlineData(16, 1160301, 1160311, 1160312, 1160313)]
    [InlineData(19, 1190101, 1190102, 1190103)]
    public void AnAnswerFollowsAtOnce(int mission, params int[] lines)
    {
        using Skirmish field = Skirmish.OfMission(mission);
        List<int> said = Listen();
        field.Begin();
        field.Run(120f, () =>
        {
            if (said.Contains(lines[0]))
                return false;
            ShootDown(static _ => true);
            return true;
        });
        field.Run(20f);
        Assert.Equal(lines, said[said.IndexOf(lines[0])..]);
    }

    /// <summary>The task counts letters that have arrived, while the lines follow the drone on its way.</summary>
    [Fact]
    public void ALineFallsWhenALetterIsHalfWay()
    {
        const int Drone = 8011, LikeAMoth = 1080103;
        using Skirmish field = Skirmish.OfMission(8);
        FightMgr fight = FightMgr.Inst!;
        var told = new List<(int, int)>();
        float begun = 0f, said = 0f;
        Messenger.AddEventListener(Constant.OBJECTIVE_UPDATE, (_, done, of) => told.Add((done, of)));
        Messenger.AddEventListener(Constant.DIALOGUE_LINE, (spoken, then) =>
        {
            said = spoken.storyId == LikeAMoth ? field.Time : said;
            if (then is not null)
                fight.Run(then);
        });
        field.Begin();
        field.Run(200f, () =>
        {
            FightUnitsInfo units = FightUnitsInfo.Instance;
            units.enemyUnitMangerList.FindAll(static enemy => enemy.unitAction.unitType == UnitType.AIPlane).ForEach(ShootDown);
            if (begun == 0f && units.friendUnitMangerList.Exists(static friend => friend.unitAction.combatId == Drone))
                begun = field.Time;
            return !told.Contains((1, 1));
        });
        Assert.Equal([(0, 1), (1, 1)], told.Distinct());
        Assert.InRange((said - begun) / (field.Time - begun), 0.35f, 0.65f);
    }

    /// <summary>
    /// Jokes are only told in silent moments, and each only once, even if the player circles for a quarter of an hour, loses and tries again.
    /// </summary>
    [Fact]
    public void JokesFillASilenceAndNothingElse()
    {
        using Skirmish field = Skirmish.OfMission(4);
        FightMgr fight = FightMgr.Inst!;
        var pilot = new Steadfast();
        fight.Show = pilot;
        var said = new List<(int Line, float Time)>();
        Messenger.AddEventListener(Constant.DIALOGUE_LINE, (spoken, then) =>
        {
            said.Add((spoken.storyId, field.Time));
            if (then is not null)
                fight.After(spoken.duration, () => fight.Run(then));
        });

        var mission = (StoryMission)field.Begin();
        field.Run(60f, () => said.Count == 0);
        pilot.IsUrgent = true;
        field.Run(80f);
        pilot.IsUrgent = false;
        fight.isInMovie = true;
        field.Run(80f);
        Assert.Equal(1040102, Assert.Single(said).Line);
        fight.isInMovie = false;
        field.Run(3f);
        Assert.Equal(1040111, said[^1].Line);
        field.Run(600f);
        List<(int Line, float Time)> jokes = said[1..];
        Assert.All(jokes.Zip(jokes[1..]), static pair => Assert.InRange(pair.Second.Time - pair.First.Time, 45f, 110f));

        mission.QuitMission();
        mission.Destroy();
        field.Begin();
        field.Run(300f);
        Assert.True(said.Count > jokes.Count + 3, "the second battle is silent");
        Assert.Equal([1040102], said.GroupBy(static one => one.Line).Where(static line => line.Count() > 1).Select(static line => line.Key));
    }

    /// <summary>A line about the leader must not be spoken after she has been shot down.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NobodySpeaksOfALeaderWhoHasFallen(bool falls)
    {
        const int RedTail = 1032, OfHer = 1010311, Patrol = 1031;
        using Skirmish field = Skirmish.OfMission(1);
        FightMgr.Inst!.Show = new Steadfast();
        var said = new List<int>();
        Messenger.AddEventListener(Constant.DIALOGUE_LINE, (spoken, _) => said.Add(spoken.storyId));
        field.Begin();
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        field.Run(120f, () =>
        {
            ShootDown(static row => row < Patrol);
            return !enemies.Exists(static enemy => enemy.unitAction.combatId == RedTail);
        });
        if (falls)
            ShootDown(static row => row == RedTail);
        field.Run(70f);
        Assert.Equal(!falls, said.Contains(OfHer));
    }

    /// <summary>Hanne's advice for poles is only for a player who still has to light the first one. After that, a missile truck is next.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NobodyExplainsAPoleThatIsLit(bool isLit)
    {
        const int FirstPole = 5011, FlySlowly = 1050111;
        using Skirmish field = Skirmish.OfMission(5);
        FightMgr.Inst!.Show = new Steadfast();
        List<int> said = Listen();
        field.Begin();
        List<UnitWrap> friends = FightUnitsInfo.Instance.friendUnitMangerList;
        field.Run(20f, () => !friends.Exists(static friend => friend.unitAction.combatId == FirstPole));
        if (isLit)
            LightUp(static row => row == FirstPole);
        field.Run(70f);
        Assert.Equal(!isLit, said.Contains(FlySlowly));
    }

    /// <summary>The mechanic only thanks the player for a plane that has not been lost.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NobodyThanksForAPlaneThatWasLost(bool falls)
    {
        const int Thanks = 1070102, MissileSites = 7011;
        using Skirmish field = Skirmish.OfMission(7);
        var pilot = new Steadfast();
        field.Tables.Player = pilot;
        FightMgr.Inst!.Show = pilot;
        List<int> said = Listen();
        field.Begin();
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        field.Run(20f, () => enemies.Count == 0);
        if (falls)
            field.Player!.Damage("", 1e6f, DamageSource.Missile, false);
        field.Run(10f);
        Assert.NotNull(field.Player);
        ShootDown(static row => row == MissileSites);
        field.Run(5f);
        Assert.Equal(!falls, said.Contains(Thanks));
    }

    /// <summary>Until the last wave, most players never see the submarine on the surface.</summary>
    [Fact]
    public void PimSpeaksOfTheSubmarinesDeckWhenItCanBeSeen()
    {
        const int SandOnDeck = 1030404;
        using Skirmish field = Skirmish.OfMission(3);
        FightMgr.Inst!.Show = new Steadfast();
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        var heights = new List<float>();
        Messenger.AddEventListener(Constant.DIALOGUE_LINE, (spoken, then) =>
        {
            if (spoken.storyId == SandOnDeck)
                heights.Add(enemies.Single(static enemy => enemy.unitAction.specificType == UnitSpecificType.Submarine).Object.Position.Y);
            if (then is not null)
                FightMgr.Inst!.After(spoken.duration, () => FightMgr.Inst.Run(then));
        });
        field.Begin();
        field.Run(600f, () =>
        {
            enemies.FindAll(static enemy => enemy.unitAction.specificType == UnitSpecificType.LandMine).ForEach(ShootDown);
            return heights.Count == 0;
        });
        Assert.True(Assert.Single(heights) > Ground.WaterLine);
    }

    /// <summary>Nobody speaks of a thing as if he saw it before it is there, or when it is gone: fuel, a submarine, a pole, a ship, trucks, planes.</summary>
    [Theory]
    [InlineData(2, 1020101, 2011)]
    [InlineData(2, 1020201, 2021)]
    [InlineData(2, 1020601, 2061)]
    [InlineData(3, 1030401, 3041)]
    [InlineData(4, 1040102, 4011)]
    [InlineData(5, 1050102, 5011)]
    [InlineData(5, 1050201, 5021)]
    [InlineData(6, 1060201, 6021)]
    [InlineData(6, 1060301, 6031)]
    [InlineData(6, 1060601, 6061)]
    [InlineData(7, 1070101, 7011)]
    [InlineData(9, 1090101, 9011)]
    [InlineData(10, 1100101, 10011)]
    [InlineData(10, 1100201, 10021)]
    [InlineData(12, 1120301, 12031)]
    [InlineData(13, 1130201, 13021)]
    [InlineData(13, 1130301, 13031)]
    [InlineData(15, 1150101, 15011)]
    [InlineData(15, 1150201, 15021)]
    [InlineData(15, 1150301, 15031)]
    public void WhatSomebodyPointsAtIsThere(int mission, int line, int units)
    {
        using Skirmish field = Skirmish.OfMission(mission);
        FightMgr fight = FightMgr.Inst!;
        fight.Show = new Steadfast();
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        bool? there = null;
        Messenger.AddEventListener(Constant.DIALOGUE_LINE, (spoken, then) =>
        {
            if (spoken.storyId == line)
                there = enemies.Concat(FightUnitsInfo.Instance.friendUnitMangerList).Any(unit => unit.unitAction.combatId == units);
            if (then is not null)
                fight.Run(then);
        });
        field.Begin();
        field.Run(300f, () =>
        {
            ShootDown(row => row != units);
            LightUp(row => row != units);
            return there is null;
        });
        Assert.True(there);
    }

    /// <summary>In the first mission, the player answers his wingmen's greeting before he tells them anything else, however early he shoots down an enemy.
    /// </summary>
    [Fact]
    public void ThePlayerAnswersTheGreetingFirst()
    {
        using Skirmish field = Skirmish.OfMission(1);
        FightMgr.Inst!.Show = new Steadfast();
        var said = new List<string>();
        field.Begin();
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        field.Run(60f, () =>
        {
            ShootDown(static row => row < 1020);
            return !enemies.Exists(static enemy => enemy.unitAction.combatId > 1020);
        });
        FightMgr.Inst.Listen<Said>(line => said.Add(line.Line));
        ShootDown(enemies[0]);
        field.Run(15f);
        Assert.Equal(["m1-first-kill-1", "m1-wave2-2", "m1-wave2-3", "m1-first-kill-2"], said);
    }

    /// <summary>When the wingmen of the first mission say that they are on the player's wing, they are there, even if the player turns.</summary>
    [Fact]
    public void WingmenAreWhereTheySay()
    {
        using Skirmish field = Skirmish.OfMission(1);
        FightMgr fight = FightMgr.Inst!;
        fight.Show = new Steadfast();
        bool spoke = false;
        fight.Listen<Said>(said => spoke |= said.Line == "m1-wave2-2");
        field.Begin();
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList, friends = FightUnitsInfo.Instance.friendUnitMangerList;
        field.Run(60f, () =>
        {
            ShootDown(static row => row < 1020);
            return friends.Count < 3;
        });
        Skirmish.Order(static orders => orders with { Stick = new(-1f, 0f) });
        field.Run(10f, () => !spoke);
        Assert.True(spoke);
        float[] aside = [.. friends.Where(static friend => friend.unitAction.unitType == UnitType.AIPlane)
            .Select(friend => Vector3.Dot(friend.Object.Position - field.Player!.Object.Position, field.Player.Object.Right)).Order()];
        Assert.Equal(2, aside.Length);
        Assert.InRange(aside[0], -200f, -50f);
        Assert.InRange(aside[1], 50f, 200f);
    }

    /// <summary>
    /// When Red Tail says "I am on your left", it must be true, even if the player turns at once. If the player dives into the ground, she neither follows nor
    /// speaks.
    /// </summary>
    [Theory]
    [InlineData(-1f, 0f, true)]
    [InlineData(0f, 1f, false)]
    public void RedTailIsWhereSheSays(float aside, float down, bool speaks)
    {
        using Skirmish field = Skirmish.OfMission(20);
        FightMgr fight = FightMgr.Inst!;
        fight.Show = new Steadfast();
        bool spoke = false;
        fight.Listen<Said>(said => spoke |= said.Line == "m20-wave2-2");
        field.Begin();
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList, friends = FightUnitsInfo.Instance.friendUnitMangerList;
        field.Run(120f, () =>
        {
            ShootDown(static row => row < 20020);
            return !friends.Exists(IsRedTail);
        });
        Skirmish.Order(orders => orders with { Stick = new(aside, down) });
        field.Run(4.5f);
        Assert.Equal(speaks, spoke);
        for (int second = 0; second < 5 && speaks; second++)
        {
            Vector3 way = friends.Find(IsRedTail)!.Object.Position - field.Player!.Object.Position;
            Assert.InRange(Vector3.Dot(way, field.Player.Object.Right), -300f, -50f);
            field.Run(1f);
        }
        field.Run(10f);
        Assert.True(friends.Find(IsRedTail)!.Get<PlaneAICtrl>()!.Enabled);

        static bool IsRedTail(UnitWrap friend) => friend.unitAction.combatId == 20024;
    }

    /// <summary>A player cannot wait for the end of the mission by circling in the dark: a patrol comes, and Control announces it.</summary>
    [Fact]
    public void APlayerWhoCirclesInTheDarkIsLookedFor()
    {
        using Skirmish field = Skirmish.OfMission(11);
        FightMgr.Inst!.Show = new Steadfast();
        List<int> said = Listen();
        field.Begin();
        bool Chased() => FightUnitsInfo.Instance.enemyUnitMangerList.Exists(static enemy => enemy.unitAction.unitType == UnitType.AIPlane);
        field.Run(100f);
        Assert.False(Chased());
        field.Run(60f, () => !Chased());
        field.Run(1f);
        Assert.True(Chased());
        Assert.Contains(1110111, said);
    }

    /// <summary>Numbers of the lines that are spoken from now on. The next line follows at once.</summary>
    static List<int> Listen()
    {
        var said = new List<int>();
        Messenger.AddEventListener(Constant.DIALOGUE_LINE, (spoken, then) =>
        {
            said.Add(spoken.storyId);
            if (then is not null)
                FightMgr.Inst!.Run(then);
        });
        return said;
    }

    static void ShootDown(UnitWrap enemy) => enemy.Damage("", 1e6f, DamageSource.Missile, true);

    static void ShootDown(Predicate<int> row) =>
        FightUnitsInfo.Instance.enemyUnitMangerList.FindAll(enemy => row(enemy.unitAction.combatId)).ForEach(ShootDown);

    /// <summary>Lights up poles of mission 5, which are lit instead of shot.</summary>
    static void LightUp(Predicate<int> row)
    {
        foreach (UnitWrap pole in FightUnitsInfo.Instance.friendUnitMangerList
            .FindAll(friend => friend.unitAction is BuidingUnitAction && row(friend.unitAction.combatId)))
        {
            pole.unitAction.isUnlockSupplies = true;
            pole.Damage("", 1f, DamageSource.Supplies, true);
        }
    }
}
