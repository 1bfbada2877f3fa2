namespace Saltwing.Tables;

partial class Configs
{
    public class planeXpScore : RowMap<planeXpScoreData>;

    public class planeXpScoreData
    {
        /// <summary>grade of the player's performance in a battle</summary>
        public int id;
        [Shown] public string scoreText = "";
        /// <summary>item ids, separated by bars</summary>
        [RowOf(typeof(item))] public string itemIds = "";
        public int spare1, spare2, spare3, spare4, spare5;
    }
}

public class planeXpScoreMgr : ConfigDataMgr<planeXpScoreMgr, Configs.planeXpScore>
{
    public Configs.planeXpScoreData? GetById(int grade) => tableData.Find(grade);
}
