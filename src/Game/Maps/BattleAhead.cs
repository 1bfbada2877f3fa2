using Saltwing.Game.Maps;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Prepares sky, land and planes of the next battle in the background, while the player is still in the lobby.</summary>
public static class BattleAhead
{
    public static void Prepare(TerrainNames terrain)
    {
        View view = World.Current.View;
        string name = terrain.ToString();
        if (view.Watched && view.Ahead?.Name != name && BattleMaps.All.TryGetValue(name, out BattleMap? map))
            view.Ahead = new SceneAhead(name, map.Mood, map.Shape(), [.. Fleet.Plans.Keys.Select(plane => PlaneSkins.Of(plane))]);
    }
}
