namespace Saltwing.Content;

/// <summary>What designers edit: the folder `content` below the root.</summary>
public sealed class ContentFolder(string root)
{
    public string Root { get; } = Path.GetFullPath(root);
    public string At(params string[] parts) => Path.Combine([Root, "content", .. parts]);

    /// <summary>Files of a folder and all below it, in an order that is the same everywhere.</summary>
    public IEnumerable<string> Files(string folder, string pattern = "*")
    {
        string path = At(folder);
        return Directory.Exists(path) ? Directory.EnumerateFiles(path, pattern, SearchOption.AllDirectories).Order(StringComparer.Ordinal) : [];
    }

    /// <summary>The path as errors and records show it: from the root, with forward slashes.</summary>
    public string Short(string path) => Path.GetRelativePath(Root, path).Replace('\\', '/');
}
