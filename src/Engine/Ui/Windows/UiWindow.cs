using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>A screen or dialog. Its content is created when it is first shown, before that call returns.</summary>
public class UiWindow : UiComponent
{
    UiComponent? content;
    bool initialised, modal;
    UiObject? dragArea, focusedBefore;

    /// <summary>Size of the screen when the window was hidden.</summary>
    Vector2 screenBefore;

    public UiWindow() => Opaque = false;

    /// <summary>Content of the window. The window gets the size of its content.</summary>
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

    /// <summary>The child "frame" of the content. Its closeButton closes the window, and its dragArea moves it.</summary>
    public UiComponent? Frame { get; private set; }

    public UiObject? CloseButton { get; private set; }

    public bool IsShowing => Parent is not null;

    /// <summary>Time at which the window was shown, in seconds of real time.</summary>
    internal double ShownAt { get; private set; }

    /// <summary>True when objects behind the window cannot be touched.</summary>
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

    /// <summary>False for hints that disappear by themselves.</summary>
    public bool TakesFocus { get; set; } = true;

    /// <summary>True when the window opens without an action of the player. Presses are then ignored until the player has paused.</summary>
    public virtual bool ComesByItself => false;

    /// <summary>True when a press in the window can cost something. Keys are then ignored until the player has paused, however long that takes.</summary>
    public virtual bool Costs => false;

    /// <summary>Names of back buttons in layouts.</summary>
    static readonly string[] backNames = ["btns_Back", "btnBack", "backBtn", "com_Back", "mailbackBtn", "closeBtn", "closeButton"];

    /// <summary>Button that the Back key presses.</summary>
    public virtual UiButton? BackButton => CloseButton as UiButton ?? content?.GetChild("btnClose") as UiButton
        ?? backNames.Select(name => content?.FindDeep(name) as UiButton).FirstOrDefault(found => found is not null);

    /// <summary>Shows the window. If it is already shown, it only comes to the front.</summary>
    public void Show()
    {
        if (Parent is UiRoot)
        {
            BringToFront();
            return;
        }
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
        // the window may have closed itself while its content was created
        if (Parent is null)
            return;
        Root.ArrangeVeil();
        if (ComesByItself)
            Root.AwaitCalm(this);
        OnShown();
    }

    /// <summary>Hides the window, if it is shown.</summary>
    public void Hide()
    {
        if (!IsShowing)
            return;
        if (Holds(Root.Focused))
            Root.Focus(null);
        RemoveFromParent();
        screenBefore = Root.Size;
        Root.ArrangeVeil();
        OnHide();
        // after a dialog, the focus returns to the object that had it before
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
        Hide();
        base.Dispose();
        content = null;
    }

    /// <summary>Creates the content. Called once, when the window is first shown.</summary>
    protected virtual void OnInit() { }

    /// <summary>Called each time the window has been shown.</summary>
    protected virtual void OnShown() { }

    /// <summary>Called when the window has left the screen.</summary>
    protected virtual void OnHide() { }

    /// <summary>Called by the close button of the frame.</summary>
    protected virtual void OnCloseClicked() => Hide();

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
