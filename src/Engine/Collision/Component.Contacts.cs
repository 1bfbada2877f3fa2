/*
 * Links contacts to components and scene objects: the hook table records which contact methods a
 * component type overrides, and a scene object passes a change on to its list of active colliders.
 */
namespace Saltwing.Engine;

public abstract partial class Component
{
    protected internal virtual void OnContactEnter(in Contact contact) { }

    protected internal virtual void OnContactStay(in Contact contact) { }

    protected internal virtual void OnContactLeave(Collider other) { }
}

static partial class HookTable
{
    /// <summary>
    /// Overriding OnContactStay sets Contacts as well as Stay, so it works without the other two.
    /// </summary>
    static partial void FindContactHooks(Type type, ref Hooks found) => found |=
        Overrides(type, nameof(Component.OnContactEnter), Hooks.Contacts)
        | Overrides(type, nameof(Component.OnContactStay), Hooks.Contacts | Hooks.Stay)
        | Overrides(type, nameof(Component.OnContactLeave), Hooks.Contacts);
}

public sealed partial class SceneObject
{
    /// <summary>First of the active colliders on this object, a linked list.</summary>
    internal Collider? Colliders;

    partial void TouchColliders()
    {
        for (Collider? c = Colliders; c is not null; c = c.NextOnObject)
            c.Change();
    }
}
