using System.Globalization;

namespace Saltwing.Tables;

/// <summary>What is fitted into a plane, summed up. Game and server reckon alike.</summary>
public static class Fittings
{
    /// <summary>A chip that is placed twice counts twice.</summary>
    /// <param name="pvp">against pilots chips have another worth than on missions</param>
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
