namespace Saltwing.Battle;

/// <summary>Which weapons an AI plane may use.</summary>
public enum FireType { All, NoDoAttr, Cannon, Missile }

/// <summary>What an AI pilot knows and has in mind. All its states read and write this one record. Times are battle
/// time in seconds, distances that end on Sqr are squared. What he has not done yet was long ago, not when the game was
/// started: else his first minute would hang on how long it has run.</summary>
public sealed class PlaneAITempData(SceneObject planeObject, bool doAttack, FireType fireType)
{
    const float CruiseEasing = 10f;

    float bank;

    public SceneObject planeObject { get; } = planeObject;
    public S_PlaneAI_Mac machine { get; } = new();
    public PlaneBehaviour plane { get; set; } = null!;
    public SceneObject? bankPivot { get; set; }
    public bool doAttack { get => field && BattleRules.Now.AtWar; } = doAttack;
    public FireType fireType { get; } = fireType;

    // how well the pilot flies
    public int moveLevel { get; private set; }
    public bool expertMode { get; private set; }
    public bool agile { get; private set; }
    public float searchTime { get; private set; }
    public float movePhaseTime { get; private set; }
    public float turnSpeed { get; private set; }

    /// <summary>Between fights planes turn a little more gently.</summary>
    public float cruiseTurnSpeed => turnSpeed - CruiseEasing;

    // the target and the weapons for it
    public SceneObject? target { get; private set; }
    public UnitWrap? targetUnit { get; private set; }
    public float lockRange { get; set; }
    public float missileChance { get; private set; }
    public float doubleMissileChance { get; private set; }
    public float missileCooldown { get; private set; }
    public double lastMissileTime { get; set; } = double.NegativeInfinity;

    /// <summary>How far away the target was when the plane was last steered at it, and when that was.</summary>
    public float aimedDistance { get; set; }
    public double aimedTime { get; set; } = double.NegativeInfinity;

    // the current state
    public double stateStartTime { get; set; }
    public double searchLeftTime { get; set; } = double.NegativeInfinity;
    public Quaternion moveRotation { get; set; } = Quaternion.Identity;
    public double lastDirectionChange { get; set; } = double.NegativeInfinity;

    // evasive manoeuvres
    public bool manoeuvring { get; set; }
    public PlaneAISAType manoeuvre { get; set; }
    public float manoeuvreDelay { get; private set; }
    public float manoeuvreChance { get; private set; }
    public Vector3 specialRotated { get; set; }
    public float rollSlideSpeed { get; set; }
    public bool levelledOut { get; set; } = true;
    public double flipEndTime { get; set; }
    public double climbEndTime { get; set; }
    public Quaternion recoverRotation { get; set; } = Quaternion.Identity;

    // the missile that chases this plane
    public bool missileIncoming { get; set; }
    public bool threatNoticed { get; set; }
    public double threatTime { get; set; }
    public float threatDistSqr { get; set; }
    public SceneObject? threat { get; set; }

    // velocities of the dampings
    public Vector3 specialRotSpeed;
    public float rotZVel, levelBankVel;

    /// <summary>How far the visible model leans, degrees; the plane itself never rolls for a turn.</summary>
    public float Bank
    {
        get => bank;
        set
        {
            bank = value;
            if (bankPivot is not null)
                bankPivot.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, value * Space.ToRadians);
        }
    }

    public double Now => planeObject.World.Clock.Time;

    public float Delta => planeObject.World.Clock.Delta;

    public Chance Chance => planeObject.World.Chance;

    public void SetTarget(SceneObject? next)
    {
        if (next == target)
            return;
        target = next;
        if (next is not null)
            targetUnit = next.Get<UnitWrap>();
    }

    public void ApplyGrade(int grade, bool expertMode)
    {
        this.expertMode = expertMode;
        if (AiActionParamMgr.Instance.GetById(grade) is { } pilot)
            ApplyActionParam(pilot);
        if (AiPlaneAttrMgr.Instance.GetById(grade) is { } row)
        {
            missileCooldown = 1f / row.missileRate;
            turnSpeed = row.turnSpeed;
            lockRange = row.lockRange;
        }
    }

    void ApplyActionParam(Configs.AiActionParamData pilot)
    {
        moveLevel = pilot.moveLevel;
        searchTime = pilot.searchTime;
        movePhaseTime = Chance.OneOf(pilot.moveTimes);
        missileChance = pilot.missileChance;
        manoeuvreDelay = pilot.manoeuvreDelay;
        manoeuvreChance = pilot.manoeuvreChance;
        doubleMissileChance = pilot.doubleMissileChance;
        agile = pilot.agile;
    }
}

static class ChanceOfLists
{
    /// <summary>Any number of a list; 0 when it is empty.</summary>
    public static float OneOf(this Chance chance, float[]? values) =>
        values is { Length: > 0 } ? values[chance.Range(0, values.Length)] : 0f;
}
