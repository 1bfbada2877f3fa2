/*
 * Resolves a name in three steps: a pop-up with sample data, then a window class, and, if the name
 * contains a slash, a component from a UI package.
 */
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Game;
using Saltwing.Tables;

namespace Saltwing.Gallery;

/// <summary>Opens windows by their class, and components by Package/Item, exactly as their layouts define them.</summary>
static class Screens
{
    public const string Names = "controls, every window by its class (pop-ups with something to say), every component as Package/Item";

    public static bool Open(string name)
    {
        if (name == "controls")
            name = nameof(TestUIFrameWindow);
        // Session and texts come first, because the pop-ups translate their texts as they open.
        _ = new GameSession(World.Current);
        I18n.Instance.Init();
        UIWindowManager windows = UIWindowManager.Instance;
        if (Popups.Open(name))
            return true;
        int slash = name.IndexOf('/');
        if (slash < 0)
            return windows.OpenWindow(name) is not null;
        // The package must be loaded before its item is created: "FightPage/RangePanel" loads
        // FightPage.
        windows.AddUIPackage(name[..slash]);
        if (UiObject.Root.Packages.Create("ui://" + name) is not { } component)
            return false;
        UiObject.Root.AddChild(component);
        // Components as wide as a full screen are stretched over the root; smaller ones keep their
        // size.
        if (component.Width >= UiRoot.LeastWidth)
            component.FillRoot();
        else
            component.Centre();
        return true;
    }
}
