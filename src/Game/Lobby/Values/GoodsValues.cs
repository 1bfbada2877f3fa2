/*
 * Lists the values of an item by its kind, with rows from ValueRows for planes and weapons and
 * plain rows for chips and TZID items. Sentence looks up the kind, calls Of and joins the first
 * rows into one text.
 */
namespace Saltwing.Game;

static class GoodsValues
{
    const int MostInASentence = 4;

    /// <summary>Description of an item, with its most important values below.</summary>
    public static string Sentence(int item)
    {
        if (ItemMgr.Instance.GetById(item) is not { } row)
            return "";
        IEnumerable<string> values = Of((GoodsType)row.type, item).Take(MostInASentence)
            .Select(static value => value.Change.Length == 0 ? $"{value.Title} {value.Text}" : $"{value.Title} {value.Text} ({value.Change})");
        // TrimEnd removes the line break that would remain when Of returns no rows.
        return $"{row.desc}\n{string.Join("  ·  ", values)}".TrimEnd();
    }

    /// <summary>Values of an item, compared with the current loadout. Empty for items without values.</summary>
    public static List<ValueRow> Of(GoodsType kind, int id)
    {
        MSG_QX_PLANE_CFG_DATA_R flown = BasicPlaneProxy.Instance.curEquipedPlaneData;
        // Only planes and weapons are compared with the loadout. Chips and TZID items use Plain
        // rows with an empty Change, and their sign is part of the formatted value.
        return kind switch
        {
            GoodsType.PLANE_TYPE => ValueRows.Plane(id, flown.nPlaneId),
            GoodsType.MISSILE_TYPE => ValueRows.Weapon(flown.nPlaneId, id, flown.nMisId),
            GoodsType.CANNON_TYPE => ValueRows.Weapon(flown.nPlaneId, id, flown.nCanId),
            GoodsType.CHIP_TYPE =>
                [.. ChipValue.Of(id, pvp: false).Values.Select(value =>
                    ValueRow.Plain(Utils.LocalizeWithPrefix(value.type), AttributeText.Change(value.type, value.attr)))],
            GoodsType.TZID_TYPE => [.. EquipmentAttrMgr.Instance.GetEquipAttr(id.ToString(CultureInfo.InvariantCulture)).Values
                .Select(value => ValueRow.Plain(Utils.LocalizeWithPrefix(value.Key), I18n.Translate("part/percent", ValueRows.Difference(value.Value))))],
            _ => [],
        };
    }
}
