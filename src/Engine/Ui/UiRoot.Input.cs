using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Passes the input of the world to the interface.</summary>
public sealed partial class UiRoot
{
    /// <summary>Seconds without a press after which a player is assumed to have noticed a window that opened by itself.</summary>
    const float Calm = 0.5f;

    /// <summary>Seconds after which presses count even without a pause. Keys stay blocked in a window where a press can cost something: a click is
    /// aimed at a button, a key pressed in haste is not.</summary>
    const float Longest = 2f;

    /// <summary>Time in seconds and distance in logical pixels within which a second press counts as a repetition of the first. Deliberately closing
    /// a window and then pressing an object below it takes longer.</summary>
    const float Quick = 0.25f, SamePlace = 40f;

    static readonly Key[] pressingKeys = [Key.Space, Key.Enter, Key.PadEnter, Key.Escape, Key.Up, Key.Down, Key.Left, Key.Right];
    static readonly PadButton[] pressingButtons =
        [PadButton.South, PadButton.East, PadButton.Up, PadButton.Down, PadButton.Left, PadButton.Right];

    /// <summary>Position of presses by key or gamepad, outside the screen.</summary>
    public static readonly Vector2 KeyPlace = new(-1000f);

    Vector2 pointer = new(float.NaN);
    UiWindow? unseen;
    double restedAt, seenAt;

    /// <summary>A screen that has just opened. "Back" leaves it from RestedAt on, when the player has paused, and in any case from SeenAt on.</summary>
    (UiWindow? Screen, double RestedAt, double SeenAt) arrived;

    /// <summary>Time of the last letter of a text, also if a window has taken the focus from the text field meanwhile.</summary>
    double typedAt = double.NegativeInfinity;

    /// <summary>The last press that counted: the window or pop-up that it hit, whether it hit a back button, its position, its time, and the time of
    /// its last repetition.</summary>
    (UiObject? Met, bool Back, Vector2 Place, double First, double Last) pressed;

    /// <summary>Whether the answer to the last press is still missing. Null if the press has sent no request.</summary>
    Func<bool>? waits;

    /// <summary>The last key pressed for the interface. Only this key may repeat, so a key held since the battle has no effect here.</summary>
    Key? taken;

    /// <summary>False while keys and gamepad steer a plane, so that they neither move the focus nor press buttons.</summary>
    public bool TakesKeys { get; set; } = true;

    /// <summary>Converts pixels of the window to logical pixels.</summary>
    public Vector2 FromWindow(Vector2 point) => point / PixelScale;

    /// <summary>False after a window has opened by itself, until the player has paused. Before that, presses are meant for something else, such as
    /// firing.</summary>
    public bool IsCalm => unseen is not { IsShowing: true } || Now >= Math.Min(restedAt, seenAt);

    /// <summary>Like <see cref="IsCalm"/>, for keys and gamepad. Where a press can cost something, they always wait for a pause.</summary>
    bool KeysAreCalm => IsCalm && (unseen is not { IsShowing: true, Costs: true } || Now >= restedAt);

    /// <summary>True while the player types into a text field.</summary>
    public bool IsTyping => Focused is UiTextInput;

    bool HearsKeys => (TakesKeys || IsTyping) && KeysAreCalm;

    /// <summary>Ignores presses after a window has opened by itself, until the player has paused.</summary>
    /// <param name="longest">seconds after which presses count even without a pause</param>
    public void AwaitCalm(UiWindow there, float longest = Longest) => (unseen, restedAt, seenAt) = (there, Now + Calm, Now + longest);

    /// <summary>Lets "back" leave this screen only after the player has paused, because the last of several quick presses is meant for the screen before it.
    /// All other presses count.</summary>
    public void StayOn(UiWindow? screen) => arrived = (screen, Now + Calm, Now + Longest);

    /// <summary>Makes the current press count once, because it has sent a request: the answer may put another button in this place, whose action
    /// would undo the first.</summary>
    /// <param name="waiting">whether the answer is still missing</param>
    public void CountOnce(Func<bool> waiting) => waits = waiting;

    /// <summary>Whether a press is a repetition of the last one that must be ignored: the last one has sent a request, or this one would hit another
    /// window, such as one below or one that has just opened. Two presses on back buttons count as two steps.</summary>
    public bool IsEcho(Vector2 at)
    {
        UiObject? met = WouldMeet(at);
        double since = Math.Max(pressed.Last, (met as UiWindow)?.ShownAt ?? 0);
        return (waits is not null || met != pressed.Met) && !(pressed.Back && LeadsBack(met, at))
            && Vector2.Distance(at, pressed.Place) < SamePlace && Now < Math.Min(since + Quick, pressed.First + Longest);
    }

    bool LeadsBack(UiObject? met, Vector2 at) => met is UiWindow { BackButton: { } back } && back.Holds(ObjectAt(at));

    UiObject? WouldMeet(Vector2 at)
    {
        UiObject? met = at == KeyPlace ? popups.LastOrDefault() : ObjectAt(at);
        while (met is { Parent: not (null or UiRoot) })
            met = met.Parent;
        return met is null or UiRoot ? TopWindow : met;
    }

    bool Counts(Vector2 at)
    {
        bool echo = IsEcho(at);
        UiObject? met = WouldMeet(at);
        if (!echo)
            (pressed, waits) = ((met, LeadsBack(met, at), at, Now, Now), null);
        // in the same window quick presses only count less often, so that a player who goes on pressing is not ignored
        else if (met != pressed.Met)
            pressed.Last = Now;
        return !echo;
    }

    bool StaysOnScreen => Now < Math.Min(arrived.RestedAt, arrived.SeenAt);

    void WatchHands(Input input)
    {
        if (StaysOnScreen && (input.Pressed(Key.Escape) || input.Pressed(PadButton.East)))
            arrived.RestedAt = Now + Calm;
        if (waits?.Invoke() == true)
            pressed.Last = Now;
        if (input.Strokes.Count > 0 && (IsTyping || Now < typedAt + Calm))
            typedAt = Now;
        if (KeysAreCalm)
            unseen = null;
        else if (IsPressing(input) || typedAt == Now)
            restedAt = Now + Calm;
    }

    static bool IsPressing(Input input) => input.Touches.Count > 0 || input.Held(MouseButton.Left)
        || Array.Exists(pressingKeys, key => input.Held(key) || input.Pressed(key))
        || Array.Exists(pressingButtons, button => input.Held(button) || input.Pressed(button));

    void ReadInput()
    {
        Input input = world.Input;
        WatchHands(input);
        bool meant = IsCalm;
        int done = 0;
        for (int i = 0; i < input.Touches.Count; i++)
        {
            Touch touch = input.Touches[i];
            // text typed before the touch belongs to the field that still had the focus
            for (; touch.Began && done < Math.Min(touch.After, input.Strokes.Count); done++)
                Take(input.Strokes[done], input);
            Vector2 at = FromWindow(touch.Position);
            KeysInUse = false;
            if (touch.Began && meant && Counts(FromWindow(touch.Start)))
                TouchBegin(touch.Id, FromWindow(touch.Start));
            TouchMove(touch.Id, at);
            if (touch.Ended)
                TouchEnd(touch.Id, at);
        }
        if (input.Pointer != pointer && !input.PointerSteers)
        {
            pointer = input.Pointer;
            KeysInUse = false;
            Hover(FromWindow(pointer));
        }
        if (input.Wheel != 0f && !input.PointerSteers)
            Wheel(input.Wheel, FromWindow(pointer));
        for (; done < input.Strokes.Count; done++)
            Take(input.Strokes[done], input);
        if (!HearsKeys)
        {
            taken = null;
            return;
        }
        for (int i = 0; i < input.Repeated.Count; i++)
        {
            // a held key repeats for moving and erasing, but it must not press a button several times
            UiKey key = input.Repeated[i] == taken ? KeyOf(input.Repeated[i], input) : UiKey.None;
            if (key is not (UiKey.None or UiKey.Accept or UiKey.Back or UiKey.Enter))
                PressByHand(key);
        }
        ReadPad(input);
    }

    void Take(Stroke stroke, Input input)
    {
        Type(stroke.Letters);
        if (stroke.Key == Key.None)
            return;
        taken = HearsKeys ? stroke.Key : null;
        UiKey key = HearsKeys ? KeyOf(stroke.Key, input) : UiKey.None;
        if (key != UiKey.None)
            PressByHand(key);
    }

    void PressByHand(UiKey key)
    {
        KeysInUse = true;
        if (key == UiKey.Back && StaysOnScreen && TopWindow == arrived.Screen)
            return;
        bool accepts = key is UiKey.Accept or UiKey.Enter;
        // the next press is meant for the object that has the focus then
        if (!accepts)
            waits = null;
        if (!accepts || Counts(KeyPlace))
            Press(key);
    }

    void ReadPad(Input input)
    {
        if (input.Pressed(PadButton.South))
            PressByHand(UiKey.Accept);
        if (input.Pressed(PadButton.East))
            PressByHand(UiKey.Back);
        if (input.Pressed(PadButton.Up))
            PressByHand(UiKey.Up);
        if (input.Pressed(PadButton.Down))
            PressByHand(UiKey.Down);
        if (input.Pressed(PadButton.Left))
            PressByHand(UiKey.Left);
        if (input.Pressed(PadButton.Right))
            PressByHand(UiKey.Right);
        if (input.Pressed(PadButton.LeftShoulder))
            TurnPage(-1);
        if (input.Pressed(PadButton.RightShoulder))
            TurnPage(1);
    }

    UiKey KeyOf(Key key, Input input)
    {
        bool typing = IsTyping;
        bool control = input.Held(Key.LeftControl) || input.Held(Key.RightControl) || input.Held(Key.LeftCommand) || input.Held(Key.RightCommand);
        bool shift = input.Held(Key.LeftShift) || input.Held(Key.RightShift);
        return key switch
        {
            Key.Up => UiKey.Up,
            Key.Down => UiKey.Down,
            Key.Left => UiKey.Left,
            Key.Right => UiKey.Right,
            Key.Escape => UiKey.Back,
            Key.Tab => shift ? UiKey.Previous : UiKey.Next,
            // Alt+Enter is a common shortcut for full screen, so it must not press a button
            Key.Enter or Key.PadEnter when input.Held(Key.LeftAlt) || input.Held(Key.RightAlt) => UiKey.None,
            Key.Enter or Key.PadEnter => typing ? UiKey.Enter : UiKey.Accept,
            Key.Space when !typing => UiKey.Accept,
            Key.Backspace => UiKey.Erase,
            Key.Delete => UiKey.Delete,
            Key.Home => UiKey.Home,
            Key.End => UiKey.End,
            Key.A when control => UiKey.All,
            Key.C when control => UiKey.Copy,
            Key.V when control => UiKey.Paste,
            _ => UiKey.None,
        };
    }
}
