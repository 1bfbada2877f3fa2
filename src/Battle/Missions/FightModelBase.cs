namespace Saltwing.Battle;

/// <summary>Runs a battle from its first unit to its result.</summary>
public abstract class FightModelBase : Component
{
    public int StageId { get; private set; }
    public int MissionIndex { get; private set; }

    public MyPlaneBehaviour? playerPlane { get; protected set; }

    /// <summary>Text that says why the player's plane was lost, if the mission has a special reason; otherwise empty.</summary>
    public string LossReason { get; protected set; } = "";

    /// <summary>Number of times that the player has been revived in this battle.</summary>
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

    /// <summary>Buffs that the player may choose from between two waves, or null if the mode offers none.</summary>
    public virtual List<Configs.BuffDataData>? BuffFresh() => null;

    /// <summary>Creates the friendly planes that a buff has called. Returns false if the mode leaves their placement to the buff.</summary>
    public virtual bool CreateFriend(IReadOnlyList<int> grades, bool doubled) => false;

    protected override void OnRelease() => BattleRules.Now = new BattleRules();
}
