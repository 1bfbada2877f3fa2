namespace Saltwing.Battle;

/// <summary>Passes the contacts of a collider on to the player's plane.</summary>
public sealed class PlayerPlaneTrigger : Component
{
    protected override void OnContactEnter(in Contact contact) =>
        Object.GetAbove<MyPlaneBehaviour>()?.OnBodyContact(contact.Other);
}
