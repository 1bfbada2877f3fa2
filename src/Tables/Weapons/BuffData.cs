namespace Saltwing.Tables;

partial class Configs
{
    public class BuffData : RowMap<BuffDataData>;

    public class BuffDataData
    {
        public int id;
        /// <summary>name of a <see cref="BuffType"/>, and of the icon</summary>
        [Picture("icons", "buff-")] public string type = "";
        [Limits(1, 3)] public int quality;
        /// <summary>percent; points for HpRec and ShieldRec</summary>
        public int value;
        /// <summary>rows of one group never share an offer; 0 = no group</summary>
        public int exclusive;
        public string param = "";
        public float extra;
        /// <summary>price when the player takes all</summary>
        public int gold;
        [Shown] public string title = "";
        /// <summary>{0} is the value</summary>
        [Shown] public string descFormat = "";
        public string extraText = "";
    }
}

public class BuffDataMgr : ConfigDataMgr<BuffDataMgr, Configs.BuffData>
{
    public Configs.BuffDataData GetBuffData(int id) => tableData.Get(id);
}
