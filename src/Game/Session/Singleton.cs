namespace Saltwing.Game;

/// <summary>A plain object of which each session has one, made on first use.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    public static T Instance => GameSession.Get<T>();
}
