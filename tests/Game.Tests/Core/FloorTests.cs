using System.Reflection;

namespace Saltwing.Game.Tests;

/// <summary>The house is a tower: a project knows only the floors below it that are named here.</summary>
public class FloorTests
{
    [Theory]
    [InlineData("Saltwing.Engine")]
    [InlineData("Saltwing.Protocol")]
    [InlineData("Saltwing.Tables")]
    [InlineData("Saltwing.Rooms", "LiteNetLib")]
    [InlineData("Saltwing.Window", "Saltwing.Engine", "Raylib-cs")]
    [InlineData("Saltwing.Server", "Saltwing.Protocol", "Saltwing.Rooms", "Saltwing.Tables")]
    [InlineData("Saltwing.Battle", "Saltwing.Engine", "Saltwing.Rooms", "Saltwing.Tables")]
    [InlineData("Saltwing.Game", "Saltwing.Battle", "Saltwing.Engine", "Saltwing.Protocol", "Saltwing.Rooms", "Saltwing.Tables")]
    [InlineData("Saltwing", "Saltwing.Battle", "Saltwing.Engine", "Saltwing.Protocol", "Saltwing.Rooms", "Saltwing.Tables", "Saltwing.Game", "Saltwing.Window")]
    public void AProjectKnowsOnlyTheFloorsBelow(string project, params string[] below)
    {
        IEnumerable<string> known = Assembly.Load(project).GetReferencedAssemblies().Select(other => other.Name!)
            .Where(name => name.StartsWith("Saltwing") || name.StartsWith("Raylib") || name.StartsWith("LiteNet"));

        Assert.Empty(known.Except(below));
    }
}
