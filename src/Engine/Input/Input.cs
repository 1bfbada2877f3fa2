using System.Numerics;

namespace Saltwing.Engine;

/// <summary>State of all input devices. A window, a test or a journey feeds it between frames; during a frame it does not change.</summary>
public sealed class Input
{
    readonly Switches keys = new(Enum.GetValues<Key>().Length), mouse = new(Enum.GetValues<MouseButton>().Length);
    readonly Switches pad = new(Enum.GetValues<PadButton>().Length);
    readonly float[] axes = new float[Enum.GetValues<PadAxis>().Length], before = new float[Enum.GetValues<PadAxis>().Length];
    readonly List<Touch> touches = [];
    readonly List<Stroke> strokes = [];
    readonly List<Key> repeated = [];
    int quiet, pads;

    /// <summary>Keys, buttons and sticks of each action.</summary>
    public Bindings Bindings { get; } = new();

    // ---- reading ----

    public bool Held(Key key) => quiet == 0 && keys.Held((int)key);

    public bool Pressed(Key key) => keys.Pressed((int)key);

    public bool Held(MouseButton button) => quiet == 0 && mouse.Held((int)button);

    public bool Pressed(MouseButton button) => mouse.Pressed((int)button);

    public bool Held(PadButton button) => quiet == 0 && pad.Held((int)button);

    public bool Pressed(PadButton button) => pad.Pressed((int)button);

    public float Axis(PadAxis axis) => quiet == 0 ? axes[(int)axis] : 0f;

    /// <summary>True while a key, button or stick of an action is on.</summary>
    public bool Held(string action) => Any(action, static (input, source) => source.Value(input) > InputSource.On);

    public bool Pressed(string action) => Any(action, static (input, source) => source.Pressed(input));

    /// <summary>Value of an action, −1 to 1. Opposite keys cancel out.</summary>
    public float Value(string action)
    {
        float sum = 0f;
        foreach (InputSource source in Bindings.Sources(action))
            sum += source.Value(this);
        return Math.Clamp(sum, -1f, 1f);
    }

    /// <summary>True while the mouse steers a plane. Its pointer is then hidden, stays in the window, and clicks nothing there.</summary>
    public bool PointerSteers { get; set; }

    /// <summary>Direction of gravity relative to the screen: x right, y up, z towards the player. Null without a sensor.</summary>
    public Vector3? Down { get; set; }

    /// <summary>False while another window has the focus, and in the frame in which the player's gamepad disconnects.</summary>
    public bool Attended { get; set; } = true;

    /// <summary>Position of the pointer in pixels, from the upper left corner of the window.</summary>
    public Vector2 Pointer { get; private set; }

    public Vector2 PointerMoved { get; private set; }

    /// <summary>Movement of the wheel in this frame, in notches. Positive is away from the player.</summary>
    public float Wheel { get; private set; }

    /// <summary>All touches, including those that ended in this frame.</summary>
    public IReadOnlyList<Touch> Touches => touches;

    /// <summary>True once the screen has been touched.</summary>
    public bool HasFingers { get; private set; }

    /// <summary>Device of the last press.</summary>
    public Device LastPressed { get; private set; }

    /// <summary>Key presses and typed text of this frame, in order.</summary>
    public IReadOnlyList<Stroke> Strokes => strokes;

    /// <summary>Keys whose key repeat fired in this frame.</summary>
    public IReadOnlyList<Key> Repeated => repeated;

    // ---- feeding ----

    /// <summary>Reports in each frame whether the window has the focus, and how many gamepads are connected. A gamepad that nobody uses may switch itself
    /// off.</summary>
    public void Attend(bool focused, int connected)
    {
        Attended = focused && (connected >= pads || LastPressed != Device.Gamepad);
        pads = connected;
    }

    public void Set(Key key, bool down)
    {
        if (key == Key.None)
            return;
        if (down && !keys.Held((int)key))
        {
            strokes.Add(new Stroke(key));
            LastPressed = Device.Keyboard;
        }
        keys.Set((int)key, down);
    }

    /// <summary>Reports a key repeat of the system for a held key.</summary>
    public void Repeat(Key key) => repeated.Add(key);

    public void Set(PadButton button, bool down)
    {
        if (down)
            LastPressed = Device.Gamepad;
        pad.Set((int)button, down);
    }

    public void Set(PadAxis axis, float value)
    {
        if (MathF.Abs(value) > InputSource.On)
            LastPressed = Device.Gamepad;
        axes[(int)axis] = float.IsFinite(value) ? Math.Clamp(value, -1f, 1f) : 0f;
    }

    public void Set(MouseButton button, bool down)
    {
        if (down)
            LastPressed = Device.Mouse;
        bool was = mouse.Held((int)button);
        mouse.Set((int)button, down);
        if (button != MouseButton.Left || was == down)
            return;
        if (down && !PointerSteers)
            TouchBegin(Touch.Mouse, Pointer);
        else
            TouchEnd(Touch.Mouse, Pointer);
    }

    public void MovePointer(Vector2 place)
    {
        PointerMoved += place - Pointer;
        PutPointer(place);
    }

    /// <summary>Moves the pointer without counting it as a movement of the mouse.</summary>
    public void PutPointer(Vector2 place)
    {
        Pointer = place;
        TouchMove(Touch.Mouse, place);
    }

    public void TurnWheel(float notches) => Wheel += notches;

    /// <summary>Adds typed text. It must come before the press of its key, so that a text field opened by the key does not receive the letter.</summary>
    public void Type(string text) => strokes.Add(new Stroke(Letters: text));

    public void TouchBegin(int id, Vector2 place)
    {
        TouchEnd(id, place);
        if (id != Touch.Mouse)
            (HasFingers, LastPressed) = (true, Device.Screen);
        touches.Add(new Touch(id, place, place, Vector2.Zero, true, false, strokes.Count));
    }

    public void TouchMove(int id, Vector2 place)
    {
        int i = FindTouch(id);
        if (i >= 0)
            touches[i] = touches[i] with { Position = place, Moved = touches[i].Moved + place - touches[i].Position };
    }

    public void TouchEnd(int id, Vector2 place)
    {
        TouchMove(id, place);
        TouchLift(id);
    }

    /// <summary>Ends a touch at its last position.</summary>
    public void TouchLift(int id)
    {
        int i = FindTouch(id);
        if (i >= 0)
            touches[i] = touches[i] with { Ended = true };
    }

    /// <summary>Treats all keys, buttons and sticks as released until the end of the next frame. Those that the player still holds then count as
    /// held, but not as newly pressed. Touches stay.</summary>
    public void ClearInputState()
    {
        quiet = 2;
        ForgetChanges();
    }

    /// <summary>Releases everything, because the window has lost the focus.</summary>
    public void LetGo()
    {
        Array.Clear(axes);
        foreach (Key key in Enum.GetValues<Key>())
            Set(key, false);
        foreach (MouseButton button in Enum.GetValues<MouseButton>())
            Set(button, false);
        foreach (PadButton button in Enum.GetValues<PadButton>())
            Set(button, false);
        for (int i = 0; i < touches.Count; i++)
            touches[i] = touches[i] with { Ended = true };
    }

    internal bool WasOn(PadAxis axis, int sign) => before[(int)axis] * sign > InputSource.On;

    internal void EndFrame()
    {
        quiet = Math.Max(0, quiet - 1);
        ForgetChanges();
        axes.CopyTo(before, 0);
        PointerMoved = Vector2.Zero;
        touches.RemoveAll(static t => t.Ended);
        for (int i = 0; i < touches.Count; i++)
            touches[i] = touches[i] with { Began = false, Moved = Vector2.Zero, After = 0 };
    }

    void ForgetChanges()
    {
        keys.EndFrame();
        mouse.EndFrame();
        pad.EndFrame();
        strokes.Clear();
        repeated.Clear();
        Wheel = 0f;
    }

    int FindTouch(int id)
    {
        for (int i = touches.Count - 1; i >= 0; i--)
        {
            if (touches[i].Id == id && !touches[i].Ended)
                return i;
        }
        return -1;
    }

    bool Any(string action, Func<Input, InputSource, bool> test)
    {
        foreach (InputSource source in Bindings.Sources(action))
        {
            if (test(this, source))
                return true;
        }
        return false;
    }
}
