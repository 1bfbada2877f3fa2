using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Monthly cards, which give a reward for each of thirty days. Missed days can be collected later.</summary>
public sealed class Cards : Module
{
    const int Days = 30;

    static readonly int[] all = [Rows.PatrolCard, Rows.WorkshopCard];

    /// <summary>Starts a card or extends it. False when the goods are no card.</summary>
    public static bool Begin(Player player, int goods, int times)
    {
        int card = Array.Find(all, card => Rows.GoodsOfCard(card) == goods);
        if (card == 0)
            return false;
        // a payment can arrive while the player is away, after the last card has ended
        SendTheRest(player);
        int last = LastDay(player, card);
        if (last < World.Today)
        {
            player.BeginDaily(Pay(card), World.Today);
            last = World.Today - 1;
        }
        player.Data.Run($"""
            INSERT INTO card (player, id, last) VALUES ({player.Id}, {card}, {last + Days * times})
            ON CONFLICT DO UPDATE SET last = excluded.last
            """);
        Tell(player);
        player.Did(Deed.CardDay, 0, card);
        return true;
    }

    /// <summary>Number of a card's days that have not been collected yet.</summary>
    public static int Waiting(Player player, int card) =>
        LastDay(player, card) is var last and > 0 ? player.Waiting(Pay(card), last) : 0;

    /// <summary>Marks all days of a card that wait as collected.</summary>
    /// <returns>the number of these days</returns>
    public static int Take(Player player, int card)
    {
        int days = 0;
        while (player.TakeDaily(Pay(card), LastDay(player, card)))
            days++;
        return days;
    }

    public override void Greet(Player player)
    {
        foreach (int card in all)
            SetRight(player, card);
        SendTheRest(player);
        Tell(player);
    }

    /// <summary>Updates the screens that show how long a card lasts.</summary>
    public override void NewDay(Player player) => Greet(player);

    /// <summary>Sends by mail what the player did not collect before a card ended.</summary>
    static void SendTheRest(Player player)
    {
        foreach (int card in all)
        {
            int days = LastDay(player, card) is > 0 and var last && last < World.Today ? Take(player, card) : 0;
            if (days == 0)
                continue;
            string pay = ActivityStepMgr.Instance.tableData.mDataMap.Values.First(step => step.deed == Deed.CardDay && step.param == card).rewards;
            Mailbox.Write(player, "card", string.Join('|', Rewards.Parse(pay).Select(reward => $"{reward.Item},{reward.Count * days}")));
        }
    }

    /// <summary>Corrects a card that was started while the server's clock was ahead, so that it lasts as many days as were paid for.</summary>
    static void SetRight(Player player, int card)
    {
        int ahead = player.DaysAhead(Pay(card));
        if (ahead == 0)
            return;
        player.Data.Run($"UPDATE card SET last = last - {ahead} WHERE player = {player.Id} AND id = {card}");
        player.BeginDaily(Pay(card), World.Today);
    }

    static string Pay(int card) => "card " + card;

    static int LastDay(Player player, int card) =>
        (int)player.Data.One<long>($"SELECT last FROM card WHERE player = {player.Id} AND id = {card}");

    static void Tell(Player player) => player.Send(new MSG_QX_EMAIL_TKA_R
    {
        ltData =
        [
            .. all.Select(card => (Card: card, Last: LastDay(player, card))).Where(card => card.Last > 0)
                .Select(card => new MSG_QX_EMAIL_TKA_R._TKA { nTKAId = card.Card, nLeftTimes = World.EndOf(card.Last) }),
        ],
    });
}
