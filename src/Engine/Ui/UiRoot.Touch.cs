using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Touches, pointer and wheel. The mouse is finger 0.</summary>
public sealed partial class UiRoot
{
    sealed class Finger(int id, UiObject? target, Vector2 at)
    {
        public readonly int Id = id;
        public readonly UiObject? Target = target;
        public readonly List<UiObject> Captors = [];
        public Vector2 At = at;
        public bool NoClick;
    }

    readonly List<Finger> fingers = [];
    List<UiObject> hovered = [];

    /// <summary>Topmost object at a point that takes touches.</summary>
    public UiObject? ObjectAt(Vector2 point)
    {
        DoLater();
        return HitInside(point);
    }

    public void TouchBegin(int id, Vector2 at)
    {
        TouchEnd(id, at);
        UiObject? target = ObjectAt(at);
        ClosePopupsOutside(target);
        if (Focused is { } focused && !focused.Holds(target))
            Focus(null);
        var finger = new Finger(id, target, at);
        fingers.Add(finger);
        Rise(UiEventKind.TouchBegin, target ?? this, new UiEvent { TouchId = id, Position = at });
    }

    public void TouchMove(int id, Vector2 at)
    {
        if (Find(id) is not { } finger || finger.At == at)
            return;
        finger.At = at;
        var e = new UiEvent { TouchId = id, Position = at };
        List<UiObject> told = Rise(UiEventKind.TouchMove, ObjectAt(at) ?? this, e);
        TellCaptors(finger, UiEventKind.TouchMove, told, at);
    }

    /// <summary>Ends a touch. The innermost object that contains both its start and its end is clicked.</summary>
    public void TouchEnd(int id, Vector2 at)
    {
        if (Find(id) is not { } finger)
            return;
        fingers.Remove(finger);
        UiObject? under = ObjectAt(at);
        List<UiObject> told = Rise(UiEventKind.TouchEnd, under ?? this, new UiEvent { TouchId = id, Position = at });
        TellCaptors(finger, UiEventKind.TouchEnd, told, at);
        if (finger.NoClick || finger.Target is not { IsOnStage: true } target)
            return;
        while (target is not null && !target.Holds(under))
            target = target.Parent;
        if (target is not null and not UiRoot)
            Rise(UiEventKind.Click, target, new UiEvent { TouchId = id, Position = at });
    }

    /// <summary>Handles a movement of the pointer without a pressed button.</summary>
    public void Hover(Vector2 at)
    {
        var now = new List<UiObject>();
        for (UiObject? o = ObjectAt(at); o is not null; o = o.Parent)
            now.Add(o);
        List<UiObject> before = hovered;
        hovered = now;
        var e = new UiEvent { Position = at };
        foreach (UiObject left in before)
        {
            if (!now.Contains(left))
                left.Tell(UiEventKind.HoverOut, With(e, left));
        }
        foreach (UiObject entered in now)
        {
            if (!before.Contains(entered))
                entered.Tell(UiEventKind.HoverIn, With(e, entered));
        }
    }

    /// <summary>Scrolls the innermost object under the pointer that can still scroll in this direction.</summary>
    public void Wheel(float notches, Vector2 at)
    {
        for (UiObject? o = ObjectAt(at); o is not null; o = o.Parent)
        {
            if (o is UiComponent { Scroll: { } scroll } && scroll.Wheel(notches))
                return;
        }
    }

    /// <summary>Clicks an object by code.</summary>
    public void Click(UiObject target) =>
        Rise(UiEventKind.Click, target, new UiEvent { TouchId = -1, Position = target.LocalToRoot(target.Size / 2) });

    /// <summary>Turns a touch into a drag that does not end in a click. Buttons under it are released.</summary>
    public void CancelClick(int id)
    {
        if (Find(id) is not { } finger)
            return;
        finger.NoClick = true;
        foreach (UiObject captor in finger.Captors)
            (captor as UiButton)?.Release();
    }

    internal void Capture(int id, UiObject by)
    {
        if (Find(id) is { } finger && !finger.Captors.Contains(by))
            finger.Captors.Add(by);
    }

    Finger? Find(int id) => fingers.Find(f => f.Id == id);

    static UiEvent With(UiEvent e, UiObject source)
    {
        e.Source = source;
        return e;
    }

    /// <summary>Passes an event to an object and then to its parents, until one of them stops it. Returns the objects that received it.</summary>
    static List<UiObject> Rise(UiEventKind kind, UiObject from, UiEvent e)
    {
        e.Source = from;
        var told = new List<UiObject>();
        for (UiObject? o = from; o is not null; o = o.Parent)
            told.Add(o);
        for (int i = 0; i < told.Count; i++)
        {
            e.Sender = told[i];
            told[i].Tell(kind, e);
            if (e.Stopped)
            {
                told.RemoveRange(i + 1, told.Count - i - 1);
                break;
            }
        }
        return told;
    }

    /// <summary>Passes an event to the objects that captured the finger, unless they have already received it.</summary>
    static void TellCaptors(Finger finger, UiEventKind kind, List<UiObject> told, Vector2 at)
    {
        foreach (UiObject captor in finger.Captors.ToArray())
        {
            if (told.Contains(captor))
                continue;
            captor.Tell(kind, new UiEvent { Source = finger.Target ?? captor, Sender = captor, TouchId = finger.Id, Position = at });
        }
    }
}
