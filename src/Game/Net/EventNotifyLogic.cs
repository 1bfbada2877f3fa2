using System.Reflection;

namespace Saltwing.Game;

/// <summary>A static method that runs whenever this is posted on the lobby bus. The lobby's screens call their requests themselves; a
/// battle, which stands below them, posts SEND_… instead. Each feature keeps the requests and answers that are its own.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class OnAttribute(string name) : Attribute
{
    public OnAttribute(ReceiveMsg name) : this(name.ToString()) { }

    public string Name => name;
}

/// <summary>Turns the wishes of screens into requests, and follows what the server says.</summary>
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
