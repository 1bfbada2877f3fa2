namespace Saltwing.Battle;

/// <summary>Questions of a mission to the game that displays it, for which the battle has to wait. Without a display there are no films, and a lost
/// plane means a lost battle.</summary>
public interface IShow
{
    /// <summary>Plane and equipment with which the player appears next.</summary>
    PlayerConfigure Pilot();

    /// <summary>Plays the film before a mission, as far as the player wants to see it.</summary>
    IEnumerator<Wait> Opening();

    void AskRevive(int reviveCount, Callback flyOn, Callback giveUp);

    /// <summary>True while a warning, an instruction or a voice needs the player's attention, so that less important things have to wait.</summary>
    bool IsUrgent => false;
}

/// <summary>Identifies a battle: the stage in the tables, the mode, the mission and the terrain.</summary>
public readonly record struct BattlePlan(int Stage, GameModes Mode, int Mission, TerrainNames Terrain);
