/*
 * Compares what the code really refers to with the lists in the test data. One test loads built
 * assemblies and reads the assembly names from their metadata. The other compiles a project's
 * sources in memory and adds one folder after another to the same compilation, so the order of the
 * folder names is itself the rule. Errors are collected after each folder, and those that have
 * gone once all folders are in point to a reference upwards.
 */
using System.Reflection;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

namespace Saltwing.Game.Tests;

/// <summary>Checks the layers of the code: a project may only reference the lower projects that are named here.</summary>
public sealed class FloorTests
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
        // The C# compiler records a reference only when code uses it, so an unused project
        // reference does not show up here. Names without one of these three prefixes, such as
        // those of the runtime, are not checked.
        IEnumerable<string> known = Assembly.Load(project).GetReferencedAssemblies().Select(other => other.Name!)
            .Where(name => name.StartsWith("Saltwing") || name.StartsWith("Raylib") || name.StartsWith("LiteNet"));

        // The lists are upper bounds: a reference that is allowed but not used passes.
        Assert.Empty(known.Except(below));
    }

    /// <summary>
    /// The folders of a project are layers, too. They are compiled here from the lowest to the highest, and each must compile without those above it.
    /// </summary>
    [Theory]
    [InlineData("Engine", "Maths", ".", "Assets", "Input", "Settings", "Time", "World", "Collision", "Drawing", "Items", "Motion", "Sound", "Ui")]
    [InlineData("Battle", "Session", "Names", "Events", "Land", "Util", "Pools", "Units", "Weapons", "Flight", "Player", "Sites", "Ai", "Rooms", "Buffs",
        "Missions", ".", "Rehearsal")]
    [InlineData("Server", "Data", "Network", "Rooms", "World", "Requests", "Social", "Shop", "Tasks", "Battles", "Teams", ".")]
    [InlineData("Game", ".", "Core", "Models", "Presentation", "Effects", "Maps", "Data", "Ui", "Net", "Platform", "Account", "Battle", "Dev", "Lobby",
        "Startup")]
    public void AFolderKnowsOnlyTheFoldersBelow(string project, params string[] fromTheGround)
    {
        string root = AppContext.BaseDirectory;
        // Climbs from the test's output folder to the one that holds the solution, so the sources
        // must lie above the running test.
        while (!File.Exists(Path.Combine(root, "Saltwing.slnx")))
            root = Path.GetDirectoryName(root)!;
        root = Path.Combine(root, "src", project);
        // A path with two or more parts is filed under its first: Ui/Lists/A.cs goes to "Ui", and
        // A.cs directly in the project goes to ".".
        ILookup<string, string> folders = Directory.GetFiles(root, "*.cs", SearchOption.AllDirectories)
            .ToLookup(file => Path.GetRelativePath(root, file).Split(Path.DirectorySeparatorChar) is [var folder, _, ..] ? folder : ".");
        // A folder missing from the list would never be compiled below, and its references would
        // go unnoticed.
        Assert.Empty(folders.Select(static folder => folder.Key).Except([.. fromTheGround, "bin", "obj"]));

        // The runtime's list of loadable assemblies serves as references. The project's own
        // assembly must be left out, or types of higher folders would be found in it and no error
        // would appear.
        IEnumerable<string> known = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Where(file => Path.GetFileName(file) != $"Saltwing.{project}.dll");
        CSharpCompilation house = CSharpCompilation.Create(project, folders.SelectMany(static files => files).Where(IsForAll).Select(Read),
            known.Select(static file => MetadataReference.CreateFromFile(file)), new(OutputKind.DynamicallyLinkedLibrary, allowUnsafe: true));
        List<Diagnostic> missing = [];
        foreach (string folder in fromTheGround)
        {
            SyntaxTree[] floor = [.. folders[folder].Where(static file => !IsForAll(file)).Select(Read)];
            // A compilation is immutable. Errors reads this variable, so the new one must be
            // stored before the next line asks for diagnostics.
            house = house.AddSyntaxTrees(floor);
            // AddRange enumerates at once, so these are the errors at this height; the same
            // function asks the complete compilation after the loop.
            missing.AddRange(floor.SelectMany(Errors));
        }
        // errors that remain with all folders are about code that generators write
        Diagnostic[] higherUp = [.. missing.Where(error => !Errors(error.Location.SourceTree!).Any(still => still.Location == error.Location))];
        Assert.Empty(higherUp);

        IEnumerable<Diagnostic> Errors(SyntaxTree file) =>
            house.GetSemanticModel(file).GetDiagnostics().Where(static found => found.Severity == DiagnosticSeverity.Error);

        static bool IsForAll(string file) => file.Contains("GlobalUsings");

        static SyntaxTree Read(string file) => CSharpSyntaxTree.ParseText(File.ReadAllText(file), new(LanguageVersion.Preview), file);
    }
}
