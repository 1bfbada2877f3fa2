using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

public sealed class StickTests
{
    [Fact]
    public void AFingerDragsTheThumbToTheRimAndBackAtOnce()
    {
        using var cockpit = new Cockpit();
        JoyStick stick = cockpit.Logic.joystickControl!;
        Vector2 last = Vector2.Zero;
        stick.Model.onEnd += offset => last = offset;
        Vector2 at = new(200f, 500f), slant = Vector2.Normalize(Vector2.One);
        Cockpit.Root.TouchBegin(5, at);
        Cockpit.Root.TouchMove(5, at + slant * 96f);
        Assert.Equal(80f, stick.offset.Length(), 0.01f);
        Assert.Equal(stick.offset.X, stick.offset.Y, 0.01f);
        // another finger changes nothing
        Cockpit.Root.TouchBegin(6, at + new Vector2(50f, 0f));
        Cockpit.Root.TouchMove(6, at);
        Cockpit.Root.TouchMove(5, at + slant * 70f);
        Assert.Equal(70f, stick.offset.Length(), 0.01f);
        Cockpit.Root.TouchEnd(5, at);
        Assert.True(last.Length() > 0f);
        Assert.Equal(Vector2.Zero, stick.offset);
        Assert.Equal(StickModel.Free, stick.Model.touchId);
    }

    [Fact]
    public void HalfAPushIsAFullTurnAtTheUsualSensitivity()
    {
        using var cockpit = new Cockpit();
        JoyStick stick = cockpit.Logic.joystickControl!;
        cockpit.Logic.controls!.Enabled = false;
        stick.Model.Push(new Vector2(50f, 0f));
        stick.UpdateOfJoyStickControl();
        Assert.Equal(0.28f, JoyStick.CurrentAcceleration.X, 0.001f);
        stick.Model.Push(new Vector2(0f, -25f));
        stick.UpdateOfJoyStickControl();
        Assert.Equal(-0.14f, JoyStick.CurrentAcceleration.Y, 0.001f);
    }

    [Fact]
    public void AFixedStickGoesWhereTheFingerIs()
    {
        using var cockpit = new Cockpit();
        Messenger.BroadcastEvent(Constant.MSG_SettingJoyAccFixed, true);
        UiObject thumb = cockpit.Page._button;
        Cockpit.Root.TouchBegin(5, thumb.LocalToRoot(thumb.Size / 2f) + new Vector2(30f, 0f));
        Assert.Equal(new Vector2(30f, 0f), cockpit.Logic.joystickControl!.offset);
    }

    /// <summary>The tutorial lets the player fly only to one side.</summary>
    [Fact]
    public void BlockedWaysStayBlockedForKeysToo()
    {
        using var cockpit = new Cockpit();
        StickModel model = cockpit.Logic.joystickControl!.Model;
        (model.blockRight, model.lockY) = (true, true);
        cockpit.Hold(Key.D, 0.3f);
        Assert.Equal(Vector2.Zero, model._offset);
        cockpit.Input.Set(Key.A, true);
        cockpit.Input.Set(Key.W, true);
        cockpit.Battle.Run(0.3f);
        Assert.True(model._offset is { X: < 0f, Y: 0f }, $"{model._offset}");
    }

    [Theory]
    [InlineData(-35, 0, SACtrlType.left)]
    [InlineData(33, -12, SACtrlType.right)]
    [InlineData(0, -35, SACtrlType.up)]
    [InlineData(5, 34, SACtrlType.back)]
    [InlineData(24.7, 24.7, SACtrlType.none)]
    public void ManoeuvresBeginAtTheRimOnly(float x, float y, SACtrlType expected) =>
        Assert.Equal(expected, AeroJoyStick.SideOf(new Vector2(x, y) / 35f));

    [Theory]
    [InlineData(40, 10, 0.1, SACtrlType.right)]
    [InlineData(40, 30, 0.1, SACtrlType.none)]
    [InlineData(25, -25, 0.1, SACtrlType.none)]
    [InlineData(0, -50, 0.2, SACtrlType.up)]
    [InlineData(0, 50, 0.5, SACtrlType.none)]
    public void ASwipeIsLongQuickAndStraight(float x, float y, float seconds, SACtrlType expected) =>
        Assert.Equal(expected, SACtrlCom.SideOf(new Vector2(x, y), seconds));

    /// <summary>Trigger and steering stay where they are while a manoeuvre is chosen.</summary>
    [Theory]
    [InlineData("keys", SAType.LR)]
    [InlineData("mouse", SAType.Up)]
    [InlineData("mouse alone", SAType.Immel)]
    [InlineData("pad", SAType.Immel)]
    [InlineData("finger", SAType.LR)]
    public void EveryHandReachesEveryManoeuvre(string hand, SAType expected)
    {
        using var cockpit = new Cockpit();
        Input input = cockpit.Input;
        PlayerPlaneCtrl control = cockpit.Battle.Plane.playerControl;
        input.Set(Key.Space, true);
        input.Set(PadAxis.LeftX, hand == "pad" ? 1f : 0f);
        cockpit.Battle.Run(0.1f);
        switch (hand)
        {
            case "keys":
                input.Set(Key.Q, true);
                cockpit.Battle.Run(0.1f);
                Assert.True(cockpit.Page.aeroRing.IsShown);
                input.Set(Key.A, true);
                break;
            case "mouse":
                input.Set(Key.Q, true);
                cockpit.Battle.Run(0.05f);
                input.MovePointer(input.Pointer + new Vector2(60f, 5f));
                break;
            case "mouse alone":
                input.Set(MouseButton.Middle, true);
                cockpit.Battle.Run(0.05f);
                input.MovePointer(input.Pointer + new Vector2(10f, -130f));
                cockpit.Battle.Run(0.02f);
                input.Set(MouseButton.Middle, false);
                break;
            case "pad":
                input.Set(PadButton.East, true);
                cockpit.Battle.Run(0.05f);
                Assert.False(control.IsSA, "he was steering to the right, and has not chosen it");
                input.Set(PadAxis.LeftX, 0f);
                input.Set(PadAxis.LeftY, 1f);
                break;
            default:
                Vector2 middle = cockpit.Page.aeroStickView.LocalToRoot(cockpit.Page.aeroStickView.Size / 2f);
                Cockpit.Root.TouchBegin(5, middle);
                Cockpit.Root.TouchMove(5, middle - new Vector2(60f, 0f));
                break;
        }
        cockpit.Battle.Run(0.05f);
        Assert.Equal((true, expected), (control.IsSA, control.SaType));
        Assert.True(cockpit.Battle.Plane.Fires && !cockpit.Page.aeroRing.IsShown);
        Assert.Equal(0, PlayerPlaneCommondMgr.Inst.Orders.Targets);
        cockpit.Battle.Run(5f);
        Assert.False(control.IsSA, "one press is one manoeuvre");
    }
}
