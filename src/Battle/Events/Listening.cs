namespace Saltwing.Battle;

/// <summary>Event subscriptions that end when the component that made them is destroyed.</summary>
public static class Listening
{
    /// <summary>Subscribes to an event that is identified by its type.</summary>
    public static void Listen<T>(this Component owner, Callback<T> listener) where T : struct => owner.Listen(Messenger.EventOf<T>.Named, listener);

    /// <summary>Subscribes to a named event of the battle bus.</summary>
    public static void Listen<TListener>(this Component owner, NamedEvent<TListener> name, TListener listener) where TListener : Delegate
    {
        Messenger.AddEventListener(name, listener);
        owner.WhenDestroyed(() => MessengerInternal.Forget(name.Name, listener));
    }
}
