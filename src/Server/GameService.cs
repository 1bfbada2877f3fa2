using qxmsg;
using Saltwing.Protocol;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>The game server's port: lets players in, passes on their requests, and removes players who have disconnected.</summary>
public sealed class GameService : IService
{
    /// <summary>Must stay close to the game's own timeout: the game gives up a silent server after 16 seconds.</summary>
    const int SecondsBetweenPings = 5, SecondsOfSilence = 20;

    readonly World world;
    readonly Registry registry;
    readonly Dictionary<Link, Player> players = [];
    long nextPing;
    int ping;

    public GameService(World world)
    {
        this.world = world;
        registry = new Registry(world);
        foreach (Module module in world.Modules)
            module.Register(registry);
        registry.Hear<MSG_QX_GAME_PING>((player, _) => player.HasCaughtUp = true, beforeRole: true);
    }

    public void Frame(Link link, ReadOnlySpan<byte> frame)
    {
        if (FrameReader.IdOf(frame) == MSG_QX_GAME_USER_LOGIN._MSG_QX_GAME_USER_LOGIN)
            Enter(link, frame);
        else if (players.TryGetValue(link, out Player? player))
        {
            world.SpeakTo(player);
            registry.Handle(player, frame);
        }
        else
            link.Close();
    }

    void Enter(Link link, ReadOnlySpan<byte> frame)
    {
        var request = new MSG_QX_GAME_USER_LOGIN();
        if (!request.Unpack(frame))
        {
            link.Close();
            return;
        }
        Left(link);
        if (!world.Tickets.Redeem(request.nUserId, request.nCheckId))
        {
            Refuse(link, MSG_QX_GAME_USER_LOGIN_R._ERR.CHECKID_ERR);
            return;
        }
        if (request.nVersion != world.Version)
        {
            Log.Line($"a game at {link.Place.Address} is of another version than this server and was turned away");
            Refuse(link, MSG_QX_GAME_USER_LOGIN_R._ERR.MSG_ERR);
            Forget(request.nUserId);
            return;
        }
        if (world.Online.TryGetValue(request.nUserId, out Player? elsewhere))
        {
            elsewhere.Send(new MSG_QX_GAME_USER_DISCONNECT_R());
            world.Outbox.Close(elsewhere.Link!);
        }
        var player = new Player(world, link, request.nUserId)
        {
            Check = request.nCheckId, Language = Enum.IsDefined((Language)request.nLangId) ? (Language)request.nLangId : Language.enUS,
        };
        world.SpeakTo(player);
        players[link] = world.Online[player.Id] = player;
        if (player.HasRole)
            Welcome.Enter(player);
        else
            player.Send(Welcome.Login(player, MSG_QX_GAME_USER_LOGIN_R._ERR.USER_CREATE_ROLE));
    }

    void Refuse(Link link, MSG_QX_GAME_USER_LOGIN_R._ERR reason)
    {
        world.Outbox.Post(link, new MSG_QX_GAME_USER_LOGIN_R { e = reason });
        world.Outbox.Close(link);
    }

    public void Left(Link link)
    {
        if (players.Remove(link, out Player? player) && world.Online.GetValueOrDefault(player.Id) == player)
        {
            // if the line breaks again right after a login, the reports of offline battles are still to come, so the absence goes on
            if (player.HasCaughtUp)
                world.LastSeen[player.Id] = World.Now - (int)link.Silence;
            world.Online.Remove(player.Id);
            Forget(player.Id);
            if (player.HasRole)
                world.Line.Add(() =>
                {
                    foreach (Module module in world.Modules)
                        module.Leave(player);
                });
        }
    }

    /// <summary>Frees the account number of a newcomer who has left. A newcomer with a ticket is about to return and keeps the number: if another one had it by
    /// then, the role would be stored in that one's account.</summary>
    void Forget(int account)
    {
        if (!world.Online.ContainsKey(account) && !world.Tickets.IsOpen(account))
            world.Newcomers.Forget(account);
    }

    public void Tick(IReadOnlyCollection<Link> links)
    {
        world.WatchCalendar();
        long now = Environment.TickCount64 / 1000;
        if (now < nextPing)
            return;
        nextPing = now + SecondsBetweenPings;
        ping++;
        world.Tickets.End().ForEach(Forget);
        int disk = world.IsDiskFull ? MSG_QX_GAME_PING_R.DB_ERR : MSG_QX_GAME_PING_R.SUCCEED;
        foreach (Link link in links)
        {
            if (link.Silence > SecondsOfSilence || link.SecondsUnread > SecondsOfSilence)
                link.Close();
            else
                players.GetValueOrDefault(link)?.Send(new MSG_QX_GAME_PING_R { nPing = ping, e = disk });
        }
    }
}
