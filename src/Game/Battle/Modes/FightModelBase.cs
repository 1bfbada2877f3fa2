namespace Saltwing.Game;

/// <summary>Runs a battle from its first unit to its result.</summary>
public abstract class FightModelBase : Component;

public static class Missions
{
    public static FightModelBase? Create(GameModes mode, int mission) => null;
}
