namespace Saltwing.Engine;

/// <summary>One key, button or stick of an action. A minus in front reverses it: "A" and "-D", "Mouse.Left", "Pad.South", "-Pad.LeftY".</summary>
public readonly record struct InputSource
{
    /// <summary>Deflection from which a stick counts as pressed.</summary>
    public const float On = 0.5f;

    enum Kind : byte { Key, Mouse, PadButton, PadAxis }

    readonly Kind kind;
    readonly byte index;
    readonly sbyte sign;

    InputSource(Kind kind, byte index, bool minus)
    {
        this.kind = kind;
        this.index = index;
        sign = (sbyte)(minus ? -1 : 1);
    }

    public static InputSource Parse(string text)
    {
        string name = text.Trim();
        bool minus = name.StartsWith('-');
        if (minus)
            name = name[1..];
        if (Named(name, "", out Key key))
            return new InputSource(Kind.Key, (byte)key, minus);
        if (Named(name, "Mouse.", out MouseButton button))
            return new InputSource(Kind.Mouse, (byte)button, minus);
        // a trigger is both a button and an axis, and its name means the button
        if (Named(name, "Pad.", out PadButton pad))
            return new InputSource(Kind.PadButton, (byte)pad, minus);
        if (Named(name, "Pad.", out PadAxis axis))
            return new InputSource(Kind.PadAxis, (byte)axis, minus);
        throw new FormatException($"there is no key, button or stick called \"{text.Trim()}\"");
    }

    public float Value(Input input) => sign * kind switch
    {
        Kind.Key => input.Held((Key)index) ? 1f : 0f,
        Kind.Mouse => input.Held((MouseButton)index) ? 1f : 0f,
        Kind.PadButton => input.Held((PadButton)index) ? 1f : 0f,
        _ => input.Axis((PadAxis)index),
    };

    /// <summary>True in the frame in which the source is pressed. Reversed keys and buttons only steer and never count as pressed.</summary>
    public bool Pressed(Input input) => (kind == Kind.PadAxis || sign > 0) && kind switch
    {
        Kind.Key => input.Pressed((Key)index),
        Kind.Mouse => input.Pressed((MouseButton)index),
        Kind.PadButton => input.Pressed((PadButton)index),
        _ => Value(input) > On && !input.WasOn((PadAxis)index, sign),
    };

    public override string ToString() => (sign < 0 ? "-" : "") + kind switch
    {
        Kind.Key => ((Key)index).ToString(),
        Kind.Mouse => "Mouse." + (MouseButton)index,
        Kind.PadButton => "Pad." + (PadButton)index,
        _ => "Pad." + (PadAxis)index,
    };

    static bool Named<T>(string text, string prefix, out T value) where T : struct, Enum
    {
        value = default;
        return text.StartsWith(prefix, StringComparison.Ordinal) && !text.Any(char.IsWhiteSpace)
            && text.Length > prefix.Length && char.IsLetter(text[prefix.Length])
            && Enum.TryParse(text[prefix.Length..], out value) && Enum.IsDefined(value);
    }
}
