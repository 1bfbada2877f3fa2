/*
 * Tests that AttributePack gives the weapons of plane 1012 the right type, targets, locks and
 * damage, inside a GameStage that xUnit creates and disposes with each test case.
 */
using System.Globalization;

namespace Saltwing.Game.Tests;

public sealed class AttributePackTests : IDisposable
{
    const string Plane = "1012";

    readonly GameStage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("5000002", MisDamageType.Normal, MisTgtType.air, 4)]
    [InlineData("5000004", MisDamageType.Range, MisTgtType.air, 1)]
    [InlineData("5000010", MisDamageType.AntiInvisible, MisTgtType.invisible, 1)]
    public void SpecialMissilesKnowWhomTheyHit(string id, MisDamageType damage, MisTgtType targets, int locks)
    {
        MultiMisAttribute missile = AttributePack.MultiMissile(Plane, id);
        Assert.Equal((damage, targets, locks), (missile.damageType, missile.targetType, missile.lockNum));
        // The list may be longer than the lock count, but only entries strictly between 0 and 10
        // seconds count as locks.
        Assert.Equal(locks, missile.lockDurationList.Count(static seconds => seconds is > 0f and < 10f));
        // Comparing two booleans checks both directions: a Range missile needs a minimum between
        // zero and its base damage, and the others must not have one.
        Assert.Equal(damage == MisDamageType.Range, missile.damageMin > 0f && missile.damageMin < missile.baseDamage);
        Assert.Equal(damage == MisDamageType.AntiInvisible, missile.antiInvisibleRotAnglePerSecPer > 0f);
    }

    [Fact]
    public void RocketsTakeAShareOfThePlanesDamage()
    {
        MisAttribute missile = AttributePack.Missile(Plane, WeaponAttrMgr.FreeMissile);
        // Without the weapon's own damage, the plane's part remains. A rocket text of "100|0.5"
        // and a part of 40 would give 100 + 0.5 * 40 = 120.
        float own = missile.baseDamage - WeaponAttrMgr.Instance.GetAttr(WeaponAttrMgr.FreeMissile).GetProperty(PAttrType.Damage);
        float[] damage = [.. RocketShellMgr.Instance.GetById("5000008")!.damage.Split('|').Select(static n => float.Parse(n, CultureInfo.InvariantCulture))];
        Assert.Equal(damage[0] + damage[1] * own, AttributePack.RocketShell(Plane, "5000008")!.baseDamage, 0.01f);
        Assert.Null(AttributePack.RocketShell(Plane, "1"));
    }
}
