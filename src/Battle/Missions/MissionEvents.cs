namespace Saltwing.Battle;

public readonly record struct MissionBegan(FightModelBase Mission);

public readonly record struct WaveBegan(int Wave);

/// <summary>Sent when a line is spoken over the radio. Line is the name of its sound.</summary>
public readonly record struct Said(string Line);

/// <summary>Sent to offer buffs to the player. The next wave waits for the choice.</summary>
public readonly record struct BuffsOffered(List<Configs.BuffDataData> Buffs, bool TakeAll, bool Double);

/// <summary>Sent to fade the screen to black, or back.</summary>
public readonly record struct CurtainMoved(bool Closed, float Seconds);

/// <summary>Sent when a short scene with the player's plane begins between two waves.</summary>
public readonly record struct SceneBegan(SceneObject Plane);

public readonly record struct SceneEnded;

/// <summary>Reason for a lost mission: the player's plane was destroyed, the time ran out, or a friendly unit that had to be protected was lost.</summary>
public enum Defeat { Plane, Time, Friend }

/// <summary>Sent when the last goal has been reached. The mission is won, even if dialogue still follows.</summary>
public readonly record struct MissionWon;

/// <param name="LastFallen">place where the last enemy was shot down, or null if that was a while ago</param>
public readonly record struct MissionEnded(bool Won, int Kills, Vector3? LastFallen, Defeat Why);

/// <summary>Sent when the battle cannot be fought, for example because the player's plane cannot be created.</summary>
public readonly record struct BattleImpossible(string Reason);

public static partial class Constant
{
    public static readonly Event<List<MissionInfoData>> OBJECTIVE_LIST_UPDATE = new("MissionInfoListUpdate");
}
