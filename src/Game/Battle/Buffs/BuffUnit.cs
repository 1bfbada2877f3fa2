/*
 * Turns a set of card widgets into buff offers: Show walks the cards, and each visible one stores
 * its row and handler for a later click.
 */
namespace Saltwing.Game;

/// <summary>A card that offers a buff.</summary>
public sealed class BuffUnit
{
    readonly FightPage.BuffCard card;
    Configs.BuffDataData? row;
    Action<Configs.BuffDataData>? clickHandler;

    public BuffUnit(FightPage.BuffCard button)
    {
        card = button;
        // Registered once and reads the fields at click time, so refilling a card replaces its
        // handler instead of adding a second one.
        card.OnClick.Add(() =>
        {
            if (row is not null)
                clickHandler?.Invoke(row);
        });
    }

    /// <summary>Fills one card for each row and hides the remaining cards.</summary>
    /// <param name="twice">true shows the doubled effect of each buff</param>
    public static void Show(BuffUnit[] cards, IReadOnlyList<Configs.BuffDataData> rows, Action<Configs.BuffDataData>? handler, bool twice = false)
    {
        for (int i = 0; i < cards.Length; i++)
        {
            // With three cards and two rows the third is hidden and keeps its old row; rows beyond
            // the last card are not shown.
            cards[i].card.Visible = i < rows.Count;
            if (i < rows.Count)
                cards[i].InitData(rows[i], handler, twice);
        }
    }

    void InitData(Configs.BuffDataData buff, Action<Configs.BuffDataData>? handler, bool twice)
    {
        (row, clickHandler) = (buff, handler);
        card.Look = "card" + buff.quality;
        string gain = string.Format(CultureInfo.InvariantCulture, buff.descFormat, buff.value);
        card.nameText.Text = buff.title;
        card.descText.Text = twice ? I18n.Translate("battle/twice", gain) : gain;
        card.iconLoader.Url = ResPaths.IconBuff + buff.type;
    }
}
