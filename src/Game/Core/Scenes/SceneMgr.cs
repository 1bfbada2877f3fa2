namespace Saltwing.Game;

/// <summary>Where the game is: in the lobby, in a battle, or on its way.</summary>
public static partial class SceneMgr
{
    /// <summary>What the lobby bus tells when the game leaves the one for the other.</summary>
    public const string EnteringFight = nameof(EnteringFight), EnteringLobby = nameof(EnteringLobby);

    sealed class State
    {
        public bool Fight, Main;
    }

    /// <summary>A battle was asked for and not left yet.</summary>
    public static bool isFightScene
    {
        get => Session.Get<State>().Fight;
        private set => Session.Get<State>().Fight = value;
    }

    /// <summary>The lobby is loaded; its own scene says so.</summary>
    public static bool isMainScene
    {
        get => Session.Get<State>().Main;
        set => Session.Get<State>().Main = value;
    }
}
