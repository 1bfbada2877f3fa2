/*
 * Parses the text of a layout into a LayoutFile, line by line, without creating interface objects.
 * The first line with content is the header; for later ones, indentation and first word decide how
 * they are read. The methods share a cursor over the tokens of the current line, a stack of open
 * children and the transition being read. Names are looked up in what was read so far, so a
 * controller stands above the lines that use it, and a child above the transition that moves it.
 * Problems go to the file's error list, and a final check walks the finished tree.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Saltwing.Engine.Ui.Layout;

/// <summary>Reads a .ui file. It continues after an error, so that all errors are reported at once.</summary>
public sealed class LayoutReader
{
    static readonly string[] beginnings = { "component", "button", "label", "bar", "slider" };

    readonly LayoutFile file;

    // open parent lines, by their indentation
    readonly Stack<KeyValuePair<int, LayoutNode>> open = new Stack<KeyValuePair<int, LayoutNode>>();
    /// <summary>
    /// Set while the lines below a transition are read, until a line without indentation. It
    /// decides whether an indented line is a motion or a child.
    /// </summary>
    LayoutTransition? transition;
    List<string> tokens = new List<string>();
    /// <summary>
    /// The line number counts from 1 and goes into errors and entries. The other is the index of
    /// the token that Take returns next.
    /// </summary>
    int line, next;

    LayoutReader(LayoutFile file) => this.file = file;

    public static LayoutFile Read(string package, string item, string text)
    {
        var file = new LayoutFile { Package = package, Item = item, ClassName = item };
        new LayoutReader(file).ReadAll(text);
        return file;
    }

    void ReadAll(string text)
    {
        bool header = true;
        string[] lines = text.Replace("\r", "").Split('\n');
        for (line = 1; line <= lines.Length; line++)
        {
            string content = lines[line - 1];
            int indent = content.Length - content.TrimStart(' ').Length;
            if (content.Contains('\t'))
                Error("a tab; indent and separate with spaces");
            tokens = LayoutTokens.Of(content);
            next = 0;
            // A line without tokens neither closes an open parent nor counts as the header.
            if (tokens.Count == 0)
                continue;
            if (header)
                ReadHeader();
            else
                ReadLine(indent);
            header = false;
        }
        if (header)
            file.Errors.Add(new LayoutError(1, "the file is empty; it begins with a kind, like: component ui://cfqbdlcwqph553 480x48"));
        Check();
    }

    void ReadHeader()
    {
        file.Kind = Take();
        if (!beginnings.Contains(file.Kind))
            Error("no layout begins with " + file.Kind + "; it begins with one of " + string.Join(", ", beginnings));
        // Each branch takes at least one token, so the loop ends even on words that mean nothing.
        while (next < tokens.Count)
        {
            string word = tokens[next];
            if (word.StartsWith("ui://", StringComparison.Ordinal))
                file.Address = Take();
            else if (word == "class")
            {
                next++;
                file.ClassName = Take();
            }
            else if (word == "base")
            {
                next++;
                file.BaseClass = Take();
            }
            else
                ReadWord(file.Words);
        }
        // The prefix has 5 characters and the package id 8, so with at least one for the item the
        // shortest address has 14. An item without an address passes.
        if (file.Address.Length > 0 && file.Address.Length < 14)
            Error("the address " + file.Address + " has no package id of 8 characters with an item id behind it");
        if (!file.Words.Any(w => w.Key == "size"))
            Error("the first line needs a size, like 480x260");
    }

    void ReadLine(int indent)
    {
        // Closes lines that are as deep as this one or deeper, which leaves its parent on top.
        // After a group at 0 and a text at 2, another line at 2 closes the text and finds the
        // group; a line at 4 finds the text.
        while (open.Count > 0 && open.Peek().Key >= indent)
            open.Pop();
        if (indent == 0)
            transition = null;
        switch (tokens[0])
        {
            case "controller" when indent == 0: ReadController(); break;
            case "transition" when indent == 0: ReadTransition(); break;
            case "in" when indent > 0: ReadPage(false); break;
            case "when" when indent > 0: ReadPage(true); break;
            default:
                if (transition is not null)
                    ReadTrack();
                else
                    ReadNode(indent);
                break;
        }
    }

    void ReadNode(int indent)
    {
        var node = new LayoutNode { Kind = Take(), Line = line };
        if (next >= tokens.Count)
            Error("a child needs a name after its kind, or - when no code needs it");
        node.Name = Take();
        if (node.Name == "-")
            node.Name = "";
        else if (LayoutWords.Properties.ContainsKey(node.Name) && next < tokens.Count && IsNumber(tokens[next]))
            Error("the child has no name; write " + node.Kind + " NAME " + node.Name + " …, or - when no code needs it");
        while (next < tokens.Count)
            ReadWord(node.Words);
        LayoutNode? above = open.Count > 0 ? open.Peek().Value : null;
        if (indent > 0 && above is null)
            Error("indented, but there is no group above it");
        else if (above is not null && above.Kind != "group" && !(above.Kind == "list" && node.Kind == "row"))
            Error("only a group has children, and a list rows; " + above.Kind + " " + above.Name + " has lines with in or when");
        (above is not null ? above.Members : file.Children).Add(node);
        // Done even after an error, so that the lines below still find their parent and cause no
        // further errors for lack of one.
        open.Push(new KeyValuePair<int, LayoutNode>(indent, node));
    }

    /// <summary>
    /// After in, the rest of the line is page names, so Words stays empty. LayoutBuilder tells by
    /// this that the line is about visibility and not about changed properties.
    /// </summary>
    void ReadPage(bool values)
    {
        if (open.Count == 0)
        {
            Error(tokens[0] + " stands below the child that it is about");
            return;
        }
        next = 1;
        var page = new LayoutPage { Controller = Take(), Line = line };
        var names = new List<string>();
        LayoutController? controller = file.Controllers.Find(c => c.Name == page.Controller);
        // A button has the controller state without declaring it. A declared controller of that
        // name goes first.
        string[] known = controller is not null ? controller.Pages
            : page.Controller == "state" && file.Kind == "button" ? new[] { "up", "over", "down", "selected", "disabled" }
            : Array.Empty<string>();
        if (known.Length == 0)
            Error("there is no controller " + page.Controller + " above" + LayoutWords.Nearest(page.Controller, file.Controllers.Select(c => c.Name)));
        // After when, the first word is taken as a page even if it is unknown, so that a misspelt
        // one is reported. Later words are pages as long as they are known: in when lock open shut
        // right 60, right begins the properties.
        while (next < tokens.Count && (!values || names.Count == 0 || known.Contains(tokens[next])))
        {
            string name = Take();
            // If no pages are known, the controller itself was reported above, and its pages are
            // not reported as well.
            if (!known.Contains(name) && known.Length > 0)
                Error(page.Controller + " has no page " + name + "; it has " + string.Join(", ", known));
            names.Add(name);
        }
        page.Pages = names.ToArray();
        while (next < tokens.Count)
            ReadWord(page.Words);
        if (names.Count == 0 || values && page.Words.Count == 0)
            Error(values ? "write: when CONTROLLER PAGE and what is different there" : "write: in CONTROLLER PAGE");
        open.Peek().Value.Pages.Add(page);
    }

    void ReadController()
    {
        next = 1;
        var controller = new LayoutController { Name = Take(), Line = line };
        var pages = new List<string>();
        while (next < tokens.Count)
        {
            string page = Take();
            // Looks only among the pages read so far, so starts comes after them: open | locked
            // starts locked gives 1. Without it the controller starts on page 0.
            if (page == "starts")
                controller.Start = pages.IndexOf(Take());
            else if (page != "|")
                pages.Add(page);
        }
        if (pages.Count < 2)
            Error("a controller has pages, like: controller " + controller.Name + " open | locked");
        if (controller.Start < 0)
            Error(controller.Name + " starts on a page that it does not have");
        controller.Pages = pages.ToArray();
        file.Controllers.Add(controller);
    }

    void ReadTransition()
    {
        next = 1;
        transition = new LayoutTransition { Name = Take(), Line = line };
        while (next < tokens.Count)
        {
            string word = Take();
            if (word == "loops")
                transition.Loops = true;
            else if (word == "auto")
                transition.Automatic = true;
            else
                Error("a transition is loops or auto, not " + word);
        }
        file.Transitions.Add(transition);
    }

    /// <summary>Reads a motion: TARGET PROPERTY FROM > TO in START..END EASE, or TARGET page CONTROLLER PAGE at TIME.</summary>
    void ReadTrack()
    {
        // Initialisers run in the order they are written, so the first word becomes the target and
        // the second the property. Swapping them would swap the meaning.
        var track = new LayoutTrack { Line = line, Target = Take(), Property = Take(), Ease = "Out" };
        if (!LayoutWords.Motions.Contains(track.Property))
        {
            Error("a transition cannot change " + track.Property + LayoutWords.Nearest(track.Property, LayoutWords.Motions));
            return;
        }
        if (track.Target != "self" && file.Flat().All(n => n.Name != track.Target))
            Error("there is no child " + track.Target + LayoutWords.Nearest(track.Target, file.Flat().Select(n => n.Name)));
        var from = new List<float>();
        var to = new List<float>();
        List<float> now = from;
        // Numbers go to the start values until > and to the end values after it: 20 0 > 0 0 gives
        // 20, 0 and 0, 0. Words that fit nothing else are joined with spaces as the argument, so
        // page lock open keeps "lock open".
        while (next < tokens.Count)
        {
            string word = Take();
            if (word == ">")
                now = to;
            else if (word == "in" || word == "at")
            {
                // The span 0.1..0.4 gives start and end. A time such as 0.3 has no second part, so
                // the motion starts and ends at 0.3.
                string[] span = Take().Split(new[] { ".." }, StringSplitOptions.None);
                track.Start = Number(span[0]);
                track.End = span.Length > 1 ? Number(span[1]) : track.Start;
            }
            else if (word == "label")
                track.Label = Take();
            else if (IsNumber(word))
                now.Add(Number(word));
            else if (LayoutWords.Eases.Contains(word))
                track.Ease = word;
            else
                track.Argument += (track.Argument.Length > 0 ? " " : "") + word;
        }
        // These happen at one moment and need no numbers or duration. Other motions need as many
        // end values as start values, at least one, and an end later than the start.
        bool moment = new[] { "page", "sound", "show", "hide", "label" }.Contains(track.Property);
        if (track.Property == "label")
            track.Label = track.Argument;
        if (!moment && (from.Count == 0 || to.Count != from.Count || track.End <= track.Start))
            Error("write: " + track.Target + " " + track.Property + " 0 > 1 in 0..0.2");
        track.From = from.ToArray();
        track.To = to.ToArray();
        transition!.Tracks.Add(track);
    }

    /// <summary>
    /// Takes one property with its values. The order of the tests matters: quoted text is a title,
    /// then come sizes, then known properties, and what is left can only be a look.
    /// </summary>
    void ReadWord(List<LayoutWord> into)
    {
        string key = Take();
        if (key.StartsWith("\"", StringComparison.Ordinal))
        {
            into.Add(new LayoutWord { Key = "title", Values = new[] { key.TrimStart('"') }, Line = line });
            return;
        }
        if (ReadSize(key, into))
            return;
        if (!LayoutWords.Properties.TryGetValue(key, out string? wanted))
        {
            // a single word is a look or a text style; whether it exists is checked when the component is created
            if (key.Length > 0 && char.IsLetter(key[0]))
                into.Add(new LayoutWord { Key = "look", Values = new[] { key }, Line = line });
            else
                Error("\"" + key + "\" means nothing here" + LayoutWords.Nearest(key, LayoutWords.Properties.Keys));
            return;
        }
        var values = new List<string>();
        // The table lists the values of a property, separated by spaces: a leading ? marks an
        // optional one, and a final n a number. So "n ?n" needs one number and takes a second if
        // there is one.
        foreach (string kind in wanted.Split(new[] { ' ' }, StringSplitOptions.RemoveEmptyEntries))
        {
            bool optional = kind[0] == '?';
            bool number = kind.EndsWith("n", StringComparison.Ordinal);
            // An optional word is left alone if it is itself the name of a property, because it
            // then begins the next one.
            bool fits = next < tokens.Count && (number ? IsNumber(tokens[next])
                : !optional || !LayoutWords.Properties.ContainsKey(tokens[next]));
            if (fits)
                values.Add(Take().TrimStart('"'));
            else if (!optional)
                Error(key + " needs " + (number ? "a number" : "a value") + " behind it");
        }
        // Values can be shorter than the table says, after an error or without an optional value,
        // so readers check the length first.
        into.Add(new LayoutWord { Key = key, Values = values.ToArray(), Line = line });
    }

    /// <summary>Reads a size such as 480x260, or only one side of it: 480x, x260.</summary>
    bool ReadSize(string word, List<LayoutWord> into)
    {
        int cross = word.IndexOf('x');
        // A lone x is no size, and neither is a word with other letters, such as box.
        if (cross < 0 || word.Length < 2 || word.Any(c => c != 'x' && c != '.' && !char.IsDigit(c)))
            return false;
        string width = word.Substring(0, cross), height = word.Substring(cross + 1);
        // A side that is left out becomes -1: 480x gives 480 and -1, x260 gives -1 and 260.
        into.Add(new LayoutWord
        {
            Key = "size",
            Values = new[] { width.Length > 0 ? width : "-1", height.Length > 0 ? height : "-1" },
            Line = line,
        });
        return true;
    }

    /// <summary>Checks everything that can be checked without creating the objects.</summary>
    void Check()
    {
        var seen = new HashSet<string>();
        foreach (LayoutNode node in file.Flat())
        {
            // Error takes its number from this field, so it must point to the line of the node
            // again.
            line = node.Line;
            // Names are unique in the whole layout, also across groups. Nameless children are
            // passed over, and rows of lists are not visited.
            if (node.Name.Length > 0 && !seen.Add(node.Name))
                Error("a second child " + node.Name);
            // An unknown kind may be an item of a package, which cannot be checked here. It is
            // reported only if it is written like a built-in kind and resembles one; otherwise
            // LayoutBuilder fails when it cannot create it.
            if (LayoutWords.ClassOf(node.Kind) is null && node.Kind.Length > 0 && char.IsLower(node.Kind[0]) && !node.Kind.Contains('_')
                && LayoutWords.Nearest(node.Kind, LayoutWords.Kinds).Length > 0)
                Error("there is no kind " + node.Kind + LayoutWords.Nearest(node.Kind, LayoutWords.Kinds));
        }
    }

    /// <summary>
    /// Returns an empty string at the end of the line, so callers can ask for a missing word and
    /// report it themselves.
    /// </summary>
    string Take() => next < tokens.Count ? tokens[next++] : "";

    void Error(string reason) => file.Errors.Add(new LayoutError(line, reason));

    static bool IsNumber(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out _);

    /// <summary>
    /// Returns 0 after an error, so that the rest of the motion is still read and checked.
    /// </summary>
    float Number(string text)
    {
        if (float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number))
            return number;
        Error(text + " is no number");
        return 0f;
    }
}
