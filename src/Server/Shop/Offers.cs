using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>
/// The first page of the shop: goods that the player can use, does not own yet, and cannot win in a mission. They have no special price and no time limit.
/// </summary>
public sealed class Offers : Module
{
    const int MostAPlace = 6;

    /// <summary>Places on the page. The first one is large.</summary>
    enum Place { Planes = 1, Paint, Workshop, Supplies }

    public override void Greet(Player player) => Tell(player);

    /// <summary>A new level unlocks goods, and a new plane can use skins.</summary>
    public override void Count(Player player, Deed deed, int count, int detail)
    {
        if (deed is Deed.PilotLevel or Deed.PlanesOwned)
            Tell(player);
    }

    public static void Tell(Player player)
    {
        int level = player.Level, flown = player.ActiveLoadout().nPlaneId;
        HashSet<int> prizes = Prizes(player);
        var places = ShopGoodsMgr.Instance.tableData.mDataMap.Values
            .Where(goods => goods.level <= level && !player.HasAlready(goods.itemId) && !prizes.Contains(goods.itemId) && Fits(player, goods.itemId))
            .GroupBy(goods => PlaceOf(Bag.KindOf(goods.itemId)))
            .ToDictionary(place => place.Key, place => place.OrderBy(goods => PlaneSkinMgr.Instance.PlaneOf(goods.itemId) == flown ? 0 : 1)
                .ThenByDescending(goods => goods.level).Take(MostAPlace).Select(static goods => goods.id).ToList());
        Share(places);
        player.Send(new MSG_QX_GAME_DBDATA_SHOPSHOW_R
        {
            ltData =
            [
                .. places.SelectMany(static place => place.Value.Select(goods => new MSG_QX_GAME_DBDATA_SHOPSHOW_R._SHOPSHOW
                {
                    nPicId = goods, nPicType = (int)place.Key, strIcon = "", nPicBtn = (int)FunctionOpenType.SHOP,
                })),
            ],
        });
    }

    /// <summary>Fills empty places of the page. Each gets half of the goods of the fullest place in the lower row.</summary>
    static void Share(Dictionary<Place, List<int>> places)
    {
        Place[] lower = [Place.Paint, Place.Workshop, Place.Supplies];
        foreach (Place place in lower.Append(Place.Planes).Where(place => !places.ContainsKey(place)))
        {
            if (lower.Select(other => places.GetValueOrDefault(other, [])).MaxBy(static other => other.Count) is not { Count: > 1 } full)
                continue;
            int half = full.Count / 2;
            places[place] = full[half..];
            full.RemoveRange(half, full.Count - half);
        }
    }

    /// <summary>Unique items that the player can still win in missions. They are not offered, because the player would win them a second time.</summary>
    static HashSet<int> Prizes(Player player)
    {
        List<int> won = player.Data.Rows($"SELECT id FROM stage WHERE player = {player.Id} AND wins > 0", row => row.GetInt32(0));
        return [.. GamestageMgr.Instance.tableData.mDataMap.Values.Where(stage => !won.Contains(stage.stageId))
            .SelectMany(stage => Rewards.Parse(stage.rewards)).Select(reward => reward.Item).Where(item => Bag.KindOf(item).IsUnique())];
    }

    static Place PlaceOf(GoodsType kind) => kind switch
    {
        GoodsType.PLANE_TYPE => Place.Planes,
        GoodsType.SKIN_TYPE or GoodsType.PORTRAITS_TYPE => Place.Paint,
        GoodsType.MISSILE_TYPE or GoodsType.CANNON_TYPE or GoodsType.TZID_TYPE or GoodsType.CHIP_TYPE => Place.Workshop,
        _ => Place.Supplies,
    };

    /// <summary>Whether the player can use an item. Skins need their plane.</summary>
    static bool Fits(Player player, int item) => PlaneSkinMgr.Instance.PlaneOf(item) is not { } plane || player.PlaneLevel(plane) > 0;
}
