namespace Saltwing.Battle;

/// <summary>Destroys hostile planes that fly into the body of a ship or a building.</summary>
public sealed class BodyTrigger : Component
{
    /// <summary>Damage in excess of the HP, so that the unit is surely destroyed.</summary>
    const float Surely = 10f;

    protected override void OnContactEnter(in Contact contact)
    {
        SceneObject other = contact.Other.Object;
        // the player's plane and drones handle their own crashes; destroyed here, they would be gone before they could do any damage
        if (other.Layer == FightConst.LAYER_25 || other.Root.Get<UnitWrap>() is not { unitAction: { } unit } handle
            || unit is MyPlaneBehaviour or SpecialUAVInterceptAction)
            return;
        if (Utils.IsHostile(Object.Root.Tag, other))
            handle.Damage("", unit.unitProperty.MaxHp + Surely, DamageSource.Unknown, fromPlayer: false);
    }
}
