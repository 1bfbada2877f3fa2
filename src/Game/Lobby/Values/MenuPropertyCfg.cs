namespace Saltwing.Game;

/// <summary>Values of planes and weapons for display: a readable number, and how full its bar is.</summary>
public static class MenuPropertyCfg
{
    const float Ten = 10f, Hundred = 100f, Fixed = 0.6f;

    public readonly record struct MenuPro(float v, float p);

    /// <summary>Value of a plane, including everything that is fitted to it.</summary>
    public static MenuPro GetPro(string planeId, string key)
    {
        float value = new PlayerPlaneAttribute(planeId, pvp: false).GetAttribute(key, withWeapon: true);
        float normal = PlayerPlaneBaseAttributeMgr.Instance.GetBaseAttr(key);
        float share = normal > 0f ? value / (2f * normal) : 1f;
        return key switch
        {
            PAttrType.Hp => new(value, normal > 0f ? value / (4f * normal) : 1f),
            PAttrType.LockSpeed or PAttrType.CannonFireRate or PAttrType.CannonDamage or PAttrType.MissileFireRate or PAttrType.ManoeuvreScale =>
                new(value * Ten, share),
            PAttrType.MissileTurnReduce or PAttrType.CannonDamageReduce or PAttrType.MissileDamageReduce or PAttrType.Interference
                or PAttrType.LockTimeScale => new(value, Fixed),
            _ => new(value, share),
        };
    }

    /// <summary>Value of a missile or cannon, relative to the best one of all.</summary>
    public static MenuPro GetCannonPro(string weaponId, string key)
    {
        float value = WeaponAttrMgr.Instance.GetAttr(weaponId).GetProperty(key), most = WeaponAttrMgr.Instance.GetMaxValue(key);
        float share = most > 0f ? value / most : 1f;
        return key switch
        {
            PAttrType.LockSpeed or PAttrType.CannonFireRate or PAttrType.CannonDamage => new(value * Ten, share),
            PAttrType.MissileFireRate => new(value * Hundred, share),
            _ => new(value, share),
        };
    }
}
