/*
 * Carries out the room's messages about planes and keeps two tables that must agree:
 * planeOwenerDic leads from a view's number to its pilot, playerCurrentPlaneDic from a pilot to
 * the view of the current plane. The room first asks for a free number through OnReqPlaneViewId;
 * OnCreatePlane then builds the planes, numbers them and fills both tables. The other handlers
 * look up planes and pilots by these numbers, and OnReconnectSwitchPlane enters a changed number
 * in both. Hits and kills elsewhere in the class depend on the same tables.
 */
using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>Sent when a plane has been shot down or has crashed.</summary>
/// <param name="KillVoice">1 for the first kill of the battle, 2 if blue needs one more to win, 3 if red does</param>
/// <param name="TeamVoice">1 if blue has taken the lead, 2 if red has</param>
public readonly record struct PlaneShotDown(PlayerConfigure? Killer, PlayerConfigure? Victim, int KillVoice, int TeamVoice, TimeSpan Return);

/// <summary>Sent when a player has got a plane, either the first one or a new one.</summary>
public readonly record struct RoomPlaneCame(PlayerConfigure Pilot, UnitBehaviour Plane);

/// <summary>Creates, moves and removes planes as the room says.</summary>
public static partial class RoomServiceCustomEvent
{
    static RoomServiceRoomData Data => RoomServiceRoomData.Instance;

    public static void OnReqPlaneViewId(ReqPlaneViewId request)
    {
        if (RoomCustomEvent.Client is { } client)
            RoomCustomEvent.SendCustomEvent(new SendPlaneViewId { requestId = request.requestId, viewId = client.NewView(RoomRules.IsKnown) });
    }

    public static void OnCreatePlane(CreatePlane news)
    {
        foreach (PlaneStart start in news.planes)
        {
            // The room may name a plane that already flies here; it is left as it is, so a
            // repeated message does no harm to it.
            if (NetView.Find(start.viewId) is not null)
                continue;
            if (Data.GetPlayer(start.userId) is not { } player)
            {
                Log.Error($"nobody knows user {start.userId}, whose plane has come");
                continue;
            }
            // when a robot takes over from a player or gives the place back, the plane is replaced as well
            if (NetView.Find(Data.playerCurrentPlaneDic.GetValueOrDefault(start.userId)) is { } before)
            {
                // The old plane is removed without PlaneShotDown, since a replacement is not a
                // kill.
                before.Get<UnitWrap>()?.unitAction.BroadcastUnitDeath();
                before.Object.Destroy();
            }
            (player.Hp, player.MaxHp, player.Shield, player.MaxShield) = (start.hp, start.maxHp, start.shield, start.maxShield);
            (player.Position, player.Rotation) = (start.position, Space.Look((TerrainFlyRange.centerPoint - start.position) with { Y = 0f }));
            // Create copies Hp, shield, place and heading from the player, so these must be set
            // before. The heading ignores height, so the plane starts level, facing the centre.
            if (Create(player, start) is not { } plane)
                continue;
            plane.Add<NetView>().ViewId = start.viewId;
            plane.Add<MyRoomServicePlaneTransSync>();
            plane.Add<ArmsReport>();
            // Both tables are filled before RoomPlaneCame is sent, so that its receivers can
            // already find the pilot and the plane.
            Data.planeOwenerDic[start.viewId] = start.userId;
            Data.playerCurrentPlaneDic[start.userId] = start.viewId;
            UnitBehaviour unit = plane.Get<UnitWrap>()!.unitAction;
            unit.unitProperty.MissileTurnReduce = start.evasion;
            Messenger.Tell(new RoomPlaneCame(player, unit));
        }
    }

    static SceneObject? Create(PlayerConfigure player, PlaneStart start)
    {
        if (Data.IsLocalUser(start.userId))
        {
            // the player's own machine knows the weapons and the paint better than the room
            PlayerConfigure own = FightMgr.Inst?.Show?.Pilot() ?? FightUnitsInfo.Instance.Pilot;
            (own.UserId, own.NickName, own.Camp, own.ActorNumber, own.Position, own.Rotation) =
                (player.UserId, player.NickName, player.Camp, player.ActorNumber, player.Position, player.Rotation);
            (own.Hp, own.MaxHp, own.Shield, own.MaxShield) = (player.Hp, player.MaxHp, player.Shield, player.MaxShield);
            // Returns before the steps below, so stealth, lock delay, mirrored arms and
            // invisibility from the message are applied only to the planes of others.
            return UnitsCreator.CreateRoomPlane(own, isLocal: true);
        }
        // If user 7 flies the robots of blue, a blue robot is created as flown here on the machine
        // of user 7 and as a copy on the others.
        bool flownHere = player.isRobot && RoomData.Instance.FliesRobots(player.Camp);
        SceneObject? plane = player.isRobot ? UnitsCreator.CreateRobotPlane(player, flownHere) : UnitsCreator.CreateRoomPlane(player, isLocal: false);
        if (plane?.Get<UnitWrap>() is not { unitAction: PlaneBehaviour unit } wrap)
            return null;
        (unit.unitProperty.InterferLockRange, unit.unitProperty.InterferLockSpeed) = (start.stealth, start.lockDelay);
        wrap.SyncLockModifiers();
        unit.FlownHere = flownHere;
        plane.Add<MirroredArms>();
        // 0 means that there is no state to apply. Other values are applied at once, because a
        // plane may be invisible already when it is created here.
        if (start.invisible == 0)
            return plane;
        unit.Invisible((InvisibleState)start.invisible);
        Messenger.BroadcastEvent(FightConst.UNIT_INVISIBLE_CHANGED, plane, start.invisible == (int)InvisibleState.invisible);
        return plane;
    }

    public static void OnPlaneExplode(PlaneExplode news)
    {
        // The owner's entry outlives the plane, so the victim is known even if the plane has
        // already gone, as after a crash on its own machine.
        int victimId = Data.planeOwenerDic.GetValueOrDefault(news.viewId);
        if (NetView.Find(news.viewId) is { } view && view.Get<UnitWrap>()?.unitAction is { } unit)
        {
            // Cleared before MyDestroy, so that Crash does not report a plane that is going down.
            view.ViewId = 0;
            unit.MyDestroy();
        }
        // The killer may be a stronghold, which is no player. A crash has the victim as its own
        // killer, which sets the first flag of the announcement.
        PlayerConfigure? killer = Data.GetPlayer(news.killerId) ?? Gunner(news.killerId), victim = Data.GetPlayer(victimId);
        if (killer is not null && victim is not null)
            Messenger.BroadcastEvent(Constant.FightKillInfo, news.killerId == victimId, killer, victim, news.continuousKill, news.endKill, news.lastAttack,
                false);
        if (Data.IsLocalUser(news.killerId) && news.killerId != victimId)
            Messenger.BroadcastEvent(Constant.BATTLE_INFO, HitPage.Kill);
        // Sent even if killer or victim is unknown. The room gives the time in milliseconds, so
        // 5000 becomes five seconds.
        Messenger.Tell(new PlaneShotDown(killer, victim, news.killVoice, news.teamVoice, TimeSpan.FromMilliseconds(news.reviveTime)));
    }

    /// <summary>A stronghold that has shot down a plane, in the form that is used to announce pilots.</summary>
    static PlayerConfigure? Gunner(int number) =>
        RoomServiceStrongHold.Find(number) is { } hold ? new PlayerConfigure { NickName = hold.GetMarkerName(), Camp = hold.camp } : null;

    public static void OnPlaneBackToPos(PlaneBackToPos news)
    {
        foreach (PlanePlace place in news.planes)
        {
            bool own = Data.IsLocalUser(place.userId);
            // While the player is not flying, the own plane keeps its place, but the others are
            // still moved.
            if (own && !PlayerPlaneGenReady.PilotFlies)
                continue;
            SceneObject? plane = own ? FightUnitsInfo.Instance.Player : NetView.Find(Data.playerCurrentPlaneDic.GetValueOrDefault(place.userId))?.Object;
            if (plane.Exists())
                plane.SetPose(place.position, Quaternion.Normalize(place.rotation));
        }
        // Sent once after the whole list, also when planes were missing or passed over.
        RoomCustomEvent.SendCustomEvent(new PlaneBackOk());
    }

    public static void OnReconnectSwitchPlane(ReconnectSwitchPlane news)
    {
        if (NetView.Find(news.oldViewId) is not { } view)
            return;
        // Only the number changes; the plane flies on. The old number keeps its owner's entry, so
        // messages that still use it lead to the right pilot.
        view.ViewId = news.newViewId;
        int owner = Data.planeOwenerDic.GetValueOrDefault(news.oldViewId);
        Data.planeOwenerDic[news.newViewId] = owner;
        Data.playerCurrentPlaneDic[owner] = news.newViewId;
    }
}
