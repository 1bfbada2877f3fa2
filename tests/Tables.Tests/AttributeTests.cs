/*
 * Tests how the values of planes, weapons and chips are put together from several tables. The
 * constructor installs a small TableSet and a fixed player before each test, and Dispose removes
 * them, because the managers read the shared current set. Messages from the tables are collected
 * in errors, so a test can also check that a gap was reported.
 */
namespace Saltwing.Tables.Tests;

public sealed class AttributeTests : IDisposable
{
    sealed class Player : IPlayerState
    {
        /// <summary>
        /// Part 0 at level 2 leads to the row with PlaneId 5 and Level 2. Its FireControl names
        /// upgrade row 1, which adds 3 damage.
        /// </summary>
        public int PartLevel(int planeId, int part) => part == 0 ? 2 : 0;
        public IReadOnlyDictionary<string, float> ChipTotals(int planeId, bool pvp) =>
            new Dictionary<string, float> { [PAttrType.Damage] = 7, [PAttrType.MissileAcc] = 1 };
        /// <summary>
        /// The 10 becomes the factor 1.1 on damage. The 50 on the lifetime must have no effect.
        /// </summary>
        public IReadOnlyDictionary<string, float> RefitPercents(int planeId) =>
            new Dictionary<string, float> { [PAttrType.Damage] = 10, [PAttrType.MissileLifeTime] = 50 };
    }

    readonly List<string> errors = [];

    public AttributeTests()
    {
        TableSet set = TableSet.FromTexts(
            ("PlaneBasicAttr", """{"mDataList":[{"MDmg":100,"MAcc":10,"MLifeTime":6,"Armor":1000,"MLockSpd":1}]}"""),
            ("PlayerPlaneCustomAttr", """{"mDataMap":{"5":{"id":"5","MDmg":20,"MAcc":500,"Armor":-100},"default":{"id":"default"}}}"""),
            ("CannonAttr", """{"mDataMap":{"31":{"id":"31","name":"a","CDmg":5}}}"""),
            ("MissileAttr", """{"mDataMap":{"21":{"id":"21","name":"b","MDmg":200,"MAcc":40,"MLifeTime":2,"Armor":9},"22":{"id":"22","MDmg":50}}}"""),
            ("MultiMissileAttr", """{"mDataMap":{"8":{"id":"8","specialType":"RangeDmgMis","MLockSpdList":[1,3],"damageRange":"300|0.5","MDmg":"50|0.5|2","MReloadSpd":"0.1"}}}"""),
            ("PlaneUpGrade", """{"mDataMap":{"502":{"Id":502,"PlaneId":5,"Level":2,"FireControl":"1"}}}"""),
            ("PlaneUpGradeAttr", """{"mDataMap":{"1":{"id":"1","MDmg":3}}}"""),
            ("ChipAttr", """{"mDataMap":{"1":{"id":"1","MDmg":3,"Armor":5},"2":{"id":"2","MDmg":5},"default":{"id":"default","Speed":1}}}"""));
        set.LogError = errors.Add;
        set.Player = new Player();
        TableSet.Use(set);
    }

    public void Dispose() => TableSet.Use(null);

    [Fact]
    public void EachAttributeAddsUpItsOwnTerms()
    {
        var plane = new PlayerPlaneAttribute("5", false);
        plane.SetWeapon("21");
        // Plane, custom row, upgrade, weapon and chips add up to 330, and the refit makes that
        // 363. Without the weapon it is 130 and 143.
        Assert.Equal((100 + 20 + 3 + 200 + 7) * 1.1f, plane.GetAttribute(PAttrType.Damage, true), 3);
        Assert.Equal((100 + 20 + 3 + 7) * 1.1f, plane.GetAttribute(PAttrType.Damage, false), 3);
        // The 500 of the custom row is left out here, as are the refit percentage for the lifetime
        // and the weapon's 9 for Hp below.
        Assert.Equal(10 + 40 + 1, plane.GetAttribute(PAttrType.MissileAcc, true));
        Assert.Equal(8, plane.GetAttribute(PAttrType.MissileLifeTime, true));
        Assert.Equal(900, plane.GetAttribute(PAttrType.Hp, true));
        Assert.Empty(errors);
        // An unknown attribute gives 0 and one error instead of an exception.
        Assert.Equal(0, plane.GetAttribute("Luck", true));
        Assert.Single(errors);
    }

    [Fact]
    public void AMissileForSeveralTargetsScalesThePlanesValues()
    {
        var plane = new PlayerPlaneAttribute("5", false);
        plane.SetWeapon("21");
        plane.SetMultiMissile("8");
        // "50|0.5|2" means 50 plus half of the plane's 143, so 121.5. The 200 of the weapon does
        // not count, although it is set. The third number is the scale checked below.
        Assert.Equal(50 + (100 + 20 + 3 + 7) * 1.1f * 0.5f, plane.GetMultiMisAttr(PAttrType.Damage), 3);
        Assert.Equal(0.1f, plane.GetMultiMisAttr(PAttrType.MissileFireRate));
        // The plane's own lock value of 1 is added to each entry of [1, 3].
        Assert.Equal([2, 4], plane.GetLockDurationList());
        Assert.Equal((2, 1), (plane.GetAntiInvisibleScale(PAttrType.Damage), plane.GetAntiInvisibleScale(PAttrType.Speed)));
        Assert.Equal((300, 0.5f), (plane.multiMisAttr!.damageRange, plane.multiMisAttr.damageMinPro));
        Assert.Equal(0, plane.GetMultiMisAttr(PAttrType.LockSpeed));
        Assert.Single(errors);
    }

    [Fact]
    public void CannonsAndMissilesShareTheirLimits()
    {
        WeaponAttrMgr weapons = WeaponAttrMgr.Instance;
        // The cannon's CDmg of 5 does not lower the minimum, which comes from the missiles' 50 and
        // 200.
        Assert.Equal((50, 200), (weapons.GetMinValue(PAttrType.Damage), weapons.GetMaxValue(PAttrType.Damage)));
        Assert.Equal((WeaponType.Cannon, WeaponType.Missile), (weapons.GetAttr("31").weaponType, weapons.GetAttr("22").weaponType));
        Assert.Throws<KeyNotFoundException>(() => weapons.GetAttr("99"));
    }

    [Fact]
    public void ChipsSumUpWithWhatTheirNextLevelAdds()
    {
        var totals = new Dictionary<string, ChipAttrListData>();
        ChipAttrMgr.Instance.AddChipAttrWithDelta(totals, 1, 2);
        // Next chip 0 means there is no further level: the 3 is added again, but the difference
        // stays 5 - 3 = 2. Chip 2 has no armor, and that counts as 0 and not as -5.
        ChipAttrMgr.Instance.AddChipAttrWithDelta(totals, 1, 0);
        Assert.Equal((6, 2), (totals[PAttrType.Damage].attr, totals[PAttrType.Damage].addNum));
        Assert.Equal((10, 0), (totals[PAttrType.Hp].attr, totals[PAttrType.Hp].addNum));

        var sums = new Dictionary<string, float>();
        // Chip 77 has no row, so the default row is used and one error is logged.
        ChipAttrMgr.Instance.AddChipAttr(sums, 77);
        Assert.Equal(1, sums[PAttrType.Speed]);
        Assert.Single(errors);
    }
}
