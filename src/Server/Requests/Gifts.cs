/*
 * Stores gift codes and pays them out. Add checks a code given on the server's side and writes it
 * to the gift table, replacing the rewards of a code that exists. The request handler looks the
 * code up, records its use in gift_taken and only then rewards the player.
 */
using qxmsg;

namespace Saltwing.Server;

/// <summary>Gift codes: each player may use each code once. The owner of the server adds them with --gift.</summary>
public sealed class Gifts : Module
{
    public static void Add(Database data, string code, string rewards)
    {
        // Each part between the bars has to pass IsAmount before Rewards.Parse sees the text.
        if (code.Length == 0 || !rewards.Split('|').All(IsAmount))
            throw new FormatException("--gift needs CODE=ITEM,N|ITEM,N");
        // Find yields a zero item when nothing matches, and IsAmount has ruled out id 0, so a
        // nonzero Item means an unknown one was found.
        if (Rewards.Parse(rewards).Find(thing => Bag.KindOf(thing.Item) == 0) is { Item: not 0 } unknown)
            throw new FormatException($"the gift {code}: there is no item {unknown.Item}");
        // Changing the rewards leaves gift_taken alone, so players who have used the code stay
        // excluded.
        data.Run($"INSERT INTO gift (code, rewards) VALUES ({code}, {rewards}) ON CONFLICT DO UPDATE SET rewards = excluded.rewards");
        data.Commit();
    }

    public override void Register(Registry registry) =>
        registry.Answer<MSG_QX_GAME_LIBAOMA_GET, MSG_QX_GAME_LIBAOMA_GET_R>((player, request, answer) =>
        {
            string code = answer.strSeries = request.strSeries.Trim();
            if (player.Data.One<string>($"SELECT rewards FROM gift WHERE code = {code}") is not { } gift)
                answer.e = MSG_QX_GAME_LIBAOMA_GET_R._ERR.NO_SERIES;
            else if (player.Data.Run($"INSERT OR IGNORE INTO gift_taken (code, player) VALUES ({code}, {player.Id})") == 0)
                answer.e = MSG_QX_GAME_LIBAOMA_GET_R._ERR.SERIES_GETED;
            else
            {
                List<(int Item, int Count)> rewards = Rewards.Parse(gift);
                player.Reward(rewards);
                answer.ltData = [.. rewards.Select(reward => new _ITEM { nItemId = reward.Item, nItemNum = reward.Count })];
            }
        });

    /// <summary>
    /// "7,3" passes; "7", "7,0" and "7,3,1" fail.
    /// </summary>
    static bool IsAmount(string text) =>
        text.Split(',') is [var item, var count] && int.TryParse(item, out int id) && id > 0 && int.TryParse(count, out int number) && number > 0;
}
