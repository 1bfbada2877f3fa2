using System.Collections;
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Game;

namespace Saltwing.Journeys;

/// <summary>Presses whatever a mouse can reach, wherever that leads, and now and then goes back. The game must bear it.</summary>
sealed class Presser(Traveller who)
{
    /// <summary>Pixels between the places where he looks for something to press: no button is smaller.</summary>
    const float Grid = 16f;

    /// <summary>One press in so many leads back.</summary>
    const int Back = 6;

    /// <summary>Seconds, of the game and of the machine, until a screen must stand and answer.</summary>
    const float Patience = 20f;

    /// <summary>They end the game or the account.</summary>
    static readonly string[] forbidden = ["btnQuit", "btn_QuitGame", "AccountCancellationBtn"];

    readonly Chance chance = new(who.World.Chance.Seed);

    public IEnumerator Press(float seconds)
    {
        string? error = null;
        Action<LogLevel, string> log = Log.Sink;
        Log.Sink = (level, text) =>
        {
            log(level, text);
            // the server's own errors come as its words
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
    }

    /// <summary>Another language begins the game anew, and its clock with it.</summary>
    IEnumerator PressOne(World world)
    {
        Clock clock = world.Clock;
        double end = clock.RealTime + Patience, patience = clock.Wall + Patience;
        Dictionary<UiObject, Vector2> all = Pressable();
        while (Fault(all.Count) is { } fault)
        {
            if (clock.RealTime > end && clock.Wall > patience)
                throw new JourneyFailure(fault);
            // a lesson in flying has moments without a button
            yield return all.Count == 0 ? GoBack() : null;
            all = Pressable();
        }
        var (thing, place) = all.ElementAt(chance.Range(0, all.Count));
        bool back = chance.Range(0, Back) == 0;
        Log.Info($"press {(back ? "back" : thing.Path)}");
        yield return back ? GoBack() : who.Hands.Press(thing, place * who.World.Ui.PixelScale);
        for (end = clock.RealTime + chance.Value; clock.RealTime < end && who.World == world;)
            yield return null;
    }

    string? Fault(int pressable)
    {
        int screens = who.World.Ui.Windows.OfType<SimpleWindow>().Count(static w => w is { IsShowing: true, IsPopup: false, TakesFocus: true });
        // a battle's results lie over the flight
        return screens == 0 ? "no screen stands"
            : screens > 1 && !SceneMgr.isFightScene ? "screens lie over each other"
            : pressable == 0 ? "nothing can be pressed any more" : null;
    }

    IEnumerator? GoBack() => IsForbidden(who.Top?.BackButton) ? null : Commands.Begin(who, ["hold", "Escape", "0.05"]);

    /// <summary>All that answers somewhere on the screen, with a place where nothing else covers it.</summary>
    public Dictionary<UiObject, Vector2> Pressable()
    {
        var found = new Dictionary<UiObject, Vector2>();
        UiRoot ui = who.World.Ui;
        for (float y = Grid / 2f; y < ui.Height; y += Grid)
        {
            for (float x = Grid / 2f; x < ui.Width; x += Grid)
            {
                UiObject? thing = ui.ObjectAt(new Vector2(x, y));
                while (thing is not null && !Answers(thing))
                    thing = thing.Parent;
                if (thing is not null && !IsForbidden(thing))
                    found.TryAdd(thing, new Vector2(x, y));
            }
        }
        return found;
    }

    static bool Answers(UiObject thing) => !thing.Greyed && (thing.Focusable || thing.OnClick.Count > 0);

    static bool IsForbidden(UiObject? thing) => thing is not null && forbidden.Contains(thing.Name);
}
