using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A touch: where the object itself was on the way of this frame, and where it touched.
/// A projectile that bursts moves back to <paramref name="OwnPosition"/>. The normal points towards the object.</summary>
public readonly record struct Contact(Collider Other, Vector3 OwnPosition, Vector3 Point, Vector3 Normal);

/// <summary>What a ray, a line or a cast met first.</summary>
public readonly record struct Hit(Collider Collider, float Distance, Vector3 Point, Vector3 Normal)
{
    public SceneObject Object => Collider.Object;
}
