namespace Saltwing.Battle;

/// <summary>On the body of a ship or a building: hostile planes that fly into it are lost.</summary>
public sealed class BodyTrigger : Component
{
    /// <summary>More than the unit can have.</summary>
    const float Surely = 10f;

    protected override void OnContactEnter(in Contact contact)
    {
        SceneObject other = contact.Other.Object;
        // the player's plane and his drones see to their own crashes; here they would be gone before they could do any harm
        if (other.Layer == FightConst.LAYER_25 || other.Root.Get<UnitWrap>() is not { unitAction: { } unit } handle
            || unit is MyPlaneBehaviour or SpecialUAVInterceptAction)
            return;
        if (Utils.IsHostile(Object.Root.Tag, other))
            handle.Damage("", unit.unitProperty.MaxHp + Surely, DamageSource.Unknown, fromPlayer: false);
    }
}
