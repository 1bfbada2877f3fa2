/*
 * Turns a plane through an evasive manoeuvre bit by bit. All progress is kept in PlaneAITempData,
 * so the static methods can serve many pilots. Fly is called each frame until End clears the
 * turned angles and, through ResetEvasiveState, the manoeuvring flag. A roll counts its angle in
 * specialRotated.Z, the other manoeuvres in specialRotated.X. Both loops finish in LevelOut, which
 * steers to the recoverRotation stored by StartEvasive.
 */
namespace Saltwing.Battle;

/// <summary>Evasive manoeuvres of AI planes: pull up, roll left, roll right, half loop, and a longer loop that ends with the nose on the target.</summary>
public enum PlaneAISAType { None, Up, L, R, B, IB }

/// <summary>Flies the evasive manoeuvres of AI planes, one frame per call.</summary>
public static class PlaneAiSaApi
{
    /// <summary>
    /// Each goal lies beyond the angle that ends its manoeuvre, such as 810° for 720°. Damping
    /// slows down near its goal, so the plane reaches the end angle while it is still turning.
    /// </summary>
    const float WholeRoll = 720f, RollGoal = 810f, SlideSpeed = 200f;
    const float ClimbAngle = 70f, ClimbGoal = 90f, HalfLoop = 180f, LoopGoal = 270f, LongLoop = 235f, LongLoopGoal = 325f;
    const float Rest = 1f, LevelRate = 120f, LevelEnough = 0.5f, OnTarget = 10f;

    public static void Fly(PlaneAITempData d, PlaneAISAType type)
    {
        switch (type)
        {
            case PlaneAISAType.L: Roll(d, 1f); break;
            case PlaneAISAType.R: Roll(d, -1f); break;
            case PlaneAISAType.B: Loop(d); break;
            case PlaneAISAType.IB: LoopToTarget(d); break;
            default: PullUp(d); break;
        }
    }

    public static void End(PlaneAITempData d)
    {
        d.specialRotated = d.specialRotSpeed = Vector3.Zero;
        PlaneAIAPI.ResetEvasiveState(d);
    }

    /// <param name="side">1 rolls to the left, −1 to the right</param>
    static void Roll(PlaneAITempData d, float side)
    {
        float before = d.specialRotated.Z;
        if (before >= WholeRoll)
        {
            d.rollSlideSpeed = 0f;
            End(d);
            return;
        }
        // Capped at two whole turns, so that the bank changes by 720° in total: a step from 715°
        // to 723° adds only 5°.
        float now = MathF.Min(Smooth.Damp(before, RollGoal, ref d.specialRotSpeed.Z, 1f, d.Delta), WholeRoll);
        d.specialRotated = d.specialRotated with { Z = now };
        d.Bank += (now - before) * side;
        // Slides out during the first turn and brakes during the second. The damping velocity sits
        // in Y, which no turn uses, so End resets it too.
        d.rollSlideSpeed = Smooth.Damp(d.rollSlideSpeed, now <= WholeRoll / 2f ? SlideSpeed : 0f, ref d.specialRotSpeed.Y, 0.5f, d.Delta);
        d.planeObject.Position -= d.planeObject.Right * (d.rollSlideSpeed * d.Delta * side);
    }

    static void PullUp(PlaneAITempData d)
    {
        if (d.specialRotated.X < ClimbAngle)
        {
            if (Pitch(d, ClimbAngle, ClimbGoal, 0.5f))
                d.climbEndTime = d.Now;
        }
        else if (d.Now > d.climbEndTime + Rest)
        {
            End(d);
        }
    }

    static void Loop(PlaneAITempData d)
    {
        if (d.specialRotated.X < HalfLoop)
        {
            if (Pitch(d, HalfLoop, LoopGoal, 1f))
                TurnOver(d);
        }
        else if (d.Now > d.flipEndTime + Rest)
        {
            LevelOut(d);
        }
    }

    static void LoopToTarget(PlaneAITempData d)
    {
        if (!d.target.Exists())
            return;
        if (d.specialRotated.X >= LongLoop)
        {
            LevelOut(d);
            return;
        }
        bool done = Pitch(d, LongLoop, LongLoopGoal, 2.5f);
        if (!done && Space.Angle(d.planeObject.Forward, d.target.Position - d.planeObject.Position) > OnTarget)
            return;
        // Marks the loop as whole even if the nose found the target early, at 200° say, so that
        // the next call levels out.
        d.specialRotated = d.specialRotated with { X = LongLoop };
        TurnOver(d);
    }

    /// <summary>Pulls the nose up; true once it has turned by the whole angle.</summary>
    static bool Pitch(PlaneAITempData d, float whole, float goal, float smoothTime)
    {
        float before = d.specialRotated.X;
        float now = MathF.Min(Smooth.Damp(before, goal, ref d.specialRotSpeed.X, smoothTime, d.Delta), whole);
        d.specialRotated = d.specialRotated with { X = now };
        // Turns by this frame's share only: going from 10° to 13° is a rotation of −3° about X,
        // which raises the nose.
        d.planeObject.Rotate(new Vector3(before - now, 0f, 0f));
        return now >= whole;
    }

    static void TurnOver(PlaneAITempData d)
    {
        // A flag left over from an earlier loop would end the levelling on its first call.
        d.levelledOut = false;
        d.flipEndTime = d.Now;
    }

    static void LevelOut(PlaneAITempData d)
    {
        if (d.levelledOut)
        {
            End(d);
            d.levelBankVel = 0f;
            return;
        }
        d.Bank = Smooth.DampAngle(d.Bank, 0f, ref d.levelBankVel, 0.3f, d.Delta);
        Quaternion plane = Space.RotateTowards(d.planeObject.Rotation, d.recoverRotation, LevelRate * d.Delta);
        d.planeObject.Rotation = Quaternion.Normalize(plane);
        // Read on the next call, so End comes one frame after heading and bank are both within
        // half a degree.
        d.levelledOut = Space.Angle(plane, d.recoverRotation) < LevelEnough && MathF.Abs(Smooth.DeltaAngle(d.Bank, 0f)) < LevelEnough;
    }
}
