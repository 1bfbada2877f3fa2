namespace Saltwing.Battle;

/// <summary>Subscriptions that end with the component that made them.</summary>
public static class Listening
{
    /// <summary>Hears what is told with a type of its own.</summary>
    public static void Listen<T>(this Component owner, Callback<T> listener) where T : struct => owner.Listen(Messenger.NameOf<T>.Text, listener);

    /// <summary>Hears an event of the battle bus.</summary>
    public static void Listen(this Component owner, string name, Callback listener)
    {
        Messenger.AddEventListener(name, listener);
        owner.WhenDestroyed(() => MessengerInternal.Forget(name, listener));
    }

    /// <summary>Hears an event of the battle bus.</summary>
    public static void Listen<T>(this Component owner, string name, Callback<T> listener)
    {
        Messenger.AddEventListener(name, listener);
        owner.WhenDestroyed(() => MessengerInternal.Forget(name, listener));
    }

    /// <summary>Hears an event of the battle bus.</summary>
    public static void Listen<T1, T2>(this Component owner, string name, Callback<T1, T2> listener)
    {
        Messenger.AddEventListener(name, listener);
        owner.WhenDestroyed(() => MessengerInternal.Forget(name, listener));
    }

    /// <summary>Hears an event of the battle bus.</summary>
    public static void Listen<T1, T2, T3>(this Component owner, string name, Callback<T1, T2, T3> listener)
    {
        Messenger.AddEventListener(name, listener);
        owner.WhenDestroyed(() => MessengerInternal.Forget(name, listener));
    }

    /// <summary>Hears an event of the battle bus.</summary>
    public static void Listen<T1, T2, T3, T4>(this Component owner, string name, Callback<T1, T2, T3, T4> listener)
    {
        Messenger.AddEventListener(name, listener);
        owner.WhenDestroyed(() => MessengerInternal.Forget(name, listener));
    }

    /// <summary>Hears an event of the battle bus.</summary>
    public static void Listen<T1, T2, T3, T4, T5>(this Component owner, string name, Callback<T1, T2, T3, T4, T5> listener)
    {
        Messenger.AddEventListener(name, listener);
        owner.WhenDestroyed(() => MessengerInternal.Forget(name, listener));
    }

    /// <summary>Hears an event of the battle bus.</summary>
    public static void Listen<T1, T2, T3, T4, T5, T6, T7>(this Component owner, string name, Callback<T1, T2, T3, T4, T5, T6, T7> listener)
    {
        Messenger.AddEventListener(name, listener);
        owner.WhenDestroyed(() => MessengerInternal.Forget(name, listener));
    }
}
