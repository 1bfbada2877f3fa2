using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

public sealed class MouseAimTests
{
    /// <summary>Seconds between seeing something and moving the mouse.</summary>
    const float Reaction = 0.15f;

    /// <summary>In logical pixels: the longest movement of a hand in a frame, and the largest error that still hits a plane.</summary>
    const float QuickestHand = 30f, OnTarget = 30f;

    [Theory]
    [InlineData(500f, 200f, false)]
    [InlineData(-400f, -250f, false)]
    [InlineData(500f, 200f, true)]
    public void AHandBringsTheNoseOntoATarget(float right, float up, bool stick)
    {
        using var display = new DisplayStage();
        FlyCtrlOutput.SetCtrlType(stick);
        var place = new Vector3(right, up, 900f);
        UnitWrap target = display.Battle.AddStill(1, Camps.Red, display.Battle.Player.Position + place);
        var seen = new Queue<Vector2>();
        Vector2 off = default;
        int steady = 0;
        display.Battle.Run(4f, () =>
        {
            target.Object.Position = display.Battle.Player.Position + place;
            FightPage.TargetMarker marker = target.unitAction.targetRect!.View;
            off = marker.Position + marker.Size / 2f - display.Logic.aimCtrl!.ReticlePos;
            steady = off.Length() < OnTarget ? steady + 1 : 0;
            seen.Enqueue(off);
            Vector2 wanted = seen.Count > Reaction / BattleStage.Frame ? seen.Dequeue() * (stick ? 0.8f : 1f) : Vector2.Zero;
            // the mark beside the aim shows where the nose will go, or how far the stick is pushed
            Vector2 way = wanted - display.Page.steerMark.Push;
            if (way.Length() > QuickestHand)
                way *= QuickestHand / way.Length();
            display.Input.MovePointer(display.Input.Pointer + way * UiObject.Root.PixelScale);
            return true;
        });
        Assert.True(steady * BattleStage.Frame > 2f, $"the nose is {off} beside the target, on it for {steady} frames");
    }

    /// <summary>After a single movement of the mouse, the nose must reach the new direction and stay there, without swinging far past it.</summary>
    [Theory]
    [InlineData(200f, 0f)]
    [InlineData(-350f, 120f)]
    [InlineData(0f, -200f)]
    [InlineData(12f, 6f)]
    public void TheNoseComesToRestWhereTheMousePoints(float right, float down)
    {
        using var display = new DisplayStage();
        SceneObject plane = display.Battle.Player;
        display.Input.MovePointer(display.Input.Pointer + new Vector2(right, down) * UiObject.Root.PixelScale);
        display.Battle.Run(0.1f);
        Vector2 first = display.Page.steerMark.Push, wanted = new(right, down);
        float past = 0f;
        Assert.True(Vector2.Distance(first, wanted) < wanted.Length() * 0.35f + 4f, $"the point is at {first}");
        display.Battle.Run(3f, () =>
        {
            past = MathF.Max(past, -Vector2.Dot(display.Page.steerMark.Push, Vector2.Normalize(wanted)));
            return true;
        });
        Assert.True(past < 6f, $"swings past by {past} pixels");
        Vector3 nose = plane.Forward;
        display.Battle.Run(1f);
        Assert.True(Space.Angle(nose, plane.Forward) < 0.3f, "the plane goes on turning");
        Assert.True(nose.X * right >= 0f && nose.Y * down <= 0f && display.Page.steerMark.Push.Length() < 6f);
    }

    /// <summary>The sensitivity is that of the mouse, and must not decide how fast the plane can turn.</summary>
    [Theory]
    [InlineData(1f)]
    [InlineData(100f)]
    public void AnyMouseTurnsThePlaneAsFastAsItCan(float sensitivity)
    {
        using var display = new DisplayStage();
        FlyCtrlOutput.SetJoyAcc(sensitivity);
        display.Battle.Run(0.5f, () =>
        {
            display.Input.MovePointer(display.Input.Pointer + new Vector2(200f, 200f));
            return true;
        });
        Assert.Equal(Vector2.One, PlayerPlaneCommondMgr.Inst.Orders.Stick);
    }

    /// <summary>After the autopilot has flown the plane back, it must fly straight on, and not turn to where the mouse pointed before.</summary>
    [Fact]
    public void TheAutopilotTakesThePointAlong()
    {
        using var display = new DisplayStage();
        SceneObject plane = display.Battle.Player;
        PlayerPlaneFlightRange range = plane.Get<PlayerPlaneFlightRange>()!;
        display.Input.MovePointer(display.Input.Pointer + new Vector2(300f, 0f) * UiObject.Root.PixelScale);
        plane.Position = new Vector3(0f, 1500f, 8300f);
        display.Battle.Run(0.1f);
        Assert.True(range.IsAutoPiloting);
        display.Battle.Run(5f, () => range.IsAutoPiloting);
        Vector3 nose = plane.Forward;
        display.Battle.Run(1.5f);
        Assert.True(Space.Angle(nose, plane.Forward) < 2f, $"the plane turns by {Space.Angle(nose, plane.Forward)}°");
    }

    /// <summary>During a manoeuvre only new movements of the mouse count, and only if the manoeuvre can be steered.</summary>
    [Theory]
    [InlineData(0f, 0f)]
    [InlineData(200f, 17f)]
    public void AMouseSteersTheSideRollToo(float right, float turned)
    {
        using var display = new DisplayStage();
        SceneObject plane = display.Battle.Player;
        void Move(float way) => display.Input.MovePointer(display.Input.Pointer + new Vector2(way, 0f) * UiObject.Root.PixelScale);
        Move(300f);
        display.Battle.Run(3f);
        float heading = plane.EulerAngles.Y;
        Assert.True(PlayerPlaneCommondMgr.Inst.FingerSwipe(SAType.LR));
        display.Battle.Run(0.1f);
        Move(right);
        display.Battle.Run(1.8f);
        Assert.True(display.Battle.Plane.playerControl.IsSA);
        Assert.Equal(turned, Smooth.DeltaAngle(heading, plane.EulerAngles.Y), 2f);
    }

    /// <summary>At the end of a cobra the nose still comes down while the player can already steer. A mouse that moves sideways must not hold it up.</summary>
    [Fact]
    public void TheNoseComesDownFromACobraWhileTheMouseMoves()
    {
        using var display = new DisplayStage();
        PlayerPlaneCtrl control = display.Battle.Plane.playerControl;
        Assert.True(PlayerPlaneCommondMgr.Inst.FingerSwipe(SAType.Sanke));
        display.Battle.Run(8f, () => control.IsSA);
        display.Battle.Run(1f, () =>
        {
            display.Input.MovePointer(display.Input.Pointer + new Vector2(5f, 0f) * UiObject.Root.PixelScale);
            return true;
        });
        Assert.Equal(0f, Space.Angle(control.Object.Forward, control.Object.Forward with { Y = 0f }), 2f);
    }
}
