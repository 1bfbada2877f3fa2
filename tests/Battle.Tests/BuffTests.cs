/*
 * Checks what buffs, buff offers and passive skills do to a plane. The test framework builds the
 * class anew for each case, so each starts with a fresh battle and one player plane in the air.
 * Give hands a buff straight to the shared BuffMgr, and the tests then read the result from Own,
 * from the manager's list of lasting buffs or from events of FightMgr. Tests that destroy the
 * plane must add the next one themselves and run the battle briefly before they look.
 */
namespace Saltwing.Battle.Tests;

public sealed class BuffTests : IDisposable
{
    readonly Skirmish sky = new();

    public BuffTests()
    {
        sky.AddPlayer(new Vector3(0f, 1500f, 0f));
        sky.Run(0.1f);
    }

    /// <summary>
    /// Looked up at each use, so after a change of planes it means the new plane. A stored copy
    /// would still show the old one.
    /// </summary>
    PlaneAttribute Own => sky.Player!.planeProperty;

    public void Dispose() => sky.Dispose();

    [Fact]
    public void LastingBuffsGoOverToTheNextPlane()
    {
        Give("MDmgPer", 10);
        // The doubled card counts twice: 10 + 2 × 10 = 30 percent, the 0.3 expected below.
        Give("MDmgPer", 10, doubled: true);
        Give("ERecPer", 15);
        Give("CDmgPer", 20);
        var told = new List<BuffType>();
        // Listening starts after the four gifts, so the list records only what is announced while
        // planes change. It must stay empty, because handing a buff over is not a new gift.
        FightMgr.Inst!.Listen<BuffFelt>(felt => told.Add(felt.Type));
        for (int plane = 0; plane < 2; plane++)
        {
            Assert.Equal(0.3f, sky.Player!.missilePropertyToAir.damageAddPercent, 0.001f);
            Assert.Equal(0.2f, sky.Player.cannonProperty.damageAddPercent, 0.001f);
            Assert.Equal(0.15f, Own.EnergyRecoverAdd, 0.001f);
            sky.Player.Damage("", 1e6f, DamageSource.Clear, false);
            sky.Run(0.5f);
            sky.AddPlayer(new Vector3(0f, 1500f, 0f));
            sky.Run(0.1f);
        }
        // Still four after two changes of plane: the buffs are applied again without being entered
        // again.
        Assert.Equal(4, BuffMgr.Instance.Lasting.Count);
        Assert.Empty(told);
    }

    /// <summary>The repair comes in six parts, whatever the frame rate.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(50)]
    [InlineData(60)]
    [InlineData(144)]
    public void ASlowRepairHealsWhatItsCardSays(int pictures)
    {
        // The hull starts almost empty, so that the limit of MaxHp cannot cut the repair short.
        Own.Hp = 1f;
        Give("HpRecDuration", 10, "2|5");
        sky.Run(12f, frame: 1f / pictures);
        Assert.Equal(10f, (Own.Hp - 1f) / Own.MaxHp * 100f, 0.05f);
    }

    [Theory]
    [InlineData(false, 10f)]
    [InlineData(true, 20f)]
    public void ASlowRepairComesInEqualPartsAndEndsWithThePlane(bool doubled, float percent)
    {
        Own.Hp = 1f;
        var times = new List<(float Time, float Percent)>();
        float start = sky.Time, before = 1f;
        void Look()
        {
            if (Own.Hp != before)
                times.Add((sky.Time - start, (Own.Hp - before) / Own.MaxHp * 100f));
            before = Own.Hp;
        }
        Give("HpRecDuration", 60, "2|5", doubled);
        Look();
        // The hull goes back to 1 after each look. Otherwise the doubled repair, six parts of 20
        // percent, would reach the limit. Setting before as well keeps the reset from being
        // recorded as a change.
        sky.Run(5f, () => { Look(); Own.Hp = before = 1f; return true; });
        // Of the six parts, three fall within 5 seconds: 60 / 6 = 10 percent each, or 20 when
        // doubled, with the third at 4 seconds.
        Assert.Equal(3, times.Count);
        Assert.All(times, heal => Assert.Equal(percent, heal.Percent, 0.1f));
        Assert.Equal(4f, times[2].Time, 0.05f);

        // Three parts are still due when the plane is destroyed. The next plane must receive none
        // of them, so its hull stays at exactly 1.
        sky.Player!.Damage("", 1e6f, DamageSource.Clear, false);
        sky.Run(0.1f);
        sky.AddPlayer(new Vector3(0f, 1500f, 0f));
        Own.Hp = 1f;
        sky.Run(6f);
        Assert.Equal(1f, Own.Hp);
    }

    [Theory]
    [InlineData("ShieldRec", 30, 30f)]
    [InlineData("ShieldRecBaseHp", 10, 100f)]
    public void ShieldsGrowUpToTheirMost(string type, int value, float expected)
    {
        (Own.MaxHp, Own.MaxShield, Own.Shield) = (1000f, 150f, 0f);
        Give(type, value);
        // ShieldRec adds points, so 30 gives 30. ShieldRecBaseHp adds a percentage of the hull's
        // maximum, so 10 gives 100 of 1000.
        Assert.Equal(expected, Own.Shield);
        // Ten times the value would give 300 or 1000 points, both above the limit of 150.
        Give(type, value * 10);
        Assert.Equal(150f, Own.Shield);
    }

    /// <summary>Row 33 repairs 450 HP, row 51 gives 100 shield, row 1 strengthens missiles.</summary>
    [Theory]
    [InlineData(33, 0f, 0f, true)]
    [InlineData(33, 600f, 0f, false)]
    [InlineData(51, 0f, 0f, true)]
    [InlineData(51, 0f, 250f, false)]
    [InlineData(1, 1000f, 300f, true)]
    public void OnlyWhatHelpsTwiceIsWorthDoubling(int id, float hp, float shield, bool worth)
    {
        (Own.MaxHp, Own.Hp, Own.MaxShield, Own.Shield) = (1000f, hp, 300f, shield);
        // A second card must still find something to repair. With 600 of 1000 HP, 400 are missing
        // and one card of 450 covers them; with 250 of 300 shield, 50 are missing and one card of
        // 100 does.
        Assert.Equal(worth, BuffMgr.IsWorthDoubling(BuffDataMgr.Instance.GetBuffData(id)));
    }

    /// <summary>Rows 33 and 51 repair hull and shield.</summary>
    [Theory]
    [InlineData(1000f, 300f)]
    [InlineData(999f, 300f, 33)]
    [InlineData(1000f, 299f, 51)]
    public void NobodyIsOfferedARepairOfWhatIsWhole(float hp, float shield, params int[] repairs)
    {
        (Own.MaxHp, Own.Hp, Own.MaxShield, Own.Shield) = (1000f, hp, 300f, shield);
        // A single missing point is enough to bring the repair card back. Sorting the ids makes
        // the order of the draw irrelevant.
        Assert.Equal([1, .. repairs], BuffOffer.Draw([33, 51, 1], [1, 1, 1], false).Select(static card => card.id).Order());
    }

    /// <summary>A player who pays for other cards must get at least one new kind, even when nothing needs a repair.</summary>
    [Fact]
    public void EachOfferHasMoreThanThreeKindsForAWholePlane()
    {
        (Own.Hp, Own.Shield) = (Own.MaxHp, Own.MaxShield);
        (int, int[] Cards, int[] Weights)[] offers =
        [
            .. SurvivalDataMgr.Instance.tableData.mDataMap.Values.Select(static row => (row.survivalWaveId, row.buffList, row.buffProList)),
            .. MapStroyMgr.Instance.tableData.mDataMap.Values.Select(static row => (row.waveId, row.buffList, row.buffProList)),
        ];
        // Draws are random, so the kinds are gathered over 50 draws for each offer, and cards with
        // the same exclusive value count as one kind. Waves without cards are skipped.
        Assert.All(offers.Where(static offer => offer.Cards.Length > 0), static offer => Assert.InRange(Enumerable.Range(0, 50)
            .SelectMany(_ => BuffOffer.Draw(offer.Cards, offer.Weights, false)).DistinctBy(static card => card.exclusive).Count(), 4, int.MaxValue));
    }

    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 6)]
    public void FriendsComeToHelp(bool doubled, int planes)
    {
        Give("CallFriend", 1, "21|22|23", doubled);
        List<UnitWrap> friends = FightUnitsInfo.Instance.friendUnitMangerList.FindAll(unit => unit.unitAction.unitType == UnitType.AIPlane);
        Assert.Equal(planes, friends.Count);
        // A positive product means that the player lies ahead of the friend's nose, not behind it.
        Assert.All(friends, unit => Assert.True(Vector3.Dot(unit.Object.Forward, sky.Player!.Object.Position - unit.Object.Position) > 0f));
    }

    /// <summary>Counted over several battles, because the friends can be unlucky in one.</summary>
    [Fact]
    public void FriendsHitWhatTheyAimAt()
    {
        int rounds = 0, hits = 0;
        for (int seed = 1; seed <= 5; seed++)
        {
            using var battle = new Skirmish(seed: seed);
            battle.AddPlayer(new Vector3(0f, 1500f, 0f));
            battle.Run(0.1f);
            Give("CallFriend", 1, "21|22|23");
            for (int i = -1; i <= 1; i++)
                battle.AddPlane(2, Camps.Red, new Vector3(i * 300f, 1500f, 2500f), 180f);
            FightMgr.Inst!.Listen<RoundFired>(fired => rounds += fired.Shooter.camp == Camps.Blue ? 1 : 0);
            FightMgr.Inst!.Listen<RoundHit>(hit => hits += hit.Shooter.camp == Camps.Blue ? 1 : 0);
            battle.Run(60f);
        }
        // At least one round in five must hit, so 200 rounds need 40 hits. The minimum of 1 makes
        // the test fail when nobody fires at all.
        Assert.InRange(hits, Math.Max(rounds / 5, 1), rounds);
    }

    [Fact]
    public void WhatTheRoomServerGivesIsNotGivenHere()
    {
        Give("ATKAdd_Service", 20);
        Give("no such kind", 20);
        Assert.Empty(BuffMgr.Instance.Lasting);
    }

    /// <summary>A skill acts when the hull falls to its share or below, once per plane, and never for a destroyed plane.</summary>
    [Fact]
    public void ASkillActsOnceWhenTheHullFallsToItsShare()
    {
        Configs.EquipmentData skilled = EquipmentMgr.Instance.GetById(7000303)!;
        int percent = int.Parse(skilled.triggerNum1, System.Globalization.CultureInfo.InvariantCulture);
        int given = 0;
        FightMgr.Inst!.Listen<BuffsChanged>(_ => given++);
        var hull = new PlaneAttribute { MaxHp = 1000f, Hp = 1000f };
        // The id given twice yields one skill, hence two and not three.
        Assert.Equal(2, PasSkillFactoryMgr.BuildPlaneSkills([7000303, 7000301, 7000303], hull).Count);
        hull.Hp = percent * 10f + 10f;
        Assert.Equal(0, given);
        // Hulls of 1000 make one percent 10 points. With a trigger of 30, nothing happens at 310,
        // both events come at 300, and going up to 350 and down to 250 adds none.
        hull.Hp = percent * 10f;
        Assert.Equal(2, given);
        hull.Hp = percent * 10f + 50f;
        hull.Hp = percent * 10f - 50f;
        Assert.Equal(2, given);

        var other = new PlaneAttribute { MaxHp = 1000f, Hp = 1000f };
        PasSkillFactoryMgr.BuildPlaneSkills([7000303], other);
        // This hull falls past the share straight to zero, which must not wake the skill.
        other.Hp = 0f;
        Assert.Equal(2, given);
    }

    /// <summary>
    /// Builds a row by hand instead of drawing a card, so a test can choose kind and value freely,
    /// even a kind that does not exist.
    /// </summary>
    static void Give(string type, int value, string param = "", bool doubled = false) =>
        BuffMgr.Instance.BuffFactory(new Configs.BuffDataData { type = type, value = value, param = param }, doubled);
}
