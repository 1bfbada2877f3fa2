namespace Saltwing.Game;

/// <summary>The daily sign-in.</summary>
public sealed class BasicSignDataProxy : ServerState<BasicSignDataProxy>
{
    List<MSG_QX_GAME_DB_DATA_QIANDAO_R._QD> signDays = [];
    MSG_QX_GAME_DATA_QIANDAO_R? signState;

    public int nVersion { get; private set; }

    /// <summary>Number of signed days. Each has a bit in the server's flags.</summary>
    public int SignedDays => BitOperations.PopCount((uint)(signState?.nQDFlag ?? 0));

    /// <summary>The rewards, first day first.</summary>
    public List<MSG_QX_GAME_DB_DATA_QIANDAO_R._QD> GetSignDays() => signDays;

    /// <summary>Null before the server has sent it. Not used by the game.</summary>
    public MSG_QX_GAME_DATA_QIANDAO_R? GetSignState() => signState;

    internal void SetSignTable(MSG_QX_GAME_DB_DATA_QIANDAO_R table)
    {
        nVersion = table.nVersion;
        signDays = [.. table.ltData.OrderBy(day => day.nDate)];
    }

    internal void SetSignState(MSG_QX_GAME_DATA_QIANDAO_R state) => signState = state;

    public bool CanSignToday() => signState is { nCurDate: 0 } && SignedDays < signDays.Count;

    public void SendSign(ushort day) => Requests.NetSendSigned(day);
}

public static partial class GameDataManager
{
    public static BasicSignDataProxy basicSignDataInfo => BasicSignDataProxy.Instance;
}
