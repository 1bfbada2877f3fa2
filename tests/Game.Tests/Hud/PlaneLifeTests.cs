/*
 * Plays short stretches of a battle and checks what can be seen of a plane: wing-tip trails,
 * control surfaces, throttle effects, the tint of a cloak and the shield. A test makes a stage,
 * sets keys through its Input, lets time pass with Run and then reads parts found by name below
 * modelRoot. A key stays down until it is set to false, so the order of the Set and Run calls is
 * part of what is tested. Other players' planes come in through Come, which uses static room
 * services and therefore takes no stage.
 */
using Saltwing.Game.Models;

namespace Saltwing.Game.Tests;

public sealed class PlaneLifeTests
{
    /// <summary>
    /// Adds up the gaps between neighbouring points, so n points give n - 1 distances and a single
    /// point gives 0. An empty list throws, as Range gets a count of -1.
    /// </summary>
    static float Length(IReadOnlyList<Vector3> points) => Enumerable.Range(1, points.Count - 1).Sum(i => Vector3.Distance(points[i - 1], points[i]));

    [Fact]
    public void TrailsAreAsLongAtAnySpeed()
    {
        using var display = new DisplayStage(watched: true);
        PlayerPlaneTrail left = display.Battle.Plane.modelRoot.FindDeep(PlaneParts.WingTipLeft)!.Get<PlayerPlaneTrail>()!;
        Assert.Equal(80f, Length(left.Points), 6f);
        display.Input.Set(Key.LeftShift, true);
        display.Battle.Run(3f);
        Assert.Equal(80f, Length(left.Points), 6f);
        // The first point is the end at the wing, and it must lie exactly where the trail's object
        // is after the last step.
        Assert.Equal(left.Object.Position, left.Points[0]);
        Assert.NotNull(left.Partner);
    }

    [Fact]
    public void ANewTrailDoesNotReachAcrossTheMap()
    {
        using var battle = new BattleStage();
        battle.World.View.Watched = true;
        // The place is 4500 from the origin (3000, 1500 and 3000 along the axes). A trail that
        // began at the origin would be about that long, far above the limit of 50.
        battle.AddPlayer(new Vector3(3000f, 1500f, 3000f));
        battle.Run(0.1f);
        PlayerPlaneTrail trail = battle.Plane.modelRoot.FindDeep(PlaneParts.WingTipRight)!.Get<PlayerPlaneTrail>()!;
        Assert.True(Length(trail.Points) < 50f, $"{Length(trail.Points)} long at once");
    }

    [Fact]
    public void SurfacesFollowTheStick()
    {
        using var display = new DisplayStage(watched: true);
        // Measures from 0 with a sign, so that 350 degrees counts as -10 and a lowered surface can
        // be told from a raised one.
        float Lift(string part) => Smooth.DeltaAngle(0f, display.Battle.Plane.modelRoot.FindDeep(part)!.LocalEulerAngles.X);
        display.Input.Set(Key.D, true);
        display.Battle.Run(1.5f);
        // in a roll to the right, the right aileron goes up and the left one down
        Assert.True(Lift(PlaneParts.AileronRight) > 10f && Lift(PlaneParts.AileronLeft) < -10f);
        // D must be let go here, as the last check wants the aileron back within 3 degrees of
        // level while W is held.
        display.Input.Set(Key.D, false);
        display.Input.Set(Key.W, true);
        display.Battle.Run(1.5f);
        Assert.True(Lift(PlaneParts.ElevatorRight) > 8f && Lift(PlaneParts.ElevatorLeft) > 8f);
        Assert.Equal(0f, Lift(PlaneParts.AileronRight), 3f);
    }

    [Fact]
    public void FireAndBrakeShowTheThrottle()
    {
        using var display = new DisplayStage(watched: true);
        SceneObject brake = display.Battle.Plane.modelRoot.FindDeep(PlaneParts.AirBrake)!;
        Flame flame = display.Battle.Plane.modelRoot.GetBelow<Flame>()!;
        // Read before a key is pressed, because both later lengths are given as shares of it: 1.23
        // times with LeftShift, below 0.6 times with LeftControl.
        float cruising = flame.Length;
        display.Input.Set(Key.LeftShift, true);
        display.Battle.Run(4f);
        Assert.Equal(cruising * 1.23f, flame.Length, 0.1f);
        Assert.Equal(1.11f, display.Battle.Plane.modelRoot.FindDeep(PlaneParts.Petals)!.LocalScale.X, 0.01f);
        Assert.Equal(15f, display.Battle.Plane.modelRoot.FindDeep(PlaneParts.Ejector)!.LocalEulerAngles.X, 0.1f);
        Assert.Equal(0f, brake.LocalEulerAngles.X, 0.1f);
        display.Input.Set(Key.LeftShift, false);
        display.Input.Set(Key.LeftControl, true);
        display.Battle.Run(5f);
        Assert.True(flame.Length < cruising * 0.6f);
        Assert.Equal(60f, brake.LocalEulerAngles.X, 1f);
    }

    /// <summary>The player comes into a battle in which an enemy is cloaked. The plane must look as it does to those who were there before.</summary>
    [Fact]
    public void APlaneThatWasCloakedBeforeThePlayerCameLooksSo()
    {
        using var display = new DisplayStage(watched: true);
        // The first plane arrives visible and is cloaked by an event below. The second has its
        // cloak already in the message that creates it.
        var (early, late) = (Come(1, InvisibleState.visible), Come(2, InvisibleState.invisible));
        display.Battle.Run(0.1f);
        RoomServiceCustomEvent.OnInvisibleStateChg(new() { viewId = early.Get<NetView>()!.ViewId, state = (int)InvisibleState.invisible });
        // The tints are compared for equality, so the change must have ended by then.
        display.Battle.Run(3.5f);
        Assert.Equal(Tint(early), Tint(late));
        // Without this, two planes that had both stayed white would pass.
        Assert.NotEqual(Colour.White, Tint(late));

        static Colour Tint(UnitBehaviour plane)
        {
            var parts = new List<MeshRenderer>();
            plane.Object.Collect(parts);
            return parts.First(static part => part.Material.Skin is not null).Material.Tint;
        }
    }

    [Fact]
    public void TheShieldOfAnotherPlayerLightsUp()
    {
        using var display = new DisplayStage(watched: true);
        UnitBehaviour plane = Come(1, InvisibleState.visible);
        display.Battle.Run(0.1f);
        // The shield is larger than the damage, 50 against 10, so that the hit need not use it up.
        plane.unitProperty.Shield = 50f;
        plane.Damage("", 10f, DamageSource.Cannon, fromPlayer: false);
        Assert.True(plane.shieldEffect is { Active: true });
    }

    /// <summary>Another player's plane comes into the battle.</summary>
    static UnitBehaviour Come(int user, InvisibleState state)
    {
        // The player is announced before the plane, since the plane's message holds only the
        // userId, while the camp and planeId come from here.
        RoomServiceRoomData.Instance.OnPlayerInfoUpdate(new() { players = [new() { userId = user, nickName = "Ida", camp = (int)Camps.Red, planeId = "1012" }] });
        RoomServiceCustomEvent.OnCreatePlane(new()
        {
            planes = [new() { viewId = 2000 + user, userId = user, position = new(200f * user, 1500f, 0f), hp = 100f, maxHp = 100f, invisible = (int)state }],
        });
        // The view id is the 2000 + user sent above. No Run lies between, so the plane must be
        // registered as soon as the message is handled.
        return NetView.Find(2000 + user)!.Get<UnitWrap>()!.unitAction;
    }
}
