namespace Saltwing.Game;

/// <summary>The last answers about chips.</summary>
public sealed class BasicChipProxy : ServerState<BasicChipProxy>
{
    public MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R msg_qx_chip_page_set_chipid_one_r = new();
    public MSG_QX_CHIP_PAGE_SET_NICK_R msg_qx_chip_page_set_nick_r = new();
    public MSG_QX_CHIP_PAGE_CLEAR_R msg_qx_chip_page_clear_r = new();
    public MSG_QX_CHIP_LEVEL_R msg_qx_chip_level_r = new();
    public MSG_QX_CHIP_SELL_LIST_R msg_qx_chip_sell_list_r = new();
}
