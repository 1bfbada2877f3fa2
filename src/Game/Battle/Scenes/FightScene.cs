namespace Saltwing.Game;

/// <summary>Waits until all parts of a battle are loaded, moves the loading bar meanwhile, then lets the battle begin.</summary>
public sealed class FightScene : MonoSingleton<FightScene>
{
    /// <summary>Step of the loading bar and the terrain's progress up to which it moves by itself. Terrain and pools fill half of the bar each, and it
    /// never goes back.</summary>
    const float Creep = 0.002f, Told = 0.1f;

    float terrain;

    /// <summary>True when scene, terrain and pools are loaded.</summary>
    public bool LevelFullLoaded { get; set; }

    /// <summary>True when the battle may begin.</summary>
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
            // keys that were held before the player had a plane must not steer it now
            World.Input.ClearInputState();
        });
        UIWindowManager windows = UIWindowManager.Instance;
        windows.OpenWindow<FighterMainWindow>();
        FighterFadeWindow curtain = windows.OpenWindow<FighterFadeWindow>();
        // a duel may wait for the opponent's game for more than a minute
        curtain.Reason = PreFightInfo.Instance.PvpMode ? I18n.Translate("pvp/waiting") : "";
        this.Listen<RoomBattleEnded>(_ => curtain.Reason = "");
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
