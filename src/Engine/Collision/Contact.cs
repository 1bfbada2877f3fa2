using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A contact: the object's own position at that moment, the point of contact, and the normal towards the object. A projectile that bursts
/// moves back to <paramref name="OwnPosition"/>.</summary>
public readonly record struct Contact(Collider Other, Vector3 OwnPosition, Vector3 Point, Vector3 Normal);

/// <summary>First hit of a ray, a line or a cast.</summary>
public readonly record struct Hit(Collider Collider, float Distance, Vector3 Point, Vector3 Normal)
{
    public SceneObject Object => Collider.Object;
}
