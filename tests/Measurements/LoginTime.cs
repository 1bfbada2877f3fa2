/*
 * Logs in twice to a server started for this run and returns the seconds of the second login only.
 * The first login enters as a new client, requests a nickname and waits for the lobby event, so
 * the account is known when the second begins. Both waits step the world on this thread until a
 * condition holds.
 */
using System.Diagnostics;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Tables;

namespace Saltwing.Measurements;

/// <summary>Time from the press of Start until the server has let a known player in and sent all data.</summary>
public sealed class LoginTime : Measurement
{
    public override string Name => "login";
    public override string Unit => "s";
    public override double Limit => 1;

    public override double Run()
    {
        using var server = new MeasuredServer();
        using var session = new GameSession(new World(new WorldOptions { Repeatable = true }));
        session.Own<ServerSettings>().LoginPort = server.LoginPort;
        I18n.Instance.Init();
        MyDebug.Debug.logLevel = MyDebug.LogLevel.NONE;
        Network.Begin();
        GameDataManager.basicPlayerInfo.guid = DesktopPlatform.AccountSecret();
        bool inLobby = false;
        BroadcastMsg.Instance.AddEventListener(ReceiveMsg.RECEIVE_CONNECT_GAME, () => inLobby = true);

        Login(() => GameDataManager.IsNewClient);
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.SEND_GET_RANDOM_NICKNAME);
        Step(() => inLobby);
        TcpManager.Instance.StayAway();
        // The first login has set this flag; left true, it would end the timed login at its first
        // check, with almost no time measured.
        inLobby = false;
        double seconds = Login(() => inLobby);
        session.World.Dispose();
        return seconds;

        double Login(Func<bool> done)
        {
            // Elapsed time rather than processor time, so that waiting for the server counts.
            long begin = Stopwatch.GetTimestamp();
            TcpManager.Instance.OnLogin();
            Step(done);
            return Stopwatch.GetElapsedTime(begin).TotalSeconds;
        }

        void Step(Func<bool> done)
        {
            for (; !done(); Thread.Sleep(1))
                session.World.Step(0.02f);
        }
    }
}
