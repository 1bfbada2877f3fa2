using System.Diagnostics.CodeAnalysis;

namespace Saltwing.Battle;

/// <summary>Keeps the listeners of the battle bus, whatever arguments they take.</summary>
static class MessengerInternal
{
    public const MessengerMode DEFAULT_MODE = MessengerMode.DONT_REQUIRE_LISTENER;

    /// <summary>Delegates are immutable: a broadcast calls the listeners that were there when it began, even if one of them subscribes or leaves
    /// meanwhile.</summary>
    sealed class Table : Dictionary<string, Delegate>;

    public static Dictionary<string, Delegate> eventTable => Session.Get<Table>();

    public static void Add(string name, Delegate listener)
    {
        Dictionary<string, Delegate> events = eventTable;
        Delegate? known = events.GetValueOrDefault(name);
        CheckListenerAdding(name, known, listener);
        events[name] = Delegate.Combine(known, listener);
    }

    public static void Remove(string name, Delegate listener)
    {
        Dictionary<string, Delegate> events = eventTable;
        Delegate? known = events.GetValueOrDefault(name);
        CheckListenerRemoving(name, known, listener);
        Take(events, name, known, listener);
    }

    /// <summary>Removes a listener if it is still subscribed. Unlike <see cref="Remove"/>, it throws nothing if it is not.</summary>
    public static void Forget(string name, Delegate listener)
    {
        Dictionary<string, Delegate> events = eventTable;
        if (events.TryGetValue(name, out Delegate? known) && known.GetType() == listener.GetType())
            Take(events, name, known, listener);
    }

    public static TListener? Find<TListener>(NamedEvent<TListener> name, MessengerMode mode) where TListener : Delegate
    {
        Delegate? found = eventTable.GetValueOrDefault(name.Name);
        CheckBroadcastListeners(name.Name, found, mode);
        return found is null ? null : found as TListener ?? throw MakeSignatureException(name.Name, found, typeof(TListener));
    }

    static BroadcastException MakeSignatureException(string name, Delegate found, Type posted) =>
        new($"{name} is posted as {posted}, but its listeners are {found.GetType()}");

    static void Take(Dictionary<string, Delegate> events, string name, Delegate known, Delegate listener)
    {
        // removes the last equal listener; a name without listeners may be used with other arguments again
        if (Delegate.Remove(known, listener) is { } rest)
            events[name] = rest;
        else
            events.Remove(name);
    }

    static void CheckListenerAdding(string name, Delegate? known, Delegate listener)
    {
        if (known is not null && known.GetType() != listener.GetType())
            throw new ListenerException(name, known.GetType(), listener.GetType());
    }

    static void CheckListenerRemoving(string name, [NotNull] Delegate? known, Delegate listener)
    {
        if (known is null)
            throw new ListenerException(name);
        CheckListenerAdding(name, known, listener);
    }

    static void CheckBroadcastListeners(string name, Delegate? found, MessengerMode mode)
    {
        if (found is null && mode == MessengerMode.REQUIRE_LISTENER)
            throw new BroadcastException($"nobody listens to {name}");
    }
}

public sealed class ListenerException : Exception
{
    internal ListenerException(string name) : base($"nobody has listened to {name}") { }

    internal ListenerException(string name, Type known, Type offered)
        : base($"{name} has listeners {known}, this one is {offered}") { }
}

public sealed class BroadcastException(string message) : Exception(message);
