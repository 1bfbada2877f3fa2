/*
 * Checks that upgrades and the texts about them hold true. The first two tests put a fake player
 * with a single fitting into the tables, let Numbers pack the first plane and its free weapons,
 * and ask Differ whether any value moved away from the plain plane. The last test hands a phrase
 * to ClaimCheck and expects claims without faults.
 */
namespace Saltwing.Battle.Tests;

/// <summary>What the tables and the display say about planes and weapons must be true in a battle.</summary>
public sealed class PromiseTests
{
    sealed class Owner : IPlayerState
    {
        /// <summary>
        /// No part has the number -1, so by default PartLevel gives Level for each part. With Part
        /// = 3, part 3 is at level 2 and the others stay at 1.
        /// </summary>
        public int Part { get; init; } = -1;
        public int Chip { get; init; }
        public int Refit { get; init; }
        public int Level { get; init; } = 1;

        public int PartLevel(int planeId, int part) => part == Part ? 2 : Level;

        public IReadOnlyDictionary<string, float> ChipTotals(int planeId, bool pvp) => Fittings.ChipTotals([Chip], pvp);

        public IReadOnlyDictionary<string, float> RefitPercents(int planeId) => Fittings.RefitPercents([Refit]);
    }

    /// <summary>Upgrades must have an effect even if the plane's parts have a low level.</summary>
    [Fact]
    public void EveryPartChipAndRefitChangesThePlane()
    {
        using var field = new Skirmish();
        float[] plain = Numbers(field, new());
        IEnumerable<Owner> fittings =
        [
            .. Enumerable.Range(0, 7).Select(static part => new Owner { Part = part }),
            .. ChipMgr.Instance.tableData.mDataMap.Values.Select(static chip => new Owner { Chip = chip.id }),
            .. EquipmentMgr.Instance.tableData.mDataMap.Values.Select(static refit => new Owner { Refit = int.Parse(refit.id) }),
        ];
        foreach (Owner owner in fittings)
            Assert.True(Differ(Numbers(field, owner), plain), $"part {owner.Part}, chip {owner.Chip}, refit {owner.Refit} does nothing");
    }

    /// <summary>A refit raises a value by a percentage, which does nothing for some new parts. The shop must say so then.</summary>
    [Fact]
    public void WhoBuysARefitReadsWhenItHelps()
    {
        using var field = new Skirmish();
        float[] plain = Numbers(field, new() { Level = 0 });
        // Parts are at level 0 on both sides of the comparison, so only the refit can make a
        // difference.
        foreach (Configs.EquipmentData refit in EquipmentMgr.Instance.tableData.mDataMap.Values)
            Assert.True(Differ(Numbers(field, new() { Level = 0, Refit = int.Parse(refit.id) }), plain) || refit.desc.Contains("from its level 1 on"),
                $"{refit.name} does nothing for a new plane: {refit.desc}");
    }

    static float[] Numbers(Skirmish field, Owner owner)
    {
        // The owner must be in place before PackAll runs, and stays there until the next call
        // replaces it.
        field.Tables.Player = owner;
        var (plane, missile, cannon) = AttributePack.PackAll(Rows.FirstPlaneCode, WeaponAttrMgr.FreeMissile, WeaponAttrMgr.FreeCannon);
        return
        [
            plane.RotateSpeed, plane.MaxHp, plane.BaseSpeed, plane.MaxEnergy, plane.EnergyRecover, plane.InterferLockRange, missile.baseDamage,
            missile.rotAnglePerSec, missile.lockRange, missile.cd, cannon.baseDamage, cannon.frequency, cannon.cd,
        ];
    }

    /// <summary>
    /// A change counts above 0.5 % of the plain value: 200 must move by more than 1. If the plain
    /// value is 0, any change counts.
    /// </summary>
    static bool Differ(float[] numbers, float[] plain) =>
        numbers.Zip(plain).Any(static pair => MathF.Abs(pair.First - pair.Second) > 0.005f * pair.Second);

    /// <summary>A selection. ./rehearse promises measures all of them.</summary>
    [Theory]
    [InlineData("Boost and turn")]
    [InlineData("it shakes off a missile")]
    [InlineData("hard to miss at close range")]
    [InlineData("Stealth")]
    [InlineData("Aim at the hull")]
    public void IsKept(string words)
    {
        (string Claim, string? Fault)[] findings = ClaimCheck.Measure(words);
        // Assert.All passes on an empty list, so a phrase that matches no claim has to fail here.
        Assert.NotEmpty(findings);
        Assert.All(findings, static finding => Assert.True(finding.Fault is null, $"{finding.Claim}: {finding.Fault}"));
    }
}
