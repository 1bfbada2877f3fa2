namespace Saltwing.Game;

/// <summary>On a collider of the player's plane: hands what it touches to the plane.</summary>
public sealed class PlayerPlaneTrigger : Component
{
    protected override void OnContactEnter(in Contact contact) =>
        Object.GetAbove<MyPlaneBehaviour>()?.OnBodyContact(contact.Other);
}

/// <summary>On the body of a ship or a building: hostile planes that fly into it are lost.</summary>
public sealed class BodyTrigger : Component
{
    /// <summary>More than the unit can have.</summary>
    const float Surely = 10f;

    protected override void OnContactEnter(in Contact contact)
    {
        SceneObject other = contact.Other.Object;
        if (other.Layer == FightConst.LAYER_25 || other.Root.Get<UnitWrap>() is not { unitAction: { } unit } handle)
            return;
        string own = Object.Root.Tag;
        if (Utils.IsHostile(other.Tag, own) || Utils.IsHostile(other.Root.Tag, own))
            handle.Damage("", unit.unitProperty.MaxHp + Surely, DamageSource.Unknown, false);
    }
}
