namespace Saltwing.Battle;

/// <summary>A component with one instance per session. The instance is destroyed with its object; the next access finds or creates another one.</summary>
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

    /// <summary>Whether there is an instance. Never creates one.</summary>
    public static bool Exist => TheOne<T>.Now is not null;

    /// <summary>Frees the resources of the singleton. Called when any component of its kind is destroyed.</summary>
    public abstract void Release();

    /// <summary>Called during the call that adds the component, after it has been registered.</summary>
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
