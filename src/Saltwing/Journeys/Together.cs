using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Window;

namespace Saltwing.Journeys;

/// <summary>
/// Plays several journeys at once. Each player has a profile of its own, and all use the same server: a new one, or the one that --server names. With a window,
/// the first player's game is shown.
/// </summary>
static class Together
{
    const float Frame = 1f / 50f;

    public static int Play(Options options, string folder)
    {
        using LocalServer? server = options.Server is null ? new LocalServer(Path.Combine(folder, "server"), more: ["--developer", "--in-haste"]) : null;
        var meetings = new Meetings(options.Journeys.Count);
        var games = new List<Game>();
        try
        {
            for (int i = 0; i < options.Journeys.Count; i++)
                games.Add(new Game(options, Path.Combine(folder, $"player{i + 1}"), server, meetings, i));
            float frame = Frame;
            // end all games when one has failed, or the others could wait for it forever
            while (games.Exists(static game => game.IsPlaying) && !games.Exists(static game => game.HasFailed))
            {
                double begun = games[0].World.Clock.Wall;
                foreach (Game game in games)
                    game.Step(frame);
                // with a window the games run in real time, even if drawing is slow
                if (options.Watched)
                    frame = (float)Math.Clamp(games[0].World.Clock.Wall - begun, Frame, 0.1);
                double left = Frame - (games[0].World.Clock.Wall - begun);
                if (left > 0 && games.Exists(static game => game.World.Clock.Awaited > 0))
                    Thread.Sleep(TimeSpan.FromSeconds(left));
            }
            return games.Max(static game => game.Result);
        }
        finally
        {
            games.ForEach(static game => game.Dispose());
        }
    }

    sealed class Game : IDisposable
    {
        readonly Options options;
        readonly string profile;
        readonly LocalServer? server;
        readonly Traveller traveller;
        readonly JourneyPlayer journey;
        readonly int number;
        GameSession? session;
        GameWindow? window;

        public Game(Options options, string profile, LocalServer? server, Meetings meetings, int number)
        {
            (this.options, this.profile, this.server, this.number) = (options, profile, server, number);
            Directory.CreateDirectory(profile);
            traveller = new Traveller { Server = server, Meetings = meetings };
            journey = new JourneyPlayer(Journey.Read(options.Journeys[number]), traveller);
            Begin();
        }

        public World World { get; private set; } = null!;

        /// <summary>True while the journey runs. The game itself stays open after it, because the other players may need this one.</summary>
        public bool IsPlaying => journey.Result is null;

        public bool HasFailed => journey.Result is not (null or 0);

        public int Result => journey.Result ?? 1;

        public void Step(float seconds)
        {
            World.Enter();
            if (options.Watched && window is not null)
                window.Frame(seconds);
            else
                World.Step(seconds);
            journey.Step();
            if (!traveller.WantsRestart)
                return;
            End();
            Begin();
        }

        public void Dispose() => End();

        void Begin()
        {
            World = new World(new WorldOptions
            {
                SettingsFile = Path.Combine(profile, "settings.json"), Seed = (options.Seed ?? 1) + number, Repeatable = !options.Watched,
            });
            if (number == 0 && (options.Watched || options.Pictures is not null))
                window = new GameWindow(World, new WindowOptions { Width = options.Width, Height = options.Height, HearsHands = false });
            session = new GameSession(World);
            ServerSettings servers = Session.Get<ServerSettings>();
            if (server is null)
                servers.Visit(options.Server!);
            else
                servers.Ready = server.Tell(servers);
            GameStart.Begin(session, loggable: true);
            journey.Enter(World, PictureTaker.ForJourney(options, window));
        }

        void End()
        {
            World.Enter();
            session?.Dispose();
            window?.Dispose();
            World.Dispose();
            window = null;
        }
    }
}

/// <summary>Lets the players of several journeys wait for each other at named points.</summary>
sealed class Meetings(int players)
{
    readonly Dictionary<string, HashSet<Traveller>> here = [];

    /// <summary>Registers a player at a meeting point. True when all players have come.</summary>
    public bool Come(string name, Traveller who)
    {
        if (!here.TryGetValue(name, out HashSet<Traveller>? come))
            here[name] = come = [];
        come.Add(who);
        return come.Count == players;
    }
}
