using System.Reflection;

namespace Saltwing.Game;

/// <summary>Subscribes a static method to an event of the lobby bus. Screens of the lobby call their requests directly; the battle code cannot refer
/// to the lobby and posts SEND_… events instead.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class OnAttribute(string name) : Attribute
{
    public OnAttribute(ReceiveMsg name) : this(name.ToString()) { }

    public string Name => name;
}

/// <summary>Turns events into requests, and reacts to the server's answers.</summary>
public sealed partial class EventNotifyLogic : MonoSingleton<EventNotifyLogic>
{
    static readonly (string Name, Delegate Run)[] found =
    [
        .. from type in (Type[])[typeof(Requests), typeof(EventNotifyLogic)]
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
           let wish = method.GetCustomAttribute<OnAttribute>()
           where wish is not null
           select (wish.Name, Run: method.CreateDelegate(CallbackOf(method))),
    ];

    public override void Release() { }

    protected override void Created()
    {
        foreach ((string name, Delegate run) in found)
        {
            BroadcastMsg.Instance.Add(name, run);
            this.WhenDestroyed(() => BroadcastMsg.Instance.Remove(name, run));
        }
    }

    static Type CallbackOf(MethodInfo method)
    {
        Type[] arguments = [.. method.GetParameters().Select(p => p.ParameterType)];
        return arguments.Length switch
        {
            0 => typeof(Callback),
            1 => typeof(Callback<>).MakeGenericType(arguments),
            2 => typeof(Callback<,>).MakeGenericType(arguments),
            _ => typeof(Callback<,,>).MakeGenericType(arguments),
        };
    }
}
