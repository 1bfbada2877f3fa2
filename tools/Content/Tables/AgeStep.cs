using System.ComponentModel;
using System.Diagnostics;
using Saltwing.Tables;

namespace Saltwing.Content.Tables;

/// <summary>Writes the date of the last commit. When game and server have different versions, it tells which one is older.</summary>
sealed class AgeStep : IContentStep
{
    public string Name => "age";

    /// <summary>Git's log of the checked-out commits, which changes with every commit and pull.</summary>
    public IEnumerable<string> Inputs(ContentFolder content) =>
        Ask(content, "rev-parse", "--git-path", "logs/HEAD") is { } log && Path.Combine(content.Root, log) is var file && File.Exists(file) ? [file] : [];

    public void Run(StepRun run) => run.Write(TableSet.DateName, Ask(run.Content, "log", "-1", "--format=%ct") ?? "0");

    /// <returns>null when the sources have no git history</returns>
    static string? Ask(ContentFolder content, params string[] words)
    {
        try
        {
            using Process git = Process.Start(new ProcessStartInfo("git", words)
            {
                WorkingDirectory = content.Root, RedirectStandardOutput = true, RedirectStandardError = true,
            })!;
            string answer = git.StandardOutput.ReadToEnd().Trim();
            git.WaitForExit();
            return git.ExitCode == 0 && answer.Length > 0 ? answer : null;
        }
        catch (Win32Exception)
        {
            return null;
        }
    }
}
