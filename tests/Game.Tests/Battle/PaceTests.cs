namespace Saltwing.Game.Tests;

public sealed class PaceTests
{
    [Fact]
    public void SlowDownsEndAtTheBaseSpeedInAnyOrder()
    {
        var unit = new UnitAttribute { NormalSpeed = 300f };
        unit.Pace.Slow(100f);
        unit.Pace.Slow(20f);
        unit.Pace.Bonus = 30f;
        Assert.Equal(30f, unit.NormalSpeed);
        unit.Pace.Resume(100f);
        Assert.Equal(270f, unit.NormalSpeed, 0.01f);
        unit.Pace.Resume(20f);
        unit.Pace.Bonus = 0f;
        Assert.Equal(300f, unit.NormalSpeed);
    }
}
