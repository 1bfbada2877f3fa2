namespace Saltwing.Game;

/// <summary>What chips are worth, in numbers that can be read.</summary>
static class ChipValue
{
    const float Percent = 100f, SmallestPlain = 0.5f;

    public static string Text(string attribute, float value) => Format(attribute, value, ValueRows.Number);

    public static string Change(string attribute, float value) => Format(attribute, value, static change => ValueRows.Difference(change));

    /// <param name="next">the chip that it would become; 0 for none</param>
    public static void Add(Dictionary<string, ChipAttrListData> sum, int chip, bool pvp, int next = 0)
    {
        if (ChipMgr.GetInst().GetById(chip) is { } row)
            ChipAttrMgr.GetInst().AddChipAttrWithDelta(sum, Set(row, pvp), next == 0 || next == chip ? 0 : Set(ChipMgr.GetInst().GetById(next)!, pvp));
    }

    public static Dictionary<string, ChipAttrListData> Of(int chip, bool pvp, int next = 0)
    {
        var sum = new Dictionary<string, ChipAttrListData>();
        Add(sum, chip, pvp, next);
        return sum;
    }

    static int Set(Configs.ChipData chip, bool pvp) => pvp ? chip.pvpAttrId : chip.pveAttrId;

    /// <summary>Small shares and paces read better as percentages: of a pace, what it adds to that of the plane that is flown.</summary>
    static string Format(string attribute, float value, Func<float, string> write)
    {
        if (PlayerPlaneBaseAttributeMgr.GetInst().GetBaseAttr(attribute) >= SmallestPlain)
            return write(value);
        float whole = 1f;
        if (attribute is PAttrType.MissileFireRate or PAttrType.LockSpeed or PAttrType.CannonFireRate)
        {
            MSG_QX_PLANE_CFG_DATA_R flown = BasicPlaneProxy.Instance.curEquipedPlaneData;
            var sums = new PlayerPlaneAttribute(flown.nPlaneId.ToString(CultureInfo.InvariantCulture), pvp: false);
            sums.SetWeapon((attribute == PAttrType.CannonFireRate ? flown.nCanId : flown.nMisId).ToString(CultureInfo.InvariantCulture));
            whole = MathF.Max(0.001f, sums.GetAttribute(attribute, true));
        }
        return I18n.Translate("part/percent", write(value / whole * Percent));
    }
}
