namespace Saltwing.Battle;

/// <summary>Pitches up until the plane nearly stands still, so that a pursuer flies past, then continues as before.</summary>
public sealed class SAShe() : BaseSA(0.6f, 0.4f, 0.5f, 0.7f, 0.7f)
{
    public static readonly ManoeuvreKind Kind = new(SAType.Sanke, SoundKey.ManoeuvreSanke, static () => new SAShe());

    const float PitchAngle = 120f, ReadyRatio = 0.4f;

    /// <summary>Shares of the plane's speed: forward while the nose rises, forward when it is nearly up, and vertically while it comes down.</summary>
    const float Rising = 0.25f, Hanging = 0.1f, Drift = 0.2f;

    static readonly Vector3 behind = new(0f, 0f, -7f), levelled = new(PitchAngle, 0f, 0f);

    float pitch;

    public override Quaternion StillTurns => Space.Euler(pitch, 0f, 0f);

    protected override IEnumerator<Flown> Fly()
    {
        Quaternion start = Plane.Rotation;
        Vector3 place = View.Position, angles = WrapAngle180(View.Angles);
        NotifyLastStep(0f);
        LevelModel(Seconds(1));
        Messenger.BroadcastEvent(FightConst.SA_FORCE_SLOW, true);
        try
        {
            while (In(1) || In(2) || In(3))
            {
                float up = EaseTween.EaseOutQuart(0f, 1f, Share(1, 3));
                Plane.Rotation = start * Space.Euler(-PitchAngle * up, 0f, 0f);
                RaiseCamAero(place, angles, up);
                GoOn(Spent(3, 3) > 0f ? Hanging : Rising);
                yield return Flown.ByItself;
            }
            while (In(4))
                yield return PitchDown(start);
        }
        finally
        {
            Messenger.BroadcastEvent(FightConst.SA_FORCE_SLOW, false);
        }
        while (In(5) && Share(5, 5) < ReadyRatio)
            yield return PitchDown(start);
        // the pilot can already steer while the nose comes down the rest of the way
        do
        {
            float before = pitch;
            Plane.Rotate(new Vector3(before - Lowered(), 0f, 0f));
            LowerCamAero();
            Leap();
            yield return Flown.ByPilot;
        }
        while (In(5));
    }

    float Lowered() => pitch = EaseTween.EaseInOutQuad(PitchAngle, 0f, Share(4, 5));

    Flown PitchDown(Quaternion start)
    {
        Plane.Rotation = start * Space.Euler(-Lowered(), 0f, 0f);
        LowerCamAero();
        GoOn(0f, up: pitch > 90f ? Drift : -Drift);
        return Flown.ByItself;
    }

    void RaiseCamAero(Vector3 place, Vector3 angles, float up) =>
        (View.Position, View.Angles) = (Vector3.Lerp(place, behind, up), Vector3.Lerp(angles, levelled, up));

    void LowerCamAero()
    {
        float back = EaseTween.EaseInOutQuad(0f, 1f, Share(4, 5));
        (View.Position, View.Angles) = (Vector3.Lerp(behind, Vector3.Zero, back), Vector3.Lerp(levelled, Vector3.Zero, back));
    }
}
