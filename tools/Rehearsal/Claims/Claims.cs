using System.Collections.Concurrent;

namespace Saltwing.Rehearsal;

/// <summary>All promises about planes, weapons and manoeuvres that can be measured. This part has the numbers that the hangar shows.</summary>
static partial class Claims
{
    static readonly ConcurrentDictionary<(Func<Fit, float>, Fit), Lazy<float>> read = [];

    /// <summary>The measurement for each number that the hangar shows.</summary>
    static readonly Dictionary<string, Func<Fit, float>> numbers = new()
    {
        [PAttrType.RotateSpeed] = Gauges.Turn,
        [PAttrType.Hp] = Gauges.Armour,
        [PAttrType.Speed] = Gauges.Cruise,
        [PAttrType.SpeedChange] = Gauges.Acceleration,
        [PAttrType.Energy] = Gauges.Boost,
        [PAttrType.EnergyRegen] = Gauges.Recovery,
        [PAttrType.Interference] = Gauges.Sight,
        [PAttrType.Damage] = Gauges.MissileDamage,
        [PAttrType.MissileFireRate] = Gauges.Reload,
        [PAttrType.LockRange] = Gauges.LockRange,
        [PAttrType.LockSpeed] = Gauges.LockSpeed,
        [PAttrType.MissileTurnRate] = Gauges.MissileTurn,
        [PAttrType.CannonDamage] = Gauges.CannonDamage,
        [PAttrType.CannonFrequency] = Gauges.FireRate,
        [PAttrType.CannonDuration] = Gauges.Burst,
        [PAttrType.CannonFireRate] = Gauges.Cooling,
        [PAttrType.CannonRange] = Gauges.CannonRange,
    };

    public static List<Claim> All()
    {
        using var tables = new Skirmish();
        I18n.Instance.Init();
        return [.. Numbers(), .. Arms(), .. Deeds(), .. Help()];
    }

    static IEnumerable<Claim> Numbers()
    {
        foreach ((string name, Fit without, Fit with, bool helps) in Changes())
        {
            string[] changed = [.. numbers.Keys.Where(key => Shown(without, key) != Shown(with, key))];
            foreach (string key in changed)
            {
                (float before, float after) = (Shown(without, key), Shown(with, key));
                yield return Compare(name, $"{I18n.Translate($"attribute/{key}")} {before:0.###} → {after:0.###}", numbers[key], without, with,
                    new(Worth(key, helps ? before + MathF.Abs(after - before) : after) / Worth(key, before)));
            }
            if (changed.Length == 0)
                yield return new(name, "", static () => 0f, static () => 0f, Told.More);
        }
    }

    /// <summary>
    /// The changes whose numbers are checked. Other planes and weapons are better at one thing and worse at another; upgrades always help. Parts and chips are
    /// measured at their highest level, and refits on a part of the highest level.
    /// </summary>
    static IEnumerable<(string Name, Fit Without, Fit With, bool Helps)> Changes() =>
    [
        .. Rows(ItemMgr.Instance.tableData).Where(static row => With(row) != Fit.Plain).Select(static row => (row.name, Fit.Plain, With(row), false)),
        .. Enum.GetValues<PlaneUpGradeType>().Where(static part => part != PlaneUpGradeType.None)
            .Select(static part => (I18n.Translate($"part/{part}"), Fit.Plain, Fit.Plain with { Part = part }, true)),
        .. Rows(ChipMgr.Instance.tableData).GroupBy(static row => row.name).Select(static kind => kind.MaxBy(static row => row.level)!)
            .Select(static row => (row.name, Fit.Plain, Fit.Plain with { Chip = row.id }, true)),
        .. Rows(EquipmentMgr.Instance.tableData).Select(static row => (row.name, Refitted: Refitted(row.id)))
            .Select(static row => (row.name, row.Refitted with { Refit = 0 }, row.Refitted, true)),
    ];

    static IEnumerable<TRow> Rows<TRow>(RowMap<TRow> table) where TRow : class, new() => table.mDataMap.Values;

    /// <summary>The plain plane with a plane, missile or cannon from the shop. Other goods change nothing here.</summary>
    static Fit With(Configs.itemData goods) => (GoodsType)goods.type switch
    {
        GoodsType.PLANE_TYPE => Fit.Plain with { Plane = $"{goods.id}" },
        GoodsType.MISSILE_TYPE => Fit.Plain with { Missile = $"{goods.id}" },
        GoodsType.CANNON_TYPE => Fit.Plain with { Cannon = $"{goods.id}" },
        _ => Fit.Plain,
    };

    static Fit Refitted(string refit)
    {
        int id = int.Parse(refit, CultureInfo.InvariantCulture);
        return Fit.Plain with { Refit = id, Part = (PlaneUpGradeType)EquipmentMgr.PartOf(id) };
    }

    static float Shown(Fit fit, string key)
    {
        var sums = new PlayerPlaneAttribute(fit.Plane, pvp: false, fit);
        sums.SetWeapon(WeaponAttrMgr.Instance.GetAttr(fit.Cannon).GetProperty(key) > 0f ? fit.Cannon : fit.Missile);
        return sums.GetAttribute(key, withWeapon: true);
    }

    /// <summary>The measurable effect of a number. Stealth is the share by which enemies must come closer.</summary>
    static float Worth(string key, float value) => key == PAttrType.Interference ? 1f - value : value;

    static Claim Compare(string of, string says, Func<Fit, float> gauge, Fit without, Fit with, Told told) =>
        new(of, says, () => Read(gauge, without), () => Read(gauge, with), told);

    /// <summary>Measures a plane, or returns the result of an earlier measurement.</summary>
    static float Read(Func<Fit, float> gauge, Fit fit) => read.GetOrAdd((gauge, fit), static key => new(() => key.Item1(key.Item2))).Value;
}
