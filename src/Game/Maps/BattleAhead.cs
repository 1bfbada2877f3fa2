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

    /// <summary>Prepares the map that a team has chosen. On a slow machine the others would otherwise begin without the player.</summary>
    public static void PrepareForTeam(int map)
    {
        if (SceneMgr.isMainScene && Enum.TryParse(MapDataMgr.Instance.tableData.Find(map)?.mapTerrain, out TerrainNames terrain))
            Prepare(terrain);
    }
}
