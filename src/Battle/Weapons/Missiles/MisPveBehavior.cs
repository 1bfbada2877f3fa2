namespace Saltwing.Battle;

/// <summary>The flight of an ordinary missile. It drops off its rail, accelerates, flies ahead of its target, and loses the target when it would have
/// to turn too far.</summary>
public class MisPveBehavior(MisBehaviorWrap wrap) : MisBehaviour(wrap)
{
    public static readonly MissileKind Kind = new(static wrap => new MisPveBehavior(wrap), MisDamageType.Normal, MisDamageType.AntiInvisible);

    const float DropSeconds = 0.04f, DropSpeed = 100f;

    LeadCourse course;

    public override void UpdateFlight(float dt)
    {
        if (!active)
            return;
        if (lifeLeft <= 0f)
        {
            Missed();
            StopFlight(MissileEnd.Life);
            return;
        }
        bool steers = elapsed >= armDelay;
        if (!steers && elapsed < DropSeconds)
            Self.Position -= Self.Up * (DropSpeed * MathF.Min(dt, DropSeconds - elapsed));
        elapsed += dt;
        if (elapsed > DropSeconds)
            nowSpeed = Thrust.SpeedAt(elapsed - DropSeconds, launchSpeed, maxSpeed, acc, speedCap);
        if (course.Aim is { } aim)
        {
            Vector3 way = course.Way(Self.Position, nowSpeed, maxSpeed, dt);
            if (steers)
                Steer(aim.Position, way, dt);
        }
        Self.Position += Self.Forward * (nowSpeed * dt);
        lifeLeft -= dt;
        if (course.Aim is { } still)
            Warn(Vector3.DistanceSquared(still.Position, Self.Position));
    }

    protected override void TakeTarget(SceneObject? next)
    {
        base.TakeTarget(next);
        course.Begin(next);
    }

    protected override void HitUnit(Collider other, SceneObject root)
    {
        // the shield of a boss and the places that wait for a plane are hostile, too, but missiles pass through them
        if (other.Object.Layer == FightConst.LAYER_25 || root.Get<UnitWrap>() is not { unitAction: not null } unit)
            return;
        if (!BattleRules.Now.Counts(new(shooterUnit, unit.unitAction, DamageSource.Missile, wrap)))
            return;
        unit.Damage(shooterName, damage, DamageSource.Missile, isMyPlayerMis);
        bool player = unit.unitAction.unitType == UnitType.PlayerPlane;
        if (player)
            Messenger.BroadcastEvent(FightConst.CAM_SHAKE, CamShakeEffect.MisDmg);
        // most units that are destroyed by the hit have an explosion of their own
        if (attribute.damageType == MisDamageType.Range || (!player && (!unit.IsDied || !unit.unitAction.Explodes)))
            Explode();
        else if (!unit.IsDied)
            ExplodeOnPlayer();
        StopFlight(MissileEnd.Unit, unit);
    }

    void Steer(Vector3 aim, Vector3 way, float dt)
    {
        Vector3 direction = Space.Normal(way);
        if (direction != Vector3.Zero)
            Self.Rotation = Space.RotateTowards(Self.Rotation, Space.Look(direction, Self.Up), turnRate * dt);
        Vector3 heading = Self.Forward;
        if (Space.Angle(heading, launchHeading) >= limitAngle || Space.Angle(heading, aim - Self.Position) > 2f * limitAngle)
            wrap.SetTargetNull();
    }
}
