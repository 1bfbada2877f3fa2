using System.Reflection;

namespace Saltwing.Game;

/// <summary>Hands each message of a server first to its proxy, which keeps it, then to the answer handler, which tells
/// the screens. Who hears what follows from the code: a method Receive… of a proxy or NetReceive… of the handlers hears
/// the messages of its parameter's type; a field of a proxy holds the last message of its type, unless a method of that
/// proxy does more with it.</summary>
public static class CallBackManager
{
    const BindingFlags Instance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
    const BindingFlags Static = BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly;

    static readonly Type[] all = typeof(CallBackManager).Assembly.GetTypes();

    static readonly IEnumerable<Type> proxies = all.Where(static t => t is { BaseType.IsGenericType: true, IsAbstract: false }
        && t.BaseType.GetGenericTypeDefinition() == typeof(ServerState<>));

    static readonly IEnumerable<Type> handlers = all.Where(static t => t is { IsAbstract: true, IsSealed: true, IsNested: false }
        && t.Name.EndsWith("Answers", StringComparison.Ordinal));

    static readonly ILookup<Type, Action<BasicMsgStruct>> listeners =
        proxies.SelectMany(OfProxy).Concat(handlers.SelectMany(OfHandlers)).ToLookup(l => l.Message, l => l.Hear);

    /// <summary>What cannot be read is dropped whole; nobody hears of half a message.</summary>
    public static void Dispatch(ReadOnlySpan<byte> frame)
    {
        if (MessageCatalog.Create(FrameReader.IdOf(frame)) is not { } message)
            return;
        string name = message.GetType().Name;
        if (!message.Unpack(frame))
        {
            Log.Error($"{name} could not be read and was dropped");
            return;
        }
        if (message is not MSG_QX_GAME_PING_R)
            MyDebug.Debug.Log($"hear {name}");
        foreach (Action<BasicMsgStruct> hear in listeners[message.GetType()])
        {
            try
            {
                hear(message);
            }
            catch (Exception e)
            {
                Log.Error($"somebody failed over {name}: {e}");
            }
        }
    }

    static IEnumerable<(Type Message, Action<BasicMsgStruct> Hear)> OfProxy(Type proxy)
    {
        Func<object> owner = typeof(Singleton<>).MakeGenericType(proxy).GetProperty(nameof(Singleton<>.Instance))!
            .GetMethod!.CreateDelegate<Func<object>>();
        var heard = Methods(proxy, Instance, "Receive").ToDictionary(m => m.Message, m => m.Method);
        foreach ((Type message, MethodInfo method) in heard)
            yield return (message, m => Call(method, owner(), m));
        foreach (FieldInfo field in proxy.GetFields(Instance))
        {
            if (typeof(BasicMsgStruct).IsAssignableFrom(field.FieldType) && !heard.ContainsKey(field.FieldType))
                yield return (field.FieldType, m => field.SetValue(owner(), m));
        }
    }

    static IEnumerable<(Type Message, Action<BasicMsgStruct> Hear)> OfHandlers(Type type) =>
        Methods(type, Static, "NetRece").Select(m => (m.Message, (Action<BasicMsgStruct>)(a => Call(m.Method, null, a))));

    /// <summary>A public method that takes an answer hears it. One that is named otherwise is a slip of the pen and would be silence,
    /// so the game does not start with it.</summary>
    static IEnumerable<(Type Message, MethodInfo Method)> Methods(Type type, BindingFlags kind, string start) =>
        from method in type.GetMethods(kind)
        where !method.IsSpecialName && method.GetParameters() is [{ ParameterType: var told }]
            && told.IsAssignableTo(typeof(BasicMsgStruct)) && told.Name.EndsWith("_R", StringComparison.Ordinal)
        select method.Name.StartsWith(start, StringComparison.Ordinal) ? (method.GetParameters()[0].ParameterType, method)
            : throw new InvalidOperationException($"{type.Name}.{method.Name} takes an answer, so its name has to begin with {start}");

    static void Call(MethodInfo method, object? owner, BasicMsgStruct message) =>
        method.Invoke(owner, BindingFlags.DoNotWrapExceptions, null, [message], null);
}
