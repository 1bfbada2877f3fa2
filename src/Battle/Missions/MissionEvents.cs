namespace Saltwing.Battle;

public readonly record struct MissionBegan(FightModelBase Mission);

public readonly record struct WaveBegan(int Wave);

/// <summary>A line is spoken over the radio: the name of its sound.</summary>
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

/// <summary>The last goal has fallen: the mission is won, whatever is still said about it.</summary>
public readonly record struct MissionWon;

/// <param name="LastFallen">where the last enemy burns; none when he fell a while ago</param>
public readonly record struct MissionEnded(bool Won, int Kills, Vector3? LastFallen, Defeat Why);

/// <summary>The battle cannot be fought.</summary>
public readonly record struct BattleImpossible(string Reason);

public static partial class Constant
{
    public static readonly Event<List<MissionInfoData>> OBJECTIVE_LIST_UPDATE = new("MissionInfoListUpdate");
}
