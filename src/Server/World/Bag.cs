using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Gives items to players and takes them, by their id in the item table. The player is told of each change.</summary>
public static class Bag
{
    /// <summary>Count of an item that never runs out, such as every weapon.</summary>
    public const int Unlimited = -1;

    /// <summary>The kind of an item or box; 0 for an id that does not exist.</summary>
    public static GoodsType KindOf(int item) => ItemMgr.Instance.GetById(item) is { } row ? (GoodsType)row.type
        : BoxMgr.Instance.tableData.Find(item) is not null ? GoodsType.BOX_TYPE : 0;

    public static long Holds(this Player player, int item) => item switch
    {
        Rows.Gold => player.Data.One<long>($"SELECT gold FROM player WHERE id = {player.Id}"),
        Rows.Diamonds => player.Data.One<long>($"SELECT diamonds FROM player WHERE id = {player.Id}"),
        _ => player.Data.One<long>($"SELECT count FROM item WHERE player = {player.Id} AND id = {item}"),
    };

    /// <summary>Whether the player owns an item, even if none is left in stock.</summary>
    public static bool Owns(this Player player, int item, GoodsType kind) =>
        KindOf(item) == kind && player.Data.One<long>($"SELECT 1 FROM item WHERE player = {player.Id} AND id = {item}") == 1;

    /// <summary>Gives the player as many as are useful, and money for the rest.</summary>
    /// <param name="whole">pays the full price instead of half, so that players do not regret having bought what they win later</param>
    /// <returns>what was really given</returns>
    public static List<(int Item, int Count)> Give(this Player player, int item, int count, bool whole = false)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(count);
        int useful = player.CanUse(item, ref count);
        List<(int Item, int Count)> given = [];
        if (useful > 0)
        {
            player.Add(item, useful);
            given.Add((item, useful));
        }
        if (ShopGoodsMgr.Instance.Worth(item, count - useful, whole) is { Count: > 0 } money)
        {
            player.Change(money.Item, money.Count);
            given.Add(money);
        }
        return given;
    }

    static void Add(this Player player, int item, int count)
    {
        if (item is Rows.Gold or Rows.Diamonds)
            player.Change(item, count);
        else if (KindOf(item) == GoodsType.PLANE_TYPE)
            player.AddPlane(item);
        else if (KindOf(item) is GoodsType.MISSILE_TYPE or GoodsType.CANNON_TYPE)
            player.Stock(item, Unlimited);
        else
            player.Stock(item, (int)Math.Min(player.Holds(item) + count, int.MaxValue));
        // a won portrait replaces only the first one, because the player may have chosen any other
        if (KindOf(item) == GoodsType.PORTRAITS_TYPE && player.Data.One<long>($"SELECT icon FROM player WHERE id = {player.Id}") == NewRole.Portrait)
            player.PutOn(item);
    }

    public static void PutOn(this Player player, int portrait)
    {
        player.Data.Run($"UPDATE player SET icon = {portrait} WHERE id = {player.Id}");
        player.Send(new MSG_QX_GAME_DATA_USER_ICON_R { nIconId = portrait });
        player.LooksNew();
    }

    /// <summary>Takes a price from the player. False when the player has less; then nothing is taken.</summary>
    public static bool Pay(this Player player, int item, int count)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(count);
        long held = player.Holds(item);
        if (count == 0 || held == Unlimited)
            return true;
        if (held < count)
            return false;
        if (item is Rows.Gold or Rows.Diamonds)
            player.Change(item, -count);
        else
            player.Stock(item, (int)held - count);
        return true;
    }

    /// <summary>Sets the number of an item that the player owns.</summary>
    public static void Stock(this Player player, int item, int count)
    {
        player.Note(item, count - player.Holds(item));
        // An empty weapon stays in its loadout, so its record stays too.
        if (count == 0 && KindOf(item) is not (GoodsType.MISSILE_TYPE or GoodsType.CANNON_TYPE))
        {
            player.Data.Run($"DELETE FROM item WHERE player = {player.Id} AND id = {item}");
            player.Send(new MSG_QX_GAME_DELETE_ITEM_R { nItemId = item });
            return;
        }
        player.Data.Run($"""
            INSERT INTO item (player, id, count, since) VALUES ({player.Id}, {item}, {count}, {World.Now})
            ON CONFLICT DO UPDATE SET count = excluded.count
            """);
        player.SendItems(item);
    }

    /// <summary>Sends the player one item, or all.</summary>
    public static void SendItems(this Player player, int only = 0)
    {
        foreach (MSG_QX_GAME_UPDATE_ITEM_R item in player.Data.Rows(
            $"SELECT id, count, since FROM item WHERE player = {player.Id} AND ({only} = 0 OR id = {only}) ORDER BY id",
            row => new MSG_QX_GAME_UPDATE_ITEM_R { nItemId = row.GetInt32(0), nNum = row.GetInt32(1), nCTimer = row.GetInt32(2) }))
        {
            item.nType = (int)KindOf(item.nItemId);
            player.Send(item);
        }
    }

    static void Change(this Player player, int currency, int amount)
    {
        player.Note(currency, amount);
        if (currency == Rows.Gold)
        {
            player.Data.Run($"UPDATE player SET gold = gold + {amount} WHERE id = {player.Id}");
            player.Send(new MSG_QX_GAME_DATA_USER_GOLD_R { llGold = player.Holds(Rows.Gold), nModify = amount });
        }
        else
        {
            player.Data.Run($"UPDATE player SET diamonds = diamonds + {amount} WHERE id = {player.Id}");
            player.Send(new MSG_QX_GAME_DATA_USER_DIA_R { llDia = player.Holds(Rows.Diamonds), nModify = amount });
        }
    }
}
