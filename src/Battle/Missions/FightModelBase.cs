namespace Saltwing.Battle;

/// <summary>Runs a battle from its first unit to its result.</summary>
public abstract class FightModelBase : Component
{
    public int StageId { get; private set; }
    public int MissionIndex { get; private set; }

    public MyPlaneBehaviour? playerPlane { get; protected set; }

    /// <summary>The text that says why the player's plane was lost, where the mission knows better than his hull.</summary>
    public string LossReason { get; protected set; } = "";

    /// <summary>How often the player has come back in this battle.</summary>
    public int reviveCount { get; protected set; }

    protected static FightMgr Fight => FightMgr.Inst!;

    protected GameModes gameMode { get; private set; }

    protected TerrainNames terrain { get; private set; }

    public virtual void InitMode()
    {
        BattlePlan plan = Fight.Plan;
        (StageId, gameMode, MissionIndex, terrain) = (plan.Stage, plan.Mode, plan.Mission, plan.Terrain);
        reviveCount = 0;
    }

    /// <summary>What the player may choose from between two waves; none when the mode has no such offers.</summary>
    public virtual List<Configs.BuffDataData>? BuffFresh() => null;

    /// <summary>Friends that a buff has called. False: the mode does not mind where they come from.</summary>
    public virtual bool CreateFriend(IReadOnlyList<int> grades, bool doubled) => false;
}
