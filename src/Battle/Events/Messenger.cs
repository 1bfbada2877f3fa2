using static Saltwing.Battle.MessengerInternal;

namespace Saltwing.Battle;

public enum MessengerMode { DONT_REQUIRE_LISTENER = 0, REQUIRE_LISTENER = 1 }

/// <summary>The event bus of a battle, through which its parts communicate without knowing each other. The events are declared in
/// <see cref="FightConst"/>, <see cref="Constant"/> and <see cref="BattleEvents"/>. <see cref="Listening"/> subscribes a component for as long as it
/// exists.</summary>
public static class Messenger
{
    public static void AddEventListener<TListener>(NamedEvent<TListener> name, TListener listener) where TListener : Delegate =>
        Add(name.Name, listener);

    public static void RemoveEventListener<TListener>(NamedEvent<TListener> name, TListener listener) where TListener : Delegate =>
        Remove(name.Name, listener);

    /// <summary>Posts an event that is identified by its type. It needs no listener.</summary>
    public static void Tell<T>(T what) where T : struct => BroadcastEvent(EventOf<T>.Named, what);

    public static bool IsHeard<TListener>(NamedEvent<TListener> name) where TListener : Delegate => eventTable.ContainsKey(name.Name);

    internal static class EventOf<T>
    {
        public static readonly Event<T> Named = new(typeof(T).Name);
    }

    public static void BroadcastEvent(Event name, MessengerMode mode = DEFAULT_MODE) => Find(name, mode)?.Invoke();

    public static void BroadcastEvent<T>(Event<T> name, T a, MessengerMode mode = DEFAULT_MODE) => Find(name, mode)?.Invoke(a);

    public static void BroadcastEvent<T1, T2>(Event<T1, T2> name, T1 a, T2 b, MessengerMode mode = DEFAULT_MODE) =>
        Find(name, mode)?.Invoke(a, b);

    public static void BroadcastEvent<T1, T2, T3>(Event<T1, T2, T3> name, T1 a, T2 b, T3 c, MessengerMode mode = DEFAULT_MODE) =>
        Find(name, mode)?.Invoke(a, b, c);

    public static void BroadcastEvent<T1, T2, T3, T4>(Event<T1, T2, T3, T4> name, T1 a, T2 b, T3 c, T4 d, MessengerMode mode = DEFAULT_MODE) =>
        Find(name, mode)?.Invoke(a, b, c, d);

    public static void BroadcastEvent<T1, T2, T3, T4, T5>(Event<T1, T2, T3, T4, T5> name, T1 a, T2 b, T3 c, T4 d, T5 e, MessengerMode mode = DEFAULT_MODE) =>
        Find(name, mode)?.Invoke(a, b, c, d, e);

    public static void BroadcastEvent<T1, T2, T3, T4, T5, T6, T7>(Event<T1, T2, T3, T4, T5, T6, T7> name, T1 a, T2 b, T3 c, T4 d, T5 e, T6 f, T7 g,
        MessengerMode mode = DEFAULT_MODE) => Find(name, mode)?.Invoke(a, b, c, d, e, f, g);
}
