using System.Text;
using Saltwing.Engine.Ui;

namespace Saltwing.Content.Interface;

/// <summary>Packs all files of a folder that hold a named thing a line into one asset, after every line was tried.</summary>
abstract class NamedLinesStep : IContentStep
{
    public abstract string Name { get; }

    public abstract IEnumerable<Type> Code { get; }

    protected abstract string Asset { get; }

    /// <exception cref="FormatException">says what is wrong with the line</exception>
    protected abstract void Try(string text);

    public IEnumerable<string> Inputs(ContentFolder content) => content.Files(Name, "*.txt");

    public void Run(StepRun run)
    {
        var packed = new StringBuilder();
        var names = new HashSet<string>();
        foreach (string file in Inputs(run.Content))
        {
            foreach (var (name, text, line) in NamedLines.Read(File.ReadAllText(file)))
            {
                if (!names.Add(name))
                    run.Error(file, line, $"there are two of {name}");
                try
                {
                    Try(text);
                }
                catch (FormatException e)
                {
                    run.Error(file, line, $"{name}: {e.Message}");
                }
                packed.Append(name).Append(": ").Append(text).Append('\n');
            }
        }
        run.Write(Asset, packed.ToString());
    }
}
