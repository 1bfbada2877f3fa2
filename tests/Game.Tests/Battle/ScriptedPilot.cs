namespace Saltwing.Game.Tests;

/// <summary>A simulated beginner with a mouse: turns towards the nearest enemy, fires when the nose points at it, and pulls up before a collision.</summary>
public sealed class ScriptedPilot
{
    const float FullStickAngle = 25f, GunRange = 900f, GunCone = 4f, BreakOff = 160f;

    readonly BattleStage battle;

    public ScriptedPilot(BattleStage battle)
    {
        this.battle = battle;
        TakeStick();
    }

    /// <summary>Disables the player's controls, so that only the test gives orders.</summary>
    public static void TakeStick() => FightMainPageLogic.Instance.controls!.Enabled = false;

    public void Fly()
    {
        SceneObject plane = battle.Player;
        if (!plane.Exists() || Nearest(plane) is not { } enemy)
            return;
        PlayerPlaneCommondMgr hands = PlayerPlaneCommondMgr.Inst;
        Vector3 way = enemy.Object.Position - plane.Position;
        float distance = way.Length();
        if (distance < BreakOff && Vector3.Dot(way, plane.Forward) > 0f)
        {
            Steer(0.3f, -1f);
            hands.StopCannon();
            return;
        }
        Vector3 aim = enemy.Object.Position + enemy.Object.Forward * (enemy.Speed() * distance / battle.Plane.cannonProperty.speed);
        Vector3 side = plane.ToLocal(aim);
        float yaw = MathF.Atan2(side.X, side.Z) * Space.ToDegrees;
        float pitch = MathF.Atan2(side.Y, new Vector2(side.X, side.Z).Length()) * Space.ToDegrees;
        Steer(yaw / FullStickAngle, -pitch / FullStickAngle);
        if (distance < GunRange && Space.Angle(plane.Forward, aim - plane.Position) < GunCone)
            hands.Cannon();
        else
            hands.StopCannon();
        if (battle.Plane.targetLockerManager.GetAirTargets() is { Count: > 0 } && battle.Plane.readyMissiles > 0)
            hands.Missile();
    }

    void Steer(float right, float down)
    {
        // the turn rate grows with the square of the stick's position
        static float Root(float share) => MathF.CopySign(MathF.Sqrt(MathF.Min(MathF.Abs(share), 1f)), share);
        Lean(Root(right), Root(down));
    }

    /// <summary>Pushes the stick: 1 is all the way to the right, or down.</summary>
    public static void Lean(float right, float down) =>
        PlayerPlaneCommondMgr.Inst.Obey(PlayerPlaneCommondMgr.Inst.Orders with { Stick = new(right, down) });

    static UnitWrap? Nearest(SceneObject plane) => FightUnitsInfo.Instance.enemyUnitMangerList
        .MinBy(unit => Vector3.DistanceSquared(unit.Object.Position, plane.Position));
}
