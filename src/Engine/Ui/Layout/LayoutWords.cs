/*
 * Holds the vocabulary of layouts as tables, plus a spelling helper for error messages. The tables
 * only name the words: PropertySetter switches on the property keys and TransitionBuilder on the
 * motions, so a new word has no effect until it has a case there. Nearest runs Distance over a
 * list of candidates and returns the end of a message, which PropertySetter.SetLook appends to its
 * fault.
 */
using System;
using System.Collections.Generic;

namespace Saltwing.Engine.Ui.Layout;

/// <summary>All properties of layouts with their values: n number, w word, t text in quotes, c colour; ? marks an optional value.</summary>
public static class LayoutWords
{
    /// <summary>
    /// An empty pattern means that the word stands alone, as in "hidden". One key can serve several
    /// types: "length" limits the characters of an input but sets the items per line of a list.
    /// </summary>
    public static readonly Dictionary<string, string> Properties = new Dictionary<string, string>
    {
        // position
        ["at"] = "n n", ["left"] = "n", ["right"] = "n", ["top"] = "n", ["bottom"] = "n",
        ["centre"] = "?n", ["middle"] = "?n", ["fill"] = "?n", ["size"] = "n n",
        ["scale"] = "n ?n", ["turn"] = "n", ["pivot"] = "n n", ["order"] = "n",

        // all objects
        ["alpha"] = "n", ["hidden"] = "", ["greyed"] = "", ["untouchable"] = "", ["through"] = "", ["solid"] = "",
        ["look"] = "w", ["colour"] = "c", ["clips"] = "", ["scrolls"] = "?w",

        // texts
        ["title"] = "t", ["prompt"] = "t", ["align"] = "w", ["valign"] = "w", ["letters"] = "n", ["weight"] = "w",
        ["wraps"] = "", ["auto"] = "w", ["length"] = "n",

        // pictures
        ["icon"] = "w", ["url"] = "w", ["amount"] = "n", ["from"] = "w",

        // lists, rows and columns
        ["items"] = "w", ["row"] = "?n", ["column"] = "?n", ["grid"] = "?n", ["across"] = "?n",
        ["select"] = "w", ["keepsize"] = "", ["snaps"] = "", ["paged"] = "", ["nobar"] = "",

        // bars, buttons, nested components
        ["value"] = "n", ["min"] = "n", ["max"] = "n", ["step"] = "n",
        ["toggle"] = "", ["choice"] = "", ["keeps"] = "", ["opens"] = "w w", ["sound"] = "w", ["page"] = "w w",
    };

    public static readonly string[] Kinds =
    {
        "text", "rich", "input", "image", "loader", "effect", "graph", "group", "list",
        "component", "button", "label", "bar", "slider",
    };

    /// <summary>Class of the toolkit for a kind of child; null for a package item.</summary>
    public static string? ClassOf(string kind)
    {
        switch (kind)
        {
            case "text": return "UiText";
            case "rich": return "UiRichText";
            case "input": return "UiTextInput";
            case "image": return "UiImage";
            case "loader": return "UiLoader";
            case "effect": return "UiEffect";
            case "graph": return "UiGraph";
            case "group": return "UiGroup";
            case "list": return "UiList";
            case "component": return "UiComponent";
            case "button": return "UiButton";
            case "label": return "UiLabel";
            case "bar": return "UiProgressBar";
            case "slider": return "UiSlider";
            default: return null;
        }
    }

    public static readonly string[] Motions =
    {
        "x", "y", "alpha", "scale", "scalex", "scaley", "turn", "width", "height", "size", "amount", "page", "sound", "show", "hide", "label",
    };

    /// <summary>
    /// TransitionBuilder.Build parses ease names with Enum.Parse, which heeds case and throws on an
    /// unknown name, so the spelling has to match the members of Ease.
    /// </summary>
    public static readonly string[] Eases =
    {
        "Linear", "In", "Out", "InOut", "OutCubic", "OutBack",
    };

    /// <summary>Suggests the most similar known word.</summary>
    public static string Nearest(string word, IEnumerable<string> known)
    {
        string best = "";
        // Starting at 3 accepts at most two edits. With equal distances the earlier candidate
        // wins, because only a smaller one replaces it.
        int least = 3;
        foreach (string other in known)
        {
            int distance = Distance(word, other);
            if (distance < least)
            {
                best = other;
                least = distance;
            }
        }
        return best.Length > 0 ? ", did you mean " + best + "?" : "";
    }

    /// <summary>
    /// Edit distance without regard to case, computed with a single row of the table. "alpah"
    /// against "alpha" gives 2, as two letters have to change.
    /// </summary>
    static int Distance(string a, string b)
    {
        // A length difference above 2 already needs three or more edits, so any result beyond the
        // limit of Nearest will do.
        if (Math.Abs(a.Length - b.Length) > 2)
            return 9;
        var row = new int[b.Length + 1];
        for (int j = 0; j <= b.Length; j++)
            row[j] = j;
        for (int i = 1; i <= a.Length; i++)
        {
            int corner = row[0];
            row[0] = i;
            for (int j = 1; j <= b.Length; j++)
            {
                // Before it is overwritten, row[j] still holds the value for one letter less of a;
                // corner keeps the one diagonally before it.
                int above = row[j];
                int change = corner + (char.ToLowerInvariant(a[i - 1]) == char.ToLowerInvariant(b[j - 1]) ? 0 : 1);
                row[j] = Math.Min(change, Math.Min(above, row[j - 1]) + 1);
                corner = above;
            }
        }
        return row[b.Length];
    }
}
