using Saltwing.Engine.Ui;

namespace Saltwing.Game;

public delegate void SimpleWindowCloseCallback();

/// <summary>A screen. It is opened and closed through <see cref="UIWindowManager"/> and shows one component of a
/// package, which stands when OpenWindow returns.</summary>
public abstract class SimpleWindow : UiWindow
{
    const string ShowTransition = "Open", HideTransition = "Close";

    /// <summary>Between OpenWindow and CloseWindow.</summary>
    public bool opend { get; internal set; }

    public SimpleWindowCloseCallback? closeCallBack { get; set; }

    /// <summary>What the last OpenWindow passed, or the way back to this screen.</summary>
    public object?[] param { get; internal set; } = [];

    /// <summary>Files of the package; windows that show the same component share them.</summary>
    protected UIAssetMgr assetMgr => UIWindowManager.Instance.GetWindowAssetMgr(PackageName + ComponentName, KeepAssets);

    protected abstract string PackageName { get; }

    protected abstract string ComponentName { get; }

    protected virtual bool IsFullScreen => true;

    /// <summary>The window builds its content itself.</summary>
    protected virtual bool HasCustomContent => false;

    /// <summary>False: it stays as it is and is shown again the next time.</summary>
    public virtual bool DestroyOnClose => true;

    /// <summary>Opens above another screen, which stays.</summary>
    public virtual bool IsPopup => false;

    /// <summary>Lies above every screen, whenever that opens, and below every question.</summary>
    public virtual bool Celebrates => false;

    /// <summary>Stands there only until a battle or the lobby is ready: news wait for that.</summary>
    public virtual bool LeadsOn => false;

    protected virtual bool KeepAssets => false;

    /// <summary>Hides with its transition, then closes.</summary>
    public virtual void Close()
    {
        if (ContentPane?.GetTransition(HideTransition) is { } hide)
            hide.Play(OnHideTransitionComplete);
        else
            OnHideTransitionComplete();
    }

    /// <summary>Keys close the window, too. The press that has opened it does not.</summary>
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
        if (!IsPopup)
            UIWindowManager.Instance.WindowShown(this);
    }

    void OnHideTransitionComplete() => UIWindowManager.Instance.CloseWindow(GetType().Name);

    /// <summary>Hiding alone would leave the window manager behind.</summary>
    protected override void OnCloseClicked()
    {
        // a window that listens itself closes itself
        if (CloseButton!.OnClick.Count > 1)
            return;
        UIWindowManager.Instance.GoBack();
        Close();
    }
}

/// <summary>A screen whose type names its component, and with it the package.</summary>
public abstract class SimpleWindow<T> : SimpleWindow where T : UiComponent
{
    protected T Pane => (T)ContentPane!;

    protected sealed override string PackageName => typeof(T).Namespace!.Split('.')[^1];

    protected sealed override string ComponentName => typeof(T).Name;
}
