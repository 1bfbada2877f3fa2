/*
 * Runs the opening of a battle as a coroutine and holds the state that other battle code reaches
 * through Inst. Begin creates the terrain chosen in PreFightInfo, waits for it and the object
 * pools, then attaches the mission to its own object. If the terrain fails or no mission matches,
 * SceneMgr.GiveUpFight is called and modeController stays null, so readers must allow for that.
 */
namespace Saltwing.Game;

/// <summary>Starts a battle: brings the terrain, waits for the pools, then lets the mission take over.</summary>
public sealed class FightMgr : Component
{
    sealed class Holder
    {
        public FightMgr? Instance;
    }

    public static FightMgr? Inst => GameSession.Get<Holder>().Instance is { Destroyed: false } live ? live : null;

    public static bool Exist => Inst is not null;

    /// <summary>A scripted scene plays: units hold still and sticks do nothing.</summary>
    public bool isInMovie { get; set; }

    /// <summary>The mission opens with a scene that the player's plane waits for.</summary>
    public bool playEnterVideo { get; set; }

    public List<MisBehaviorWrap> blueMissiles { get; } = [];
    public List<MisBehaviorWrap> redMissiles { get; } = [];
    public List<MisBehaviorWrap> thirdPartyMissiles { get; } = [];
    public FightModelBase? modeController { get; private set; }

    /// <summary>
    /// Returns the live list, so changes by the caller count for everyone. Camps other than Blue
    /// and Red share the third one.
    /// </summary>
    public List<MisBehaviorWrap> MissilesOf(Camps camp) => camp switch
    {
        Camps.Blue => blueMissiles,
        Camps.Red => redMissiles,
        _ => thirdPartyMissiles,
    };

    public bool IsMissionTargetExist(List<UnitWrap> targets) => targets.Exists(static t => t.Exists());

    protected override void OnCreated() => GameSession.Get<Holder>().Instance ??= this;

    protected override void OnStarted() => Run(Begin());

    protected override void OnDestroyed()
    {
        // A second manager is kept out by ??= in OnCreated, so its end must not unregister the
        // first.
        if (GameSession.Get<Holder>().Instance == this)
            GameSession.Get<Holder>().Instance = null;
    }

    IEnumerator<Wait> Begin()
    {
        PreFightInfo battle = PreFightInfo.inst;
        TerrainManager land = TerrainManager.inst;
        land.CreateTerrain(battle.TerrainName);
        // A failure also ends the wait, as IsTerrainLoaded might otherwise never become true.
        yield return Wait.Until(() => (land.IsTerrainLoaded && ObjectPoolMgr.inst.PoolsReady) || land.Failure is not null);
        if (land.Failure is { } failure)
        {
            SceneMgr.GiveUpFight(failure);
            yield break;
        }
        modeController = Missions.Create(battle.GameMode, battle.MissionIndex);
        if (modeController is null)
        {
            SceneMgr.GiveUpFight($"{battle.GameMode} has no mission {battle.MissionIndex}");
            yield break;
        }
        Object.Add(modeController);
        Gyroscope.CalibrateTilt();
        BgmMgr.inst.PlayBattleMusic(battle.gameBGM);
    }
}
