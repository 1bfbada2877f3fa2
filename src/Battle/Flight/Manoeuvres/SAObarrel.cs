namespace Saltwing.Battle;

/// <summary>A barrel roll: rolls around a line beside the plane without losing speed.</summary>
public sealed class SAObarrel() : BaseSA(0.8f, 0.9f, 0.8f, 0.7f)
{
    public static readonly ManoeuvreKind Kind = new(SAType.Obarrel, SoundKey.ManoeuvreObarrel, static () => new SAObarrel());

    const float RollAngle = 360f, YawSwing = 15f;

    /// <summary>Speed to the side in metres per second.</summary>
    const float SlideSpeed = 100f;

    /// <summary>Distance of the view behind the plane, and the radius of its circle below the plane.</summary>
    const float Back = -20f, Circle = 12f;

    protected override IEnumerator<Flown> Fly()
    {
        Quaternion start = Plane.Rotation;
        Vector3 place = View.Position, angles = WrapAngle180(View.Angles);
        LevelModel(0.4f * Seconds(1));
        View.Heading = start;
        Vapour(true);
        try
        {
            while (In(1))
            {
                Vector3 round = CircleCamAero(UpdateRollAngle(start), EaseTween.EaseInOutQuad(place.Z, Back, Share(1, 1)));
                float left = 1f - EaseTween.EaseOutQuart(0f, 1f, Share(1, 1));
                (View.Position, View.Angles) = (round + (place with { Z = 0f }) * left, angles * left);
                yield return Slide(EaseTween.EaseInQuad(0f, SlideSpeed, Share(1, 1)));
            }
            while (In(2))
            {
                View.Position = CircleCamAero(UpdateRollAngle(start), Back);
                yield return Slide(SlideSpeed);
            }
        }
        finally
        {
            Vapour(false);
        }
        while (In(3))
        {
            View.Position = CircleCamAero(UpdateRollAngle(start), EaseTween.EaseInOutQuad(Back, 0f, Spent(3, 3) / Seconds(3, 4)));
            yield return Slide(EaseTween.EaseInQuad(SlideSpeed, 0f, Share(3, 3)));
        }
        View.Heading = null;
        HandBackControl();
        Vector3 away = View.Position;
        while (In(4))
        {
            View.Position = Vector3.Lerp(away, Vector3.Zero, EaseTween.EaseOutQuad(0f, 1f, Share(4, 4)));
            yield return Flown.ByPilot;
        }
    }

    /// <summary>Rolls the plane and returns its roll angle in radians.</summary>
    float UpdateRollAngle(Quaternion start)
    {
        float roll = SAUtils.CruiseProfileStep(RollAngle, Spent(1, 3), Seconds(1, 3), Seconds(1) / 2f, Seconds(3) / 2f);
        ApplyHelperRotation(start, roll);
        return roll * Space.ToRadians;
    }

    /// <summary>Sets the roll of the plane and swings its nose from side to side meanwhile.</summary>
    void ApplyHelperRotation(Quaternion start, float roll)
    {
        float yaw = Spent(3, 3) > 0f ? EaseTween.EaseInOutQuad(-YawSwing, 0f, Share(3, 3))
            : Spent(2, 2) > 0f ? EaseTween.EaseInOutQuad(YawSwing, -YawSwing, Share(2, 2))
            : EaseTween.EaseInOutQuad(0f, YawSwing, Share(1, 1));
        Plane.Rotation = start * Space.Euler(0f, yaw, roll * Side);
    }

    Vector3 CircleCamAero(float roll, float z) => new(-Circle * Side * MathF.Sin(roll), -Circle * MathF.Sin(roll / 2f), z);

    Flown Slide(float speed)
    {
        GoOn(toTheRight: speed * Side);
        return Flown.ByItself;
    }
}
