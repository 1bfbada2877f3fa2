using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Tells how many of an item a player can use.</summary>
public static class Possessions
{
    /// <summary>Whether the player owns an item of which a second one would be useless.</summary>
    public static bool HasAlready(this Player player, int item)
    {
        GoodsType kind = Bag.KindOf(item);
        return kind == GoodsType.PLANE_TYPE ? player.PlaneLevel(item) > 0 : kind.IsUnique() && player.Owns(item, kind);
    }

    /// <summary>Whether the player can use that many of an item. Materials can be stored only up to a limit.</summary>
    public static bool HasRoomFor(this Player player, int item, int count) => player.CanUse(item, ref count) == count;

    /// <summary>Number of these items that the player can use.</summary>
    /// <param name="count">the number offered; becomes 1 for weapons, because a single one never runs out</param>
    public static int CanUse(this Player player, int item, ref int count)
    {
        GoodsType kind = Bag.KindOf(item);
        if (kind is GoodsType.MISSILE_TYPE or GoodsType.CANNON_TYPE)
            count = 1;
        if (kind.IsUnique())
            return player.HasAlready(item) ? 0 : 1;
        return kind != GoodsType.ITEM_TYPE ? count
            : (int)Math.Clamp(parameterMagr.Instance.GetById(parameterMagr.FullShelf).value - player.Holds(item), 0, count);
    }

    /// <summary>Whether a function is unlocked, by the player's level or by a chapter that the player has won.</summary>
    public static bool IsOpen(this Player player, int function) => FunctionMgr.Instance.GetById(function) switch
    {
        null => true,
        { openType: 1 } row => player.Level >= row.openValue,
        var row => GameChapterMgr.GetStageIds(GameChapterMgr.Instance.tableData.Find(row.openValue)) is not { } stages
            || player.Data.One<long>($"SELECT 1 FROM stage WHERE player = {player.Id} AND id = {stages[^1]} AND wins > 0") == 1,
    };
}
