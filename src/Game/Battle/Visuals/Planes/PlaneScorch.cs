using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>Rounds leave sparks and soot on the player's plane: he sees from behind that he is hit, and how badly.</summary>
public sealed class PlaneScorch : Component
{
    /// <summary>How much light a plane with hardly any hull left still gives back, and seconds until the soot is there.</summary>
    const float Blackest = 0.38f, SootTime = 0.4f;

    /// <summary>Rounds strike the back of the plane, which is what its pilot sees.</summary>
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
