namespace Saltwing.Battle.Tests;

public sealed class AutopilotTests
{
    /// <summary>A pilot who leaves the area low has no controls to save himself with.</summary>
    [Theory]
    [InlineData(-3757f, 60f, 8050f, 0f)]
    [InlineData(8050f, 386f, -4830f, 90f)]
    public void ItFliesOverWhatStandsBeyondTheEdge(float x, float y, float z, float heading)
    {
        using var field = new Skirmish(place: TerrainNames.Map_Plateau);
        field.AddPlayer(new Vector3(x, y, z));
        field.Player!.Object.Rotation = Space.Euler(0f, heading, 0f);
        PlayerPlaneFlightRange range = field.Player.Object.Get<PlayerPlaneFlightRange>()!;
        field.Run(0.8f);
        Assert.True(range.IsAutoPiloting);
        field.Run(10f, () => field.Player is not null && range.IsAutoPiloting);
        Assert.True(field.Player is not null, "it flew into a hill");
    }
}
