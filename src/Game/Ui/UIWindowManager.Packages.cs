/*
 * Registers the component classes, loads UI packages by name and removes them again when the
 * windows close. A package counts as common while its name is in commonPackages; these load
 * through sharedAssetMgr, whereas a window's packages use a manager kept per key in
 * windowAssetMgrs. The constructor binds before it loads, and CloseAllWindows ends with
 * ReleasePackages, which spares the common names.
 */
using System.Reflection;
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Loads and unloads UI packages. Common ones stay loaded, the others are released with their windows.</summary>
public sealed partial class UIWindowManager
{
    readonly List<string> commonPackages = ["Basics", "CommonView"];
    readonly AssetMgrBase sharedAssetMgr = new();
    readonly Dictionary<string, UIAssetMgr> windowAssetMgrs = [];

    /// <summary>Generated classes, one per package, that register the classes of its components.</summary>
    static readonly MethodInfo[] binders = typeof(UIWindowManager).Assembly.GetTypes()
        .Where(t => t.Name.EndsWith("Binder")).Select(t => t.GetMethod("BindAll", Type.EmptyTypes)).OfType<MethodInfo>().ToArray();

    public UIWindowManager()
    {
        UiObject.Root.Translator = static path => I18n.Translate(path);
        BindAllPackages();
        foreach (string package in commonPackages)
            LoadPackage(package, sharedAssetMgr);
    }

    static void BindAllPackages()
    {
        foreach (MethodInfo binder in binders)
            binder.Invoke(null, null);
    }

    /// <summary>Loads a package that several screens use.</summary>
    public void AddUIPackage(string package)
    {
        if (!commonPackages.Contains(package))
            commonPackages.Add(package);
        LoadPackage(package, sharedAssetMgr);
    }

    public void UnloadCommonPackages()
    {
        // The names stay in the list, so a later AddUIPackage loads a removed package again.
        foreach (string package in commonPackages)
            UiObject.Root.Packages.Remove(package);
        sharedAssetMgr.ReleaseAll();
    }

    public UIAssetMgr GetWindowAssetMgr(string key, bool keep)
    {
        // The first call for a key decides about keep; later calls get the same manager, whatever
        // they pass.
        if (!windowAssetMgrs.TryGetValue(key, out UIAssetMgr? known))
            windowAssetMgrs[key] = known = new UIAssetMgr(keep);
        return known;
    }

    internal static void LoadPackage(string package, AssetMgrBase assets)
    {
        UiPackages loaded = UiObject.Root.Packages;
        // A package stays with the manager that loaded it first; a second call with another
        // manager changes nothing.
        if (loaded.Find(package) is not null)
            return;
        if (assets.Load<byte[]>(ResPaths.UiPackageBaseUri + package + ResPaths.UiPackageSuffix) is not { } description)
            return;
        try
        {
            loaded.Add(package, description);
        }
        catch (Exception error)
        {
            Log.Error($"package {package} cannot be read: {error.Message}");
        }
    }

    void ReleasePackages()
    {
        UiPackages loaded = UiObject.Root.Packages;
        // Goes backwards over a copy, so that Remove can change the collection during the loop.
        foreach (UiPackage package in loaded.Loaded.Reverse().ToArray())
        {
            if (!commonPackages.Contains(package.Name))
                loaded.Remove(package.Name);
        }
        // The emptied managers stay in the dictionary for windows that open later.
        foreach (UIAssetMgr assets in windowAssetMgrs.Values)
            assets.ReleaseAll();
    }
}
