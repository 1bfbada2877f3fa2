namespace Saltwing.Game;

/// <summary>Predicts collisions of the player's plane with other units and with the ground.</summary>
static class CrashAlarm
{
    const float Seconds = 1.3f, Room = 32f;

    /// <summary>Metres around the middle of the player's plane that must be free. A wing or the tail can touch a wall that the nose passes.</summary>
    const float BodyRoom = 5f;

    /// <summary>Seconds before a crash into the ground at which the warning begins: enough to read it and to pull out of a dive.</summary>
    const float GroundSeconds = 2.4f;

    /// <param name="velocity">velocity of the player's plane</param>
    public static bool Threatens(SceneObject player, Vector3 velocity)
    {
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        for (int i = 0; i < enemies.Count; i++)
        {
            if (enemies[i] is not { Destroyed: false } unit || unit.unitAction is SiteBehaviour { isArmoured: true })
                continue;
            Vector3 way = unit.Object.Position - player.Position, closing = unit.Object.Forward * unit.Speed() - velocity;
            float time = -Vector3.Dot(way, closing) / MathF.Max(closing.LengthSquared(), 1f);
            if (time is > 0f and < Seconds && (way + closing * time).LengthSquared() < Room * Room)
                return true;
        }
        return BodyAhead(player, velocity);
    }

    /// <summary>Strongholds and friendly ships destroy the plane, too, wherever it meets them, and so do units that wait for their wave. Friendly planes do
    /// no harm.</summary>
    static bool BodyAhead(SceneObject player, Vector3 velocity) =>
        World.Current.Collision.BoxCast(player.Position, new Vector3(BodyRoom), player.Rotation, velocity, velocity.Length() * Seconds, Layers.Units,
            out Hit hit, player)
        && hit.Object.GetAbove<UnitWrap>() is { Kind: null or { IsPlane: false } };

    public static bool GroundAhead(SceneObject player, Vector3 velocity) =>
        World.Current.Collision.Ray(player.Position, velocity, velocity.Length() * GroundSeconds, Layers.CrashProbe, out _);
}
