using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>Receives all events of the room and carries them out, one after the other.</summary>
public static partial class RoomServiceCustomEvent
{
    /// <summary>Sets the connection to the room. An earlier one receives no more events.</summary>
    public static void RegisterEventHandler(RoomClient? client)
    {
        if (RoomCustomEvent.Client is { } before)
            before.Told = null;
        RoomCustomEvent.Client = client;
        if (client is not null)
            client.Told = OnEventReceived;
    }

    /// <summary>Handles an event. An error in data from other players is logged and must not stop the events that came with it.</summary>
    public static void OnEventReceived(RoomEvent news)
    {
        try
        {
            Obey(news);
        }
        catch (Exception error)
        {
            Log.ErrorOnce($"{news.Code} of the room went wrong: {error}");
        }
    }

    /// <summary>Carries out the decisions of the room. Shots of other players are passed to the copies of their planes.</summary>
    static void Obey(RoomEvent news)
    {
        switch (news)
        {
            case MissileHitResult e: OnMissileHitResult(e); break;
            case CannonHitResult e: OnCannonHitResult(e); break;
            case PlayerInfoUpdate e: RoomServiceRoomData.Instance.OnPlayerInfoUpdate(e); break;
            case ReqPlaneViewId e: OnReqPlaneViewId(e); break;
            case CreatePlane e: OnCreatePlane(e); break;
            case FightStart: Messenger.Tell(new RoomBattleBegan()); break;
            case PlaneExplode e: OnPlaneExplode(e); break;
            case KickPlayer: Messenger.Tell(new KickedOut()); break;
            case PlaneBackToPos e: OnPlaneBackToPos(e); break;
            case RoomState e: OnRoomState(e); break;
            case ReconnectSwitchPlane e: OnReconnectSwitchPlane(e); break;
            case PvpResult e: OnPvpResult(e); break;
            case PvpRecServerTime e: RoomCustomEvent.OnPvpRecServerTime(e); break;
            case PvpBuffer e: OnPvpBuffer(e); break;
            case MasterChg e: RoomData.Instance.SetMasterUser(e); break;
            case RangeMissileBombResult e: OnRangeMissileBombResult(e); break;
            case CreateSpecialUAVResult e: OnCreateSpecialUAVResult(e); break;
            case SpecialUAVTrack e: OnSpecialUAVTrack(e); break;
            case SpecialUAVBomb e: OnSpecialUAVBomb(e); break;
            case RocketShellHitResult e: OnRocketShellHitResult(e); break;
            case InvisibleStateChg e: OnInvisibleStateChg(e); break;
            case ChainMissileHitResult e: OnChainMissileHitResult(e); break;
            case CreateStrongHold e: RoomServiceStrongHold.OnCreateStrongHold(e); break;
            case StrongFireMissile e: RoomServiceStrongHold.OnStrongFireMissile(e); break;
            case StrongFireCannon e: RoomServiceStrongHold.OnStrongFireCannon(e); break;
            case StrongStopFireCannon e: RoomServiceStrongHold.OnStrongStopFireCannon(e); break;
            case AiReady e: RoomServiceStrongHold.OnAiReady(e); break;
            case SendCrashStrongHold e: RoomServiceStrongHold.OnSendCrashStrongHold(e); break;
            case StrongHoldScoreChg e: RoomServiceStrongHold.OnStrongHoldScoreChg(e); break;
            case StrongHoldDoubleScore: RoomServiceStrongHold.OnStrongHoldDoubleScore(); break;
            case TeamBuff e: RoomServiceStrongHold.OnTeamBuff(e); break;
            default: MirroredArms.Hear(news); break;
        }
    }
}

/// <summary>Sent when all players are there and the battle begins.</summary>
public readonly record struct RoomBattleBegan;

/// <summary>Sent when the room has removed this player.</summary>
public readonly record struct KickedOut;
