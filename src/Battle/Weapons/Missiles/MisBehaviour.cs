namespace Saltwing.Battle;

/// <summary>Base of the flights of missiles, from the rail to the hit. Derived classes steer and hit in their own way.</summary>
public abstract partial class MisBehaviour(MisBehaviorWrap wrap)
{
    /// <summary>Seconds without steering after the launch, so that a missile does not turn into the wing that it came from.</summary>
    const float SteerDelay = 0.05f;

    static readonly Vector3 colliderSize = new(3f, 3f, 10f);

    protected readonly MisBehaviorWrap wrap = wrap;
    protected SceneObject? shooter, ingoreTrans;
    protected string shooterName = "", shooterTag = "";
    protected Vector3 launchHeading;
    protected float damage, maxSpeed, acc, launchSpeed, speedCap, lifeLeft, limitAngle, turnRate, elapsed, armDelay;
    protected bool isMyPlayerMis;
    bool exploded;
    IMissileTarget? hunted;

    public SceneObject? target { get; protected set; }
    public MisAttribute attribute { get; private set; } = null!;
    public Camps camp { get; private set; }
    public float nowSpeed { get; protected set; }
    public bool active { get; private set; }

    /// <summary>True until the missile has hit something.</summary>
    public bool canHit { get; protected set; }

    public UnitBehaviour shooterUnit { get; private set; } = null!;

    protected SceneObject Self => wrap.Object;

    public abstract void UpdateFlight(float dt);

    protected abstract void HitUnit(Collider other, SceneObject unit);

    public virtual void InitMissile(UnitBehaviour from, MisAttribute attr, SceneObject? target, float launchSpeed)
    {
        (shooterUnit, shooter, attribute, camp, isMyPlayerMis) = (from, from.Object, attr, from.camp, from.unitType == UnitType.PlayerPlane);
        (shooterName, shooterTag) = (shooter.Name, shooter.Tag);
        this.launchSpeed = nowSpeed = launchSpeed;
        damage = attr.GetDamage();
        (maxSpeed, acc, lifeLeft) = (attr.speed, attr.acc, attr.survivalTime);
        speedCap = WeaponComArgsMgr.Instance.GetSpeedCap();
        UnitWrap? victim = target?.Get<UnitWrap>();
        bool sees = attr.targetType == MisTgtType.invisible
            && victim?.targetManager is { targetType: MisTgtType.invisible or MisTgtType.invisibleBeAnti };
        limitAngle = attr.limitAngle * (1f + attr.limitAngleAddPer + (sees ? attr.antiInvisibleLimitAnglePer : 0f));
        float evasion = victim?.unitAction.unitProperty.MissileTurnReduce ?? 0f;
        float agility = 1f + attr.rotAnglePerSecAddPer + (sees ? attr.antiInvisibleRotAnglePerSecPer : 0f);
        turnRate = attr.rotAnglePerSec * MathF.Max(agility - evasion, 0f);
        TakeTarget(target);
        Messenger.Tell(new Heard(isMyPlayerMis ? MissileKinds.Of(attr.damageType).LaunchSound : SoundKey.MissileLaunch, On: Self));
        wrap.boxCollider.Size = colliderSize;
        launchHeading = Self.Forward;
        armDelay = isMyPlayerMis || from.unitType == UnitType.RemotePlayerPlane ? SteerDelay : 0f;
        ResetMissileState();
    }

    void ResetMissileState()
    {
        elapsed = 0f;
        ingoreTrans = null;
        exploded = false;
        canHit = active = true;
    }

    /// <param name="shakenOff">true if the missile is too close to follow its target; it then also passes a plane that is still in its way</param>
    public void LoseTarget(bool shakenOff)
    {
        Missed();
        if (shakenOff)
            ingoreTrans = target;
        TakeTarget(null);
    }

    public void ChaseDecoy(SceneObject flare)
    {
        TakeTarget(flare);
        Self.Rotation = Space.Look(flare.Position - Self.Position);
        launchHeading = Self.Forward;
    }

    /// <summary>Called at the end of a flight, while the missile still exists, for effects of a kind of missile besides the hit.</summary>
    /// <param name="unit">the unit that was hit, if there is one</param>
    protected virtual void Ended(MissileEnd cause, UnitWrap? unit) { }

    protected void StopFlight(MissileEnd cause, UnitWrap? unit = null)
    {
        canHit = false;
        Ended(cause, unit);
        StopMissile(true);
    }

    public void StopMissile(bool detachTrail)
    {
        canHit = false;
        if (!active)
            return;
        active = false;
        wrap.MissileVisible(false);
        wrap.EndMoveForward(detachTrail);
    }

    public void Explode()
    {
        if (exploded)
            return;
        exploded = true;
        MissileKinds.Of(attribute.damageType).Burst(BurstMgr.Instance, Self.Position);
    }

    /// <summary>Explodes at the given place.</summary>
    public void ExplodeAt(Vector3 place)
    {
        Self.Position = place;
        Explode();
    }

    /// <summary>Shows the explosion on the player's plane and moves it along with the plane.</summary>
    public void ExplodeOnPlayer()
    {
        if (FightUnitsInfo.Instance.Player?.FindDeep(PlayerRig.RealModel) is { } model)
            ExplodeOn(model);
        else
            Explode();
    }

    void ExplodeOn(SceneObject thing)
    {
        if (exploded)
            return;
        exploded = true;
        BurstMgr.Instance.M_E_Short(thing);
    }

    /// <summary>Warns the target of the missile.</summary>
    protected void Warn(float squaredDistance)
    {
        if (target == FightUnitsInfo.Instance.Player)
        {
            Messenger.BroadcastEvent(FightConst.MISSILE_INCOMING, new MisIncomingWarning(squaredDistance));
            return;
        }
        hunted?.OnMissileNear(wrap, squaredDistance);
    }

    protected virtual void TakeTarget(SceneObject? next)
    {
        target = next;
        hunted = next?.Get<IMissileTarget>();
    }
}

/// <summary>A component that is told about missiles that chase its unit.</summary>
public interface IMissileTarget
{
    void OnMissileNear(MisBehaviorWrap missile, float squaredDistance);
}
