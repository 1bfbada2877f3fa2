namespace Saltwing.Battle;

/// <summary>What a mission has to ask of whoever shows it, because the battle waits for the answer. Without a show there are no
/// films, and a plane that is lost has lost the battle.</summary>
public interface IShow
{
    /// <summary>Who flies next, and with what.</summary>
    PlayerConfigure Pilot();

    /// <summary>The film before a mission, or as much of it as the player wants to see.</summary>
    IEnumerator<Wait> Opening(FightModelBase mission);

    void AskRevive(int reviveCount, Callback flyOn, Callback giveUp);
}

/// <summary>Which battle it is: the stage of the tables, the mode and its mission, and the land.</summary>
public readonly record struct BattlePlan(int Stage, GameModes Mode, int Mission, TerrainNames Terrain);

public readonly record struct MissionBegan(FightModelBase Mission);

public readonly record struct WaveBegan(int Wave);

/// <summary>Somebody speaks over the radio: the name of the line.</summary>
public readonly record struct Said(string Line);

/// <summary>Cards for the player to choose from; the next wave waits.</summary>
public readonly record struct BuffsOffered(List<Configs.BuffDataData> Buffs, bool TakeAll, bool Double);

/// <summary>The screen goes dark, or comes back.</summary>
public readonly record struct CurtainMoved(bool Closed, float Seconds);

/// <summary>A short film between two waves, about the player's plane.</summary>
public readonly record struct SceneBegan(SceneObject Plane);

public readonly record struct SceneEnded;

/// <summary>Why a mission is lost: the player's plane, his time, or the friend whom he guarded.</summary>
public enum Defeat { Plane, Time, Friend }

/// <param name="LastFallen">where the last enemy burns; none when he fell a while ago</param>
public readonly record struct MissionEnded(bool Won, int Kills, Vector3? LastFallen, Defeat Why);

/// <summary>The battle cannot be fought.</summary>
public readonly record struct BattleImpossible(string Reason);
