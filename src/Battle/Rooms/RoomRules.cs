/*
 * Turns what happens on this machine into reports to the room, and leaves the outcome to the
 * results that RoomServiceCustomEvent receives. Launched gives a missile a number and enters it in
 * RoomMissiles; Touch, Lost and Bursts then report it under that number, and stay silent about
 * number 0. FlownHere decides which machine speaks, so that shooter and victim each report their
 * own view of a hit. The set of told numbers keeps a long touch from being reported repeatedly,
 * and Relaunch keeps launches that the room ordered from being sent back to it.
 */
using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>Rules of a battle between players, which the server decides. Each machine reports what only it can know, and carries out what the server
/// says.</summary>
public sealed class RoomRules : BattleRules
{
    /// <summary>
    /// Numbers of missiles whose hit or loss has been reported from here. Both share one entry, so
    /// a missile reported as lost is not reported as a hit afterwards, unless Launched or
    /// MayHitAgain removes its number.
    /// </summary>
    readonly HashSet<int> told = [];
    /// <summary>
    /// True only while Relaunch runs its action. Launched then returns at once, so the missile gets
    /// no new number here and no report.
    /// </summary>
    bool relaunching;

    public override bool AmongPeople => true;

    /// <summary>
    /// Reports sent before the room has first told its time carry −1.
    /// </summary>
    static double Time => RoomCustomEvent.GetServerTime();

    /// <summary>The full amount, because the server has already subtracted the plane's damage reduction.</summary>
    public override float Taken(PlaneAttribute plane, float amount, DamageSource source) => amount;

    /// <summary>
    /// False whatever Hp is left: a plane goes down in OnPlaneExplode when the room says so, or in
    /// Crash on the machine that flies it.
    /// </summary>
    public override bool Falls(UnitBehaviour unit) => false;

    /// <summary>
    /// Sorts a strike by its weapon: none means a crash, a missile goes to Touch, and the rest is a
    /// round or a rocket, reported only if its shooter is known. The result is false in each case,
    /// because the damage comes back from the room and is applied there.
    /// </summary>
    public override bool Counts(in Strike strike)
    {
        if (strike.Weapon is null)
            Crash(strike);
        else if (strike.Weapon is MisBehaviorWrap missile)
            Touch(missile, strike.Victim);
        else if (strike.Shooter is { } shooter)
            Hit(strike, shooter);
        return false;
    }

    public override void Fired(UnitBehaviour plane) => plane.Get<ArmsReport>()?.CannonFireContinues();

    public override bool Hides(UnitBehaviour plane, bool on)
    {
        // Only asks the room. The plane changes in OnInvisibleStateChg, when the room announces
        // the new state.
        if (plane.Get<NetView>() is { } view)
            RoomCustomEvent.SendCustomEvent(new InvisibleStateOpe { userId = GetPlaneUserID(plane), viewId = view.ViewId, on = on });
        return false;
    }

    public override bool Drops(UnitBehaviour plane, string drone, Vector3 place)
    {
        if (RoomCustomEvent.Client is { } client)
        {
            // The drone is not created here but in OnCreateSpecialUAVResult. Planes, drones and
            // missiles all draw numbers from NewView, so IsKnown looks among views and missiles
            // alike.
            client.Raise(new CreateSpecialUAVSend
            {
                userId = GetPlaneUserID(plane), configId = drone, viewId = client.NewView(IsKnown), position = place, serverTime = Time,
            });
        }
        return false;
    }

    /// <summary>Whether a plane or a missile has this number.</summary>
    public static bool IsKnown(int view) => NetView.Find(view) is not null || RoomMissiles.Find(view) is not null;

    /// <summary>Reports the place of an explosion. Only the shooter's machine does so, also after a hit, because the target may have evaded it.</summary>
    public override bool Bursts(Component burst, bool inWater)
    {
        // Without a number, the room could not tell which missile or drone has burst.
        if (burst is MisBehaviorWrap { missileId: not 0 } missile && missile.missileBase.shooterUnit.FlownHere)
            ReportRangeBomb(missile, inWater);
        else if (burst is SpecialUAVInterceptAction { FlownHere: true } drone && drone.Get<NetView>() is { ViewId: not 0 } view)
            ReportDrone(drone, view, inWater);
        return false;
    }

    static void ReportRangeBomb(MisBehaviorWrap missile, bool inWater) => RoomCustomEvent.SendCustomEvent(new RangeMissileBomb
    {
        inWater = inWater, fireId = GetPlaneUserID(missile.missileBase.shooterUnit), missileViewId = missile.missileId, fromShooter = true,
        bombPos = missile.Object.Position, serverTime = Time,
    });

    public override void Launched(Component launched)
    {
        // Expects a MisBehaviorWrap; the cast throws for another component.
        var missile = (MisBehaviorWrap)launched;
        UnitBehaviour shooter = missile.missileBase.shooterUnit;
        // The number comes from the client and the report names the shooter's view, so without
        // either of them the missile flies unreported.
        if (relaunching || !shooter.FlownHere || shooter.Get<NetView>() is not { ViewId: var view } || RoomCustomEvent.Client is not { } client)
            return;
        int number = client.NewView(IsKnown);
        RoomMissiles.Add(number, missile);
        // An earlier missile may have been reported under this number; if it stayed in the set,
        // the hit of the new one would be swallowed.
        told.Remove(number);
        MisAttribute kind = missile.missileBase.attribute;
        SceneObject? target = missile.target;
        // −1 stands for no target, or for one without a view. The payload carries the target's
        // name besides, empty if there is none.
        int targetView = target?.Get<NetView>()?.ViewId ?? -1;
        (Vector3 at, Quaternion heading) = (missile.Object.Position, missile.Object.Rotation);
        // Chain missiles need their own payload, NetChainMisPro, which is also the form that
        // OnChainMissileHitResult reads when the missile jumps on.
        if (kind is ChainiMisAttribute chain)
        {
            string text = new NetChainMisPro
            {
                misPro = chain, target = target?.Name ?? "", firer = shooter.Object.Name, viewID = number, camp = shooter.camp,
            }.ToString();
            client.Raise(new ChainMissileRemote
            {
                viewId = view, missileViewId = number, targetViewId = targetView, attributeId = kind.id, payload = text, muzzleRotation = heading,
                muzzlePosition = at, serverTime = Time, launchSpeed = missile.missileBase.nowSpeed,
            });
            return;
        }
        string payload = new NetMisPro
        {
            misPro = kind, target = target?.Name ?? "", firer = shooter.Object.Name, viewID = number, camp = shooter.camp,
        }.ToString();
        client.Raise(kind is MultiMisAttribute
            ? new MulMissileRemote
            {
                viewId = view, missileViewId = number, targetViewId = targetView, attributeId = kind.id, payload = payload, muzzleRotation = heading,
                muzzlePosition = at, serverTime = Time, launchSpeed = missile.missileBase.nowSpeed,
            }
            : new MissileRemote
            {
                viewId = view, missileViewId = number, targetViewId = targetView, payload = payload, muzzleRotation = heading, muzzlePosition = at,
                serverTime = Time, launchSpeed = missile.missileBase.nowSpeed,
            });
    }

    /// <summary>Reports a missile that has lost its target. The machine of the chased pilot does so, because it knows best.</summary>
    public override void Lost(Component lost)
    {
        // The shooter is flown elsewhere, so Report sends a single message, with fromShooter
        // false.
        if (lost is MisBehaviorWrap { missileId: not 0 } missile && !missile.missileBase.shooterUnit.FlownHere
            && missile.target?.Get<UnitWrap>()?.unitAction is { FlownHere: true } chased)
            Report(missile, chased, hit: false);
    }

    /// <summary>Reports a crash. Each machine does so only for the planes that it flies.</summary>
    static void Crash(in Strike strike)
    {
        UnitBehaviour victim = strike.Victim;
        // A plane without Hp or number is already going down, so further contacts are not
        // reported.
        if (!victim.FlownHere || victim.unitProperty.Hp <= 0f || victim.Get<NetView>() is not { ViewId: not 0 } view)
            return;
        // When two units with views collide, the room decides for both: hostile ones are reported
        // and neither is destroyed here, while units of the same side pass without a message.
        if (strike.Source == DamageSource.Crash && strike.Shooter?.Get<NetView>() is { } other)
        {
            if (Utils.IsHostile(victim.Object.Tag, strike.Shooter.Object.Tag))
                RoomCustomEvent.SendCustomEvent(new PlaneCrashPlane { viewId = view.ViewId, otherViewId = other.ViewId });
            return;
        }
        // Nobody else is involved, so the plane goes down at once, without waiting for the room.
        // LastDamage is set first, so that it holds the cause while MyDestroy runs.
        RoomCustomEvent.SendPlaneCrash(view.ViewId);
        victim.LastDamage = strike.Source;
        victim.MyDestroy();
    }

    static void ReportDrone(SpecialUAVInterceptAction drone, NetView view, bool inWater)
    {
        RoomCustomEvent.SendCustomEvent(new SpecialUAVTrackHit
        {
            inWater = inWater, userId = UnitsCreator.LocalUser, uavViewId = view.ViewId, position = drone.Object.Position, serverTime = Time, targetViewId = -1,
        });
        // Bursts ignores a view with number 0, so this drone is reported once. It must be cleared
        // after the message has been filled.
        view.ViewId = 0;
    }

    void Touch(MisBehaviorWrap missile, UnitBehaviour victim)
    {
        UnitBehaviour shooter = missile.missileBase.shooterUnit;
        // Keeps the place of the first touch, even if the missile moves on through the target.
        // Explosions on strongholds are shown there.
        missile.hitedPos ??= missile.Object.Position;
        // A stronghold's missile is reported by the victim's machine alone. A pilot's missile is
        // reported by the shooter's machine, and by the victim's too unless the victim is a
        // stronghold: if A hits B, A sends fromShooter true and B sends false.
        bool speaks = shooter is StrongholdPvp ? victim.FlownHere : shooter.FlownHere || victim.FlownHere && victim is not StrongholdPvp;
        if (speaks && missile.missileId != 0)
            Report(missile, victim, hit: true);
    }

    /// <summary>Reports a missile once, however long it touches the target.</summary>
    void Report(MisBehaviorWrap missile, UnitBehaviour victim, bool hit)
    {
        int number = missile.missileId;
        // Add returns false if the number is already in the set, which ends every later touch
        // here.
        if (!told.Add(number))
            return;
        // A stronghold's missile never counts as own, even where the stronghold is run, so it is
        // reported only with fromShooter false.
        bool own = missile.missileBase.shooterUnit is { FlownHere: true } and not StrongholdPvp;
        if (own)
            Report(missile, victim, hit, fromShooter: true);
        // a machine that flies both planes reports for both
        if (!own || victim.FlownHere)
            Report(missile, victim, hit, fromShooter: false);
    }

    static void Report(MisBehaviorWrap missile, UnitBehaviour victim, bool hit, bool fromShooter)
    {
        int number = missile.missileId, fire = GetPlaneUserID(missile.missileBase.shooterUnit), armory = missile.armoryId;
        // Touch fills hitedPos before it reports, so the middle of a stronghold serves as the
        // place only for reports that come from Lost.
        int target = NumberOf(victim), kind = KindOf(victim);
        // a stronghold is too large for an explosion at its middle
        Vector3 place = victim is StrongholdPvp ? missile.hitedPos ?? victim.Object.Position : victim.Object.Position;
        RoomCustomEvent.SendCustomEvent(missile.missileBase.attribute.damageType switch
        {
            MisDamageType.Range =>
                new RangeMissileHit
                {
                    hit = hit, fireId = fire, armoryId = armory, missileViewId = number, fromShooter = fromShooter, targetId = target, targetKind = kind,
                    targetPos = place, serverTime = Time,
                },
            MisDamageType.Chain =>
                new ChainMissileHit
                {
                    hit = hit, fireId = fire, armoryId = armory, missileViewId = number, fromShooter = fromShooter, targetId = target, targetKind = kind,
                    targetPos = place, serverTime = Time, missileForward = missile.Object.Forward, missilePos = missile.Object.Position,
                    chainedCount = (missile.missileBase as ChainMisPveBehavior)?.chainedCount ?? 0,
                },
            _ => new MissileHit
            {
                hit = hit, fireId = fire, armoryId = armory, missileViewId = number, fromShooter = fromShooter, targetId = target, targetKind = kind,
                targetPos = place, serverTime = Time,
            },
        });
    }

    /// <summary>Launches a missile that the room launches on every machine, without reporting it.</summary>
    public void Relaunch(Action launch)
    {
        // The launch must happen before the action returns; one that is put off until later would
        // be numbered and reported as a new missile.
        relaunching = true;
        launch();
        relaunching = false;
    }

    /// <summary>Allows another report for a chain missile, which keeps its number when it jumps on.</summary>
    public void MayHitAgain(int missile) => told.Remove(missile);

    static void Hit(in Strike strike, UnitBehaviour shooter)
    {
        // Each strike is sent, without a check for repeats. Guided missiles have gone to Touch, so
        // a source of Missile means a rocket here.
        Vector3 place = strike.Victim.Object.Position;
        int target = NumberOf(strike.Victim), kind = KindOf(strike.Victim), fire = GetPlaneUserID(shooter);
        RoomCustomEvent.SendCustomEvent(strike.Source == DamageSource.Missile
            ? new RocketShellHit { targetId = target, targetPos = place, fireId = fire, serverTime = Time, targetKind = kind }
            : new CannonHit
            {
                targetId = target, targetPos = place, fireId = fire, armoryId = (strike.Weapon as StraightShot)?.armoryId ?? 0,
                special = strike.Weapon is BulletBehaviour { IsSpecial: true }, serverTime = Time, targetKind = kind,
            });
    }

    /// <summary>
    /// The room needs the kind beside the number, because a stronghold without a view is named by
    /// its own number and a plane by that of its view.
    /// </summary>
    static int KindOf(UnitBehaviour unit) => unit.specificType switch
    {
        UnitSpecificType.StrongholdPvp => TargetKind.Hold,
        UnitSpecificType.SpecialUAVIntercept => TargetKind.Drone,
        _ => TargetKind.Plane,
    };

    /// <summary>
    /// A view takes precedence over a unit's own number, in the same order as UnitOf searches. −1
    /// means that the unit has neither.
    /// </summary>
    static int NumberOf(UnitBehaviour unit) => unit.Get<NetView>()?.ViewId ?? (unit as ServerThirdPartyItf)?.GetGameId() ?? -1;

    /// <summary>
    /// For a stronghold this is its own number, otherwise the pilot entered for the view in
    /// OnCreatePlane, robots included. A unit without a view, or with an unknown one, gives 0.
    /// </summary>
    static int GetPlaneUserID(UnitBehaviour unit) =>
        unit is StrongholdPvp hold ? hold.GetGameId() : RoomServiceRoomData.Instance.planeOwenerDic.GetValueOrDefault(unit.Get<NetView>()?.ViewId ?? 0);
}

/// <summary>A unit that the room itself runs, under a number of its own.</summary>
public interface ServerThirdPartyItf
{
    int GetGameId();
}
