using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Opens and closes screens, one of each class, and knows the way back through those of the lobby.</summary>
public sealed partial class UIWindowManager : Singleton<UIWindowManager>, IDisposable
{
    public const string MainMenu = "MainMenuView";

    /// <summary>Screens that the way back leaves out.</summary>
    static readonly string[] apart = ["LoadingWindow", MainMenu];

    static readonly Dictionary<string, Type> built = typeof(SimpleWindow).Assembly.GetTypes()
        .Where(t => t is { IsAbstract: false } && t.IsSubclassOf(typeof(SimpleWindow))).ToDictionary(t => t.Name);

    /// <summary>By name, as the way back and the functions of the lobby know them.</summary>
    readonly Dictionary<string, Type> classes = new(built);

    readonly record struct Stop(string Window, bool IsPopup, object?[] Parameters);

    readonly Dictionary<string, SimpleWindow> windows = [];
    readonly List<Stop> way = [];
    SimpleWindow? currentWindow;

    /// <summary>A screen that is no pop-up was shown: the hangar's camera follows.</summary>
    public event Action<SimpleWindow>? Shown;

    public SimpleWindow? CurrentWindow() => currentWindow;

    /// <summary>What lies below all pop-ups.</summary>
    public string CurrentScreen =>
        currentWindow is { IsPopup: false } screen ? screen.GetType().Name : way.FindLast(static stop => !stop.IsPopup).Window ?? MainMenu;

    public void SetCurrentWindow(SimpleWindow? window) => currentWindow = window;

    public T OpenWindow<T>(SimpleWindowCloseCallback? closeCallback = null, params object?[] parameters)
        where T : SimpleWindow, new()
    {
        T window = GetWindow<T>();
        Open(window, closeCallback, parameters);
        return window;
    }

    /// <summary>By the name of its class.</summary>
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

    /// <summary>Makes the window if need be; does not show it.</summary>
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

    /// <summary>Also true for one that was closed but kept.</summary>
    public bool IsWindowOpen<T>() where T : SimpleWindow => IsWindowOpen(typeof(T).Name);

    public bool IsWindowOpen(string className) => Built(className) is not null;

    public void CloseWindow<T>() where T : SimpleWindow => CloseWindow(typeof(T).Name);

    public void CloseWindow(string className)
    {
        if (!windows.TryGetValue(className, out SimpleWindow? window) || !window.opend)
            return;
        window.opend = false;
        window.HideImmediately();
        // the callback may open another of this class
        if (window.DestroyOnClose)
        {
            windows.Remove(className);
            window.Dispose();
        }
        window.closeCallBack?.Invoke();
    }

    /// <summary>Makes room for another screen: a pop-up goes together with what it lies above.</summary>
    public void CloseCurrent()
    {
        foreach (SimpleWindow window in windows.Values.Where(static w => w is { opend: true, TakesFocus: true }).ToArray())
            CloseWindow(window.GetType().Name);
    }

    /// <summary>What the way back will pass to a screen: it opens where the player left it.</summary>
    public void Remember(SimpleWindow window, params object?[] parameters)
    {
        int place = way.FindLastIndex(s => s.Window == window.GetType().Name);
        if (place >= 0)
            way[place] = way[place] with { Parameters = parameters };
    }

    /// <summary>What a screen showed is over, and no way leads back to it. One that is still there goes by itself.</summary>
    public void Forget<T>() where T : SimpleWindow
    {
        if (Built(typeof(T).Name) is not { IsShowing: true })
            way.RemoveAll(static stop => stop.Window == typeof(T).Name);
    }

    /// <summary>Shows the screen before the current one, else the main menu. The caller closes the current one afterwards.</summary>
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
        // below a pop-up the screen never left
        bool stayed = currentWindow is { IsPopup: true } && window.IsShowing;
        currentWindow = window;
        if (stayed)
            return;
        window.opend = true;
        window.Show();
    }

    /// <summary>To the main menu, from wherever the player is and whatever lies above it.</summary>
    public void GoHome()
    {
        CloseCurrent();
        OpenWindow(MainMenu);
    }

    /// <summary>When the scene changes: every window goes, and the packages that only they used.</summary>
    public void CloseAllWindows()
    {
        foreach (SimpleWindow window in windows.Values.ToArray())
            window.Dispose();
        windows.Clear();
        currentWindow = null;
        way.Clear();
        ReleasePackages();
    }

    /// <summary>Closed windows that were kept for the next time go as well.</summary>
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
        window.opend = true;
        window.Show();
    }

    /// <summary>The player is there now. What takes no focus only lies above the place where he is.</summary>
    void Enter(SimpleWindow window, string name, object?[] parameters)
    {
        currentWindow = window;
        // a player who is sent home, or comes by a place again, has nothing behind him but the way that led there first
        int before = name == MainMenu ? 0 : way.FindIndex(stop => stop.Window == name);
        if (before >= 0)
            way.RemoveRange(before, way.Count - before);
        // no way leads back to a pop-up alone, without the screen below it
        if (!window.IsPopup)
            way.RemoveAll(static stop => stop.IsPopup);
        if (SceneMgr.isMainScene && Array.IndexOf(apart, name) < 0)
            way.Add(new(name, window.IsPopup, parameters));
        // what celebrates stays above a new screen, and ends there
        if (!window.IsPopup && windows.Values.LastOrDefault(static other => other is { opend: true, Celebrates: true }) is { } above)
            Enter(above, above.GetType().Name, above.param);
    }

    SimpleWindow? Built(string className) => windows.GetValueOrDefault(className) is { ContentPane: not null } known ? known : null;
}
