namespace Saltwing.Battle;

/// <summary>Sent when a torpedo has been launched and its wake can begin.</summary>
public readonly record struct TorpedoLaunched(TorpedoManager Torpedo);

/// <summary>Sent when a torpedo has lost its target, and when its run has ended.</summary>
public readonly record struct TorpedoLost(TorpedoManager Torpedo, bool Ended);

/// <summary>A pooled torpedo. It accelerates, runs ahead of its target, and explodes on the target, on land, on missiles and on flares. Ships end its
/// run; other units are damaged, but do not stop it.</summary>
public sealed partial class TorpedoManager : Component
{
    const float LeastLife = 7f, DiveSeconds = 0.04f, DiveSpeed = 100f, SteerDelay = 0.05f;

    /// <summary>Largest angle to the target, as a multiple of the angle that the torpedo may turn.</summary>
    const float LooseView = 1.25f;

    TorpedoProperty property = null!;
    UnitBehaviour shooter = null!;
    LeadCourse course;
    Vector3 initMissileForward;
    string damagerTag = "", damageName = "";
    float startSpeed, nowSpeed, flyTime, liveTimeTemp, traceAbility, beginRotateTime;
    bool move, isExploded;

    public Collider boxCollider { get; init; } = null!;
    public SceneObject torpedoModel { get; init; } = null!;
    public SceneObject? target { get; private set; }
    public Camps camp { get; private set; }

    bool OfPlayer => shooter.unitType == UnitType.PlayerPlane;

    /// <param name="target">null runs straight ahead</param>
    public void CreateTorpedoBase(UnitBehaviour shooter, TorpedoProperty property, SceneObject? target, float launchSpeed)
    {
        (this.shooter, this.property, camp) = (shooter, property, shooter.camp);
        (damageName, damagerTag) = (shooter.Object.Name, shooter.Object.Tag);
        (startSpeed, nowSpeed, flyTime) = (launchSpeed, launchSpeed, 0f);
        liveTimeTemp = MathF.Max(LeastLife, property.survivalTime);
        float evasion = target?.Get<UnitWrap>()?.unitAction?.unitProperty.MissileTurnReduce ?? 0f;
        traceAbility = property.rotAnglePerSec * MathF.Max(1f - evasion, 0f);
        beginRotateTime = OfPlayer ? SteerDelay : 0f;
        initMissileForward = Object.Forward;
        TakeTarget(target);
        isExploded = false;
        observeMissileCollider = null;
        move = boxCollider.Enabled = torpedoModel.Active = true;
        Messenger.Tell(new Heard(SoundKey.TorpedoLaunch, On: Object));
        Messenger.Tell(new TorpedoLaunched(this));
    }

    /// <summary>Makes the torpedo run straight on until its time is over.</summary>
    public void SetTargetNull()
    {
        TakeTarget(null);
        Messenger.Tell(new TorpedoLost(this, false));
    }

    public void StopMissile()
    {
        if (!move)
            return;
        move = boxCollider.Enabled = torpedoModel.Active = false;
        Messenger.Tell(new TorpedoLost(this, true));
        ObjectPool.Return(Object);
    }

    protected override void OnAim()
    {
        if (move && !TimeEx.IsPaused && Clock.Delta > 0f)
            UpdateFlight(Clock.Delta);
    }

    void UpdateFlight(float dt)
    {
        if (liveTimeTemp <= 0f)
        {
            StopMissile();
            return;
        }
        bool steers = flyTime >= beginRotateTime;
        if (!steers && flyTime < DiveSeconds)
            Object.Position -= Object.Up * (DiveSpeed * MathF.Min(dt, DiveSeconds - flyTime));
        flyTime += dt;
        if (flyTime > DiveSeconds)
            nowSpeed = Thrust.SpeedAt(flyTime - DiveSeconds, startSpeed, property.speed, property.acc, WeaponComArgsMgr.Instance.GetSpeedCap());
        if (course.Aim is { } aim)
        {
            Vector3 way = course.Way(Object.Position, nowSpeed, property.speed, dt);
            if (steers)
                Steer(aim.Position, way, dt);
        }
        Object.Position += Object.Forward * (nowSpeed * dt);
        liveTimeTemp -= dt;
        if (course.Aim is { } still && target == FightUnitsInfo.Instance.Player)
            Messenger.BroadcastEvent(FightConst.MISSILE_INCOMING, new MisIncomingWarning(Vector3.DistanceSquared(still.Position, Object.Position)));
    }

    void Steer(Vector3 aim, Vector3 way, float dt)
    {
        Vector3 direction = Space.Normal(way);
        if (direction != Vector3.Zero)
            Object.Rotation = Space.RotateTowards(Object.Rotation, Space.Look(direction, Object.Up), traceAbility * dt);
        if (Space.Angle(Object.Forward, initMissileForward) >= property.limitAngle
            || Space.Angle(Object.Forward, aim - Object.Position) > LooseView * property.limitAngle)
            SetTargetNull();
    }

    void TakeTarget(SceneObject? next)
    {
        target = next;
        course.Begin(next);
    }
}
