/*
 * Combines the sources of a plane's attributes into one value per key. The constructor fixes the
 * plane, its owner and the kind of battle; the Set methods then choose weapon and missiles, which
 * must happen before the lookups that should count them. GetAttribute answers for the plane with
 * its ordinary weapon, GetMultiMisAttr and GetChainMisAttr for the special missiles, mostly
 * through Special. All of them build on Shared and Refit, and keys outside their groups end in
 * Unknown.
 */
using System.Globalization;

namespace Saltwing.Tables;

/// <summary>
/// Computes the attributes of the player's plane and its weapons: base + plane + parts + weapon + chips, then the percentages
/// of the refit items. The groups below define which terms apply to which attribute.
/// </summary>
public class PlayerPlaneAttribute
{
    const int PartCount = 7;

    /// <summary>
    /// Supplies the default player and receives the errors. The managers' Instance properties
    /// instead use the table set that is current at each call.
    /// </summary>
    readonly TableSet set = TableSet.Current;
    readonly IPlayerState player;
    readonly int planeNumber;

    /// <param name="pilot">owner of the plane; null for the player of this game</param>
    public PlayerPlaneAttribute(string planeId, bool pvp, IPlayerState? pilot = null)
    {
        player = pilot ?? set.Player;
        this.planeId = planeId;
        // An id that is not a number leaves 0 here, and the player is then asked about plane 0.
        _ = int.TryParse(planeId, CultureInfo.InvariantCulture, out planeNumber);
        customAttr = PlayerPlaneCustomAttrMgr.Instance.Get(planeId);
        // The kind of battle matters only here, so another kind needs another object. Part levels,
        // in contrast, are asked for again at each lookup.
        chipAttrs = player.ChipTotals(planeNumber, pvp);
        refitPercents = player.RefitPercents(planeNumber);
    }

    public string planeId { get; }
    public PlayerPlaneCustomAttr customAttr { get; }
    public IReadOnlyDictionary<string, float> chipAttrs { get; }
    public IReadOnlyDictionary<string, float> refitPercents { get; }
    public WeaponAttribute? Weapon { get; private set; }
    public MultiMisAttr? multiMisAttr { get; private set; }
    public ChainMisAttr? chainMisAttr { get; private set; }

    /// <summary>
    /// An empty id removes the weapon. The two special missiles are held separately and stay as
    /// they are.
    /// </summary>
    public void SetWeapon(string id) => Weapon = id.Length == 0 ? null : WeaponAttrMgr.Instance.GetAttr(id);

    public void SetMultiMissile(string id) => multiMisAttr = id.Length == 0 ? null : MultiMisAttrMgr.Instance.GetAttr(id);

    public void SetChainMissile(string id) => chainMisAttr = id.Length == 0 ? null : ChainMisAttrMgr.Instance.GetAttr(id);

    /// <summary>
    /// Example: shared 100, custom 20, weapon 30 and a refit of 10 percent give 150 × 1.1 = 165, so
    /// the percentage also raises the weapon's share.
    /// </summary>
    public float GetAttribute(string key, bool withWeapon)
    {
        float weapon = withWeapon ? Weapon?.GetProperty(key) ?? 0 : 0;
        switch (key)
        {
            case PAttrType.Damage:
            case PAttrType.MissileFireRate:
            case PAttrType.LockRange:
            case PAttrType.LockSpeed:
            case PAttrType.MissileTurnRate:
            case PAttrType.MissileSpeed:
            case PAttrType.CannonFrequency:
            case PAttrType.CannonDamage:
            case PAttrType.CannonDuration:
            case PAttrType.CannonFireRate:
            case PAttrType.CannonRange:
            case PAttrType.CannonBulletSize:
            case PAttrType.CannonBulletSpeed:
                return (Shared(key) + customAttr.Get(key) + weapon) * Refit(key);
            case PAttrType.MissileAcc:
            case PAttrType.MissileLimitAngle:
            case PAttrType.MissileSize:
                return (Shared(key) + weapon) * Refit(key);
            // Parts, chips and refits have no effect on the life time.
            case PAttrType.MissileLifeTime:
                return Base(key) + weapon;
            case PAttrType.RotateSpeed:
            case PAttrType.Hp:
            case PAttrType.Speed:
            case PAttrType.SpeedChange:
            case PAttrType.Energy:
            case PAttrType.EnergyRegen:
            case PAttrType.MissileTurnReduce:
            case PAttrType.ManoeuvreScale:
            case PAttrType.CannonDamageReduce:
            case PAttrType.MissileDamageReduce:
            case PAttrType.Interference:
            case PAttrType.LockTimeScale:
            case PAttrType.Shield:
            case PAttrType.ReloadSpeed:
            case PAttrType.Spare2:
                // The weapon is left out here, whatever withWeapon says.
                return (Shared(key) + customAttr.Get(key)) * Refit(key);
            default:
                return Unknown(key);
        }
    }

    /// <summary>
    /// Without a multi-missile, own is 0 and the scale 1. Lock speed has one value per lock and
    /// comes from GetLockDurationList.
    /// </summary>
    public float GetMultiMisAttr(string key) =>
        Special(key, multiMisAttr?.GetProperty(key) ?? 0, multiMisAttr?.GetPropertyScale(key) ?? 1);

    /// <summary>
    /// Lock speed is handled before Special, which has no case for it and would log an error and
    /// return 0.
    /// </summary>
    public float GetChainMisAttr(string key)
    {
        float own = chainMisAttr?.GetProperty(key) ?? 0;
        return key == PAttrType.LockSpeed
            ? (Shared(key) + customAttr.Get(key) + own) * Refit(key)
            : Special(key, own, chainMisAttr?.GetPropertyScale(key) ?? 1);
    }

    /// <summary>Lock speeds of a missile for several targets, one per lock.</summary>
    public List<float> GetLockDurationList()
    {
        // Needs a multi-missile chosen by SetMultiMissile; without one the access below throws.
        const string Key = PAttrType.LockSpeed;
        float common = Shared(Key) + customAttr.Get(Key);
        return [.. multiMisAttr!.MLockSpdList.Select(own => (common + own) * Refit(Key))];
    }

    public float GetAntiInvisibleScale(string key) => multiMisAttr?.GetAntiInvisibleScale(key) ?? 1;

    /// <summary>
    /// The missile's own value is added last, untouched by refit and scale. Example: own 50, plane
    /// 120, refit 10 percent and scale 0.5 give 50 + 120 × 1.1 × 0.5 = 116.
    /// </summary>
    float Special(string key, float own, float scale)
    {
        switch (key)
        {
            case PAttrType.Damage:
            case PAttrType.LockRange:
            case PAttrType.MissileTurnRate:
            case PAttrType.MissileSpeed:
                return own + (Shared(key) + customAttr.Get(key)) * Refit(key) * scale;
            // The missile alone decides its fire rate; bonuses of the plane do not count.
            case PAttrType.MissileFireRate:
                return own;
            case PAttrType.MissileAcc:
            case PAttrType.MissileLimitAngle:
            case PAttrType.MissileSize:
                return own + Shared(key) * Refit(key) * scale;
            case PAttrType.MissileLifeTime:
                return Base(key) + own;
            // Comes from the plane only; own and scale are ignored.
            case PAttrType.ReloadSpeed:
                return (Shared(key) + customAttr.Get(key)) * Refit(key);
            default:
                return Unknown(key);
        }
    }

    /// <summary>Sum of base value, parts and chips.</summary>
    float Shared(string key) => Base(key) + Parts(key) + chipAttrs.GetValueOrDefault(key);

    static float Base(string key) => PlayerPlaneBaseAttributeMgr.Instance.GetBaseAttr(key);

    /// <summary>
    /// Turns percent into a factor: 15 becomes 1.15, and a key without refits gives 1.
    /// </summary>
    float Refit(string key) => 1 + refitPercents.GetValueOrDefault(key) * 0.01f;

    /// <summary>
    /// Each part finds its row by its own level, not by the plane's level, so parts of different
    /// levels add up from different rows.
    /// </summary>
    float Parts(string key)
    {
        float sum = 0f;
        for (int part = 0; part < PartCount; part++)
        {
            int partLevel = player.PartLevel(planeNumber, part);
            // A part at level 0, or at a level without a row, adds nothing.
            if (partLevel == 0 || PlaneUpGradeMgr.Instance.GetById(planeNumber, partLevel) is not { } row)
                continue;
            PlaneUpGradeAttr? attributes = PlaneUpGradeAttrMgr.Instance.GetAttrSet(PlaneUpGradeMgr.GetPartColumn(row, part, ""));
            sum += attributes?.GetValue(key) ?? 0;
        }
        return sum;
    }

    /// <summary>
    /// Logs the key and returns 0 instead of throwing, so the caller continues with that value.
    /// </summary>
    float Unknown(string key)
    {
        set.LogError($"a plane has no attribute {key}");
        return 0;
    }
}
