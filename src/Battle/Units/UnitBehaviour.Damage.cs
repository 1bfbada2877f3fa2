namespace Saltwing.Battle;

/// <summary>Sent to let the shield of a unit light up.</summary>
public readonly record struct ShieldFlash(UnitBehaviour Unit);

/// <summary>Damage, repair and destruction of a unit, and the minimum that its HP can be held at.</summary>
public abstract partial class UnitBehaviour
{
    /// <summary>Value for no minimum of HP.</summary>
    public const float NoLock = -1f;

    /// <summary>Message for the log, created only once, because a pooled unit is destroyed many times.</summary>
    string? lastWords;

    public float lockHpValue { get; set; } = NoLock;

    public bool isHpLocked { get; private set; }

    /// <summary>False for a unit that is destroyed without an explosion of its own. The missile that hits it explodes instead.</summary>
    public virtual bool Explodes => true;

    public virtual void Damage(string attacker, float amount, DamageSource source, bool fromPlayer)
    {
        if (unitProperty.Hp <= 0f || (isHitRelation && parentAction is { isHpLocked: true }))
            return;
        (LastAttackerName, LastDamage) = (attacker, source);
        if (amount <= unitProperty.Shield)
        {
            unitProperty.Shield -= amount;
            RefreshShield();
            ShieldAnimation();
            return;
        }
        float rest = amount - unitProperty.Shield;
        unitProperty.Shield = 0f;
        RefreshShield();
        unitProperty.Hp -= rest;
        if (lockHpValue != NoLock && unitProperty.Hp <= lockHpValue)
        {
            SetIsLockHp(true);
            return;
        }
        Messenger.BroadcastEvent(Constant.UNIT_HP_DAMAGED, unitManager);
        if (unitProperty.Hp <= 0f && BattleRules.Now.Falls(this))
            Die(fromPlayer);
        else
            Survive(source, fromPlayer);
    }

    void Die(bool fromPlayer)
    {
        MyDestroy();
        if (fromPlayer)
            Messenger.BroadcastEvent(Constant.BATTLE_INFO, specificType == UnitSpecificType.Weakness ? HitPage.Hit : HitPage.Kill);
        if (isHitRelation)
            parentAction?.Damage("", unitProperty.MaxHp, DamageSource.Unknown, fromPlayer: false);
    }

    void Survive(DamageSource source, bool fromPlayer)
    {
        // only the first cannon hit of a battle shows the banner, because later ones can be seen and heard; kills always do
        if (fromPlayer && (source != DamageSource.Cannon || FightUnitsInfo.Instance.isHitInfo))
        {
            if (source == DamageSource.Cannon)
                FightUnitsInfo.Instance.isHitInfo = false;
            Messenger.BroadcastEvent(Constant.BATTLE_INFO, HitPage.Hit);
        }
        ArmorFresh();
    }

    /// <summary>Sets the minimum below which the HP cannot fall. <see cref="NoLock"/> removes it.</summary>
    public virtual void SetLockHp(float hp)
    {
        lockHpValue = hp;
        SetIsLockHp(hp != NoLock && hp >= unitProperty.Hp);
    }

    public virtual void SetLockHpPercentage(float percent)
    {
        lockHpValue = percent / 100f * unitProperty.MaxHp;
        SetIsLockHp(lockHpValue >= unitProperty.Hp);
    }

    public virtual void SetIsLockHp(bool on)
    {
        bool was = isHpLocked;
        isHpLocked = on;
        if (!on)
            return;
        unitProperty.Hp = lockHpValue;
        ArmorFresh();
        if (!was)
            Messenger.BroadcastEvent(Constant.UNIT_HP_LOCKED, Object);
    }

    public float HpPercent() => unitProperty.MaxHp > 0f ? Smooth.Clamp01(unitProperty.Hp / unitProperty.MaxHp) : 0f;

    public float ShieldPercent() =>
        unitProperty.MaxShield > 0f ? Smooth.Clamp01(unitProperty.Shield / unitProperty.MaxShield) : 0f;

    public virtual void ArmorFresh() => Tell();

    public virtual void RefreshShield() => Tell();

    public virtual void ShieldAdd(float points) =>
        unitProperty.Shield = MathF.Min(unitProperty.Shield + points, unitProperty.MaxShield);

    public virtual void ShieldAnimation() => Messenger.Tell(new ShieldFlash(this));

    public void HPRecover(float hp) => unitProperty.Hp = MathF.Min(unitProperty.Hp + hp, unitProperty.MaxHp);

    public void HPRecoverPer(float percent) => HPRecover(unitProperty.MaxHp * percent / 100f);

    public virtual void MyDestroy()
    {
        unitProperty.Hp = 0f;
        ArmorFresh();
        unitManager.targetManager?.Release();
        BroadcastUnitDeath();
        StopRoutines();
    }

    public void BroadcastUnitDeath()
    {
        FightUnitsInfo.Instance.Forget(unitManager);
        MyDebug.Debug.Log(lastWords ??= $"{this}: a {unitType} is down");
        if (unitType == UnitType.PlayerPlane)
        {
            Messenger.BroadcastEvent(FightConst.PLAYER_DEAD);
            return;
        }
        Messenger.BroadcastEvent(FightConst.UNIT_DEAD_OBJECT, Object);
        Messenger.BroadcastEvent(FightConst.UNIT_DEAD, unitManager);
        Messenger.BroadcastEvent(FightConst.UNIT_DEAD_CAMP, camp == Camps.Red);
        if (unitType == UnitType.AISea)
            Messenger.BroadcastEvent(Constant.SEA_UNIT_DEAD);
    }
}

/// <summary>Pages of the hit banner, as sent with <see cref="Constant.BATTLE_INFO"/>.</summary>
public static class HitPage
{
    public const int Hit = 0, Missed = 1, Kill = 2, ShipDamaged = 3, DronesLaunched = 4, TooFast = 5, TooHigh = 6;
}
