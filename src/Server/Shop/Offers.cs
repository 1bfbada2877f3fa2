using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>What the shop shows first: goods that this player could use, does not have yet, and wins in no mission. Nothing here
/// is cheaper or for a short time.</summary>
public sealed class Offers : Module
{
    const int MostAPlace = 6;

    /// <summary>Places of the page. The first is large.</summary>
    enum Place { Planes = 1, Paint, Workshop, Supplies }

    public override void Greet(Player player) => Tell(player);

    /// <summary>A level opens goods, and a plane has use for paint.</summary>
    public override void Count(Player player, Deed deed, int count, int detail)
    {
        if (deed is Deed.PilotLevel or Deed.PlanesOwned)
            Tell(player);
    }

    public static void Tell(Player player)
    {
        int level = player.Level, flown = player.ActiveLoadout().nPlaneId;
        HashSet<int> prizes = Prizes(player);
        player.Send(new MSG_QX_GAME_DBDATA_SHOPSHOW_R
        {
            ltData =
            [
                .. ShopGoodsMgr.Instance.tableData.mDataMap.Values
                    .Where(goods => goods.level <= level && !player.HasAlready(goods.itemId) && !prizes.Contains(goods.itemId) && Fits(player, goods.itemId))
                    .GroupBy(goods => PlaceOf(Bag.KindOf(goods.itemId)))
                    .SelectMany(place =>
                        place.OrderBy(goods => PlaneSkinMgr.Instance.PlaneOf(goods.itemId) == flown ? 0
                            : 1).ThenByDescending(goods => goods.level).Take(MostAPlace)
                        .Select(goods => new MSG_QX_GAME_DBDATA_SHOPSHOW_R._SHOPSHOW
                        {
                            nPicId = goods.id, nPicType = (int)place.Key, strIcon = "", nPicBtn = (int)FunctionOpenType.SHOP,
                        })),
            ],
        });
    }

    /// <summary>What missions still have for him: he would buy it only to win it again.</summary>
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

    /// <summary>Paint for a plane that he does not have is of no use yet.</summary>
    static bool Fits(Player player, int item) => PlaneSkinMgr.Instance.PlaneOf(item) is not { } plane || player.PlaneLevel(plane) > 0;
}
