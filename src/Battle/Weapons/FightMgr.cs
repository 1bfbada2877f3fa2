namespace Saltwing.Battle;

/// <summary>State of the battle, and the missiles in the air.</summary>
public sealed class FightMgr : Component
{
    public static FightMgr? Inst => TheOne<FightMgr>.Now;

    /// <summary>Nothing in the game asks it.</summary>
    public static bool Exist => Inst is not null;

    /// <summary>True while a scripted scene plays. Units stand still and the stick has no effect.</summary>
    public bool isInMovie
    {
        get;
        set
        {
            field = value;
            if (value)
                CallOffMissiles();
        }
    }

    /// <summary>True while a lesson waits for an action of the player. Everything stands still, but the player's buttons work.</summary>
    public bool isHeld { get; set; }

    public bool StandsStill => isInMovie || isHeld;

    /// <summary>True until the opening scene of the mission is over, for which the player's plane waits.</summary>
    public bool playEnterVideo { get; set; }

    public List<MisBehaviorWrap> blueMissiles { get; } = [];
    public List<MisBehaviorWrap> redMissiles { get; } = [];
    public List<MisBehaviorWrap> thirdPartyMissiles { get; } = [];
    public BattlePlan Plan { get; set; }

    /// <summary>The display of the battle, or null if it is not shown.</summary>
    public IShow? Show { get; set; }

    /// <summary>True once everything is loaded and the battle may begin.</summary>
    public bool isReady { get; set; }

    public List<MisBehaviorWrap> MissilesOf(Camps camp) => camp switch
    {
        Camps.Blue => blueMissiles,
        Camps.Red => redMissiles,
        _ => thirdPartyMissiles,
    };

    /// <summary>Makes all missiles of one side lose their target: those of the enemies in moments in which the player cannot evade them.</summary>
    public void CallOffMissiles(Camps of = Camps.Red)
    {
        foreach (MisBehaviorWrap missile in MissilesOf(of))
            missile.SetTargetNull();
    }

    public bool IsMissionTargetExist(List<UnitWrap> targets) => targets.Exists(static t => t.Exists());

    protected override void OnAwake() => TheOne<FightMgr>.Now ??= this;

    protected override void OnRelease() => TheOne<FightMgr>.Forget(this);
}
