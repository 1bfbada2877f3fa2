namespace Saltwing.Battle;

/// <summary>Half a loop and half a roll. The plane ends up higher and flies back the way it came.</summary>
public sealed class SAImmel() : BaseSA(0.6f, 0.6f, 1.6f, 1.4f)
{
    public static readonly ManoeuvreKind Kind = new(SAType.Immel, SoundKey.ManoeuvreImmel, static () => new SAImmel());

    /// <summary>Degrees that the model and the plane pitch in the loop. The model pitches a little further and comes back during the roll.</summary>
    const float LoopAngle = 185f, HalfTurn = 180f;

    /// <summary>Degrees of roll: in the second half of the loop, after the loop, and in the last part of that.</summary>
    const float LoopRoll = 11f, HalfRoll = 169f, LastRoll = 60f;

    /// <summary>Degrees that the view has turned at the end of the loop, when it is furthest to the side, and when the last part of the roll
    /// begins.</summary>
    const float YawInLoop = 25f, YawSide = 130f, YawOfRoll = 145f;
    const float SideX = 9f, PullZ = -6f, CamStart = 0.6f, ReadyRatio = 0.45f;

    public override bool EndsNimbly => false;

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
                yield return StepHalfLoop(start, place, angles, wait);
        }
        finally
        {
            Vapour(false);
        }
        while (In(2))
            yield return StepHalfLoop(start, place, angles, wait);
        while (In(3))
            yield return StepHalfRoll(start, wait);
        Messenger.Tell(new ManoeuvreHeard(Kind.Sound));
        View.Heading = null;
        Vector3 away = View.Position;
        while (In(4) && ReturnCamAero(away) < ReadyRatio * away.Z)
        {
            GoOn();
            yield return Flown.ByItself;
        }
        NotifyLastStep(0f);
        HandBackControl();
        do
        {
            ReturnCamAero(away);
            yield return Flown.ByPilot;
        }
        while (In(4));
        NotifyFinished();
    }

    Flown StepHalfLoop(Quaternion start, Vector3 place, Vector3 angles, float wait)
    {
        float whole = Seconds(1, 2), ramp = 0.1f * whole;
        float pitch = SAUtils.CruiseProfileStep(LoopAngle, Spent(1, 2), whole, ramp, ramp);
        Plane.Rotation = start * Space.Euler(-MathF.Min(pitch, HalfTurn), 0f, MathF.Max(pitch - 90f, 0f) * LoopRoll / (LoopAngle - 90f));
        if (pitch > HalfTurn)
            Rig.AeroRotate.LocalEulerAngles = new Vector3(HalfTurn - pitch, 0f, 0f);
        StepCameraGroup(start, place, angles, wait);
        GoOn();
        return Flown.ByItself;
    }

    /// <summary>Moves the view behind the plane first, then to the side as the view turns.</summary>
    void StepCameraGroup(Quaternion start, Vector3 place, Vector3 angles, float wait)
    {
        float yaw = StepCameraYaw(start, wait), late = Spent(1, 2) - wait;
        float settled = EaseTween.EaseOutQuad(0f, 1f, Smooth.Clamp01(Spent(1, 2) / wait));
        View.Angles = Vector3.Lerp(angles, Vector3.Zero, settled);
        View.Position = late < 0f
            ? Vector3.Lerp(place, Vector3.Zero, settled)
            : new Vector3(OffsetCamAeroSide(yaw), 0f, PullCamAeroBack(late, Seconds(1, 2) - wait));
    }

    Flown StepHalfRoll(Quaternion start, float wait)
    {
        float yaw = StepCameraYaw(start, wait);
        SwingCamAero(yaw);
        Plane.Rotation = start * Space.Euler(-HalfTurn, 0f, LoopRoll + Roll(yaw));
        Rig.AeroRotate.LocalEulerAngles = new Vector3(
            EaseTween.EaseOutQuart(HalfTurn - LoopAngle, 0f, (yaw - YawInLoop) / (HalfTurn - YawInLoop)), 0f, 0f);
        GoOn();
        return Flown.ByItself;
    }

    /// <summary>Turns the view and returns how far it has turned, in degrees.</summary>
    float StepCameraYaw(Quaternion start, float wait)
    {
        float yaw = SAUtils.CameraYawProfile(YawInLoop, HalfTurn - YawInLoop, Spent(1, 3) - wait, Seconds(1, 2) - wait, Seconds(3));
        View.Heading = start * Space.Euler(0f, -yaw, 0f);
        return yaw;
    }

    static float OffsetCamAeroSide(float yaw) => EaseTween.EaseOutQuad(0f, SideX, yaw / YawSide);

    static float PullCamAeroBack(float time, float duration) => SAUtils.AccelDecelStep(PullZ, time, duration);

    void SwingCamAero(float yaw) => View.Position = yaw > YawSide
        ? new Vector3(EaseTween.EaseInQuad(SideX, 0f, (yaw - YawSide) / (HalfTurn - YawSide)), 0f, 2f * PullZ)
        : new Vector3(OffsetCamAeroSide(yaw), 0f, PullZ + PullZ * (yaw - YawInLoop) / (YawSide - YawInLoop));

    /// <summary>Roll angle after the loop, which depends on how far the view has turned.</summary>
    static float Roll(float yaw) => yaw < YawOfRoll
        ? EaseTween.Linear(0f, HalfRoll - LastRoll, (yaw - YawInLoop) / (YawOfRoll - YawInLoop))
        : HalfRoll - LastRoll + LastRoll * (yaw - YawOfRoll) / (HalfTurn - YawOfRoll);

    float ReturnCamAero(Vector3 away)
    {
        View.Position = Vector3.Lerp(away, Vector3.Zero, EaseTween.EaseOutQuint(0f, 1f, Share(4, 4)));
        return View.Position.Z;
    }
}
