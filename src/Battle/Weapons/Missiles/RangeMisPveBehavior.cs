namespace Saltwing.Battle;

/// <summary>An area missile. Its explosion damages all enemies around it, the near ones more.</summary>
public sealed class RangeMisPveBehavior(MisBehaviorWrap wrap) : MisPveBehavior(wrap)
{
    public new static readonly MissileKind Kind = new(static wrap => new RangeMisPveBehavior(wrap), MisDamageType.Range)
    {
        Trail = FightConst.POOL_87, LaunchSound = SoundKey.LaunchFirework, Burst = static (bursts, at) => bursts.M_E_Range(at),
    };

    protected override void Ended(MissileEnd cause, UnitWrap? unit)
    {
        if (cause == MissileEnd.Life)
            ShowEnd(null);
        // an explosion in water does no damage
        bool inWater = cause == MissileEnd.Water;
        if (!BattleRules.Now.Bursts(wrap, inWater) || inWater)
            return;
        ApplyAreaDamage(FightUnitsInfo.Instance.enemyUnitMangerList, unit);
        ApplyAreaDamage(FightUnitsInfo.Instance.thirdPartyUnitMangerList, unit);
    }

    /// <summary>Shows nothing in a battle between players, where the answer of the server shows the explosion on all machines.</summary>
    protected override void ShowEnd(SceneObject? thing)
    {
        if (!BattleRules.Now.AmongPeople)
            base.ShowEnd(thing);
    }

    /// <param name="hit">the unit that the missile has hit, which is not damaged again</param>
    void ApplyAreaDamage(List<UnitWrap> units, UnitWrap? hit)
    {
        for (int i = units.Count - 1; i >= 0; i--)
        {
            // the destruction of one unit may remove others from the list
            if (i < units.Count && units[i] != hit)
                SplashUnit(units[i]);
        }
    }

    void SplashUnit(UnitWrap unit)
    {
        float distance = Vector3.Distance(unit.Object.Position, Self.Position);
        if (distance > attribute.damageRange || !BattleRules.Now.Counts(new(shooterUnit, unit.unitAction, DamageSource.Missile, wrap)))
            return;
        float share = attribute.damageRange > 0f ? 1f - distance / attribute.damageRange : 1f;
        unit.Damage(shooterName, attribute.damageMin + (damage - attribute.damageMin) * share, DamageSource.Missile, fromPlayer: false);
    }
}
