using System;
using System.Collections.Generic;

namespace Saltwing.Engine.Ui.Layout;

/// <summary>Parsed content of a .ui file. The generator of the component classes reads the files with the same code, so both always agree.</summary>
public sealed class LayoutFile
{
    public string Package = "", Item = "";

    /// <summary>Type of the item: component, button, label, bar or slider.</summary>
    public string Kind = "component";

    /// <summary>Address ui:// with the ids of package and item. Empty for items that are only used by other layouts.</summary>
    public string Address = "";

    /// <summary>Class generated for the item. Several items may share one.</summary>
    public string ClassName = "";

    /// <summary>Hand-written base class that replaces the standard one of the type.</summary>
    public string BaseClass = "";

    public List<LayoutWord> Words = new List<LayoutWord>();
    public List<LayoutController> Controllers = new List<LayoutController>();
    public List<LayoutNode> Children = new List<LayoutNode>();
    public List<LayoutTransition> Transitions = new List<LayoutTransition>();
    public List<LayoutError> Errors = new List<LayoutError>();

    /// <summary>All children, including members of groups, in drawing order. A group comes after its members.</summary>
    public IEnumerable<LayoutNode> Flat() => Flatten(Children);

    static IEnumerable<LayoutNode> Flatten(List<LayoutNode> nodes)
    {
        foreach (LayoutNode node in nodes)
        {
            // fixed rows belong to their list and are not listed here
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
    /// <summary>Kind of child, such as text or image, or the item that it is made from, as TopBar or Basics.TopBar.</summary>
    public string Kind = "";

    /// <summary>Name of the child. Empty for decoration that code does not use.</summary>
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

/// <summary>Changes to a child on some pages of a controller. Without properties, the child is only visible on these pages.</summary>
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

/// <summary>One motion of a transition: <c>panel y 16 > 0 in 0..0.22 OutCubic</c></summary>
public sealed class LayoutTrack
{
    public string Target = "", Property = "", Ease = "", Argument = "";

    /// <summary>Name of the end of the motion, by which code can refer to that moment and set the final value.</summary>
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
