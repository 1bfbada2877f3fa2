using System.Collections;
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Game;

namespace Saltwing.Journeys;

/// <summary>The player of a journey: sees windows, texts and buttons, and touches the screen and the keys.</summary>
sealed class Traveller
{
    public Traveller() => Hands = Hands.Named("fingers", this);

    World world = null!;
    Action<string, bool>? takePicture;

    public World World => world;

    public LocalServer? Server { get; init; }

    /// <summary>Null when the journey has only one player.</summary>
    public Meetings? Meetings { get; init; }

    /// <summary>Input device for pressing buttons and for flying.</summary>
    public Hands Hands { get; set; }

    /// <summary>True when the game should end and start again with the same profile.</summary>
    public bool WantsRestart { get; set; }

    /// <summary>Called when a game begins. All later commands act in this game.</summary>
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

    /// <param name="moving">true for pictures of a film, which do not wait until everything is drawn</param>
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

    /// <summary>Presses an object when it has stopped moving. In a window that is still opening, the press could end beside the button.</summary>
    public IEnumerator Press(string path)
    {
        // an object that never stops moving is pressed anyway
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

    /// <summary>Touches the middle of an object at once, for as long as a person would. For callers that try again until it has worked.</summary>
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

    /// <summary>The object that reacts to a press on another one: itself or one of its parents.</summary>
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
