using Saltwing.Engine.Ui.Layout;

namespace Saltwing.Engine.Ui;

/// <summary>The loaded packages, and the classes registered for their items.</summary>
public sealed class UiPackages
{
    readonly List<UiPackage> loaded = [];
    readonly Dictionary<string, Func<UiComponent>> classes = [];

    /// <summary>Loaded packages, in the order in which they were added.</summary>
    public IReadOnlyList<UiPackage> Loaded => loaded;

    /// <summary>Sets the class that is created for the item at this address.</summary>
    public void Register<T>(string address) where T : UiComponent, new() => classes[address] = static () => new T();

    public UiPackage? Find(string name) => loaded.Find(p => p.Name == name);

    /// <summary>Adds a package from the description written by the content build.</summary>
    public UiPackage Add(string name, byte[] description) => Add(new UiPackage(name, description));

    /// <summary>Removes a package. Components already created from it remain.</summary>
    public void Remove(string name) => loaded.RemoveAll(p => p.Name == name);

    public UiObject? Create(string package, string item) => Create($"ui://{package}/{item}");

    /// <summary>Creates the item at a ui:// address with the ids or names of package and item. Null when there is no such item.</summary>
    public UiObject? Create(string address)
    {
        if (FindItem(address) is not { } layout)
            return null;
        UiComponent made = classes.TryGetValue(layout.Address, out Func<UiComponent>? make) ? make() : Plain(layout.Kind);
        made.Address = layout.Address.Length > 0 ? layout.Address : $"ui://{layout.Package}/{layout.Item}";
        LayoutBuilder.Build(layout, made);
        made.ConstructFromXml();
        return made;
    }

    LayoutFile? FindItem(string address)
    {
        const string Mark = "ui://";
        if (!address.StartsWith(Mark))
            return null;
        int slash = address.IndexOf('/', Mark.Length);
        if (slash > 0)
            return Find(address[Mark.Length..slash])?.Find(address[(slash + 1)..]);
        foreach (UiPackage package in loaded)
        {
            if (package.FindAddress(address) is { } item)
                return item;
        }
        return null;
    }

    UiPackage Add(UiPackage package)
    {
        loaded.RemoveAll(p => p.Name == package.Name);
        loaded.Add(package);
        return package;
    }

    static UiComponent Plain(string kind) => kind switch
    {
        "button" => new UiButton(),
        "label" => new UiLabel(),
        "bar" => new UiProgressBar(),
        "slider" => new UiSlider(),
        _ => new UiComponent(),
    };
}
