using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>The room's clock, as all players read it: of all answers the quickest is the truest.</summary>
public static partial class RoomServiceCustomEvent
{
    static double Watch => World.Current.Clock.Wall;

    /// <summary>When the room was last asked for its time, on the own clock.</summary>
    public static double SendReqServerTime => Now.SendReqServerTime;

    public static void StartServerTimeSync()
    {
        (Now.MinHalfRoundTrip, Now.ServerTimeAtSync) = (double.MaxValue, -1);
        SendServerTimeRequest();
    }

    public static void SendServerTimeRequest()
    {
        Now.RequestSentAt = Now.SendReqServerTime = Watch;
        SendCustomEvent(new PvpReqServetTime());
    }

    public static void OnPvpRecServerTime(PvpRecServerTime answer)
    {
        State clock = Now;
        double now = Watch, half = (now - clock.RequestSentAt) / 2;
        if (half > clock.MinHalfRoundTrip)
            return;
        (clock.MinHalfRoundTrip, clock.LocalTimeAtSync, clock.ServerTimeAtSync) = (half, now, answer.serverTimeMs * 0.001 + half);
    }

    /// <summary>Seconds; −1 until the room has answered.</summary>
    public static double GetServerTime()
    {
        State clock = Now;
        return clock.ServerTimeAtSync < 0 ? -1 : clock.ServerTimeAtSync + Watch - clock.LocalTimeAtSync;
    }
}
