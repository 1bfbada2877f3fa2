using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>Smoke and fire on damaged ships, at more and more places, so that the player sees the damage.</summary>
public sealed class HullWounds : Component
{
    static readonly float[] steps = [0.75f, 0.5f, 0.25f];

    int burning;

    /// <summary>Half the length of the area where fires start, and the height of the deck.</summary>
    public required Vector2 Deck { get; init; }

    protected override void OnUpdate()
    {
        if (burning == steps.Length || Object.GetAbove<UnitWrap>() is not { unitAction: { unitProperty.MaxHp: > 0f } unit }
            || unit.HpPercent() >= steps[burning])
            return;
        burning++;
        SceneObject column = Trails.Column(3f + 1.6f * burning, burning: burning > 1);
        column.SetParent(Object, keepWorldPose: false);
        column.LocalPosition = new Vector3(0f, Deck.Y, World.Chance.Range(-Deck.X, Deck.X));
    }
}
