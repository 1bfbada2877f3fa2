using System.Text;
using System.Text.RegularExpressions;

namespace Saltwing.Content.Shaders;

/// <summary>
/// Copies shaders and replaces each `#include "file"` by the file's text. A file is included only once per shader. Files that end in .glsl are only for
/// including.
/// </summary>
sealed partial class ShaderStep : IContentStep
{
    const string Folder = "shaders", SharedEnding = ".glsl";

    public string Name => "shaders";

    public IEnumerable<string> Inputs(ContentFolder content) => content.Files(Folder);

    public void Run(StepRun run)
    {
        foreach (string file in run.Content.Files(Folder).Where(file => !file.EndsWith(SharedEnding)))
        {
            var text = new StringBuilder();
            Append(run, file, text, []);
            run.Write(run.Content.Short(file)["content/".Length..], text.ToString());
        }
    }

    static void Append(StepRun run, string file, StringBuilder text, HashSet<string> taken)
    {
        taken.Add(file);
        string[] lines = File.ReadAllLines(file);
        for (int i = 0; i < lines.Length; i++)
        {
            if (!lines[i].TrimStart().StartsWith("#include"))
            {
                text.Append(lines[i]).Append('\n');
                continue;
            }
            Match include = Include().Match(lines[i]);
            string? wanted = include.Success ? Find(run.Content, file, include.Groups[1].Value) : null;
            if (wanted is null) run.Error(file, i + 1, include.Success ? $"there is no {include.Groups[1].Value}" : "write #include \"file\"");
            else if (!taken.Contains(wanted)) Append(run, wanted, text, taken);
        }
    }

    /// <summary>Finds an included file beside the file that includes it, or else at the top of the shader folder.</summary>
    static string? Find(ContentFolder content, string from, string name) =>
        new[] { Path.Combine(Path.GetDirectoryName(from)!, name), content.At(Folder, name) }.Select(Path.GetFullPath).FirstOrDefault(File.Exists);

    [GeneratedRegex("""^\s*#include\s+"([^"]+)"\s*(//.*)?$""")]
    private static partial Regex Include();
}
