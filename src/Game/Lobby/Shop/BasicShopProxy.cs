namespace Saltwing.Game;

/// <summary>The last answers of the shop.</summary>
public sealed class BasicShopProxy : ServerState<BasicShopProxy>
{
    public MSG_QX_SHOP_BUY_R msg_qx_shop_buy_r = new();
    public MSG_QX_SHOP_DATA_THEME_RANGE_R msg_qx_shop_data_theme_range_r = new();
    public MSG_QX_SHOP_THEME_RANGE_ROLL_R msg_qx_shop_theme_range_roll_r = new();
}
