using System.Globalization;
using qxmsg;

namespace Saltwing.Server;

public static class Rewards
{
    /// <summary>Reads "item,amount|item,amount", the format of rewards and prices in the tables.</summary>
    public static List<(int Item, int Count)> Parse(string text) =>
    [
        .. text.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(entry => entry.Split(','))
            .Select(parts => (int.Parse(parts[0], CultureInfo.InvariantCulture), int.Parse(parts[1], CultureInfo.InvariantCulture)))
            .Where(entry => entry.Item1 != 0 && entry.Item2 > 0),
    ];

    /// <summary>Gives all rewards, then sends them in one list, with which the game opens its reward window.</summary>
    /// <param name="firsts">rewards for a first win; if the player cannot use them, they are paid at the full price</param>
    /// <param name="stage">id of a mission that the player left early but is paid for</param>
    /// <param name="match">room of a match that the player left early</param>
    /// <param name="exp">experience that the player has earned there</param>
    /// <param name="summed">true shows one sum for each item, as always with <paramref name="firsts"/></param>
    public static void Reward(this Player player, List<(int Item, int Count)> rewards, List<(int Item, int Count)>? firsts = null, int stage = 0,
        int match = 0, int exp = 0, bool summed = false)
    {
        List<(int Item, int Count)> given = [], sold = [];
        void Give((int Item, int Count) reward, bool whole)
        {
            List<(int Item, int Count)> got = player.Give(reward.Item, reward.Count, whole);
            given.AddRange(got);
            if (got.Exists(one => one.Item != reward.Item))
                sold.Add((reward.Item, reward.Count - got.Where(one => one.Item == reward.Item).Sum(one => one.Count)));
        }
        firsts?.ForEach(reward => Give(reward, whole: true));
        rewards.ForEach(reward => Give(reward, whole: false));
        // otherwise ten draws show ten cards
        if (summed || firsts is not null)
            given = Summed(given);
        if (given.Count > 0)
            player.Send(new MSG_QX_GAME_REWARD_LIST_R
            {
                ltData = Listed(given), ltSold = Listed(Summed(sold)), nStage = stage, nMatch = match, nExp = exp,
            });
    }

    static List<(int Item, int Count)> Summed(List<(int Item, int Count)> things) =>
        [.. things.GroupBy(one => one.Item).Select(same => (same.Key, same.Sum(one => one.Count)))];

    static List<MSG_QX_GAME_REWARD_LIST_R._ITEM> Listed(List<(int Item, int Count)> things) =>
        [.. things.Select(one => new MSG_QX_GAME_REWARD_LIST_R._ITEM { nItemId = one.Item, nItemNum = one.Count })];
}
