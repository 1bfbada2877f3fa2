namespace Saltwing.Game;

/// <summary>Formats values of parts and chips on the same scale as the plane's own values, and factors as percentages.</summary>
static class AttributeText
{
    const float Ten = 10f, Percent = 100f, SmallestPlain = 1.5f;

    public static string Value(string attribute, float value) => Write(attribute, value, Fine);

    public static string Change(string attribute, float value) => Write(attribute, value, static change => (change < 0f ? "−" : "+") + Fine(MathF.Abs(change)));

    /// <summary>Formats small numbers with two decimals, because some chip upgrades add less than a tenth.</summary>
    static string Fine(float value) => MathF.Abs(value) < 1f ? value.ToString("0.##", CultureInfo.InvariantCulture) : ValueRows.Number(value);

    static string Write(string attribute, float value, Func<float, string> write)
    {
        if (attribute == PAttrType.CannonDamage)
            return write(value * Ten);
        if (PlayerPlaneBaseAttributeMgr.Instance.GetBaseAttr(attribute) >= SmallestPlain)
            return write(value);
        return I18n.Translate("part/percent", write(value / Whole(attribute) * Percent));
    }

    /// <summary>The value that counts as 100 %. For rates this is the rate of the current plane.</summary>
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
