using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>What an object tells its listeners. Touches and clicks rise from the touched object through its parents.</summary>
public partial class UiObject
{
    UiListeners? click, touchBegin, touchMove, touchEnd, hoverIn, hoverOut, keyDown;
    UiListeners? moved, resized, staged, unstaged, focusIn, focusOut, dragStart, dragEnd;
    Dragging? dragging;

    public UiListeners OnClick => click ??= new(this);
    public UiListeners OnTouchBegin => touchBegin ??= new(this);

    /// <summary>While a finger moves over the object, or anywhere after <see cref="UiEvent.CaptureTouch"/>.</summary>
    public UiListeners OnTouchMove => touchMove ??= new(this);
    public UiListeners OnTouchEnd => touchEnd ??= new(this);
    public UiListeners OnHoverIn => hoverIn ??= new(this);
    public UiListeners OnHoverOut => hoverOut ??= new(this);
    public UiListeners OnKeyDown => keyDown ??= new(this);
    public UiListeners OnPositionChanged => moved ??= new(this);
    public UiListeners OnSizeChanged => resized ??= new(this);
    public UiListeners OnAddedToStage => staged ??= new(this);
    public UiListeners OnRemovedFromStage => unstaged ??= new(this);
    public UiListeners OnFocusIn => focusIn ??= new(this);
    public UiListeners OnFocusOut => focusOut ??= new(this);
    public UiListeners OnDragStart => dragStart ??= new(this);
    public UiListeners OnDragEnd => dragEnd ??= new(this);

    /// <summary>Follows the finger that moves it.</summary>
    public bool Draggable
    {
        get => dragging is not null;
        set => dragging = value ? dragging ?? new Dragging(this, this) : null;
    }

    /// <summary>Reached by arrow keys and the gamepad.</summary>
    public virtual bool Focusable => false;

    public bool HasFocus => Root.Focused == this;

    protected bool ListensToTouch => Draggable || click is { Count: > 0 } || touchBegin is { Count: > 0 }
        || touchMove is { Count: > 0 } || touchEnd is { Count: > 0 };

    /// <summary>Is the object, or does it contain, another one?</summary>
    public bool Holds(UiObject? other)
    {
        for (; other is not null; other = other.Parent)
        {
            if (other == this)
                return true;
        }
        return false;
    }

    // The object's own behaviour comes before its listeners and cannot be removed with them.

    protected internal virtual void TouchBegan(UiEvent e) => dragging?.Begin(e);

    protected internal virtual void TouchMoved(UiEvent e) => dragging?.Move(e);

    protected internal virtual void TouchEnded(UiEvent e) => dragging?.End(e);

    protected internal virtual void Clicked(UiEvent e) => (Parent as UiList)?.RowClicked(this);

    protected internal virtual void HoverChanged(bool inside) { }

    protected internal virtual void KeyPressed(UiEvent e) { }

    protected internal virtual void FocusChanged(bool focused) { }

    protected internal virtual void EnteredStage() { }

    protected internal virtual void LeftStage() { }

    internal void Tell(UiEventKind kind, UiEvent e)
    {
        if (kind == UiEventKind.Click && Greyed && this is UiButton)
        {
            e.StopPropagation();
            return;
        }
        UiListeners? listeners;
        switch (kind)
        {
            case UiEventKind.TouchBegin: TouchBegan(e); listeners = touchBegin; break;
            case UiEventKind.TouchMove: TouchMoved(e); listeners = touchMove; break;
            case UiEventKind.TouchEnd: TouchEnded(e); listeners = touchEnd; break;
            case UiEventKind.Click: Clicked(e); listeners = click; break;
            case UiEventKind.Key: KeyPressed(e); listeners = keyDown; break;
            case UiEventKind.HoverIn: HoverChanged(true); listeners = hoverIn; break;
            case UiEventKind.HoverOut: HoverChanged(false); listeners = hoverOut; break;
            case UiEventKind.FocusIn: FocusChanged(true); listeners = focusIn; break;
            default: FocusChanged(false); listeners = focusOut; break;
        }
        listeners?.Call(e);
    }

    internal void TellStage(bool on)
    {
        if (on)
        {
            EnteredStage();
            staged?.Fire();
        }
        else
        {
            LeftStage();
            unstaged?.Fire();
        }
    }

    /// <summary>Moves an object by a finger on a handle, which may be the object itself.</summary>
    internal sealed class Dragging(UiObject handle, UiObject moved)
    {
        /// <summary>Less is a click by an unsteady hand.</summary>
        const float Sensitivity = 5f;

        int touch = -1;
        Vector2 grip, start;
        bool under;

        public void Begin(UiEvent e)
        {
            if (touch >= 0)
                return;
            touch = e.TouchId;
            start = e.Position;
            grip = Inside(e.Position) - moved.Position;
            under = false;
            e.CaptureTouch(handle);
        }

        public void Move(UiEvent e)
        {
            if (e.TouchId != touch || !under && Vector2.Distance(start, e.Position) < Sensitivity)
                return;
            if (!under)
            {
                under = true;
                Root.CancelClick(touch);
                moved.dragStart?.Fire();
            }
            moved.Position = Inside(e.Position) - grip;
        }

        public void End(UiEvent e)
        {
            if (e.TouchId != touch)
                return;
            touch = -1;
            if (under)
                moved.dragEnd?.Fire();
        }

        Vector2 Inside(Vector2 point) => moved.Parent?.RootToLocal(point) ?? point;
    }
}
