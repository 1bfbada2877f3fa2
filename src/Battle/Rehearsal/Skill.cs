namespace Saltwing.Battle;

/// <summary>How well somebody flies.</summary>
/// <param name="Delay">seconds from seeing to steering</param>
/// <param name="Wobble">degrees that his aim wanders</param>
/// <param name="Alert">from how far away he notices a missile</param>
public sealed record Skill(string Name, float Delay, float Wobble, float Alert)
{
    public static readonly Skill Able = new("able", 0f, 0f, 900f), Beginner = new("beginner", 0.25f, 2.5f, 450f), Idle = new("idle", 0f, 0f, 0f);

    public static readonly Skill[] All = [Able, Beginner, Idle];
}
