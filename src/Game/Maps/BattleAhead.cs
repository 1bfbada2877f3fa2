using Saltwing.Game.Maps;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Sky, land and planes of the next battle are made while the player still reads and chooses.</summary>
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
