using System.Reflection;
using Saltwing.Battle;
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

/// <summary>Checks that something calls every unit. Otherwise the unit would never appear, without any error in the mission.</summary>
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

    /// <summary>Units that missions call in their code. Their ids are constants of the mission classes.</summary>
    static IEnumerable<int> NamedByMissions => typeof(StoryMission).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(StoryMission)))
        .SelectMany(type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
        .Where(constant => constant.IsLiteral && constant.FieldType == typeof(int)).Select(constant => (int)constant.GetRawConstantValue()!);

    static bool Calls(Configs.PassiveStroyData row) => (PasStroyEventType)row.eventType is PasStroyEventType.CreatorAiUnit or PasStroyEventType.SustainedCreator;

    /// <summary>The ids in a text. Invalid texts are reported by other rules.</summary>
    static IEnumerable<int> Numbers(string text) => text.Split(',').Select(part => int.TryParse(part.Trim('(', ')'), out int id) ? id : 0);

    static IEnumerable<TRow> Rows<TTable, TRow>(TableCheck check) where TTable : RowMap<TRow> where TRow : class, new() =>
        check.Table<TTable>().mDataMap.Values;
}
