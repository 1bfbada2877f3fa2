namespace Saltwing.Battle;

/// <summary>A plain object of which each session has one, made on first use.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    public static T Instance => Session.Get<T>();
}
