namespace Saltwing.Game;

/// <summary>Data that a server has sent about this player. It is dropped when another player logs in, and at each new login, which sends it all again.
/// So changes that were missed during a lost connection are not left over.</summary>
public abstract class ServerState<T> : Singleton<T> where T : ServerState<T>, new()
{
    protected ServerState()
    {
        GameDataManager.PlayerForgotten += Drop;
        GameDataManager.ToldAnew += BeginAnew;
    }

    /// <summary>Called when a login begins to send its data. Override it to keep messages that the server sends only once.</summary>
    protected virtual void BeginAnew() => Drop();

    void Drop()
    {
        GameDataManager.PlayerForgotten -= Drop;
        GameDataManager.ToldAnew -= BeginAnew;
        Session.Current.Drop<T>();
    }
}
