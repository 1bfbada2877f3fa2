using Saltwing.Game.Tests.Net;
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests.Together;

/// <summary>Somebody at a whole game, as it is played: he starts it, presses buttons, and looks at what stands on the screen.</summary>
public sealed class Pilot : IDisposable
{
    const float Frame = 1f / 20f;

    /// <summary>What leads on from each window of a battle.</summary>
    static readonly Dictionary<string, string> ways = new()
    {
        [nameof(FighterMainWindow)] = "quitBtn", [nameof(FighterPauseWindow)] = "leaveButton", [nameof(NoticeWindow)] = "btns_OK",
        [nameof(PvpResultWindow)] = "touchToNext", [nameof(PlaneLvUp)] = "levelText", [nameof(PlaneExpSettlementMainView)] = "killNumText",
        [nameof(PvpResultDetailWindow)] = "closeBtn",
    };

    readonly World world;
    readonly GameSession session;

    /// <param name="address">at which his game finds the server</param>
    public Pilot(HostedServer server, string address)
    {
        world = new World(new WorldOptions { Repeatable = true });
        session = new GameSession(world);
        var servers = Session.Get<ServerSettings>();
        (servers.ListAddress, servers.LoginPort, servers.RoomHost) = ($"http://{address}:{server.HttpPort}", server.LoginPort, address);
        servers.IsElsewhere = true;
        world.Settings.Set(SettingsKeys.TutorialDone, 1);
        GameStart.Begin(session);
    }

    public World World => world;

    public UiWindow? Top => world.Ui.TopWindow;

    public bool Flies => RoomServiceLobby.Instance.Stage == RoomStage.Flying && PreFightInfo.Instance.PvpMode && PlayerPlaneGenReady.PilotFlies
        && FightUnitsInfo.Instance.Player.Exists();

    /// <summary>What he is told just now: in a window of its own, or in passing.</summary>
    public string Words => world.Ui.Windows.FirstOrDefault(static window => window is CommonConfirmWindow or TipWindow && window.IsShowing) is { ContentPane: { } pane }
        ? string.Join(" ", Texts(pane)) : "";

    public string Screen => string.Join(", ", world.Ui.Windows.Where(static window => window.IsShowing).Select(static window => window.GetType().Name));

    /// <summary>Plays on for so many seconds of the machine, or until something has happened.</summary>
    public bool Play(double seconds, Func<bool>? until = null)
    {
        for (double end = world.Clock.Wall + seconds; world.Clock.Wall < end;)
        {
            double begun = world.Clock.Wall;
            world.Step(Frame);
            if (until?.Invoke() == true)
                return true;
            // without anybody to wait for, a game flies through its seconds
            double left = Frame - (world.Clock.Wall - begun);
            if (world.Clock.Awaited > 0 && left > 0)
                Thread.Sleep(TimeSpan.FromSeconds(left));
        }
        return false;
    }

    public void Await(double seconds, Func<bool> happens, string what) =>
        Assert.True(Play(seconds, happens), $"{what}: not within {seconds} s. On the screen: {Screen}; stage {RoomServiceLobby.Instance.Stage}");

    public void AwaitWindow<T>(double seconds) => Await(seconds, () => Top is T, typeof(T).Name);

    public void Press(string name) =>
        world.Ui.Click(Top!.ContentPane!.FindDeep(name) ?? throw new InvalidOperationException($"{Top.GetType().Name} has no {name}"));

    /// <summary>Out of a battle, whether it is over or not, through all that stands between him and the lobby.</summary>
    public void GoHome() => Await(60, () =>
    {
        if (SceneMgr.isMainScene && !SceneMgr.isFightScene)
            return Top is not (null or LoadingWindow);
        if (Top is not null && ways.TryGetValue(Top.GetType().Name, out string? way) && Top.ContentPane!.FindDeep(way) is { IsShown: true })
            Press(way);
        return false;
    }, "the way home");

    /// <summary>From the first picture to the menu, or to whatever waits for him there.</summary>
    public void Start(bool isNew)
    {
        Await(60, () => Top is InitSceneWindow && Top.ContentPane!.FindDeep("startButton") is { IsShown: true }, "the start button");
        Press("startButton");
        if (!isNew)
            return;
        AwaitWindow<CommonRenameView>(60);
        Press("okBtn");
        AwaitWindow<MainMenuView>(60);
    }

    static IEnumerable<string> Texts(UiObject shown) => shown switch
    {
        UiText text => [text.Text],
        UiComponent component => component.Children.Where(static child => child.IsShown).SelectMany(Texts),
        _ => [],
    };

    public void Dispose()
    {
        world.Enter();
        session.Dispose();
        world.Dispose();
    }
}
