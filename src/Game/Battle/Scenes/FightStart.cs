/*
 * Runs as one coroutine: it requests the terrain, waits for land and pools, and only then adds the
 * mission to its own object. A terrain failure or a missing mission ends it through
 * SceneMgr.GiveUpFight, before a plan is set or music starts.
 */
namespace Saltwing.Game;

/// <summary>Starts a battle: loads the terrain, waits for the object pools, then creates the mission.</summary>
public sealed class FightStart : Component
{
    protected override void OnStarted() => Run(Begin());

    IEnumerator<Wait> Begin()
    {
        PreFightInfo battle = PreFightInfo.Instance;
        TerrainManager land = TerrainManager.Instance;
        land.CreateTerrain(battle.TerrainName);
        // A failure also ends the wait; without that test, land that cannot load would hold the
        // coroutine here.
        yield return Wait.Until(() => (land.IsTerrainLoaded && ObjectPoolMgr.Instance.PoolsReady) || land.Failure is not null);
        if (land.Failure is { } failure)
        {
            SceneMgr.GiveUpFight(failure);
            yield break;
        }
        FightModelBase? mission = Missions.Create(battle.GameMode, battle.MissionIndex);
        if (mission is null)
        {
            SceneMgr.GiveUpFight($"{battle.GameMode} has no mission {battle.MissionIndex}");
            yield break;
        }
        // Set before the mission is added, so that the mission can already read it. FighterScene
        // adds FightMgr before this component.
        FightMgr.Inst!.Plan = new(battle.GameStageID, battle.GameMode, battle.MissionIndex, battle.TerrainName);
        Object.Add(mission);
        BgmMgr.Instance.PlayBattleMusic(battle.gameBGM);
    }
}
