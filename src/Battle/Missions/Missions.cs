namespace Saltwing.Battle;

/// <summary>Mode and mission that a class runs, declared in a static field named Kind in that class. Story missions are found by the number in their
/// class name instead.</summary>
public sealed record MissionKind(GameModes Mode, int Mission)
{
    /// <summary>Mission number of a class that runs all battles of its mode.</summary>
    public const int Any = -1;
}

public static class Missions
{
    static readonly Dictionary<MissionKind, Type> known = typeof(FightModelBase).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(FightModelBase)) && !type.IsAbstract).ToDictionary(KindOf);

    extension(FightMgr fight)
    {
        /// <summary>The controller of the battle, or null before the battle has begun.</summary>
        public FightModelBase? modeController => fight.Get<FightModelBase>();
    }

    public static FightModelBase? Create(GameModes mode, int mission) =>
        (known.GetValueOrDefault(new(mode, mission)) ?? known.GetValueOrDefault(new(mode, MissionKind.Any))) is { } type
            ? (FightModelBase)Activator.CreateInstance(type)!
            : null;

    static MissionKind KindOf(Type type) => type.IsSubclassOf(typeof(StoryMission))
        ? new(GameModes.Map_Ship, int.Parse(type.Name.AsSpan(type.Name.LastIndexOf('_') + 1), CultureInfo.InvariantCulture))
        : Kinds.Of<MissionKind>(type);
}
