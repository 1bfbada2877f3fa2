namespace Saltwing.Tables;

partial class Configs
{
    public class PlayerArgs : RowList<PlayerArgsData>;

    public class PlayerArgsData
    {
        [Limits(1.01)] public float topSpeedFactor;
        /// <summary>share of the speed gained in a dive and lost in a climb</summary>
        [Limits(0, 0.99)] public float speedCtrlValue;
        /// <summary>energy per second</summary>
        public float boostEnergyUse;
        /// <summary>factor from units per second to the displayed speed; 3.6 if a unit is a metre, so that speed, distance and altitude match</summary>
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
