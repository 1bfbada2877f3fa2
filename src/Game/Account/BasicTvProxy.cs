namespace Saltwing.Game;

/// <summary>Records and rankings of the survival mode.</summary>
public sealed class BasicTvProxy : ServerState<BasicTvProxy>
{
    // Events posted on BroadcastMsg.
    public const string DATA_REFRESH_MSG_QX_TV_GET_GK_RANK = nameof(DATA_REFRESH_MSG_QX_TV_GET_GK_RANK);

    /// <summary>The player's record, by stage.</summary>
    public readonly Dictionary<int, MSG_QX_TV_DATA_GK_INFO_R> _msg_qx_tv_data_gk_info_r = [];

    public MSG_QX_TV_GET_GK_RANK_R _msg_qx_tv_get_gk_rank_r = new();

    public void SendTvGetGkRank(int stage) => TcpManager.SendMsg(new MSG_QX_TV_GET_GK_RANK { nGKId = stage });

    /// <summary>Reports the result of a run.</summary>
    public void SendTvCheckinGkInfo(MSG_QX_TV_CHECKIN_GK_INFO run) => TcpManager.SendMsg(run);

    /// <summary>Reports gold that was spent during a run.</summary>
    public void SendTvGkDelGold(MSG_QX_TV_GK_DEL_GOLD use) => TcpManager.SendMsg(use);

    public MSG_QX_TV_GK_DEL_GOLD_R msg_qx_tv_gk_del_gold_r = new();

    /// <summary>Refunds gold that the server has refused, because the battle did not wait for this answer.</summary>
    public void ReceiveTvGkDelGold(MSG_QX_TV_GK_DEL_GOLD_R answer)
    {
        msg_qx_tv_gk_del_gold_r = answer;
        if (answer.e == MSG_QX_TV_GK_DEL_GOLD_R._ERR.SUCCEED)
            return;
        GameDataManager.basicPlayerInfo.llGold = GameDataManager.basicPlayerInfo.ToldGold;
        NoticeMgr.Instance.ShowTip(I18n.Translate("battle/revive/refused"));
        Answering.Post(Constant.Msg_RefreshMoney);
    }

    public void ReceiveTvDataGkInfo(MSG_QX_TV_DATA_GK_INFO_R answer) => _msg_qx_tv_data_gk_info_r[answer.nGKId] = answer;

    public void ReceiveTvGetGkRank(MSG_QX_TV_GET_GK_RANK_R answer)
    {
        _msg_qx_tv_get_gk_rank_r = answer;
        BroadcastMsg.Instance.BroadcastEvent(DATA_REFRESH_MSG_QX_TV_GET_GK_RANK);
    }
}
