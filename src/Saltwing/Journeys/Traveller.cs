using System.Collections;
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Game;

namespace Saltwing.Journeys;

/// <summary>The hands and eyes of a journey: sees windows, texts and buttons, and touches the screen and the keys.</summary>
sealed class Traveller
{
    public Traveller() => Hands = Hands.Named("fingers", this);

    World world = null!;
    Action<string, bool>? takePicture;

    public World World => world;

    public LocalServer? Server { get; init; }

    /// <summary>None for a player who travels alone.</summary>
    public Meetings? Meetings { get; init; }

    /// <summary>With which he presses and flies.</summary>
    public Hands Hands { get; set; }

    /// <summary>Ends the game and starts it again with the same profile.</summary>
    public bool WantsRestart { get; set; }

    /// <summary>A game begins: everything that follows happens in it.</summary>
    public void Enter(World begun, Action<string, bool>? picture) => (world, takePicture, WantsRestart) = (begun, picture, false);

    public UiWindow? Top => world.Ui.TopWindow;

    public string OpenWindows
    {
        get
        {
            string names = string.Join(", ", world.Ui.Windows.Where(w => w.IsShowing).Select(w => w.GetType().Name));
            return names.Length == 0 ? "none" : names;
        }
    }

    /// <param name="moving">one of many a second: nothing waits for it</param>
    public void Picture(string name, bool moving = false) => takePicture?.Invoke(name, moving);

    /// <summary>An object of the top window, by name or path; NAME[3] is the fourth row of a list.</summary>
    public UiObject Find(string path)
    {
        UiWindow window = Top ?? throw new JourneyFailure($"there is no window that could hold {path}");
        int bracket = path.IndexOf('[');
        string name = bracket < 0 ? path : path[..bracket];
        UiObject found = window.ContentPane?.GetChild(name) ?? window.ContentPane?.FindDeep(name) ?? window.FindDeep(name)
            ?? throw new JourneyFailure($"{window.GetType().Name} has no {name}");
        if (bracket < 0)
            return found;
        int end = path.IndexOf(']');
        int index = int.Parse(path[(bracket + 1)..end]);
        UiObject row = (found as UiList)?.Reach(index) ?? throw new JourneyFailure($"{name} has no row {index}");
        string below = path[(end + 1)..].TrimStart('/');
        return below.Length == 0 ? row : (row as UiComponent)?.FindDeep(below) ?? throw new JourneyFailure($"row {index} of {name} has no {below}");
    }

    /// <summary>Presses something once it stands still: a finger on a window that still opens would lift beside its button.</summary>
    public IEnumerator Press(string path)
    {
        // what never rests is pressed all the same
        const float Still = 0.5f, Patience = 1f;
        while (!world.Ui.IsCalm)
            yield return null;
        double end = world.Clock.RealTime + Patience;
        Vector2 before, now = MiddleOf(Find(path));
        do
        {
            yield return null;
            (before, now) = (now, MiddleOf(Find(path)));
        }
        while (Vector2.Distance(before, now) > Still && world.Clock.RealTime < end);
        yield return Touch(path);
    }

    /// <summary>Touches the middle of an object at once, for as long as a person would. For those who try again until it has worked.</summary>
    public IEnumerator Touch(string path)
    {
        while (!world.Ui.IsCalm || world.Ui.IsEcho(MiddleOf(Find(path))) || world.Ui.IsEcho(UiRoot.KeyPlace))
            yield return null;
        UiObject target = Find(path);
        if (!IsSeen(target))
            throw new JourneyFailure($"{path} cannot be pressed, it is hidden");
        Vector2 place = MiddleOf(target);
        UiObject? hit = world.Ui.ObjectAt(place);
        if (hit is null || !(target.Holds(hit) || hit.Holds(target)))
            throw new JourneyFailure($"{path} cannot be pressed, {(hit is null ? "nothing answers there" : hit.Path + " lies over it")}");
        yield return Hands.Press(place * world.Ui.PixelScale);
    }

    /// <summary>What answers to a press on an object: itself, or what it is a part of.</summary>
    public static UiObject? Answering(UiObject? pressed)
    {
        while (pressed is { Focusable: false, OnClick.Count: 0 })
            pressed = pressed.Parent;
        return pressed is { Greyed: true } ? null : pressed;
    }

    static bool IsSeen(UiObject thing) => thing.IsShown && (thing.Parent is not { } parent || IsSeen(parent));

    static Vector2 MiddleOf(UiObject thing) => thing.LocalToRoot(thing.Size / 2f);

    public static string TextOf(UiObject thing) => thing switch
    {
        UiText text => text.Text,
        UiTitled titled => titled.Title,
        UiComponent component => string.Join(" ", component.Children.Where(c => c.IsShown).Select(TextOf).Where(t => t.Length > 0)),
        _ => "",
    };
}
