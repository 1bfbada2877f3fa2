/*
 * Feeds raw key, pad, mouse and touch reports into a world's Input and checks what the game reads
 * back. Set and the Touch methods act at once, while World.Step closes a frame: it ends "pressed",
 * drops finished touches and lets a reset wear off. The order of reports and steps within a test
 * is therefore what is being tested. The test runner creates a new instance for each case, so no
 * bindings or keys carry over.
 */
using System.Numerics;

namespace Saltwing.Engine.Tests;

public sealed class InputTests : IDisposable
{
    readonly World world = new(new WorldOptions { AssetFolder = Path.GetTempPath() });

    Input Input => world.Input;

    public void Dispose() => world.Dispose();

    [Fact]
    public void AnActionHearsAllItsKeysAndCanBeBoundAnew()
    {
        Input.Bindings["Turn"] = "-A, D, Pad.LeftX";
        Input.Bindings["Fire"] = "Space, Mouse.Left, Pad.RightTrigger";
        Input.Set(Key.A, true);
        Input.Set(Key.Space, true);
        // The minus sign makes A count as -1. A negative value does not count as pressed, as the
        // next check shows.
        Assert.Equal(-1f, Input.Value("Turn"));
        Assert.False(Input.Pressed("Turn"));
        Assert.True(Input.Pressed("Fire") && Input.Held("Fire"));
        Input.Set(Key.D, true);
        // A and D cancel out, so the stick alone decides the value of 0.75 below.
        Assert.Equal(0f, Input.Value("Turn"));
        Input.Set(PadAxis.LeftX, 0.75f);
        Assert.Equal(0.75f, Input.Value("Turn"));
        world.Step(0.02f);
        Assert.True(Input.Held("Fire") && !Input.Pressed("Fire"));
        // The mouse button goes down before Space comes up, so the action stays held through the
        // change.
        Input.Set(MouseButton.Left, true);
        Input.Set(Key.Space, false);
        Assert.True(Input.Held("Fire"));
        Input.Bindings["Fire"] = "F";
        // A new binding counts at once: Space and the mouse no longer reach the action.
        Assert.False(Input.Held("Fire"));
        Assert.Equal("-A, D, Pad.LeftX", Input.Bindings["Turn"]);
        Assert.Contains("Spcae", Assert.Throws<FormatException>(() => Input.Bindings["Fire"] = "F, Spcae").Message);
        // A text with a bad name is refused as a whole. The earlier binding stays, although "F" in
        // the refused text was valid.
        Assert.Equal("F", Input.Bindings["Fire"]);
    }

    [Fact]
    public void AfterAResetHeldKeysRestForAFrameAndAreNotPressedAnew()
    {
        Input.Set(Key.W, true);
        Input.TouchBegin(1, Vector2.One);
        // Clears what the game can read, but remembers that W is down, so the next report of it is
        // no new press.
        Input.ClearInputState();
        Assert.False(Input.Held(Key.W) || Input.Pressed(Key.W));
        world.Step(0.02f);
        // the window reports the state of each key every frame
        Input.Set(Key.W, true);
        Assert.False(Input.Held(Key.W) || Input.Pressed(Key.W));
        world.Step(0.02f);
        // The key works again after the second step, as held only. The finger also outlasted the
        // reset.
        Assert.True(Input.Held(Key.W) && !Input.Pressed(Key.W));
        Assert.Single(Input.Touches);
        Input.LetGo();
        // LetGo takes effect without a step. The touch stays in the list, marked as ended, so the
        // game can still react to it.
        Assert.True(!Input.Held(Key.W) && Input.Touches[0].Ended);
    }

    /// <summary>The battle pauses for a player who has lost his gamepad, and not for one who flies with the mouse beside it.</summary>
    [Fact]
    public void OnlyTheGamepadInUseIsMissed()
    {
        Input.Attend(focused: true, connected: 1);
        Input.Set(MouseButton.Left, true);
        // The mouse was used last, so losing the pad does not matter.
        Input.Attend(focused: true, connected: 0);
        Assert.True(Input.Attended);
        Input.Attend(focused: true, connected: 1);
        Input.Set(PadAxis.RightTrigger, 1f);
        Input.Attend(focused: true, connected: 0);
        Assert.False(Input.Attended);
        Input.Attend(focused: true, connected: 0);
        // Only the report in which the count drops counts as a loss. The next one with the same
        // count is attended again.
        Assert.True(Input.Attended);
    }

    [Fact]
    public void SeveralFingersAndTheMouseTouchAtOnce()
    {
        Input.TouchBegin(1, new Vector2(10, 10));
        Input.MovePointer(new Vector2(300, 200));
        Input.Set(MouseButton.Left, true);
        Input.Set(MouseButton.Left, false);
        Input.TouchMove(1, new Vector2(15, 10));
        // Fields are the finger, where it began, where it is, how far it moved this frame, and
        // whether it began and ended. A click pressed and released within one frame appears as
        // both, so it is not lost.
        Assert.Equal([new Touch(1, new(10, 10), new(15, 10), new(5, 0), true, false),
            new Touch(Touch.Mouse, new(300, 200), new(300, 200), default, true, true)], Input.Touches);
        world.Step(0.02f);
        Input.TouchMove(1, new Vector2(15, 40));
        // The movement is counted from the last frame: 40 - 10 = 30, while the start stays at (10,
        // 10).
        Assert.Equal([new Touch(1, new(10, 10), new(15, 40), new(0, 30), false, false)], Input.Touches);
        Input.TouchEnd(1, new Vector2(15, 40));
        world.Step(0.02f);
        Assert.Empty(Input.Touches);
    }
}
