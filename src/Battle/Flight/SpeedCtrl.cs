namespace Saltwing.Battle;

/// <summary>Sent when a plane breaks the sound barrier.</summary>
public readonly record struct SonicBoom(SceneObject Plane);

/// <summary>The throttle of the player's plane: boost, slow flight, hover, and the way back to cruising speed.</summary>
public sealed partial class SpeedCtrl : Component
{
    /// <summary>Share of the top speed at which the plane breaks the sound barrier.</summary>
    const float SonicBoomRatio = 0.9f;

    /// <summary>Margin above cruising speed. A boost that starts faster than that causes no sonic boom.</summary>
    const float BoomMargin = 5f;

    /// <summary>A change between boost and slow flight passes the cruising speed. The way to it takes only this share of the usual time.</summary>
    const float WayBackShare = 0.25f;
    const float RotSmoothTime = 0.6f;
    const float SlowRotBonus = 10f;

    PlayerPlaneCompentMgr rig = null!;
    PlaneAttribute plane = null!;

    // Speeds without temporary effects, which Pace applies.
    float cruise, top, slowest, current, wanted;
    float acceleration, easeFrom;
    bool boostReleased = true, slowReleased = true, hoverReleased = true;
    bool sonicBoomPending, hoverReadySent, up, down, racing;
    float hoverRotFactor = 0.5f, hoverEnergyFactor = 1f;
    Vector2 baseRotSpeed, rotVelocity;

    public SpeedCtrlType speedState { get; private set; }

    /// <summary>Speed mode that the plane is changing to: boost, slow flight or cruising. The camera follows it.</summary>
    public SpeedCtrlType Toward { get; private set; }

    /// <summary>Start time of that change, and its duration in seconds.</summary>
    public double EaseStart { get; private set; }

    public float EaseSeconds { get; private set; }

    public float EaseShare => Math.Clamp((float)(Clock.Time - EaseStart) / EaseSeconds, 0f, 1f);

    /// <summary>Speed mode whose control is held, or none.</summary>
    public SpeedCtrlType Held => boostReleased && slowReleased && hoverReleased ? SpeedCtrlType.none : speedState;

    public float originSpeed => Pace.Of(cruise);
    public float maxSpeed => Pace.Of(top);
    public float minSpeed => Pace.Of(slowest);

    /// <summary>Current speed. Speed bonuses are not added to a hovering plane, because it would never stand still.</summary>
    public float playerSpeed => hoverReleased ? Pace.Of(current) : current * Pace.Factor;

    /// <summary>True while the plane boosts and flies no manoeuvre.</summary>
    public bool IsRacing => racing;

    /// <summary>Speed gained in a dive, or lost in a climb.</summary>
    public float currentGravitySpeed { get; private set; }

    /// <summary>Turn rate of the plane in degrees per second: x for yaw, y for pitch.</summary>
    public Vector2 realRotSpeed { get; private set; }

    public Callback<bool>? upSpeedStateChgCallback { get; set; }

    public Callback<bool>? dwonSpeedStateChgCallback { get; set; }

    public bool speedUp
    {
        get => up;
        private set
        {
            up = value;
            upSpeedStateChgCallback?.Invoke(value);
        }
    }

    public bool speedDown
    {
        get => down;
        private set
        {
            down = value;
            dwonSpeedStateChgCallback?.Invoke(value);
        }
    }

    Pace Pace => plane.Pace;

    public void Init()
    {
        rig = Get<PlayerPlaneCompentMgr>()!;
        plane = rig.planeProperty;
        TakeLimits();
        (current, realRotSpeed) = (cruise, baseRotSpeed);
        this.Listen(FightConst.SPEED_UP, OnSpeedUp);
        this.Listen(FightConst.SPEED_DOWN, OnSpeedDown);
        this.Listen(FightConst.HOVER, OnHoverChanged);
    }

    /// <summary>Reads the plane's speeds again after a permanent change. The current speed grows in proportion.</summary>
    public void TakeSpeeds()
    {
        float growth = plane.BaseSpeed / cruise;
        (current, wanted, easeFrom) = (current * growth, wanted * growth, easeFrom * growth);
        realRotSpeed += new Vector2(plane.RotateSpeed) - baseRotSpeed;
        TakeLimits();
    }

    public void SetHoverParams(float turnFactor, float energyFactor) =>
        (hoverRotFactor, hoverEnergyFactor) = (turnFactor, energyFactor);

    void TakeLimits()
    {
        (cruise, top, slowest) = (plane.BaseSpeed, plane.BaseTopSpeed, plane.BaseMinSpeed);
        acceleration = plane.Acceleration * cruise * 0.5f;
        baseRotSpeed = new Vector2(plane.RotateSpeed);
    }

    void OnSpeedUp(bool on)
    {
        if (!on)
        {
            sonicBoomPending = false;
            boostReleased = true;
            speedDown = false;
            if (slowReleased)
                BackToCruise();
            return;
        }
        sonicBoomPending |= current <= cruise + BoomMargin;
        boostReleased = false;
        speedState = SpeedCtrlType.up;
        speedUp = true;
        speedDown = false;
        Ease(top, SpeedCtrlType.up, current < cruise);
    }

    void OnSpeedDown(bool on)
    {
        sonicBoomPending = false;
        slowReleased = !on;
        if (!on)
        {
            speedDown = false;
            if (boostReleased)
                BackToCruise();
            return;
        }
        speedState = SpeedCtrlType.down;
        speedUp = false;
        speedDown = true;
        Ease(slowest, SpeedCtrlType.down, current > cruise);
    }

    void OnHoverChanged(bool on)
    {
        hoverReadySent = sonicBoomPending = false;
        hoverReleased = !on;
        // ignore speed keys that are still held: they must not bring their speed back, nor keep the plane hovering
        boostReleased = slowReleased = true;
        speedUp = speedDown = false;
        if (on)
            speedState = SpeedCtrlType.hover;
        Ease(on ? 0f : cruise, SpeedCtrlType.none, current > cruise);
    }

    void BackToCruise()
    {
        speedUp = false;
        Ease(cruise, SpeedCtrlType.none, false);
    }

    /// <summary>Starts the change to a new speed. The way back to cruising speed is shortened when the plane comes from the other side of it.</summary>
    void Ease(float to, SpeedCtrlType toward, bool acrossCruise)
    {
        float way = acrossCruise
            ? MathF.Abs(current - cruise) * WayBackShare + MathF.Abs(to - cruise)
            : MathF.Abs(to - current);
        wanted = to;
        Toward = toward;
        easeFrom = current;
        EaseStart = Clock.Time;
        EaseSeconds = MathF.Max(way / acceleration, MathF.Max(Clock.SmoothDelta, 0.001f));
    }
}
