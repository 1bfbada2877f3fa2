using System.Reflection;

namespace Saltwing.Game;

/// <summary>Passes each server message first to its proxy, which stores it, then to the answer handler, which tells the screens. Listeners are found by
/// name: a method Receive… of a class …Proxy, or NetReceive… of a class …Answers, gets the messages of its parameter's type.</summary>
public static class CallBackManager
{
    const BindingFlags Instance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
    const BindingFlags Static = BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly;

    static readonly Type[] all = typeof(CallBackManager).Assembly.GetTypes();

    static readonly IEnumerable<Type> proxies = all.Where(static t => t.Name.EndsWith("Proxy", StringComparison.Ordinal));

    static readonly IEnumerable<Type> handlers = all.Where(static t => t is { IsAbstract: true, IsSealed: true, IsNested: false }
        && t.Name.EndsWith("Answers", StringComparison.Ordinal));

    static readonly ILookup<Type, Action<BasicMsgStruct>> listeners =
        proxies.SelectMany(static type => ListenersOf(type, Instance, "Receive", OwnerOf(type)))
            .Concat(handlers.SelectMany(static type => ListenersOf(type, Static, "NetRece", static () => null)))
            .ToLookup(static listener => listener.Message, static listener => listener.Hear);

    /// <summary>Reads a message and calls its listeners. An unreadable message is dropped whole.</summary>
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

    /// <summary>Getter of the current proxy, which is looked up for each message because a login may replace it.</summary>
    static Func<object?> OwnerOf(Type proxy) => typeof(Singleton<>).MakeGenericType(proxy).GetProperty(nameof(Singleton<>.Instance))!
        .GetMethod!.CreateDelegate<Func<object?>>();

    /// <summary>All public methods that take an answer. A method with a wrong name would never be called, so the game refuses to start with one.</summary>
    static IEnumerable<(Type Message, Action<BasicMsgStruct> Hear)> ListenersOf(Type type, BindingFlags kind, string start, Func<object?> owner) =>
        from method in type.GetMethods(kind)
        where !method.IsSpecialName && method.GetParameters() is [{ ParameterType: var told }]
            && told.IsAssignableTo(typeof(BasicMsgStruct)) && told.Name.EndsWith("_R", StringComparison.Ordinal)
        select method.Name.StartsWith(start, StringComparison.Ordinal)
            ? (method.GetParameters()[0].ParameterType, (Action<BasicMsgStruct>)(answer => Call(method, owner(), answer)))
            : throw new InvalidOperationException($"{type.Name}.{method.Name} takes an answer, so its name has to begin with {start}");

    static void Call(MethodInfo method, object? owner, BasicMsgStruct message) =>
        method.Invoke(owner, BindingFlags.DoNotWrapExceptions, null, [message], null);
}
