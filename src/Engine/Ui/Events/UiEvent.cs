using System.Numerics;

namespace Saltwing.Engine.Ui;

enum UiEventKind : byte { TouchBegin, TouchMove, TouchEnd, Click, Key, HoverIn, HoverOut, FocusIn, FocusOut }

/// <summary>One happening on its way through the objects that hear of it.</summary>
public sealed class UiEvent
{
    /// <summary>The object whose listener runs.</summary>
    public UiObject Sender { get; internal set; } = null!;

    /// <summary>The innermost object that was touched.</summary>
    public UiObject Source { get; internal set; } = null!;

    /// <summary>Of a list's item click: the item. Of an event fired by code: what the code gave.</summary>
    public object? Data { get; internal set; }

    /// <summary>Tells fingers apart; 0 for the mouse.</summary>
    public int TouchId { get; internal set; }

    /// <summary>In logical pixels of the root.</summary>
    public Vector2 Position { get; internal set; }

    public UiKey Key { get; internal set; }

    internal bool Stopped { get; private set; }

    /// <summary>The parents hear nothing of it.</summary>
    public void StopPropagation() => Stopped = true;

    /// <summary>During a touch begin: the listening object hears all later moves and the end, wherever the finger goes.</summary>
    public void CaptureTouch() => CaptureTouch(Sender);

    internal void CaptureTouch(UiObject by) => UiObject.Root.Capture(TouchId, by);
}

/// <summary>Keys that mean something to the interface itself.</summary>
public enum UiKey : byte
{
    None, Up, Down, Left, Right, Accept, Back, Next, Previous,

    // for text fields
    Enter, Erase, Delete, Home, End, All, Copy, Paste,
}
