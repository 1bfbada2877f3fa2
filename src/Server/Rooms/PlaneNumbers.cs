using System.Globalization;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>
/// Values of a plane and its weapons, with which the server judges hits. They come from the tables and the account, never from the game that flies the plane.
/// </summary>
public sealed record PlaneNumbers
{
    const float MostReduced = 0.9f;

    /// <summary>Number of standard missiles on every plane. Each is reloaded separately.</summary>
    const int Rails = 2;

    public float Hp { get; init; }
    public float Shield { get; init; }

    /// <summary>Shares of cannon and missile damage that get through the plane's armour.</summary>
    public float CannonShare { get; init; } = 1f;
    public float MissileShare { get; init; } = 1f;

    /// <summary>Shares that make the plane harder to lock. The other players' games apply them.</summary>
    public float Stealth { get; init; }
    public float LockDelay { get; init; }

    /// <summary>
    /// Share by which missiles turn less when they chase this plane. The value that all planes have is left out, or both pilots of a duel would escape every
    /// missile.
    /// </summary>
    public float Evasion { get; init; }

    /// <summary>Speed of a boost in level flight. Drop tanks count as dropped, which makes the plane faster.</summary>
    public float TopSpeed { get; init; }
    public float CannonDamage { get; init; }
    public float CannonRange { get; init; }

    /// <summary>Rounds a second.</summary>
    public float CannonRate { get; init; }

    /// <summary>Damage factor for the rounds of the two gun pods, which fire together with the cannon.</summary>
    public float HotRounds { get; init; } = 1f;

    /// <summary>Whether the plane has a cloak.</summary>
    public bool CanHide { get; init; }

    /// <summary>Whether the plane can detect cloaked planes.</summary>
    public bool SeesHidden { get; init; }

    /// <summary>Number of flare salvos and jammer uses that are possible per second.</summary>
    public float Distractions { get; init; }

    /// <summary>The plane's flares; null when it has none.</summary>
    public Configs.FlameMisAttrData? Flares { get; init; }

    /// <summary>The plane's drones; null when it has none.</summary>
    public DroneNumbers? Drone { get; init; }

    /// <summary>The plane's missiles by weapon id.</summary>
    public IReadOnlyDictionary<string, MissileNumbers> Missiles { get; init; } = new Dictionary<string, MissileNumbers>();

    /// <summary>Calculates the values of a player's plane, with everything that is built into it.</summary>
    public static PlaneNumbers Of(IPlayerState pilot, string plane, string missile, string cannon, params ReadOnlySpan<int> specials)
    {
        var sums = new PlayerPlaneAttribute(plane, pvp: true, pilot);
        float Of(string key) => sums.GetAttribute(key, withWeapon: true);
        float Left(string reduced) => 1f - Math.Clamp(Of(reduced), 0f, MostReduced);
        var missiles = new Dictionary<string, MissileNumbers>();
        sums.SetWeapon(missile);
        int rails = Rails;
        foreach (int special in specials)
            rails += AddMisEquipmentMgr.Instance.GetById(special.ToString(CultureInfo.InvariantCulture))?.count ?? 0;
        missiles[missile] = MissileNumbers.Of(Of, rails);
        foreach (int special in specials)
            MissileNumbers.AddSpecial(missiles, sums, special);
        sums.SetWeapon(cannon);
        float hot = 0f, distractions = 0f, withoutTanks = 0f, reload = MathF.Max(Of(PAttrType.ReloadSpeed), 1f);
        bool sees = false, hides = false;
        DroneNumbers? drone = null;
        Configs.FlameMisAttrData? flares = null;
        foreach (int special in specials)
        {
            string id = special.ToString(CultureInfo.InvariantCulture);
            hot = SpecialCanAttrMgr.Instance.GetById(id)?.damageFactor ?? hot;
            string? kind = SpecialWeaponMgr.Instance.GetById(special)?.weaponType;
            sees |= kind == nameof(SpecialWeaponType.AntiInvisibleEquipment);
            hides |= kind is nameof(SpecialWeaponType.UpSpeedInvisible) or nameof(SpecialWeaponType.Hover);
            drone = DroneNumbers.Of(id, reload) ?? drone;
            flares = FlameMisDataMgr.Instance.GetById(id) ?? flares;
            withoutTanks += OilEquipmentMgr.Instance.GetById(id)?.speedBonus ?? 0f;
            distractions += reload / (FlameMisDataMgr.Instance.GetById(id)?.cooldown ?? MisJamingAttrMgr.Instance.GetById(id)?.cooldown ?? float.PositiveInfinity);
        }
        return new PlaneNumbers
        {
            Hp = Of(PAttrType.Hp),
            Shield = Of(PAttrType.Shield),
            CannonShare = Left(PAttrType.CannonDamageReduce),
            MissileShare = Left(PAttrType.MissileDamageReduce),
            Stealth = Of(PAttrType.Interference),
            LockDelay = Of(PAttrType.LockTimeScale),
            Evasion = Of(PAttrType.MissileTurnReduce) - PlayerPlaneBaseAttributeMgr.Instance.GetBaseAttr(PAttrType.MissileTurnReduce),
            TopSpeed = Of(PAttrType.Speed) * PlayerArgsMgr.Instance.GetTopSpeedFactor() + withoutTanks,
            CannonDamage = Of(PAttrType.CannonDamage),
            CannonRange = Of(PAttrType.CannonRange),
            CannonRate = Of(PAttrType.CannonFrequency) * (hot > 0f ? 3f : 1f),
            CanHide = hides,
            SeesHidden = sees,
            Drone = drone,
            Distractions = distractions,
            Flares = flares,
            HotRounds = hot > 0f ? hot : 1f,
            Missiles = missiles,
        };
    }

    /// <summary>Reads the values of a robot's plane from the row of its grade.</summary>
    public static PlaneNumbers Of(Configs.AiPlaneAttrData row) => new()
    {
        Hp = row.hp,
        TopSpeed = row.speed * 2f,
        CannonDamage = row.cannonDamage,
        CannonRange = row.cannonRange,
        CannonRate = row.cannonRate,
        Missiles = new Dictionary<string, MissileNumbers>
        {
            [row.missileId] = new()
            {
                Damage = row.missileDamage, Speed = row.missileSpeed, Acceleration = row.missileAcc, Turn = row.missileTurnSpeed,
                Limit = row.missileLimitAngle, Life = 8f, Rate = row.missileRate * 4f,
            },
        },
    };
}

public sealed record DroneNumbers(string Id, float Hp, float Speed, float LoadTime, float SeekTime, float TrackTime, float Range, float Damage, int Slows,
    int SlowPercent, float SlowSeconds)
{
    /// <summary>Number of drones that a plane carries. Each is reloaded separately.</summary>
    public const int Carried = 2;

    /// <summary>Number of drones that can be launched per second in the long run.</summary>
    public float Rate { get; init; }

    internal static DroneNumbers? Of(string id, float reloadSpeed)
    {
        if (SpecialUAVMgr.Instance.GetById(id) is not { } row)
            return null;
        bool slows = BuffDataMgr.Instance.tableData.Find(row.buffId) is { type: nameof(BuffType.SpeedReducePer) };
        Configs.BuffDataData? buff = slows ? BuffDataMgr.Instance.GetBuffData(row.buffId) : null;
        return new(id, row.unitHp, row.flySpeed, row.loadTime, row.seekTime, row.trackTime, row.blastRadius, row.blastDamage, row.buffId, buff?.value ?? 0,
            float.TryParse(buff?.param, CultureInfo.InvariantCulture, out float seconds) ? seconds : 3f)
        {
            Rate = Carried * MathF.Max(reloadSpeed, 1f) / row.reload,
        };
    }
}

public sealed record MissileNumbers
{
    public float Damage { get; init; }
    public float Speed { get; init; }
    public float Acceleration { get; init; }
    public float Turn { get; init; }
    public float Limit { get; init; }
    public float Life { get; init; }

    /// <summary>Highest speed that the missile can reach. A fast launch carries it beyond its own speed, up to a limit for all missiles.</summary>
    public float TopSpeed => MathF.Max(Speed, cap);

    readonly float cap = WeaponComArgsMgr.Instance.GetSpeedCap();

    /// <summary>Number of missiles that can be launched per second in the long run.</summary>
    public float Rate { get; init; }

    /// <summary>Radius of the explosion. The damage falls off to <see cref="LeastDamage"/> at its edge. 0 when only the target is hit.</summary>
    public float Range { get; init; }
    public float LeastDamage { get; init; }

    /// <summary>
    /// How often a chain missile can jump to another target. <see cref="JumpRange"/> is the longest jump, <see cref="JumpLoss"/> the share of damage lost with
    /// each.
    /// </summary>
    public int Jumps { get; init; }
    public float JumpRange { get; init; }
    public float JumpLoss { get; init; }

    internal static MissileNumbers Of(Func<string, float> of, float missilesAtOnce) => new()
    {
        Damage = of(PAttrType.Damage),
        Speed = of(PAttrType.MissileSpeed),
        Acceleration = of(PAttrType.MissileAcc),
        Turn = of(PAttrType.MissileTurnRate),
        Limit = of(PAttrType.MissileLimitAngle),
        Life = of(PAttrType.MissileLifeTime),
        Rate = of(PAttrType.MissileFireRate) * missilesAtOnce,
    };

    /// <summary>Adds a special weapon if it fires missiles or rockets. The server judges no hits for the others.</summary>
    internal static void AddSpecial(Dictionary<string, MissileNumbers> all, PlayerPlaneAttribute sums, int special)
    {
        string id = special.ToString(CultureInfo.InvariantCulture);
        switch (SpecialWeaponMgr.Instance.GetById(special)?.weaponType)
        {
            case nameof(SpecialWeaponType.MulLockMis) or nameof(SpecialWeaponType.MulFireMis) or nameof(SpecialWeaponType.RangeDmgMis)
                or nameof(SpecialWeaponType.AntiInvisibleMis):
                sums.SetMultiMissile(id);
                MultiMisAttr row = sums.multiMisAttr!;
                float damage = sums.GetMultiMisAttr(PAttrType.Damage);
                all[id] = Of(sums.GetMultiMisAttr, MathF.Max(row.LoadNum, 1)) with { Range = row.damageRange, LeastDamage = row.damageMinPro * damage };
                break;
            case nameof(SpecialWeaponType.ChainMis):
                sums.SetChainMissile(id);
                ChainMisAttr chain = sums.chainMisAttr!;
                all[id] = Of(sums.GetChainMisAttr, 1f) with { Jumps = chain.chainNum, JumpRange = chain.chainRange, JumpLoss = chain.chainDamageReduce };
                break;
            case nameof(SpecialWeaponType.RocketShell) when RocketShellMgr.Instance.GetById(id) is { } rocket:
                float[] parts = [.. rocket.damage.Split('|').Select(part => float.Parse(part, CultureInfo.InvariantCulture))];
                all[id] = new()
                {
                    Damage = parts[0] + (parts.Length > 1 ? parts[1] : 1f) * sums.GetAttribute(PAttrType.Damage, withWeapon: false),
                    Speed = rocket.speed, Life = rocket.flyTime, Rate = rocket.shellsOnce * MathF.Max(rocket.fireNum, 1) / rocket.reload,
                };
                break;
        }
    }
}
