namespace Saltwing.Engine;

/// <summary>A condition that a routine waits for: <c>yield return 0.5f</c> (game seconds), <c>Wait.Frame</c>, <c>Wait.Real(2)</c>, <c>Wait.Until(()
/// => ready)</c>, <c>Wait.For(other)</c>.</summary>
public readonly struct Wait
{
    internal enum Kind : byte { Frame, Scaled, Real, Wall, Condition, Nested, Task, Load }

    internal readonly Kind What;
    internal readonly bool Wanted;
    internal readonly float Seconds;
    internal readonly object? Thing;

    Wait(Kind what, float seconds = 0, object? thing = null, bool wanted = true)
    {
        What = what;
        Seconds = seconds;
        Thing = thing;
        Wanted = wanted;
    }

    public static Wait Frame => default;

    /// <summary>Waits for seconds of game time, which stands still while the game is paused.</summary>
    public static implicit operator Wait(float seconds) => new(Kind.Scaled, seconds);

    public static Wait Real(float seconds) => new(Kind.Real, seconds);

    /// <summary>Waits for seconds of the system clock, for code that depends on another program.</summary>
    public static Wait Wall(float seconds) => new(Kind.Wall, seconds);

    /// <summary>Waits for a condition, which is tested at once and then in every frame.</summary>
    public static Wait Until(Func<bool> condition) => new(Kind.Condition, 0, condition);

    public static Wait While(Func<bool> condition) => new(Kind.Condition, 0, condition, false);

    /// <summary>Runs another routine to its end.</summary>
    public static Wait For(IEnumerator<Wait> other) => new(Kind.Nested, 0, other);

    /// <summary>Waits for a task. Its exception is thrown into the routine.</summary>
    public static Wait For(Task task) => new(Kind.Task, 0, task);

    public static Wait For(Loading loading) => new(Kind.Load, 0, loading);
}
