namespace Saltwing.Game;

/// <summary>Basic scene of every battle, with or without a mission. Land and units are added later.</summary>
public sealed class FighterScene : IContent
{
    public void Register(Session session) => session.World.Scenes.Register(SceneNames.Fight, Build);

    static IEnumerator<Wait> Build(Scene scene, Action<float> progress)
    {
        Furnish();
        var fight = new SceneObject("Fight");
        fight.Add<FightMgr>();
        fight.Add<MissionShow>();
        fight.Add<SurvivalShow>();
        fight.Add<FightStart>();
        new SceneObject("Gates").Add<FightScene>();
        yield break;
    }

    /// <summary>Starts a battle without a mission, in which the caller creates all units.</summary>
    /// <param name="begin">called when the scene exists; the land is loaded later</param>
    public static void EnterWithoutMission(TerrainNames land, Action? begin = null)
    {
        PreFightInfo.Instance.TerrainName = land;
        World.Current.Scenes.Register(SceneNames.Fight, (_, _) => BuildWithoutMission(land, begin));
        SceneMgr.EnterFightScene();
    }

    static IEnumerator<Wait> BuildWithoutMission(TerrainNames land, Action? begin)
    {
        Furnish();
        // other code needs this object, but disabled it starts no mission
        new SceneObject("Fight").Add(new FightMgr { Enabled = false });
        new SceneObject("Gates").Add<FightScene>();
        TerrainManager.Instance.CreateTerrain(land);
        begin?.Invoke();
        yield break;
    }

    /// <summary>Adds the components that every battle needs.</summary>
    public static void Furnish()
    {
        SceneObject managers = Battlefield.Furnish();
        managers.Add<ResPool>();
        managers.Add<TerrainManager>();
        managers.Add<FlyCtrlOutput>();
        managers.Add<BurstShow>();
        managers.Add<RoundShow>();
        managers.Add<BattleSounds>();
        managers.Add<MissileShow>();
        managers.Add<FallShow>();
        managers.Add<LightShow>();
        managers.Add<PulseShow>();
        managers.Add<Stock>();
        managers.Add<ASMgr>();
        managers.Add<RainEffectMgr>();
        managers.Add<MovieAnimation>();
        new SceneObject("Cameras").Add<BattleCamMgr>();
        new SceneObject("Lens").Add<RainDrop>();
    }
}
