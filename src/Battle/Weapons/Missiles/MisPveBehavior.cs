namespace Saltwing.Battle;

/// <summary>A missile in a battle against the computer: drops off its rail, speeds up, flies ahead of its target and
/// gives up when it would have to turn too far.</summary>
public sealed class MisPveBehavior(MisBehaviorWrap wrap) : MisBehaviour(wrap)
{
    const float DropSeconds = 0.04f, DropSpeed = 100f;

    Vector3 lastTargetPos;

    public override void UpdateFlight(float dt)
    {
        if (!active)
            return;
        if (lifeLeft <= 0f)
        {
            Missed();
            StopMissile(true);
            return;
        }
        bool steers = elapsed >= armDelay;
        if (!steers && elapsed < DropSeconds)
            Self.Position -= Self.Up * (DropSpeed * MathF.Min(dt, DropSeconds - elapsed));
        elapsed += dt;
        if (elapsed > DropSeconds)
            nowSpeed = SpeedAt(elapsed - DropSeconds);
        if (Aim is { } aim)
        {
            Vector3 place = aim.Position;
            if (steers)
                Steer(place, dt);
            lastTargetPos = place;
        }
        Self.Position += Self.Forward * (nowSpeed * dt);
        lifeLeft -= dt;
        if (Aim is { } still)
            Warn(Vector3.DistanceSquared(still.Position, Self.Position));
    }

    protected override void TakeTarget(SceneObject? next)
    {
        base.TakeTarget(next);
        // the way of another target says nothing about this one
        lastTargetPos = Aim?.Position ?? Vector3.Zero;
    }

    protected override void HitUnit(Collider other, SceneObject root)
    {
        if (other.Object.Layer == FightConst.LAYER_25)
            return;
        if (root.Get<UnitWrap>() is not { unitAction: not null } unit)
        {
            Explode();
            StopMissile(true);
            return;
        }
        if (!BattleRules.Now.Counts(new(shooterUnit, unit.unitAction, DamageSource.Missile, wrap)))
            return;
        unit.Damage(shooterName, damage, DamageSource.Missile, isMyPlayerMis);
        bool player = unit.unitAction.unitType == UnitType.PlayerPlane;
        if (player)
            Messenger.BroadcastEvent(FightConst.CAM_SHAKE, CamShakeEffect.MisDmg);
        // a unit that died of the hit has an explosion of its own
        if (attribute.damageType == MisDamageType.Range || (!unit.IsDied && !player))
            Explode();
        else if (!unit.IsDied)
            ExplodeOnPlayer();
        StopMissile(true);
    }

    /// <summary>Rises from launch speed to the missile's own, ever more gently.</summary>
    float SpeedAt(float time)
    {
        float reached = launchSpeed + acc * speedUpTime;
        float top = reached <= maxSpeed ? maxSpeed : MathF.Min(reached, speedCap);
        if (acc <= 0f)
            return launchSpeed;
        float ramp = (top - launchSpeed) / acc;
        if (time > ramp)
            return top;
        float left = time / ramp - 1f;
        return launchSpeed + (top - launchSpeed) * (left * left * left + 1f);
    }

    void Steer(Vector3 aim, float dt)
    {
        Vector3 way = aim - Self.Position;
        Vector3 direction = Space.Normal(way + Lead(aim, way, dt));
        if (direction != Vector3.Zero)
            Self.Rotation = Space.RotateTowards(Self.Rotation, Space.Look(direction, Self.Up), turnRate * dt);
        float off = Space.Angle(Self.Forward, launchHeading);
        if (off >= limitAngle || Space.Angle(Self.Forward, way) > 2f * limitAngle)
            wrap.SetTargetNull();
    }

    /// <summary>How far the target will have come when the missile gets there; none when it cannot be caught.</summary>
    Vector3 Lead(Vector3 aim, Vector3 way, float dt)
    {
        Vector3 velocity = (aim - lastTargetPos) / dt;
        float speed = velocity.Length();
        float angle = Space.Angle(velocity, way) * Space.ToRadians;
        float across = MathF.Sin(angle) * speed;
        float root = nowSpeed * nowSpeed - across * across;
        float closing = MathF.Sqrt(MathF.Max(root, 0f)) - MathF.Cos(angle) * speed;
        if (root <= 0f || closing <= 0f || maxSpeed <= 0f)
            return Vector3.Zero;
        return velocity * (way.Length() / maxSpeed * nowSpeed / closing);
    }
}
