using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>A screen or dialog on the root. Its content is built at the first show, before the call returns.</summary>
public class UiWindow : UiComponent
{
    UiComponent? content;
    bool initialised, hiding, modal;
    UiObject? dragArea, focusedBefore;

    /// <summary>Size of the screen when it was hidden.</summary>
    Vector2 screenBefore;

    public UiWindow() => Opaque = false;

    /// <summary>What the window shows; the window takes its size, unless it fills the root.</summary>
    public UiComponent? ContentPane
    {
        get => content;
        set
        {
            if (content == value)
                return;
            content?.RemoveFromParent();
            content = value;
            if (value is null)
                return;
            AddChild(value);
            Size = value.Size;
            value.Pin = Pin.Fill;
            BindFrame(value);
        }
    }

    /// <summary>The child "frame" of the content: its closeButton closes, its dragArea moves the window.</summary>
    public UiComponent? Frame { get; private set; }

    public UiObject? CloseButton { get; private set; }

    public bool IsShowing => Parent is not null && !hiding;

    /// <summary>When it came, in seconds of the interface.</summary>
    internal double ShownAt { get; private set; }

    /// <summary>Nothing behind it can be touched.</summary>
    public bool Modal
    {
        get => modal;
        set
        {
            modal = value;
            if (Parent is UiRoot)
                Root.ArrangeVeil();
        }
    }

    /// <summary>False for tips that only pass by.</summary>
    public bool TakesFocus { get; set; } = true;

    /// <summary>It opens unasked, while the player's hands still do something else: they press nothing there until they have paused.</summary>
    public virtual bool ComesByItself => false;

    /// <summary>A press there can cost something: keys that are still mashed never count, however long it takes.</summary>
    public virtual bool Costs => false;

    /// <summary>Names of buttons that lead back, as layouts have them.</summary>
    static readonly string[] backNames = ["btns_Back", "btnBack", "backBtn", "com_Back", "mailbackBtn", "closeBtn", "closeButton"];

    /// <summary>What the Back key presses.</summary>
    public virtual UiButton? BackButton => CloseButton as UiButton ?? content?.GetChild("btnClose") as UiButton
        ?? backNames.Select(name => content?.FindDeep(name) as UiButton).FirstOrDefault(found => found is not null);

    /// <summary>Showing a window that is shown only brings it to the front.</summary>
    public void Show()
    {
        if (Parent is UiRoot && !hiding)
        {
            BringToFront();
            return;
        }
        hiding = false;
        if (TakesFocus)
            focusedBefore = Root.Focused;
        Root.AddChild(this);
        ShownAt = Root.Now;
        if (initialised)
        {
            Pin.Apply(this, Root.Size - screenBefore);
        }
        else
        {
            initialised = true;
            OnInit();
        }
        // a window may open another and close itself while it is built
        if (Parent is null)
            return;
        Root.ArrangeVeil();
        if (ComesByItself)
            Root.AwaitCalm(this);
        DoShowAnimation();
    }

    /// <summary>Hiding a hidden window does nothing.</summary>
    public void Hide()
    {
        if (!IsShowing)
            return;
        hiding = true;
        DoHideAnimation();
    }

    /// <summary>Without the hide animation.</summary>
    public void HideImmediately()
    {
        if (Parent is null)
            return;
        hiding = false;
        if (Holds(Root.Focused))
            Root.Focus(null);
        RemoveFromParent();
        screenBefore = Root.Size;
        Root.ArrangeVeil();
        OnHide();
        // back from a dialog, the focus stands where it was
        if (Root.Focused is null && Root.TopWindow is { } below && below.Holds(focusedBefore))
            Root.Focus(focusedBefore);
        focusedBefore = null;
    }

    public void BringToFront()
    {
        if (Parent is not UiRoot root)
            return;
        root.MoveToTop(this);
        root.ArrangeVeil();
    }

    public override void Dispose()
    {
        if (Disposed)
            return;
        if (Parent is not null)
            HideImmediately();
        base.Dispose();
        content = null;
    }

    /// <summary>Once, at the first show: builds the content.</summary>
    protected virtual void OnInit() { }

    /// <summary>After each show.</summary>
    protected virtual void OnShown() { }

    /// <summary>When the window has left the screen.</summary>
    protected virtual void OnHide() { }

    /// <summary>The frame's close button.</summary>
    protected virtual void OnCloseClicked() => Hide();

    /// <summary>Ends with <see cref="OnShown"/>.</summary>
    protected virtual void DoShowAnimation() => OnShown();

    /// <summary>Ends with <see cref="HideImmediately"/>.</summary>
    protected virtual void DoHideAnimation() => HideImmediately();

    void BindFrame(UiComponent pane)
    {
        Frame = pane.GetChild("frame") as UiComponent;
        CloseButton = Frame?.GetChild("closeButton");
        CloseButton?.OnClick.Add(OnCloseClicked);
        dragArea = Frame?.GetChild("dragArea");
        if (dragArea is null)
            return;
        var drag = new Dragging(dragArea, this);
        dragArea.OnTouchBegin.Add(drag.Begin);
        dragArea.OnTouchMove.Add(drag.Move);
        dragArea.OnTouchEnd.Add(drag.End);
    }
}
