using System.Globalization;
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

static class WeaponRules
{
    static readonly string[] cannonKeys =
    [
        PAttrType.CannonDamage, PAttrType.CannonDuration, PAttrType.CannonFireRate, PAttrType.CannonRange, PAttrType.CannonBulletSize,
        PAttrType.CannonBulletSpeed, PAttrType.CannonFrequency,
    ];

    static readonly string[] missileKeys =
    [
        PAttrType.Damage, PAttrType.MissileFireRate, PAttrType.LockRange, PAttrType.LockSpeed, PAttrType.MissileTurnRate, PAttrType.MissileSpeed,
        PAttrType.MissileAcc, PAttrType.MissileLimitAngle, PAttrType.MissileSize, PAttrType.MissileLifeTime,
    ];

    public static void Arms(TableCheck check)
    {
        var cannons = check.Table<Configs.CannonAttr>().mDataMap;
        var missiles = check.Table<Configs.MissileAttr>().mDataMap;
        foreach (var id in cannons.Keys.Where(missiles.ContainsKey))
            check.That<Configs.CannonAttr>(false, id, "id", "MissileAttr uses the same id");
        check.That<Configs.CannonAttr>(cannons.ContainsKey(WeaponAttrMgr.FreeCannon), $"row {WeaponAttrMgr.FreeCannon} is missing: everyone owns it");
        foreach (var id in (string[])[WeaponAttrMgr.FreeMissile, WeaponAttrMgr.FreeMissileGr])
            check.That<Configs.MissileAttr>(missiles.ContainsKey(id), $"row {id} is missing: everyone owns it");
        foreach (var key in cannonKeys)
            check.That<Configs.CannonAttr>(cannons.Values.Any(row => row.Values.ContainsKey(key)), $"no row has the column {key}");
        foreach (var key in missileKeys)
            check.That<Configs.MissileAttr>(missiles.Values.Any(row => row.Values.ContainsKey(key)), $"no row has the column {key}");
        check.That<Configs.WeaponComArgs>(check.Table<Configs.WeaponComArgs>().mDataList.Count == 1, "has exactly one row");

        var flown = Enum.GetValues<SAType>().Except([SAType.None, SAType.SplitS]).ToArray();
        var moves = check.Table<Configs.ManeuverAction>().mDataMap;
        foreach (var type in flown)
            check.That<Configs.ManeuverAction>(moves.Values.Count(row => row.saType == type) == 1, $"there must be one row of {type}");
        var energy = check.Table<Configs.PlaneBasicAttr>().First?.GetValue(PAttrType.Energy)
            + check.Table<Configs.PlayerPlaneCustomAttr>().mDataMap.Values.Min(plane => plane.GetValue(PAttrType.Energy));
        foreach (var (id, row) in moves)
        {
            check.That<Configs.ManeuverAction>(flown.Contains(row.saType), id, "saType", "nobody can fly this");
            check.That<Configs.ManeuverAction>(row.energy < energy, id, "energy", $"the weakest plane has {energy}");
        }
    }

    public static void Specials(TableCheck check)
    {
        foreach (var (id, row) in check.Table<Configs.SpecialWeapon>().mDataMap)
        {
            if (!Enum.TryParse<SpecialWeaponType>(row.weaponType, out var type))
            {
                check.That<Configs.SpecialWeapon>(false, id, "weaponType", $"{row.weaponType} is none of {string.Join(", ", Enum.GetNames<SpecialWeaponType>())}");
                continue;
            }
            check.That<Configs.SpecialWeapon>(check.Has(TableOf(type), id), id, "weaponType", $"{TableOf(type).Name} has no row {id}");
            check.That<Configs.SpecialWeapon>(row.showOffset.Length == 3, id, "showOffset", "write x, y, z");
        }
        check.That<Configs.SpecialWeapon>(check.Table<Configs.SpecialWeapon>().Find("5000001")?.weaponType == nameof(SpecialWeaponType.FlameMis),
            "row 5000001 must be flares: the flight lesson mounts them");
        foreach (var (id, row) in check.Table<Configs.MultiMissileAttr>().mDataMap)
            CheckMultiMissile(check, id, row);
        foreach (var (id, row) in check.Table<Configs.ChainMissileAttr>().mDataMap)
        {
            CheckOwn<Configs.ChainMissileAttr>(check, id, row, row.GetPropertyScale);
            check.That<Configs.ChainMissileAttr>(row.chainDamageReduce * row.chainNum < 1, id, "chainDamageReduce", "the last jump would do no damage");
        }
        foreach (var (id, row) in check.Table<Configs.RocketShellAttr>().mDataMap)
            check.That<Configs.RocketShellAttr>(row.damage.Split('|') is { Length: 1 or 2 } parts && parts.All(IsNumber), id, "damage", "write a or a|b");
        foreach (var (id, row) in check.Table<Configs.FlameMisAttr>().mDataMap)
            check.That<Configs.FlameMisAttr>(row.count % 2 == 0, id, "count", "half of them leave on each side");
        foreach (var (id, row) in check.Table<Configs.AddMisEquipment>().mDataMap)
            check.That<Configs.AddMisEquipment>(row.count % 2 == 0, id, "count", "half of them hang on each side");
        foreach (var (id, row) in check.Table<Configs.SpecialUAVAttr>().mDataMap)
            check.That<Configs.SpecialUAVAttr>(check.Table<Configs.BuffData>().Find(row.buffId)?.type == nameof(BuffType.SpeedReducePer), id, "buffId", "the drone slows: name a SpeedReducePer");
    }

    static void CheckMultiMissile(TableCheck check, string id, MultiMisAttr row)
    {
        CheckOwn<Configs.MultiMissileAttr>(check, id, row, row.GetPropertyScale);
        check.That<Configs.MultiMissileAttr>(row.LoadNum % 2 == 0, id, "LoadNum", "half of them hang on each side");
        check.That<Configs.MultiMissileAttr>(row.MLockSpdList.Length == row.LockNum, id, "MLockSpdList", "one speed for each lock");
        var common = Base(check, PAttrType.LockSpeed);
        check.That<Configs.MultiMissileAttr>(row.MLockSpdList.All(speed => speed + common > 0), id, "MLockSpdList", "every lock needs a speed above 0");
        check.That<Configs.MultiMissileAttr>(row.specialType != SpecialWeaponType.MulFireMis || row.LoadNum >= row.MultiFirePerTarget, id, "LoadNum", "each wave leaves from a missile of its own");
        check.That<Configs.MultiMissileAttr>(row.specialType != SpecialWeaponType.RangeDmgMis || row.damageRange > 0, id, "damageRange", "write radius|smallest share");
    }

    /// <summary>The missile under the wing adds nothing to these: base, plane and the row alone must do.</summary>
    static void CheckOwn<T>(TableCheck check, string id, AttributeRow row, Func<string, float> scale)
    {
        foreach (var key in missileKeys.Except([PAttrType.LockSpeed, PAttrType.MissileAcc, PAttrType.MissileSize]))
        {
            var value = row.GetValue(key) + (key == PAttrType.MissileFireRate ? 0 : Base(check, key) * scale(key));
            check.That<T>(value > 0, id, key, "with base and plane it must be above 0");
        }
    }

    static float Base(TableCheck check, string key) => check.Table<Configs.PlaneBasicAttr>().First!.GetValue(key)
        + check.Table<Configs.PlayerPlaneCustomAttr>().mDataMap.Values.Min(plane => plane.GetValue(key));

    static Type TableOf(SpecialWeaponType type) => type switch
    {
        SpecialWeaponType.FlameMis => typeof(Configs.FlameMisAttr),
        SpecialWeaponType.MisJaming => typeof(Configs.MisJamingAttr),
        SpecialWeaponType.SpeCan => typeof(Configs.SpecialCanAttr),
        SpecialWeaponType.SpecialUAV => typeof(Configs.SpecialUAVAttr),
        SpecialWeaponType.RocketShell => typeof(Configs.RocketShellAttr),
        SpecialWeaponType.UpSpeedInvisible => typeof(Configs.InvisibleWeapon),
        SpecialWeaponType.AntiInvisibleEquipment => typeof(Configs.AntiInvisibleEquipment),
        SpecialWeaponType.ChainMis => typeof(Configs.ChainMissileAttr),
        SpecialWeaponType.OilEquipment => typeof(Configs.OilEquipment),
        SpecialWeaponType.AddMissile => typeof(Configs.AddMisEquipment),
        SpecialWeaponType.Hover => typeof(Configs.HoverWeapon),
        _ => typeof(Configs.MultiMissileAttr),
    };

    /// <summary>Buffs that the game offers; the others come from the room server.</summary>
    public static bool IsOffered(Configs.BuffDataData row) => Enum.TryParse<BuffType>(row.type, out var type) && type <= BuffType.ShieldRecBaseHp;

    public static void Buffs(TableCheck check)
    {
        foreach (var (id, row) in check.Table<Configs.BuffData>().mDataMap)
        {
            if (!Enum.TryParse<BuffType>(row.type, out var type))
            {
                check.That<Configs.BuffData>(false, id, "type", $"{row.type} is none of {string.Join(", ", Enum.GetNames<BuffType>())}");
                continue;
            }
            var parts = row.param.Split('|');
            var reason = type switch
            {
                BuffType.HpRecDuration when parts.Length != 2 || !parts.All(IsNumber) => "write seconds|periods",
                BuffType.CallFriend when !parts.All(grade => check.Has<Configs.AiPlaneAttr>(grade) && check.Has<Configs.AiActionParam>(grade)) => "write grades of planes between bars",
                BuffType.SpeedReducePer when !IsNumber(row.param) => "write the seconds",
                _ => null,
            };
            check.That<Configs.BuffData>(reason == null, id, "param", reason ?? "");
        }
        foreach (var type in Enum.GetValues<BuffType>().Where(type => type >= BuffType.ShieldRecBaseHp))
            check.That<Configs.BuffData>(check.Table<Configs.BuffData>().mDataMap.Values.Any(row => row.type == type.ToString()), $"no row of type {type}: the room server gives it");
    }

    static bool IsNumber(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out _);
}
