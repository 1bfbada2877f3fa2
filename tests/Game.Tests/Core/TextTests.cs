using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.Json;

namespace Saltwing.Game.Tests;

public sealed class TextTests
{
    /// <summary>For a missing text, players would see its path.</summary>
    [Theory]
    [InlineData(typeof(TableSet))]
    [InlineData(typeof(Messenger))]
    [InlineData(typeof(GameSession))]
    public void EveryTextThatTheCodeNamesExists(Type inProject)
    {
        using var stage = new GameStage();
        string[] paths = [.. Paths("", JsonDocument.Parse(CfgDataReader.ReadConfigText("Language_enUS")).RootElement)];
        string[] groups = [.. paths.Select(path => path[..(path.IndexOf('/') + 1)]).Distinct()];

        // the code may add the rest of a path at runtime, so only the beginning must exist
        Assert.DoesNotContain(Words(inProject), word => groups.Any(word.StartsWith) && !word.Contains(' ') && !paths.Any(path => path.StartsWith(word)));
    }

    static IEnumerable<string> Paths(string above, JsonElement group) => group.EnumerateObject().SelectMany(member =>
        member.Value.ValueKind == JsonValueKind.Object ? Paths(above + member.Name + "/", member.Value) : [above + member.Name]);

    /// <summary>Every text constant in a project's code.</summary>
    static List<string> Words(Type inProject)
    {
        using var file = new PEReader(File.OpenRead(inProject.Assembly.Location));
        MetadataReader code = file.GetMetadataReader();
        var words = new List<string>();
        for (UserStringHandle at = code.GetNextHandle(MetadataTokens.UserStringHandle(0)); !at.IsNil; at = code.GetNextHandle(at))
            words.Add(code.GetUserString(at));
        return words;
    }
}
