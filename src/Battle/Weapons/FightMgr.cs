namespace Saltwing.Battle;

/// <summary>How far a battle is, and which missiles are in the air.</summary>
public sealed class FightMgr : Component
{
    public static FightMgr? Inst => TheOne<FightMgr>.Now;

    public static bool Exist => Inst is not null;

    /// <summary>A scripted scene plays: units hold still and sticks do nothing.</summary>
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

    /// <summary>A lesson waits for the pilot's hand: everything stands still but his buttons.</summary>
    public bool isHeld { get; set; }

    public bool StandsStill => isInMovie || isHeld;

    /// <summary>The mission opens with a scene that the player's plane waits for.</summary>
    public bool playEnterVideo { get; set; }

    public List<MisBehaviorWrap> blueMissiles { get; } = [];
    public List<MisBehaviorWrap> redMissiles { get; } = [];
    public List<MisBehaviorWrap> thirdPartyMissiles { get; } = [];
    public BattlePlan Plan { get; set; }

    /// <summary>Null when the battle is not shown.</summary>
    public IShow? Show { get; set; }

    /// <summary>All is there, and the battle may begin.</summary>
    public bool isReady { get; set; }

    public List<MisBehaviorWrap> MissilesOf(Camps camp) => camp switch
    {
        Camps.Blue => blueMissiles,
        Camps.Red => redMissiles,
        _ => thirdPartyMissiles,
    };

    /// <summary>The player has no hand free to evade them.</summary>
    public void CallOffMissiles()
    {
        foreach (MisBehaviorWrap missile in redMissiles)
            missile.SetTargetNull();
    }

    public bool IsMissionTargetExist(List<UnitWrap> targets) => targets.Exists(static t => t.Exists());

    protected override void OnAwake() => TheOne<FightMgr>.Now ??= this;

    protected override void OnRelease() => TheOne<FightMgr>.Forget(this);
}
