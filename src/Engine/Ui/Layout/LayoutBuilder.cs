/*
 * Turns a parsed layout into live objects below a component that already exists. The component
 * gets its controllers and its own properties first; then the children are made, styled, placed
 * and added in drawing order. After that the page rules are attached to the controllers, and the
 * transitions come last. The page rules find their objects through a dictionary from layout nodes
 * to objects, so they have to wait until the whole tree is made. A fault in the layout leaves as
 * an exception that names package, item and line.
 */
using System.Globalization;
using System.Numerics;

namespace Saltwing.Engine.Ui.Layout;

/// <summary>Creates the children of a component from its layout.</summary>
sealed class LayoutBuilder(LayoutFile file, UiComponent target)
{
    /// <summary>
    /// Filled by AddAll and read by AddGears. Rows of a list are not in it, and LayoutFile.Flat
    /// leaves them out too, so the lookup by node succeeds.
    /// </summary>
    readonly Dictionary<LayoutNode, UiObject> made = [];

    public static void Build(LayoutFile file, UiComponent target) => new LayoutBuilder(file, target).Build();

    void Build()
    {
        target.Name = file.Item;
        foreach (LayoutController c in file.Controllers)
            target.AddController(new UiController(c.Name, c.Pages) { Owner = target }).SetQuietly(c.Start);
        // The component's own size has to be applied before AddAll, which takes its width and
        // height as the room for the children.
        Apply(target, file.Words);
        AddAll(file.Children, null, new Rect(0, 0, target.Width, target.Height));
        foreach (LayoutNode node in file.Flat())
            AddGears(node);
        foreach (LayoutTransition t in file.Transitions)
            target.AddTransition(new TransitionBuilder(file, target).Build(t));
    }

    void AddAll(List<LayoutNode> nodes, UiGroup? group, Rect room)
    {
        foreach (LayoutNode node in nodes)
        {
            UiObject child = Make(node);
            made[node] = child;
            child.Name = node.Name;
            child.Group = group;
            // Apply goes before Place, because Place falls back on the width and height that the
            // object has by then.
            Apply(child, node.Words);
            Place(child, node.Words, room);
            // Members are placed in the coordinates of the component, not of the group: in a group
            // at x 100, a member with left 20 is put at 120 before Arrange runs.
            if (child is UiGroup inner)
            {
                // members need a reference to their group, but the group is added after them, because it is drawn over them
                AddAll(node.Members, inner, new Rect(child.X, child.Y, child.Width, child.Height));
                target.AddChild(inner);
                // A group with a width or a height keeps its size. Wrapping measures the members,
                // so it comes after they are placed and before they are arranged.
                if (inner.Width == 0 && inner.Height == 0)
                    Wrap(inner);
                inner.Arrange();
            }
            else
            {
                target.AddChild(child);
                if (child is UiList list)
                    AddRows(list, node.Members);
            }
        }
    }

    /// <summary>Adds the fixed rows of a list, such as tabs.</summary>
    void AddRows(UiList list, List<LayoutNode> rows)
    {
        foreach (LayoutNode node in rows)
        {
            UiObject row = list.AddItemFromPool();
            row.Name = node.Name;
            Apply(row, node.Words);
        }
    }

    UiObject Make(LayoutNode node)
    {
        try
        {
            return node.Kind switch
            {
                "text" => new UiText(),
                "rich" => new UiRichText(),
                "input" => new UiTextInput(),
                "image" => new UiImage(),
                "loader" => new UiLoader(),
                "effect" => new UiEffect(),
                "graph" => new UiGraph(),
                "group" => new UiGroup(),
                "list" => new UiList(),
                "component" => new UiComponent(),
                "button" => new UiButton(),
                "label" => new UiLabel(),
                "bar" => new UiProgressBar(),
                "slider" => new UiSlider(),
                _ => UiObject.Root.Packages.Create(AddressOf(node.Kind))
                    ?? throw new LayoutFault(node.Line, $"there is no kind or item {node.Kind}"),
            };
        }
        catch (LayoutFault fault) when (fault.Item.Length == 0)
        {
            // The filter lets a fault pass that already names its item, so a fault from a nested
            // item keeps the place where it arose.
            throw fault.In(file);
        }
    }

    string AddressOf(string item) => item.StartsWith("ui://") ? item
        : "ui://" + (item.Contains('.') ? item.Replace('.', '/') : file.Package + "/" + item);

    /// <summary>Applies all properties except those of the position.</summary>
    void Apply(UiObject thing, List<LayoutWord> words)
    {
        foreach (LayoutWord word in words)
        {
            try
            {
                if (!PropertySetter.Set(thing, word, AddressOf, target))
                    throw new LayoutFault(word.Line, $"{word.Key} does not fit a {thing.GetType().Name}");
            }
            catch (LayoutFault fault) when (fault.Item.Length == 0)
            {
                throw fault.In(file);
            }
            catch (ArgumentException unknown)
            {
                // a page that the controller does not have
                throw new LayoutFault(word.Line, unknown.Message).In(file);
            }
        }
    }

    /// <summary>Sets position and size. The edges named in the layout also decide how the object follows a change of its parent's size.</summary>
    static void Place(UiObject thing, List<LayoutWord> words, Rect room)
    {
        (float x, float width, Align across) = Side(words, "left", "right", "centre", room.Width, thing.Width);
        (float y, float height, Align down) = Side(words, "top", "bottom", "middle", room.Height, thing.Height);
        // A text of fixed size without a height gets 1.4 times its font size, rounded up: size 18
        // gives 25.2, so 26.
        if (thing is UiText { AutoSize: AutoSize.None } && height == 0f)
            height = MathF.Ceiling(((UiText)thing).Style.Size * 1.4f);
        thing.Size = new Vector2(width, height);
        thing.Position = new Vector2(room.X + x, room.Y + y);
        thing.Pin = new Pin(across, down);
    }

    /// <summary>
    /// Works out one axis. In a room of 480 with a length of 100, right 32 gives 480 - 32 - 100 =
    /// 348, centre 0 gives 190, and left 20 with right 30 stretches the length to 430. Two edges
    /// win over a centre, and a centre wins over left alone.
    /// </summary>
    static (float At, float Length, Align Align) Side(List<LayoutWord> words, string start, string end, string centre, float room, float length)
    {
        float? from = Value(words, start), to = Value(words, end), middle = Value(words, centre);
        if (words.Find(w => w.Key == "fill") is { } fill)
            from = to = fill.Values.Length > 0 ? Number(fill.Values[0]) : 0f;
        // Read after fill, so it replaces the near edge that fill or left has set. The first value
        // is for x, the second for y.
        if (words.Find(w => w.Key == "at") is { } at)
            from = Number(at.Values[start == "left" ? 0 : 1]);
        return (from, to, middle) switch
        {
            ({ } a, { } b, _) => (a, MathF.Max(0f, room - a - b), Align.Both),
            (null, { } b, _) => (room - b - length, length, Align.End),
            (_, _, { } m) => (MathF.Round((room - length) / 2 + m), length, Align.Centre),
            _ => (from ?? 0f, length, Align.Start),
        };
    }

    /// <summary>
    /// Null means that the word is missing. A word without a value counts as 0, so a plain right
    /// puts the object at the very edge.
    /// </summary>
    static float? Value(List<LayoutWord> words, string key) =>
        words.Find(w => w.Key == key) is { } word ? word.Values.Length > 0 ? Number(word.Values[0]) : 0f : null;

    internal static float Number(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);

    /// <summary>Gives a group without a size the size of its members.</summary>
    static void Wrap(UiGroup group)
    {
        List<UiObject> members = group.Members.ToList();
        // Max throws on an empty sequence, so a group without members keeps its size of zero.
        if (members.Count == 0)
            return;
        Vector2 end = Vector2.Zero;
        if (group.Flow == Flow.Free)
        {
            foreach (UiObject m in members)
                end = Vector2.Max(end, m.Position + m.Size - group.Position);
        }
        else
        {
            // There is one gap less than there are members: three of width 40 in a row with gap 8
            // make 120 + 16 = 136.
            float gaps = group.Gap * (members.Count - 1);
            end = group.Flow == Flow.Row
                ? new Vector2(members.Sum(m => m.Width) + gaps, members.Max(m => m.Height))
                : new Vector2(members.Max(m => m.Width), members.Sum(m => m.Height) + gaps);
        }
        // the group keeps the edge or centre that its layout names, so it grows away from that
        Vector2 move = new(Back(group.Pin.Across, end.X), Back(group.Pin.Down, end.Y));
        group.Size = end;
        group.Position += move;
    }

    /// <summary>
    /// With right 32 in a room of 480, the empty group stands at 448. When it becomes 100 wide it
    /// moves by -100 to 348, so its right edge stays at 448.
    /// </summary>
    static float Back(Align align, float length) => align switch { Align.End => -length, Align.Centre => -length / 2, _ => 0 };

    /// <summary>
    /// Page lines without properties each become a filter for visibility. Those with properties are
    /// joined into one PageValue for each controller, so that they share one reset.
    /// </summary>
    void AddGears(LayoutNode node)
    {
        UiObject thing = made[node];
        foreach (LayoutPage page in node.Pages.Where(p => p.Words.Count == 0))
        {
            UiController controller = target.GetController(page.Controller)!;
            controller.Add(new PageFilter(thing, [.. page.Pages.Select(controller.IndexOf)]));
        }
        foreach (IGrouping<string, LayoutPage> same in node.Pages.Where(p => p.Words.Count > 0).GroupBy(p => p.Controller))
        {
            UiController controller = target.GetController(same.Key)!;
            var set = new Dictionary<int, Action>();
            foreach (LayoutPage page in same)
            {
                foreach (string name in page.Pages)
                    set[controller.IndexOf(name)] = () => Change(thing, node, page.Words);
            }
            // The reset covers the properties of all these pages: if one page changes the size and
            // another the look, going from the first to the second must restore the size.
            HashSet<string> changed = same.SelectMany(p => p.Words).Select(w => w.Key).ToHashSet();
            Action reset = PropertySetter.Remember(thing, changed);
            foreach (int number in set.Keys.ToArray())
            {
                // The old action needs its own variable. If the new one read it from the
                // dictionary when called, it would find itself and never end.
                Action own = set[number];
                // undo the changes of the previous page first
                set[number] = () =>
                {
                    reset();
                    own();
                };
            }
            controller.Add(new PageValue(set, reset));
        }
    }

    void Change(UiObject thing, LayoutNode node, List<LayoutWord> words)
    {
        Apply(thing, words);
        if (words.Exists(w => PropertySetter.IsPlace(w.Key)))
        {
            // Place works out both axes anew, so it needs the node's own words as well. With right
            // 32 and top 10 in the node and right 60 on the page, the object moves to right 60 and
            // keeps top 10.
            List<LayoutWord> all = node.Words.Where(w => !words.Exists(o => o.Key == w.Key)).Concat(words).ToList();
            Place(thing, all, PropertySetter.RoomOf(thing));
        }
    }
}

/// <summary>An error in a layout, with its place in the file.</summary>
public sealed class LayoutFault(int line, string reason, string package = "", string item = "")
    : Exception(item.Length == 0 ? reason : $"{package}/{item}.ui:{line}: {reason}")
{
    public int Line { get; } = line;

    public string Reason { get; } = reason;

    public string Package { get; } = package;

    public string Item { get; } = item;

    /// <summary>
    /// Makes a copy, because the message is composed in the constructor. With the file known it
    /// reads like Basics/TopBar.ui:12: reason.
    /// </summary>
    internal LayoutFault In(LayoutFile file) => new(Line, Reason, file.Package, file.Item);
}
