/*
 * Turns each drop of the player's hull or shield into an arc on the damage ring. Both broadcasts
 * go through Compare, which remembers the last value of each. Attacker finds the source by name,
 * and without one no arc is drawn.
 */
namespace Saltwing.Game;

/// <summary>Passes the direction of each hit to the damage ring.</summary>
public sealed class DamageDirection : Component
{
    FightPage.DamageRing ring = null!;
    float hull = float.MaxValue, shield;

    public void Init(FightPage.DamageRing component)
    {
        ring = component;
        this.Listen(FightConst.PLAYER_HP, (_, hp, _) => Compare(ref hull, hp));
        this.Listen(FightConst.PLAYER_SHIELD, share => Compare(ref shield, share));
    }

    void Compare(ref float before, float now)
    {
        if (now < before && FightUnitsInfo.Instance.Player is { Destroyed: false } player && Attacker(player) is { } from)
        {
            Vector3 way = from.Position - player.Position;
            // Relative to the nose: an attacker at heading 90 with the nose at 30 gives 60, right
            // of the top.
            ring.Add(RadarMap.Heading(way) - RadarMap.Heading(player.Forward));
        }
        // Stored after repairs and losses without a known attacker, too, so that the next report
        // is measured from the latest value.
        before = now;
    }

    static SceneObject? Attacker(SceneObject player)
    {
        FightUnitsInfo units = FightUnitsInfo.Instance;
        if (player.Get<MyPlaneBehaviour>() is not { LastAttackerName: { Length: > 0 } name })
            return null;
        return Find(units.enemyUnitMangerList, name) ?? Find(units.friendUnitMangerList, name) ?? Find(units.thirdPartyUnitMangerList, name);
    }

    /// <summary>
    /// Searches depth first, and the first match wins; null lets the caller try its next list.
    /// </summary>
    static SceneObject? Find(List<UnitWrap> units, string name)
    {
        foreach (UnitWrap unit in units)
        {
            if (!unit.Exists())
                continue;
            if (unit.Object.Name == name)
                return unit.Object;
            // the guns of some ships are on no list
            if (unit.unitAction is SiteBehaviour { childUnits: var parts } && Find(parts, name) is { } part)
                return part;
        }
        return null;
    }
}
