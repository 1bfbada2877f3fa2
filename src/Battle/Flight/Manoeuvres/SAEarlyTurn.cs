/*
 * Yaws the plane by 165 degrees over three timed steps while it banks in and out again. On each
 * resumption of the iterator, Turn sets the plane and the heading of the view, both measured from
 * the rotation at the start, and Fly moves the view out and later home. Side mirrors yaw, bank and
 * offset, so one set of numbers serves both directions.
 */
namespace Saltwing.Battle;

/// <summary>A sharp turn by almost 180 degrees, steeply banked.</summary>
public sealed class SAEarlyTurn() : BaseSA(1.2f, 1.4f, 1.2f)
{
    public static readonly ManoeuvreKind Kind = new(SAType.EarlyTurn, SoundKey.ManoeuvreEarlyTurn, static () => new SAEarlyTurn());

    const float TurnAngle = 165f, RollAngle = 95f, EarlyYaw = 30f;
    const float CamStart = 0.4f;

    static readonly Vector3 outside = new(5f, 0f, -9f);

    protected override IEnumerator<Flown> Fly()
    {
        Quaternion start = Plane.Rotation;
        Vector3 place = View.Position, angles = WrapAngle180(View.Angles), away = outside with { X = outside.X * Side };
        float wait = CamStart * Seconds(1);
        LevelModel(wait);
        Vapour(true);
        try
        {
            while (In(1) || In(2))
            {
                Turn(start, wait);
                MoveCamAeroOut(place, angles, away);
                yield return Flown.ByItself;
            }
        }
        finally
        {
            Vapour(false);
        }
        while (In(3))
        {
            Turn(start, wait);
            // Starts at away, where the first step brought the view, so the position does not
            // jump.
            View.Position = Vector3.Lerp(away, Vector3.Zero, EaseTween.EaseOutCubic(0f, 1f, Share(3, 3)));
            yield return Flown.ByItself;
        }
        HandBackControl();
    }

    void MoveCamAeroOut(Vector3 place, Vector3 angles, Vector3 away)
    {
        View.Position = Vector3.Lerp(place, away, EaseTween.EaseInOutQuad(0f, 1f, Share(1, 1)));
        View.Angles = Vector3.Lerp(angles, Vector3.Zero, EaseTween.EaseOutQuart(0f, 1f, Share(1, 1)));
    }

    void Turn(Quaternion start, float wait)
    {
        ApplyHelperRotation(start);
        StepCameraYaw(start, wait);
        GoOn();
    }

    /// <summary>Sets the yaw and the bank of the plane relative to its rotation at the start.</summary>
    void ApplyHelperRotation(Quaternion start)
    {
        float yaw = EaseTween.EaseInOutQuad(0f, TurnAngle, Share(1, 3));
        // The bank peaks in the middle of the second step. With 1.2, 1.4 and 1.2 seconds it grows
        // for 1.9 and falls for 1.9, so 95 degrees of bank meet the middle of the yaw, 82.5.
        float half = Seconds(2) / 2f, rolling = Seconds(1) + half;
        float bank = Spent(1, 2) < rolling
            ? EaseTween.EaseInOutQuad(0f, RollAngle, Spent(1, 2) / rolling)
            : EaseTween.EaseInOutQuad(RollAngle, 0f, (Spent(1, 3) - rolling) / (half + Seconds(3)));
        Plane.Rotation = start * Space.Euler(0f, yaw * Side, -bank * Side);
    }

    void StepCameraYaw(Quaternion start, float wait)
    {
        // The two angles add up to TurnAngle. Time counts from the end of the wait and is negative
        // before it; with a wait of 0.48 seconds, 2.12 remain of the first two steps.
        float yaw = SAUtils.CameraYawProfile(EarlyYaw, TurnAngle - EarlyYaw, Spent(1, 3) - wait, Seconds(1, 2) - wait, Seconds(3));
        View.Heading = start * Space.Euler(0f, yaw * Side, 0f);
    }
}
