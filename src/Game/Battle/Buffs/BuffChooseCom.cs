using GoldUse = qxmsg.MSG_QX_TV_GK_DEL_GOLD._GOLDUSE;

namespace Saltwing.Game;

/// <summary>Offers three buff cards. The player takes one for free, or pays gold for all three or for three others.</summary>
public sealed class BuffChooseCom : Component
{
    FighterBuffWindow window = null!;
    FightPage.BuffChoosePanel panel = null!;
    /// <summary>Number of attempts to draw cards that are not on offer yet. After that the drawn ones are offered again.</summary>
    const int Draws = 30;

    BuffUnit[] cards = [];
    List<Configs.BuffDataData> offers = [];
    bool showTakeAll, canDouble;
    int refreshCost, takeAllCost;

    /// <summary>Number of times that the player has paid for other cards since the window opened.</summary>
    public int buffFreshNum { get; set; }

    public static int DoublePrice => GoldComsumeMgr.Instance.GetBuffCost();

    public void Init(FightPage.BuffChoosePanel component, FighterBuffWindow owner)
    {
        (panel, window) = (component, owner);
        cards = [new(panel.card1), new(panel.card2), new(panel.card3)];
        panel.refreshButton.OnClick.Add(OnRefresh);
        panel.takeAllButton.OnClick.Add(OnTakeAll);
    }

    public void InitData(List<Configs.BuffDataData> rows, bool takeAll, bool doubling)
    {
        (offers, showTakeAll, canDouble) = (rows, takeAll, doubling);
        BuffUnit.Show(cards, offers, OnClickBuff);
        int[] prices = GoldComsumeMgr.Instance.GetCostList();
        // without a price the button has no function
        panel.refreshButton.Visible = panel.refreshCostText.Visible = prices.Length > 0;
        refreshCost = prices.Length > 0 ? prices[Math.Min(buffFreshNum, prices.Length - 1)] : 0;
        takeAllCost = offers.Sum(static row => row.gold);
        panel.offers.SelectedIndex = showTakeAll ? 0 : 1;
        ShowPrices();
    }

    void ShowPrices()
    {
        window.RefreshGold();
        BattleGold.Show(panel.refreshCostText, refreshCost);
        BattleGold.Show(panel.takeAllCostText, takeAllCost);
    }

    void OnClickBuff(Configs.BuffDataData row)
    {
        if (!window.Answered)
            Give([row]);
    }

    void OnRefresh()
    {
        if (window.Answered || !BattleGold.Spend(GoldUse.BUFF_REFRESH, refreshCost))
            return;
        buffFreshNum++;
        InitData(DrawOthers(), showTakeAll, canDouble);
    }

    /// <summary>Draws three cards of which at least one was not on offer before, because the player has paid for a change.</summary>
    List<Configs.BuffDataData> DrawOthers()
    {
        List<Configs.BuffDataData> drawn = offers;
        for (int i = 0; i < Draws && drawn.TrueForAll(offers.Contains); i++)
            drawn = FightMgr.Inst?.modeController?.BuffFresh() ?? offers;
        return drawn;
    }

    void OnTakeAll()
    {
        if (window.Answered || !BattleGold.Spend(GoldUse.BUFF_SELALL, takeAllCost))
            return;
        ShowPrices();
        Give(offers);
    }

    void Give(List<Configs.BuffDataData> chosen)
    {
        if (canDouble && BattleGold.Covers(DoublePrice) && chosen.Exists(BuffMgr.IsWorthDoubling))
            window.ShowDoubleChoice(chosen);
        else
            window.CloseBuffWindow(chosen, doubled: false);
    }
}
