/*
 * Checks the waves of the missions, the units that stand in them, and the dialogues, mainly by
 * following ids from one row to another. Waves, Units and Dialogues are separate entry points that
 * go through their tables row by row and report each broken rule with its column. CheckOffer is
 * shared with the survival waves, which have the same two buff columns. CheckFields uses
 * attributes on the fields of a parsed parameter text to find out which numbers must be ids of
 * rows.
 */
using System.Reflection;
using Saltwing.Battle;
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

/// <summary>Checks the waves, units and dialogues of all missions.</summary>
static class WaveRules
{
    const int SmallestOffer = 3;

    public static void Waves(TableCheck check)
    {
        Configs.MapStroy waves = check.Table<Configs.MapStroy>();
        foreach (var (line, wave) in check.Each(waves))
        {
            // True only if the row with the number before exists and names this wave as its next
            // one. The first wave of a mission has no such row, so it cannot be of kind 2.
            bool continues = wave.waveId % 100 > 1 && waves.Find(wave.waveId - 1)?.nextWaveId == wave.waveId;
            // Wave 2 of mission 3 is 10302: 10302 / 100 = 103 and 10302 % 100 = 2. The number must
            // be 1 to 99.
            line.Needs(wave.waveId / 100 == 100 + wave.missionId && wave.waveId % 100 > 0, "id", "is 10000 + 100 × mission + number");
            line.Needs(wave.nextWaveId == 0 || wave.nextWaveId / 100 == wave.waveId / 100, "nextWaveId", "leads into another mission");
            line.Needs(wave.waveKind != 1 || wave.timeLimit > 0, "timeLimit", "a timed wave needs seconds");
            line.Needs(wave.waveKind != 2 || continues, "waveKind", "goes on with the time of the wave before, which must lead here");
            CheckOffer(check, line, wave.buffList, wave.buffProList);
        }
    }

    /// <summary>Checks that at least three different buffs can be offered, given that buffs of the same group exclude each other.</summary>
    public static void CheckOffer(TableCheck check, RowCheck line, int[] buffs, int[] weights)
    {
        // Two empty lists mean that the wave offers nothing, which is allowed. If only one is
        // empty, the checks below report it.
        if (buffs.Length == 0 && weights.Length == 0)
            return;
        // Ids without a row in BuffData are dropped, so they do not count as something to offer.
        Configs.BuffDataData[] rows = buffs.Select(buff => check.Table<Configs.BuffData>().Find(buff)).OfType<Configs.BuffDataData>().ToArray();
        // Buffs with exclusive 0 count singly, and each other group counts once, however many
        // buffs it has. The groups 0, 0, 5, 5 leave 2 + 1 = 3 offers and pass; 0, 5, 5 leave 2 and
        // fail.
        int drawable = rows.Count(row => row.exclusive == 0) + rows.Select(row => row.exclusive).Where(group => group != 0).Distinct().Count();
        line.Needs(buffs.Length == weights.Length, "buffProList", "has one weight for each buff");
        line.Needs(rows.All(BuffMgr.Gives), "buffList", "offers a buff that only the room server gives");
        line.Needs(drawable >= SmallestOffer, "buffList", $"leaves {drawable} offers after its groups; {SmallestOffer} are shown");
    }

    public static void Units(TableCheck check)
    {
        foreach (var (line, row) in check.Each(check.Table<Configs.MapStroyCombat>()))
        {
            var kind = (UnitSpecificType)row.unitSpecificType;
            UnitKind? found = UnitFactoryMgr.Find(kind);
            // A kind that is not found, or has no lookup for its rows, is reported here alone; the
            // next check lets it pass, so that one mistake does not give two errors.
            line.Needs(found?.Row is not null, "unitSpecificType", $"{kind} cannot stand in a wave");
            line.Needs(found?.Row is null || found.Row(row.unitConfigId) is not null, "unitConfigId", $"there is no {kind} {row.unitConfigId}");
            line.Needs(row.preSpawn == 0 || found is not { IsPlane: true }, "preSpawn", "planes would fight before their wave");
            // Positions and rotations are six parallel lists, indexed by unit: with unitCount 3
            // each of them needs three entries.
            line.Needs(row.posX.Length == row.unitCount, "posX", "has one entry a unit");
            line.Needs(row.posY.Length == row.unitCount, "posY", "has one entry a unit");
            line.Needs(row.posZ.Length == row.unitCount, "posZ", "has one entry a unit");
            line.Needs(row.rotX.Length == row.unitCount, "rotX", "has one entry a unit");
            line.Needs(row.rotY.Length == row.unitCount, "rotY", "has one entry a unit");
            line.Needs(row.rotZ.Length == row.unitCount, "rotZ", "has one entry a unit");
        }
    }

    public static void Dialogues(TableCheck check)
    {
        Configs.FightStroy talks = check.Table<Configs.FightStroy>();
        foreach (var (line, talk) in check.Each(talks))
        {
            line.Needs(talk.voiceId > 0 || talk.duration > 0, "duration", "a line without a voice needs seconds");
            // Follows the talk until no next row is found, which is a proper end, or until an id
            // comes up again. In 1, 2, 3, 2 the second 2 is not added, so next stays set and the
            // talk is reported. Talks that only lead into such a circle are reported too.
            var seen = new HashSet<int>();
            Configs.FightStroyData? next = talk;
            while (next is not null && seen.Add(next.storyId))
                next = talks.Find(next.nextStoryId);
            line.Needs(next is null, "nextStoryId", "the talk never ends");
        }
        foreach (var (line, row) in check.Each(check.Table<Configs.PassiveStroy>()))
        {
            CheckFields(check, line, "eventParams", (PasStroyEventType)row.eventType, row.eventParams);
            if (row.triggerType != (int)PasStroyTriggerType.None)
                CheckFields(check, line, "triggerParams", (PasStroyTriggerType)row.triggerType, row.triggerParams);
        }
    }

    static void CheckFields(TableCheck check, RowCheck line, string column, Enum kind, string text)
    {
        // The reading stands inside the try, so a text that does not fit its kind becomes an error
        // of this row and column.
        try
        {
            foreach (var (field, value) in PasFields.Read(kind, text))
            {
                if (field.GetCustomAttribute<RowOfAttribute>() is not { } rule)
                    continue;
                // A field holds one id or a list of ids; a single one is wrapped so that both take
                // the same path. Id 0 passes without a row only where the attribute has OrNone.
                foreach (int id in value as int[] ?? [(int)value!])
                    line.Needs(check.Has(rule.Table, id) || (rule.OrNone && id == 0), column, $"{rule.Table.Name} has no row {id} for {field.Name}");
            }
        }
        catch (FormatException wrong)
        {
            line.Needs(false, column, wrong.Message);
        }
    }
}
