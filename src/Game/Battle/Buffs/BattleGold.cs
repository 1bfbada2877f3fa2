using GoldUse = qxmsg.MSG_QX_TV_GK_DEL_GOLD._GOLDUSE;

namespace Saltwing.Game;

/// <summary>Payments in gold during a battle.</summary>
public static class BattleGold
{
    public static long Left => GameDataManager.basicPlayerInfo.llGold;

    public static bool Covers(int price) => Left >= price;

    /// <summary>Takes the gold at once and reports it to the server. If the player has too little, nothing is paid and a message says so.</summary>
    public static bool Spend(GoldUse use, int price)
    {
        if (!Covers(price))
        {
            NoticeMgr.Instance.ShowTip(I18n.Translate("answer/LESS_GOLD"));
            return false;
        }
        BasicTvProxy.Instance.SendTvGkDelGold(new MSG_QX_TV_GK_DEL_GOLD { nGKId = PreFightInfo.Instance.GameStageID, eGoldUse = use, nGold = -price });
        GameDataManager.basicPlayerInfo.llGold -= price;
        return true;
    }

    /// <summary>Shows a price, in red when the player cannot pay it.</summary>
    public static void Show(Engine.Ui.UiText text, int price)
    {
        text.Text = I18n.Translate("battle/gold", price);
        text.Colour = Covers(price) ? Engine.Ui.Palette.Text1 : Engine.Ui.Palette.Warning;
    }
}
