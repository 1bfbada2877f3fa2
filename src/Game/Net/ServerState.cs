namespace Saltwing.Game;

/// <summary>Something that a server told of this player. Another player's game finds none of it.</summary>
public abstract class ServerState<T> : Singleton<T> where T : ServerState<T>, new()
{
    protected ServerState() => GameDataManager.PlayerForgotten += Drop;

    void Drop()
    {
        GameDataManager.PlayerForgotten -= Drop;
        Session.Current.Drop<T>();
    }
}
