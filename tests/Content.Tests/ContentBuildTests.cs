/*
 * Runs the content build on small source folders in a temporary directory and checks when a step
 * runs, which assets are made again and what an error leaves behind. Each test writes sources
 * below content, calls Build and reads the results below build/assets. The test framework makes a
 * new instance for each test, so the folder, the output and the counters in notes start fresh,
 * while the builds within one test share them.
 */
namespace Saltwing.Content.Tests;

public sealed class ContentBuildTests : IDisposable
{
    /// <summary>A step for tests, which writes each text below content/notes in capitals. A question mark is an error.</summary>
    sealed class Notes : IContentStep
    {
        public int Runs, Made;
        public string Name => "notes";
        public IEnumerable<string> Inputs(ContentFolder content) => content.Files("notes");

        public void Run(StepRun run)
        {
            Runs++;
            foreach (string file in run.Content.Files("notes"))
            {
                string[] lines = File.ReadAllLines(file);
                // Lines count from 1 in messages, so the second line of "fine\nreally?" is
                // reported as (2). The loop does not stop at an error, and the text still goes to
                // Make afterwards.
                for (int i = 0; i < lines.Length; i++) if (lines[i].Contains('?')) run.Error(file, i + 1, "no questions");
                // The joined lines tell Make whether the text has changed. While they stay the
                // same, the delegate is not called and Made does not grow.
                run.Make("notes/" + Path.GetFileName(file), string.Concat(lines), () =>
                {
                    Made++;
                    return System.Text.Encoding.UTF8.GetBytes(string.Join('\n', lines).ToUpperInvariant());
                });
            }
        }
    }

    readonly string root = Directory.CreateTempSubdirectory("content").FullName;
    readonly StringWriter output = new();
    readonly Notes notes = new();

    public void Dispose() => Directory.Delete(root, recursive: true);

    void Write(string path, string text)
    {
        string file = Path.Combine(root, "content", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    /// <summary>
    /// Each call makes a new ContentBuild on the same root, as a second start of the build would.
    /// </summary>
    bool Build(params IContentStep[] steps) => new ContentBuild(root, output).Run(steps.Length > 0 ? steps : [notes]);

    string Asset(string path) => File.ReadAllText(Path.Combine(root, "build", "assets", path));

    string[] Catalogue => [.. Asset("catalogue.txt").Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(line => line.Split('\t')[0])];

    [Fact]
    public void OnlyWhatChangedIsMadeAgain()
    {
        Write("notes/a.txt", "one");
        Write("notes/b.txt", "two");
        Assert.True(Build());
        Assert.True(Build());
        Assert.Equal((1, 2), (notes.Runs, notes.Made));

        Write("notes/b.txt", "three");
        Assert.True(Build());
        // One changed text runs the whole step again, but a.txt is taken over: 2 made before and 1
        // now give 3.
        Assert.Equal((2, 3), (notes.Runs, notes.Made));
        Assert.Equal(("ONE", "THREE"), (Asset("notes/a.txt"), Asset("notes/b.txt")));

        File.Delete(Path.Combine(root, "content", "notes", "a.txt"));
        Assert.True(Build());
        Assert.Equal(["notes/b.txt"], Catalogue);
        Assert.False(File.Exists(Path.Combine(root, "build", "assets", "notes", "a.txt")));
    }

    [Fact]
    public void ALostAssetComesBack()
    {
        Write("notes/a.txt", "one");
        Build();
        // The sources stay as they are, so comparing inputs alone would not bring the asset back.
        File.Delete(Path.Combine(root, "build", "assets", "notes", "a.txt"));
        Assert.True(Build());
        Assert.Equal("ONE", Asset("notes/a.txt"));
    }

    [Fact]
    public void AnErrorNamesItsLineAndLeavesTheLastGoodAssets()
    {
        Write("notes/a.txt", "one");
        Build();
        Write("notes/a.txt", "fine\nreally?");
        Assert.False(Build());
        Assert.Contains("content/notes/a.txt(2): error: no questions", output.ToString());
        Assert.Equal("ONE", Asset("notes/a.txt"));
    }

    [Fact]
    public void AShaderGetsEachIncludeOnceAndAMissingOneIsNamed()
    {
        IContentStep shaders = ContentBuild.AllSteps().Single(step => step.Name == "shaders");
        Write("shaders/common/light.glsl", "#include \"common/sky.glsl\"\nvec3 light;\n");
        Write("shaders/common/sky.glsl", "vec3 sky;\n");
        Write("shaders/sea.fs", "#version 330\n#include \"common/sky.glsl\"\n#include \"common/light.glsl\"\nvoid main() {}\n");
        Assert.True(Build(shaders));
        // The text of sky.glsl stands where it is first included. The second include, inside
        // light.glsl, adds nothing.
        Assert.Equal("#version 330\nvec3 sky;\nvec3 light;\nvoid main() {}\n", Asset("shaders/sea.fs"));
        Assert.Equal(["shaders/sea.fs"], Catalogue);

        Write("shaders/land.fs", "#version 330\n#include \"fog.glsl\"\n");
        Assert.False(Build(shaders));
        Assert.Contains("content/shaders/land.fs(2): error: there is no fog.glsl", output.ToString());
    }
}
