/*
 * Turns one movable part of a plane by damping its angle towards a target in every update.
 * OnStarted stores the rest pose and settles the signs for the side and kind of part. OnUpdate
 * then takes the target from PlaneStick, or for a spoiler from the braking flag that the speed
 * events set.
 */
namespace Saltwing.Game;

/// <summary>Control surface of the player's plane, which follows the stick, or its air brake, which opens when the plane slows down.</summary>
public sealed class WingRot : Component
{
    public enum WingType { Spoiler, VerticalTrail, HorizontalTrail, Wing, FrontHorizontalTrail, None }

    const float RollTime = 0.5f, PitchTime = 0.25f, OpenTime = 0.12f, CloseTime = 0.2f;

    static readonly Vector3 speedDownAngle = new(60f, 0f, 0f);

    Vector3 rest, turned, velocity, angle;
    float roll, pitch, rollVelocity, pitchVelocity;
    bool braking;

    public WingType rudderType { get; init; }

    public bool isLeft { get; init; }

    /// <summary>Angles in degrees at a full push: x for turning, y for climbing.</summary>
    public Vector3 rotAngle { get; init; }

    protected override void OnStarted()
    {
        rest = Object.LocalEulerAngles;
        angle = rotAngle;
        if (rudderType == WingType.FrontHorizontalTrail)
            angle.Y = -angle.Y;
        // Mirrors the sideways angle, so that ailerons of 20 degrees go to −20 on the left and 20
        // on the right at full stick. Rudders are left out, because they must all swing the same
        // way.
        if (isLeft && rudderType != WingType.VerticalTrail)
            angle.X = -angle.X;
        if (rudderType != WingType.Spoiler)
            return;
        this.Listen(FightConst.SPEED_DOWN_STEP, () => braking = true);
        this.Listen(FightConst.SPEED_UP_STEP, () => braking = false);
        this.Listen(FightConst.SPEED_NORMAL_STEP, () => braking = false);
    }

    protected override void OnUpdate()
    {
        if (SleepsUnseen())
            return;
        float dt = Clock.Delta;
        Vector2 stick = PlaneStick.Read();
        switch (rudderType)
        {
            case WingType.Spoiler:
                turned = Smooth.Damp(turned, braking ? speedDownAngle : Vector3.Zero, ref velocity, braking ? OpenTime : CloseTime, dt);
                Object.LocalEulerAngles = turned;
                return;
            case WingType.VerticalTrail:
                turned = Smooth.Damp(turned, angle * -stick.X, ref velocity, RollTime, dt);
                Object.LocalEulerAngles = rest + turned;
                return;
            case WingType.None:
                return;
        }
        // Roll and pitch are damped apart, as each has its own time, and then added on one axis.
        // With angles of 5 and 13 and both stick axes at 1, a right elevator settles at 5 − 13 =
        // −8 degrees and the left one at −5 − 13 = −18.
        roll = Smooth.Damp(roll, stick.X * angle.X, ref rollVelocity, RollTime, dt);
        pitch = Smooth.Damp(pitch, -stick.Y * angle.Y, ref pitchVelocity, PitchTime, dt);
        Object.LocalEulerAngles = rest + new Vector3(roll + pitch, 0f, 0f);
    }
}
