using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Journeys;
using Saltwing.Tables;
using Saltwing.Window;

namespace Saltwing;

/// <summary>Runs the game: opens the profile with the player's settings, starts a server, and begins sessions until the player quits.</summary>
static class GameRun
{
    /// <summary>Free bytes that the disk must have, so that the progress of an evening can be saved.</summary>
    const long LeastRoom = 5L << 20;

    /// <summary>Error codes of the systems for a file that another program has locked.</summary>
    const int HeldOnWindows = unchecked((int)0x80070020), HeldOnLinux = 11, HeldOnMac = 35;

    public static int Play(Options options)
    {
        GameStart.Prepare();
        if (options.Profile is not null || options.Journey is null)
            return PlayAs(options, options.Profile ?? OfUser());
        // a journey (a scripted test run) without --profile begins as a new player, whose profile is deleted afterwards
        string profile = Directory.CreateTempSubdirectory("saltwing-journey-").FullName;
        try
        {
            return PlayAs(options, profile);
        }
        finally
        {
            Directory.Delete(profile, recursive: true);
        }
    }

    static int PlayAs(Options options, string profile)
    {
        using FileStream? own = Take(profile, out IOException? trouble);
        if (trouble is not null && options.Journey is not null)
            throw trouble;
        return options.Journeys.Count > 1 ? Together.Play(options, profile) : Play(options, profile, trouble);
    }

    /// <param name="trouble">the reason why nothing can be saved in the profile</param>
    static int Play(Options options, string profile, IOException? trouble)
    {
        using LogFile? log = trouble is null ? new LogFile(profile) : null;
        // a journey may ask for items, and wins whole chapters in a moment
        string[] freedom = options.Journey is null ? [] : ["--developer", "--in-haste"];
        using LocalServer? server = options.Server is null && trouble is null
            ? new LocalServer(Path.Combine(profile, "server"), options.Restore, freedom)
            : null;
        bool travels = options.Journey is not null, again = false;
        int result;
        var traveller = new Traveller { Server = server };
        JourneyPlayer? journey = options.Journey is { } file ? new JourneyPlayer(Journey.Read(file), traveller) : null;
        do
        {
            using var world = new World(new WorldOptions
            {
                SettingsFile = trouble is null ? Path.Combine(profile, "settings.json") : null,
                // journeys need the same random numbers each time, players need different ones
                Seed = options.Seed ?? (travels ? 1 : Random.Shared.Next()),
                Repeatable = travels && !options.Watched,
            });
            world.View.Quality = options.Quality;
            if (!again)
                Choose(options);
            again = false;
            world.Ui.KeysInUse = options.Keys;
            using GameWindow? window = !travels || options.Watched || options.Pictures is not null
                ? new GameWindow(world, LastWindow.Read() with { HearsHands = journey?.MovesRealMouse ?? true })
                : null;
            using var session = new GameSession(world);
            ServerSettings servers = Session.Get<ServerSettings>();
            NameServers(servers, options, server, trouble);
            // a player sees the error in the window, so only journeys end here
            if (travels)
                _ = servers.Ready.ContinueWith(_ => world.Quit(), TaskContinuationOptions.OnlyOnFaulted);
            PlatformTool.Desktop.Restart = () => again = true;
            GameStart.Begin(session, loggable: travels);
            journey?.Enter(world, PictureTaker.ForJourney(options, window));
            result = Run(options, world, window, journey);
            GameStart.Close(session);
            if (servers.Ready.IsFaulted && travels)
                servers.Ready.GetAwaiter().GetResult();
            again |= traveller.WantsRestart;
        }
        while (again);
        if (journey is { Result: null })
            Console.Error.WriteLine("the game ended before its journey did");
        return result;
    }

    /// <summary>
    /// Stores the settings that were given on the command line. They also hold for later starts, because a player whose game stutters can hardly change them in
    /// the settings window.
    /// </summary>
    static void Choose(Options options)
    {
        if (options.Detail is { } detail)
            Settings.PictureDetail.Value = detail.Name;
        if (options.Size is { } size)
            LastWindow.Keep(size);
        if (options.Chinese)
            Settings.Language.Value = nameof(Language.zhCN);
    }

    /// <param name="trouble">the reason why the player has no local server</param>
    static void NameServers(ServerSettings servers, Options options, LocalServer? own, IOException? trouble)
    {
        if (trouble is not null)
            servers.Ready = Task.FromException(trouble);
        else if (own is null)
            servers.Visit(options.Server!);
        else
            (servers.Ready, servers.Restore) = (own.Tell(servers), () => servers.Ready = own.Restore(servers));
    }

    /// <summary>
    /// Locks a profile, because two games with the same profile would overwrite each other's settings. The lock ends with the process, even after a crash.
    /// </summary>
    /// <param name="trouble">the reason why the profile cannot be used, or null</param>
    static FileStream? Take(string profile, out IOException? trouble)
    {
        trouble = null;
        try
        {
            Directory.CreateDirectory(profile);
            var own = new FileStream(Path.Combine(profile, "running"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            if (Disk.RoomFor(profile) >= LeastRoom)
                return own;
            own.Dispose();
            trouble = new NothingKept(profile, isFull: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            trouble = error.HResult is HeldOnWindows or HeldOnLinux or HeldOnMac ? new ProfileInUse(profile) : new NothingKept(profile, isFull: false);
        }
        return null;
    }

    static int Run(Options options, World world, GameWindow? window, JourneyPlayer? journey)
    {
        if (journey is not null)
        {
            if (window is null || !options.Watched)
                return journey.RunAlone();
            window.Run(() =>
            {
                journey.Step();
                if (journey.Result is not null)
                    world.Quit();
            });
            return journey.Result ?? 1;
        }
        if (options.Picture is { } wanted)
        {
            PictureTaker.Run(world, window!, wanted, options.After);
        }
        else
        {
            window!.Run();
            LastWindow.Keep(window);
        }
        return 0;
    }

    static string OfUser() => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Saltwing");
}
