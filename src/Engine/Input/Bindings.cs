namespace Saltwing.Engine;

/// <summary>Keys, buttons and sticks of all actions, with an example for two of them:
/// <code>bindings["Fire"] = "Space, Mouse.Left, Pad.RightTrigger";
/// bindings["Turn"] = "-A, D, Pad.LeftX";</code></summary>
public sealed class Bindings
{
    readonly Dictionary<string, InputSource[]> table = [];

    /// <summary>Keys, buttons and sticks of an action as text; empty when there are none.</summary>
    public string this[string action]
    {
        get => string.Join(", ", Sources(action));
        set => table[action] = [.. value.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(InputSource.Parse)];
    }

    public InputSource[] Sources(string action) => table.GetValueOrDefault(action, []);
}
