namespace Saltwing.Battle;

/// <summary>Slides the plane to the side while it rolls twice. The pilot can steer the whole time.</summary>
public sealed class SALR() : BaseSA(1.7f, 0.37f, 1.45f)
{
    public static readonly ManoeuvreKind Kind = new(SAType.LR, SoundKey.ManoeuvreLR, static () => new SALR());

    /// <summary>Speed to the side in metres per second. It is divided by the time scale, so that all planes slide equally far.</summary>
    const float SlideSpeed = 66.7f;

    /// <summary>Degrees of roll: two full rolls and a little more, which is taken back in the last step.</summary>
    const float RollTarget = 750f, WholeRolls = 720f;

    /// <summary>Pose of the view: on the other side, above and behind, and turned towards the plane.</summary>
    const float ViewSide = 20f, ViewUp = 5f, ViewBack = -5f, ViewDip = 2f, ViewPitch = 15f, ViewYaw = 10f;
    const float ReadyRatio = 0.45f;

    /// <summary>Degrees that the model has to lean against the slide to count as banked against it.</summary>
    const float CounterBank = 5f;

    float slide, roll;

    public override bool IsSteered => true;

    public override bool EndsNimbly => false;

    protected override IEnumerator<Flown> Fly()
    {
        Vector3 place = View.Position, angles = View.Angles with { Y = WrapAngle180(View.Angles.Y) };
        float rollAtStart = -Side * WrapAngle180(Rig.AeroRotate.LocalEulerAngles.Z), lean = BankFactor(full: 1f, most: 0.666f);
        slide = SlideSpeed / TimeScale * Side;
        float farSide = -ViewSide * Side * lean;
        bool trailTold = false;
        try
        {
            while (In(1))
            {
                SlideCamAero(place, farSide);
                TurnCamAero(angles);
                RollAeroRotate(rollAtStart);
                yield return Slide(1f);
            }
            Vector3 far = View.Position;
            float quick = BankFactor(full: 1.2f, most: 1.6f);
            while (In(2))
            {
                ReturnCamAeroSide(far, quick);
                ReturnCamAeroTurn(quick);
                RollAeroRotate(rollAtStart);
                yield return Slide(SlideLeft);
            }
            while (In(3))
            {
                ReturnCamAeroSide(far, quick);
                ReturnCamAeroTurn(quick);
                LevelAeroRotate();
                if (!trailTold && IsTrailReady)
                {
                    trailTold = true;
                    NotifyLastStep(2f * Seconds(3));
                }
                if (!IsLastStepReady)
                {
                    yield return Slide(SlideLeft);
                    continue;
                }
                Plane.Translate(new Vector3(slide * SlideLeft * FrameTime, 0f, 0f));
                yield return Flown.ByPilot;
            }
        }
        finally
        {
            if (!trailTold)
                NotifyLastStep(0f);
        }
        NotifyFinished();
    }

    bool IsTrailReady => View.Position.Z >= ViewBack * BankFactor(full: 0.05f, least: 0.01f, most: 0.7f);

    /// <summary>True once the pilot flies the plane again.</summary>
    bool IsLastStepReady => View.Position.Z >= ViewBack * ReadyRatio;

    /// <summary>Share of the slide speed that is left. It decreases as the view comes back.</summary>
    float SlideLeft => 1f - EaseTween.EaseInQuad(0f, 1f, 1f - Smooth.Clamp01(MathF.Abs(View.Position.X / ViewSide)));

    /// <summary>Lets the pilot steer and pushes the plane to the side.</summary>
    Flown Slide(float share)
    {
        Rig.playerControl.Steer();
        GoOn(toTheRight: slide * share);
        return Flown.ByItself;
    }

    void RollAeroRotate(float from)
    {
        roll = from + EaseTween.EaseOutQuad(0f, RollTarget - from, Share(1, 2));
        Rig.AeroRotate.LocalEulerAngles = new Vector3(0f, 0f, -Side * roll);
    }

    void LevelAeroRotate() =>
        Rig.AeroRotate.LocalEulerAngles = new Vector3(0f, 0f, -Side * EaseTween.EaseOutCubic(roll % WholeRolls, 0f, Share(3, 3)));

    void SlideCamAero(Vector3 place, float farSide)
    {
        float away = EaseTween.EaseOutCubic(0f, 1f, Share(1, 1));
        View.Position = new Vector3(
            place.X + SAUtils.DecelProfileStep(farSide - place.X, Spent(1, 1), Seconds(1)),
            Smooth.Lerp(place.Y, ViewUp, away), Smooth.Lerp(place.Z, ViewBack, away));
    }

    void TurnCamAero(Vector3 angles) =>
        View.Angles = Vector3.Lerp(angles, new Vector3(ViewPitch, ViewYaw * Side, angles.Z), Share(1, 1));

    /// <param name="quick">factor on the speed of the view; above 1 it is back before the last step ends</param>
    float Back(float quick) => MathF.Min(quick * Share(2, 3), 1f);

    void ReturnCamAeroSide(Vector3 far, float quick)
    {
        float left = 1f - EaseTween.EaseOutQuart(0f, 1f, Back(quick));
        float z = Spent(3, 3) <= 0f
            ? EaseTween.EaseInQuad(far.Z, far.Z + ViewDip, Share(2, 2))
            : EaseTween.EaseOutQuart(far.Z + ViewDip, 0f, Share(3, 3));
        View.Position = new Vector3(far.X * left, far.Y * left, z);
    }

    void ReturnCamAeroTurn(float quick)
    {
        float turned = 1f - EaseTween.EaseOutQuad(0f, 1f, Back(quick));
        View.Angles = View.Angles with { X = ViewPitch * turned, Y = ViewYaw * Side * turned };
    }

    bool IsCounterBank(float bank) => bank * Side > CounterBank;

    /// <summary>Depends on how far the model leans into the slide: between least and most, or between full and most without a least value. Full when
    /// the model leans against the slide.</summary>
    float BankFactor(float full, float most, float? least = null)
    {
        float bank = WrapAngle180(Rig.FightRotate.LocalEulerAngles.Z);
        return IsCounterBank(bank) ? full : Smooth.Lerp(least ?? full, most, MathF.Abs(bank) / Rig.playerControl.maxFighterAngle);
    }
}
