namespace Saltwing.Game;

/// <summary>Opens the gates of a battle one after the other and moves the loading bar meanwhile.</summary>
public sealed class FightScene : MonoSingleton<FightScene>
{
    /// <summary>Terrain and pools each fill half of the bar. It creeps until the terrain tells how far it is, and never
    /// goes back.</summary>
    const float Creep = 0.002f, Told = 0.1f;

    float terrain;

    /// <summary>Scene, terrain and pools are there.</summary>
    public bool LevelFullLoaded { get; set; }

    /// <summary>The battle may begin.</summary>
    public bool LevelFullReady
    {
        get => FightMgr.Inst is { isReady: true };
        private set
        {
            if (FightMgr.Inst is { } fight)
                fight.isReady = value;
        }
    }

    public override void Release() { }

    protected override void Created()
    {
        this.Listen<ControlsGiven>(_ =>
        {
            UIWindowManager.Instance.OpenWindow<FighterFadeWindow>().FadeIn(1f);
            // what was held while there was no plane must not steer now
            World.Input.ClearInputState();
        });
        UIWindowManager windows = UIWindowManager.Instance;
        windows.OpenWindow<FighterMainWindow>();
        windows.OpenWindow<FighterFadeWindow>();
        windows.GetWindow<LoadingWindow>()?.BringToFront();
    }

    protected override void OnStarted()
    {
        LevelFullLoaded = LevelFullReady = false;
        Run(WaitForLevelLoaded());
    }

    protected override void OnFixedStep()
    {
        if (LevelFullReady)
            return;
        float told = TerrainManager.Instance.LoadingProcess;
        terrain = told <= Told ? MathF.Min(terrain + Creep, 1f) : MathF.Max(terrain, told);
        UIWindowManager.Instance.GetWindow<LoadingWindow>()?.SetProgressPercent((int)(terrain * 50f + ObjectPoolMgr.Instance.LoadProgress * 0.5f));
    }

    IEnumerator<Wait> WaitForLevelLoaded()
    {
        yield return Wait.Until(() => LevelFullLoaded);
        yield return Wait.Until(() => ObjectPoolMgr.Instance.LoadProgress >= 99f);
        MyDebug.Debug.Log("the battle is loaded");
        LevelFullReady = true;
        UIWindowManager.Instance.CloseWindow<LoadingWindow>();
    }
}
