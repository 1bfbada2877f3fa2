using System.Globalization;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>What the referee knows of a plane and its arms. It comes from the tables and the account, never from the game that flies it.</summary>
public sealed record PlaneNumbers
{
    const float MostReduced = 0.9f;

    /// <summary>Ordinary missiles that every plane carries; each comes back by itself.</summary>
    const int Rails = 2;

    public float Hp { get; init; }
    public float Shield { get; init; }

    /// <summary>Shares of a hit that go through the plane's coat.</summary>
    public float CannonShare { get; init; } = 1f;
    public float MissileShare { get; init; } = 1f;

    /// <summary>Shares that make the plane hard to lock. The others' machines reckon with them.</summary>
    public float Stealth { get; init; }
    public float LockDelay { get; init; }

    /// <summary>Share by which missiles follow it less than they follow the usual plane. What all planes have would save both pilots of a duel
    /// from every missile.</summary>
    public float Evasion { get; init; }

    public float TopSpeed { get; init; }
    public float CannonDamage { get; init; }
    public float CannonRange { get; init; }

    /// <summary>Rounds a second.</summary>
    public float CannonRate { get; init; }

    /// <summary>What special ammunition makes of a round, as a factor; it fires three at once.</summary>
    public float HotRounds { get; init; } = 1f;

    /// <summary>It carries what hides it.</summary>
    public bool CanHide { get; init; }

    /// <summary>It carries what spots planes that hide.</summary>
    public bool SeesHidden { get; init; }

    /// <summary>Salvos of flares, and uses of a jammer, a second.</summary>
    public float Distractions { get; init; }

    /// <summary>What its flares are like; none for most.</summary>
    public Configs.FlameMisAttrData? Flares { get; init; }

    /// <summary>The drone below its wings; none for most.</summary>
    public DroneNumbers? Drone { get; init; }

    /// <summary>By the id of the weapon.</summary>
    public IReadOnlyDictionary<string, MissileNumbers> Missiles { get; init; } = new Dictionary<string, MissileNumbers>();

    /// <summary>Of a player's plane, with all that he has built into it.</summary>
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
        float hot = 0f, distractions = 0f, reload = MathF.Max(Of(PAttrType.ReloadSpeed), 1f);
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
            TopSpeed = Of(PAttrType.Speed) * PlayerArgsMgr.Instance.GetTopSpeedFactor(),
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

    /// <summary>Of a robot's plane, by its grade.</summary>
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
    /// <summary>Below the wings; each comes back by itself.</summary>
    public const int Carried = 2;

    /// <summary>Drones a second that one can keep up.</summary>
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

    /// <summary>A quick launch carries it beyond its own speed, up to what any missile bears.</summary>
    public float TopSpeed => MathF.Max(Speed, cap);

    readonly float cap = WeaponComArgsMgr.Instance.GetSpeedCap();

    /// <summary>Launches a second that one can keep up.</summary>
    public float Rate { get; init; }

    /// <summary>Harms all within this distance, less and less down to <see cref="LeastDamage"/>; 0 for one target.</summary>
    public float Range { get; init; }
    public float LeastDamage { get; init; }

    /// <summary>How often it may jump on, how far, and what each jump takes off, as a share.</summary>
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

    /// <summary>Special weapons that fly and hit; the others have nothing to judge.</summary>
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
