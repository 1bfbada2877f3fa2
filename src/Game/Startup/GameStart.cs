using System.Runtime.CompilerServices;

namespace Saltwing.Game;

/// <summary>The beginning of the game. From here each scene leads to the next.</summary>
public static class GameStart
{
    /// <summary>What takes long only the first time begins beside the game, while its window opens: some classes look through all others for
    /// what belongs to them, and the tables bring as many classes as the rest of the lobby.</summary>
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

    /// <param name="loggable">keeps the game's own log lines, for developers</param>
    public static void Begin(GameSession session, bool loggable = false)
    {
        session.World.Enter();
        session.Own<StartOptions>().Loggable = loggable;
        session.World.Scenes.Load(SceneNames.Start);
    }
}

sealed class StartOptions
{
    public bool Loggable { get; set; }
}
