using System.Globalization;

namespace Saltwing.Engine;

/// <summary>The files made by the content build, found by path, each with a version.</summary>
public sealed class AssetFolder
{
    const string CatalogueName = "catalogue.txt";

    readonly Dictionary<string, string> versions = [];
    readonly Dictionary<string, long> lengths = [];

    public AssetFolder(string? folder = null)
    {
        Root = folder ?? Nearest();
        string catalogue = Path.Combine(Root, CatalogueName);
        if (!File.Exists(catalogue))
        {
            Log.ErrorOnce($"there is no {CatalogueName} in {Root}: run the content build first");
            return;
        }
        foreach (string line in File.ReadLines(catalogue))
        {
            string[] cells = line.Split('\t');
            if (cells.Length >= 3)
                (versions[cells[0]], lengths[cells[0]]) = (cells[2], long.Parse(cells[1], CultureInfo.InvariantCulture));
        }
    }

    public string Root { get; }

    public IReadOnlyCollection<string> Paths => versions.Keys;

    public bool Has(string path) => versions.ContainsKey(path);

    /// <summary>Version of an asset, which changes with its content. Null when there is no such asset.</summary>
    public string? Version(string path) => versions.GetValueOrDefault(path);

    public string FullPath(string path) => Path.Combine(Root, path);

    /// <summary>The bytes of an asset; a missing one is logged once by its name.</summary>
    public byte[]? Read(string path)
    {
        try
        {
            if (Has(path))
                return File.ReadAllBytes(FullPath(path));
        }
        catch (IOException e)
        {
            Log.ErrorOnce($"asset {path} cannot be read: {e.Message}");
            return null;
        }
        Log.ErrorOnce($"there is no asset {path}");
        return null;
    }

    /// <summary>Path of the first file that is missing or truncated; null when all files are complete.</summary>
    public string? FindDamage() => lengths.Count == 0
        ? CatalogueName
        : lengths.FirstOrDefault(asset => new FileInfo(FullPath(asset.Key)) is var file && (!file.Exists || file.Length != asset.Value)).Key;

    /// <summary>The assets folder next to the program in a shipped game, otherwise the build folder above the program.</summary>
    static string Nearest()
    {
        for (string? folder = AppContext.BaseDirectory; folder is not null; folder = Path.GetDirectoryName(folder))
        {
            foreach (string place in (string[])["assets", Path.Combine("build", "assets")])
            {
                string candidate = Path.Combine(folder, place);
                if (File.Exists(Path.Combine(candidate, CatalogueName)))
                    return candidate;
            }
        }
        return Path.Combine(AppContext.BaseDirectory, "assets");
    }
}
