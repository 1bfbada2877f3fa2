/*
 * Second step of the buff choice, reached from BuffChooseCom when the player can afford doubling
 * and a chosen buff is worth it. InitData shows the rows and the price, and either button hands
 * the same rows back to the window, doubled or not.
 */
using GoldUse = qxmsg.MSG_QX_TV_GK_DEL_GOLD._GOLDUSE;

namespace Saltwing.Game;

/// <summary>Offers to double the effect of the buffs that were just chosen, for gold.</summary>
public sealed class BuffDoubleCom : Component
{
    FighterBuffWindow window = null!;
    FightPage.BuffDoublePanel panel = null!;
    BuffUnit[] cards = [];
    List<Configs.BuffDataData> chosen = [];

    public void Init(FightPage.BuffDoublePanel component, FighterBuffWindow owner)
    {
        (panel, window) = (component, owner);
        cards = [new(panel.card1), new(panel.card2), new(panel.card3)];
        panel.doubleButton.OnClick.Add(OnDouble);
        panel.skipButton.OnClick.Add(OnSkip);
    }

    public void InitData(List<Configs.BuffDataData> rows)
    {
        chosen = rows;
        // a single card is shown in the middle
        BuffUnit.Show(rows.Count == 1 ? [cards[1], cards[0], cards[2]] : cards, rows, null, twice: true);
        BattleGold.Show(panel.doubleCostText, BuffChooseCom.DoublePrice);
    }

    void OnDouble()
    {
        // Answered is tested first because Spend takes the gold at once, and a late click must not
        // pay. With too little gold the window stays open, so skipping is still possible.
        if (window.Answered || !BattleGold.Spend(GoldUse.BUFF_DOUBLE, BuffChooseCom.DoublePrice))
            return;
        window.RefreshGold();
        window.CloseBuffWindow(chosen, doubled: true);
    }

    void OnSkip()
    {
        if (!window.Answered)
            window.CloseBuffWindow(chosen, doubled: false);
    }
}
