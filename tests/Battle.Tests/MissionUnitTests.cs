/*
 * Checks mission tables against a running Skirmish. The theory lays the terrain of a mission, then
 * takes the table rows one at a time: create, check name and place, kill, let time pass, clean up.
 * Since one row is finished before the next begins, empty unit lists after a kill prove that
 * nothing stayed behind. The two drone tests play mission 8 instead, shooting down the enemies so
 * that its waves advance. IsPart and CheckPlace serve the theory alone.
 */
namespace Saltwing.Battle.Tests;

/// <summary>Every unit that the tables define for a mission can be created, is in a valid place, can be destroyed, and leaves nothing behind.</summary>
public sealed class MissionUnitTests
{
    /// <summary>
    /// The second argument of Range is a count, so this gives missions 1 to 20 inclusive.
    /// </summary>
    public static TheoryData<int> Missions => [.. Enumerable.Range(1, 20)];

    [Theory]
    [MemberData(nameof(Missions))]
    public void EveryUnitOfAMissionLivesAndDies(int mission)
    {
        using var field = new Skirmish();
        Configs.GamestageData stage = MissionRun.StageOf(mission);
        // Parse throws on a terrain name that the enum lacks, so a misspelt table entry already
        // fails here.
        LandPlan land = Lands.Of(Enum.Parse<TerrainNames>(stage.terrainName));
        // The ground must lie before units are made, because CheckPlace measures their height
        // above it.
        Ground.Lay(land, LandShaper.Shape(land));
        FightUnitsInfo units = FightUnitsInfo.Instance;
        // Kept for the whole mission: a name counts as taken even after its first owner has been
        // destroyed.
        var names = new HashSet<string>();
        foreach (Configs.MapStroyCombatData row in MapStroyCombatMgr.Instance.OfMission(mission).Where(static row => !IsPart(row)))
        {
            var order = new UnitCreateInfo
            {
                position = new Vector3(row.posX[0], row.posY[0], row.posZ[0]), rotation = Space.Euler(row.rotX[0], row.rotY[0], row.rotZ[0]),
            };
            // The checks below read specificType and camp from the order, which the initializer
            // leaves unset, so they rely on this call to fill them in from the row.
            UnitWrap? unit = units.CreateOnDate(order, row)?.Get<UnitWrap>();
            Assert.True(unit is not null, $"{row.combatId} cannot be made");
            if (row.preSpawn == 1)
                UnitsCreator.SetupUnit(unit.Object, order);
            string who = $"{row.combatId}, a {unit.unitAction.specificType}";
            Assert.True(names.Add(unit.Object.Name), $"{who}, has the name of another: nobody would know whose shots hit him");
            CheckPlace(unit.Object, UnitFactoryMgr.Find(order.specificType)!, row, who);
            Assert.True(units.GetUnitByCamp(order.camp)!.Contains(unit), $"{who}, is in no list");
            Assert.True(unit.unitAction.unitProperty.Hp > 0f, who);

            var dead = new List<UnitWrap>();
            // Held in a variable so that the same listener is removed after the kill. If it
            // stayed, the deaths of later rows would go on filling the list of this one.
            Callback<UnitWrap> count = dead.Add;
            Messenger.AddEventListener(FightConst.UNIT_DEAD, count);
            // a stronghold cannot be shot down, only taken
            unit.Damage("", 1e6f, order.specificType == UnitSpecificType.Stronghold ? DamageSource.Clear : DamageSource.Missile, true);
            Messenger.RemoveEventListener(FightConst.UNIT_DEAD, count);
            // Parts may die together with their owner, so several deaths are fine, but nobody may
            // be reported twice and the unit itself must come last.
            Assert.True(dead.Distinct().Count() == dead.Count && dead[^1] == unit, $"{who}, died {dead.Count} times");
            Assert.True(units.enemyUnitMangerList.Count + units.friendUnitMangerList.Count == 0, $"{who}, left somebody in a list");
            field.Run(3.2f);
            Assert.True(!unit.Exists() || order.specificType == UnitSpecificType.Stronghold, $"{who}, is still there");
            // A stronghold outlives its capture, so it is removed by hand before the next row is
            // created.
            if (unit.Exists())
                unit.Object.Destroy();
        }
    }

    /// <summary>
    /// The next drone does not make the one before it vanish, which the player may be following. The radar shows all units in a list, so the old one must not
    /// stay there for good.
    /// </summary>
    [Fact]
    public void ADroneIsForgottenWhenItIsFarAway()
    {
        const int First = 8011, Second = 8021;
        const float WholeWay = 60f;
        using Skirmish field = Skirmish.OfMission(8);
        // Nobody displays dialogue here, so the listener runs the continuation of a line at once.
        // A line without one gets an empty sequence.
        Messenger.AddEventListener(Constant.DIALOGUE_LINE, (_, then) => FightMgr.Inst!.Run(then ?? Enumerable.Empty<Wait>().GetEnumerator()));
        field.Begin();
        List<UnitWrap> friends = FightUnitsInfo.Instance.friendUnitMangerList;
        // The callback returns true to go on, so the run ends when the second drone appears, or
        // after 300 seconds.
        field.Run(300f, () =>
        {
            // A kill takes the unit out of this list at once, so the loop needs a copy; changing a
            // list while enumerating it throws.
            foreach (UnitWrap enemy in FightUnitsInfo.Instance.enemyUnitMangerList.ToArray())
                enemy.Damage("", 1e6f, DamageSource.Missile, true);
            return !friends.Exists(static friend => friend.unitAction.combatId == Second);
        });
        Assert.Contains(friends, static friend => friend.unitAction.combatId == Second);
        Assert.Contains(friends, static friend => friend.unitAction.combatId == First);
        field.Run(WholeWay);
        Assert.DoesNotContain(friends, static friend => friend.unitAction.combatId == First);
        Assert.All(friends, static friend => Assert.True(friend.Exists()));
    }

    /// <summary>A drone that has delivered its letter neither stops in the air nor counts as lost, also while the next one is still announced.</summary>
    [Fact]
    public void ADroneFliesOnAfterItsDelivery()
    {
        const int SecondWave = 10802;
        using Skirmish field = Skirmish.OfMission(8);
        FightMgr fight = FightMgr.Inst!;
        bool lost = false;
        Messenger.AddEventListener(Constant.BATTLE_TIP, (_, _) => lost = true);
        Messenger.AddEventListener(Constant.DIALOGUE_LINE, (_, then) => fight.Run(then ?? Enumerable.Empty<Wait>().GetEnumerator()));
        field.Begin();
        // Stops as soon as the second wave begins, when the first drone has delivered but its
        // successor is not there yet. Single below depends on that moment.
        field.Run(200f, () =>
        {
            foreach (UnitWrap enemy in FightUnitsInfo.Instance.enemyUnitMangerList.ToArray())
                enemy.Damage("", 1e6f, DamageSource.Missile, true);
            return field.Wave != SecondWave;
        });
        UnitWrap drone = Assert.Single(FightUnitsInfo.Instance.friendUnitMangerList, static friend => friend.unitAction.specificType == UnitSpecificType.Pilotless);
        Vector3 before = drone.Object.Position;
        field.Run(1f);
        // After one second the distance flown should equal the speed, give or take a tenth: at
        // speed 100, between 90 and 110. A drone that hovers would give about 0.
        Assert.InRange(Vector3.Distance(before, drone.Object.Position), 0.9f * drone.Speed(), 1.1f * drone.Speed());
        drone.Damage("", 1e6f, DamageSource.Missile, true);
        field.Run(1f);
        Assert.False(drone.Exists());
        Assert.False(lost);
    }

    /// <summary>Whether a unit is placed by another one: turrets, weak points, and units that start from a launch pad.</summary>
    static bool IsPart(Configs.MapStroyCombatData row) => row.unitSpecificType == (int)UnitSpecificType.Weakness
        || WarShipAttrMgr.Instance.tableData.mDataMap.Values.Any(ship => ship.childCombatIds.Contains(row.combatId))
        || WeaknessAttrMgr.Instance.tableData.mDataMap.Values.Any(point => point.childCombatId == row.combatId)
        || BuidingAttrMgr.Instance.tableData.mDataMap.Values.Any(pad => pad.childCombatId == row.combatId);

    static void CheckPlace(SceneObject unit, UnitKind kind, Configs.MapStroyCombatData row, string who)
    {
        if (row.placementMode != 0)
            return;
        // Both heights are taken above the ground at their own spot, so a unit moved sideways onto
        // a hill is judged fairly. A row at height 50 over ground at 30 wants 20; a land unit may
        // then stand more than 8 and less than 30 above its ground.
        float over = unit.Position.Y - Ground.HeightAt(unit.Position.X, unit.Position.Z), wanted = row.posY[0] - Ground.HeightAt(row.posX[0], row.posZ[0]);
        switch (kind.Footing)
        {
            // Submarines and missiles match no case, so their height is not checked.
            case Footing.Air when kind.Kind is not (UnitSpecificType.Submarine or UnitSpecificType.Missile):
                Assert.True(over > 60f, $"{who}, flies {over:0} m above the ground");
                break;
            case Footing.Land:
                Assert.True(over is >= 0.9f and < 30f
                    && MathF.Abs(wanted - over) < 12f, $"{who}, stands {over:0} m above the ground; its row wants {wanted:0}");
                Assert.True(Ground.HeightAt(unit.Position.X, unit.Position.Z) > 0.5f || row.posY[0] <= 2f, $"{who}, stands in the sea");
                break;
            case Footing.Sea:
                // Exact equality is intended: the ground height reported at that spot must be the
                // water line itself, so land under a ship fails.
                Assert.True(unit.Position.Y == Ground.WaterLine && over == 0f, $"{who}, floats {over:0} m above land");
                break;
        }
    }
}
