namespace Saltwing.Game;

/// <summary>What parts and chips add, in numbers that can be read: on the scale of the plane's own values, and shares as
/// percentages.</summary>
static class AttributeText
{
    const float Ten = 10f, Percent = 100f, SmallestPlain = 1.5f;

    public static string Value(string attribute, float value) => Write(attribute, value, Fine);

    public static string Change(string attribute, float value) => Write(attribute, value, static change => (change < 0f ? "−" : "+") + Fine(MathF.Abs(change)));

    /// <summary>Some chips rise by less than a tenth, and whoever pays for that wants to see it.</summary>
    static string Fine(float value) => MathF.Abs(value) < 1f ? value.ToString("0.##", CultureInfo.InvariantCulture) : ValueRows.Number(value);

    static string Write(string attribute, float value, Func<float, string> write)
    {
        if (attribute == PAttrType.CannonDamage)
            return write(value * Ten);
        if (PlayerPlaneBaseAttributeMgr.Instance.GetBaseAttr(attribute) >= SmallestPlain)
            return write(value);
        return I18n.Translate("part/percent", write(value / Whole(attribute) * Percent));
    }

    /// <summary>A pace is told as a share of that of the plane that is flown.</summary>
    static float Whole(string attribute)
    {
        if (attribute is not (PAttrType.MissileFireRate or PAttrType.LockSpeed or PAttrType.CannonFireRate))
            return 1f;
        MSG_QX_PLANE_CFG_DATA_R flown = BasicPlaneProxy.Instance.curEquipedPlaneData;
        var sums = new PlayerPlaneAttribute(flown.nPlaneId.ToString(CultureInfo.InvariantCulture), pvp: false);
        sums.SetWeapon((attribute == PAttrType.CannonFireRate ? flown.nCanId : flown.nMisId).ToString(CultureInfo.InvariantCulture));
        return MathF.Max(0.001f, sums.GetAttribute(attribute, withWeapon: true));
    }
}
