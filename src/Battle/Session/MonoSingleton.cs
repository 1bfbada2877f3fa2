namespace Saltwing.Battle;

/// <summary>A component of which each session has one. It dies with its object; the next access finds or makes another.</summary>
public abstract class MonoSingleton<T> : Component where T : MonoSingleton<T>, new()
{
    sealed class Holder
    {
        public T? Instance;
    }

    public static T Instance
    {
        get
        {
            Holder holder = Session.Get<Holder>();
            if (holder.Instance.Exists())
                return holder.Instance;
            holder.Instance = World.Current.Scenes.Search<T>();
            if (holder.Instance is null)
            {
                Log.Warning($"no scene holds a {typeof(T).Name}, one is made");
                holder.Instance = new SceneObject($"(made) {typeof(T).Name}").Add<T>();
            }
            return holder.Instance;
        }
    }

    /// <summary>Whether there is one; never makes one.</summary>
    public static bool Exist => Session.Get<Holder>().Instance.Exists();

    /// <summary>Frees what the singleton holds. Runs when any component of its kind goes.</summary>
    public abstract void Release();

    /// <summary>Inside the call that adds the component, once it is registered.</summary>
    protected virtual void Created() { }

    protected sealed override void OnAwake()
    {
        Holder holder = Session.Get<Holder>();
        if (!holder.Instance.Exists())
            holder.Instance = (T)this;
        Created();
    }

    protected sealed override void OnRelease()
    {
        Holder holder = Session.Get<Holder>();
        T registered = holder.Instance.Exists() ? holder.Instance : (T)this;
        holder.Instance = null;
        registered.Release();
    }
}
