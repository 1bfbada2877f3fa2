using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

/// <summary>A player in the flight lesson, who does what the teacher asks for.</summary>
sealed class LessonPupil(GameStage stage)
{
    UiObject? touched;

    Input Input => stage.World.Input;

    static SceneObject Plane => FightUnitsInfo.Instance.Player!;

    /// <summary>Presses the buttons of a gamepad, and pushes its stick.</summary>
    /// <param name="slant">angle in degrees by which the stick points too far up</param>
    public void Do(string asked, float slant = 0f)
    {
        float side = asked switch { "JoyStickLeft" or "AeroLeft" => -1f, "JoyStickRight" => 1f, "MissileTarget" => Side(), _ => 0f };
        var (up, across) = MathF.SinCos(slant * Space.ToRadians);
        Input.Set(PadAxis.LeftX, side * across);
        Input.Set(PadAxis.LeftY, MathF.Abs(side) * up);
        Input.Set(PadButton.East, asked == "AeroLeft");
        Input.Set(PadButton.RightShoulder, asked == "UpSpeed");
        Input.Set(PadButton.South, asked == "FlameMissile");
        Input.Set(PadButton.RightTrigger, asked == "Cannon");
        Input.Set(PadButton.LeftTrigger, asked == "Missile" && stage.World.Clock.RealTime % 1 < 0.5);
    }

    /// <summary>Puts a finger on the control that the teacher means. A stick is also dragged to one side.</summary>
    public void Touch(string asked)
    {
        const int Finger = 5;
        const float Way = 120f;
        FightPage.FighterMainFrame page = FightMainPageLogic.Instance.page!;
        bool taps = stage.World.Clock.RealTime % 1 < 0.5;
        (UiObject? control, float side) = asked switch
        {
            "JoyStickLeft" => (page._center, -1f),
            "JoyStickRight" => (page._center, 1f),
            "MissileTarget" => (page._center, Side()),
            "AeroLeft" => (page.aeroStickView._center, -1f),
            "UpSpeed" when taps => (page._speedUp, 0f),
            "FlameMissile" when taps => (page.speWeaponSwitchBtn1, 0f),
            "Cannon" => (page.cannonBtn, 0f),
            "Missile" when taps => (page.missileBtn, 0f),
            _ => ((UiObject?)null, 0f),
        };
        if (control != touched && touched is not null)
            Input.TouchLift(Finger);
        if (control is not null)
        {
            Vector2 middle = control.LocalToRoot(control.Size / 2f), there = middle + new Vector2(side * Way, 0f);
            if (control != touched)
                Input.TouchBegin(Finger, middle * stage.World.Ui.PixelScale);
            else
                Input.TouchMove(Finger, there * stage.World.Ui.PixelScale);
        }
        touched = control;
    }

    /// <summary>Moves the mouse sideways by so many counts within so many seconds.</summary>
    public void Sweep(float counts, float seconds, float frame = 0.05f)
    {
        double begin = stage.World.Clock.RealTime, last = begin;
        stage.Until(() =>
        {
            double now = Math.Min(stage.World.Clock.RealTime, begin + seconds);
            Input.MovePointer(Input.Pointer + new Vector2(counts * (float)(now - last) / seconds, 0f));
            last = now;
            return now >= begin + seconds;
        }, seconds + 1f, frame);
    }

    /// <summary>Side on which the target is: −1 for left, 1 for right, 0 for ahead.</summary>
    static float Side()
    {
        if (FightUnitsInfo.Instance.enemyUnitMangerList is not [var target, ..])
            return 0f;
        Vector3 way = Space.Rotate(Space.Inverse(Plane.Rotation), target.Object.Position - Plane.Position);
        return MathF.Abs(way.X) < 0.15f * way.Z ? 0f : MathF.Sign(way.X);
    }
}
