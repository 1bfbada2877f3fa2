using System.Numerics;

namespace Saltwing.Engine;

/// <summary>What the player's hands do. A window, a test or a recorded journey feeds it between frames; during a frame the state does not
/// change.</summary>
public sealed class Input
{
    readonly Switches keys = new(Enum.GetValues<Key>().Length), mouse = new(Enum.GetValues<MouseButton>().Length);
    readonly Switches pad = new(Enum.GetValues<PadButton>().Length);
    readonly float[] axes = new float[Enum.GetValues<PadAxis>().Length], before = new float[Enum.GetValues<PadAxis>().Length];
    readonly List<Touch> touches = [];
    readonly List<Stroke> strokes = [];
    readonly List<Key> repeated = [];
    int quiet;

    /// <summary>Which keys mean what to the game.</summary>
    public Bindings Bindings { get; } = new();

    // ---- reading ----

    public bool Held(Key key) => quiet == 0 && keys.Held((int)key);

    public bool Pressed(Key key) => keys.Pressed((int)key);

    public bool Released(Key key) => keys.Released((int)key);

    public bool Held(MouseButton button) => quiet == 0 && mouse.Held((int)button);

    public bool Pressed(MouseButton button) => mouse.Pressed((int)button);

    public bool Held(PadButton button) => quiet == 0 && pad.Held((int)button);

    public bool Pressed(PadButton button) => pad.Pressed((int)button);

    public float Axis(PadAxis axis) => quiet == 0 ? axes[(int)axis] : 0f;

    /// <summary>An action of the bindings is on while one of its keys, buttons or sticks is.</summary>
    public bool Held(string action) => Any(action, static (input, source) => source.Value(input) > InputSource.On);

    public bool Pressed(string action) => Any(action, static (input, source) => source.Pressed(input));

    /// <summary>How far an action is pushed, −1 to 1. Opposite keys cancel out.</summary>
    public float Value(string action)
    {
        float sum = 0f;
        foreach (InputSource source in Bindings.Sources(action))
            sum += source.Value(this);
        return Math.Clamp(sum, -1f, 1f);
    }

    /// <summary>The mouse steers a plane: its pointer is hidden and kept in the window, and touches nothing there.</summary>
    public bool PointerSteers { get; set; }

    /// <summary>Which way is down, as who looks at the screen sees it: x right, y up, z towards him. None where nothing tells.</summary>
    public Vector3? Down { get; set; }

    /// <summary>False while the player's hands are with another window.</summary>
    public bool Attended { get; set; } = true;

    /// <summary>In pixels of the window, from its upper left corner.</summary>
    public Vector2 Pointer { get; private set; }

    public Vector2 PointerMoved { get; private set; }

    /// <summary>Notches of the wheel in this frame, away from the hand being positive.</summary>
    public float Wheel { get; private set; }

    /// <summary>All fingers, also those lifted in this frame.</summary>
    public IReadOnlyList<Touch> Touches => touches;

    /// <summary>The screen was touched since the game began.</summary>
    public bool HasFingers { get; private set; }

    /// <summary>The device of the last press.</summary>
    public Device LastPressed { get; private set; }

    /// <summary>What the keyboard did in this frame, in the order in which it was done.</summary>
    public IReadOnlyList<Stroke> Strokes => strokes;

    /// <summary>Keys held down that struck again by themselves.</summary>
    public IReadOnlyList<Key> Repeated => repeated;

    // ---- feeding ----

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

    /// <summary>A key held down strikes again by itself.</summary>
    public void Repeat(Key key) => repeated.Add(key);

    public void Set(PadButton button, bool down)
    {
        if (down)
            LastPressed = Device.Gamepad;
        pad.Set((int)button, down);
    }

    public void Set(PadAxis axis, float value) => axes[(int)axis] = float.IsFinite(value) ? Math.Clamp(value, -1f, 1f) : 0f;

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

    /// <summary>The pointer is somewhere else without a hand having moved it there.</summary>
    public void PutPointer(Vector2 place)
    {
        Pointer = place;
        TouchMove(Touch.Mouse, place);
    }

    public void TurnWheel(float notches) => Wheel += notches;

    /// <summary>A key that writes does so before it counts as struck: what it opens must not get its letter.</summary>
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

    /// <summary>The finger leaves the screen where it last was.</summary>
    public void TouchLift(int id)
    {
        int i = FindTouch(id);
        if (i >= 0)
            touches[i] = touches[i] with { Ended = true };
    }

    /// <summary>Keys, buttons and sticks count as let go until the next frame is over. What the player then still
    /// holds is held, but not pressed anew. Fingers stay where they are.</summary>
    public void ClearInputState()
    {
        quiet = 2;
        ForgetChanges();
    }

    /// <summary>Everything is let go: the window has lost the player's attention.</summary>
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
