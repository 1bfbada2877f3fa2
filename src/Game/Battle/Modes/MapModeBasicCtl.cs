/*
 * Takes a mission from its set-up to its end. InitMode reads the stage's flying area and start
 * pose, so it has to run before SpawnPlayer, which uses that pose again when DoRevive brings the
 * player back. OnMissionSuccess and OnMissionFail both lead to StopMode, and isRunning makes sure
 * that only the first of them stops the mode.
 */
namespace Saltwing.Game;

/// <summary>What missions have in common: the stage's area, the player's plane, and how a battle ends.</summary>
public abstract partial class MapModeBasicCtl : FightModelBase
{
    public bool isRunning { get; private set; }

    /// <summary>The player has not yet won this stage.</summary>
    protected bool isFirstClear { get; private set; } = true;

    protected SceneObject? playerObject { get; set; }
    protected Vector3 playerSpawnPos { get; private set; }
    protected Quaternion playerSpawnRot { get; private set; } = Quaternion.Identity;

    protected abstract void LoadMissionData();

    public override void InitMode()
    {
        base.InitMode();
        isRunning = true;
        // Without a row for the stage the mode still runs, but sets no fly ranges, starts the
        // player at the origin without rotation and keeps isFirstClear true.
        if (GamestageMgr.GetInst().FindStage(Digits.Of(StageId)) is not { } stage)
            return;
        Vector3 centre = Triple(stage.areaCenter), half = Triple(stage.areaHalfSize);
        // Takes the first two numbers of the half size: 20, 30 and 5 give (20, 30). The height
        // limit comes from areaMaxHeight instead.
        var area = new Vector2(half.X, half.Y);
        TerrainFlyRange.SetPlayerFlyRange(centre, area, stage.areaAngle, stage.areaMaxHeight);
        TerrainFlyRange.SetAIFlyRange(centre, area, stage.areaMaxHeight);
        playerSpawnPos = Triple(stage.spawnPos);
        playerSpawnRot = Space.Euler(Triple(stage.spawnEuler));
        // Relies on stage numbers that rise: with 4 as the current one, stage 5 is a first clear
        // and stage 4 is not.
        isFirstClear = GameDataManager.curSingleModeId < StageId;
    }

    public void QuitMission() => OnMissionFail();

    protected virtual void SpawnPlayer() => SpawnPlayerAt(playerSpawnPos, playerSpawnRot);

    protected void SpawnPlayerAt(Vector3 position, Quaternion rotation)
    {
        MSG_QX_PLANE_CFG_DATA_R plane = BasicPlaneProxy.Instance.curEquipedPlaneData;
        var who = new PlayerConfigure(Digits.Of(plane.nPlaneId), position, rotation, Digits.Of(plane.nSkin))
        {
            UserId = GameDataManager.basicPlayerInfo.UserIdText,
            MissileId = GameDataManager.GetEquippedWeapon(WeaponType.Missile).ConfigID,
            CannonId = GameDataManager.GetEquippedWeapon(WeaponType.Cannon).ConfigID,
            SpecialWeapon0 = plane.nSpecId0,
            SpecialWeapon1 = plane.nSpecId1,
        };
        playerObject = UnitsCreator.CreateRoomPlane(who, isLocal: true);
        if (playerObject is null)
            SceneMgr.GiveUpFight($"plane {who.PlaneId} cannot fly");
        // Looked up after each spawn, so that a revival does not leave the lost plane here.
        playerPlane = FightUnitsInfo.inst.Player?.Get<MyPlaneBehaviour>();
    }

    protected virtual void OnMissionSuccess()
    {
        PreFightInfo.inst.gameEnded = true;
        // A victory reported after the mode has stopped, for example after a defeat, saves no
        // progress.
        if (!isRunning)
            return;
        SaveStageProgress();
        ASHelper.RestoreUISound();
        StopMode();
    }

    protected virtual void OnMissionFail()
    {
        PreFightInfo.inst.gameEnded = true;
        if (isRunning)
            StopMode();
    }

    protected void StopMode()
    {
        isRunning = false;
        StopRoutines();
        if (FightMainPageLogic.Exist)
            FightMainPageLogic.inst.joystickControl?.RemoveListen();
        Enabled = false;
    }

    static Vector3 Triple(string text)
    {
        (float x, float y, float z) = GamestageMgr.ParseTriple(text);
        return new Vector3(x, y, z);
    }

    void SaveStageProgress()
    {
        SettingsStore store = World.Settings;
        // Progress only rises: winning stage 3 with 5 stored keeps the 5, but the broadcast below
        // still reports stage 3.
        if (store.GetInt(SettingsKeys.StageProgress) < StageId)
            store.Set(SettingsKeys.StageProgress, StageId);
        BroadcastMsg.SharedInstance.BroadcastEvent(ReceiveMsg.SEND_GAME_STAGE_INFO, StageId);
    }
}
