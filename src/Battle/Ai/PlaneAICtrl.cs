namespace Saltwing.Battle;

/// <summary>Pilot of an AI plane. The plane moves along its nose, then the state machine steers. There is no flight model, only a limited turn
/// rate.</summary>
public sealed class PlaneAICtrl : Component, IMissileTarget
{
    /// <summary>Robots above this grade evade missiles like experts. Only the last three digits of the grade count: 2004 is grade 4.</summary>
    const int HardGrade = 3, GradeFamily = 1000;

    /// <summary>Seconds without a warning after which the missile counts as gone. A missile warns its target in each frame.</summary>
    const float WarningLasts = 0.2f;

    /// <summary>Name of the node that leans into turns.</summary>
    public const string BankPivot = "BankPivot";

    readonly S_PlaneAI_AvoidTerrain lookout = new();
    S_PlaneAI_SetTarget? setTargetMonitor;
    S_PlaneAI_CustomRange? rangeMonitor;
    double lastWarning;

    public PlaneAITempData data { get; private set; } = null!;

    public int grade { get; private set; }

    public void Init(bool doAttack, FireType fireType)
    {
        data = new PlaneAITempData(Object, doAttack, fireType) { bankPivot = Object.Find(BankPivot) };
        this.Listen(FightConst.ROOM_MASTER_CHANGED, OnRoomMasterChanged);
    }

    public void SetGrade(int grade, bool expertMode)
    {
        this.grade = grade;
        data.ApplyGrade(grade, expertMode);
    }

    /// <summary>Assigns the plane to the pilot and fills its records with the values of its grade.</summary>
    public void SetActionAndProperty(PlaneBehaviour plane, int grade)
    {
        data.plane = plane;
        if (AiPlaneAttrMgr.Instance.GetById(grade) is { } row)
            AIPlaneValues.Apply(plane, row);
    }

    public void SetSpecificTarget(SceneObject? target)
    {
        data.SetTarget(target);
        (setTargetMonitor ??= new()).SetFixed(target);
    }

    public void SetSpecificTarget(IEnumerable<SceneObject> candidates) =>
        (setTargetMonitor ??= new()).SetCandidates(candidates);

    /// <summary>Keeps the plane near an object: within fence.X metres along x, fence.Y along z, and below the height plus fence.Y.</summary>
    public void SetRangeToTarget(SceneObject anchor, Vector3 fence, float height) =>
        (rangeMonitor ??= new()).SetFence(anchor, fence, height);

    public void OnMissileNear(MisBehaviorWrap missile, float squaredDistance)
    {
        if (data is null)
            return;
        data.missileIncoming = true;
        data.threat = missile.Object;
        data.threatDistSqr = squaredDistance;
        lastWarning = Clock.Time;
    }

    protected override void OnStarted()
    {
        if (data?.plane is null)
            return;
        BuildStateMachine();
        PlaneAIAPI.ChooseNextMove(data);
    }

    protected override void OnUpdate()
    {
        if (Clock.IsPaused || data?.plane is not { } plane)
            return;
        float speed = plane.unitProperty.CurSpeed;
        if (speed <= 0f || FightMgr.Inst is not { StandsStill: true })
            Object.Position += Object.Forward * (speed * Clock.Delta);
    }

    /// <summary>The pilot steers and fires after all planes have moved. Otherwise he would aim at where some targets were a frame ago, and miss them
    /// at low frame rates.</summary>
    protected override void OnAim()
    {
        if (Clock.IsPaused || data?.plane is null)
            return;
        if (data is { missileIncoming: true, manoeuvring: false } && Clock.Time > lastWarning + WarningLasts)
            PlaneAiSaApi.End(data);
        data.machine.Tick(data);
        if (!Object.Destroyed && FightMgr.Inst is not { StandsStill: true })
            lookout.Look(data);
    }

    /// <summary>Monitors are added in the order of importance: when one of them steers, those after it are skipped in that frame.</summary>
    void BuildStateMachine()
    {
        bool hard = data.plane.specificType == UnitSpecificType.RobotPlanes && grade % GradeFamily > HardGrade;
        S_PlaneAI_Mac machine = data.machine;
        machine.AddMonitor(new S_PlaneAI_CG());
        machine.AddMonitor(lookout);
        machine.AddMonitor(new S_PlaneAI_AutoHeight());
        machine.AddMonitor(rangeMonitor ??= new());
        machine.AddMonitor(setTargetMonitor ??= new());
        machine.AddMonitor(hard ? new S_PlaneAI_SAHard() : new S_PlaneAI_SANormal());
        machine.AddMonitor(new S_PlaneAI_Speed());
        machine.EnterMonitors(data);
    }

    /// <summary>Each robot is flown on one player's machine only. The robots of the two sides may be on different machines.</summary>
    void OnRoomMasterChanged(bool localIsMaster)
    {
        Enabled = data.plane.FlownHere;
        // the copy of a plane leans as a whole, and its model must not lean as well
        if (!Enabled)
            data.Bank = 0f;
    }
}
