namespace Saltwing.Battle;

/// <summary>The pilot of an AI plane: lets its state machine steer, then flies ahead. There is no flight model: AI
/// planes turn at a limited rate and move along their nose.</summary>
public sealed class PlaneAICtrl : Component, IMissileTarget
{
    /// <summary>Robots in the place of players evade hard from this grade on.</summary>
    const int HardGrade = 3, GradeFamily = 1000;

    /// <summary>A missile tells of itself in each frame; one that has been silent for so many seconds is gone.</summary>
    const float WarningLasts = 0.2f;

    /// <summary>The node of a plane that leans into turns.</summary>
    public const string BankPivot = "BankPivot";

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

    /// <summary>Gives the pilot the plane, and the plane the values of its grade.</summary>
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

    /// <summary>Keeps the plane near something: within x and y of the fence along x and z, and below its height.</summary>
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
        if (data is { missileIncoming: true, manoeuvring: false } && Clock.Time > lastWarning + WarningLasts)
            PlaneAiSaApi.End(data);
        data.machine.Tick(data);
        float speed = plane.unitProperty.CurSpeed;
        if (Object.Destroyed || (speed > 0f && FightMgr.Inst is { StandsStill: true }))
            return;
        Object.Position += Object.Forward * (speed * Clock.Delta);
    }

    /// <summary>The order is the order of importance: a monitor that steers keeps those after it from doing so.</summary>
    void BuildStateMachine()
    {
        bool hard = data.plane.specificType == UnitSpecificType.RobotPlanes && grade % GradeFamily > HardGrade;
        S_PlaneAI_Mac machine = data.machine;
        machine.AddMonitor(new S_PlaneAI_CG());
        machine.AddMonitor(new S_PlaneAI_AvoidTerrain());
        machine.AddMonitor(new S_PlaneAI_AutoHeight());
        machine.AddMonitor(rangeMonitor ??= new());
        machine.AddMonitor(setTargetMonitor ??= new());
        machine.AddMonitor(hard ? new S_PlaneAI_SAHard() : new S_PlaneAI_SANormal());
        machine.AddMonitor(new S_PlaneAI_Speed());
        machine.EnterMonitors(data);
    }

    /// <summary>Each robot is flown on one machine, and those of the two sides may be on two.</summary>
    void OnRoomMasterChanged(bool localIsMaster) => Enabled = data.plane.FlownHere;
}
