namespace Saltwing.Battle;

/// <summary>Sent when a boss has raised its shield.</summary>
public readonly record struct ShieldRaised(SceneObject Shield, float Radius);

/// <summary>A sphere around the boss that burns enemies inside it. It does not protect the boss from shots.</summary>
public sealed class BossShield : Component
{
    const float Radius = 95f;

    float damage;

    public void InitBossShield(Configs.BossPlaneAttrData row)
    {
        damage = row.shieldDamage;
        Object.LocalScale = new Vector3(row.shieldScale);
        Messenger.Tell(new ShieldRaised(Object, Radius));
    }

    protected override void OnAwake()
    {
        Object.Layer = FightConst.LAYER_25;
        Object.Add(new Collider { Shape = ColliderShape.Sphere, Size = new Vector3(2f * Radius) });
    }

    protected override void OnContactStay(in Contact contact)
    {
        SceneObject other = contact.Other.Object;
        if (other.Layer == FightConst.LAYER_UNIT && Utils.IsHostile(Object.Root.Tag, other.Root.Tag)
            && other.Root.Get<UnitWrap>() is { unitAction: { } unit } handle)
            handle.Damage(Object.Name, unit.unitProperty.MaxHp * damage * Clock.Delta, DamageSource.Unknown, fromPlayer: false);
    }
}
