using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>Sends events to the room, and keeps the clock that all its players share. The answer with the shortest round trip sets the clock, because
/// it is the most accurate.</summary>
public static class RoomCustomEvent
{
    sealed class State
    {
        public RoomClient? Client;
        public double MinHalfRoundTrip, LocalTimeAtSync, ServerTimeAtSync = -1, Leap;
        public bool AsksAgain;
    }

    /// <summary>Seconds over which the clock is corrected. If it jumped, other planes would seem to change their speed.</summary>
    const double Settling = 1;

    /// <summary>Half of a round trip, in seconds, that makes the first answer too inexact.</summary>
    const double Slow = 0.25;

    static State Now => Session.Get<State>();

    /// <summary>The connection to the room, or null outside of battles between players.</summary>
    public static RoomClient? Client
    {
        get => Now.Client;
        internal set => Now.Client = value;
    }

    static double Watch => World.Current.Clock.Wall;

    public static void SendCustomEvent(RoomEvent report) => Now.Client?.Raise(report);

    public static void SendPlaneCrash(int viewId) => SendCustomEvent(new PlaneCrash { viewId = viewId });

    public static void StartServerTimeSync()
    {
        (Now.MinHalfRoundTrip, Now.ServerTimeAtSync, Now.AsksAgain) = (double.MaxValue, -1, false);
        SendServerTimeRequest();
    }

    public static void SendServerTimeRequest() => SendCustomEvent(new PvpReqServetTime { askedAt = Watch });

    /// <summary>Sets the clock from an answer of the room. The answer contains the time of its request, because it may arrive after the next request
    /// has been sent.</summary>
    public static void OnPvpRecServerTime(PvpRecServerTime answer)
    {
        State clock = Now;
        double now = Watch, half = (now - answer.askedAt) / 2;
        if (half > clock.MinHalfRoundTrip)
            return;
        // the connection stood still for a moment: with a wrong clock, the player would see all others far from where they are
        if (clock.ServerTimeAtSync < 0 && half > Slow && !clock.AsksAgain)
        {
            clock.AsksAgain = true;
            SendServerTimeRequest();
            return;
        }
        double time = answer.serverTimeMs * 0.001 + half;
        clock.Leap = clock.ServerTimeAtSync < 0 ? 0 : GetServerTime() - time;
        (clock.MinHalfRoundTrip, clock.LocalTimeAtSync, clock.ServerTimeAtSync) = (half, now, time);
    }

    /// <summary>The room's time in seconds, or −1 until the room has answered.</summary>
    public static double GetServerTime()
    {
        State clock = Now;
        double since = Watch - clock.LocalTimeAtSync;
        return clock.ServerTimeAtSync < 0 ? -1 : clock.ServerTimeAtSync + since + clock.Leap * Math.Max(1 - since / Settling, 0);
    }
}
