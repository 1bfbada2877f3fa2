namespace Saltwing.Game;

/// <summary>Name of a lobby event: a member of <see cref="ReceiveMsg"/>, or any other string.</summary>
public readonly record struct LobbyEvent(string Name)
{
    static readonly string[] names = Enum.GetNames<ReceiveMsg>();

    public static implicit operator LobbyEvent(string name) => new(name);

    public static implicit operator LobbyEvent(ReceiveMsg member) => new(names[(int)member]);
}

/// <summary>Event bus of the lobby: windows send requests, and the network's answers refresh the windows. It is less strict than <see cref="Messenger"/>: it
/// throws only when arguments and listeners of an event have different types.</summary>
public sealed class BroadcastMsg
{
    readonly Dictionary<string, Delegate> listenerTable = [];

    /// <summary>Events that came while the bus was held: the last one for each listener.</summary>
    readonly Dictionary<Delegate, Action> missed = [];

    public static BroadcastMsg Instance => Session.Get<BroadcastMsg>();

    public void AddEventListener(LobbyEvent name, Callback listener) => Add(name, listener);

    public void AddEventListener<T>(LobbyEvent name, Callback<T> listener) => Add(name, listener);

    public void AddEventListener<T1, T2>(LobbyEvent name, Callback<T1, T2> listener) => Add(name, listener);

    public void AddEventListener<T1, T2, T3>(LobbyEvent name, Callback<T1, T2, T3> listener) => Add(name, listener);

    public void RemoveEventListener(LobbyEvent name, Callback listener) => Remove(name, listener);

    public void RemoveEventListener<T>(LobbyEvent name, Callback<T> listener) => Remove(name, listener);

    public void RemoveEventListener<T1, T2>(LobbyEvent name, Callback<T1, T2> listener) => Remove(name, listener);

    public void RemoveEventListener<T1, T2, T3>(LobbyEvent name, Callback<T1, T2, T3> listener) => Remove(name, listener);

    /// <summary>Removes all listeners of an event. Nothing in the game calls it.</summary>
    public void RemoveEvent(LobbyEvent name) => listenerTable.Remove(name.Name);

    public void BroadcastEvent(LobbyEvent name)
    {
        if (listenerTable.TryGetValue(name.Name, out Delegate? found))
            (found as Callback ?? throw Mismatch(name.Name, found, typeof(Callback)))();
    }

    public void BroadcastEvent<T>(LobbyEvent name, T a)
    {
        if (listenerTable.TryGetValue(name.Name, out Delegate? found))
            (found as Callback<T> ?? throw Mismatch(name.Name, found, typeof(Callback<T>)))(a);
    }

    public void BroadcastEvent<T1, T2>(LobbyEvent name, T1 a, T2 b)
    {
        if (listenerTable.TryGetValue(name.Name, out Delegate? found))
            (found as Callback<T1, T2> ?? throw Mismatch(name.Name, found, typeof(Callback<T1, T2>)))(a, b);
    }

    public void BroadcastEvent<T1, T2, T3>(LobbyEvent name, T1 a, T2 b, T3 c)
    {
        if (listenerTable.TryGetValue(name.Name, out Delegate? found))
            (found as Callback<T1, T2, T3> ?? throw Mismatch(name.Name, found, typeof(Callback<T1, T2, T3>)))(a, b, c);
    }

    /// <summary>True while events for windows are held back, because the data that they would show is incomplete.</summary>
    public bool IsHeld { get; private set; }

    public void Hold() => IsHeld = true;

    /// <summary>Delivers the events that were held back.</summary>
    public void Release()
    {
        IsHeld = false;
        Action[] late = [.. missed.Values];
        missed.Clear();
        foreach (Action hear in late)
        {
            try
            {
                hear();
            }
            catch (Exception e)
            {
                Log.Error($"a screen failed over what it had missed: {e}");
            }
        }
    }

    internal void Tell(Delegate listener, Action hear)
    {
        if (IsHeld)
            missed[listener] = hear;
        else
            hear();
    }

    internal void Add(LobbyEvent lobbyEvent, Delegate listener)
    {
        string name = lobbyEvent.Name;
        if (listenerTable.TryGetValue(name, out Delegate? known) && known.GetType() != listener.GetType())
            throw Mismatch(name, known, listener.GetType());
        listenerTable[name] = Delegate.Combine(known, listener);
    }

    internal void Remove(LobbyEvent lobbyEvent, Delegate listener)
    {
        string name = lobbyEvent.Name;
        if (!listenerTable.TryGetValue(name, out Delegate? known))
            return;
        if (known.GetType() != listener.GetType())
            throw Mismatch(name, known, listener.GetType());
        if (Delegate.Remove(known, listener) is { } rest)
            listenerTable[name] = rest;
        else
            listenerTable.Remove(name);
    }

    static InvalidCastException Mismatch(string name, Delegate known, Type other) =>
        new($"{name} has listeners {known.GetType()}, not {other}");
}
