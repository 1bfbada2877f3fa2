namespace Saltwing.Battle;

/// <summary>Flight model of the player's plane: converts the stick deflection into turn rates and leans the visible model into the turn.</summary>
public sealed class PlayerPlaneFlightCtrl(SceneObject root, SceneObject fightRotate)
{
    /// <summary>Turn speed of the least agile planes, in degrees per second. The handling gets livelier with each degree above it.</summary>
    public const float SoftestRotateSpeed = 36f;
    const float BankGain = 1.03f;

    /// <summary>Stick values at full deflection.</summary>
    public static readonly Vector3 ControlLimit = new(0.28f, 0.28f, 0f);

    static readonly BdParams rateParams = new(0.15f, 0.09f, 0.25f, EaseTween.EaseType.easeOutCubic);
    public static readonly BdParams leanParams = new(0f, 0.185f, 0.385f, EaseTween.EaseType.easeOutCubic);

    readonly PlayerPlaneBalancer balancer = new(root);
    readonly DampChannel pitchRate = new(), yawRate = new(), modelPitch = new(), modelYaw = new(), modelBank = new();
    SpeedCtrl speedCtrl = null!;
    BdParams bankParams;
    float pitchTiltMax, yawTiltMax;

    /// <summary>Turn rates about the plane's own axes, in degrees per second.</summary>
    public Vector3 rates { get; private set; }

    public Vector3 control { get; private set; }

    static float Dt => World.Current.Clock.SmoothDelta;

    public void SetComponents(PlayerPlaneCompentMgr rig) => speedCtrl = rig.speedCtrl;

    public void InitHandling(PlayerPlaneCtrl owner, float rotateSpeed)
    {
        float lively = rotateSpeed - SoftestRotateSpeed;
        owner.maxFighterAngle = Math.Clamp(60f + 0.25f * lively, 60f, 65f);
        yawTiltMax = Math.Clamp(3.9f + 0.055f * lively, 3.9f, 5f);
        pitchTiltMax = Math.Clamp(5f + 0.15f * lively, 5f, 8f);
        float bankGain = Math.Clamp(0.028f + 0.00057f * lively, 0.028f, 0.0394f);
        bankParams = new BdParams(bankGain, 0.1f, 0.25f, EaseTween.EaseType.easeOutCubic);
    }

    public void SetControl(Vector3 c) => control = c;

    public static float StickX(Vector3 c) => MathF.Abs(c.X) / ControlLimit.X;

    public static float StickY(Vector3 c) => MathF.Abs(c.Y) / ControlLimit.Y;

    public void ResetRates()
    {
        rates = Vector3.Zero;
        pitchRate.Reset();
        yawRate.Reset();
    }

    /// <summary>Makes the plane go on as fast as it turned at the end of a manoeuvre, and return to its usual rate smoothly.</summary>
    public void KeepTurning(int times) => rates *= times;

    public void UpdateRotation(Vector3 c, bool useBalancer, bool hover)
    {
        float dt = Dt;
        Vector2 limit = speedCtrl.realRotSpeed;
        float yaw = Square(StickX(c)) * limit.X * Sign(c.X), pitch = Square(StickY(c)) * limit.Y * Sign(c.Y);
        rates = new Vector3(
            hover ? 0f : pitchRate.DampRate(rates.X, pitch, limit.X, rateParams, dt),
            yawRate.DampRate(rates.Y, yaw, limit.Y, rateParams, dt),
            0f);
        root.Rotate(rates * dt);
        if (!hover && useBalancer)
            balancer.UpdateBalance(c, dt);
    }

    public void UpdateModelTilt(Vector3 c, float maxBank)
    {
        float dt = Dt, x = MathF.Min(StickX(c), 1f), y = MathF.Min(StickY(c), 1f);
        float side = c.X > 0f ? -1f : 1f;
        float pitch = Sign(c.Y) * ResponseCurve.At(y) * pitchTiltMax;
        float bank = side * Square(MathF.Min(BankGain * x, 1f)) * maxBank;
        float yaw = side * ResponseCurve.At(x) * yawTiltMax;
        Vector3 now = fightRotate.LocalEulerAngles;
        fightRotate.LocalEulerAngles = new Vector3(
            modelPitch.DampAngle(WrapAngle180(now.X), pitch, pitchTiltMax, leanParams, dt),
            modelYaw.DampAngle(WrapAngle180(now.Y), yaw, yawTiltMax, leanParams, dt),
            modelBank.DampRate(WrapAngle180(now.Z), bank, maxBank, bankParams, dt));
    }

    /// <summary>The angle between −180 and 180. Tiny angles become 0.</summary>
    public static float WrapAngle180(float angle) => MathF.Abs(angle) <= 0.0005f ? 0f
        : angle > 180f ? angle - 360f
        : angle <= -180f ? angle + 360f
        : angle;

    static float Sign(float c) => c < 0f ? -1f : 1f;

    static float Square(float x) => x * x;
}
