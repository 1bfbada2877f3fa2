using System.Runtime.CompilerServices;

namespace Saltwing.Game;

/// <summary>Entry point of the game. Each scene loads the next one.</summary>
public static class GameStart
{
    /// <summary>Runs slow static constructors and reads the tables in the background while the window opens.</summary>
    public static Task Prepare() => Task.WhenAll(Task.Run(static () =>
    {
        foreach (Type type in (Type[])[typeof(UIWindowManager), typeof(CallBackManager), typeof(EventNotifyLogic)])
            RuntimeHelpers.RunClassConstructor(type.TypeHandle);
    }), Task.Run(static () =>
    {
        TableSet.Use(new TableSet(new AssetFolder().Read));
        I18n.Instance.Init();
        CfgDataReader.LoadAllTables();
        TableSet.Use(null);
    }));

    /// <param name="loggable">whether to log the game's own messages, for developers</param>
    public static void Begin(GameSession session, bool loggable = false)
    {
        session.World.Enter();
        session.Own<StartOptions>().Loggable = loggable;
        session.World.Scenes.Load(SceneNames.Start);
    }

    /// <summary>Called before the game closes. A survival run ends as if the player had left it, so that the waves survived are paid.</summary>
    public static void Close(GameSession session)
    {
        session.World.Enter();
        if (FightMgr.Inst?.modeController is ModelCtl_Survival { isRunning: true } run)
            run.QuitMission();
    }
}

sealed class StartOptions
{
    public bool Loggable { get; set; }
}
