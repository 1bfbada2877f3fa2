using System.Collections;
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Game;

namespace Saltwing.Journeys;

/// <summary>The input device of a journey. All buttons are pressed and all planes are flown with it.</summary>
abstract class Hands(Traveller who)
{
    static readonly Dictionary<string, Func<Traveller, Hands>> all = new()
    {
        ["fingers"] = static who => new FingerHands(who),
        ["mouse"] = static who => new MouseHands(who),
        ["keys"] = static who => new KeyHands(who),
        ["pad"] = static who => new PadHands(who),
        ["desktop"] = static who => new DesktopHands(who),
    };

    public static Hands Named(string name, Traveller who) => all.TryGetValue(name, out Func<Traveller, Hands>? take)
        ? take(who)
        : throw new JourneyFailure($"nobody has {name} in his hands; there are: {string.Join(", ", all.Keys)}");

    protected Traveller Who => who;

    protected Input Input => who.World.Input;

    /// <summary>Presses whatever is visible at a place of the window.</summary>
    public abstract IEnumerator Press(Vector2 place);

    /// <param name="turn">shares of the tightest turn, x right, y down</param>
    public abstract void Steer(Vector2 turn);

    public abstract void Fire(bool on);

    public abstract void Launch(bool on);

    /// <summary>Holds the control that lets the next flick choose a manoeuvre.</summary>
    public abstract void Choose(bool on);

    /// <summary>Holds the control for more speed.</summary>
    public abstract void Hurry(bool on);

    /// <summary>Presses the button of the first or second special weapon, or of none for 0.</summary>
    public abstract void TakeSpecial(int which);

    protected IEnumerator Tap(Action<bool> set)
    {
        set(true);
        yield return null;
        yield return null;
        set(false);
        yield return null;
        yield return null;
    }

    /// <summary>Moves the focus to the control that a mouse would press at a place, and presses it.</summary>
    protected IEnumerator Walk(Vector2 place, Func<UiObject, Action<bool>> step, Action<bool> accept)
    {
        // some windows close on any key press: they have no focus to move
        const int Patience = 80, Nothing = 3;
        UiRoot ui = Who.World.Ui;
        UiObject target = Traveller.Answering(ui.ObjectAt(ui.FromWindow(place))) ?? throw new JourneyFailure("nothing answers to a press there");
        for (int i = 0; i < Patience && ui.Focused != target && (i < Nothing || ui.Focused is not null); i++)
            yield return Tap(step(target));
        if (ui.Focused is not null && ui.Focused != target)
            throw new JourneyFailure($"the focus never comes to {target.Path}");
        yield return Tap(accept);
    }
}

/// <summary>Touches the screen. For flying, a gamepad is used instead.</summary>
sealed class FingerHands(Traveller who) : PadHands(who)
{
    const int Finger = 77;

    public override IEnumerator Press(Vector2 place) => Tap(down =>
    {
        if (down)
            Input.TouchBegin(Finger, place);
        else
            Input.TouchEnd(Finger, place);
    });
}

class MouseHands(Traveller who) : Hands(who)
{
    /// <summary>
    /// In logical pixels: distance of the pointer from the nose for the tightest turn, and the longest way that a hand moves the mouse in a frame.
    /// </summary>
    const float Reach = 150f, QuickestHand = 60f;

    public override IEnumerator Press(Vector2 place)
    {
        Input.MovePointer(place);
        return Tap(down => Input.Set(MouseButton.Left, down));
    }

    public override void Steer(Vector2 turn)
    {
        if (FightMainPageLogic.Instance.page is not { } page)
            return;
        Vector2 way = turn * Reach - page.steerMark.Push;
        if (way.Length() > QuickestHand)
            way *= QuickestHand / way.Length();
        Input.MovePointer(Input.Pointer + way);
    }

    public override void Fire(bool on) => Input.Set(MouseButton.Left, on);

    public override void Launch(bool on) => Input.Set(MouseButton.Right, on);

    public override void Choose(bool on) => Input.Set(MouseButton.Middle, on);

    public override void Hurry(bool on) => Input.TurnWheel(on ? 1f : 0f);

    public override void TakeSpecial(int which)
    {
        Input.Set(MouseButton.Forward, which == 1);
        Input.Set(MouseButton.Back, which == 2);
    }
}

/// <summary>Moves the real mouse of the desktop, so that the game gets its input as from a player.</summary>
sealed class DesktopHands(Traveller who) : MouseHands(who)
{
    public Desk Desk { get; } = new();

    public override IEnumerator Press(Vector2 place)
    {
        Desk.Point(place);
        return Tap(Desk.Press);
    }
}

sealed class KeyHands(Traveller who) : Hands(who)
{
    /// <summary>Seconds between two key presses in a gentle turn. Keys are only on or off, so a gentle turn consists of many short presses.</summary>
    const double Rhythm = 0.16;

    /// <summary>Share of the tightest turn above which the key is held all the time.</summary>
    const float Held = 0.35f;

    double touched;

    public override IEnumerator Press(Vector2 place) =>
        Walk(place, _ => Down(Key.Tab), Down(Key.Enter));

    public override void Steer(Vector2 turn)
    {
        touched = (touched + Who.World.Clock.Delta) % Rhythm;
        float beat = Held * (float)(touched / Rhythm);
        Input.Set(Key.D, turn.X > beat);
        Input.Set(Key.A, -turn.X > beat);
        Input.Set(Key.S, turn.Y > beat);
        Input.Set(Key.W, -turn.Y > beat);
    }

    public override void Fire(bool on) => Input.Set(Key.Space, on);

    public override void Launch(bool on) => Input.Set(Key.E, on);

    public override void Choose(bool on) => Input.Set(Key.Q, on);

    public override void Hurry(bool on) => Input.Set(Key.LeftShift, on);

    public override void TakeSpecial(int which)
    {
        Input.Set(Key.Digit2, which == 1);
        Input.Set(Key.Digit3, which == 2);
    }

    Action<bool> Down(Key key) => down => Input.Set(key, down);
}

class PadHands(Traveller who) : Hands(who)
{
    UiObject? before;
    int tries;

    public override IEnumerator Press(Vector2 place) =>
        Walk(place, Towards, down => Input.Set(PadButton.South, down));

    public override void Steer(Vector2 turn)
    {
        Vector2 push = Push(turn);
        Input.Set(PadAxis.LeftX, push.X);
        // the y axis of a gamepad's stick points up
        Input.Set(PadAxis.LeftY, -push.Y);
    }

    public override void Fire(bool on) => Input.Set(PadButton.RightTrigger, on);

    public override void Launch(bool on) => Input.Set(PadButton.LeftTrigger, on);

    public override void Choose(bool on) => Input.Set(PadButton.East, on);

    public override void Hurry(bool on) => Input.Set(PadButton.RightShoulder, on);

    public override void TakeSpecial(int which)
    {
        Input.Set(PadButton.South, which == 1);
        Input.Set(PadButton.West, which == 2);
    }

    /// <summary>
    /// The direction to press for moving the focus towards a control: the longer way first, then the other one, then the opposite directions.
    /// </summary>
    Action<bool> Towards(UiObject target)
    {
        UiObject? now = Who.World.Ui.Focused;
        Vector2 way = now is null ? Vector2.UnitY : target.LocalToRoot(target.Size / 2f) - now.LocalToRoot(now.Size / 2f);
        tries = now == before ? tries + 1 : 0;
        before = now;
        bool across = MathF.Abs(way.X) > MathF.Abs(way.Y) != (tries % 2 == 1);
        PadButton button = across
            ? way.X > 0f != tries > 1 ? PadButton.Right : PadButton.Left
            : way.Y > 0f != tries > 1 ? PadButton.Down : PadButton.Up;
        return down => Input.Set(button, down);
    }

    /// <summary>How far to push the stick for a turn. The plane's response is not linear and reaches its maximum before the end of the stick.</summary>
    static Vector2 Push(Vector2 turn)
    {
        const float Full = 1.6f;
        return Vector2.CopySign(Vector2.SquareRoot(Vector2.Abs(turn)) / Full, turn);
    }
}
