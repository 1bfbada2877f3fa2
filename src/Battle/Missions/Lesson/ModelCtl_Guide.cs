namespace Saltwing.Battle;

/// <summary>Sent when a step of the flight lesson begins. A step without a task ends after its duration; the others last until
/// <see cref="LessonDone"/>, or until a practice target is shot down.</summary>
public readonly record struct LessonStep(int Number, Map_GuideData Row);

/// <summary>Sent when the player has done what the step asks for.</summary>
public readonly record struct LessonDone;

/// <summary>Sent when the flight lesson is over.</summary>
public readonly record struct LessonEnded(int Stage, int Kills);

/// <summary>The flight lesson: a series of steps, with two old planes as practice targets. The player cannot fail it.</summary>
public sealed class ModelCtl_Guide : MapModeBasicCtl
{
    public static readonly MissionKind Kind = new(GameModes.Map_Guide, 0);

    const int SideRoll = 4001, TargetGrade = 1001;

    const float Breath = 1f, LastWords = 3.25f, NewPlaneSeconds = 2f;

    /// <summary>Place of the missile target, which the player has to find: degrees to the left, metres above, and seconds of straight flight until it
    /// is in range.</summary>
    const float Aside = 60f, Above = 100f, SecondsToReach = 3f;

    const float ChaserDistance = 900f, LaunchSpeed = 300f;

    SceneObject? target;
    bool cannonPhase, missilePhase, isCannonAiDestory;
    int kills;

    public int curStep { get; private set; }
    public int lastStep { get; private set; }

    string Operation => curStep > 0 && curStep <= lastStep ? Map_GuideDataMgr.Instance.GetById(curStep).specialOp : "";

    protected override void OnStarted()
    {
        this.Listen(FightConst.UNIT_DEAD_CAMP, CheckWaveDone);
        this.Listen(FightConst.PLAYER_DEAD, () => After(NewPlaneSeconds, FlyAgain));
        this.Listen(FightConst.MISSION_FAIL_REQUEST, OnFailEvent);
        this.Listen<LessonDone>(OnSignalEvent);
        InitMode();
    }

    public override void InitMode()
    {
        base.InitMode();
        Messenger.Tell(new MissionBegan(this));
        LoadMissionData();
        SpawnPlayer();
        Run(StartGuide());
    }

    protected override void LoadMissionData() => (curStep, lastStep) = (0, Map_GuideDataMgr.Instance.maxStep);

    protected override void SpawnPlayer() => SpawnPlayerInArea();

    /// <summary>The lesson is always flown on the same plane with the same equipment, whatever the player owns.</summary>
    protected override PlayerConfigure ChoosePilot() => new(Rows.FirstPlaneCode, default, Quaternion.Identity, "")
    {
        UserId = base.ChoosePilot().UserId, SpecialWeapon0 = Rows.Flares, Manoeuvres = [SideRoll, SideRoll, 0, 0],
    };

    IEnumerator<Wait> StartGuide()
    {
        yield return Wait.Until(static () => PlayerPlaneGenReady.PilotFlies);
        yield return Breath;
        NextGuide();
    }

    void OnSignalEvent(LessonDone done) => NextGuide();

    void NextGuide()
    {
        if (!isRunning)
            return;
        curStep++;
        if (curStep > lastStep)
        {
            After(LastWords, OnMissionSuccess);
            return;
        }
        Map_GuideData row = Map_GuideDataMgr.Instance.GetById(curStep);
        if (row.specialOp == "Cannon")
            SpawnCannonTarget();
        else if (row.specialOp == "MissileTarget")
            SpawnMissileTarget();
        else if (row.specialOp == "FlameMissile")
            SendMissile();
        Messenger.Tell(new LessonStep(curStep, row));
        if (row.specialOp.Length == 0)
            After(row.duration, NextGuide);
    }

    /// <summary>Continues the current step with a new plane after the player has lost one.</summary>
    void FlyAgain()
    {
        if (!isRunning)
            return;
        SpawnPlayer();
        // the target is still where the last plane was lost, which may be far away
        if (target.Exists())
            MoveTarget();
        if (Operation.Length > 0)
            Messenger.Tell(new LessonStep(curStep, Map_GuideDataMgr.Instance.GetById(curStep)));
    }

    void SpawnCannonTarget()
    {
        (cannonPhase, missilePhase) = (true, false);
        // this exercise is for the cannon only
        Spawn(lockable: false);
    }

    void SpawnMissileTarget()
    {
        (cannonPhase, missilePhase) = (false, true);
        Spawn(lockable: true);
    }

    /// <summary>Fires a missile at the player, who has to distract it with flares. Missiles of planes of this grade do no damage.</summary>
    void SendMissile()
    {
        if (!playerObject.Exists() || OldPlane(playerObject.ToWorld(new Vector3(0f, 0f, -ChaserDistance))) is not { } chaser)
            return;
        chaser.Get<AIPlaneBehaviour>()!.FireMissileFromPose(playerObject, chaser.Position, chaser.Rotation, LaunchSpeed);
        FightUnitsInfo.Instance.Forget(chaser.Get<UnitWrap>()!);
        chaser.Destroy();
    }

    /// <summary>Creates a practice target: an old plane that stays in place, faces the player, and always falls in the same way.</summary>
    SceneObject? OldPlane(Vector3 place)
    {
        SceneObject? plane = UnitsCreator.SendPlane(TargetGrade, Camps.Red, place, playerObject!.Position);
        if (!plane.Exists())
            return null;
        plane.Get<PlaneAICtrl>()!.Enabled = false;
        plane.Get<AIPlaneBehaviour>()!.deadBoomRand = false;
        return plane;
    }

    void Spawn(bool lockable)
    {
        target = OldPlane(TargetPlace());
        if (target is not null && !lockable)
            target.Get<UnitWrap>()!.targetManager!.targetType = MisTgtType.cantLock;
    }

    void MoveTarget()
    {
        target!.Position = TargetPlace();
        target.Rotation = Space.Look(playerObject!.Position - target.Position);
    }

    Vector3 TargetPlace()
    {
        SceneObject own = playerObject!;
        MyPlaneBehaviour plane = playerPlane!;
        return cannonPhase
            ? own.Position + own.Forward * plane.cannonProperty.fireRange
            : own.ToWorld(Space.Rotate(Space.Euler(0f, Operation == "MissileTarget" ? -Aside : 0f, 0f),
                new Vector3(0f, Above, plane.missilePropertyToAir.lockRange + SecondsToReach * plane.Speed())));
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (!target.Exists() || !playerObject.Exists())
            return;
        // a target that the player has flown past appears ahead of him again
        if (Vector3.Dot(target.Position - playerObject.Position, playerObject.Forward) < 0f)
            MoveTarget();
        if (Operation == "MissileTarget" && playerPlane!.targetLockerManager.GetAirTargets() is { Count: > 0 })
            NextGuide();
    }

    void CheckWaveDone(bool wasRed)
    {
        if (!wasRed || !(cannonPhase && !isCannonAiDestory || missilePhase))
            return;
        kills++;
        isCannonAiDestory = true;
        // the target is gone, so the step that launches a missile at it is skipped
        if (Operation == "MissileTarget")
            curStep++;
        cannonPhase = missilePhase = false;
        NextGuide();
    }

    protected override void OnMissionSuccess()
    {
        if (!isRunning)
            return;
        base.OnMissionSuccess();
        Messenger.BroadcastEvent(FightConst.BATTLE_OVER);
        Messenger.Tell(new LessonEnded(StageId, kills));
    }
}
