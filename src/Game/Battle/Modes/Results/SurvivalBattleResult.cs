namespace Saltwing.Game;

/// <summary>How a survival run ended.</summary>
public sealed record SurvivalBattleResult
{
    public int iLevel { get; init; }

    /// <summary>Waves that were reached.</summary>
    public int iWave { get; init; }

    public bool isWin { get; init; }

    /// <summary>Seconds.</summary>
    public int iPassTime { get; init; }

    /// <summary>Gold, without what a record adds.</summary>
    public int iRwd { get; init; }

    public bool isNewRecord { get; init; }

    public int Gold => isNewRecord ? (int)(iRwd * GoldComsumeMgr.Instance.GetRecordRewardFactor()) : iRwd;
}
