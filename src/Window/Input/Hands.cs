using System.Numerics;
using System.Text;
using Raylib_cs;
using Saltwing.Engine;
using MouseButton = Saltwing.Engine.MouseButton;

namespace Saltwing.Window;

/// <summary>Passes the input of keyboard, mouse, touch screen and gamepads to a world.</summary>
public sealed class Hands(World world) : IDisposable
{
    const int MostPads = 4;

    /// <summary>Frames after a change of focus in which the system itself may move the pointer.</summary>
    const int SettlingFrames = 3;

    static readonly (Raylib_cs.MouseButton, MouseButton)[] counted =
    [
        (Raylib_cs.MouseButton.Left, MouseButton.Left), (Raylib_cs.MouseButton.Right, MouseButton.Right),
        (Raylib_cs.MouseButton.Middle, MouseButton.Middle),
        // names that systems use for the two side buttons
        (Raylib_cs.MouseButton.Side, MouseButton.Back), (Raylib_cs.MouseButton.Extra, MouseButton.Forward),
    ];

    readonly List<int> fingers = [], lifted = [];
    readonly List<KeyboardKey> struck = [];
    readonly List<Rune> written = [];
    readonly List<Key> repeated = [];
    readonly Sleep sleep = new();
    readonly Clicks? clicks = Clicks.OfSystem();
    readonly TiltSensor? tilt = TiltSensor.Find();
    readonly int[] clicked = new int[Clicks.Buttons];
    readonly PressCount[] presses = [new(), new(), new(), new(), new()];
    bool focused = true, pointerHeld;
    int settling;
    float wheel;

    public void Dispose()
    {
        clicks?.Dispose();
        tilt?.Dispose();
    }

    /// <summary>Reads all devices. Called once per frame, before the step of the world.</summary>
    public void Update()
    {
        Listen();
        Input input = world.Input;
        input.Down = tilt?.Down;
        // a player who has just opened the lid is not ready yet
        bool now = !sleep.HasEnded(DateTime.UtcNow) && Raylib.IsWindowFocused() && !Raylib.IsWindowMinimized();
        // the release of a key is not reported while another window has the focus
        if (focused && !now)
            input.LetGo();
        if (focused != now)
            settling = SettlingFrames;
        focused = now;
        // a player whose gamepad has just disconnected cannot steer
        input.Attend(now, CountPads());
        HoldPointer(input.PointerSteers);
        if (!focused)
        {
            foreach (PressCount press in presses)
                press.Since(false, 0);
            return;
        }
        // Raylib does not report the order of keys and clicks within a slow frame. While a text field has the focus, keys come first, so that the
        // letters go there; otherwise clicks come first, so that the letters go to the field that was clicked.
        bool typing = world.Ui.IsTyping;
        if (!typing)
            ReadMouse(input);
        ReadKeys(input);
        if (typing)
            ReadMouse(input);
        ReadPads(input);
    }

    /// <summary>Polls the input a second time. Raylib polled at the end of the last frame, but the system has counted clicks until now; without this,
    /// a click could arrive a frame later than text typed after it.</summary>
    void Listen()
    {
        struck.Clear();
        written.Clear();
        repeated.Clear();
        wheel = 0f;
        Collect();
        // clicks are counted before polling, so Raylib knows all of them afterwards
        clicks?.Take(clicked);
        Raylib.PollInputEvents();
        Collect();
    }

    /// <summary>Stores keys, text and wheel movement, which Raylib forgets at its next poll.</summary>
    void Collect()
    {
        // key presses shorter than a slow frame are only found in this queue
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

    /// <summary>Converts a position in the window to pixels of the picture, which has more of them on a high-resolution screen.</summary>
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
        // a touch screen also reports a mouse, which is ignored during a touch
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
            // id 0 is the mouse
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

    /// <summary>Reads all gamepads together. For each stick and trigger the strongest deflection counts.</summary>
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
