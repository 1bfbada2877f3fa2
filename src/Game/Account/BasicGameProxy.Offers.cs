/*
 * Keeps the server's latest messages about shop goods, lotteries and events, one field for each
 * kind of message. A receive method here swaps its field for the new message and posts no event,
 * so a screen that is already open must read the field again to notice a change. The fields start
 * as empty messages instead of null, and BeginAnew leaves them alone at a new login, so old offers
 * stay until the next message of their kind.
 */
namespace Saltwing.Game;

/// <summary>Offers of the server to all players: goods, lotteries and events.</summary>
public sealed partial class BasicGameProxy
{
    /// <summary>The shop's special offers.</summary>
    public MSG_QX_GAME_DBDATA_SHOPSHOW_R shopShowData = new();
    /// <summary>
    /// Replaces the whole message without merging, so an offer missing from the new answer is gone
    /// from this field.
    /// </summary>
    public void ReceiveGameDbdataShopshow(MSG_QX_GAME_DBDATA_SHOPSHOW_R answer) => shopShowData = answer;

    public MSG_QX_GAME_DBDATA_SHOP_R _msg_qx_game_dbdata_shop_r = new();
    public void ReceiveGameDbdataShop(MSG_QX_GAME_DBDATA_SHOP_R answer) => _msg_qx_game_dbdata_shop_r = answer;

    public MSG_QX_GAME_DBDATA_SHOP_MENU_R _msg_qx_game_dbdata_shop_menu_r = new();
    public void ReceiveGameDbdataShopMenu(MSG_QX_GAME_DBDATA_SHOP_MENU_R answer) => _msg_qx_game_dbdata_shop_menu_r = answer;

    public MSG_QX_GAME_DBDATA_SHOP_LIST_R _msg_qx_game_dbdata_shop_list_r = new();
    public void ReceiveGameDbdataShopList(MSG_QX_GAME_DBDATA_SHOP_LIST_R answer) => _msg_qx_game_dbdata_shop_list_r = answer;

    public MSG_QX_GAME_DBDATA_ROLL_R _msg_qx_game_dbdata_roll_r = new();
    public void ReceiveGameDbdataRoll(MSG_QX_GAME_DBDATA_ROLL_R answer) => _msg_qx_game_dbdata_roll_r = answer;

    public MSG_QX_GAME_DBDATA_THEME_RANGE_R _msg_qx_game_dbdata_theme_range_r = new();
    public void ReceiveGameDbdataThemeRange(MSG_QX_GAME_DBDATA_THEME_RANGE_R answer) => _msg_qx_game_dbdata_theme_range_r = answer;

    public MSG_QX_GAME_DBDATA_EVENT_R _msg_qx_game_dbdata_event_r = new();
    public void ReceiveGameDbdataEvent(MSG_QX_GAME_DBDATA_EVENT_R answer) => _msg_qx_game_dbdata_event_r = answer;

    public MSG_QX_GAME_DBDATA_EVENT_SID_R _msg_qx_game_dbdata_event_sid_r = new();
    public void ReceiveGameDbdataEventSid(MSG_QX_GAME_DBDATA_EVENT_SID_R answer) => _msg_qx_game_dbdata_event_sid_r = answer;
}
