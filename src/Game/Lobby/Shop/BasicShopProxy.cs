namespace Saltwing.Game;

/// <summary>Requests and answers about purchases and prize wheels. Goods and wheels themselves are stored in their data classes.</summary>
public sealed class BasicShopProxy : ServerState<BasicShopProxy>
{
    public void SendShopBuy(MSG_QX_SHOP_BUY request) => TcpManager.SendMsg(request);

    public void SendShopThemeRangeRoll(MSG_QX_SHOP_THEME_RANGE_ROLL request) => TcpManager.SendMsg(request);

    public MSG_QX_SHOP_BUY_R _msg_qx_shop_buy_r = new();
    public void ReceiveShopBuy(MSG_QX_SHOP_BUY_R answer) => _msg_qx_shop_buy_r = answer;

    public MSG_QX_SHOP_DATA_THEME_RANGE_R _msg_qx_shop_data_theme_range_r = new();
    public void ReceiveShopDataThemeRange(MSG_QX_SHOP_DATA_THEME_RANGE_R answer) => _msg_qx_shop_data_theme_range_r = answer;

    public MSG_QX_SHOP_THEME_RANGE_ROLL_R _msg_qx_shop_theme_range_roll_r = new();
    public void ReceiveShopThemeRangeRoll(MSG_QX_SHOP_THEME_RANGE_ROLL_R answer) => _msg_qx_shop_theme_range_roll_r = answer;
}
