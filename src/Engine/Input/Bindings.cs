namespace Saltwing.Engine;

/// <summary>The one table of which key does what:
/// <code>bindings["Fire"] = "Space, Mouse.Left, Pad.RightTrigger";
/// bindings["Turn"] = "-A, D, Pad.LeftX";</code></summary>
public sealed class Bindings
{
    readonly Dictionary<string, InputSource[]> table = [];

    /// <summary>The sources of an action as text, for the table, for help and for the settings; empty for none.</summary>
    public string this[string action]
    {
        get => string.Join(", ", Sources(action));
        set => table[action] = [.. value.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(InputSource.Parse)];
    }

    public InputSource[] Sources(string action) => table.GetValueOrDefault(action, []);
}
