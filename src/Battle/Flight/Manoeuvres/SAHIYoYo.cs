/*
 * Pitches the plane up and over while it rolls to one side and then to the other, in four timed
 * steps. PullUpAndRoll turns it by small differences in the first step; Fly then stores the pose
 * in climbed, from which OverTheTop computes the rotations of the next two. The fourth step aligns
 * the view and hands over to the pilot halfway. The fields start at zero because Kind makes a new
 * object for each manoeuvre.
 */
namespace Saltwing.Battle;

/// <summary>Climbs out of a turn and comes down into it again, banked to the other side.</summary>
public sealed class SAHIYoYo() : BaseSA(1.2f, 1f, 2f, 0.8f)
{
    public static readonly ManoeuvreKind Kind = new(SAType.HiYoYo, SoundKey.ManoeuvreHiYoYo, static () => new SAHIYoYo());

    const float RollAngle = 75f, ClimbPitch = 35f, LoopPitch = 200f, RollBack = 115f, ExtraPitch = 31f;
    const float EarlyYaw = 25f, LateYaw = 196f, CamStart = 0.4f, LastStepRatio = 0.5f;

    static readonly Vector3 behind = new(0f, 0f, -20f);

    float appliedRoll, appliedPitch;
    Quaternion climbed;

    protected override IEnumerator<Flown> Fly()
    {
        Quaternion start = Plane.Rotation;
        Vector3 place = View.Position, angles = WrapAngle180(View.Angles);
        float wait = CamStart * Seconds(1);
        LevelModel(wait);
        Vapour(true);
        try
        {
            while (In(1))
            {
                PullUpAndRoll();
                View.Position = Vector3.Lerp(place, behind, EaseTween.EaseInOutQuad(0f, 1f, Share(1, 1)));
                View.Angles = Vector3.Lerp(angles, Vector3.Zero, EaseTween.EaseOutQuart(0f, 1f, Share(1, 1)));
                yield return StepCameraYaw(start, wait);
            }
            // Applies what is left between the last frame and the end of the step, so that climbed
            // and appliedRoll hold the final pose from which the next step continues.
            PullUpAndRoll();
            climbed = Plane.Rotation;
            while (In(2))
            {
                OverTheTop();
                yield return StepCameraYaw(start, wait);
            }
        }
        finally
        {
            Vapour(false);
        }
        while (In(3))
        {
            OverTheTop();
            yield return StepCameraYaw(start, wait);
        }
        // Kept relative to the plane, so the view starts this step where it was: Plane.Rotation *
        // turned is the present heading. Value throws on null, so StepCameraYaw must have run
        // before.
        Quaternion turned = Space.Inverse(Plane.Rotation) * View.Heading!.Value;
        while (In(4) && Share(4, 4) < LastStepRatio)
        {
            LevelCameraRoot(turned);
            ReturnCamAero();
            GoOn();
            yield return Flown.ByItself;
        }
        View.Heading = null;
        HandBackControl();
        do
        {
            ReturnCamAero();
            yield return Flown.ByPilot;
        }
        while (In(4));
    }

    float HalfWay => Seconds(2) / 2f;

    void PullUpAndRoll()
    {
        float roll = EaseTween.EaseInOutQuad(0f, RollAngle, Spent(1, 1) / (Seconds(1) + HalfWay));
        float pitch = EaseTween.EaseInQuad(0f, ClimbPitch, Share(1, 1));
        // Rotate gets only the difference from the last call, so both totals must be stored
        // afterwards.
        Plane.Rotate(new Vector3(appliedPitch - pitch, 0f, (appliedRoll - roll) * Side));
        (appliedRoll, appliedPitch) = (roll, pitch);
    }

    void OverTheTop()
    {
        float pitch = EaseTween.EaseOutQuad(0f, LoopPitch, Share(2, 3)), left = RollAngle - appliedRoll, extra = 0f;
        // Continues the roll curve of PullUpAndRoll, less the part already in climbed. With 1.2
        // and 1 seconds the curve lasts 1.7; about 62 of its 75 degrees are applied in the first
        // step and 13 are left.
        float roll = EaseTween.EaseInOutQuad(0f, RollAngle, MathF.Min((Spent(2, 2) + Seconds(1)) / (HalfWay + Seconds(1)), 1f)) - appliedRoll;
        if (Spent(2, 2) >= HalfWay)
        {
            float back = (Spent(2, 3) - HalfWay) / (Seconds(2, 3) - HalfWay);
            // Starts from left, which the first curve reaches at halfway, so the roll does not
            // jump: it goes from about 13 to 13 - 115 = -102 degrees.
            roll = EaseTween.EaseInOutQuad(left, left - RollBack, back);
            extra = EaseTween.EaseInOutQuad(0f, ExtraPitch, back);
        }
        Plane.Rotation = climbed * Space.Euler(-pitch, 0f, -roll * Side) * Space.Euler(-extra, 0f, 0f);
    }

    Flown StepCameraYaw(Quaternion start, float wait)
    {
        float yaw = SAUtils.CameraYawProfile(EarlyYaw, LateYaw, Spent(1, 3) - wait, Seconds(1, 2) - wait, Seconds(3));
        View.Heading = start * Space.Euler(0f, yaw * Side, 0f);
        GoOn();
        return Flown.ByItself;
    }

    /// <summary>Brings the view back in line with the plane.</summary>
    /// <param name="turned">rotation between the plane and the view at the start of the step</param>
    void LevelCameraRoot(Quaternion turned)
    {
        // Reaches 1 at LastStepRatio, where the loop in Fly ends, so the view is in line with the
        // plane when its heading is cleared.
        float level = EaseTween.EaseOutQuad(0f, 1f, Share(4, 4) / LastStepRatio);
        View.Heading = Plane.Rotation * Quaternion.Slerp(turned, Quaternion.Identity, level);
    }

    void ReturnCamAero() => View.Position = Vector3.Lerp(behind, Vector3.Zero, EaseTween.EaseOutCubic(0f, 1f, Share(4, 4)));
}
