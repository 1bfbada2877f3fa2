/*
 * Compares the parsed layouts with a JSON list of what the game's code expects and reports
 * mismatches through the running step. The public `Check` first stores the layouts by full name,
 * then walks the list package by package and hands each listed item to the private `Check`, which
 * tests children through `CheckChild`. Mismatches are gathered rather than thrown, so one build
 * shows many of them; `InterfaceStep` stops before packing if there are any.
 */
using System.Text.Json.Nodes;
using Saltwing.Engine.Ui.Layout;

namespace Saltwing.Content.Interface;

/// <summary>Checks that each component has everything that the game's code uses: address, kind, children, controllers and transitions.</summary>
sealed class ComponentNames(StepRun run, string list)
{
    /// <summary>
    /// Keyed by package and item, as in "Main.Row". `KindOf` and `ClassOf` look up items of other
    /// packages here, so it must be filled completely before the first comparison.
    /// </summary>
    readonly Dictionary<string, LayoutFile> layouts = [];

    public void Check(List<LayoutFile> all)
    {
        foreach (LayoutFile? layout in all) layouts[layout.Package + "." + layout.Item] = layout;
        // On null, `ReadJson` has already reported the syntax error or the repeated name.
        if (run.ReadJson(list) is not JsonObject packages) return;
        foreach (var (package, facts) in packages)
        {
            // a package without any layout is skipped; once it has one, it must be complete
            if (!all.Exists(l => l.Package == package)) continue;
            foreach (var (item, wanted) in facts!["items"]!.AsObject())
            {
                if (layouts.TryGetValue(package + "." + item, out LayoutFile? layout)) Check(layout, wanted!.AsObject());
                else run.Error(list, 0, $"the package {package} has no layout {item}.ui");
            }
        }
    }

    void Check(LayoutFile layout, JsonObject wanted)
    {
        // "class" is optional in the list: without it, the class must be named like the item.
        string address = (string)wanted["address"]!, kind = (string)wanted["kind"]!, name = (string?)wanted["class"] ?? layout.Item;
        if (layout.Address != address) Error(layout, 1, $"the address is {address}, not {layout.Address}");
        if (layout.Kind != kind) Error(layout, 1, $"{layout.Item} is a {kind}, not a {layout.Kind}");
        if (layout.ClassName != name) Error(layout, 1, $"the class is {name}, not {layout.ClassName}");
        foreach (var (controller, pages) in Of(wanted, "controllers"))
        {
            // Pages are compared by number, not by name: with three wanted and two present, the
            // error names the three wanted ones.
            LayoutController? own = layout.Controllers.Find(c => c.Name == controller);
            if (own is null) Error(layout, 1, $"there is no controller {controller}");
            else if (own.Pages.Length < pages!.AsArray().Count)
                Error(layout, own.Line, $"{controller} needs a page each for: {string.Join("; ", pages.AsArray().Select(p => (string?)p))}");
        }
        foreach (var (child, type) in Of(wanted, "children")) CheckChild(layout, child, (string)type!);
        foreach (var (transition, labels) in Of(wanted, "transitions"))
        {
            LayoutTransition? own = layout.Transitions.Find(t => t.Name == transition);
            if (own is null) Error(layout, 1, $"there is no transition {transition}");
            // For a missing transition `own?.` gives null, which is not equal to false, so its
            // labels add no further errors.
            foreach (JsonNode? label in labels!.AsArray())
                if (own?.Tracks.Exists(t => t.Label == (string?)label) == false) Error(layout, own.Line, $"{transition} has no label {label}");
        }
    }

    void CheckChild(LayoutFile layout, string name, string type)
    {
        if (layout.Flat().FirstOrDefault(n => n.Name == name) is not { } child)
        {
            Error(layout, 1, $"there is no child {name} ({type})");
            return;
        }
        string[] words = type.Split(' ');
        // A short name means an item of the same package: in package Main, "Row" becomes
        // "Main.Row". Names with a dot, and words for which `LayoutWords` has a class, stay as
        // they are.
        string kind = words[0], given = child.Kind.Contains('.') || LayoutWords.ClassOf(child.Kind) is not null ? child.Kind
            : layout.Package + "." + child.Kind;
        // Three matches are accepted: the exact name; an item whose layout has the wanted kind,
        // such as "Main.Close" for "button"; and a button, label or bar where just a "component"
        // is wanted.
        if (given != kind && KindOf(given) != kind && !(kind == "component" && KindOf(given) is "button" or "label" or "bar"))
            Error(layout, child.Line, $"{name} is a {kind}, not a {child.Kind}");
        // A wanted type may have a second word, the class of the rows, as in "list Main.Row". It
        // is compared only if the child names an item for its rows.
        string? rows = child.Words.Find(w => w.Key == "items")?.Values[0];
        if (words.Length > 1 && rows is not null && ClassOf(rows.Contains('.') ? rows : layout.Package + "." + rows) != words[1])
            Error(layout, child.Line, $"the rows of {name} are {words[1]}, not {rows}");
    }

    /// <summary>The kind of an item, also for items of other packages.</summary>
    string KindOf(string kind) => layouts.TryGetValue(kind, out LayoutFile? layout) ? layout.Kind : kind;

    /// <summary>
    /// Gives the package and class, which may differ from the item's name. An item without a layout
    /// comes back unchanged.
    /// </summary>
    string ClassOf(string item) => layouts.TryGetValue(item, out LayoutFile? layout) ? layout.Package + "." + layout.ClassName : item;

    void Error(LayoutFile layout, int line, string reason) => run.Error(run.Content.At("ui", layout.Package, layout.Item + ".ui"), line, reason);

    /// <summary>
    /// A section missing from the list counts as empty, so nothing is demanded for it.
    /// </summary>
    static IEnumerable<KeyValuePair<string, JsonNode?>> Of(JsonObject wanted, string key) => wanted[key]?.AsObject() ?? [];
}
