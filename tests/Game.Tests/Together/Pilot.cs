using Saltwing.Game.Tests.Net;
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests.Together;

/// <summary>A simulated player with a complete game, who starts it, presses buttons and reads the screen.</summary>
public sealed class Pilot : IDisposable
{
    /// <summary>Modes of a battle, as in the table Mode.</summary>
    public const ushort Duel = 10001, TeamBattle = 10002;

    const float Frame = 1f / 20f, Hurry = 10f;

    /// <summary>The button that leads on from each window during and after a battle.</summary>
    static readonly Dictionary<string, string> ways = new()
    {
        [nameof(FighterMainWindow)] = "quitBtn", [nameof(FighterPauseWindow)] = "leaveButton", [nameof(NoticeWindow)] = "btns_OK",
        [nameof(PvpResultWindow)] = "touchToNext", [nameof(PlaneLvUp)] = "levelText", [nameof(PlaneExpSettlementMainView)] = "killNumText",
        [nameof(PvpResultDetailWindow)] = "closeBtn", [nameof(CommonConfirmWindow)] = "btnClick",
        [nameof(LevelUpMainView)] = "functionList",
    };

    /// <summary>Seed of the last player. Two players with the same seed would choose the same name.</summary>
    static int luck;

    readonly World world;
    readonly GameSession session;

    /// <param name="find">tells the game where its server is</param>
    /// <param name="profile">settings file, for a player who comes back</param>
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

    /// <summary>The messages that are visible now, in windows or as tips.</summary>
    public string Words => string.Join(" ", world.Ui.Windows
        .Where(static window => window is { IsShowing: true, ContentPane: not null } and (CommonConfirmWindow or NoticeWindow or TipWindow))
        .SelectMany(static window => Texts(window.ContentPane!)));

    public string Screen => string.Join(", ", world.Ui.Windows.Where(static window => window.IsShowing).Select(static window => window.GetType().Name));

    /// <summary>Runs the game for some seconds of real time, or until a condition is true.</summary>
    public bool Play(double seconds, Func<bool>? until = null) => Play([this], seconds, _ => until?.Invoke() == true);

    /// <summary>Runs several games in turn, until the condition has been true for each.</summary>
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
            // a game that does not wait for a server runs faster than real time, with pauses for the other programs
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

    /// <summary>Presses the button that leads on from the current window, if there is one.</summary>
    /// <param name="leaves">also leaves a battle that is not over</param>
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

    /// <summary>Starts the game and goes on to the menu, or to the window that opens in its place.</summary>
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

    /// <summary>Searches for a battle, whatever the player's level allows.</summary>
    public void Search(ushort mode = TeamBattle)
    {
        const byte Team = 1;
        world.Enter();
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.SEND_CREATE_TEAM, mode, (ushort)0, Team);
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
