namespace Saltwing.Game;

/// <summary>Result of a survival run.</summary>
public sealed record SurvivalBattleResult
{
    public int iLevel { get; init; }

    /// <summary>Number of waves that were won.</summary>
    public int iWave { get; init; }

    public bool isWin { get; init; }

    /// <summary>Duration in seconds.</summary>
    public int iPassTime { get; init; }

    /// <summary>Gold without the bonus for a record.</summary>
    public int iRwd { get; init; }

    public bool isNewRecord { get; init; }

    public int Gold => isNewRecord ? (int)(iRwd * GoldComsumeMgr.Instance.GetRecordRewardFactor()) : iRwd;
}
