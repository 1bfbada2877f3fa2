using Saltwing.Game.Tests.Net;
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests.Together;

/// <summary>A player at a whole game, as it is played: he starts it, presses buttons, and looks at what stands on the screen.</summary>
public sealed class Pilot : IDisposable
{
    const float Frame = 1f / 20f, Hurry = 10f;

    /// <summary>What leads on from each window in and after a battle.</summary>
    static readonly Dictionary<string, string> ways = new()
    {
        [nameof(FighterMainWindow)] = "quitBtn", [nameof(FighterPauseWindow)] = "leaveButton", [nameof(NoticeWindow)] = "btns_OK",
        [nameof(PvpResultWindow)] = "touchToNext", [nameof(PlaneLvUp)] = "levelText", [nameof(PlaneExpSettlementMainView)] = "killNumText",
        [nameof(PvpResultDetailWindow)] = "closeBtn", [nameof(CommonConfirmWindow)] = "btnClick",
        [nameof(LevelUpMainView)] = "functionList",
    };

    /// <summary>Two with the same luck would choose the same name.</summary>
    static int luck;

    readonly World world;
    readonly GameSession session;

    /// <param name="find">tells his game where its server is</param>
    /// <param name="profile">file with his settings, for a player who comes again</param>
    public Pilot(Action<ServerSettings> find, string? profile = null)
    {
        world = new World(new WorldOptions { Repeatable = true, SettingsFile = profile, Seed = Interlocked.Increment(ref luck) });
        session = new GameSession(world);
        find(Session.Get<ServerSettings>());
        world.Settings.Set(Settings.TutorialDone.Key, 1);
        GameStart.Begin(session);
    }

    public World World => world;

    public UiWindow? Top => world.Ui.TopWindow;

    public bool Flies => RoomServiceLobby.Instance.Stage == RoomStage.Flying && PreFightInfo.Instance.PvpMode && PlayerPlaneGenReady.PilotFlies
        && FightUnitsInfo.Instance.Player.Exists();

    /// <summary>What he is told just now: in a window of its own, or in passing.</summary>
    public string Words => string.Join(" ", world.Ui.Windows
        .Where(static window => window is { IsShowing: true, ContentPane: not null } and (CommonConfirmWindow or NoticeWindow or TipWindow))
        .SelectMany(static window => Texts(window.ContentPane!)));

    public string Screen => string.Join(", ", world.Ui.Windows.Where(static window => window.IsShowing).Select(static window => window.GetType().Name));

    /// <summary>Plays on for so many seconds of the machine, or until something has happened.</summary>
    public bool Play(double seconds, Func<bool>? until = null) => Play([this], seconds, _ => until?.Invoke() == true);

    /// <summary>Several take turns, until it has happened to each of them.</summary>
    public static bool Play(Pilot[] pilots, double seconds, Func<Pilot, bool> until)
    {
        var done = new HashSet<Pilot>();
        Clock clock = pilots[0].world.Clock;
        for (double end = clock.Wall + seconds; clock.Wall < end;)
        {
            double begun = clock.Wall;
            foreach (Pilot who in pilots)
            {
                who.world.Step(Frame);
                if (until(who))
                    done.Add(who);
            }
            if (done.Count == pilots.Length)
                return true;
            // without a server to wait for, a game hurries through its seconds, and leaves the machine time for the others
            double left = (pilots.Any(static who => who.world.Clock.Awaited > 0) ? Frame : Frame / Hurry) - (clock.Wall - begun);
            if (left > 0)
                Thread.Sleep(TimeSpan.FromSeconds(left));
        }
        return false;
    }

    public void Await(double seconds, Func<bool> happens, string what) =>
        Assert.True(Play(seconds, happens), $"{what}: not within {seconds} s. On the screen: {Screen}; stage {RoomServiceLobby.Instance.Stage}");

    public void AwaitWindow<T>(double seconds) => Await(seconds, () => Top is T, typeof(T).Name);

    public void Press(string name) =>
        world.Ui.Click(Top!.ContentPane!.FindDeep(name) ?? throw new InvalidOperationException($"{Top.GetType().Name} has no {name}"));

    /// <summary>Presses what leads on from where he is, if anything does.</summary>
    /// <param name="leaves">also out of a battle that is not over</param>
    public void GoOn(bool leaves = false)
    {
        if (Top is not null && ways.TryGetValue(Top.GetType().Name, out string? way) && Top.ContentPane!.FindDeep(way) is { IsShown: true }
            && (leaves || Top is not FighterMainWindow))
            Press(way);
    }

    public void GoHome() => Await(60, () =>
    {
        if (SceneMgr.isMainScene && !SceneMgr.isFightScene)
            return Top is not (null or LoadingWindow);
        GoOn(leaves: true);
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

    /// <summary>Looks for a battle, whatever his level opens.</summary>
    public void Search()
    {
        const ushort FreeFight = 10002;
        const byte Team = 1;
        world.Enter();
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.SEND_CREATE_TEAM, FreeFight, (ushort)0, Team);
        Requests.NetSendStartMatch();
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
