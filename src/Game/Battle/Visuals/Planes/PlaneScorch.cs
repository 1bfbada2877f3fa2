using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>Sparks and soot on the player's plane after hits, so that the player sees the damage from behind.</summary>
public sealed class PlaneScorch : Component
{
    /// <summary>Brightness of a plane whose hull is almost destroyed, and seconds in which the soot appears.</summary>
    const float Blackest = 0.38f, SootTime = 0.4f;

    /// <summary>Size of the area where sparks appear: the back of the plane, which the player sees.</summary>
    static readonly Vector3 back = new(5f, 0.6f, 5f);

    readonly List<MeshRenderer> parts = [];
    ParticleSystem sparks = null!;
    float clean = 1f;

    public required SceneObject Model { get; init; }

    protected override void OnAwake()
    {
        ParticleKind kind = Fumes.Sparks(3f, 12) with { Follows = true, Life = (0.1f, 0.4f) };
        sparks = new SceneObject("Sparks", Model).Add(new ParticleSystem(kind) { PlaysOnEnable = false });
        this.Listen(FightConst.PLAYER_CANNON_HIT, () =>
        {
            sparks.Object.LocalPosition = World.Chance.InSphere() * back;
            sparks.Play();
        });
    }

    protected override void OnUpdate()
    {
        if (Get<UnitWrap>() is not { unitAction.unitProperty: not null } unit)
            return;
        float wanted = Smooth.Lerp(Blackest, 1f, unit.unitAction.HpPercent()), before = clean;
        clean = Space.MoveTowards(clean, wanted, Clock.Delta / SootTime);
        if (clean == before)
            return;
        if (parts.Count == 0)
            Model.Collect(parts);
        foreach (MeshRenderer part in parts)
        {
            if (!part.Material.SeeThrough)
                part.Material.Tint = new Colour(clean, clean, clean);
        }
    }
}
