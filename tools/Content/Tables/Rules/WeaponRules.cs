/*
 * Checks weapons, manoeuvres and buffs for values that the tables allow but that would not work in
 * play, such as a lock speed of 0 or an odd number of missiles on two sides. Arms, Manoeuvres,
 * Specials and Buffs are independent entry points. Specials sends multi missiles through
 * CheckMultiMissile, and these and the chain missiles through CheckOwn. Limits that depend on the
 * player's plane come from WeakestPlane, so that a row which passes works with every plane in the
 * table.
 */
using System.Globalization;
using Saltwing.Battle;
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

static class WeaponRules
{
    static readonly string[] cannonKeys =
    [
        PAttrType.CannonDamage, PAttrType.CannonDuration, PAttrType.CannonFireRate, PAttrType.CannonRange, PAttrType.CannonBulletSize,
        PAttrType.CannonBulletSpeed, PAttrType.CannonFrequency,
    ];

    /// <summary>
    /// Used twice: Arms wants each key as a column in MissileAttr, and CheckOwn wants a value above
    /// 0 for most of them. A key added here takes part in both.
    /// </summary>
    static readonly string[] missileKeys =
    [
        PAttrType.Damage, PAttrType.MissileFireRate, PAttrType.LockRange, PAttrType.LockSpeed, PAttrType.MissileTurnRate,
        PAttrType.MissileSpeed, PAttrType.MissileAcc, PAttrType.MissileLimitAngle, PAttrType.MissileSize, PAttrType.MissileLifeTime,
    ];

    public static void Arms(TableCheck check)
    {
        Configs.CannonAttr cannons = check.Table<Configs.CannonAttr>();
        Configs.MissileAttr missiles = check.Table<Configs.MissileAttr>();
        // Cannons and missiles must not share an id, although they stand in separate tables.
        foreach (var (line, cannon) in check.Each(cannons))
            line.Needs(missiles.Find(cannon.code) is null, "id", "MissileAttr uses the same id");
        check.Needs<Configs.CannonAttr>(cannons.Find(WeaponAttrMgr.FreeCannon) is not null, $"row {WeaponAttrMgr.FreeCannon} is missing: everyone owns it");
        foreach (string? code in (string[])[WeaponAttrMgr.FreeMissile, WeaponAttrMgr.FreeMissileGr])
            check.Needs<Configs.MissileAttr>(missiles.Find(code) is not null, $"row {code} is missing: everyone owns it");
        // One row with the column is enough. This finds a column that is missing or misspelt in
        // the whole table, not a gap in a single row.
        foreach (string? key in cannonKeys)
            check.Needs<Configs.CannonAttr>(cannons.mDataMap.Values.Any(row => row.Values.ContainsKey(key)), $"no row has the column {key}");
        foreach (string? key in missileKeys)
            check.Needs<Configs.MissileAttr>(missiles.mDataMap.Values.Any(row => row.Values.ContainsKey(key)), $"no row has the column {key}");
        check.Needs<Configs.WeaponComArgs>(check.Table<Configs.WeaponComArgs>().mDataList.Count == 1, "has exactly one row");
    }

    public static void Manoeuvres(TableCheck check)
    {
        // None and SplitS are left out: they need no row, and a row that uses one of them is
        // reported below.
        SAType[] flown = Enum.GetValues<SAType>().Except([SAType.None, SAType.SplitS]).ToArray();
        Configs.ManeuverAction moves = check.Table<Configs.ManeuverAction>();
        // The cost must be strictly below this value, so even the plane with the least energy can
        // fly each manoeuvre.
        float energy = WeakestPlane(check, PAttrType.Energy);
        foreach (SAType type in flown)
            check.Needs<Configs.ManeuverAction>(moves.mDataMap.Values.Count(row => row.saType == type) == 1, $"there must be one row of {type}");
        foreach (var (line, move) in check.Each(moves))
        {
            line.Needs(flown.Contains(move.saType), "saType", "nobody can fly this");
            line.Needs(move.energy < energy, "energy", $"the weakest plane has {energy}");
        }
    }

    public static void Specials(TableCheck check)
    {
        Configs.SpecialWeapon specials = check.Table<Configs.SpecialWeapon>();
        foreach (var (line, row) in check.Each(specials))
        {
            // A special weapon has a second row, under the same id, in the table that belongs to
            // its kind. Without a known kind there is no table to search, so only the first of the
            // two checks reports.
            Type? table = SpecialWeapons.KindOf(row)?.Table;
            line.Needs(table is not null, "weaponType", "no class in Player/Specials has a SpecialWeaponKind of this type");
            line.Needs(table is null || check.Has(table, row.id), "weaponType", $"{table?.Name} has no row {row.id}");
            line.Needs(row.showOffset.Length == 3, "showOffset", "write x, y, z");
        }
        // A missing row gives null here and fails just like a row of another type.
        check.Needs<Configs.SpecialWeapon>(specials.Find(Rows.Flares)?.weaponType == nameof(SpecialWeaponType.FlameMis),
            $"row {Rows.Flares} must be flares: the flight lesson mounts them");

        foreach (var (line, row) in check.Each(check.Table<Configs.MultiMissileAttr>()))
            CheckMultiMissile(check, line, row);
        foreach (var (line, row) in check.Each(check.Table<Configs.ChainMissileAttr>()))
        {
            CheckOwn(check, line, row, row.GetPropertyScale);
            // The loss adds up with each jump: 0.25 * 3 = 0.75 leaves some damage, while 0.25 * 4
            // = 1 leaves none and is refused.
            line.Needs(row.chainDamageReduce * row.chainNum < 1, "chainDamageReduce", "the last jump would do no damage");
        }
        foreach (var (line, row) in check.Each(check.Table<Configs.RocketShellAttr>()))
            line.Needs(row.damage.Split('|') is { Length: 1 or 2 } parts && parts.All(IsNumber), "damage", "write a or a|b");
        foreach (var (line, row) in check.Each(check.Table<Configs.FlameMisAttr>()))
            line.Needs(row.count % 2 == 0, "count", "half of them leave on each side");
        foreach (var (line, row) in check.Each(check.Table<Configs.AddMisEquipment>()))
            line.Needs(row.count % 2 == 0, "count", "half of them hang on each side");
        foreach (var (line, row) in check.Each(check.Table<Configs.SpecialUAVAttr>()))
        {
            Configs.BuffDataData? buff = check.Table<Configs.BuffData>().Find(row.buffId);
            line.Needs(buff?.type == nameof(BuffType.SpeedReducePer), "buffId", "the drone slows: name a SpeedReducePer");
        }
    }

    static void CheckMultiMissile(TableCheck check, RowCheck line, MultiMisAttr row)
    {
        CheckOwn(check, line, row, row.GetPropertyScale);
        float lockSpeed = WeakestPlane(check, PAttrType.LockSpeed);
        // Only MulFireMis fires several waves at one target, so other types pass whatever they
        // carry.
        bool enough = row.specialType != SpecialWeaponType.MulFireMis || row.LoadNum >= row.MultiFirePerTarget;
        line.Needs(row.LoadNum % 2 == 0, "LoadNum", "half of them hang on each side");
        line.Needs(enough, "LoadNum", "each wave leaves from a missile of its own");
        line.Needs(row.MLockSpdList.Length == row.LockNum, "MLockSpdList", "one speed for each lock");
        // Each entry is added to the lock speed of the plane and may be negative. If the weakest
        // plane has 1.5, then -1 leaves 0.5 and passes, but -1.5 leaves 0 and fails.
        line.Needs(row.MLockSpdList.All(speed => speed + lockSpeed > 0), "MLockSpdList", "every lock needs a speed above 0");
        line.Needs(row.specialType != SpecialWeaponType.RangeDmgMis || row.damageRange > 0, "damageRange", "write radius|smallest share");
    }

    /// <summary>Checks attributes to which the standard missile adds nothing, so that the base values, the plane and this row must be enough.</summary>
    static void CheckOwn(TableCheck check, RowCheck line, AttributeRow row, Func<string, float> scale)
    {
        // Lock speed is left out because CheckMultiMissile tests it for each lock; acceleration
        // and size may be 0 or less.
        foreach (string? key in missileKeys.Except([PAttrType.LockSpeed, PAttrType.MissileAcc, PAttrType.MissileSize]))
        {
            // The plane's share is scaled by the row before it is added. A plane value of 40 with
            // scale 0.5 gives 20, so a row value of -10 passes and -20 fails. The plane adds
            // nothing to the fire rate, which must come from the row alone.
            float plane = key == PAttrType.MissileFireRate ? 0 : WeakestPlane(check, key) * scale(key);
            line.Needs(row.GetValue(key) + plane > 0, key, "with base and plane it must be above 0");
        }
    }

    /// <summary>
    /// Adds the shared base to the smallest addition of a plane: base 100 with planes of +20 and
    /// -10 gives 90. The weakest plane is found for each key anew, so it can differ between keys.
    /// PlaneBasicAttr needs a first row and PlayerPlaneCustomAttr at least one, or this throws.
    /// </summary>
    static float WeakestPlane(TableCheck check, string key) => check.Table<Configs.PlaneBasicAttr>().First!.GetValue(key)
        + check.Table<Configs.PlayerPlaneCustomAttr>().mDataMap.Values.Min(plane => plane.GetValue(key));

    public static void Buffs(TableCheck check)
    {
        Configs.BuffData buffs = check.Table<Configs.BuffData>();
        foreach (var (line, row) in check.Each(buffs))
        {
            string[] parts = row.param.Split('|');
            // The form of param depends on the type, so it is looked at only once the type is
            // known. Types without a branch here have no rule for param.
            if (!Enum.TryParse<BuffType>(row.type, out BuffType type))
                line.Needs(false, "type", $"is none of {string.Join(", ", Enum.GetNames<BuffType>())}");
            else if (type == BuffType.HpRecDuration)
                line.Needs(parts.Length == 2 && parts.All(IsNumber), "param", "write seconds|periods");
            else if (type == BuffType.CallFriend)
                line.Needs(parts.All(grade => check.Has<Configs.AiPlaneAttr>(grade)), "param", "write grades of planes between bars");
            else if (type == BuffType.SpeedReducePer)
                line.Needs(IsNumber(row.param), "param", "write the seconds");
        }
        // Depends on the order of the enum: each type from ShieldRecBaseHp on counts as given by
        // the room server and needs a row. A new member placed after it needs one too.
        foreach (BuffType type in Enum.GetValues<BuffType>().Where(type => type >= BuffType.ShieldRecBaseHp))
            check.Needs<Configs.BuffData>(buffs.mDataMap.Values.Any(row => row.type == type.ToString()), $"no row of type {type}: the room server gives it");
    }

    /// <summary>
    /// The invariant culture makes the point the decimal sign, whatever the language of the
    /// computer.
    /// </summary>
    static bool IsNumber(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out _);
}
