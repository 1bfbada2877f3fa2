using System.Globalization;
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

static class WaveRules
{
    const int SmallestOffer = 3;

    public static void Waves(TableCheck check)
    {
        var waves = check.Table<Configs.MapStroy>();
        foreach (var (id, wave) in waves.mDataMap)
        {
            check.That<Configs.MapStroy>(wave.waveId / 100 == 100 + wave.missionId && wave.waveId % 100 > 0, id, "id", "is 10000 + 100 × mission + number");
            check.That<Configs.MapStroy>(wave.nextWaveId == 0 || waves.Find(wave.nextWaveId)?.missionId == wave.missionId, id, "nextWaveId", "leads into another mission");
            check.That<Configs.MapStroy>(wave.waveKind != 1 || wave.timeLimit > 0, id, "timeLimit", "a timed wave needs seconds");
            check.That<Configs.MapStroy>(wave.waveKind != 2 || wave.waveId % 100 > 1 && waves.Find(wave.waveId - 1)?.nextWaveId == wave.waveId, id, "waveKind", "goes on with the time of the wave before, which must lead here");
            CheckOffer<Configs.MapStroy>(check, id, wave.buffList, wave.buffProList);
        }
    }

    /// <summary>Three different offers must be left after buffs of one group exclude each other.</summary>
    public static void CheckOffer<T>(TableCheck check, string id, int[] buffs, int[] weights)
    {
        if (buffs.Length == 0 && weights.Length == 0)
            return;
        check.That<T>(buffs.Length == weights.Length, id, "buffProList", "has one weight for each buff");
        var rows = buffs.Select(buff => check.Table<Configs.BuffData>().Find(buff)).OfType<Configs.BuffDataData>().ToArray();
        check.That<T>(rows.All(WeaponRules.IsOffered), id, "buffList", "offers a buff that only the room server gives");
        var drawable = rows.Count(row => row.exclusive == 0) + rows.Where(row => row.exclusive != 0).Select(row => row.exclusive).Distinct().Count();
        check.That<T>(drawable >= SmallestOffer, id, "buffList", $"leaves {drawable} offers after its groups; {SmallestOffer} are shown");
    }

    public static void Units(TableCheck check)
    {
        foreach (var (id, row) in check.Table<Configs.MapStroyCombat>().mDataMap)
        {
            if (TableOf((UnitSpecificType)row.unitSpecificType) is { } table)
                check.That<Configs.MapStroyCombat>(check.Has(table, row.unitConfigId), id, "unitConfigId", $"{table.Name} has no row {row.unitConfigId}");
            else
                check.That<Configs.MapStroyCombat>(false, id, "unitSpecificType", $"{(UnitSpecificType)row.unitSpecificType} cannot stand in a wave");
            foreach (var (column, list) in (ReadOnlySpan<(string, float[])>)[("posX", row.posX), ("posY", row.posY), ("posZ", row.posZ), ("rotX", row.rotX), ("rotY", row.rotY), ("rotZ", row.rotZ)])
                check.That<Configs.MapStroyCombat>(list.Length == row.unitCount, id, column, $"has {list.Length} entries for {row.unitCount} units");
            check.That<Configs.MapStroyCombat>(row.preSpawn == 0 || row.unitSpecificType != (int)UnitSpecificType.Planes, id, "preSpawn", "planes would fight before their wave");
        }
    }

    public static void Dialogues(TableCheck check)
    {
        var lines = check.Table<Configs.FightStroy>();
        foreach (var (id, line) in lines.mDataMap)
        {
            check.That<Configs.FightStroy>(line.voiceId > 0 || line.duration > 0, id, "duration", "a line without a voice needs seconds");
            var seen = new HashSet<int>();
            for (var next = line; next != null; next = lines.Find(next.nextStoryId))
            {
                if (seen.Add(next.storyId))
                    continue;
                check.That<Configs.FightStroy>(false, id, "nextStoryId", "the talk never ends");
                break;
            }
        }
        foreach (var (id, row) in check.Table<Configs.PassiveStroy>().mDataMap)
        {
            check.That<Configs.PassiveStroy>(row.eventType != (int)PasStroyEventType.PlayStroy || check.Has<Configs.FightStroy>(row.eventParams), id, "eventParams", "no such line in FightStroy");
            check.That<Configs.PassiveStroy>(row.triggerType != (int)PasStroyTriggerType.AiDestroy || Units(check, row.triggerParams), id, "triggerParams", "names no units of MapStroyCombat");
            check.That<Configs.PassiveStroy>(row.eventType != (int)PasStroyEventType.CreatorAiUnit || Units(check, row.eventParams), id, "eventParams", "names no units of MapStroyCombat");
        }
    }

    static bool Units(TableCheck check, string ids) => ids.Split(',').All(id => check.Has<Configs.MapStroyCombat>(id));

    public static Type? TableOf(UnitSpecificType kind) => kind switch
    {
        UnitSpecificType.Planes or UnitSpecificType.Pilotless => typeof(Configs.AiPlaneAttr),
        UnitSpecificType.AirDefenseGun => typeof(Configs.AAGunAttr),
        UnitSpecificType.AirDefenceMissile or UnitSpecificType.Tank => typeof(Configs.AAMissileAttr),
        UnitSpecificType.RadarUnit => typeof(Configs.RadarAttr),
        UnitSpecificType.LockedTank => typeof(Configs.LockedTankAttr),
        UnitSpecificType.Building or UnitSpecificType.LaunchPad or UnitSpecificType.Missile => typeof(Configs.BuidingAttr),
        UnitSpecificType.Submarine => typeof(Configs.SubmarineAttr),
        UnitSpecificType.Ship => typeof(Configs.ShipAttr),
        UnitSpecificType.LandMine => typeof(Configs.LandmineAttr),
        UnitSpecificType.Weakness => typeof(Configs.WeaknessAttr),
        UnitSpecificType.Stronghold => typeof(Configs.StrongholdAttr),
        UnitSpecificType.BossPlane => typeof(Configs.BossPlaneAttr),
        UnitSpecificType.WarShip or UnitSpecificType.WarShip2 => typeof(Configs.WarShipAttr),
        _ => null,
    };
}
