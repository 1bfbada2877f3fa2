namespace Saltwing.Game;

/// <summary>The beginning of the game. From here each scene leads to the next.</summary>
public static class GameStart
{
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
