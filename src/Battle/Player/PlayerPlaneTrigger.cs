namespace Saltwing.Battle;

/// <summary>On a collider of the player's plane: hands what it touches to the plane.</summary>
public sealed class PlayerPlaneTrigger : Component
{
    protected override void OnContactEnter(in Contact contact) =>
        Object.GetAbove<MyPlaneBehaviour>()?.OnBodyContact(contact.Other);
}
