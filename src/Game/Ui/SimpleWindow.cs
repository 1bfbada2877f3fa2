using Saltwing.Engine.Ui;

namespace Saltwing.Game;

public delegate void SimpleWindowCloseCallback();

/// <summary>A screen, opened and closed through <see cref="UIWindowManager"/>. It shows one component of a
/// package, which exists when OpenWindow returns.</summary>
public abstract class SimpleWindow : UiWindow
{
    const string ShowTransition = "Open", HideTransition = "Close";

    /// <summary>Seconds in which a celebration ignores all presses.</summary>
    const float SecondsToSee = 0.4f;

    /// <summary>True between OpenWindow and CloseWindow.</summary>
    public bool opend { get; internal set; }

    public SimpleWindowCloseCallback? closeCallBack { get; set; }

    /// <summary>Parameters of the last OpenWindow, or those remembered for the way back.</summary>
    public object?[] param { get; internal set; } = [];

    /// <summary>Assets of the package, shared by windows with the same component.</summary>
    protected UIAssetMgr assetMgr => UIWindowManager.Instance.GetWindowAssetMgr(PackageName + ComponentName, KeepAssets);

    protected abstract string PackageName { get; }

    protected abstract string ComponentName { get; }

    protected virtual bool IsFullScreen => true;

    /// <summary>Whether the window creates its content itself.</summary>
    protected virtual bool HasCustomContent => false;

    /// <summary>Whether the window is disposed when it closes. Otherwise it is kept and shown again.</summary>
    public virtual bool DestroyOnClose => true;

    /// <summary>Whether the window opens above another screen, which stays open.</summary>
    public virtual bool IsPopup => false;

    /// <summary>Whether the window celebrates something. It is shown above every screen and below every question.</summary>
    public virtual bool Celebrates => false;

    /// <summary>Whether the window stays open when another screen replaces the one below it, because only the player may close it.</summary>
    public virtual bool StaysUntilRead => Celebrates;

    /// <summary>Whether the window only bridges the time until a battle or the lobby is ready. Celebrations wait until it is closed.</summary>
    public virtual bool LeadsOn => false;

    protected virtual bool KeepAssets => false;

    /// <summary>Plays the hide transition, then closes the window.</summary>
    public virtual void Close()
    {
        if (ContentPane?.GetTransition(HideTransition) is { } hide)
            hide.Play(OnHideTransitionComplete);
        else
            OnHideTransitionComplete();
    }

    /// <summary>Closes the window when a key is pressed. The press that has opened the window does not count.</summary>
    protected void CloseAt(Func<Engine.Input, bool> pressed)
    {
        World.Current.Run(Mind());
        IEnumerator<Wait> Mind()
        {
            Engine.Input input = World.Current.Input;
            yield return Wait.While(() => pressed(input));
            yield return Wait.While(() => IsShowing && (Root.TopWindow != this || !pressed(input)));
            if (IsShowing)
                Close();
        }
    }

    protected override void OnInit()
    {
        base.OnInit();
        if (Celebrates)
            SortingOrder = PopupWindow.Layer - 1;
        AddPackage(PackageName);
        if (!HasCustomContent)
        {
            UiComponent? content = Root.Packages.Create(PackageName, ComponentName) as UiComponent;
            if (content is null)
                Log.Error($"{GetType().Name} has no layout {PackageName}/{ComponentName}");
            ContentPane = content ?? new UiComponent { Size = Root.Size };
        }
        if (IsFullScreen)
            FillRoot();
        else
            Centre();
    }

    /// <summary>Loads a further package that the window takes components from.</summary>
    protected void AddPackage(string package) => UIWindowManager.LoadPackage(package, assetMgr);

    protected override void OnShown()
    {
        base.OnShown();
        ContentPane?.GetTransition(ShowTransition)?.Play();
        // news may come while the player presses something else; a player who collects many rewards need not pause at each
        if (Celebrates && !ComesByItself)
            Root.AwaitCalm(this, SecondsToSee);
        if (!IsPopup)
            UIWindowManager.Instance.WindowShown(this);
    }

    void OnHideTransitionComplete() => UIWindowManager.Instance.CloseWindow(GetType().Name);

    /// <summary>Goes back through the window manager, which would otherwise keep this window as the current one.</summary>
    protected override void OnCloseClicked()
    {
        // a window with a listener of its own closes itself
        if (CloseButton!.OnClick.Count > 1)
            return;
        UIWindowManager.Instance.GoBack();
        Close();
    }
}

/// <summary>A screen whose type parameter names its component and package.</summary>
public abstract class SimpleWindow<T> : SimpleWindow where T : UiComponent
{
    protected T Pane => (T)ContentPane!;

    protected sealed override string PackageName => typeof(T).Namespace!.Split('.')[^1];

    protected sealed override string ComponentName => typeof(T).Name;
}
