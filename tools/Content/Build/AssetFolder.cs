using Saltwing.Engine;

namespace Saltwing.Content;

/// <summary>The folder `build/assets`, which the game reads. Its catalogue lists every file and is written last.</summary>
public sealed class AssetFolder(string root)
{
    const string CatalogueName = "catalogue.txt";

    readonly string folder = Path.Combine(root, "build", "assets");

    internal byte[] Read(string path) => File.ReadAllBytes(Path.Combine(folder, path));

    internal bool Has(Asset asset) => new FileInfo(Path.Combine(folder, asset.Path)) is { Exists: true } file && file.Length == asset.Size;

    internal void Write(Asset asset)
    {
        if (asset.Bytes is null) return;
        string path = Path.Combine(folder, asset.Path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        WholeFile.Replace(path, asset.Bytes);
    }

    internal void Delete(Asset asset) => File.Delete(Path.Combine(folder, asset.Path));

    /// <summary>Writes the catalogue: one line per asset with its path, size and hash, separated by tabs.</summary>
    internal void WriteCatalogue(IEnumerable<Asset> assets)
    {
        Directory.CreateDirectory(folder);
        IEnumerable<string> lines = assets.OrderBy(asset => asset.Path, StringComparer.Ordinal).Select(asset => $"{asset.Path}\t{asset.Size}\t{asset.Hash}\n");
        WholeFile.Replace(Path.Combine(folder, CatalogueName), System.Text.Encoding.UTF8.GetBytes(string.Concat(lines)));
    }
}
