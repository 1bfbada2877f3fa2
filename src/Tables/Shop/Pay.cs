/*
 * Keeps the products on sale, with price and diamonds, in a table keyed by id that the manager
 * hands out whole.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class Pay : RowMap<PayData>;

    public class PayData
    {
        [Key("id")] public int productId;
        public int sortOrder;
        public int priceCents;
        public int diamonds;
        public int bonusDiamonds;
        [Key("name"), Shown] public string productName = "";
        public int iconId;
        public int showInRecharge;
    }
}

public class PayDataMgr : ConfigDataMgr<PayDataMgr, Configs.Pay>
{
    /// <summary>
    /// Returns the table's own dictionary, not a copy, so a change to it affects later lookups.
    /// </summary>
    public Dictionary<string, Configs.PayData> GetAll() => tableData.mDataMap;
}
