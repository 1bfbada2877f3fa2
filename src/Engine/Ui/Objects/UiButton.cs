namespace Saltwing.Engine.Ui;

public enum ButtonMode : byte
{
    Plain,

    /// <summary>Each click changes <see cref="UiButton.Selected"/>.</summary>
    Toggle,

    /// <summary>A click selects the button. Only code, a list or a controller deselects it.</summary>
    Choice,
}

public class UiButton : UiTitled
{
    public const int Up = 0, Over = 1, Down = 2, Chosen = 3, Disabled = 4;

    bool selected, over, down, held;

    public UiButton() => State = new UiController("state", "up", "over", "down", "selected", "disabled") { Owner = this };

    /// <summary>Controller with a page for each state, so that children can look different.</summary>
    public UiController State { get; }

    public ButtonMode Mode { get; set; }

    /// <summary>False when a click only calls the listeners and leaves the selection to them.</summary>
    public bool SelectsItself { get; set; } = true;

    /// <summary>Sound of a click. Empty for silence, null for the standard sound.</summary>
    public string? Sound { get; set; }

    /// <summary>Controller whose page this button selects, as a tab does. The button is selected while that page is.</summary>
    public UiController? PageController { get; private set; }

    public int Page { get; private set; }

    public bool Selected
    {
        get => selected;
        set
        {
            if (selected == value)
                return;
            selected = value;
            ShowState();
            (Parent as UiList)?.RowSelected(this, value);
            if (value && PageController is not null)
                PageController.SelectedIndex = Page;
        }
    }

    public override bool Focusable => true;

    public bool IsDown => down || held;

    /// <summary>Shows the button as pressed, while the player holds the key for its action.</summary>
    public bool Held
    {
        set
        {
            held = value;
            ShowState();
        }
    }

    public bool IsOver => over;

    public void SelectsPage(UiController controller, int page)
    {
        (PageController, Page) = (controller, page);
        Mode = ButtonMode.Choice;
        controller.Add(new PageTab(this, page));
    }

    /// <summary>Clicks the button as if the player had, including the listeners and those of its list.</summary>
    public void Click(bool pressedLook = false)
    {
        if (pressedLook)
            Flash();
        Root.Click(this);
    }

    /// <summary>Shows the button as pressed for a moment.</summary>
    public void Flash() => Motion.Flash();

    public override UiController? GetController(string name) => name == "state" ? State : base.GetController(name);

    protected internal override void Clicked(UiEvent e)
    {
        Root.PlaySound(Sound ?? Root.ButtonSound);
        if (Parent is not UiList && SelectsItself && Mode != ButtonMode.Plain)
            Selected = Mode == ButtonMode.Choice || !selected;
        base.Clicked(e);
    }

    protected internal override void TouchBegan(UiEvent e)
    {
        base.TouchBegan(e);
        if (Greyed)
            return;
        down = true;
        e.CaptureTouch(this);
        ShowState();
    }

    protected internal override void TouchEnded(UiEvent e)
    {
        base.TouchEnded(e);
        Release();
    }

    /// <summary>Shows the button as released, because a list has begun to scroll under the finger.</summary>
    internal void Release()
    {
        down = false;
        ShowState();
    }

    protected override void GreyedChanged() => ShowState();

    protected internal override void HoverChanged(bool inside)
    {
        over = inside;
        ShowState();
    }

    protected internal override void LeftStage()
    {
        base.LeftStage();
        (over, down) = (false, false);
        ShowState();
    }

    void ShowState() => State.SelectedIndex = Greyed ? Disabled : IsDown ? Down : selected ? Chosen : over ? Over : Up;
}
