using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>Smoke and fire behind damaged planes. They show the player how much damage his hits have done.</summary>
public sealed class PlaneWounds : Component
{
    const float SmokesBelow = 0.65f, BurnsBelow = 0.3f;

    static readonly ParticleKind smoke = Fumes.BurningTrail(2.4f) with { Cover = 0.5f, Heat = 0f, Life = (0.8f, 1.6f) },
        fire = Fumes.BurningTrail(4f) with { Cover = 0.75f, Life = (0.8f, 1.8f) }, ownSmoke = Fumes.Streaming(burns: false),
        ownFire = Fumes.Streaming(burns: true);
    static readonly Vector3 tail = new(0f, 0.5f, -6f), ownEngine = new(-1.1f, 0.9f, -4.5f);

    SceneObject wounds = null!;
    SmokeTrail? trail;
    ParticleSystem? ownTrail;

    /// <summary>Model of the player's own plane; null for others. Its smoke is thin and on one side, because the player looks through it.</summary>
    public SceneObject? Own { get; init; }

    protected override void OnAwake()
    {
        wounds = new SceneObject("Wounds", Own ?? Object) { LocalPosition = Own is null ? tail : ownEngine, Active = false };
        if (Own is null)
            trail = wounds.Add(new SmokeTrail(smoke));
        else
            ownTrail = wounds.Add(new ParticleSystem(ownSmoke, looping: true));
    }

    protected override void OnUpdate()
    {
        if (SleepsUnseen() || Get<UnitWrap>() is not { unitAction.unitProperty: not null } unit)
            return;
        float left = unit.unitAction.HpPercent();
        bool burns = left < BurnsBelow;
        if (trail is not null)
            trail.Kind = burns ? fire : smoke;
        if (ownTrail is not null)
            ownTrail.Kind = burns ? ownFire : ownSmoke;
        wounds.Active = left < SmokesBelow;
    }
}
