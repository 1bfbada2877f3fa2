using System.Text;
using Saltwing.Engine.Ui.Layout;

namespace Saltwing.Engine.Ui;

/// <summary>A set of layouts that are loaded together.</summary>
public sealed class UiPackage
{
    /// <summary>Start of a layout in a description.</summary>
    const string Mark = "=== ";

    readonly Dictionary<string, LayoutFile> byName = [], byAddress = [];

    internal UiPackage(string name, byte[] description)
    {
        Name = name;
        string text = Encoding.UTF8.GetString(description);
        foreach (string part in text.Split(Mark, StringSplitOptions.RemoveEmptyEntries))
        {
            int end = part.IndexOf('\n');
            if (end < 0)
                throw new InvalidDataException("it holds no layouts");
            LayoutFile layout = LayoutReader.Read(name, part[..end].Trim(), part[(end + 1)..]);
            byName[layout.Item] = layout;
            if (layout.Address.Length > 0)
                byAddress[layout.Address] = layout;
        }
    }

    public string Name { get; }

    /// <summary>All layouts of the package.</summary>
    public IReadOnlyCollection<LayoutFile> Items => byName.Values;

    /// <summary>Combines layout files into the description of a package, for the content build.</summary>
    public static byte[] Describe(IEnumerable<string> files)
    {
        var text = new StringBuilder();
        foreach (string file in files)
            text.Append(Mark).Append(Path.GetFileNameWithoutExtension(file)).Append('\n').Append(File.ReadAllText(file).Replace("\r", "")).Append('\n');
        return Encoding.UTF8.GetBytes(text.ToString());
    }

    internal LayoutFile? Find(string item) => byName.GetValueOrDefault(item);

    internal LayoutFile? FindAddress(string address) => byAddress.GetValueOrDefault(address);
}
