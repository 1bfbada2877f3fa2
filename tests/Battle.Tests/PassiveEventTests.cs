/*
 * Runs single passive events without a whole mission. The constructor puts a player and a bare
 * Mode into a Skirmish and lets it start, after which the event factory can be fetched. A test
 * then spawns the unit concerned from its map row, calls Begin with event ids, and runs the field,
 * since Begin itself lets no time pass. The results are read from positions, hit points and
 * messages.
 */
namespace Saltwing.Battle.Tests;

/// <summary>Events of missions and what triggers them, as defined in the table PassiveStroy.</summary>
public sealed class PassiveEventTests : IDisposable
{
    readonly Skirmish field = new();
    readonly PasStroyFactoryMgr events;
    readonly Mode mode;

    public PassiveEventTests()
    {
        field.AddPlayer(new Vector3(0f, 1000f, 0f));
        mode = FightMgr.Inst!.Object.Add(new Mode());
        // Mode calls InitMode when it is started, which takes a moment of running time;
        // passiveEvents is read after that.
        field.Run(0.1f);
        events = mode.passiveEvents;
    }

    public void Dispose() => field.Dispose();

    [Fact]
    public void ALorryDrivesItsRoadToTheEnd()
    {
        Vector3 end = new(-2800f, 28f, -2800f);
        SceneObject lorry = mode.SpawnCombatUnit(MapStroyCombatMgr.Instance.GetById(19051), 0)!;
        Begin(1907);
        field.Run(10f);
        // The sister test allows up to 50.1 a second, so ten seconds cover at most 501 along the
        // road. Bends shorten the straight distance, hence the low lower bound.
        Assert.InRange(Vector3.Distance(lorry.Position, new Vector3(600f, 48f, -6600f)), 300f, 520f);
        field.Run(170f);
        Assert.InRange(Vector3.Distance(lorry.Position, end), 0f, 60f);
    }

    /// <summary>Otherwise the lorry would shake on the screen, and drones and guns would misjudge its speed.</summary>
    [Theory]
    [InlineData(60f)]
    [InlineData(144f)]
    public void ALorryMovesEquallyFarInEachFrame(float pictures)
    {
        SceneObject lorry = mode.SpawnCombatUnit(MapStroyCombatMgr.Instance.GetById(19051), 0)!;
        Begin(1907);
        field.Run(0.1f);
        Vector3 before = lorry.Position;
        field.Run(2f, () =>
        {
            // Distance per frame times frames per second gives the speed. At 60 frames a step must
            // measure between 0.75 and 0.835.
            Assert.InRange(Vector3.Distance(lorry.Position, before) * pictures, 45f, 50.1f);
            before = lorry.Position;
            return true;
        }, 1f / pictures);
    }

    /// <summary>Lorries must stay above the ground, because they could not be hit below it.</summary>
    [Fact]
    public void LorriesDriveOverHillsAndNotThroughThem()
    {
        LandPlan land = Lands.Of(TerrainNames.Map_Gobi);
        Ground.Lay(land, LandShaper.Shape(land));
        SceneObject[] lorries = [.. new[] { 19013, 19033, 19054 }.Select(id => mode.SpawnCombatUnit(MapStroyCombatMgr.Instance.GetById(id), 0)!)];
        Begin(1903, 1906, 1910);
        field.Run(240f, () =>
        {
            foreach (SceneObject lorry in lorries)
                Assert.InRange(lorry.Position.Y - Ground.HeightAt(lorry.Position.X, lorry.Position.Z), -1.5f, 3.5f);
            return true;
        });
    }

    [Fact]
    public void AShipThatHasHadEnoughCannotBeHurtAnyMore()
    {
        UnitWrap ship = mode.SpawnCombatUnit(MapStroyCombatMgr.Instance.GetById(18052), 0)!.Get<UnitWrap>()!;
        Begin(1801, 1802);
        // Two hits of 30 and 15 percent add up to 45, so the ship must give up somewhere between
        // 30 and 45 percent of damage. The short runs give the events time to notice.
        ship.Damage("", ship.unitAction.unitProperty.MaxHp * 0.3f, DamageSource.Cannon, true);
        field.Run(0.1f);
        Assert.False(ship.unitAction.isParalysis);
        ship.Damage("", ship.unitAction.unitProperty.MaxHp * 0.15f, DamageSource.Cannon, true);
        field.Run(0.1f);
        Assert.True(ship.unitAction.isParalysis);
        float hp = ship.unitAction.unitProperty.Hp;
        ship.Damage("", 1e6f, DamageSource.Cannon, true);
        Assert.Equal(hp, ship.unitAction.unitProperty.Hp);
    }

    /// <summary>Messages for the player wait until there is a plane again.</summary>
    [Fact]
    public void WhatIsSaidToThePlayerWaitsUntilHeFliesAgain()
    {
        int lines = 0;
        Messenger.AddEventListener(Constant.DIALOGUE_LINE, (_, _) => lines++);
        mode.SpawnCombatUnit(MapStroyCombatMgr.Instance.GetById(11011), 0);
        field.Player!.Damage("", 1e8f, DamageSource.Missile, false);
        Begin(1102);
        field.Run(1f);
        Assert.Equal(0, lines);
        field.AddPlayer(new Vector3(0f, 1000f, 0f));
        // Exactly one line: the message was neither dropped during the wait nor repeated
        // afterwards.
        field.Run(0.1f);
        Assert.Equal(1, lines);
    }

    /// <summary>
    /// Packs the ids into a single wave, the form in which the factory takes its events.
    /// </summary>
    void Begin(params int[] ids) => events.BuildGroupEvents([new MapWaveData { data = new() { passiveStoryIds = ids } }]);

    /// <summary>
    /// Loads no mission data, so that the events under test are those given to Begin.
    /// </summary>
    sealed class Mode : MapModeBasicCtl
    {
        protected override void OnStarted() => InitMode();

        protected override void LoadMissionData() { }
    }
}
