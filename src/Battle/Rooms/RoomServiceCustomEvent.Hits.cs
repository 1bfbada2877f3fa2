using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>Sent when the server has confirmed a missile hit by this player.</summary>
public readonly record struct OwnMissileHit;

/// <summary>Hits that the server has decided. Every machine ends the shot and applies the damage.</summary>
public static partial class RoomServiceCustomEvent
{
    const float HitSpread = 10f;

    public static void OnMissileHitResult(MissileHitResult result)
    {
        if (!result.hit)
            return;
        UnitBehaviour? target = UnitOf(result.targetViewId);
        End(Flying(result.missileViewId), target);
        Damage(target, result.attackerId, result.damage, DamageSource.Missile);
        Praise(result.attackerId);
    }

    public static void OnRangeMissileBombResult(RangeMissileBombResult result)
    {
        MisBehaviorWrap? missile = Flying(result.missileViewId);
        missile?.missileBase.StopMissile(true);
        if (result.inWater)
        {
            BurstMgr.Instance.M_WaterExplosion(result.bombPos);
            return;
        }
        BurstMgr.Instance.M_E_Range(result.bombPos);
        _ = int.TryParse(result.attackerId, CultureInfo.InvariantCulture, out int attacker);
        DamageAll(result.targetViewIds, result.damages, attacker, DamageSource.Missile);
        if (result.targetViewIds.Length > 0)
            Praise(attacker);
    }

    public static void OnChainMissileHitResult(ChainMissileHitResult result)
    {
        UnitBehaviour? target = UnitOf(result.targetViewId);
        MisBehaviorWrap? missile = Flying(result.missileViewId);
        (float speed, UnitBehaviour? shooter) = (missile?.missileBase.nowSpeed ?? 0f, missile?.missileBase.shooterUnit);
        if (result.hit || result.missileEnds)
            End(missile, result.hit ? target : null);
        if (result.hit)
        {
            Damage(target, result.attackerId, result.damage, DamageSource.Missile);
            Praise(result.attackerId);
        }
        shooter = shooter.Exists() ? shooter : UnitOf(Data.playerCurrentPlaneDic.GetValueOrDefault(result.attackerId));
        if (result.nextTargetViewId == 0 || shooter is null)
            return;
        var shot = new NetChainMisPro(result.chainData);
        SceneObject? next = UnitOf(result.nextTargetViewId)?.Object;
        MisBehaviorWrap jumped = ObjectPoolMgr.Instance.Pools[FightConst.POOL_MISSILE]
            .Spawn(result.hopPos, next is null ? Quaternion.Identity : Space.Look(next.Position - result.hopPos)).Get<MisBehaviorWrap>()!;
        (BattleRules.Now as RoomRules)?.Relaunch(() => jumped.CreateMissileBase(shooter, shot.misPro, next, speed > 0f ? speed : shot.misPro.speed));
        (jumped.missileBase as ChainMisPveBehavior)?.Continue(result.chainedCount, target?.Object);
        RoomMissiles.Add(result.missileViewId, jumped);
        (BattleRules.Now as RoomRules)?.MayHitAgain(result.missileViewId);
    }

    public static void OnCannonHitResult(CannonHitResult result) => Strike(result.targetViewId, result.attackerId, result.damage, isRocket: false);

    public static void OnRocketShellHitResult(RocketShellHitResult result) =>
        Strike(result.targetViewId, result.attackerId, result.damage, isRocket: true);

    /// <summary>Applies the hit of a round or a rocket. The machine that runs the shooter has already shown the explosion.</summary>
    static void Strike(int view, int attacker, float damage, bool isRocket)
    {
        if (UnitOf(view) is not { } target)
            return;
        UnitBehaviour? shooter = ShooterOf(attacker);
        // the crosshair confirms the player's hits
        if (!isRocket && shooter is not null)
            Messenger.Tell(new RoundHit(shooter, target));
        Damage(target, attacker, damage, isRocket ? DamageSource.Missile : DamageSource.Cannon);
        bool isShown = shooter is StrongholdPvp ? RoomData.Instance.IsLocalMaster() : shooter?.FlownHere ?? Data.IsLocalUser(attacker);
        if (isShown || target is StrongholdPvp || !target.Exists())
            return;
        bool own = target.unitType == UnitType.PlayerPlane;
        Vector3 at = target.Object.Position + HitSpread * World.Current.Chance.InSphere();
        if (own)
            Messenger.BroadcastEvent(FightConst.CAM_SHAKE, CamShakeEffect.CanDmg);
        if (isRocket)
        {
            BurstMgr.Instance.RocketShellBomb(at);
            Messenger.Tell(new Heard(own ? SoundKey.RocketHitPlayer : SoundKey.RocketHitUnit, at));
            return;
        }
        if (own)
            Messenger.BroadcastEvent(FightConst.PLAYER_CANNON_HIT);
        else
            BurstMgr.Instance.C_Explosion(at, target.Object.Rotation);
        Messenger.Tell(new Heard(own ? SoundKey.RoundHitPlayer : SoundKey.RoundHitUnit, at));
    }

    public static void OnInvisibleStateChg(InvisibleStateChg change)
    {
        if (NetView.Find(change.viewId) is not { } view || view.Get<UnitWrap>()?.unitAction is not { } unit)
            return;
        var state = (InvisibleState)change.state;
        // missiles lose a plane that becomes invisible, and follow one that becomes visible
        if (state == InvisibleState.invisible)
            Messenger.BroadcastEvent(Constant.MSG_InvisileMisLoseTarget, view.Object);
        unit.Invisible(state);
        Messenger.BroadcastEvent(FightConst.UNIT_INVISIBLE_CHANGED, view.Object, state == InvisibleState.invisible);
    }

    /// <summary>Finds a plane by the number of its view, or a stronghold by its own number.</summary>
    static UnitBehaviour? UnitOf(int number) =>
        NetView.Find(number)?.Get<UnitWrap>()?.unitAction ?? RoomServiceStrongHold.Find(number);

    /// <summary>Finds the current plane of a pilot, or a stronghold by its own number.</summary>
    static UnitBehaviour? ShooterOf(int attacker) => UnitOf(Data.playerCurrentPlaneDic.GetValueOrDefault(attacker, attacker));

    /// <summary>Finds a unit by its name. Planes are named after the number of their pilot, strongholds and drones after their own.</summary>
    internal static UnitBehaviour? UnitCalled(string name) =>
        int.TryParse(name, CultureInfo.InvariantCulture, out int number) ? ShooterOf(number) : null;

    static MisBehaviorWrap? Flying(int number) => RoomMissiles.Find(number) is { missileBase: { active: true, canHit: true } } missile ? missile : null;

    /// <summary>Ends a missile and shows its explosion.</summary>
    /// <param name="missile">null if it no longer flies on this machine, or was launched while the connection was interrupted</param>
    static void End(MisBehaviorWrap? missile, UnitBehaviour? target)
    {
        if (target is MyPlaneBehaviour own)
        {
            Messenger.BroadcastEvent(FightConst.CAM_SHAKE, CamShakeEffect.MisDmg);
            BurstMgr.Instance.M_E_Short(own.modelRoot);
            missile?.Object.Position = own.Object.Position;
        }
        else if (missile is not null)
        {
            // a stronghold is too large for an explosion at its middle
            missile.missileBase.ExplodeAt(target is StrongholdPvp ? missile.hitedPos ?? missile.Object.Position
                : target.Exists() ? target.Object.Position : missile.Object.Position);
        }
        else if (target is PlaneBehaviour)
        {
            BurstMgr.Instance.M_E_Long(target.Object.Position);
        }
        missile?.missileBase.StopMissile(true);
    }

    static void Praise(int attacker)
    {
        if (Data.IsLocalUser(attacker))
            Messenger.Tell(new OwnMissileHit());
    }

    static void DamageAll(int[] views, float[] damages, int attacker, DamageSource source)
    {
        for (int i = 0; i < Math.Min(views.Length, damages.Length); i++)
        {
            UnitBehaviour? unit = UnitOf(views[i]);
            Damage(unit, attacker, damages[i], source);
            if (unit?.unitType == UnitType.PlayerPlane)
                Messenger.BroadcastEvent(FightConst.CAM_SHAKE, CamShakeEffect.MisDmg);
        }
    }

    static void Damage(UnitBehaviour? unit, int attacker, float amount, DamageSource source)
    {
        if (unit.Exists())
            unit.Damage(attacker.ToString(CultureInfo.InvariantCulture), amount, source, Data.IsLocalUser(attacker));
    }
}
