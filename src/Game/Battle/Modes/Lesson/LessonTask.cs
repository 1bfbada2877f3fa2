using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>An action that the player has to do in a step of the lesson.</summary>
/// <param name="Delay">seconds until the battle is paused to wait for the player</param>
/// <param name="Group">part of the page with the needed controls</param>
/// <param name="Control">control that the animated hand points at</param>
/// <param name="Busy">true while the player does the action, so that the battle runs</param>
sealed record LessonTask(float Delay, UiObject Group, UiObject Control, UiTransition Hand, Func<MyPlaneBehaviour, bool> Busy)
{
    /// <summary>Seconds for which the action must go on; 0 if doing it once is enough.</summary>
    public float Seconds { get; init; }

    /// <summary>Seconds until the next step begins.</summary>
    public float Afterwards { get; init; }

    /// <summary>Control for fingers, if it is another one.</summary>
    public UiObject? Thumb { get; init; }

    /// <summary>True if the control gets a frame, because it is a visible button.</summary>
    public bool Framed { get; init; }
}

public sealed partial class FightGuide
{
    /// <summary>Seconds after which a missile counts as missed.</summary>
    const float FlightSeconds = 10f;

    /// <summary>Push of the stick from which on the player counts as turning, and the smaller one at which he still does.</summary>
    const float Meant = 0.4f, Kept = 0.1f;

    /// <summary>The same for the mouse, with a lower start because slow movements count, too. Below the second value the player steers to
    /// the other side.</summary>
    const float MouseMeant = 0.25f, MouseKept = -0.25f;

    /// <summary>Degrees to each side of the nose within which the target counts as found. Missiles can lock a little further out.</summary>
    const float Before = 20f;

    void AddTasks()
    {
        // the ring in the middle of the screen is the place to point at for players who do not use their fingers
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

    /// <summary>Completes the step as soon as the plane flies faster.</summary>
    bool OnSpeedUpDone(MyPlaneBehaviour plane)
    {
        if (plane.IsSpeedUp)
            Did("UpSpeed");
        return plane.IsSpeedUp;
    }

    /// <summary>True while the player turns towards the target, or has it ahead.</summary>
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

    /// <summary>True while the player turns to a side. With the mouse, the plane stops when its nose has reached the point and swings back a little: a resting
    /// mouse therefore continues a turn, but does not start one.</summary>
    bool Steers(float side)
    {
        float push = JoyStick.Pushed.X * side;
        int? way = logic.controls!.PointGoes;
        (float meant, float kept) = logic.controls.Hand == Device.Mouse ? (MouseMeant, MouseKept) : (Meant, Kept);
        return held > 0f ? push > kept || (way ?? -side) != -side : push > meant && (way ?? side) == side;
    }
}
