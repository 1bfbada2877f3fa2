namespace Saltwing.Game;

/// <summary>Loads the land and the sea of a battle, as a scene in addition to the battle's.</summary>
public sealed class TerrainManager : MonoSingleton<TerrainManager>
{
    public bool IsTerrainLoaded { get; private set; }

    public float LoadingProcess { get; private set; }

    /// <summary>Reason why the terrain could not be loaded; null without a failure.</summary>
    public string? Failure { get; private set; }

    public void CreateTerrain(TerrainNames terrain)
    {
        IsTerrainLoaded = false;
        Run(CreateTerrainSyn(terrain));
    }

    public override void Release() { }

    IEnumerator<Wait> CreateTerrainSyn(TerrainNames terrain)
    {
        string scene = terrain.ToString();
        MyDebug.Debug.Log($"the terrain is {scene}");
        LoadingProcess = 0f;
        Loading load = World.Scenes.LoadBeside(scene);
        while (!load.Done)
        {
            LoadingProcess = load.Progress;
            yield return Wait.Frame;
        }
        Failure = load.Error;
        if (Failure is not null)
            yield break;
        LoadingProcess = 1f;
        yield return Wait.Frame;
        IsTerrainLoaded = true;
        World.Scenes.SetActive(scene);
        RainEffectMgr.Instance.SetRainDay(terrain == TerrainNames.Map_Islandcloudy);
    }
}
