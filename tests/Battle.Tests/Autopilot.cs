namespace Saltwing.Battle.Tests;

/// <summary>A beginner without hands: turns the nose toward the nearest enemy, fires when it points there, and pulls up before
/// they meet. It gives the same orders as a person at the keys.</summary>
static class Autopilot
{
    const float FullStickAngle = 25f, GunRange = 900f, GunCone = 4f, BreakOff = 160f;

    public static PilotOrders Decide(MyPlaneBehaviour plane, PilotOrders before)
    {
        if (FightUnitsInfo.inst.enemyUnitMangerList.MinBy(unit => Vector3.DistanceSquared(unit.Object.Position, plane.Object.Position)) is not { } enemy)
            return default;
        Vector3 way = enemy.Object.Position - plane.Object.Position;
        float distance = way.Length();
        if (distance < BreakOff && Vector3.Dot(way, plane.Object.Forward) > 0f)
            return before with { Stick = new(0.5f, -1f), Cannon = false };
        Vector3 aim = enemy.Object.Position + enemy.Object.Forward * (enemy.Speed() * distance / plane.cannonProperty.speed);
        Vector3 side = plane.Object.ToLocal(aim);
        float yaw = MathF.Atan2(side.X, side.Z) * Space.ToDegrees;
        float pitch = MathF.Atan2(side.Y, new Vector2(side.X, side.Z).Length()) * Space.ToDegrees;
        bool locked = plane.targetLockerManager.GetAirTargets() is { Count: > 0 } && plane.readyMissiles > 0;
        return before with
        {
            Stick = new(Push(yaw / FullStickAngle), Push(-pitch / FullStickAngle)),
            Cannon = distance < GunRange && Space.Angle(plane.Object.Forward, aim - plane.Object.Position) < GunCone,
            Missiles = before.Missiles + (locked ? 1 : 0),
        };
    }

    /// <summary>The plane answers to the square of the stick.</summary>
    static float Push(float share) => MathF.CopySign(MathF.Sqrt(MathF.Min(MathF.Abs(share), 1f)), share);
}
