namespace Saltwing.Game;

/// <summary>State of the game: in the lobby, in a battle, or between them.</summary>
public static partial class SceneMgr
{
    /// <summary>Lobby events for changing from the lobby to a battle, and back.</summary>
    public const string EnteringFight = nameof(EnteringFight), EnteringLobby = nameof(EnteringLobby);

    sealed class State
    {
        public bool Fight, Main;
    }

    /// <summary>True from the request for a battle until the player leaves it.</summary>
    public static bool isFightScene
    {
        get => Session.Get<State>().Fight;
        private set => Session.Get<State>().Fight = value;
    }

    /// <summary>True while the lobby is loaded. Its scene sets this.</summary>
    public static bool isMainScene
    {
        get => Session.Get<State>().Main;
        set => Session.Get<State>().Main = value;
    }
}
