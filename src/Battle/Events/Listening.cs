namespace Saltwing.Battle;

/// <summary>Subscriptions that end with the component that made them.</summary>
public static class Listening
{
    /// <summary>Hears what is told with a type of its own.</summary>
    public static void Listen<T>(this Component owner, Callback<T> listener) where T : struct => owner.Listen(Messenger.EventOf<T>.Named, listener);

    /// <summary>Hears an event of the battle bus.</summary>
    public static void Listen<TListener>(this Component owner, NamedEvent<TListener> name, TListener listener) where TListener : Delegate
    {
        Messenger.AddEventListener(name, listener);
        owner.WhenDestroyed(() => MessengerInternal.Forget(name.Name, listener));
    }
}
