namespace Saltwing.Game.Tests;

public class PilotTests
{
    [Theory]
    [InlineData(9f, 0f)]
    [InlineData(10.01f, -31f)]
    [InlineData(20f, -41.5f)]
    [InlineData(90f, -45f)]
    [InlineData(-20f, 41.5f)]
    public void PlanesLeanIntoTheirTurns(float turn, float bank) =>
        Assert.Equal(bank, PlaneAIAPI.BankAngle(Quaternion.Identity, Space.Euler(0f, turn, 0f)), 0.1f);

    [Theory]
    [InlineData(0f, 1)]
    [InlineData(60f, 2)]
    [InlineData(100f, 3)]
    [InlineData(170f, 4)]
    [InlineData(190f, 5)]
    [InlineData(-100f, 6)]
    [InlineData(-60f, 7)]
    [InlineData(-10f, 8)]
    public void SectorsRunAroundTheTarget(float bearing, int sector)
    {
        using var world = new World(new WorldOptions { AssetFolder = Path.GetTempPath() });
        var target = new SceneObject("target") { EulerAngles = new Vector3(0f, 30f, 0f) };
        var plane = new SceneObject("plane") { Position = Space.Rotate(Space.Euler(0f, 30.01f + bearing, 0f), new Vector3(0f, 200f, 500f)) };
        Assert.Equal(sector, PlaneAIAPI.TargetSector(target, plane));
    }
}
