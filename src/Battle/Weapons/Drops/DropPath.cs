using System.Runtime.InteropServices;

namespace Saltwing.Battle;

/// <summary>Calculates where a drop would land if it were released now.</summary>
public static class DropPath
{
    public const float Gravity = -9.81f;

    /// <summary>Seconds between two points of the path, so short that straight lines between them are close enough to the curve.</summary>
    const float Step = 0.1f;
    const int Steps = 2000;

    /// <param name="speed">velocity of the plane in metres per second, in world coordinates</param>
    /// <param name="points">the path from the plane to the place where it ends</param>
    /// <returns>false if the drop would hit nothing</returns>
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

    /// <summary>The friendly building at this place if it waits for supplies, otherwise null.</summary>
    public static UnitWrap? Takes(SceneObject there) =>
        there.Tag == FightConst.TAG_BLUE && there.Root.Tag == FightConst.TAG_BLUE && (there.Get<UnitWrap>() ?? there.Root.Get<UnitWrap>()) is
            { unitAction: { specificType: UnitSpecificType.Building, isUnlockSupplies: true } } building ? building : null;
}
