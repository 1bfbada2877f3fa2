using System.Collections.Concurrent;
using System.Reflection;

namespace Saltwing.Game;

/// <summary>Helpers for answer handlers: post events to the screens, and tell the player the result of a request.</summary>
static class Answering
{
    static readonly ConcurrentDictionary<Type, Dictionary<int, string>> codes = new();

    public static void Post(LobbyEvent name) => BroadcastMsg.Instance.BroadcastEvent(name);

    public static void Post<T>(LobbyEvent name, T a) => BroadcastMsg.Instance.BroadcastEvent(name, a);

    /// <summary>Shows the text for a result. A result without a text is logged if it is an error.</summary>
    /// <returns>whether the request succeeded</returns>
    public static bool Tell(IResult answer, params ReadOnlySpan<object?> arguments)
    {
        if (TextOf(answer, arguments) is { } text)
            NoticeMgr.Instance.ShowTip(text);
        else if (answer.Result != 0)
            Log.Error($"{answer.GetType().Name}: result {answer.Result}");
        return answer.Result == 0;
    }

    /// <summary>The request's own text ("answer/SHOP_BUY/SUCCEED"), else the one that all requests share
    /// ("answer/LESS_GOLD").</summary>
    static string? TextOf(IResult answer, ReadOnlySpan<object?> arguments)
    {
        Type type = answer.GetType();
        if (!codes.GetOrAdd(type, CodesOf).TryGetValue(answer.Result, out string? code))
            return null;
        string request = type.Name["MSG_QX_".Length..^"_R".Length];
        foreach (string path in (string[])[$"answer/{request}/{code}", $"answer/{code}"])
        {
            string text = I18n.Translate(path, arguments);
            if (text != path)
                return text;
        }
        return null;
    }

    /// <summary>Names of a message's result codes.</summary>
    static Dictionary<int, string> CodesOf(Type message)
    {
        Type names = message.GetNestedType("_ERR") ?? message;
        return names.GetFields(BindingFlags.Public | BindingFlags.Static)
            .Where(f => f.IsLiteral && !f.Name.StartsWith('_'))
            .ToDictionary(f => Convert.ToInt32(f.GetRawConstantValue(), CultureInfo.InvariantCulture), f => f.Name);
    }
}
