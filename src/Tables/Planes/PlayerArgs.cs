namespace Saltwing.Tables;

partial class Configs
{
    public class PlayerArgs : RowList<PlayerArgsData>;

    public class PlayerArgsData
    {
        [Limits(1.01)] public float topSpeedFactor;
        /// <summary>share of the speed won in a dive and lost in a climb</summary>
        [Limits(0, 0.99)] public float speedCtrlValue;
        /// <summary>energy a second</summary>
        public float boostEnergyUse;
        /// <summary>from units a second to the speed that players read: 3.6 as long as a unit is a metre, so that speed, way and height fit
        /// together</summary>
        [Positive] public float speedScale;
        public float spare1, spare2;
    }
}

public class PlayerArgsMgr : ConfigDataMgr<PlayerArgsMgr, Configs.PlayerArgs>
{
    public float GetTopSpeedFactor() => tableData.First?.topSpeedFactor ?? 0;

    public float GetSpeedCtrlValue() => tableData.First?.speedCtrlValue ?? 0;

    public float GetBoostEnergyUse() => tableData.First?.boostEnergyUse ?? 0;

    public float GetSpeedScale() => tableData.First?.speedScale ?? 2.88f;
}
