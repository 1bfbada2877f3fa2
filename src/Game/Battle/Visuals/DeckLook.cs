using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>A ship that has not been armed yet shows the guns of its model. Then they are units with looks of their own.</summary>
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
