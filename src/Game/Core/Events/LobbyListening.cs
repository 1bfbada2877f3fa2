/*
 * Ties lobby listeners to the life of their owner, so that callers need not remove them. A
 * component's listener goes on the bus directly and hears events even while the bus is held. A
 * window's listener is wrapped and registered through an Ears component on the window; each event
 * then passes through Tell, which the bus may postpone until its Release.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Methods for listening to lobby events until the owner is destroyed.</summary>
public static class LobbyListening
{
    public static void ListenLobby(this Component owner, LobbyEvent name, Callback listener)
    {
        BroadcastMsg.Instance.AddEventListener(name, listener);
        // Removal needs the same name and an equal delegate, so both are captured here.
        owner.WhenDestroyed(() => BroadcastMsg.Instance.RemoveEventListener(name, listener));
    }

    public static void ListenLobby<T>(this Component owner, LobbyEvent name, Callback<T> listener)
    {
        BroadcastMsg.Instance.AddEventListener(name, listener);
        owner.WhenDestroyed(() => BroadcastMsg.Instance.RemoveEventListener(name, listener));
    }

    public static void ListenLobby<T1, T2>(this Component owner, LobbyEvent name, Callback<T1, T2> listener)
    {
        BroadcastMsg.Instance.AddEventListener(name, listener);
        owner.WhenDestroyed(() => BroadcastMsg.Instance.RemoveEventListener(name, listener));
    }

    public static void ListenLobby<T1, T2, T3>(this Component owner, LobbyEvent name, Callback<T1, T2, T3> listener)
    {
        BroadcastMsg.Instance.AddEventListener(name, listener);
        owner.WhenDestroyed(() => BroadcastMsg.Instance.RemoveEventListener(name, listener));
    }

    // The same for windows and their parts, which listen until they are disposed of.

    public static void Listen(this UiObject owner, Event name, Callback listener) =>
        owner.GetOrAdd<Ears>().Listen(name, listener);

    /// <summary>
    /// The bus stores the wrapper, not the listener, so RemoveEventListener with the original
    /// listener would leave it registered.
    /// </summary>
    public static void ListenLobby(this UiObject owner, LobbyEvent name, Callback listener) =>
        owner.GetOrAdd<Ears>().ListenLobby(name, () => Tell(owner, listener, () => listener()));

    public static void ListenLobby<T>(this UiObject owner, LobbyEvent name, Callback<T> listener) =>
        owner.GetOrAdd<Ears>().ListenLobby<T>(name, a => Tell(owner, listener, () => listener(a)));

    public static void ListenLobby<T1, T2>(this UiObject owner, LobbyEvent name, Callback<T1, T2> listener) =>
        owner.GetOrAdd<Ears>().ListenLobby<T1, T2>(name, (a, b) => Tell(owner, listener, () => listener(a, b)));

    public static void ListenLobby<T1, T2, T3>(this UiObject owner, LobbyEvent name, Callback<T1, T2, T3> listener) =>
        owner.GetOrAdd<Ears>().ListenLobby<T1, T2, T3>(name, (a, b, c) => Tell(owner, listener, () => listener(a, b, c)));

    /// <summary>Calls the listener, unless its owner was disposed of while the event was held back.</summary>
    static void Tell(UiObject owner, Delegate listener, Action hear) => BroadcastMsg.Instance.Tell(listener, () =>
    {
        // Checked at delivery, not at arrival, because the window can go in between. The bus keys
        // held events by the original listener: after three events during a hold, it runs once,
        // with the last arguments.
        if (!owner.Disposed)
            hear();
    });

    /// <summary>
    /// GetOrAdd keeps one per window, whose destruction removes the wrappers.
    /// </summary>
    sealed class Ears : Component;
}
