namespace Saltwing.Engine.Ui;

public enum ButtonMode : byte
{
    Plain,

    /// <summary>Each click changes <see cref="UiButton.Selected"/>.</summary>
    Toggle,

    /// <summary>A click selects; only code, a list or a controller lets go.</summary>
    Choice,
}

public class UiButton : UiTitled
{
    public const int Up = 0, Over = 1, Down = 2, Chosen = 3, Disabled = 4;

    bool selected, over, down, held;

    public UiButton() => State = new UiController("state", "up", "over", "down", "selected", "disabled") { Owner = this };

    /// <summary>Its own pages: children may look different on them.</summary>
    public UiController State { get; }

    public ButtonMode Mode { get; set; }

    /// <summary>False: a click tells the listeners and leaves the selection to them.</summary>
    public bool SelectsItself { get; set; } = true;

    /// <summary>Played at a click; empty is silent, none is the sound that all buttons have.</summary>
    public string? Sound { get; set; }

    /// <summary>This button selects a page of a controller, and is selected on that page: tabs.</summary>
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

    /// <summary>Looks pressed as long as a key holds what the button stands for.</summary>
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

    /// <summary>As if the player had pressed it: own reaction, listeners, and those of the list that it stands in.</summary>
    public void Click(bool pressedLook = false)
    {
        if (pressedLook)
            Flash();
        Root.Click(this);
    }

    /// <summary>Looks pressed for a moment.</summary>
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

    /// <summary>A list that begins to scroll takes the finger from its buttons.</summary>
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
