/*
 * Tests the positions of mission units against the shaped terrain. Units hands CheckAll to
 * check.Rarely. CheckAll shapes the lands, goes through the stages of mode Map_Ship and collects
 * the units that the waves of each mission bring directly or through events. CheckRow then
 * compares each position with the stage's area, the ground height and the footing of its kind of
 * unit.
 */
using System.Numerics;
using Saltwing.Battle;
using Saltwing.Engine;
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

/// <summary>Checks that the units of missions can be reached: inside the battle area, above the ground, and ships in the water.</summary>
static class PlaceRules
{
    /// <summary>Smallest height of a new plane above the ground, and smallest distance between enemies and the border of the area.</summary>
    const float Air = 40f, Margin = 100f;

    /// <summary>
    /// The second list names the tables that CheckAll and its helpers read; keep it complete when a
    /// rule here reads another one.
    /// </summary>
    public static void Units(TableCheck check) => check.Rarely("places", [typeof(PlaceRules), typeof(Lands)],
        [typeof(Configs.Gamestage), typeof(Configs.MapStroy), typeof(Configs.MapStroyCombat), typeof(Configs.PassiveStroy)], () => CheckAll(check));

    static void CheckAll(TableCheck check)
    {
        // shaping a land is slow because of its erosion, so all lands are shaped in parallel
        Parallel.ForEach(Enum.GetValues<TerrainNames>().Select(Lands.Of).Distinct(), static plan => LandShaper.Shape(plan));
        foreach (Configs.GamestageData? stage in check.Table<Configs.Gamestage>().mDataMap.Values.Where(stage =>
            stage.gameModeName == nameof(GameModes.Map_Ship)))
        {
            // A stage whose positions or terrain name cannot be read is passed over, as there is
            // nothing to measure against.
            if (StagePlace.Of(stage) is not { } place || !Enum.TryParse(stage.terrainName, out TerrainNames terrain))
                continue;
            LandPlan plan = Lands.Of(terrain);
            TerrainSurface land = LandShaper.Shape(plan);
            IEnumerable<int> ids = check.Table<Configs.MapStroy>().mDataMap.Values.Where(wave => wave.missionId == stage.missionIndex)
                .SelectMany(wave => wave.spawnCombatIds.Concat(Latecomers(check, wave)));
            foreach (Configs.MapStroyCombatData? row in ids.Distinct().Select(id =>
                check.Table<Configs.MapStroyCombat>().Find(id)).OfType<Configs.MapStroyCombatData>())
            {
                if (row.placementMode == 0)
                    CheckRow(check.Line<Configs.MapStroyCombat>(row.combatId), row, place, plan.Sea, land);
            }
        }
    }

    /// <summary>Units that appear through events during a wave.</summary>
    static IEnumerable<int> Latecomers(TableCheck check, Configs.MapStroyData wave) => wave.passiveStoryIds
        .Select(id => check.Table<Configs.PassiveStroy>().Find(id)).OfType<Configs.PassiveStroyData>()
        .Where(row => row.eventType == (int)PasStroyEventType.CreatorAiUnit)
        .SelectMany(row => (int[])PasFields.Read(PasStroyEventType.CreatorAiUnit, row.eventParams).First().Value!);

    static void CheckRow(RowCheck line, Configs.MapStroyCombatData row, StagePlace place, bool sea, TerrainSurface land)
    {
        UnitKind? kind = UnitFactoryMgr.Find((UnitSpecificType)row.unitSpecificType);
        Footing? footing = kind?.Footing;
        // The shortest array limits the loop, so no index runs past an end: 4 units with 3 values
        // in posZ give 3 checks.
        for (int i = 0; i < Math.Min(row.unitCount, Math.Min(row.posX.Length, Math.Min(row.posY.Length, row.posZ.Length))); i++)
        {
            var at = new Vector3(row.posX[i], row.posY[i], row.posZ[i]);
            float ground = land.HeightAt(at.X, at.Z);
            line.Needs(place.Holds(at, Margin), "posX", $"unit {i + 1} stands outside the battle area");
            // Land units need dry ground only where the plan has a sea, while ships need both a
            // sea and low ground. Planes are measured from the higher of ground and 0: over a
            // seabed at -30 they must start above 40, over a hill of 120 above 160. A unit whose
            // kind is not found has no footing, so only the border counts.
            if (footing == Footing.Land)
                line.Needs(!sea || ground > Ground.WaterLine, "posX", $"unit {i + 1} stands in the sea");
            else if (footing == Footing.Sea)
                line.Needs(sea && ground < Ground.WaterLine, "posX", $"unit {i + 1} is a ship on land");
            else if (kind is { IsPlane: true })
                line.Needs(at.Y > MathF.Max(ground, 0f) + Air, "posY", $"unit {i + 1} starts in the ground, which is {ground:0} high there");
        }
    }
}
