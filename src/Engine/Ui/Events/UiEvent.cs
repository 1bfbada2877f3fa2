using System.Numerics;

namespace Saltwing.Engine.Ui;

enum UiEventKind : byte { TouchBegin, TouchMove, TouchEnd, Click, Key, HoverIn, HoverOut, FocusIn, FocusOut }

/// <summary>An event on its way from an object up through its parents.</summary>
public sealed class UiEvent
{
    /// <summary>Object whose listener is being called.</summary>
    public UiObject Sender { get; internal set; } = null!;

    /// <summary>Innermost object that was touched.</summary>
    public UiObject Source { get; internal set; } = null!;

    /// <summary>The clicked row for the item click of a list; the given object for an event raised by code.</summary>
    public object? Data { get; internal set; }

    /// <summary>Number of the finger; 0 for the mouse.</summary>
    public int TouchId { get; internal set; }

    /// <summary>Position in logical pixels of the root.</summary>
    public Vector2 Position { get; internal set; }

    public UiKey Key { get; internal set; }

    internal bool Stopped { get; private set; }

    /// <summary>Keeps the event from the parents.</summary>
    public void StopPropagation() => Stopped = true;

    /// <summary>During a touch begin: sends all later moves of the finger and its end to the listening object, wherever the finger goes.</summary>
    public void CaptureTouch() => CaptureTouch(Sender);

    internal void CaptureTouch(UiObject by) => UiObject.Root.Capture(TouchId, by);
}

/// <summary>Keys that the interface itself handles.</summary>
public enum UiKey : byte
{
    None, Up, Down, Left, Right, Accept, Back, Next, Previous,

    // for text fields
    Enter, Erase, Delete, Home, End, All, Copy, Paste,
}
