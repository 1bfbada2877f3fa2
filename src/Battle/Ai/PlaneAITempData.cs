namespace Saltwing.Battle;

/// <summary>Which weapons an AI plane may use.</summary>
public enum FireType { All, NoDoAttr, Cannon, Missile }

/// <summary>Working data of an AI pilot, read and written by all its states. Times are battle time in seconds; distances whose names end in Sqr are
/// squared. Times of past actions start at minus infinity, so that a pilot's first minute does not depend on how long the game has been
/// running.</summary>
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

    // skill of the pilot
    public int moveLevel { get; private set; }
    public bool expertMode { get; private set; }
    public bool agile { get; private set; }
    public float searchTime { get; private set; }
    public float movePhaseTime { get; private set; }
    public float turnSpeed { get; private set; }

    /// <summary>Turn rate between fights, a little lower than in a fight.</summary>
    public float cruiseTurnSpeed => turnSpeed - CruiseEasing;

    // target and weapons
    public SceneObject? target { get; private set; }
    public UnitWrap? targetUnit { get; private set; }
    public float lockRange { get; set; }
    public float missileChance { get; private set; }
    public float doubleMissileChance { get; private set; }
    public float missileCooldown { get; private set; }
    public double lastMissileTime { get; set; } = double.NegativeInfinity;

    /// <summary>Distance to the target when the plane was last steered at it, and the time of that.</summary>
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

    // velocities kept for the smoothing functions
    public Vector3 specialRotSpeed;
    public float rotZVel, levelBankVel;

    /// <summary>Lean of the visible model in degrees. The plane itself does not roll in a turn.</summary>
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
    /// <summary>A random element of the list; 0 when it is empty.</summary>
    public static float OneOf(this Chance chance, float[]? values) =>
        values is { Length: > 0 } ? values[chance.Range(0, values.Length)] : 0f;
}
