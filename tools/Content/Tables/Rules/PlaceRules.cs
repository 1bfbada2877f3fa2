using System.Numerics;
using Saltwing.Battle;
using Saltwing.Engine;
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

/// <summary>Whether the units of the missions stand where they can be reached: in the battle area, above the ground, ships in the water.</summary>
static class PlaceRules
{
    /// <summary>So much air is below a plane that comes, and enemies stay so far from the border.</summary>
    const float Air = 40f, Margin = 100f;

    public static void Units(TableCheck check) => check.Rarely("places", [typeof(PlaceRules), typeof(Lands)],
        [typeof(Configs.Gamestage), typeof(Configs.MapStroy), typeof(Configs.MapStroyCombat), typeof(Configs.PassiveStroy)], () => CheckAll(check));

    static void CheckAll(TableCheck check)
    {
        // rain takes its time: all lands at once
        Parallel.ForEach(Enum.GetValues<TerrainNames>().Select(Lands.Of).Distinct(), static plan => LandShaper.Shape(plan));
        foreach (Configs.GamestageData? stage in check.Table<Configs.Gamestage>().mDataMap.Values.Where(stage =>
            stage.gameModeName == nameof(GameModes.Map_Ship)))
        {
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

    /// <summary>Whom something that happens by itself brings.</summary>
    static IEnumerable<int> Latecomers(TableCheck check, Configs.MapStroyData wave) => wave.passiveStoryIds
        .Select(id => check.Table<Configs.PassiveStroy>().Find(id)).OfType<Configs.PassiveStroyData>()
        .Where(row => row.eventType == (int)PasStroyEventType.CreatorAiUnit)
        .SelectMany(row => (int[])PasFields.Read(PasStroyEventType.CreatorAiUnit, row.eventParams).First().Value!);

    static void CheckRow(RowCheck line, Configs.MapStroyCombatData row, StagePlace place, bool sea, TerrainSurface land)
    {
        UnitKind? kind = UnitFactoryMgr.Find((UnitSpecificType)row.unitSpecificType);
        Footing? footing = kind?.Footing;
        for (int i = 0; i < Math.Min(row.unitCount, Math.Min(row.posX.Length, Math.Min(row.posY.Length, row.posZ.Length))); i++)
        {
            var at = new Vector3(row.posX[i], row.posY[i], row.posZ[i]);
            float ground = land.HeightAt(at.X, at.Z);
            line.Needs(place.Holds(at, Margin), "posX", $"unit {i + 1} stands outside the battle area");
            if (footing == Footing.Land)
                line.Needs(!sea || ground > Ground.WaterLine, "posX", $"unit {i + 1} stands in the sea");
            else if (footing == Footing.Sea)
                line.Needs(sea && ground < Ground.WaterLine, "posX", $"unit {i + 1} is a ship on land");
            else if (kind is { IsPlane: true })
                line.Needs(at.Y > MathF.Max(ground, 0f) + Air, "posY", $"unit {i + 1} starts in the ground, which is {ground:0} high there");
        }
    }
}
