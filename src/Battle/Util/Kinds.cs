using System.Reflection;

namespace Saltwing.Battle;

/// <summary>Finds the classes of a family. Each class describes itself in a static field named Kind, so that a new one needs no entry in a list.</summary>
static class Kinds
{
    /// <summary>All classes derived from a base, with their Kind records.</summary>
    public static IEnumerable<(T Kind, Type Class)> Below<T>(Type above) where T : class =>
        above.Assembly.GetTypes().Where(type => type.IsSubclassOf(above) && !type.IsAbstract).Select(static type => (Of<T>(type), type));

    public static T Of<T>(Type type) where T : class =>
        type.GetField("Kind", BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)?.GetValue(null) as T
        ?? throw new InvalidOperationException($"{type.Name} has no {typeof(T).Name}");
}
