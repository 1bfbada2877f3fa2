/*
 * Second stage after parsing: gives each field the C# type, codec and default that the writer
 * needs, and checks names and ids over all files at once. Check walks the top-level declarations,
 * CheckClass goes down into nested structures, and Resolve decides on a single field. Errors are
 * added to the Mistakes of their file and the walk continues, so one run can report several. The
 * results in Fields are meant for use only when no file has mistakes.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Saltwing.MessageGenerator;

/// <summary>The code for a field's type: its C# name, its codec method and its default value.</summary>
internal sealed class FieldCode
{
    public string Type = "";
    public string Codec = "";
    public string Default = "";
    public bool IsEnum;
    public bool IsStruct;
}

/// <summary>Resolves the types of all fields across files, and reports names that are unknown or not unique.</summary>
internal sealed class Checker
{
    static readonly Dictionary<string, string> Plain = new()
    {
        ["byte"] = "Byte", ["ushort"] = "UInt16", ["int"] = "Int32", ["uint"] = "UInt32", ["long"] = "Int64", ["string"] = "String",
    };

    readonly List<MessageFile> files;

    public Checker(List<MessageFile> files) => this.files = files;

    /// <summary>
    /// Keyed by the field object itself, so equal field names in different classes do not collide.
    /// A field whose type is unknown has no entry.
    /// </summary>
    public Dictionary<FieldDef, FieldCode> Fields { get; } = new();

    public void Check()
    {
        // Top-level enums, structures and messages of all files share one set of names. Nested
        // ones are not added to it.
        var names = new HashSet<string>();
        var ids = new Dictionary<int, string>();
        foreach (MessageFile file in files)
        {
            foreach (EnumDef item in file.Enums)
                if (!names.Add(item.Name))
                    Report(file, item.Where, $"there is another '{item.Name}'");
            foreach (ClassDef item in file.Classes)
            {
                if (!names.Add(item.Name.Text))
                    Report(file, item.Name, $"there is another '{item.Name.Text}'");
                // Structures have the id -1 and are left out of this comparison.
                if (item.IsMessage && ids.TryGetValue(item.Id, out string other))
                    Report(file, item.Name, $"id {item.Id} belongs to {other}");
                if (item.IsMessage)
                    ids[item.Id] = item.Name.Text;
                CheckClass(file, item, null);
            }
        }
    }

    static void Report(MessageFile file, Token where, string text) =>
        file.Mistakes.Add(new Mistake(file.Path, where.Place, text));

    void CheckClass(MessageFile file, ClassDef item, ClassDef? outer)
    {
        var names = new HashSet<string>();
        foreach (FieldDef field in item.Fields)
        {
            if (!names.Add(field.Name.Text))
                Report(file, field.Name, $"there is another '{field.Name.Text}' in {item.Name.Text}");
            // The fields of a nested structure are resolved in the class around it, so they can
            // use the enums and structures declared beside it.
            FieldCode? code = Resolve(file, field, outer ?? item);
            if (code is not null)
                Fields[field] = code;
        }
        foreach (ClassDef inner in item.Structs)
            CheckClass(file, inner, item);
    }

    /// <summary>
    /// Tries plain types, then enums, then structures. A list skips the first two, because only
    /// structures can be listed: int[] ends in the error that there is no structure 'int'.
    /// </summary>
    FieldCode? Resolve(MessageFile file, FieldDef field, ClassDef scope)
    {
        string type = field.Type.Text;
        if (Plain.TryGetValue(type, out string codec) && !field.IsList)
            return new FieldCode { Type = type, Codec = codec, Default = PlainDefault(file, field) };

        // Declarations of the scope come before those of the files, so a nested enum hides a
        // top-level one of the same name.
        EnumDef? choice = scope.Enums.Concat(files.SelectMany(f => f.Enums)).FirstOrDefault(e => e.Name == type);
        if (choice is not null && !field.IsList)
            return new FieldCode { Type = type, Codec = "Int32", IsEnum = true, Default = EnumDefault(file, field, choice) };

        bool known = scope.Structs.Concat(files.SelectMany(f => f.Classes).Where(c => !c.IsMessage)).Any(s => s.Name.Text == type);
        if (!known)
            Report(file, field.Type, field.IsList ? $"no structure '{type}' to make a list of" : $"unknown type '{type}'");
        else if (field.Default is { } value)
            Report(file, value, "a structure or a list has no default of its own");
        return known ? new FieldCode { Type = type, IsStruct = true } : null;
    }

    static string PlainDefault(MessageFile file, FieldDef field)
    {
        bool text = field.Type.Text == "string";
        if (field.Default is not { } value)
            return text ? "\"\"" : "0";
        // Strings need a quoted default and numbers an unquoted one. After an error the method
        // still returns a text, which is never written, because any mistake stops the generation.
        if (value.Quoted != text || (!text && !long.TryParse(value.Text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out _)))
            Report(file, value, $"'{value.Text}' is no default for a {field.Type.Text}");
        // Backslashes are doubled to survive in a C# literal: a\b is written as "a\\b". A quote
        // needs no such care, since the reader ends the text at the first one.
        return text ? "\"" + value.Text.Replace("\\", "\\\\") + "\"" : value.Text;
    }

    static string EnumDefault(MessageFile file, FieldDef field, EnumDef choice)
    {
        // The literal 0 converts to any enum in C#, even one without a member of that value.
        if (field.Default is not { } value)
            return "0";
        if (choice.Members.All(m => m.Name != value.Text))
            Report(file, value, $"{choice.Name} has no '{value.Text}'");
        return choice.Name + "." + value.Text;
    }
}
