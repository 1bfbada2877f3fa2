using System.Numerics;
using System.Text;
using Raylib_cs;
using Saltwing.Engine;
using MouseButton = Saltwing.Engine.MouseButton;

namespace Saltwing.Window;

/// <summary>Tells a world what keyboard, mouse, touch screen and gamepads do.</summary>
public sealed class Hands(World world) : IDisposable
{
    const int MostPads = 4;

    /// <summary>The system moves the pointer itself when a window takes it or gets the keyboard back.</summary>
    const int SettlingFrames = 3;

    static readonly (Raylib_cs.MouseButton, MouseButton)[] counted =
    [
        (Raylib_cs.MouseButton.Left, MouseButton.Left), (Raylib_cs.MouseButton.Right, MouseButton.Right),
        (Raylib_cs.MouseButton.Middle, MouseButton.Middle),
        // what systems report for the two buttons below the thumb
        (Raylib_cs.MouseButton.Side, MouseButton.Back), (Raylib_cs.MouseButton.Extra, MouseButton.Forward),
    ];

    readonly List<int> fingers = [], lifted = [];
    readonly List<KeyboardKey> struck = [];
    readonly List<Rune> written = [];
    readonly List<Key> repeated = [];
    readonly Clicks? clicks = Clicks.OfSystem();
    readonly TiltSensor? tilt = TiltSensor.Find();
    readonly int[] clicked = new int[Clicks.Buttons];
    readonly PressCount[] presses = [new(), new(), new(), new(), new()];
    bool focused = true, pointerHeld;
    int settling, pads;
    float wheel;

    public void Dispose()
    {
        clicks?.Dispose();
        tilt?.Dispose();
    }

    /// <summary>Once a frame, before the step of the world.</summary>
    public void Update()
    {
        Listen();
        Input input = world.Input;
        input.Down = tilt?.Down;
        bool now = Raylib.IsWindowFocused() && !Raylib.IsWindowMinimized();
        // keys let go while another window has the keyboard are never reported
        if (focused && !now)
            input.LetGo();
        if (focused != now)
            settling = SettlingFrames;
        focused = now;
        int before = pads;
        pads = CountPads();
        // whose gamepad has just gone has nothing in his hands
        input.Attended = now && pads >= before;
        HoldPointer(input.PointerSteers);
        if (!focused)
        {
            foreach (PressCount press in presses)
                press.Since(false, 0);
            return;
        }
        // the library does not say what came first in a slow picture. Letters belong to the field that waits for them, or else to the one that is
        // clicked
        bool typing = world.Ui.IsTyping;
        if (!typing)
            ReadMouse(input);
        ReadKeys(input);
        if (typing)
            ReadMouse(input);
        ReadPads(input);
    }

    /// <summary>The library has looked when the last picture was ready, and the system counts clicks until now. So the library looks once more: a
    /// click must not come a picture later than what was typed after it.</summary>
    void Listen()
    {
        struck.Clear();
        written.Clear();
        repeated.Clear();
        wheel = 0f;
        Collect();
        // before the library: what counts here, it knows, too
        clicks?.Take(clicked);
        Raylib.PollInputEvents();
        Collect();
    }

    /// <summary>With its next look the library forgets all this.</summary>
    void Collect()
    {
        // taps shorter than a slow frame are found only here, each of them
        for (int key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
            struck.Add((KeyboardKey)key);
        for (int c = Raylib.GetCharPressed(); c != 0; c = Raylib.GetCharPressed())
        {
            if (Rune.IsValid(c))
                written.Add(new Rune(c));
        }
        foreach (var (theirs, ours) in KeyNames.Keys)
        {
            if (Raylib.IsKeyPressedRepeat(theirs))
                repeated.Add(ours);
        }
        wheel += Raylib.GetMouseWheelMove();
    }

    void ReadKeys(Input input)
    {
        Typing.Feed(input, struck, written);
        foreach (var (theirs, ours) in KeyNames.Keys)
            input.Set(ours, Raylib.IsKeyDown(theirs));
        foreach (Key key in repeated)
            input.Repeat(key);
    }

    /// <summary>In pixels of the picture: a screen with fine ones has more of them than the window says.</summary>
    static Vector2 Place(Vector2 inWindow) => inWindow
        * new Vector2(Raylib.GetRenderWidth(), Raylib.GetRenderHeight())
        / new Vector2(Math.Max(1, Raylib.GetScreenWidth()), Math.Max(1, Raylib.GetScreenHeight()));

    void HoldPointer(bool on)
    {
        if (pointerHeld == on)
            return;
        pointerHeld = on;
        settling = SettlingFrames;
        if (on)
            Raylib.DisableCursor();
        else
            Raylib.EnableCursor();
    }

    void ReadMouse(Input input)
    {
        Vector2 place = Place(Raylib.GetMousePosition());
        if (settling > 0)
            input.PutPointer(place);
        else
            input.MovePointer(place);
        settling = Math.Max(0, settling - 1);
        input.TurnWheel(wheel);
        ReadFingers(input);
        // a touch screen also plays the mouse; the finger itself is enough
        bool touching = fingers.Count > 0, here = pointerHeld || Raylib.IsCursorOnScreen();
        for (int i = 0; i < counted.Length; i++)
        {
            var (theirs, ours) = counted[i];
            bool down = Raylib.IsMouseButtonDown(theirs) && !(touching && ours == MouseButton.Left);
            int times = presses[i].Since(down, here && !touching ? clicked[i] : 0);
            for (int k = 0; k < times; k++)
            {
                input.Set(ours, false);
                input.Set(ours, true);
            }
            input.Set(ours, down);
        }
    }

    void ReadFingers(Input input)
    {
        lifted.Clear();
        lifted.AddRange(fingers);
        int count = Raylib.GetTouchPointCount();
        for (int i = 0; i < count; i++)
        {
            // 0 is the mouse
            int id = Raylib.GetTouchPointId(i) + 1;
            Vector2 place = Place(Raylib.GetTouchPosition(i));
            if (lifted.Remove(id))
            {
                input.TouchMove(id, place);
            }
            else
            {
                fingers.Add(id);
                input.TouchBegin(id, place);
            }
        }
        foreach (int id in lifted)
        {
            fingers.Remove(id);
            input.TouchLift(id);
        }
    }

    static int CountPads()
    {
        int count = 0;
        for (int pad = 0; pad < MostPads; pad++)
            count += Raylib.IsGamepadAvailable(pad) ? 1 : 0;
        return count;
    }

    /// <summary>All gamepads steer together, the strongest push counts.</summary>
    static void ReadPads(Input input)
    {
        foreach (var (theirs, ours) in KeyNames.PadButtons)
        {
            bool down = false;
            for (int pad = 0; pad < MostPads; pad++)
                down |= Raylib.IsGamepadAvailable(pad) && Raylib.IsGamepadButtonDown(pad, theirs);
            input.Set(ours, down);
        }
        Vector2 left = Vector2.Zero, right = Vector2.Zero;
        float leftTrigger = 0f, rightTrigger = 0f;
        for (int pad = 0; pad < MostPads; pad++)
        {
            if (!Raylib.IsGamepadAvailable(pad))
                continue;
            left = PadAxes.Stronger(left, PadAxes.Stick(Read(pad, GamepadAxis.LeftX), Read(pad, GamepadAxis.LeftY)));
            right = PadAxes.Stronger(right, PadAxes.Stick(Read(pad, GamepadAxis.RightX), Read(pad, GamepadAxis.RightY)));
            leftTrigger = MathF.Max(leftTrigger, PadAxes.Trigger(Read(pad, GamepadAxis.LeftTrigger)));
            rightTrigger = MathF.Max(rightTrigger, PadAxes.Trigger(Read(pad, GamepadAxis.RightTrigger)));
        }
        input.Set(PadAxis.LeftX, left.X);
        input.Set(PadAxis.LeftY, left.Y);
        input.Set(PadAxis.RightX, right.X);
        input.Set(PadAxis.RightY, right.Y);
        input.Set(PadAxis.LeftTrigger, leftTrigger);
        input.Set(PadAxis.RightTrigger, rightTrigger);
    }

    static float Read(int pad, GamepadAxis axis) => Raylib.GetGamepadAxisMovement(pad, axis);
}
