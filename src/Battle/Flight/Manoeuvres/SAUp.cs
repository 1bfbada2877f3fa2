/*
 * Flies a steep pull-up as an iterator that tells its driver, at each yield, who flies the plane.
 * Until partway through step 4 it sets the plane's pitch itself; after that it only settles the
 * view while the pilot steers. Both poses are computed afresh from fixed end points and the
 * elapsed share, so nothing accumulates between frames.
 */
namespace Saltwing.Battle;

/// <summary>Pulls up steeply, so that pursuers fly straight on.</summary>
public sealed class SAUp() : BaseSA(0.54f, 0.36f, 0.27f, 0.45f)
{
    public static readonly ManoeuvreKind Kind = new(SAType.Up, SoundKey.ManoeuvreUp, static () => new SAUp());

    const float PitchAngle = 70f;

    /// <summary>Share of the last step after which the pilot flies.</summary>
    const float ReadyRatio = 0.4f;

    /// <summary>Pose of the view, which stays level and falls back while the nose rises.</summary>
    static readonly Vector3 lifted = new(0f, 0f, -10f), levelled = new(PitchAngle, 0f, 0f);

    protected override IEnumerator<Flown> Fly()
    {
        Quaternion start = Plane.Rotation;
        // Wrapping makes the blend take the short way: 350 becomes −10, which is 80 degrees from
        // the levelled 70 instead of 280.
        Vector3 place = View.Position, angles = WrapAngle180(View.Angles);
        NotifyLastStep(0f);
        LevelModel(Seconds(1), lean: false);
        Vapour(true);
        try
        {
            while (In(1) || In(2) || In(3) || In(4) && Share(4, 4) < ReadyRatio)
            {
                PitchUp(start);
                LiftCamAero(place, angles);
                SettleCamAero();
                GoOn();
                yield return Flown.ByItself;
            }
        }
        finally
        {
            Vapour(false);
        }
        // Leaves the plane's rotation to the pilot, and yields at least once even if step 4 is
        // already over.
        do
        {
            SettleCamAero();
            Leap();
            yield return Flown.ByPilot;
        }
        while (In(4));
    }

    void PitchUp(Quaternion start) =>
        Plane.Rotation = start * Space.Euler(-EaseTween.EaseOutQuad(0f, PitchAngle, Share(1, 3)), 0f, 0f);

    void LiftCamAero(Vector3 place, Vector3 angles)
    {
        float lift = EaseTween.EaseOutCubic(0f, 1f, Share(1, 2));
        (View.Position, View.Angles) = (Vector3.Lerp(place, lifted, lift), Vector3.Lerp(angles, levelled, lift));
    }

    void SettleCamAero()
    {
        // Without this exit, the blend below would overwrite the rising view with the fully lifted
        // pose before step 3.
        if (Spent(3, 4) <= 0f)
            return;
        float back = EaseTween.EaseInOutQuad(0f, 1f, Share(3, 4));
        (View.Position, View.Angles) = (Vector3.Lerp(lifted, Vector3.Zero, back), Vector3.Lerp(levelled, Vector3.Zero, back));
    }
}
