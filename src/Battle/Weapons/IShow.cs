namespace Saltwing.Battle;

/// <summary>What a mission has to ask of the game that shows it, because the battle waits for the answer. Without a show there are no films, and a
/// plane that is lost has lost the battle.</summary>
public interface IShow
{
    /// <summary>Who flies next, and with what.</summary>
    PlayerConfigure Pilot();

    /// <summary>The film before a mission, or as much of it as the player wants to see.</summary>
    IEnumerator<Wait> Opening();

    void AskRevive(int reviveCount, Callback flyOn, Callback giveUp);

    /// <summary>A warning, an order or a voice has the player's attention: whatever can wait does.</summary>
    bool IsUrgent => false;
}

/// <summary>Which battle it is: the stage of the tables, the mode and its mission, and the land.</summary>
public readonly record struct BattlePlan(int Stage, GameModes Mode, int Mission, TerrainNames Terrain);
