namespace Saltwing.Tables;

partial class Configs
{
    public class BuffData : RowMap<BuffDataData>;

    public class BuffDataData
    {
        public int id;
        /// <summary><see cref="BuffType"/> and name of the icon</summary>
        [Picture("icons", "buff-")] public string type = "";
        [Limits(1, 3)] public int quality;
        /// <summary>percentage; for HpRec and ShieldRec points</summary>
        public int value;
        /// <summary>buffs of the same group are never offered together; 0 = no group</summary>
        public int exclusive;
        public string param = "";
        public float extra;
        /// <summary>price when the player takes all buffs of an offer</summary>
        public int gold;
        [Shown] public string title = "";
        /// <summary>text with {0} for the value</summary>
        [Shown] public string descFormat = "";
        /// <summary>not used by the game</summary>
        public string extraText = "";
    }
}

public class BuffDataMgr : ConfigDataMgr<BuffDataMgr, Configs.BuffData>
{
    public Configs.BuffDataData GetBuffData(int id) => tableData.Get(id);
}
