using System.Text;
using Saltwing.Engine;

namespace Saltwing.Content.Interface;

/// <summary>Packs all files of a folder that hold a named thing a line into one asset, after every line was tried.</summary>
abstract class NamedLinesStep : IContentStep
{
    /// <summary>"like gun" stands for the whole text of another name.</summary>
    const string Like = "like ";

    public abstract string Name { get; }

    public abstract IEnumerable<Type> Code { get; }

    protected abstract string Asset { get; }

    /// <exception cref="FormatException">says what is wrong with the line</exception>
    protected abstract void Try(string text);

    public IEnumerable<string> Inputs(ContentFolder content) => content.Files(Name, "*.txt");

    public void Run(StepRun run)
    {
        List<(string File, NamedLines.Entry Entry)> files =
            Inputs(run.Content).SelectMany(file => NamedLines.Read(File.ReadAllText(file)).Select(entry => (File: file, Entry: entry))).ToList();
        var texts = new Dictionary<string, string>();
        foreach (var (file, entry) in files)
        {
            if (!texts.TryAdd(entry.Name, entry.Text))
                run.Error(file, entry.Line, $"there are two of {entry.Name}");
        }
        var packed = new StringBuilder();
        foreach (var (file, entry) in files)
        {
            string? text = entry.Text;
            if (text.StartsWith(Like) && !texts.TryGetValue(text[Like.Length..], out text))
            {
                run.Error(file, entry.Line, $"{entry.Name}: there is no {entry.Text[Like.Length..]}");
                continue;
            }
            try
            {
                Try(text);
            }
            catch (FormatException e)
            {
                run.Error(file, entry.Line, $"{entry.Name}: {e.Message}");
            }
            packed.Append(entry.Name).Append(": ").Append(text).Append('\n');
        }
        run.Write(Asset, packed.ToString());
    }
}
