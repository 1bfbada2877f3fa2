using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>
/// The running servers of one database: the login list, the login server and the game server. The room service of
/// multiplayer battles gets its port here too, because its battles need what the players own.
/// </summary>
public sealed class Host : IDisposable
{
    readonly Turns turns;
    readonly List<Port> ports = [];

    /// <param name="tables">null reads the assets that the options name, in every language</param>
    public Host(Options options, TableSet? tables = null)
    {
        Store? store = Store.Open(options.Store, options.StoreKey);
        Directory.CreateDirectory(options.Folder);
        Dictionary<Language, TableSet> texts =
            Enum.GetValues<Language>().ToDictionary(language => language, language => tables ?? TableSet.FromFolder(options.Assets, language));
        foreach (TableSet set in texts.Values.Distinct())
            Check(set);
        string file = Path.Combine(options.Folder, "saltwing.db");
        if (options.Restore)
            new Copies(file).Restore();
        var data = new Database(file);
        With(texts[Language.enUS], () =>
        {
            foreach ((string code, string rewards) in options.Gifts)
                Gifts.Add(data, code, rewards);
        });
        Ledger.Tidy(data);

        // journeys, which are scripted test runs, need the same random prizes each time
        World = new World(data, texts, options.Developer) { Store = store, InHaste = options.InHaste, Luck = options.InHaste ? new Random(1) : Random.Shared };
        var key = new ServerKey(World.Line, World.Data);
        var game = new GameService(World);
        var login = new LoginService(World, () => GamePort);
        turns = new Turns(World, game, new Copies(file));

        var places = new Places();
        Port Open(int number, Action<Place> connected)
        {
            var port = new Port(options.Listen, number, places, connected);
            ports.Add(port);
            return port;
        }
        GamePort = Open(options.GamePort, place => World.Line.Add(new Link(place, key, World.Line, game))).Number;
        LoginPort = Open(options.LoginPort, place => World.Line.Add(new Link(place, key, World.Line, login))).Number;
        HttpPort = Open(options.HttpPort, Pages(key).Answer).Number;
        World.Rooms = new RoomService(new Rooms.UdpDoor(options.Listen, options.RoomPort), score => Battles.Listen(World, score));
        Battles.PayOldDebts(World);
        turns.Start();
        World.Rooms.Start();
    }

    /// <summary>The state of the game behind the ports. Other threads may only touch it through <see cref="World.Line"/>.</summary>
    public World World { get; }

    public int HttpPort { get; }
    public int LoginPort { get; }
    public int GamePort { get; }

    WebPages Pages(ServerKey key)
    {
        var pages = new WebPages(key);
        pages.Add("GET /loginServer", question => Task.FromResult(LoginList.Answer(question, LoginPort, World.Date)));
        if (World.Store is not null)
        {
            pages.Add("POST /paid", question => Payments.Paid(World, question));
            pages.Add("POST /promotion", question => Task.FromResult(Payments.Promotion(World, question)));
        }
        return pages;
    }

    /// <summary>Checks the content before any port is opened: the server cannot run without it.</summary>
    static void Check(TableSet tables) => With(tables, static () =>
    {
        DirtyConfigMgr.Instance.StartBuildWordTree().Wait();
        // some announcements use texts of the user interface
        I18n.Instance.Init();
    });

    /// <summary>Runs work that needs tables while there is no player whose language selects them.</summary>
    static void With(TableSet tables, Action work)
    {
        TableSet.Use(tables);
        try
        {
            work();
        }
        finally
        {
            TableSet.Use(null);
        }
    }

    public void Dispose()
    {
        ports.ForEach(port => port.Dispose());
        World.Rooms.Dispose();
        turns.Stop();
    }
}
