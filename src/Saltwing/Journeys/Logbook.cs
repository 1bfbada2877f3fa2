using System.Globalization;
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Tables;

namespace Saltwing.Journeys;

/// <summary>Prints statistics of a battle, one line per wave, to help with tuning its difficulty.</summary>
sealed class Logbook : Component
{
    /// <summary>Distance up to which an enemy can be fought. The first missiles lock from here.</summary>
    const float Reach = 2200f;

    string wave = "";

    /// <summary>Seconds in total, without any enemy, and with neither an enemy in reach nor a missile in flight.</summary>
    float all, empty, far;

    float health, lost;

    /// <summary>Causes of the loss of each of the player's planes.</summary>
    readonly List<DamageSource> ends = [];
    int returns, manoeuvres, missiles, missileHits, missileKills, rounds, roundHits, roundKills;

    /// <summary>Prints the line of the current wave and begins the next one.</summary>
    public void Turn(string next)
    {
        if (wave.Length > 0)
        {
            string causes = string.Concat(ends.Select(static e => $" {e}"));
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{wave}: {all:0} s, empty {empty:0}, far {far:0}; ")
                + string.Create(CultureInfo.InvariantCulture, $"health lost {lost:0}, planes lost {ends.Count}{causes}, out of the area {returns}; ")
                + $"manoeuvres {manoeuvres}; missiles {missiles}, hits {missileHits}, kills {missileKills}; "
                + $"rounds {rounds}, hits {roundHits}, kills {roundKills}");
        }
        wave = next;
        ends.Clear();
        all = empty = far = lost = 0f;
        returns = manoeuvres = missiles = missileHits = missileKills = rounds = roundHits = roundKills = 0;
    }

    protected override void OnAwake()
    {
        this.Listen(Constant.WAVE_BANNER, (title, _) => Turn(title));
        this.Listen(Constant.MSG_InGame_WeaponCousume, kind => _ = kind == WeaponType.Missile ? missiles++ : rounds++);
        this.Listen(Constant.UNIT_HP_DAMAGED, unit => Count(unit, ref missileHits, ref roundHits));
        this.Listen(FightConst.UNIT_DEAD, unit => Count(unit, ref missileKills, ref roundKills));
        this.Listen(FightConst.PLAYER_DEAD, () => ends.Add(FightUnitsInfo.Instance.Player!.Get<MyPlaneBehaviour>()!.LastDamage));
        this.Listen(FightConst.MANOEUVRE_REQUEST, _ => manoeuvres++);
        this.Listen(BattleEvents.AUTO_RETURN, begins => returns += begins ? 1 : 0);
    }

    protected override void OnUpdate()
    {
        float dt = Clock.Delta;
        all += dt;
        if (FightUnitsInfo.Instance.Player is { } player && player.Exists() && player.Get<MyPlaneBehaviour>() is { planeProperty: { } plane })
        {
            lost += MathF.Max(health - plane.Hp - plane.Shield, 0f);
            health = plane.Hp + plane.Shield;
        }
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        if (enemies.Count == 0)
            empty += dt;
        else if (!RadarMap.Instance.Missiles.Any(static m => m is { active: true, isHide: false })
            && enemies.TrueForAll(static e => Vector3.Distance(e.Object.Position, FightUnitsInfo.Instance.PlayerPosition) > Reach))
            far += dt;
    }

    static void Count(UnitWrap unit, ref int byMissile, ref int byRound)
    {
        if (unit.unitAction is MyPlaneBehaviour || unit.unitAction.LastAttackerName != FightUnitsInfo.Instance.Player?.Name)
            return;
        byMissile += unit.unitAction.LastDamage == DamageSource.Missile ? 1 : 0;
        byRound += unit.unitAction.LastDamage == DamageSource.Cannon ? 1 : 0;
    }
}
