using System.Globalization;
using System.Text.Json;

namespace Saltwing.Tables;

partial class Configs
{
    public class MultiMissileAttr : RowMap<MultiMisAttr>;
}

/// <summary>A missile for several targets. Its attributes are written as "value|scale|scale against invisible planes".</summary>
public class MultiMisAttr : AttributeRow
{
    readonly Dictionary<string, float> scales = [];
    readonly Dictionary<string, float> antiInvisibleScales = [];

    [Key("id")] public string code = "";
    [Shown] public string name = "";
    public SpecialWeaponType specialType;
    /// <summary>missiles in the magazine, half of them on each side</summary>
    [Positive] public int LoadNum;
    [Positive] public int LockNum;
    /// <summary>waves of missiles in a salvo, followed by the seconds between them</summary>
    public int MultiFirePerTarget;
    public float MultiFireDuration;
    /// <summary>lock speed for the first target, the second, …</summary>
    public float[] MLockSpdList = [];

    public WeaponType weaponType => WeaponType.Missile;
    /// <summary>radius of the explosion, followed by the share of the damage at its edge</summary>
    public float damageRange { get; private set; }
    public float damageMinPro { get; private set; }

    public float GetProperty(string name) => GetValue(name);

    public float GetPropertyScale(string name) => scales.GetValueOrDefault(name, 1);

    public float GetAntiInvisibleScale(string name) => antiInvisibleScales.GetValueOrDefault(name, 1);

    internal override void Add(string name, ref Utf8JsonReader reader)
    {
        string[] parts = reader.GetString()!.Split('|');
        if (name == nameof(damageRange))
        {
            damageRange = Part(parts, 0) ?? 0;
            damageMinPro = Part(parts, 1) ?? 0;
            return;
        }
        if (Part(parts, 0) is { } value)
            values[name] = value;
        if (Part(parts, 1) is { } scale)
            scales[name] = scale;
        if (Part(parts, 2) is { } against)
            antiInvisibleScales[name] = against;
    }

    internal static float? Part(string[] parts, int index) =>
        index < parts.Length && parts[index].Length > 0 ? float.Parse(parts[index], CultureInfo.InvariantCulture) : null;
}

public class MultiMisAttrMgr : ConfigDataMgr<MultiMisAttrMgr, Configs.MultiMissileAttr>
{
    public MultiMisAttr GetAttr(string code) => tableData.Get(code);
}
