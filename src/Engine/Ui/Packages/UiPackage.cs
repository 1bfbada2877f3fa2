using System.Text;
using Saltwing.Engine.Ui.Layout;

namespace Saltwing.Engine.Ui;

/// <summary>Loads a file that belongs to a package, such as a picture or a sound; the second result gives it back.</summary>
public delegate (object? Asset, Action? Destroy) UiItemLoader(string name, string extension, Type type);

/// <summary>The same, but hands the file over later through <see cref="UiPackageItem.Give"/>.</summary>
public delegate void UiItemLaterLoader(string name, string extension, Type type, UiPackageItem item);

/// <summary>A file of a package, once it is there.</summary>
public sealed class UiPackageItem
{
    Action? destroy;

    public object? Asset { get; private set; }

    public void Give(object? asset, Action? destroyMethod)
    {
        destroy?.Invoke();
        (Asset, destroy) = (asset, destroyMethod);
    }

    internal void Release() => Give(null, null);
}

/// <summary>Layouts that are loaded together.</summary>
public sealed class UiPackage
{
    /// <summary>Parts one layout from the next in a description.</summary>
    const string Mark = "=== ";

    readonly Dictionary<string, LayoutFile> byName = [], byAddress = [];
    readonly Dictionary<string, UiPackageItem> files = [];

    internal UiPackage(string name, byte[] description)
    {
        Name = name;
        string text = Encoding.UTF8.GetString(description);
        foreach (string part in text.Split(Mark, StringSplitOptions.RemoveEmptyEntries))
        {
            int end = part.IndexOf('\n');
            LayoutFile layout = LayoutReader.Read(name, part[..end].Trim(), part[(end + 1)..]);
            byName[layout.Item] = layout;
            if (layout.Address.Length > 0)
                byAddress[layout.Address] = layout;
        }
    }

    public string Name { get; }

    /// <summary>All items by name.</summary>
    public IReadOnlyCollection<LayoutFile> Items => byName.Values;

    internal UiItemLoader? Load { get; init; }

    internal UiItemLaterLoader? LoadLater { get; init; }

    /// <summary>What the content build writes for a folder of layouts.</summary>
    public static byte[] Describe(IEnumerable<string> files)
    {
        var text = new StringBuilder();
        foreach (string file in files)
            text.Append(Mark).Append(Path.GetFileNameWithoutExtension(file)).Append('\n').Append(File.ReadAllText(file).Replace("\r", "")).Append('\n');
        return Encoding.UTF8.GetBytes(text.ToString());
    }

    internal static UiPackage FromFolder(string folder) =>
        new(Path.GetFileName(folder), Describe(Directory.EnumerateFiles(folder, "*.ui").Order(StringComparer.Ordinal)));

    /// <summary>A file of the package through the loaders that it was added with.</summary>
    public UiPackageItem Open(string name, string extension, Type type)
    {
        if (files.TryGetValue(name + extension, out UiPackageItem? known))
            return known;
        var item = files[name + extension] = new UiPackageItem();
        if (Load is not null)
        {
            (object? asset, Action? destroy) = Load(name, extension, type);
            item.Give(asset, destroy);
        }
        else
        {
            LoadLater?.Invoke(name, extension, type, item);
        }
        return item;
    }

    internal LayoutFile? Find(string item) => byName.GetValueOrDefault(item);

    internal LayoutFile? FindAddress(string address) => byAddress.GetValueOrDefault(address);

    internal void Release()
    {
        foreach (UiPackageItem item in files.Values)
            item.Release();
        files.Clear();
    }
}
