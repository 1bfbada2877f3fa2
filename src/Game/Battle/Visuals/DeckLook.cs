using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Hides the guns of a ship's model as soon as the ship has real guns, which are units with models of their own.</summary>
public sealed class DeckLook : Component
{
    public required SceneObject Ship { get; init; }

    protected override void OnUpdate()
    {
        if (Ship.Get<UnitBehaviour>() is not { } unit)
            return;
        if (unit is HullBehaviour)
        {
            foreach (SceneObject part in Object.Children)
                part.Active &= !part.Name.StartsWith(Turrets.Mounted, StringComparison.Ordinal);
        }
        Destroy();
    }
}
