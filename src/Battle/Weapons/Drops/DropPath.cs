using System.Runtime.InteropServices;

namespace Saltwing.Battle;

/// <summary>Where something that a plane lets go now would come down.</summary>
public static class DropPath
{
    public const float Gravity = -9.81f;

    /// <summary>So short that a straight line between two points misses the curve by a finger's breadth.</summary>
    const float Step = 0.1f;
    const int Steps = 2000;

    /// <param name="speed">of the plane, metres a second along the axes of the world</param>
    /// <param name="points">the way, from the plane to where it ends</param>
    /// <returns>false when there is nothing below in all that time</returns>
    public static bool Find(SceneObject plane, Vector3 speed, SuppliesProperty supplies, List<Vector3> points, out Hit landing)
    {
        points.Clear();
        Vector3 start = plane.Position - plane.Up, velocity = plane.Forward * supplies.addSpeed + speed;
        for (int i = 0; i < Steps; i++)
            points.Add(SuppliesProperty.BallisticPosition(start, velocity, Gravity, i * Step));
        int last = plane.World.Collision.Chain(CollectionsMarshal.AsSpan(points), Layers.DropAim, out landing, plane);
        if (last < 0)
            return false;
        points.RemoveRange(last + 1, points.Count - last - 1);
        points.Add(landing.Point);
        return true;
    }

    /// <summary>The own building there that waits for supplies.</summary>
    public static UnitWrap? Takes(SceneObject there) =>
        there.Tag == FightConst.TAG_BLUE && there.Root.Tag == FightConst.TAG_BLUE && (there.Get<UnitWrap>() ?? there.Root.Get<UnitWrap>()) is
            { unitAction: { specificType: UnitSpecificType.Building, isUnlockSupplies: true } } building ? building : null;
}
