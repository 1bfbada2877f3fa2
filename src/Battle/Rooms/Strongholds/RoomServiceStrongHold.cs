/*
 * Builds the strongholds the room announces and passes its later orders on to them.
 * OnCreateStrongHold makes the building, enters it in holdDic and mounts its weapons, each filed
 * under its armoryId. The orders to fire, stop, arrive or crash then look up the stronghold by
 * holdId, and the weapon by armoryId. An order whose stronghold, weapon or target is gone has no
 * effect on play. Score and buff events touch the scoreboard and the planes instead.
 */
using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>Carries out the events of the room about strongholds.</summary>
public static class RoomServiceStrongHold
{
    /// <summary>User number of units that belong to the room instead of a player.</summary>
    public const int serverUserId = -1000;

    /// <summary>Place of hidden weapons, below their stronghold.</summary>
    static readonly Vector3 hidden = new(0f, -25f, 0f);

    sealed class Known : Dictionary<int, StrongholdPvp>;

    public static Dictionary<int, StrongholdPvp> holdDic => Session.Get<Known>();

    /// <summary>
    /// An entry can outlast its object, so a destroyed stronghold counts as not found. Callers must
    /// expect null.
    /// </summary>
    public static StrongholdPvp? Find(int id) => holdDic.TryGetValue(id, out StrongholdPvp? hold) && hold.Exists() ? hold : null;

    public static void ClearStrongholds() => holdDic.Clear();

    public static void OnCreateStrongHold(CreateStrongHold news)
    {
        // Checked first, so an unknown type leaves a standing stronghold with the same id
        // untouched.
        if (news.holdType is not (HoldWords.Fort or HoldWords.Depot or HoldWords.Radar))
            return;
        // A repeated holdId replaces the earlier stronghold. Its death is broadcast while its
        // object is still there.
        if (Find(news.holdId) is { } before)
        {
            before.BroadcastUnitDeath();
            before.Object.Destroy();
        }
        // Only a fort has visible places for weapons. Depot and radar share the other template,
        // and their weapons are hidden.
        bool fort = news.holdType == HoldWords.Fort;
        // not announced to players who join later, because the stronghold is already in place
        if (news.moveTime > 0)
            Tip.Show(fort ? 5f : 3.5f, "pvp/hold/" + news.holdType);
        if (CreateStronghold(news, fort) is not { } hold)
            return;
        int launchers = 0, guns = 0;
        foreach (HoldWeapon weapon in news.weapons)
        {
            bool launcher = weapon.weaponType == HoldWords.Launcher;
            if (!launcher && weapon.weaponType != HoldWords.Gun)
                continue;
            // Launchers and guns are counted separately from 1, to match the node names. Launcher,
            // gun, launcher gives Launchers/1, Guns/1, Launchers/2; a seventh launcher shares
            // place 6.
            int place = Math.Min(launcher ? ++launchers : ++guns, StrongholdBodies.Places);
            SceneObject? seat = fort ? hold.Object.Find($"{(launcher ? StrongholdBodies.Launchers : StrongholdBodies.Guns)}/{place}") : null;
            if (launcher)
                CreateMissileLauncher(hold, weapon.armoryId, seat);
            else
                CreateGun(hold, weapon.armoryId, seat);
        }
    }

    static StrongholdPvp? CreateStronghold(CreateStrongHold news, bool fort)
    {
        // Lifts the place to the ground if it lies below: height 12 over ground at 40 becomes 40,
        // while 60 stays 60.
        Vector3 place = news.position with { Y = MathF.Max(news.position.Y, Ground.HeightAt(news.position.X, news.position.Z)) };
        SceneObject? site = Templates.Create(fort ? FightConst.PATH_STRONGHOLD_A : FightConst.PATH_STRONGHOLD_B, place, Quaternion.Identity);
        if (site?.Get<UnitWrap>() is not { } handle)
            return null;
        site.Name = news.holdId.ToString(CultureInfo.InvariantCulture);
        UnitsCreator.RegisterInCamp(site, Camps.Yellow, handle);
        handle.Init(UnitType.AIGround, UnitSpecificType.StrongholdPvp, Camps.Yellow, news.holdType, I18n.Translate("pvp/holdName/" + news.holdType),
            serverUserId, MisTgtType.air, PlaneType.Fighter);
        // Must follow Init, which is given the unit type; the cast throws if unitAction is of
        // another class.
        var hold = (StrongholdPvp)handle.unitAction;
        hold.unitProperty.Hp = news.hp;
        (hold.unitProperty.MaxHp, hold.unitProperty.MaxShield) = (news.maxHp, news.maxHp);
        hold.ArmorFresh();
        (hold.needDestoryBuilding, hold.gameInstanceId, hold.baseBuilding) = (!fort, news.holdId, site.Find(StrongholdBodies.Turning)?.Get<FollowTargetRot>());
        holdDic[news.holdId] = hold;
        // a stronghold cannot be hit while it is still on its way
        var bodies = new List<Collider>();
        // Collected before any weapon is mounted, so the list holds only the building's own
        // bodies.
        site.Collect(bodies);
        bodies.ForEach(static body => body.Enabled = false);
        handle.targetManager!.targetType = MisTgtType.cantLock;
        // Must come after the bodies are disabled and the lock is barred: with a moveTime of 0,
        // SetMovePath runs this callback at once, and the later steps would undo it.
        hold.SetMovePath(place, news.moveTime, () =>
        {
            // Done on arrival and before the new bodies are enabled, so that the search meets only
            // what stood here before.
            ClearRuins(place);
            bodies.ForEach(static body => body.Enabled = true);
            handle.targetManager.targetType = MisTgtType.air;
        });
        return hold;
    }

    /// <summary>Removes the walls of a destroyed fort at this place. They would shield the new one from missiles.</summary>
    static void ClearRuins(Vector3 place)
    {
        // MyDestroy puts a fort that keeps its walls on the terrain layer, which is why the search
        // looks there. The array has one slot, so at most one object is removed.
        const float Within = 1f;
        var found = new Collider[1];
        if (World.Current.Collision.Overlap(place, Within, 1 << FightConst.LAYER_TERRAIN, found) > 0)
            found[0].Object.Destroy();
    }

    /// <summary>
    /// The armoryId is the key that fire orders use. A second launcher with the same id would take
    /// over the entry, and the first would get no more orders.
    /// </summary>
    static void CreateMissileLauncher(StrongholdPvp hold, int armoryId, SceneObject? place) =>
        hold.missiles[armoryId] = Mount<StrongholdMissile>(FightConst.PATH_STRONGHOLD_MISSILE, hold, armoryId, place);

    static void CreateGun(StrongholdPvp hold, int armoryId, SceneObject? place) =>
        hold.guns[armoryId] = Mount<StrongholdGun>(FightConst.PATH_STRONGHOLD_GUN, hold, armoryId, place);

    /// <param name="place">null for a hidden weapon</param>
    static T Mount<T>(string template, StrongholdPvp hold, int armoryId, SceneObject? place) where T : StrongholdWeapon
    {
        // The weapon becomes a child of its place, or of the stronghold itself, and so travels
        // with it during the approach.
        SceneObject site = Templates.Create(template, place ?? hold.Object)!;
        site.LocalPosition = place is null ? hidden : Vector3.Zero;
        site.Name = armoryId.ToString(CultureInfo.InvariantCulture);
        T weapon = site.Get<T>()!;
        (weapon.aiGameId, weapon.armoryId, weapon.myStrongHold) = (hold.gameInstanceId, armoryId, hold);
        if (place is null)
            weapon.UnShowWeapon();
        return weapon;
    }

    /// <summary>
    /// Launcher and target must both be found, or the order is dropped whole. The lifetime arrives
    /// in milliseconds: 5000 becomes 5 seconds.
    /// </summary>
    public static void OnStrongFireMissile(StrongFireMissile order)
    {
        if (Find(order.holdId)?.missiles.GetValueOrDefault(order.armoryId) is { } launcher && NetView.Find(order.targetViewId) is { } target)
        {
            launcher.StartFire(order.missileId, target.Object, order.turnSpeed, new MisAttribute
            {
                id = WeaponAttrMgr.FreeMissile, misSize = 20f, lockDuration = 1f, lockRange = 2500f, speed = order.speed, acc = order.acc,
                survivalTime = order.lifeTimeMs * 0.001f, rotAnglePerSec = order.rotAnglePerSec, limitAngle = order.limitAngle,
            });
        }
    }

    /// <summary>
    /// Times are passed on in milliseconds, because StrongholdGun.StartFire converts them itself.
    /// </summary>
    public static void OnStrongFireCannon(StrongFireCannon order)
    {
        if (Find(order.holdId)?.guns.GetValueOrDefault(order.armoryId) is { } gun && NetView.Find(order.targetViewId) is { } target)
            gun.StartFire(order.intervalMs, order.durationMs, order.turnSpeed, target.Object, order.bulletSpeed, order.bulletLifeMs);
    }

    public static void OnStrongStopFireCannon(StrongStopFireCannon order) => Find(order.holdId)?.guns.GetValueOrDefault(order.armoryId)?.StopFire();

    /// <summary>
    /// Ends the approach early if the local clock lags behind the room. After arrival it does
    /// nothing, so the callback runs once per move.
    /// </summary>
    public static void OnAiReady(AiReady news) => Find(news.holdId)?.EndMoveByServer();

    /// <summary>
    /// The entry is removed even when Find returns null, which also clears one whose object is
    /// already gone.
    /// </summary>
    public static void OnSendCrashStrongHold(SendCrashStrongHold news)
    {
        Find(news.holdId)?.MyDestroy();
        holdDic.Remove(news.holdId);
    }

    /// <summary>
    /// Rows are updated before the broadcast, so listeners can read the new points. Users without a
    /// row are skipped. OnRoomState carries these points over when it rebuilds the rows.
    /// </summary>
    public static void OnStrongHoldScoreChg(StrongHoldScoreChg news)
    {
        foreach (HoldScore score in news.players)
        {
            if (RoomServiceRoomData.Instance.playerScoreDic.GetValueOrDefault(score.userId) is { } row)
                row.strongHoldScore = score.strongHoldScore;
        }
        Messenger.BroadcastEvent(Constant.StrongHoldScoreChg, news.blueHoldScore, news.redHoldScore);
    }

    public static void OnStrongHoldDoubleScore()
    {
        Tip.Show(3f, "pvp/doubleScore");
        Messenger.BroadcastEvent(Constant.StrongHoldDoubleScore, true);
    }

    /// <summary>Gives or takes a team buff. If the player has no plane, the loss is reported separately for the name plate.</summary>
    public static void OnTeamBuff(TeamBuff news)
    {
        // Text that is not a number leaves user at 0. The tip below can still appear, as it
        // depends only on the buff and the team.
        _ = int.TryParse(news.userId, CultureInfo.InvariantCulture, out int user);
        RoomServiceRoomData room = RoomServiceRoomData.Instance;
        // Only gaining level 1 is announced; higher levels and losses show no tip.
        if (news is { on: true, level: 1 })
        {
            string team = I18n.Translate(news.team == HoldWords.BlueTeam ? "pvp/blueTeam" : "pvp/redTeam");
            Tip.Show(3f, "pvp/teamBuff", team, TeamBuffDataMgr.Instance.GetName(news.buffId) ?? "");
        }
        // A user who has no plane on record is left out entirely. If a plane is on record but its
        // view is gone, only a loss is reported.
        if (!room.playerCurrentPlaneDic.TryGetValue(user, out int view))
            return;
        if (NetView.Find(view)?.Get<UnitWrap>()?.unitAction is { } unit)
            unit.TeamBuffState(news.buffId, news.on, news.level);
        else if (!news.on)
            Messenger.Tell(new TeamBuffsGone(user));
    }
}

/// <summary>Sent when a player who has no plane at the moment has lost the buffs of the team.</summary>
public readonly record struct TeamBuffsGone(int User);
