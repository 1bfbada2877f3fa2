using System.Numerics;
using Saltwing.Engine.Ui;

namespace Saltwing.Journeys;

/// <summary>Finds the controls of a screen that cannot be reached with keys.</summary>
static partial class Reader
{
    /// <summary>Controls that a mouse can press, but that neither Tab nor the arrow keys reach.</summary>
    static List<string> Unreached(Traveller who)
    {
        UiRoot ui = who.World.Ui;
        UiObject? before = ui.Focused;
        Dictionary<Spot, UiObject> byTab = ByTab(ui), now = byTab;
        // a window that closes on any click also closes on any key
        IEnumerable<UiObject> mouse = byTab.Count == 0 ? [] : new Presser(who).Pressable().Keys;
        // left out: objects that fill the screen, which only close a window on a click beside it, as Escape does; panels that contain reachable buttons; and
        // marks on a row that do the same as the row
        List<string> faults = [.. mouse
            .Where(m => m.Size != ui.Size && !byTab.Values.Any(m.Holds) && (m.OnClick.Count > 0 || !byTab.Values.Any(t => t.Holds(m))))
            .Select(static m => $"Tab never comes to {m.Path}")];
        var byArrows = new HashSet<Spot>();
        var open = new Queue<Spot>(byTab.Keys.Take(1));
        while (open.TryDequeue(out Spot from))
        {
            if (!byArrows.Add(from))
                continue;
            foreach (UiKey way in (ReadOnlySpan<UiKey>)[UiKey.Up, UiKey.Down, UiKey.Left, UiKey.Right])
            {
                if (now.TryGetValue(from, out UiObject? thing) && Follow(ui, thing, way, open))
                    now = ByTab(ui);
            }
        }
        ui.Focus(before);
        faults.AddRange(byTab.Keys.Except(byArrows).Select(static missed => $"no arrow leads to {missed.Path}"));
        return faults;
    }

    /// <summary>A control by its place, because a list that scrolls uses its rows again for other items.</summary>
    readonly record struct Spot(string Path, Vector2 Place)
    {
        public static Spot Of(UiObject thing) => new(thing.Path, thing.LocalToRoot(thing.Size / 2f));
    }

    /// <summary>All controls to which the Tab key leads.</summary>
    static Dictionary<Spot, UiObject> ByTab(UiRoot ui)
    {
        var all = new Dictionary<Spot, UiObject>();
        ui.Focus(null);
        for (ui.Press(UiKey.Next); ui.Focused is { } next && all.TryAdd(Spot.Of(next), next);)
            ui.Press(UiKey.Next);
        return all;
    }

    /// <summary>Presses an arrow key until the focus has left the control, or the list if it scrolls, and notes the controls that it came to.</summary>
    /// <returns>true if a list has scrolled, so that its rows have to be found anew</returns>
    static bool Follow(UiRoot ui, UiObject from, UiKey way, Queue<Spot> met)
    {
        const int LongText = 100;
        // in a text field the arrows move the caret first, and in a long text they scroll
        int steps = from switch { UiTextInput text => text.Text.Length + 2, UiComponent { Scroll: not null } => LongText, _ => 1 };
        UiComponent? list = from.Parent;
        while (list is not (null or UiList { IsVirtual: true }))
            list = list.Parent;
        Vector2 place = list?.Scroll!.Position ?? default;
        bool scrolled = false;
        UiObject? last;
        ui.Focus(from);
        do
        {
            last = ui.Focused;
            ui.Press(way);
            scrolled |= list is not null && list.Scroll!.Position != place;
            if (!scrolled || !list!.Holds(ui.Focused))
                met.Enqueue(Spot.Of(ui.Focused!));
        }
        // a list that has scrolled is followed to its end
        while (--steps > 0 ? ui.Focused == from : scrolled && ui.Focused != last && list!.Holds(ui.Focused));
        if (scrolled)
            list!.Scroll!.Position = place;
        return scrolled;
    }
}
