/*
 * Finds by reflection which hooks a component class overrides and caches the flags per type, so
 * that Component.Attach can store them and FrameLoop lists a component only for those hooks.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Saltwing.Engine;

/// <summary>
/// Frame leaves out Contacts and Stay, so Refresh does not put a component with only those into the
/// frame loop.
/// </summary>
[Flags]
enum Hooks : byte { None = 0, Update = 1, Late = 2, Fixed = 4, Contacts = 8, Start = 16, Stay = 32, Aim = 64, Frame = Update | Aim | Late | Fixed | Start }

/// <summary>Determines once per component class which hooks it overrides.</summary>
static partial class HookTable
{
    static readonly ConcurrentDictionary<Type, Hooks> known = new();

    public static Hooks Of(Type type) => known.GetOrAdd(type, static t =>
    {
        Hooks found = Overrides(t, nameof(Component.OnUpdate), Hooks.Update)
            | Overrides(t, nameof(Component.OnAim), Hooks.Aim)
            | Overrides(t, nameof(Component.OnLateUpdate), Hooks.Late)
            | Overrides(t, nameof(Component.OnFixedStep), Hooks.Fixed)
            | Overrides(t, nameof(Component.OnStarted), Hooks.Start);
        FindContactHooks(t, ref found);
        return found;
    });

    static partial void FindContactHooks(Type type, ref Hooks found);

    static Hooks Overrides(Type type, string name, Hooks hook)
    {
        const BindingFlags Any = BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public;
        // GetMethod finds the most derived version, so an override in a base class between
        // Component and this type counts too.
        return type.GetMethod(name, Any)!.DeclaringType == typeof(Component) ? Hooks.None : hook;
    }
}
