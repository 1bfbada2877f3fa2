namespace Saltwing.Battle;

/// <summary>On the ground: planes that touch it are lost. Drones burst there by themselves.</summary>
public sealed class GorudTrigger : Component
{
    /// <summary>More than the plane can have.</summary>
    const float Surely = 10f;

    protected override void OnContactEnter(in Contact contact)
    {
        SceneObject other = contact.Other.Object;
        if (other.Layer != FightConst.LAYER_25 && other.Root.Get<UnitWrap>() is { unitAction: { } unit } handle
            && unit.unitType is UnitType.PlayerPlane or UnitType.AIPlane or UnitType.Missile && unit.specificType != UnitSpecificType.SpecialUAVIntercept
            && BattleRules.Now.Counts(new(null, unit, DamageSource.GroundCrash)))
            handle.Damage("", unit.unitProperty.MaxHp + unit.unitProperty.Shield + Surely, DamageSource.GroundCrash, fromPlayer: false);
    }
}
