using System.Reflection;
using Saltwing.Battle;
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

/// <summary>Units that nothing calls never come, and a mission would not say so.</summary>
static class CallRules
{
    public static void Units(TableCheck check)
    {
        HashSet<int> called =
        [
            .. Rows<Configs.MapStroy, Configs.MapStroyData>(check).SelectMany(wave => wave.spawnCombatIds),
            .. Rows<Configs.WarShipAttr, Configs.WarShipAttrData>(check).SelectMany(ship => ship.childCombatIds),
            .. Rows<Configs.BuidingAttr, Configs.BuidingAttrData>(check).Select(pad => pad.childCombatId),
            .. Rows<Configs.WeaknessAttr, Configs.WeaknessAttrData>(check).Select(hatch => hatch.childCombatId),
            .. Rows<Configs.BossPlaneAttr, Configs.BossPlaneAttrData>(check).SelectMany(boss => boss.stageList.Split('|')).SelectMany(stage => Numbers(stage.Split(':')[^1])),
            .. Rows<Configs.PassiveStroy, Configs.PassiveStroyData>(check).Where(Calls).SelectMany(row => Numbers(row.eventParams.Split('|')[0])),
            .. NamedByMissions,
        ];
        foreach (var (line, row) in check.Each(check.Table<Configs.MapStroyCombat>()))
            line.Needs(called.Contains(row.combatId), "id", "nothing calls these units; name them in spawnCombatIds of a wave in MapStroy.json");
    }

    /// <summary>Missions have constants for what they call themselves.</summary>
    static IEnumerable<int> NamedByMissions => typeof(StoryMission).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(StoryMission)))
        .SelectMany(type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
        .Where(constant => constant.IsLiteral && constant.FieldType == typeof(int)).Select(constant => (int)constant.GetRawConstantValue()!);

    static bool Calls(Configs.PassiveStroyData row) => (PasStroyEventType)row.eventType is PasStroyEventType.CreatorAiUnit or PasStroyEventType.SustainedCreator;

    /// <summary>Other rules say when a text is no list of numbers.</summary>
    static IEnumerable<int> Numbers(string text) => text.Split(',').Select(part => int.TryParse(part.Trim('(', ')'), out int id) ? id : 0);

    static IEnumerable<TRow> Rows<TTable, TRow>(TableCheck check) where TTable : RowMap<TRow> where TRow : class, new() =>
        check.Table<TTable>().mDataMap.Values;
}
