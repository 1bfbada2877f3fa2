using static Saltwing.Battle.MessengerInternal;

namespace Saltwing.Battle;

public enum MessengerMode { DONT_REQUIRE_LISTENER = 0, REQUIRE_LISTENER = 1 }

/// <summary>The battle bus: parts of a battle tell each other what happens without knowing each other. Names and
/// arguments stand in <see cref="FightConst"/>, <see cref="Constant"/> and <see cref="BattleEvents"/>. All listeners
/// of a name take the same arguments. <see cref="Listening"/> subscribes a component for as long as it lives.</summary>
public static class Messenger
{
    public static void AddEventListener(string name, Callback listener) => Add(name, listener);

    public static void AddEventListener<T>(string name, Callback<T> listener) => Add(name, listener);

    public static void AddEventListener<T1, T2>(string name, Callback<T1, T2> listener) => Add(name, listener);

    public static void AddEventListener<T1, T2, T3>(string name, Callback<T1, T2, T3> listener) => Add(name, listener);

    public static void AddEventListener<T1, T2, T3, T4>(string name, Callback<T1, T2, T3, T4> listener) => Add(name, listener);

    public static void AddEventListener<T1, T2, T3, T4, T5>(string name, Callback<T1, T2, T3, T4, T5> listener) => Add(name, listener);

    public static void AddEventListener<T1, T2, T3, T4, T5, T6, T7>(string name, Callback<T1, T2, T3, T4, T5, T6, T7> listener) => Add(name, listener);

    public static void RemoveEventListener(string name, Callback listener) => Remove(name, listener);

    public static void RemoveEventListener<T>(string name, Callback<T> listener) => Remove(name, listener);

    public static void RemoveEventListener<T1, T2>(string name, Callback<T1, T2> listener) => Remove(name, listener);

    public static void RemoveEventListener<T1, T2, T3>(string name, Callback<T1, T2, T3> listener) => Remove(name, listener);

    public static void RemoveEventListener<T1, T2, T3, T4>(string name, Callback<T1, T2, T3, T4> listener) => Remove(name, listener);

    public static void RemoveEventListener<T1, T2, T3, T4, T5>(string name, Callback<T1, T2, T3, T4, T5> listener) => Remove(name, listener);

    public static void RemoveEventListener<T1, T2, T3, T4, T5, T6, T7>(string name, Callback<T1, T2, T3, T4, T5, T6, T7> listener) => Remove(name, listener);

    /// <summary>Tells something that has a type of its own; nobody has to listen.</summary>
    public static void Tell<T>(T what) where T : struct => BroadcastEvent(NameOf<T>.Text, what);

    public static bool IsHeard(string name) => eventTable.ContainsKey(name);

    internal static class NameOf<T>
    {
        public static readonly string Text = typeof(T).Name;
    }

    public static void BroadcastEvent(string name, MessengerMode mode = DEFAULT_MODE)
    {
        if (Find(name, mode) is { } found)
            (found as Callback ?? throw MakeSignatureException(name, found, typeof(Callback)))();
    }

    public static void BroadcastEvent<T>(string name, T a, MessengerMode mode = DEFAULT_MODE)
    {
        if (Find(name, mode) is { } found)
            (found as Callback<T> ?? throw MakeSignatureException(name, found, typeof(Callback<T>)))(a);
    }

    public static void BroadcastEvent<T1, T2>(string name, T1 a, T2 b, MessengerMode mode = DEFAULT_MODE)
    {
        if (Find(name, mode) is { } found)
            (found as Callback<T1, T2> ?? throw MakeSignatureException(name, found, typeof(Callback<T1, T2>)))(a, b);
    }

    public static void BroadcastEvent<T1, T2, T3>(string name, T1 a, T2 b, T3 c, MessengerMode mode = DEFAULT_MODE)
    {
        if (Find(name, mode) is { } found)
            (found as Callback<T1, T2, T3> ?? throw MakeSignatureException(name, found, typeof(Callback<T1, T2, T3>)))(a, b, c);
    }

    public static void BroadcastEvent<T1, T2, T3, T4>(string name, T1 a, T2 b, T3 c, T4 d, MessengerMode mode = DEFAULT_MODE)
    {
        if (Find(name, mode) is { } found)
            (found as Callback<T1, T2, T3, T4> ?? throw MakeSignatureException(name, found, typeof(Callback<T1, T2, T3, T4>)))(a, b, c, d);
    }

    public static void BroadcastEvent<T1, T2, T3, T4, T5>(string name, T1 a, T2 b, T3 c, T4 d, T5 e, MessengerMode mode = DEFAULT_MODE)
    {
        if (Find(name, mode) is { } found)
            (found as Callback<T1, T2, T3, T4, T5> ?? throw MakeSignatureException(name, found, typeof(Callback<T1, T2, T3, T4, T5>)))(a, b, c, d, e);
    }

    public static void BroadcastEvent<T1, T2, T3, T4, T5, T6, T7>(string name, T1 a, T2 b, T3 c, T4 d, T5 e, T6 f, T7 g, MessengerMode mode = DEFAULT_MODE)
    {
        if (Find(name, mode) is { } found)
        {
            (found as Callback<T1, T2, T3, T4, T5, T6, T7>
                ?? throw MakeSignatureException(name, found, typeof(Callback<T1, T2, T3, T4, T5, T6, T7>)))(a, b, c, d, e, f, g);
        }
    }
}
