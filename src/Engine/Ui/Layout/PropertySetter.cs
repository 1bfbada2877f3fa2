/*
 * Translates the words of a layout into assignments on objects and can take a snapshot to undo
 * them. Set handles the properties common to all objects and passes the rest to SetSpecial, which
 * chooses by the type of the object and the key together. The result false means that the property
 * does not fit the object, while a wrong value raises a LayoutFault with its line. Words take
 * effect one by one, so some depend on earlier ones, such as "snaps" on an existing Scroll.
 * Remember has to run before the values are changed, since it reads them at once and writes them
 * back when its action is called.
 */
using System.Numerics;

namespace Saltwing.Engine.Ui.Layout;

/// <summary>Applies the properties of a layout to objects.</summary>
static class PropertySetter
{
    /// <summary>
    /// Keys that concern position and size. Set accepts them but carries out only "size"; Remember
    /// saves position, size and pin together as soon as one of them occurs.
    /// </summary>
    static readonly HashSet<string> places = ["at", "left", "right", "top", "bottom", "centre", "middle", "fill", "size"];

    public static bool IsPlace(string key) => places.Contains(key);

    /// <returns>false when the object has no such property</returns>
    public static bool Set(UiObject o, LayoutWord word, Func<string, string> addressOf, UiComponent owner)
    {
        string first = word.Values.Length > 0 ? word.Values[0] : "";
        // A missing or unreadable number counts as 0, so "row" without a value gives a gap of 0.
        // The invariant culture keeps the point as decimal sign on every system.
        float n = word.Values.Length > 0 && float.TryParse(first, System.Globalization.CultureInfo.InvariantCulture, out float number) ? number : 0f;
        float m = word.Values.Length > 1 && float.TryParse(word.Values[1], System.Globalization.CultureInfo.InvariantCulture, out number) ? number : 0f;
        switch (word.Key)
        {
            // A negative number keeps the present measure: "size -1 40" turns an object of 200 by
            // 30 into one of 200 by 40.
            case "size": o.Size = new Vector2(n < 0 ? o.Width : n, m < 0 ? o.Height : m); return true;
            // A single number scales both directions, so "scale 2" gives (2, 2) and not (2, 0).
            case "scale": o.Scale = new Vector2(n, word.Values.Length > 1 ? m : n); return true;
            case "turn": o.Rotation = n; return true;
            case "pivot": o.Pivot = new Vector2(n, m); return true;
            case "order": o.SortingOrder = (int)n; return true;
            case "alpha": o.Alpha = n; return true;
            case "hidden": o.Visible = false; return true;
            case "greyed": o.Greyed = true; return true;
            case "untouchable": o.Touchable = false; return true;
            case "look": return SetLook(o, word, first);
            // Two failures differ here: an unknown colour throws, whereas a valid colour on an
            // object that cannot take one returns false.
            case "colour": return SetColour(o, Palette.ColourOf(first)
                ?? throw new LayoutFault(word.Line, $"{first} is no colour of the palette and no #RRGGBB"));
            case "title": return SetTitle(o, UiObject.Root.Translate(first));
            // Both words end up in the same member of the object; an icon only gets a prefix to
            // its address, so the later of the two wins.
            case "icon": return SetPicture(o, "icon:" + first);
            case "url": return SetPicture(o, first);
            // Place words other than "size" return true without changing anything, so that they do
            // not count as unknown.
            default: return places.Contains(word.Key) || SetSpecial(o, word, first, n, m, addressOf, owner);
        }
    }

    static bool SetSpecial(UiObject o, LayoutWord word, string first, float n, float m, Func<string, string> addressOf, UiComponent owner)
    {
        // The pair decides, so a key may appear once for each type: "align" sets a text, a list or
        // a group, and on other objects it reaches the default.
        switch (o, word.Key)
        {
            case (UiTextInput input, "prompt"): input.Prompt = UiObject.Root.Translate(first); return true;
            case (UiTextInput input, "length"): input.MaxLength = (int)n; return true;
            case (UiText text, "align"): text.Align = AlignOf(word, first); return true;
            case (UiText text, "valign"): text.VerticalAlign = AlignOf(word, first); return true;
            case (UiText text, "letters"): text.Style = text.Style with { Size = n }; return true;
            case (UiText text, "weight"): text.Style = text.Style with { Weight = Named<Weight>(word, first) }; return true;
            case (UiText text, "wraps"): text.Wraps = true; return true;
            case (UiText text, "auto"): text.AutoSize = Named<AutoSize>(word, first); return true;
            case (IPicture image, "amount"): image.FillAmount = n; return true;
            case (IPicture image, "from"): image.FillFrom = Named<FillFrom>(word, first); return true;

            case (UiList list, "items"): list.DefaultItem = addressOf(first); return true;
            // Flow is assigned before Rolls is called, because Rolls reads the list's direction.
            // The one number becomes the gap in both directions.
            case (UiList list, "row"): (list.Flow, list.Gap) = (ListFlow.Row, new Vector2(n)); return Rolls(list);
            case (UiList list, "column"): (list.Flow, list.Gap) = (ListFlow.Column, new Vector2(n)); return Rolls(list);
            case (UiList list, "grid"): (list.Flow, list.Gap) = (ListFlow.Grid, new Vector2(n)); return Rolls(list);
            case (UiList list, "across"): (list.Flow, list.Gap) = (ListFlow.GridAcross, new Vector2(n)); return Rolls(list);
            case (UiList list, "length"): list.PerLine = (int)n; return true;
            case (UiList list, "align"): list.Align = AlignOf(word, first); return true;
            case (UiList list, "keepsize"): list.Stretches = false; return true;
            case (UiList list, "select"): list.SelectionMode = Named<SelectionMode>(word, first); return true;
            case (UiGroup group, "row"): (group.Flow, group.Gap) = (Flow.Row, n); return true;
            case (UiGroup group, "column"): (group.Flow, group.Gap) = (Flow.Column, n); return true;
            case (UiGroup group, "align"): group.Align = AlignOf(word, first); return true;

            case (UiSlider slider, "step"): slider.Step = n; return true;
            case (UiProgressBar bar, "value"): bar.Value = n; return true;
            case (UiProgressBar bar, "min"): bar.Min = n; return true;
            case (UiProgressBar bar, "max"): bar.Max = n; return true;
            case (UiButton button, "toggle"): button.Mode = ButtonMode.Toggle; return true;
            case (UiButton button, "choice"): button.Mode = ButtonMode.Choice; return true;
            case (UiButton button, "keeps"): button.SelectsItself = false; return true;
            case (UiButton button, "sound"): button.Sound = first; return true;
            case (UiButton button, "opens"):
                // The controller is looked up in the owner, not in the button, and has to exist by
                // the time this word is applied. The second value names the page.
                UiController controller = owner.GetController(first) ?? throw new LayoutFault(word.Line, $"there is no controller {first}");
                button.SelectsPage(controller, controller.IndexOf(word.Values[1]));
                return true;

            case (UiComponent c, "through"): c.Opaque = false; return true;
            case (UiComponent c, "solid"): c.Opaque = true; return true;
            case (UiComponent c, "clips"): c.Clips = true; return true;
            // "across" gives (true, false), "both" gives (true, true), and everything else,
            // including no value, gives (false, true), which is scrolling down only.
            case (UiComponent c, "scrolls"): c.MakeScrollable(first is "across" or "both", first is not "across"); return true;
            // This and the next two cases match only while the component has a Scroll. Without one
            // they fall to the default and return false, so the word that makes it scrollable has
            // to come first.
            case (UiComponent { Scroll: { } scroll }, "snaps"): scroll.Snaps = true; return true;
            case (UiComponent { Scroll: { } scroll }, "paged"): scroll.Paged = true; return true;
            case (UiComponent { Scroll: { } scroll }, "nobar"): scroll.ShowsBar = false; return true;
            case (UiComponent c, "page"):
                // Unlike "opens", this looks among the component's own controllers, so it chooses
                // the page that a nested component shows.
                UiController own = c.GetController(first) ?? throw new LayoutFault(word.Line, $"{c.Name} has no controller {first}");
                own.SelectedPage = word.Values[1];
                return true;
            default: return false;
        }
    }

    /// <summary>
    /// Makes the list scroll in the one direction in which it runs. It returns true so that the
    /// cases above can end with it.
    /// </summary>
    static bool Rolls(UiList list)
    {
        list.MakeScrollable(!list.Down, list.Down);
        return true;
    }

    static bool SetLook(UiObject o, LayoutWord word, string name)
    {
        // Text styles go first for objects with text, so a name that is both a style and a look
        // acts as a style there. On an object without text a style name is no match and ends in
        // the fault, unless a look has the same name.
        if (o is UiText text && Palette.HasTextStyle(name))
            text.Style = Palette.TextStyleOf(name);
        else if (o is UiTitled titled && Palette.HasTextStyle(name))
            titled.TitleStyle = Palette.TextStyleOf(name);
        else if (Looks.Has(name))
            o.Look = name;
        else
            throw new LayoutFault(word.Line,
                $"{name} is no look, text style or property{LayoutWords.Nearest(name, Palette.TextStyles.Concat(Looks.Names).Concat(LayoutWords.Properties.Keys))}");
        return true;
    }

    /// <summary>
    /// Each type keeps its colour in another member. Types without one return false, which Set
    /// passes on to its caller.
    /// </summary>
    static bool SetColour(UiObject o, Colour colour)
    {
        switch (o)
        {
            case UiText text: text.Colour = colour; return true;
            case IPicture image: image.Colour = colour; return true;
            case UiGraph graph: graph.Colour = colour; return true;
            case UiTitled titled: titled.TitleColour = colour; return true;
            default: return false;
        }
    }

    static bool SetTitle(UiObject o, string text)
    {
        switch (o)
        {
            case UiText plain: plain.Text = text; return true;
            case UiTitled titled: titled.Title = text; return true;
            default: return false;
        }
    }

    static bool SetPicture(UiObject o, string address)
    {
        switch (o)
        {
            case IPicture image: image.Url = address; return true;
            case UiTitled titled: titled.Icon = address; return true;
            default: return false;
        }
    }

    /// <summary>
    /// Both axes share the three values of Align, so "left" and "top" both give Start. The caller's
    /// property decides which axis is meant.
    /// </summary>
    static Align AlignOf(LayoutWord word, string name) => name switch
    {
        "left" or "top" => Align.Start,
        "centre" or "middle" => Align.Centre,
        "right" or "bottom" => Align.End,
        _ => throw new LayoutFault(word.Line, $"{word.Key} is left, centre, right, top, middle or bottom, not {name}"),
    };

    /// <summary>
    /// Ignores case, so layouts can write the members of an enum in small letters, which is also
    /// how the fault lists them.
    /// </summary>
    static T Named<T>(LayoutWord word, string name) where T : struct, Enum => Enum.TryParse(name, true, out T value) ? value
        : throw new LayoutFault(word.Line, $"{word.Key} is one of {string.Join(", ", Enum.GetNames<T>()).ToLowerInvariant()}, not {name}");

    /// <summary>Area in which a layout places an object: that of its group or its parent.</summary>
    public static Rect RoomOf(UiObject o) => o.Group?.Bounds ?? new Rect(0, 0, o.Parent!.Width, o.Parent.Height);

    /// <summary>Returns an action that restores the current values of the given properties.</summary>
    public static Action Remember(UiObject o, HashSet<string> keys)
    {
        // The empty action makes the result callable even when nothing was saved; adding the null
        // that One returns for other keys leaves it unchanged.
        Action back = static () => { };
        foreach (string key in keys)
            back += One(o, key);
        if (keys.Overlaps(places))
        {
            // the room may have another place and size when the values are restored
            Rect room = RoomOf(o);
            // These locals are read now and kept by the action below; reading the object inside
            // the action would only give its later values.
            Vector2 at = o.Position, size = o.Size;
            Pin pin = o.Pin;
            back += () =>
            {
                // If the room began at x 10 and now begins at 30, an object saved at 50 returns to
                // 70 and so keeps its distance from the edge.
                Rect now = RoomOf(o);
                (o.Position, o.Size, o.Pin) = (at + new Vector2(now.X - room.X, now.Y - room.Y), size, pin);
                // The pin gets only the growth of the room, for example 100 when its width went
                // from 400 to 500. This follows the restored size and position, as it adjusts from
                // them.
                pin.Apply(o, new Vector2(now.Width - room.Width, now.Height - room.Height));
            };
        }
        return back;
    }

    /// <summary>
    /// Reads one value at once and returns the action that writes it back, or null for keys without
    /// a case here. Place keys are among those, as Remember handles them together.
    /// </summary>
    static Action? One(UiObject o, string key)
    {
        switch (key)
        {
            case "scale": Vector2 scale = o.Scale; return () => o.Scale = scale;
            case "turn": float turn = o.Rotation; return () => o.Rotation = turn;
            case "alpha": float alpha = o.Alpha; return () => o.Alpha = alpha;
            case "hidden": bool visible = o.Visible; return () => o.Visible = visible;
            case "greyed": bool greyed = o.Greyed; return () => o.Greyed = greyed;
            case "untouchable": bool touchable = o.Touchable; return () => o.Touchable = touchable;
            // "letters" and "weight" change parts of one Style, so the whole style is saved; if
            // both are given, the same style is simply written twice. This case has to stand
            // before the plain "look" below.
            case "look" or "colour" or "letters" or "weight" when o is UiText text: TextStyle style = text.Style; return () => text.Style = style;
            case "look": string look = o.Look; return () => o.Look = look;
            case "colour" when o is IPicture image: Colour tint = image.Colour; return () => image.Colour = tint;
            case "colour" when o is UiGraph graph: Colour? fill = graph.Colour; return () => graph.Colour = fill;
            case "colour" when o is UiTitled titled: Colour? title = titled.TitleColour; return () => titled.TitleColour = title;
            case "title" when o is UiText text: string words = text.Text; return () => text.Text = words;
            case "title" when o is UiTitled titled: string caption = titled.Title; return () => titled.Title = caption;
            // One snapshot serves both keys because SetPicture writes them to the same member. It
            // holds the full address, including any prefix.
            case "icon" or "url" when o is IPicture image: string url = image.Url; return () => image.Url = url;
            case "icon" or "url" when o is UiTitled titled: string icon = titled.Icon; return () => titled.Icon = icon;
            case "amount" when o is IPicture image: float amount = image.FillAmount; return () => image.FillAmount = amount;
            default: return null;
        }
    }
}
