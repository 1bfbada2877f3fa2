/*
 * Turns the summed attributes of a plane and its weapons into the records that the battle works
 * with. Each builder gets fresh sums from SumsOf, selects its weapon on them if it has one to
 * select, and only then reads values by key. Fly fills the fields that ordinary, multiple and
 * chain missiles have in common. Rates become durations through Seconds and Reload, and Positive
 * guards the divisors. Nothing is kept between calls, so the weapon set for one record does not
 * affect the next.
 */
using System.Globalization;

namespace Saltwing.Battle;

/// <summary>Builds the records of the player's plane and its weapons from tables, parts, chips and refits.</summary>
public static class AttributePack
{
    const float RotateFactor = 1.2f, SlowestShare = 0.5f;

    public static (PlaneAttribute Plane, MisAttribute Missile, CannAttribute Cannon) PackAll(string planeId, string missileId, string cannonId) =>
        (Plane(planeId), Missile(planeId, missileId), Cannon(planeId, cannonId));

    public static PlaneAttribute Plane(string planeId)
    {
        PlayerPlaneAttribute sums = SumsOf(planeId);
        // The local function fixes the flag for all the reads below, so that no single attribute
        // is summed on a different basis from the others.
        float Of(string key) => sums.GetAttribute(key, withWeapon: true);
        // Read once and used for both the maximum and the current value, so a new plane starts
        // with full hit points and energy.
        float hp = Of(PAttrType.Hp), energy = Of(PAttrType.Energy);
        var plane = new PlaneAttribute
        {
            RotateSpeed = Of(PAttrType.RotateSpeed) * RotateFactor,
            Acceleration = Positive(Of(PAttrType.SpeedChange), PAttrType.SpeedChange),
            MaxHp = hp,
            Hp = hp,
            MaxShield = Of(PAttrType.Shield),
            EnergyRecover = Of(PAttrType.EnergyRegen),
            MissileDmgReduce = Of(PAttrType.MissileDamageReduce),
            CannonDmgReduce = Of(PAttrType.CannonDamageReduce),
            SATimeScale = Positive(Of(PAttrType.ManoeuvreScale), PAttrType.ManoeuvreScale, PlaneAttribute.UsualPace),
            SpecialCdScale = Positive(Of(PAttrType.ReloadSpeed), PAttrType.ReloadSpeed),
            MaxEnergy = energy,
            Energy = energy,
            MissileTurnReduce = Of(PAttrType.MissileTurnReduce),
            InterferLockRange = Of(PAttrType.Interference),
            InterferLockSpeed = Of(PAttrType.LockTimeScale),
        };
        // Comes after the initializer because four speed fields follow from this one attribute.
        SetSpeeds(plane, Of(PAttrType.Speed));
        return plane;
    }

    /// <summary>Sets the cruising speed, and the speeds of boost and slow flight that follow from it.</summary>
    public static void SetSpeeds(UnitAttribute unit, float cruise)
    {
        // Also resets the current speed, so a call for a unit in flight puts it back to cruising
        // speed at once. A cruise of 400 gives a minimum of 200.
        unit.NormalSpeed = unit.CurSpeed = cruise;
        unit.MaxSpeed = cruise * PlayerArgsMgr.Instance.GetTopSpeedFactor();
        unit.MinSpeed = cruise * SlowestShare;
    }

    public static MisAttribute Missile(string planeId, string missileId)
    {
        PlayerPlaneAttribute sums = SumsOf(planeId);
        // Must precede the reads below, which are meant to include this missile's values.
        sums.SetWeapon(missileId);
        var missile = new MisAttribute { id = missileId };
        Fly(missile, key => sums.GetAttribute(key, withWeapon: true));
        // The tables hold rates and the record holds seconds: a lock speed of 0.5 becomes a lock
        // time of 2 seconds.
        missile.lockDuration = Seconds(sums.GetAttribute(PAttrType.LockSpeed, withWeapon: true), PAttrType.LockSpeed);
        missile.cd = Seconds(sums.GetAttribute(PAttrType.MissileFireRate, withWeapon: true), PAttrType.MissileFireRate);
        return missile;
    }

    public static CannAttribute Cannon(string planeId, string cannonId)
    {
        PlayerPlaneAttribute sums = SumsOf(planeId);
        sums.SetWeapon(cannonId);
        float Of(string key) => sums.GetAttribute(key, withWeapon: true);
        return new CannAttribute
        {
            id = cannonId,
            baseDamage = Of(PAttrType.CannonDamage),
            bulletSize = Of(PAttrType.CannonBulletSize),
            durarion = Positive(Of(PAttrType.CannonDuration), PAttrType.CannonDuration),
            fireRange = Of(PAttrType.CannonRange),
            speed = Positive(Of(PAttrType.CannonBulletSpeed), PAttrType.CannonBulletSpeed),
            cd = Seconds(Of(PAttrType.CannonFireRate), PAttrType.CannonFireRate),
            frequency = Seconds(Of(PAttrType.CannonFrequency), PAttrType.CannonFrequency),
        };
    }

    public static MultiMisAttribute MultiMissile(string planeId, string missileId)
    {
        PlayerPlaneAttribute sums = SumsOf(planeId);
        sums.SetMultiMissile(missileId);
        // The id must have a row in the table. The exclamation mark only silences the compiler,
        // and the reads from the row below would throw on null.
        MultiMisAttr row = sums.multiMisAttr!;
        var missile = new MultiMisAttribute { id = missileId };
        Fly(missile, sums.GetMultiMisAttr);
        // Keeps only the part of the scale above 1: a scale of 1.3 is stored as 0.3, and a scale
        // of 1 or less as 0, so it can never become a penalty.
        missile.antiInvisibleRotAnglePerSecPer = MathF.Max(sums.GetAntiInvisibleScale(PAttrType.MissileTurnRate) - 1f, 0f);
        missile.antiInvisibleLimitAnglePer = MathF.Max(sums.GetAntiInvisibleScale(PAttrType.MissileLimitAngle) - 1f, 0f);
        // One lock time for each entry of the list, in the same order, where the other missiles
        // have a single lock time.
        missile.lockDurationList.AddRange(sums.GetLockDurationList().Select(static speed => Seconds(speed, PAttrType.LockSpeed)));
        missile.cd = Reload(sums.GetMultiMisAttr);
        missile.loadNum = row.LoadNum;
        missile.lockNum = row.LockNum;
        missile.MultiFirePerTarget = row.MultiFirePerTarget;
        missile.MultiFireDuration = row.MultiFireDuration;
        missile.damageRange = row.damageRange;
        // Needs baseDamage, so it has to stay after Fly. A share of 0.2 with a base damage of 500
        // gives a minimum of 100.
        missile.damageMin = row.damageMinPro * missile.baseDamage;
        (missile.targetType, missile.damageType) = row.specialType switch
        {
            SpecialWeaponType.RangeDmgMis => (MisTgtType.air, MisDamageType.Range),
            SpecialWeaponType.AntiInvisibleMis => (MisTgtType.invisible, MisDamageType.AntiInvisible),
            _ => (MisTgtType.air, MisDamageType.Normal),
        };
        return missile;
    }

    public static ChainiMisAttribute ChainMissile(string planeId, string missileId)
    {
        PlayerPlaneAttribute sums = SumsOf(planeId);
        sums.SetChainMissile(missileId);
        ChainMisAttr row = sums.chainMisAttr!;
        var missile = new ChainiMisAttribute { id = missileId, damageType = MisDamageType.Chain };
        Fly(missile, sums.GetChainMisAttr);
        missile.lockDuration = Seconds(sums.GetChainMisAttr(PAttrType.LockSpeed), PAttrType.LockSpeed);
        // Unlike the ordinary missile's reload time, this one is also shortened by the reload
        // speed attribute.
        missile.cd = Reload(sums.GetChainMisAttr);
        missile.chainNum = row.chainNum;
        missile.chainLimitAngle = row.chainLimitAngle;
        missile.chainRange = row.chainRange;
        missile.chainDamageReduce = row.chainDamageReduce;
        missile.chainSpeedAdd = row.chainSpeedAdd;
        return missile;
    }

    public static RocketShellAttribute? RocketShell(string planeId, string rocketId)
    {
        // An unknown rocket is logged and gives null, so callers must be ready for a plane without
        // this weapon.
        if (RocketShellMgr.Instance.GetById(rocketId) is not { } row)
        {
            Log.Error($"there is no rocket {rocketId}");
            return null;
        }
        PlayerPlaneAttribute sums = SumsOf(planeId);
        // The text is a fixed damage, optionally followed by a share of the plane's damage. With a
        // plane damage of 1000, "300|0.5" gives 300 + 500 = 800, while "300" alone takes the whole
        // share and gives 1300.
        string[] damage = row.damage.Split('|');
        // The invariant culture makes the point the decimal sign on every system. Text that is not
        // a number throws here.
        float own = float.Parse(damage[0], CultureInfo.InvariantCulture);
        float share = damage.Length > 1 ? float.Parse(damage[1], CultureInfo.InvariantCulture) : 1f;
        return new RocketShellAttribute
        {
            id = rocketId,
            baseDamage = own + share * sums.GetAttribute(PAttrType.Damage, withWeapon: false),
            speed = row.speed,
            bulletSize = row.bulletSize,
            flyTime = row.flyTime,
            shellsOnce = row.shellsOnce,
            fireNum = row.fireNum,
            fireGap = row.fireGap,
            reloadTime = row.reload / Positive(sums.GetMultiMisAttr(PAttrType.ReloadSpeed), PAttrType.ReloadSpeed),
        };
    }

    static PlayerPlaneAttribute SumsOf(string planeId) => new(planeId, BattleRules.Now.AmongPeople);

    /// <summary>
    /// Takes the reader as a delegate because each kind of missile is read through a different
    /// getter of the sums.
    /// </summary>
    static void Fly(MisAttribute missile, Func<string, float> of)
    {
        missile.baseDamage = of(PAttrType.Damage);
        missile.rotAnglePerSec = of(PAttrType.MissileTurnRate);
        missile.lockRange = of(PAttrType.LockRange);
        missile.speed = of(PAttrType.MissileSpeed);
        missile.acc = of(PAttrType.MissileAcc);
        missile.misSize = of(PAttrType.MissileSize);
        missile.survivalTime = of(PAttrType.MissileLifeTime);
        missile.limitAngle = of(PAttrType.MissileLimitAngle);
    }

    /// <summary>
    /// A fire rate of 0.1 means 10 seconds, and a reload speed of 2 cuts them to 5. Each divisor is
    /// checked separately, so the error names the attribute at fault.
    /// </summary>
    static float Reload(Func<string, float> of) =>
        Seconds(of(PAttrType.MissileFireRate), PAttrType.MissileFireRate) / Positive(of(PAttrType.ReloadSpeed), PAttrType.ReloadSpeed);

    /// <summary>
    /// A rate of 0 is logged and taken as 1, which gives one second instead of an infinite wait.
    /// </summary>
    static float Seconds(float rate, string key) => 1f / Positive(rate, key);

    /// <summary>Returns a value that is used as a divisor. If it is not positive, logs an error and returns a substitute, so that the plane can still
    /// fly.</summary>
    static float Positive(float value, string key, float instead = 1f)
    {
        // The comparison is also false for NaN, so that is replaced as well.
        if (value > 0f)
            return value;
        Log.Error($"attribute {key} is {value}, {instead} is taken instead");
        return instead;
    }
}
