using System.Collections;
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Game;

namespace Saltwing.Journeys;

/// <summary>
/// Presses everything that a mouse can reach, new controls first, and sometimes goes back. The game must log no error, and each screen must be readable.
/// </summary>
sealed class Presser(Traveller who)
{
    /// <summary>Pixels between the places that are searched for controls. No button is smaller.</summary>
    const float Grid = 16f;

    /// <summary>One of this many presses goes back instead.</summary>
    const int Back = 6;

    /// <summary>Seconds until a screen must be open and have something to press, both in the game's time and in real time.</summary>
    const float Patience = 20f;

    /// <summary>Seconds until the opening animation of a screen is over.</summary>
    const float Opening = 0.7f;

    /// <summary>Buttons that end the game or delete the account.</summary>
    static readonly string[] forbidden = ["btnQuit", "btn_QuitGame", "quitButton", "AccountCancellationBtn"];

    readonly Chance chance = new(who.World.Chance.Seed);
    readonly Dictionary<string, int> pressed = [];
    readonly HashSet<string> read = [];
    readonly SortedSet<string> unreadable = [];

    public IEnumerator Press(float seconds)
    {
        string? error = null;
        Action<LogLevel, string> log = Log.Sink;
        Log.Sink = (level, text) =>
        {
            log(level, text);
            // errors of the server arrive as log lines with this text
            if (level == LogLevel.Error || text.Contains("failed and changed nothing", StringComparison.Ordinal))
                error ??= text;
        };
        PlatformTool.Desktop.Browse = static _ => { };
        for (double left = seconds; left > 0 && error is null;)
        {
            World world = who.World;
            double begun = world.Clock.RealTime;
            yield return PressOne(world);
            left -= world.Clock.RealTime - begun;
        }
        Log.Sink = log;
        if (error is not null)
            throw new JourneyFailure($"an error was logged: {error}");
        if (unreadable.Count > 0)
            throw new JourneyFailure(string.Join("\n", unreadable));
    }

    /// <summary>Presses one control. A change of the language restarts the game, and its clock with it.</summary>
    IEnumerator PressOne(World world)
    {
        Clock clock = world.Clock;
        double end = clock.RealTime + Patience, patience = clock.Wall + Patience;
        Dictionary<UiObject, Vector2> all = Pressable();
        while (Fault(all.Count) is { } fault)
        {
            if (clock.RealTime > end && clock.Wall > patience)
                throw new JourneyFailure(fault);
            // the flight lesson has moments without a button
            yield return all.Count == 0 ? GoBack() : null;
            all = Pressable();
        }
        // not during a flight, nor while a result waits above it: the names of planes cover each other there
        bool flies = world.Ui.Windows.Any(window => window is FighterMainWindow && all.Keys.Any(window.Holds));
        if (!flies && read.Add(Words()))
        {
            yield return Rest(world, Opening);
            yield return Read();
            all = Pressable();
            if (all.Count == 0)
                yield break;
        }
        UiObject[] newest = [.. all.Keys.GroupBy(TimesPressed).MinBy(static times => times.Key)!];
        UiObject thing = newest[chance.Range(0, newest.Length)];
        pressed[Named(thing)] = TimesPressed(thing) + 1;
        bool back = chance.Range(0, Back) == 0;
        Log.Info($"press {(back ? "back" : thing.Path)}");
        yield return back ? GoBack() : who.Hands.Press(all[thing] * who.World.Ui.PixelScale);
        yield return Rest(world, chance.Value);
    }

    IEnumerator Rest(World world, float seconds)
    {
        for (double end = world.Clock.RealTime + seconds; world.Clock.RealTime < end && who.World == world;)
            yield return null;
    }

    IEnumerator Read()
    {
        string? window = who.Top?.GetType().Name;
        var faults = new SortedSet<string>();
        yield return Reader.Read(who, faults);
        unreadable.UnionWith(faults.Select(fault => $"{window}, {fault}"));
    }

    int TimesPressed(UiObject thing) => pressed.GetValueOrDefault(Named(thing));

    /// <summary>A key for counting the presses of a control. The text is included, because the rows of a list have the same path.</summary>
    static string Named(UiObject thing) => thing.Path + WithoutFigures(Traveller.TextOf(thing));

    string Words() => who.Top is { } top ? top.Path + WithoutFigures(Traveller.TextOf(top)) : "";

    static string WithoutFigures(string text) => string.Concat(text.Where(static c => !char.IsDigit(c)));

    string? Fault(int pressable)
    {
        int screens = who.World.Ui.Windows.OfType<SimpleWindow>().Count(static w => w is { IsShowing: true, IsPopup: false, TakesFocus: true });
        // the result of a battle lies over the flight
        return screens == 0 ? "no screen stands"
            : screens > 1 && !SceneMgr.isFightScene ? "screens lie over each other"
            : pressable == 0 ? "nothing can be pressed any more" : null;
    }

    IEnumerator? GoBack() => IsForbidden(who.Top?.BackButton) ? null : Commands.Begin(who, ["hold", "Escape", "0.05"]);

    /// <summary>All controls that react to a press, each with a place where nothing else covers it.</summary>
    public Dictionary<UiObject, Vector2> Pressable()
    {
        var found = new Dictionary<UiObject, Vector2>();
        UiRoot ui = who.World.Ui;
        for (float y = Grid / 2f; y < ui.Height; y += Grid)
        {
            for (float x = Grid / 2f; x < ui.Width; x += Grid)
            {
                if (Traveller.Answering(ui.ObjectAt(new Vector2(x, y))) is { } thing && !IsForbidden(thing))
                    found.TryAdd(thing, new Vector2(x, y));
            }
        }
        return found;
    }

    static bool IsForbidden(UiObject? thing) => thing is not null && forbidden.Contains(thing.Name);
}
