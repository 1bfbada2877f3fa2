namespace Saltwing.Battle;

/// <summary>A plain object with one instance per session, created when it is first used.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    public static T Instance => Session.Get<T>();
}
