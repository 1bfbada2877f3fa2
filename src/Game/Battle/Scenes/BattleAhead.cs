using Saltwing.Game.Maps;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Sky, land and planes of the next battle are made while the player still reads and chooses.</summary>
public static class BattleAhead
{
    public static void Prepare(TerrainNames terrain)
    {
        View view = World.Current.View;
        if (!view.Watched || !BattleMaps.All.TryGetValue(terrain.ToString(), out BattleMap? map) || view.Ahead?.Mood == map.Mood && view.Ahead.Colours == map.Colours)
            return;
        view.Ahead = new SceneAhead(map.Mood, Task.Run(() => LandShaper.Shape(map.Land)), map.Colours, [.. Fleet.Plans.Keys.Select(name => PlaneSkins.Of(name))]);
    }
}
