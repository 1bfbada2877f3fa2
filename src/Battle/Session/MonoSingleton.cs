namespace Saltwing.Battle;

/// <summary>A component of which each session has one. It dies with its object; the next access finds or makes another.</summary>
public abstract class MonoSingleton<T> : Component where T : MonoSingleton<T>, new()
{
    public static T Instance
    {
        get
        {
            if ((TheOne<T>.Now ??= World.Current.Scenes.Search<T>()) is { } found)
                return found;
            Log.Warning($"no scene holds a {typeof(T).Name}, one is made");
            return TheOne<T>.Now = new SceneObject($"(made) {typeof(T).Name}").Add<T>();
        }
    }

    /// <summary>Whether there is one; never makes one.</summary>
    public static bool Exist => TheOne<T>.Now is not null;

    /// <summary>Frees what the singleton holds. Runs when any component of its kind goes.</summary>
    public abstract void Release();

    /// <summary>Inside the call that adds the component, once it is registered.</summary>
    protected virtual void Created() { }

    protected sealed override void OnAwake()
    {
        TheOne<T>.Now ??= (T)this;
        Created();
    }

    protected sealed override void OnRelease()
    {
        T registered = TheOne<T>.Now ?? (T)this;
        TheOne<T>.Now = null;
        registered.Release();
    }
}
