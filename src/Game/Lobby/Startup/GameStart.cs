using System.Runtime.CompilerServices;

namespace Saltwing.Game;

/// <summary>The beginning of the game. From here each scene leads to the next.</summary>
public static class GameStart
{
    /// <summary>Some classes look through all others for what belongs to them. They begin beside the game, while its window opens.</summary>
    public static void Prepare() => Task.Run(static () =>
    {
        foreach (Type type in (Type[])[typeof(UIWindowManager), typeof(CallBackManager), typeof(EventNotifyLogic)])
            RuntimeHelpers.RunClassConstructor(type.TypeHandle);
    });

    /// <param name="loggable">keeps the game's own log lines, for whoever works on it</param>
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
