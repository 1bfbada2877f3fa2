/*
 * Checks how fingers, keys, mouse and gamepad become steering and manoeuvres. Touches go to
 * DisplayStage.Root with a finger number, other devices through the stage's Input, and the tests
 * read the stick's offset, its model or the plane's control afterwards. Touches act at once, while
 * keys and manoeuvres need Run to let time pass. The rules for which side a thumb or swipe means
 * are tested directly, without a stage.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

public sealed class StickTests
{
    [Fact]
    public void AFingerDragsTheThumbToTheRimAndBackAtOnce()
    {
        using var display = new DisplayStage();
        JoyStick stick = display.Logic.joystickControl!;
        Vector2 last = Vector2.Zero;
        stick.Model.onEnd += offset => last = offset;
        Vector2 at = new(200f, 500f), slant = Vector2.Normalize(Vector2.One);
        DisplayStage.Root.TouchBegin(5, at);
        // The finger goes 96 along the diagonal, but the thumb stops at 80 and keeps its
        // direction, hence the equal X and Y.
        DisplayStage.Root.TouchMove(5, at + slant * 96f);
        Assert.Equal(80f, stick.offset.Length(), 0.01f);
        Assert.Equal(stick.offset.X, stick.offset.Y, 0.01f);
        // another finger changes nothing
        DisplayStage.Root.TouchBegin(6, at + new Vector2(50f, 0f));
        DisplayStage.Root.TouchMove(6, at);
        // The offset is measured from where the finger came down. If steps were added to the held
        // thumb, going back by 26 would give 80 - 26 = 54 and not 70.
        DisplayStage.Root.TouchMove(5, at + slant * 70f);
        Assert.Equal(70f, stick.offset.Length(), 0.01f);
        DisplayStage.Root.TouchEnd(5, at);
        // The finger is lifted at its starting point, yet onEnd must report a push: it gets the
        // offset of the last move, before that is set to zero.
        Assert.True(last.Length() > 0f);
        Assert.Equal(Vector2.Zero, stick.offset);
        // The stick must be released, or the next finger could not take it.
        Assert.Equal(StickModel.Free, stick.Model.touchId);
    }

    [Fact]
    public void HalfAPushIsAFullTurnAtTheUsualSensitivity()
    {
        using var display = new DisplayStage();
        JoyStick stick = display.Logic.joystickControl!;
        // The other controls are switched off so that nothing but Push moves the stick.
        display.Logic.controls!.Enabled = false;
        stick.Model.Push(new Vector2(50f, 0f));
        // Called by hand, since the battle does not run here. The result is read from the static
        // CurrentAcceleration: 50 gives 0.28, and half of it, 25, gives 0.14 with its sign kept.
        stick.UpdateOfJoyStickControl();
        Assert.Equal(0.28f, JoyStick.CurrentAcceleration.X, 0.001f);
        stick.Model.Push(new Vector2(0f, -25f));
        stick.UpdateOfJoyStickControl();
        Assert.Equal(-0.14f, JoyStick.CurrentAcceleration.Y, 0.001f);
    }

    [Fact]
    public void AFixedStickGoesWhereTheFingerIs()
    {
        using var display = new DisplayStage();
        Messenger.BroadcastEvent(Constant.MSG_SettingJoyAccFixed, true);
        UiObject thumb = display.Page._button;
        // With a fixed stick, the touch alone gives an offset of 30, without a move. A free stick
        // takes the place of the touch as its zero.
        DisplayStage.Root.TouchBegin(5, thumb.LocalToRoot(thumb.Size / 2f) + new Vector2(30f, 0f));
        Assert.Equal(new Vector2(30f, 0f), display.Logic.joystickControl!.offset);
    }

    /// <summary>In the lesson, the player can only turn to one side.</summary>
    [Fact]
    public void BlockedWaysStayBlockedForKeysToo()
    {
        using var display = new DisplayStage();
        StickModel model = display.Logic.joystickControl!.Model;
        (model.blockRight, model.lockY) = (true, true);
        display.Hold(Key.D, 0.3f);
        Assert.Equal(Vector2.Zero, model._offset);
        // A and W go left and up together. Only the vertical part is locked, so X must still
        // become negative while Y stays exactly 0.
        display.Input.Set(Key.A, true);
        display.Input.Set(Key.W, true);
        display.Battle.Run(0.3f);
        Assert.True(model._offset is { X: < 0f, Y: 0f }, $"{model._offset}");
    }

    /// <summary>
    /// Dividing by 35 makes the rim 1, and a negative y means up. The last row is at the rim too,
    /// with a length of about 34.9, but it points between two sides and so chooses none.
    /// </summary>
    [Theory]
    [InlineData(-35, 0, SACtrlType.left)]
    [InlineData(33, -12, SACtrlType.right)]
    [InlineData(0, -35, SACtrlType.up)]
    [InlineData(5, 34, SACtrlType.back)]
    [InlineData(24.7, 24.7, SACtrlType.none)]
    public void ManoeuvresBeginAtTheRimOnly(float x, float y, SACtrlType expected) =>
        Assert.Equal(expected, AeroJoyStick.SideOf(new Vector2(x, y) / 35f));

    /// <summary>
    /// Two rows fail for their slant, 40 by 30 and 25 by 25. The last is as long and straight as
    /// the one before it, but takes 0.5 seconds instead of 0.2.
    /// </summary>
    [Theory]
    [InlineData(40, 10, 0.1, SACtrlType.right)]
    [InlineData(40, 30, 0.1, SACtrlType.none)]
    [InlineData(25, -25, 0.1, SACtrlType.none)]
    [InlineData(0, -50, 0.2, SACtrlType.up)]
    [InlineData(0, 50, 0.5, SACtrlType.none)]
    public void ASwipeIsLongQuickAndStraight(float x, float y, float seconds, SACtrlType expected) =>
        Assert.Equal(expected, SACtrlCom.SideOf(new Vector2(x, y), seconds));

    /// <summary>The area for swipes is invisible and must not cover the buttons.</summary>
    [Fact]
    public void AFingerThatSwipesForManoeuvresReachesAllButtons()
    {
        using var display = new DisplayStage();
        Messenger.BroadcastEvent(Constant.MSG_SettingFlySAType, false);
        FightPage.FighterMainFrame page = display.Page;
        // Asks what a touch on the middle of a button would hit. It must be the button or
        // something in it, and the name tells which one failed.
        Assert.All([page._speedDown, page._speedUp, page.switchTarget, page.cannonBtn, page.missileBtn, page.quitBtn],
            static button => Assert.True(button.Holds(DisplayStage.Root.ObjectAt(button.LocalToRoot(button.Size / 2f))), button.Name));
    }

    /// <summary>Without energy, each push of the stick is refused once, however long the thumb stays at the rim.</summary>
    [Fact]
    public void EachPushForAManoeuvreIsAnswered()
    {
        using var display = new DisplayStage();
        int refused = 0;
        display.Logic.Listen<EnergyMissing>(_ => refused++);
        FightPage.AeroStick stick = display.Page.aeroStickView;
        Vector2 middle = stick.LocalToRoot(stick.Size / 2f);
        display.Battle.Plane.planeProperty.Energy = 0f;
        DisplayStage.Root.TouchBegin(5, middle);
        // Counts from 1, so that the counter is also the number of refusals expected so far.
        for (int pushes = 1; pushes <= 2; pushes++)
        {
            DisplayStage.Root.TouchMove(5, middle - new Vector2(60f, 0f));
            display.Battle.Run(0.5f);
            Assert.Equal(pushes, refused);
            // The thumb must return to the middle before a new push counts. Without this the
            // second round would still find 1.
            DisplayStage.Root.TouchMove(5, middle);
            display.Battle.Run(0.1f);
        }
    }

    /// <summary>The player must be able to choose a manoeuvre while firing and steering. The inverted stick does not turn the ring upside down.</summary>
    [Theory]
    [InlineData("keys", SAType.LR)]
    [InlineData("mouse", SAType.Up)]
    [InlineData("mouse alone", SAType.Immel)]
    [InlineData("mouse alone", SAType.Immel, true)]
    [InlineData("pad", SAType.Immel)]
    [InlineData("pad", SAType.Immel, true)]
    [InlineData("finger", SAType.LR)]
    public void EveryHandReachesEveryManoeuvre(string hand, SAType expected, bool inverted = false)
    {
        using var display = new DisplayStage();
        // Set in the other cases too, so that an inversion left by an earlier case does not last.
        FlyCtrlOutput.SetYReversal(inverted);
        Input input = display.Input;
        PlayerPlaneCtrl control = display.Battle.Plane.playerControl;
        input.Set(Key.Space, true);
        // The pad already steers to the right before the ring opens, which must not be taken for a
        // choice.
        input.Set(PadAxis.LeftX, hand == "pad" ? 1f : 0f);
        display.Battle.Run(0.1f);
        // The sides and their manoeuvres agree for all devices: left is LR, right is Up, and up is
        // Immel. A pointer that moves by a negative y goes up.
        switch (hand)
        {
            case "keys":
                input.Set(Key.Q, true);
                display.Battle.Run(0.1f);
                Assert.True(display.Page.aeroRing.IsShown);
                input.Set(Key.A, true);
                break;
            case "mouse":
                input.Set(Key.Q, true);
                display.Battle.Run(0.05f);
                input.MovePointer(input.Pointer + new Vector2(60f, 5f));
                break;
            case "mouse alone":
                input.Set(MouseButton.Middle, true);
                display.Battle.Run(0.05f);
                input.MovePointer(input.Pointer + new Vector2(10f, -130f));
                // Time passes between the move and the release, so the pointer's new place is seen
                // while the button is still down.
                display.Battle.Run(0.02f);
                input.Set(MouseButton.Middle, false);
                break;
            case "pad":
                input.Set(PadButton.East, true);
                display.Battle.Run(0.05f);
                Assert.False(control.IsSA, "he was steering to the right, and has not chosen it");
                // Steering right ends before the push upwards, so that the choice is clearly up.
                input.Set(PadAxis.LeftX, 0f);
                input.Set(PadAxis.LeftY, 1f);
                break;
            default:
                Vector2 middle = display.Page.aeroStickView.LocalToRoot(display.Page.aeroStickView.Size / 2f);
                DisplayStage.Root.TouchBegin(5, middle);
                DisplayStage.Root.TouchMove(5, middle - new Vector2(60f, 0f));
                break;
        }
        display.Battle.Run(0.05f);
        Assert.Equal((true, expected), (control.IsSA, control.SaType));
        Assert.True(display.Battle.Plane.Fires && !display.Page.aeroRing.IsShown);
        // The press that opens the ring must not count as one of these orders as well.
        Assert.Equal(0, PlayerPlaneCommondMgr.Inst.Orders.Targets);
        display.Battle.Run(5f);
        // By now the first manoeuvre is over. Q and A are still down in the case of the keys, and
        // so is the pad's button, but held presses must not start another.
        Assert.True(control.IsSA == (hand == "finger"), "one press is one manoeuvre, but a thumb that stays at the rim wants the next one");
    }
}
