using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>Planes that have taken much trail smoke: the player sees what his hits have done, and whom to finish.</summary>
public sealed class PlaneWounds : Component
{
    const float SmokesBelow = 0.65f, BurnsBelow = 0.3f;

    static readonly ParticleKind smoke = Fumes.BurningTrail(2.6f), fire = Fumes.BurningTrail(4.5f);
    static readonly Vector3 tail = new(0f, 0.5f, -6f);

    ParticleSystem trail = null!;

    protected override void OnCreated() =>
        trail = new SceneObject("Wounds", Object) { LocalPosition = tail, Active = false }.Add(new ParticleSystem(smoke, looping: true));

    protected override void OnUpdate()
    {
        if (Get<UnitWrap>() is not { unitAction.unitProperty: not null } unit)
            return;
        float left = unit.unitAction.HpPercent();
        trail.Kind = left < BurnsBelow ? fire : smoke;
        trail.Object.Active = left < SmokesBelow;
    }
}
