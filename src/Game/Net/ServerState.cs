namespace Saltwing.Game;

/// <summary>Something that a server told of this player. Another player's game finds none of it, and each login tells it from the
/// beginning: what was lost or taken while a link was down is gone here, too.</summary>
public abstract class ServerState<T> : Singleton<T> where T : ServerState<T>, new()
{
    protected ServerState()
    {
        GameDataManager.PlayerForgotten += Drop;
        GameDataManager.ToldAnew += BeginAnew;
    }

    /// <summary>A login begins to tell. A class that also keeps what is told only once says here what goes.</summary>
    protected virtual void BeginAnew() => Drop();

    void Drop()
    {
        GameDataManager.PlayerForgotten -= Drop;
        GameDataManager.ToldAnew -= BeginAnew;
        Session.Current.Drop<T>();
    }
}
