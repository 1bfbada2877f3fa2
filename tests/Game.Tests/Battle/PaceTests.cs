/*
 * Checks that slow-downs and added speed can overlap and be taken back in another order without
 * changing the base speed.
 */
namespace Saltwing.Game.Tests;

public sealed class PaceTests
{
    [Fact]
    public void SlowDownsEndAtTheBaseSpeedInAnyOrder()
    {
        var unit = new UnitAttribute { NormalSpeed = 300f };
        unit.Pace.SpeedDownBuff(100f);
        unit.Pace.SpeedDownBuff(20f);
        unit.Pace.OilDropAddSpeed(30f);
        // The slow-downs are percentages. The 100 takes all of the 300, so only the added 30 is
        // left. Without it, 300 less 20 percent plus 30 gives 270.
        Assert.Equal(30f, unit.NormalSpeed);
        unit.Pace.SpeedDownBuffResume(100f);
        Assert.Equal(270f, unit.NormalSpeed, 0.01f);
        unit.Pace.SpeedDownBuffResume(20f);
        unit.Pace.OilDropAddSpeed(-30f);
        Assert.Equal(300f, unit.NormalSpeed);
    }
}
