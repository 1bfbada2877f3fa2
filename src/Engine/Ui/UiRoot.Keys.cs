using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Control by keyboard and gamepad, which move a focus from button to button.</summary>
public sealed partial class UiRoot
{
    const float Beside = 2000f;

    public UiObject? Focused { get; private set; }

    /// <summary>True when keyboard or gamepad was used last. The focus is only drawn then.</summary>
    public bool KeysInUse { get; set; }

    public void Focus(UiObject? target)
    {
        if (Focused == target)
            return;
        UiObject? before = Focused;
        Focused = target;
        before?.Tell(UiEventKind.FocusOut, new UiEvent { Source = before });
        target?.Tell(UiEventKind.FocusIn, new UiEvent { Source = target });
    }

    /// <summary>Passes a key to the focused object and its parents. If none of them uses it, it moves the focus or presses a button.</summary>
    public void Press(UiKey key)
    {
        if (Focused is { IsOnStage: false } or { IsShown: false } || popups.Count == 0 && TopWindow is { } top && !top.Holds(Focused))
            Focus(null);
        var e = new UiEvent { Key = key };
        Rise(UiEventKind.Key, Focused ?? TopWindow ?? (UiObject)this, e);
        if (e.Stopped)
            return;
        switch (key)
        {
            case UiKey.Back when popups.Count > 0:
                HidePopup(popups[^1]);
                break;
            // a screen that continues at a touch anywhere also does so at a key
            case UiKey.Accept or UiKey.Back when (Focused is null || IsRead(Focused)) && TopWindow is not null && Reachable().TrueForAll(IsRead):
                if (ObjectAt(Size / 2f) is { } middle)
                    Click(middle);
                break;
            case UiKey.Accept when Focused is { Enabled: true } focused:
                if (focused is UiButton button)
                    button.Click(pressedLook: true);
                else
                    Click(focused);
                break;
            // without a focus, the first press only shows it, because a key held while the window opened must not press a button
            case UiKey.Accept when Focused is null:
                MoveFocus(Vector2.Zero);
                break;
            case UiKey.Back:
                (TopWindow?.BackButton)?.Click(pressedLook: true);
                break;
            case UiKey.Up: MoveFocus(new Vector2(0, -1)); break;
            case UiKey.Down: MoveFocus(new Vector2(0, 1)); break;
            case UiKey.Left: MoveFocus(new Vector2(-1, 0)); break;
            case UiKey.Right: MoveFocus(new Vector2(1, 0)); break;
            case UiKey.Next: StepFocus(1); break;
            case UiKey.Previous: StepFocus(-1); break;
        }
    }

    public void Type(string text) => (Focused as UiTextInput)?.Type(text);

    /// <summary>Moves the focus to the nearest object in a direction. Objects beside the direction count as farther away. Objects more to the side
    /// than ahead are only chosen if there are no others, because some pins of a map could not be reached otherwise. A text scrolls to its end first,
    /// and rows of the same list come before objects outside it.</summary>
    void MoveFocus(Vector2 way)
    {
        if (Focused is UiComponent { Scroll: { } text } && text.Turn(way))
            return;
        List<UiObject> all = Reachable();
        if (Focused is null)
        {
            // the close button gets the focus last, so that a double press does not close the window
            Focus(all.Find(thing => thing != TopWindow?.CloseButton && !IsRead(thing)) ?? all.FirstOrDefault());
            return;
        }
        UiComponent? list = Focused.Parent;
        while (list is not null && list.Scroll?.Turns(way) != true)
            list = list.Parent;
        if ((list as UiList)?.LetNextRowIn(Focused, ahead: way.X + way.Y > 0f) == true)
            all = Reachable();
        Vector2 across = new(MathF.Abs(way.Y), MathF.Abs(way.X)), from = Focused.LocalToRoot(Focused.Size / 2);
        UiObject? best = null;
        float nearest = float.PositiveInfinity;
        foreach (UiObject other in all)
        {
            if (other == Focused || PartInView(other) is not { } part)
                continue;
            Vector2 to = part.Centre - from;
            float ahead = Vector2.Dot(to, way), off = MathF.Abs(Vector2.Dot(to, across));
            // a wide row counts as ahead of everything above or below any part of it
            float aside = off < Vector2.Dot(new Vector2(part.Width, part.Height) / 2, across) ? off / 4 : off;
            float cost = ahead + 2 * aside + (aside > ahead || list?.Holds(other) == false ? Beside : 0f);
            if (ahead < 4f || cost >= nearest)
                continue;
            (best, nearest) = (other, cost);
        }
        if (best is not null)
            Show(best);
    }

    /// <summary>Whether an object is a long text or a list without buttons. It only gets the focus to be scrolled.</summary>
    static bool IsRead(UiObject thing) => thing is UiComponent { Focusable: false, HearsClicks: false, Scroll: not null };

    /// <summary>The part of an object that is not scrolled out of view, or null. The rest of a row would be in the way of the buttons around its list. In a
    /// list with the focus, whole rows count.</summary>
    Rect? PartInView(UiObject thing)
    {
        Vector2 low = thing.LocalToRoot(Vector2.Zero), high = thing.LocalToRoot(thing.Size);
        for (UiComponent? around = thing.Parent; around is not null && !around.Holds(Focused); around = around.Parent)
        {
            if (around.Scroll is null)
                continue;
            low = Vector2.Max(low, around.LocalToRoot(Vector2.Zero));
            high = Vector2.Min(high, around.LocalToRoot(around.Size));
        }
        return low.X < high.X && low.Y < high.Y ? new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y) : null;
    }

    /// <summary>Switches tabs with the shoulder buttons, wherever the focus is.</summary>
    void TurnPage(int by)
    {
        List<UiButton> tabs = [.. Reachable().OfType<UiButton>().Where(static b => b.Look == "tab")];
        int now = tabs.FindIndex(static t => t.Selected);
        if (now >= 0 && now + by >= 0 && now + by < tabs.Count)
            tabs[now + by].Click(pressedLook: true);
    }

    void StepFocus(int by)
    {
        List<UiObject> all = Reachable();
        if (all.Count > 0)
            Show(all[(Math.Max(all.IndexOf(Focused!), by < 0 ? 0 : -1) + by + all.Count) % all.Count]);
    }

    void Show(UiObject target)
    {
        Focus(target);
        for (UiObject o = target; o.Parent is { } parent; o = parent)
            parent.Scroll?.Reveal(o.Bounds, animated: true);
    }

    /// <summary>All objects of the top window that can get the focus, in reading order.</summary>
    List<UiObject> Reachable()
    {
        var found = new List<UiObject>();
        Collect(popups.Count > 0 ? popups[^1] : TopWindow ?? (UiComponent)this, found);
        return found;
    }

    static void Collect(UiObject from, List<UiObject> found)
    {
        if (!from.IsShown || !from.Touchable)
            return;
        if (from.Focusable && !from.Greyed)
        {
            found.Add(from);
            // a row may contain buttons
            if (from is UiComponent row)
                found.AddRange(row.Children.OfType<UiButton>().Where(static own => own is { IsShown: true, Touchable: true, Greyed: false, HearsClicks: true }));
            return;
        }
        if (from is not UiComponent component)
            return;
        int before = found.Count;
        foreach (UiObject child in component.Children)
            Collect(child, found);
        // a component that listens to clicks counts as a button, except for a whole window; long texts are included so that they can be scrolled
        // without a wheel
        if (found.Count == before && (component is { HearsClicks: true, Greyed: false, Parent: not UiWindow } || component.Scroll is { IsLong: true }))
            found.Add(component);
    }
}
