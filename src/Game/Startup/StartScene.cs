namespace Saltwing.Game;

/// <summary>The very first scene: brings what lives as long as the game, then goes on.</summary>
public sealed class StartScene : Component
{
    /// <summary>Whether the game writes a log of its own.</summary>
    public bool loggable { get; set; } = Session.Get<StartOptions>().Loggable;

    protected override void OnStarted()
    {
        Object.Keep();
        MyDebug.Debug.Log("the game begins");
        // all assets lie beside the program; there is nothing to fetch
        if (World.Assets.Read("ui/StartPage.ui") is null)
            Log.Error("the content of the game is missing: run the content build");
        Network.Begin();
        var services = new SceneObject("Services");
        services.Add<NoticeMgr>();
        services.Add<AudioConfigInGame>();
        services.Add<BgmMgr>();
        services.Add<GameVoiceCtrl>();
        services.Add<QualitySettingMgr>();
        services.Add<PreFightInfo>();
        services.Add<RoomServiceLobby>();
        SceneMgr.LoadInitScene();
    }
}
