namespace Saltwing.Battle;

/// <summary>Sent when a flash bomb lights up a target of the search.</summary>
public readonly record struct Lit(SceneObject What, bool IsTheShip);

/// <summary>A search in the desert. Targets appear one after the other; some have to be shot, others lit with flash bombs. The last one is a ship.</summary>
public sealed class MapCtl_Stroy_5 : StoryMission
{
    /// <summary>Row of the building that represents the ship. It is hidden until its turn.</summary>
    const int TheShip = 19;

    /// <summary>Largest height and speed at which flash bombs can be dropped. Most planes can fly that slowly.</summary>
    const float dropHeight = 3000f, dropSpeed = 450f;

    int armed;

    protected override void OnStarted()
    {
        this.Listen(Constant.MSG_GainSupplies, OnSupplyDelivered);
        this.Listen(Constant.MSG_DiscoveryLocked, OnDiscoveryLocked);
        base.OnStarted();
    }

    protected override void SpawnPlayer()
    {
        base.SpawnPlayer();
        if (playerPlane?.suppliesProperty is { } supplies)
            (supplies.disLockHeight, supplies.disLockSpeed, supplies.suppliesType) = (dropHeight, dropSpeed, SuppliesType.FlashBomb);
        FightUnitsInfo.Instance.CurPlaneType = PlaneType.Special;
        Messenger.BroadcastEvent(FightConst.PLAYER_PLANE_TYPE, PlaneType.Special);
    }

    protected override void OnWaiting(SceneObject unit, Configs.MapStroyCombatData row) => unit.Active = row.unitConfigId != TheShip || !IsBuilding(row);

    /// <summary>Shows the targets to be lit and the targets to be shot as two goals.</summary>
    protected override void ShowObjectives()
    {
        MapWaveData task = Tasks[0];
        int places = RowsOf(task.data).Count(IsBuilding);
        int lit = task.aIList.Count(static target =>
            target.obj is SceneObject place && place.Get<UnitWrap>()?.unitAction is BuidingUnitAction { isHaveSupplies: true });
        ShowObjectives([
            new(I18n.Translate("mission5/light"), lit, places, MissionInfoData.Needed),
            new(I18n.Translate("mission5/shoot"), task.killNum - lit, task.data.killTarget - places, MissionInfoData.Needed),
        ]);
    }

    protected override IEnumerator<Wait> Routine(int wave)
    {
        yield return Wait.For(StartClock());
        yield return Wait.Until(() => playerObject.Exists());
        armed = 0;
        ArmNextTarget();
        passiveEvents.BuildGroupEvents(Tasks);
        if (Wave.spawnStoryId != 0)
            Run(PlayStroy(null, Wave.spawnStoryId));
    }

    protected override void OnJoined(SceneObject unit, Configs.MapStroyCombatData row)
    {
        base.OnJoined(unit, row);
        if (!IsBuilding(row) || (Camps)row.camp != Camps.Blue)
            return;
        UnitBehaviour pole = unit.Get<UnitWrap>()!.unitAction;
        pole.isGoal = true;
        // only a flash bomb counts for it, so it must not be destroyed
        pole.SetLockHp(pole.unitProperty.MaxHp);
        pole.SetDiscoveryLock(true, 0f);
    }

    protected override void CheckWaveDone(bool wasRed)
    {
        base.CheckWaveDone(wasRed);
        if (!waveDone && isRunning && currentWave != 0)
            ArmNextTarget();
    }

    static bool IsBuilding(Configs.MapStroyCombatData row) => row.unitSpecificType == (int)UnitSpecificType.Building;

    /// <summary>Activates one target more than have been dealt with.</summary>
    void ArmNextTarget()
    {
        List<MapLockObject> targets = Tasks[0].aIList;
        for (; armed <= Tasks[0].killNum && armed < targets.Count; armed++)
        {
            if (targets[armed].obj is SceneObject hidden)
                hidden.Active = true;
            Arm(targets[armed]);
        }
    }

    static void OnDiscoveryLocked(SceneObject found)
    {
        if (found.Get<UnitWrap>()?.unitAction is { specificType: UnitSpecificType.Building } building)
            building.isUnlockSupplies = true;
    }

    void OnSupplyDelivered(bool wasRed)
    {
        if (wasRed || waveDone)
            return;
        if (Tasks[0].aIList.ElementAtOrDefault(Tasks[0].killNum) is { obj: SceneObject found } target)
            Messenger.Tell(new Lit(found, target.data.unitConfigId == TheShip));
        Score(Tasks[0]);
    }

    /// <summary>Stops the battle for the dialogue about the ship.</summary>
    protected override void OnLastWaveDone() => Fight.isInMovie = true;
}
