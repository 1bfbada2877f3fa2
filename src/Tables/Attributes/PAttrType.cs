/*
 * Defines the keys under which attribute values are stored and requested, and matches names in
 * JSON to them. Reflection collects the public constants into All, which Find then searches, so a
 * new constant takes part without further registration. All itself is left out because it is a
 * static field and not a literal.
 */
using System.Reflection;
using System.Text.Json;

namespace Saltwing.Tables;

/// <summary>Names of the attributes, as in the tables. Some screens refer to them by position, so their order must not change.</summary>
public static class PAttrType
{
    /// <summary>
    /// Takes index 0 in All, so that RotateSpeed is at position 1 and Hp at 2. Removing it would
    /// shift them all.
    /// </summary>
    public const string Spare1 = "Spare1";
    public const string RotateSpeed = "Agility";
    public const string Hp = "Armor";
    public const string Damage = "MDmg";
    public const string MissileFireRate = "MReloadSpd";
    public const string LockRange = "MLockRng";
    public const string LockSpeed = "MLockSpd";
    public const string MissileTurnRate = "MTraceAbility";
    public const string MissileSpeed = "MSpd";
    public const string MissileAcc = "MAcc";
    public const string MissileLimitAngle = "MTraceAngMax";
    public const string MissileSize = "MPrecision";
    public const string MissileLifeTime = "MLifeTime";
    public const string CannonDamage = "CDmg";
    public const string CannonDuration = "CHotThreshold";
    public const string CannonFireRate = "CColdSpd";
    public const string CannonRange = "CFireRng";
    public const string CannonBulletSize = "CPrecision";
    public const string CannonBulletSpeed = "CSpd";
    public const string CannonFrequency = "CFreq";
    public const string Speed = "Speed";
    public const string SpeedChange = "Acc";
    public const string Energy = "Energy";
    public const string EnergyRegen = "EnergyRec";
    public const string MissileTurnReduce = "eMTraceAbilityRdc";
    public const string ManoeuvreScale = "DodgeMotionSpd";
    public const string CannonDamageReduce = "CDmgRdc";
    public const string MissileDamageReduce = "MDmgRdc";
    public const string Interference = "eMLockRngRdc";
    public const string LockTimeScale = "eMLockSpdRdc";
    public const string Shield = "Shield";
    public const string ReloadSpeed = "SReloadSpd";
    public const string Spare2 = "Spare2";

    /// <summary>All names in order. The positions used by the screens start at 1.</summary>
    public static readonly string[] All =
        [.. typeof(PAttrType).GetFields().Where(field => field.IsLiteral).Select(field => (string)field.GetRawConstantValue()!)];

    /// <summary>
    /// The reader must stand on a property name or a string; it is not advanced.
    /// </summary>
    internal static string Find(ref Utf8JsonReader reader)
    {
        // Compares the raw UTF-8 text, so a known name returns the existing constant without
        // allocating a new string.
        foreach (string key in All)
        {
            if (reader.ValueTextEquals(key))
                return key;
        }
        // An unknown name is not an error: it is returned as a new string.
        return reader.GetString()!;
    }
}
