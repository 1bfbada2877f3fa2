using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

public sealed class MouseAimTests
{
    /// <summary>Between seeing and moving.</summary>
    const float Reaction = 0.15f;

    /// <summary>Logical pixels a hand moves in a frame, and that still hit a plane.</summary>
    const float QuickestHand = 30f, OnTarget = 30f;

    [Theory]
    [InlineData(500f, 200f)]
    [InlineData(-400f, -250f)]
    public void AHandBringsTheNoseOntoATarget(float right, float up)
    {
        using var cockpit = new Cockpit();
        var place = new Vector3(right, up, 900f);
        UnitWrap target = cockpit.Battle.AddPlane(1, Camps.Red, cockpit.Battle.Player.Position + place);
        target.Get<PlaneAICtrl>()!.Destroy();
        var seen = new Queue<Vector2>();
        Vector2 off = default;
        int steady = 0;
        cockpit.Battle.Run(4f, () =>
        {
            target.Object.Position = cockpit.Battle.Player.Position + place;
            FightPage.TargetMarker marker = target.unitAction.targetRect!.View;
            off = marker.Position + marker.Size / 2f - cockpit.Logic.aimCtrl!.Middle;
            steady = off.Length() < OnTarget ? steady + 1 : 0;
            seen.Enqueue(off);
            Vector2 wanted = seen.Count > Reaction / BattleStage.Frame ? seen.Dequeue() * 0.8f : Vector2.Zero;
            // the mark beside the aim shows how far the stick is pushed
            Vector2 way = wanted - cockpit.Page.steerMark.Push;
            if (way.Length() > QuickestHand)
                way *= QuickestHand / way.Length();
            cockpit.Input.MovePointer(cockpit.Input.Pointer + way * UiObject.Root.PixelScale);
            return true;
        });
        Assert.True(steady * BattleStage.Frame > 2f, $"the nose is {off} beside the target, on it for {steady} frames");
    }
}
