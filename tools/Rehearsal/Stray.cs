namespace Saltwing.Rehearsal;

/// <summary>Reports enemies that no player can reach: outside the battle area, above its ceiling, or under the ground.</summary>
sealed class Stray
{
    /// <summary>
    /// Seconds for which an enemy may be out of reach, because planes may leave the area for a turn. <see cref="Every"/> is the time between two checks.
    /// </summary>
    const float Longest = 60f, Every = 1f;

    /// <summary>Depth below the ground from which a unit is completely covered.</summary>
    const float Depth = 8f;

    readonly Dictionary<UnitWrap, float> since = [];
    float next;

    public void Look(float time)
    {
        if (time < next)
            return;
        next = time + Every;
        foreach (UnitWrap enemy in FightUnitsInfo.Instance.enemyUnitMangerList)
        {
            if (!IsAway(enemy))
                since.Remove(enemy);
            else if (since.TryAdd(enemy, time) || time - since[enemy] < Longest)
                continue;
            else
                Log.ErrorOnce($"nobody can reach the {enemy.unitAction.specificType} {enemy.unitAction.combatId}, at {enemy.Object.Position:0}");
        }
    }

    static bool IsAway(UnitWrap enemy)
    {
        Vector3 place = enemy.Object.Position;
        return enemy.targetManager is { CanBeAttacked: true } && (place.Y > TerrainFlyRange.maxHeigh || place.Y < Ground.HeightAt(place.X, place.Z) - Depth
            || !TerrainFlyRange.IsOver(place, TerrainFlyRange.centerPoint, TerrainFlyRange.horizLimit));
    }
}
