using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Something that a pilot has to do himself.</summary>
/// <param name="Delay">seconds before the battle waits for him</param>
/// <param name="Group">the part of the page that he needs</param>
/// <param name="Control">what the hand points at</param>
/// <param name="Busy">he does it just now, and the battle goes on</param>
sealed record LessonTask(float Delay, UiObject Group, UiObject Control, UiTransition Hand, Func<MyPlaneBehaviour, bool> Busy)
{
    /// <summary>For so long without a break; 0 when once is enough.</summary>
    public float Seconds { get; init; }

    /// <summary>Until the next step begins.</summary>
    public float Afterwards { get; init; }

    /// <summary>What a finger uses instead of the control.</summary>
    public UiObject? Thumb { get; init; }

    /// <summary>The control can be seen, and has a frame.</summary>
    public bool Framed { get; init; }
}

public sealed partial class FightGuide
{
    /// <summary>A missile that has not hit by then has missed.</summary>
    const float FlightSeconds = 10f;

    /// <summary>Shares of the stick from which the pupil has begun to turn, and from which he still does.</summary>
    const float Meant = 0.4f, Kept = 0.1f;

    /// <summary>The same for the mouse, where a slow hand counts, too. A pupil who steers back pushes harder.</summary>
    const float MouseMeant = 0.25f, MouseKept = -0.25f;

    /// <summary>Degrees from the nose to each side: missiles see a little further.</summary>
    const float Before = 20f;

    void AddTasks()
    {
        // a pupil without a finger on the screen looks at the middle of it
        tasks["JoyStickLeft"] = new(2f, page.joyGroup, page.aeroRing, hand.swipeLeftAnim, _ => Steers(-1f)) { Seconds = 1f, Thumb = page._center };
        tasks["JoyStickRight"] = new(2f, page.joyGroup, page.aeroRing, hand.swipeRightAnim, _ => Steers(1f)) { Seconds = 1f, Thumb = page._center };
        tasks["AeroLeft"] = new(5f, page.aeroGroup, page.aeroRing, hand.swipeLeftAnim, plane => page.aeroRing.Visible || plane.playerControl.IsSA)
        {
            Afterwards = 4f, Thumb = page.aeroStickView,
        };
        tasks["UpSpeed"] = new(0.5f, page.speedCtrlGroup, page._speedUp, hand.tapAnim, OnSpeedUpDone) { Afterwards = 3f, Framed = true };
        tasks["FlameMissile"] = new(0.5f, page.weaponGroup, page.speWeaponSwitchBtn1, hand.tapAnim, static _ => false) { Afterwards = 3f, Framed = true };
        tasks["Cannon"] = new(2.5f, page.weaponGroup, page.cannonBtn, hand.holdAnim, static _ => PlayerPlaneCommondMgr.Inst.Orders.Cannon) { Framed = true };
        tasks["MissileTarget"] = new(2.5f, page.joyGroup, page.aeroRing, hand.swipeLeftAnim, Finds) { Thumb = page._center };
        tasks["Missile"] = new(0f, page.weaponGroup, page.missileBtn, hand.tapAnim,
            plane => Clock.Time < launched + FlightSeconds || plane.targetLockerManager.GetAirTargets() is not { Count: > 0 }) { Framed = true };
    }

    /// <summary>It is learned as soon as the plane is faster.</summary>
    bool OnSpeedUpDone(MyPlaneBehaviour plane)
    {
        if (plane.IsSpeedUp)
            Did("UpSpeed");
        return plane.IsSpeedUp;
    }

    /// <summary>He turns to the target, or has it before him.</summary>
    bool Finds(MyPlaneBehaviour plane)
    {
        if (FightUnitsInfo.Instance.enemyUnitMangerList is not [{ Destroyed: false } target, ..])
            return true;
        Vector3 way = Space.Rotate(Space.Inverse(plane.Object.Rotation), target.Object.Position - plane.Object.Position);
        float off = MathF.Atan2(way.X, way.Z) * Space.ToDegrees;
        UiTransition there = off < 0f ? hand.swipeLeftAnim : hand.swipeRightAnim;
        if (task!.Hand != there)
            task = task with { Hand = there };
        return MathF.Abs(off) < Before || JoyStick.Pushed.X * off > Kept * MathF.Abs(off);
    }

    /// <summary>A plane that flies where the mouse points stops turning when it is there, and swings back a little: a hand that rests still holds, but
    /// begins nothing.</summary>
    bool Steers(float side)
    {
        float push = JoyStick.Pushed.X * side;
        int? way = logic.controls!.PointGoes;
        (float meant, float kept) = logic.controls.Hand == Device.Mouse ? (MouseMeant, MouseKept) : (Meant, Kept);
        return held > 0f ? push > kept || (way ?? -side) != -side : push > meant && (way ?? side) == side;
    }
}
