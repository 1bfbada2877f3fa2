using System.Globalization;

namespace Saltwing.Tables;

/// <summary>Adds up the effects of everything fitted to a plane. Game and server use the same code.</summary>
public static class Fittings
{
    /// <summary>Attribute sums of chips. A chip that is fitted twice counts twice.</summary>
    /// <param name="pvp">true for battles between players, in which chips have other values</param>
    public static Dictionary<string, float> ChipTotals(IEnumerable<int> chips, bool pvp)
    {
        var totals = new Dictionary<string, float>();
        foreach (int id in chips)
        {
            if (ChipMgr.Instance.GetById(id) is { } chip)
                ChipAttrMgr.Instance.AddChipAttr(totals, pvp ? chip.pvpAttrId : chip.pveAttrId);
        }
        return totals;
    }

    public static Dictionary<string, float> RefitPercents(IEnumerable<int> refits)
    {
        var totals = new Dictionary<string, float>();
        foreach (int id in refits)
        {
            foreach (var (name, value) in EquipmentAttrMgr.Instance.GetEquipAttr(id.ToString(CultureInfo.InvariantCulture)).Values)
                totals[name] = totals.GetValueOrDefault(name) + value;
        }
        return totals;
    }
}
