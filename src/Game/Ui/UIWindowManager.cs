using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Opens and closes screens, one per class, and keeps the history of the lobby's screens for the way back.</summary>
public sealed partial class UIWindowManager : Singleton<UIWindowManager>, IDisposable
{
    public const string MainMenu = "MainMenuView";

    /// <summary>Screens that are left out of the history.</summary>
    static readonly string[] apart = ["LoadingWindow", MainMenu];

    static readonly Dictionary<string, Type> built = typeof(SimpleWindow).Assembly.GetTypes()
        .Where(t => t is { IsAbstract: false } && t.IsSubclassOf(typeof(SimpleWindow))).ToDictionary(t => t.Name);

    /// <summary>Screens by class name, which the history and the lobby's functions use.</summary>
    readonly Dictionary<string, Type> classes = new(built);

    readonly record struct Stop(string Window, bool IsPopup, object?[] Parameters);

    readonly Dictionary<string, SimpleWindow> windows = [];
    readonly List<Stop> way = [];
    SimpleWindow? currentWindow;

    /// <summary>Raised when a screen that is no pop-up was shown. The hangar's camera follows it.</summary>
    public event Action<SimpleWindow>? Shown;

    public SimpleWindow? CurrentWindow() => currentWindow;

    /// <summary>Name of the screen below all pop-ups.</summary>
    public string CurrentScreen =>
        currentWindow is { IsPopup: false } screen ? screen.GetType().Name : way.FindLast(static stop => !stop.IsPopup).Window ?? MainMenu;

    /// <summary>Nothing in the game calls it.</summary>
    public void SetCurrentWindow(SimpleWindow? window) => currentWindow = window;

    public T OpenWindow<T>(SimpleWindowCloseCallback? closeCallback = null, params object?[] parameters)
        where T : SimpleWindow, new()
    {
        T window = GetWindow<T>();
        Open(window, closeCallback, parameters);
        return window;
    }

    /// <summary>Opens a screen by the name of its class.</summary>
    public SimpleWindow? OpenWindow(string className, SimpleWindowCloseCallback? closeCallback = null,
        params object?[] parameters)
    {
        if (GetWindow(className) is not { } window)
        {
            Log.Error($"there is no window {className}");
            return null;
        }
        Open(window, closeCallback, parameters);
        return window;
    }

    /// <summary>Returns the window without showing it. Creates it if necessary.</summary>
    public T GetWindow<T>() where T : SimpleWindow, new()
    {
        classes[typeof(T).Name] = typeof(T);
        return (T)GetWindow(typeof(T).Name)!;
    }

    public SimpleWindow? GetWindow(string className)
    {
        if (Built(className) is { } known)
            return known;
        if (!classes.TryGetValue(className, out Type? type))
            return null;
        return windows[className] = (SimpleWindow)Activator.CreateInstance(type)!;
    }

    /// <summary>Also true for a window that was closed but kept.</summary>
    public bool IsWindowOpen<T>() where T : SimpleWindow => IsWindowOpen(typeof(T).Name);

    public bool IsWindowOpen(string className) => Built(className) is not null;

    public void CloseWindow<T>() where T : SimpleWindow => CloseWindow(typeof(T).Name);

    public void CloseWindow(string className)
    {
        if (!windows.TryGetValue(className, out SimpleWindow? window) || !window.opend)
            return;
        window.opend = false;
        window.Hide();
        // the callback may open another of this class
        if (window.DestroyOnClose)
        {
            windows.Remove(className);
            window.Dispose();
        }
        window.closeCallBack?.Invoke();
    }

    /// <summary>Closes the current screen with all pop-ups above it, to make room for another one. Celebrations and messages stay until the player has
    /// read them.</summary>
    public void CloseCurrent() => CloseOpen(static _ => true);

    /// <summary>Closes the pop-ups above the current screen. The screen itself stays open below the next one, and would cover them when the player
    /// comes back to it.</summary>
    public void ClosePopups() => CloseOpen(static window => window.IsPopup);

    void CloseOpen(Func<SimpleWindow, bool> which)
    {
        foreach (SimpleWindow window in windows.Values.Where(static w => w is { opend: true, TakesFocus: true, StaysUntilRead: false }).Where(which).ToArray())
            CloseWindow(window.GetType().Name);
    }

    /// <summary>Replaces the parameters that a screen gets when the player returns to it, so that it opens in the same state.</summary>
    public void Remember(SimpleWindow window, params object?[] parameters)
    {
        int place = way.FindLastIndex(s => s.Window == window.GetType().Name);
        if (place >= 0)
            way[place] = way[place] with { Parameters = parameters };
    }

    /// <summary>Removes a screen from the history, because it has nothing to show any more. An open one stays and closes itself.</summary>
    public void Forget<T>() where T : SimpleWindow
    {
        if (Built(typeof(T).Name) is not { IsShowing: true })
            way.RemoveAll(static stop => stop.Window == typeof(T).Name);
    }

    /// <summary>Closes a window that has nothing to show any more. A reward or message above it stays, and does not lead back to it.</summary>
    public void End<T>() where T : SimpleWindow
    {
        if (currentWindow is T)
            GoBack();
        CloseWindow<T>();
        Forget<T>();
    }

    /// <summary>Shows the previous screen, or the main menu if there is none. The caller closes the current one afterwards.</summary>
    public void GoBack()
    {
        if (!SceneMgr.isMainScene)
            return;
        int place = currentWindow is null ? -1 : way.FindLastIndex(s => s.Window == currentWindow.GetType().Name);
        if (place >= 0)
            way.RemoveRange(place, way.Count - 1 - place);
        Stop target = new(MainMenu, false, []);
        if (way.Count > 1)
        {
            target = way[^2];
            way.RemoveAt(way.Count - 1);
        }
        else
        {
            way.Clear();
        }
        if (GetWindow(target.Window) is not { } window)
            return;
        window.param = target.Parameters;
        if (window == currentWindow)
            return;
        // the screen below a pop-up is still open
        bool stayed = currentWindow is { IsPopup: true } && window.IsShowing;
        currentWindow = window;
        if (stayed)
            return;
        window.opend = true;
        window.Show();
    }

    /// <summary>Closes everything and opens the main menu.</summary>
    public void GoHome()
    {
        CloseCurrent();
        OpenWindow(MainMenu);
    }

    /// <summary>Closes all windows before a change of scene, and releases the packages that only they used.</summary>
    public void CloseAllWindows()
    {
        foreach (SimpleWindow window in windows.Values.ToArray())
            window.Dispose();
        windows.Clear();
        currentWindow = null;
        way.Clear();
        ReleasePackages();
    }

    public void Dispose() => CloseAllWindows();

    internal void WindowShown(SimpleWindow window) => Shown?.Invoke(window);

    void Open(SimpleWindow window, SimpleWindowCloseCallback? closeCallback, object?[] parameters)
    {
        string name = window.GetType().Name;
        window.param = parameters;
        window.closeCallBack = closeCallback;
        if (window == currentWindow && window.IsShowing)
            return;
        if (window.TakesFocus)
            Enter(window, name, parameters);
        UiObject? focused = UiObject.Root.Focused;
        window.opend = true;
        window.Show();
        // a screen that opens below a message does not take the keys from it
        if (UiObject.Root.TopWindow is { } top && top != window && top.Holds(focused))
            UiObject.Root.Focus(focused);
        // rewards stay above a new screen, and messages above both: the top one becomes the current window, and the way back leads through all
        foreach (SimpleWindow above in UiObject.Root.Windows.OfType<SimpleWindow>()
            .Where(other => other is { opend: true, TakesFocus: true } && other.SortingOrder > window.SortingOrder).ToArray())
        {
            way.RemoveAll(stop => stop.Window == above.GetType().Name);
            Enter(above, above.GetType().Name, above.param);
        }
    }

    /// <summary>Makes the window the current one and adds it to the history. Not for windows without focus.</summary>
    void Enter(SimpleWindow window, string name, object?[] parameters)
    {
        currentWindow = window;
        // returning to a screen, or to the main menu, cuts the history back to the first visit
        int before = name == MainMenu ? 0 : way.FindIndex(stop => stop.Window == name);
        if (before >= 0)
            way.RemoveRange(before, way.Count - before);
        // a pop-up cannot be reopened without the screen below it
        if (!window.IsPopup)
            way.RemoveAll(static stop => stop.IsPopup);
        if (SceneMgr.isMainScene && Array.IndexOf(apart, name) < 0)
            way.Add(new(name, window.IsPopup, parameters));
    }

    SimpleWindow? Built(string className) => windows.GetValueOrDefault(className) is { ContentPane: not null } known ? known : null;
}
