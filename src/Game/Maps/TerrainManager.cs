namespace Saltwing.Game;

/// <summary>Brings the land and the sea of a battle: a scene of its own beside the battle's.</summary>
public sealed class TerrainManager : MonoSingleton<TerrainManager>
{
    public bool IsTerrainLoaded { get; private set; }

    public float LoadingProcess { get; private set; }

    /// <summary>Why there will be no terrain.</summary>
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
