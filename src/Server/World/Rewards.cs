using System.Globalization;
using qxmsg;

namespace Saltwing.Server;

public static class Rewards
{
    /// <summary>Reads "item,amount|item,amount", the way in which tables write rewards and prices.</summary>
    public static List<(int Item, int Count)> Parse(string text) =>
    [
        .. text.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(entry => entry.Split(','))
            .Select(parts => (int.Parse(parts[0], CultureInfo.InvariantCulture), int.Parse(parts[1], CultureInfo.InvariantCulture)))
            .Where(entry => entry.Item1 != 0 && entry.Item2 > 0),
    ];

    /// <summary>Gives it all and then names it in one list, on which the game opens its reward window.</summary>
    public static void Reward(this Player player, List<(int Item, int Count)> rewards)
    {
        var list = new MSG_QX_GAME_REWARD_LIST_R();
        foreach ((int item, int count) in rewards)
        {
            player.Give(item, count);
            list.ltData.Add(new() { nItemId = item, nItemNum = count });
        }
        if (rewards.Count > 0)
            player.Send(list);
    }
}
