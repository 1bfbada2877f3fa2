/*
 * Turns a scene name into a running scene. Open tries the fixed table first, then the battle maps,
 * then the other groups of scenes, each of which reports whether it knew the name. Names gathers
 * what can be asked for, for display only, so it plays no part in the lookup.
 */
using Saltwing.Engine;
using Saltwing.Game.Maps;
using Saltwing.Tables;

namespace Saltwing.Gallery;

/// <summary>The scenes of the gallery, which can be looked at without playing.</summary>
static class GalleryScenes
{
    /// <summary>
    /// The values are actions, so nothing is built until Open runs one. Names must match exactly,
    /// including case.
    /// </summary>
    static readonly Dictionary<string, Action> scenes = new()
    {
        ["battle"] = () => GalleryBattle.Build(Moods.Day),
        ["dusk"] = () => GalleryBattle.Build(Moods.Dusk),
        ["planes"] = Shelves.Planes,
        ["ships"] = Shelves.Ships,
        ["buildings"] = Shelves.Buildings,
        ["weapons"] = Shelves.Weapons,
        ["specials"] = Shelves.Specials,
        ["effects"] = EffectRow.Build,
        ["flight"] = () => FreeFlight.Build(TerrainNames.Map_Islandday),
        ["flight-dusk"] = () => FreeFlight.Build(TerrainNames.Map_Islanddusk),
        ["storm"] = () => GalleryStage.Fly(BattleMaps.All[nameof(TerrainNames.Map_Gobi)] with { Storm = 1f }, height: 2800f),
        ["day-off"] = FreeFlight.DayOff,
        ["hangar"] = HangarStage.Build,
        ["ears"] = Ears.Build,
        ["mirror"] = Mirrors.Build,
    };

    public static string Names => string.Join(", ",
    [
        .. scenes.Keys, .. BattleMaps.All.Keys, Shelves.OneByOne, UnitStage.Names, LowTour.Names, Shores.Names, EffectStage.Names,
        "range", "range-ChainMis and all other special weapons and manoeuvres", Evening.Names, Screens.Names,
    ]);

    /// <returns>false when there is no such scene</returns>
    public static bool Open(string? name)
    {
        // No name at all opens the battle; an empty one is looked up like any other.
        name ??= "battle";
        // The order decides who gets a name known to several groups. The chain stops at the first
        // opener that returns true, and Screens comes last, so its answer is the result for names
        // that nobody else took.
        if (scenes.TryGetValue(name, out Action? build))
            build();
        else if (BattleMaps.All.TryGetValue(name, out BattleMap? map))
            GalleryStage.Fly(map);
        else if (!Shelves.OpenBuilding(name) && !UnitStage.Open(name)
            && !Shores.Open(name) && !Evening.Open(name) && !Range.Open(name) && !LowTour.Open(name) && !EffectStage.Open(name))
            return Screens.Open(name);
        return true;
    }
}
