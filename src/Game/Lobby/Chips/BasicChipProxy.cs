/*
 * Sends chip requests over TcpManager and keeps the latest answer of each kind in a public field.
 * A new answer replaces the one before it, and no message is posted here, so code that has to
 * react to an answer needs another signal, such as those of ChipAnswers.
 */
namespace Saltwing.Game;

/// <summary>Requests that change chips and chip pages. The pages themselves are stored in <see cref="ChipDataMgr"/>.</summary>
public sealed class BasicChipProxy : ServerState<BasicChipProxy>
{
    public void SendChipPageSetChipidOne(MSG_QX_CHIP_PAGE_SET_CHIPID_ONE request) => TcpManager.SendMsg(request);

    public void SendChipPageSetNick(MSG_QX_CHIP_PAGE_SET_NICK request) => TcpManager.SendMsg(request);

    public void SendChipPageClear(MSG_QX_CHIP_PAGE_CLEAR request) => TcpManager.SendMsg(request);

    public void SendChipLevel(MSG_QX_CHIP_LEVEL request) => TcpManager.SendMsg(request);

    public void SendChipSellList(MSG_QX_CHIP_SELL_LIST request) => TcpManager.SendMsg(request);

    /// <summary>
    /// Starts as an empty answer, so readers find an object even before the server has replied. The
    /// same holds for the other answer fields below.
    /// </summary>
    public MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R _msg_qx_chip_page_set_chipid_one_r = new();
    public void ReceiveChipPageSetChipidOne(MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R answer) => _msg_qx_chip_page_set_chipid_one_r = answer;

    public MSG_QX_CHIP_PAGE_SET_NICK_R _msg_qx_chip_page_set_nick_r = new();
    public void ReceiveChipPageSetNick(MSG_QX_CHIP_PAGE_SET_NICK_R answer) => _msg_qx_chip_page_set_nick_r = answer;

    public MSG_QX_CHIP_PAGE_CLEAR_R _msg_qx_chip_page_clear_r = new();
    public void ReceiveChipPageClear(MSG_QX_CHIP_PAGE_CLEAR_R answer) => _msg_qx_chip_page_clear_r = answer;

    public MSG_QX_CHIP_LEVEL_R _msg_qx_chip_level_r = new();
    public void ReceiveChipLevel(MSG_QX_CHIP_LEVEL_R answer) => _msg_qx_chip_level_r = answer;

    public MSG_QX_CHIP_SELL_LIST_R _msg_qx_chip_sell_list_r = new();
    public void ReceiveChipSellList(MSG_QX_CHIP_SELL_LIST_R answer) => _msg_qx_chip_sell_list_r = answer;
}
