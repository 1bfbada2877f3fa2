namespace Saltwing.Rehearsal;

/// <summary>Looks for enemies whom no player could fight: beyond the battle area, above its ceiling, or under the ground.</summary>
sealed class Stray
{
    /// <summary>Planes may leave the area for a turn.</summary>
    const float Longest = 60f, Every = 1f;

    /// <summary>Deeper, the land covers all of a unit.</summary>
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
