namespace Saltwing.Battle;

/// <summary>Destroys planes that touch the ground. Drones explode there by themselves.</summary>
public sealed class GorudTrigger : Component
{
    /// <summary>Damage in excess of HP and shield, so that the plane is surely destroyed.</summary>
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
