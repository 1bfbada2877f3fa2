/*
 * Turns the plane once through a full loop in four timed steps while the view swings below it and
 * back. Fly is an iterator: on each resumption it moves the view and yields who flies, and until
 * the pilot takes over partway through the fourth step it also sets the rotation from the one at
 * the start and Pitch. The finally block ends the slow and detached-airflow signals, even if the
 * iterator is disposed inside the first loop.
 */
namespace Saltwing.Battle;

/// <summary>A full loop that ends behind the pursuer.</summary>
public sealed class SABF() : BaseSA(1.6f, 0.4f, 1.8f, 0.51f)
{
    public static readonly ManoeuvreKind Kind = new(SAType.BF, SoundKey.ManoeuvreBF, static () => new SABF());

    /// <summary>Degrees of the loop at the end of the first, the second and the third step.</summary>
    const float Climbed = 82.5f, OverTop = 155f, Whole = 360f;
    const float ReadyRatio = 0.4f;

    /// <summary>Share of the third step after which the plane regains its speed and its airflow.</summary>
    const float FastAgain = 0.8f;

    /// <summary>Offsets of the view, which sinks below the loop, rises a little too far and returns.</summary>
    const float Low = -17f, High = 2f, Back = -10f, RiseShare = 0.6f;

    protected override IEnumerator<Flown> Fly()
    {
        Quaternion start = Plane.Rotation;
        Vector3 place = View.Position, angles = WrapAngle180(View.Angles);
        NotifyLastStep(0f);
        LevelModel(0.65f * Seconds(1));
        View.Heading = start;
        bool airStays = false;
        Messenger.BroadcastEvent(FightConst.SA_FORCE_SLOW, true);
        try
        {
            while (In(1) || In(2) || In(3) && Share(3, 3) < FastAgain)
            {
                // Sent once, when the climb is complete. The flag is set in the same call, so the
                // finally block reattaches only an airflow that was detached.
                if (!airStays && Share(1, 1) >= 1f)
                    Messenger.BroadcastEvent(FightConst.SA_AIRFLOW_DETACH, airStays = true, Plane);
                Plane.Rotation = start * Space.Euler(-Pitch(), 0f, 0f);
                MoveCamAeroDown(place, angles);
                // In the third step this overwrites the position just set, so it has to come
                // second.
                ReturnCamAeroLoop();
                GoOn();
                yield return Flown.ByItself;
            }
        }
        finally
        {
            Messenger.BroadcastEvent(FightConst.SA_FORCE_SLOW, false);
            if (airStays)
                Messenger.BroadcastEvent(FightConst.SA_AIRFLOW_DETACH, false, Plane);
        }
        do
        {
            Plane.Rotation = start * Space.Euler(-Pitch(), 0f, 0f);
            ReturnCamAeroLoop();
            GoOn();
            yield return Flown.ByItself;
        }
        while (In(3) || In(4) && Share(4, 4) < ReadyRatio);
        View.Heading = null;
        do
        {
            ReturnCamAeroLoop();
            yield return Flown.ByPilot;
        }
        while (In(4));
    }

    float Pitch() => Spent(3, 3) > 0f ? PitchOutOfLoop : Spent(2, 2) > 0f ? PitchThroughTop : PitchIntoLoop;

    /// <summary>
    /// Only the first half of the ease is used: at a share of 1 it gives 0.75, and 0.75 * 110 =
    /// 82.5, which is Climbed. Change both together or the pitch jumps between the steps.
    /// </summary>
    float PitchIntoLoop => EaseTween.EaseOutQuad(0f, 110f, 0.5f * Share(1, 1));

    float PitchThroughTop => EaseTween.Linear(Climbed, OverTop, Share(2, 2));

    float PitchOutOfLoop => EaseTween.EaseOutQuad(OverTop, Whole, Share(3, 3));

    void MoveCamAeroDown(Vector3 place, Vector3 angles)
    {
        float settled = EaseTween.EaseOutQuad(0f, 1f, Share(1, 1));
        (View.Position, View.Angles) = (Vector3.Lerp(place, new Vector3(0f, Low, Back), settled), Vector3.Lerp(angles, Vector3.Zero, settled));
    }

    void ReturnCamAeroLoop()
    {
        if (Spent(3, 3) <= 0f)
            return;
        // The return begins when the rise is over and fills the rest of steps three and four. With
        // 1.8 and 0.51 seconds, back stays 0 until 1.08 and reaches 1 at 2.31.
        float rise = RiseShare * Seconds(3), back = Smooth.Clamp01((Spent(3, 4) - rise) / (Seconds(3, 4) - rise));
        View.Position = back <= 0f
            ? new Vector3(0f, EaseTween.EaseInOutQuad(Low, High, Smooth.Clamp01(Spent(3, 3) / rise)), Back)
            : new Vector3(0f, EaseTween.EaseOutCubic(High, 0f, back), EaseTween.EaseInOutQuad(Back, 0f, back));
    }
}
