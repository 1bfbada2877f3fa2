namespace Saltwing.Content;

/// <summary>The folder `content` below the root, which designers edit.</summary>
public sealed class ContentFolder(string root)
{
    public string Root { get; } = Path.GetFullPath(root);
    public string At(params string[] parts) => Path.Combine([Root, "content", .. parts]);

    /// <summary>Files of a folder and its subfolders, in the same order on every machine.</summary>
    public IEnumerable<string> Files(string folder, string pattern = "*")
    {
        string path = At(folder);
        return Directory.Exists(path) ? Directory.EnumerateFiles(path, pattern, SearchOption.AllDirectories).Order(StringComparer.Ordinal) : [];
    }

    /// <summary>The path as shown in errors and records: relative to the root, with forward slashes.</summary>
    public string Short(string path) => Path.GetRelativePath(Root, path).Replace('\\', '/');
}
