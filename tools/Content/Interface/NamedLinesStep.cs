using System.Text;
using Saltwing.Engine;

namespace Saltwing.Content.Interface;

/// <summary>Packs the files of a folder into one asset. Each line describes a named thing and is tested first.</summary>
abstract class NamedLinesStep : IContentStep
{
    /// <summary>Prefix of a line that uses the text of another name, as in "like gun".</summary>
    const string Like = "like ";

    public abstract string Name { get; }

    public abstract IEnumerable<Type> Code { get; }

    protected abstract string Asset { get; }

    /// <exception cref="FormatException">when the line has a fault; the message describes it</exception>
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
