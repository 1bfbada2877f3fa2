using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>What is told to the room, and its clock, as all players read it: of all answers the quickest is the truest.</summary>
public static class RoomCustomEvent
{
    sealed class State
    {
        public RoomClient? Client;
        public double MinHalfRoundTrip, LocalTimeAtSync, ServerTimeAtSync = -1, Leap;
    }

    /// <summary>Seconds over which a better answer takes hold: planes whose clock leaps seem to change their speed.</summary>
    const double Settling = 1;

    static State Now => Session.Get<State>();

    /// <summary>None outside of battles between people.</summary>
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
        (Now.MinHalfRoundTrip, Now.ServerTimeAtSync) = (double.MaxValue, -1);
        SendServerTimeRequest();
    }

    public static void SendServerTimeRequest() => SendCustomEvent(new PvpReqServetTime { askedAt = Watch });

    /// <summary>An answer may come after the next question: it says itself when its own was asked.</summary>
    public static void OnPvpRecServerTime(PvpRecServerTime answer)
    {
        State clock = Now;
        double now = Watch, half = (now - answer.askedAt) / 2;
        if (half > clock.MinHalfRoundTrip)
            return;
        double time = answer.serverTimeMs * 0.001 + half;
        clock.Leap = clock.ServerTimeAtSync < 0 ? 0 : GetServerTime() - time;
        (clock.MinHalfRoundTrip, clock.LocalTimeAtSync, clock.ServerTimeAtSync) = (half, now, time);
    }

    /// <summary>Seconds; −1 until the room has answered.</summary>
    public static double GetServerTime()
    {
        State clock = Now;
        double since = Watch - clock.LocalTimeAtSync;
        return clock.ServerTimeAtSync < 0 ? -1 : clock.ServerTimeAtSync + since + clock.Leap * Math.Max(1 - since / Settling, 0);
    }
}
