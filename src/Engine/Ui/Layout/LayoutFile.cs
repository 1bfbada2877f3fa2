using System;
using System.Collections.Generic;

namespace Saltwing.Engine.Ui.Layout;

/// <summary>What one .ui file says, before anything is made from it. The generator of the component classes reads the
/// same files with the same code, so both always agree.</summary>
public sealed class LayoutFile
{
    public string Package = "", Item = "";

    /// <summary>component, button, label or bar.</summary>
    public string Kind = "component";

    /// <summary>ui:// with the ids of package and item; empty for items that only layouts use.</summary>
    public string Address = "";

    /// <summary>The class that is made for the item; several items may share one.</summary>
    public string ClassName = "";

    /// <summary>A base class written by hand, in place of that of the kind.</summary>
    public string BaseClass = "";

    public List<LayoutWord> Words = new List<LayoutWord>();
    public List<LayoutController> Controllers = new List<LayoutController>();
    public List<LayoutNode> Children = new List<LayoutNode>();
    public List<LayoutTransition> Transitions = new List<LayoutTransition>();
    public List<LayoutError> Errors = new List<LayoutError>();

    /// <summary>Children at every depth of groups, in drawing order; a group comes after its members.</summary>
    public IEnumerable<LayoutNode> Flat() => Flatten(Children);

    static IEnumerable<LayoutNode> Flatten(List<LayoutNode> nodes)
    {
        foreach (LayoutNode node in nodes)
        {
            // the fixed rows of a list are the list's own
            if (node.Kind == "group")
            {
                foreach (LayoutNode member in Flatten(node.Members))
                    yield return member;
            }
            yield return node;
        }
    }
}

public sealed class LayoutController
{
    public string Name = "";
    public string[] Pages = Array.Empty<string>();
    public int Start, Line;
}

public sealed class LayoutNode
{
    /// <summary>text, image … or the item that the child is made from, as TopBar or Basics.TopBar.</summary>
    public string Kind = "";

    /// <summary>Empty for decoration that no code needs.</summary>
    public string Name = "";

    public int Line;
    public List<LayoutWord> Words = new List<LayoutWord>();
    public List<LayoutPage> Pages = new List<LayoutPage>();
    public List<LayoutNode> Members = new List<LayoutNode>();
}

/// <summary>A property with its values: <c>right 32</c>.</summary>
public sealed class LayoutWord
{
    public string Key = "";
    public string[] Values = Array.Empty<string>();
    public int Line;
}

/// <summary>What is different on some pages of a controller; without words: the child is shown there only.</summary>
public sealed class LayoutPage
{
    public string Controller = "";
    public string[] Pages = Array.Empty<string>();
    public List<LayoutWord> Words = new List<LayoutWord>();
    public int Line;
}

public sealed class LayoutTransition
{
    public string Name = "";
    public bool Loops, Automatic;
    public int Line;
    public List<LayoutTrack> Tracks = new List<LayoutTrack>();
}

/// <summary><c>panel y 16 > 0 in 0..0.22 OutCubic</c></summary>
public sealed class LayoutTrack
{
    public string Target = "", Property = "", Ease = "", Argument = "";

    /// <summary>Names the moment at which it ends, and the value that it ends with, so that code can set it.</summary>
    public string Label = "";

    public float[] From = Array.Empty<float>(), To = Array.Empty<float>();
    public float Start, End;
    public int Line;
}

public sealed class LayoutError
{
    public LayoutError(int line, string reason)
    {
        Line = line;
        Reason = reason;
    }

    public int Line { get; }

    public string Reason { get; }
}
