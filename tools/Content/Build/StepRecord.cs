using System.Text;
using Saltwing.Engine;

namespace Saltwing.Content;

/// <summary>A text file beside the assets that records what a step made in the last build, and from which sources.</summary>
public sealed class StepRecord
{
    internal string Source { get; }
    internal IReadOnlyList<Asset> Assets { get; }

    internal StepRecord(string source, IEnumerable<Asset> assets) =>
        (Source, Assets) = (source, [.. assets.OrderBy(asset => asset.Path, StringComparer.Ordinal)]);

    internal Asset? Find(string path) => Assets.FirstOrDefault(asset => asset.Path == path);

    internal static StepRecord? Read(string file)
    {
        if (!File.Exists(file)) return null;
        string[] lines = File.ReadAllLines(file);
        return new(lines[0], lines[1..].Select(line => line.Split('\t')).Select(words => new Asset(words[0], long.Parse(words[1]), words[2], words[3])));
    }

    /// <summary>Writes the record as a whole, because no build could read one that was cut off.</summary>
    internal void Write(string file) => WholeFile.Replace(file, Encoding.UTF8.GetBytes(
        string.Concat(Assets.Select(asset => $"{asset.Path}\t{asset.Size}\t{asset.Hash}\t{asset.Recipe}\n").Prepend(Source + "\n"))));
}
