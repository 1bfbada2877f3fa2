using System.Reflection;

namespace Saltwing.Battle;

/// <summary>Which battle a class runs: a static field named Kind in that class. A new mission is one class.</summary>
public sealed record MissionKind(GameModes Mode, int Mission);

public static class Missions
{
    static readonly Dictionary<MissionKind, Type> known = typeof(FightModelBase).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(FightModelBase)) && !type.IsAbstract)
        .ToDictionary(static type => (MissionKind)type.GetField("Kind", BindingFlags.Public | BindingFlags.Static)!.GetValue(null)!);

    public static bool Knows(GameModes mode, int mission) => known.ContainsKey(new(mode, mission));

    public static FightModelBase? Create(GameModes mode, int mission) =>
        known.TryGetValue(new(mode, mission), out Type? type) ? (FightModelBase)Activator.CreateInstance(type)! : null;
}
