namespace Saltwing.Game;

/// <summary>The first scene: creates the objects that live as long as the game, then loads the next scene.</summary>
public sealed class StartScene : Component
{
    /// <summary>Whether the game writes a log of its own. Nothing in the game reads it: it asks <see cref="StartOptions"/>.</summary>
    public bool loggable { get; set; } = Session.Get<StartOptions>().Loggable;

    protected override void OnStarted()
    {
        Object.Keep();
        MyDebug.Debug.Log("the game begins");
        // all assets are installed with the program, so nothing is downloaded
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
