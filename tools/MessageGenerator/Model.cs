using System.Collections.Generic;
using Microsoft.CodeAnalysis.Text;

namespace Saltwing.MessageGenerator;

/// <summary>An error in a message file, with its position for the compiler's output.</summary>
internal sealed class Mistake
{
    public Mistake(string path, LinePositionSpan place, string text)
    {
        Path = path;
        Place = place;
        Text = text;
    }

    public string Path { get; }
    public LinePositionSpan Place { get; }
    public string Text { get; }
}

/// <summary>A word of a message file with its position.</summary>
internal readonly struct Token
{
    public Token(string text, LinePosition start, bool quoted = false)
    {
        Text = text;
        Start = start;
        Quoted = quoted;
    }

    public string Text { get; }
    public LinePosition Start { get; }
    public bool Quoted { get; }
    public LinePositionSpan Place => new(Start, new LinePosition(Start.Line, Start.Character + Text.Length));
}

internal sealed class EnumDef
{
    /// <summary>Empty for constants that belong directly to the message class.</summary>
    public string Name = "";
    public Token Where;
    public readonly List<(string Name, int Value)> Members = new();
}

internal sealed class FieldDef
{
    public Token Type;
    public Token Name;
    public bool IsList;
    public int Number;
    public Token? Default;
}

/// <summary>A message (with an id) or a structure that messages contain (without one).</summary>
internal sealed class ClassDef
{
    public Token Name;
    public int Id = -1;
    public bool HasUser;
    public bool HasBody;
    public readonly List<FieldDef> Fields = new();
    public readonly List<EnumDef> Enums = new();
    public readonly List<ClassDef> Structs = new();
    public bool IsMessage => Id >= 0;
}

internal sealed class MessageFile
{
    public string Path = "";
    public string Name = "";
    public readonly List<ClassDef> Classes = new();
    public readonly List<EnumDef> Enums = new();
    public readonly List<Mistake> Mistakes = new();
}
