using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Takes what the hands do out of the world's input.</summary>
public sealed partial class UiRoot
{
    /// <summary>Seconds without a press after which the player has seen what came by itself.</summary>
    const float Calm = 0.5f;

    /// <summary>A player who still presses after so many seconds has seen it, too, and means it. Keys that may cost something wait on: a
    /// click says by its place what it means, a key that is mashed does not.</summary>
    const float Longest = 2f;

    /// <summary>Seconds and logical pixels between presses that mean the same thing. Who closes a window and then presses what lay below it
    /// takes longer.</summary>
    const float Quick = 0.25f, SamePlace = 40f;

    static readonly Key[] pressingKeys = [Key.Space, Key.Enter, Key.PadEnter, Key.Escape, Key.Up, Key.Down, Key.Left, Key.Right];
    static readonly PadButton[] pressingButtons =
        [PadButton.South, PadButton.East, PadButton.Up, PadButton.Down, PadButton.Left, PadButton.Right];

    /// <summary>Keys and buttons press from one place, where no pointer comes.</summary>
    public static readonly Vector2 KeyPlace = new(-1000f);

    Vector2 pointer = new(float.NaN);
    UiWindow? unseen;
    double restedAt, seenAt;

    /// <summary>The last press that counted: which window or pop-up it met, whether it led back, where it was, and when it was last repeated.</summary>
    (UiObject? Met, bool Back, Vector2 Place, double First, double Last) pressed;

    /// <summary>The last key that was struck for the interface. One that is held since the battle steers nothing here.</summary>
    Key? taken;

    /// <summary>False while keys and gamepad steer a plane: then they neither move the focus nor press anything.</summary>
    public bool TakesKeys { get; set; } = true;

    /// <summary>From pixels of the window to those of the root.</summary>
    public Vector2 FromWindow(Vector2 point) => point / PixelScale;

    /// <summary>When a window comes by itself, a player who fires or taps means something else, until his hands have paused.</summary>
    public bool IsCalm => unseen is not { IsShowing: true } || Now >= Math.Min(restedAt, seenAt);

    /// <summary>Keys and gamepad are free for it, too.</summary>
    bool KeysAreCalm => IsCalm && (unseen is not { IsShowing: true, Costs: true } || Now >= restedAt);

    /// <summary>Letters go into a field.</summary>
    public bool IsTyping => Focused is UiTextInput;

    bool HearsKeys => (TakesKeys || IsTyping) && KeysAreCalm;

    /// <summary>Something has come by itself that costs or is gone when it is pressed.</summary>
    public void AwaitCalm(UiWindow there) => (unseen, restedAt, seenAt) = (there, Now + Calm, Now + Longest);

    /// <summary>Whoever presses more often than it needs means what he met first: nothing that lay below, and nothing that has just come. Only who
    /// goes back twice means two steps.</summary>
    public bool IsEcho(Vector2 at)
    {
        UiObject? met = WouldMeet(at);
        double since = Math.Max(pressed.Last, (met as UiWindow)?.ShownAt ?? 0);
        return met != pressed.Met && Vector2.Distance(at, pressed.Place) < SamePlace && Now < Math.Min(since + Quick, pressed.First + Longest)
            && !(pressed.Back && LeadsBack(met, at));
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
        pressed = echo ? pressed with { Last = Now } : (met, LeadsBack(met, at), at, Now, Now);
        return !echo;
    }

    void WatchHands(Input input)
    {
        if (KeysAreCalm)
            unseen = null;
        else if (IsPressing(input))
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
            // a name that was typed before the click belongs to the field that the click leaves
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
            // a held key goes on and erases, but holding a key must not press a button ten times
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
        if (key is not (UiKey.Accept or UiKey.Enter) || Counts(KeyPlace))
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
            // with Alt it asks many programs for full screen, and does not mean a button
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
