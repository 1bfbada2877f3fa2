using System.Text.Json;

namespace Saltwing.Tables;

partial class Configs
{
    public class ChainMissileAttr : RowMap<ChainMisAttr>;
}

/// <summary>A missile that continues to another target after a hit. Its attributes are written as "value|scale".</summary>
public class ChainMisAttr : AttributeRow
{
    readonly Dictionary<string, float> scales = [];

    [Key("id")] public string code = "";
    [Shown] public string name = "";
    public SpecialWeaponType specialType;
    /// <summary>further targets after the first hit</summary>
    [Positive] public int chainNum;
    public float chainLimitAngle;
    public float chainRange;
    /// <summary>share of the damage lost with each further target</summary>
    public float chainDamageReduce;
    /// <summary>share of the speed gained with each further target</summary>
    public float chainSpeedAdd;

    public float GetProperty(string name) => GetValue(name);

    public float GetPropertyScale(string name) => scales.GetValueOrDefault(name, 1);

    internal override void Add(string name, ref Utf8JsonReader reader)
    {
        string[] parts = reader.GetString()!.Split('|');
        if (MultiMisAttr.Part(parts, 0) is { } value)
            values[name] = value;
        if (MultiMisAttr.Part(parts, 1) is { } scale)
            scales[name] = scale;
    }
}

public class ChainMisAttrMgr : ConfigDataMgr<ChainMisAttrMgr, Configs.ChainMissileAttr>
{
    public ChainMisAttr GetAttr(string code) => tableData.Get(code);
}
