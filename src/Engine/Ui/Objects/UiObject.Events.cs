using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Events of an object. Touches and clicks go from the touched object up through its parents.</summary>
public partial class UiObject
{
    UiListeners? click, touchBegin, touchMove, touchEnd, keyDown;

    public UiListeners OnClick => click ??= new(this);
    public UiListeners OnTouchBegin => touchBegin ??= new(this);

    /// <summary>Raised while a finger moves over the object, or anywhere after <see cref="UiEvent.CaptureTouch()"/>.</summary>
    public UiListeners OnTouchMove => touchMove ??= new(this);
    public UiListeners OnTouchEnd => touchEnd ??= new(this);
    public UiListeners OnKeyDown => keyDown ??= new(this);

    /// <summary>True when arrow keys and the gamepad can focus the object.</summary>
    public virtual bool Focusable => false;

    public bool HasFocus => Root.Focused == this;

    internal bool HearsClicks => click is { Count: > 0 };

    protected bool ListensToTouch => HearsClicks || touchBegin is { Count: > 0 }
        || touchMove is { Count: > 0 } || touchEnd is { Count: > 0 };

    /// <summary>Whether another object is this one or inside it.</summary>
    public bool Holds(UiObject? other)
    {
        for (; other is not null; other = other.Parent)
        {
            if (other == this)
                return true;
        }
        return false;
    }

    // These methods run before the listeners and cannot be removed like them.

    protected internal virtual void TouchBegan(UiEvent e) { }

    protected internal virtual void TouchMoved(UiEvent e) { }

    protected internal virtual void TouchEnded(UiEvent e) { }

    protected internal virtual void Clicked(UiEvent e) => (Parent as UiList)?.RowClicked(this);

    protected internal virtual void HoverChanged(bool inside) { }

    protected virtual void GreyedChanged() { }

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
        try
        {
            Behave(kind, e);
        }
        catch (Exception x)
        {
            Log.Error($"{this} failed over {kind}: {x}");
        }
        ListenersOf(kind)?.Call(e);
    }

    void Behave(UiEventKind kind, UiEvent e)
    {
        switch (kind)
        {
            case UiEventKind.TouchBegin: TouchBegan(e); break;
            case UiEventKind.TouchMove: TouchMoved(e); break;
            case UiEventKind.TouchEnd: TouchEnded(e); break;
            case UiEventKind.Click: Clicked(e); break;
            case UiEventKind.Key: KeyPressed(e); break;
            case UiEventKind.HoverIn: HoverChanged(true); break;
            case UiEventKind.HoverOut: HoverChanged(false); break;
            case UiEventKind.FocusIn: FocusChanged(true); break;
            default: FocusChanged(false); break;
        }
    }

    UiListeners? ListenersOf(UiEventKind kind) => kind switch
    {
        UiEventKind.TouchBegin => touchBegin,
        UiEventKind.TouchMove => touchMove,
        UiEventKind.TouchEnd => touchEnd,
        UiEventKind.Click => click,
        UiEventKind.Key => keyDown,
        _ => null,
    };

    internal void TellStage(bool on)
    {
        if (on)
            EnteredStage();
        else
            LeftStage();
    }

    /// <summary>Moves an object while a finger drags its handle, which may be the object itself.</summary>
    internal sealed class Dragging(UiObject handle, UiObject moved)
    {
        /// <summary>Distance in logical pixels below which a touch still counts as a click.</summary>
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
            }
            moved.Position = Inside(e.Position) - grip;
        }

        public void End(UiEvent e)
        {
            if (e.TouchId == touch)
                touch = -1;
        }

        Vector2 Inside(Vector2 point) => moved.Parent?.RootToLocal(point) ?? point;
    }
}
