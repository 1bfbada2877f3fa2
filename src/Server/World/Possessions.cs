using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>What a player can use of a thing that he might get.</summary>
public static class Possessions
{
    /// <summary>He owns it, and a second one would be of no use to him.</summary>
    public static bool HasAlready(this Player player, int item)
    {
        GoodsType kind = Bag.KindOf(item);
        return kind == GoodsType.PLANE_TYPE ? player.PlaneLevel(item) > 0 : kind.IsUnique() && player.Owns(item, kind);
    }

    /// <summary>Shelves for materials are long, but they end.</summary>
    public static bool HasRoomFor(this Player player, int item, int count) => player.CanUse(item, ref count) == count;

    /// <summary>How many of so many he can use.</summary>
    /// <param name="count">becomes 1 for arms: one never runs out, whatever number was written</param>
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

    /// <summary>The function is open to him: by his level, or by a chapter that he has won.</summary>
    public static bool IsOpen(this Player player, int function) => FunctionMgr.Instance.GetById(function) switch
    {
        null => true,
        { openType: 1 } row => player.Level >= row.openValue,
        var row => GameChapterMgr.GetStageIds(GameChapterMgr.Instance.tableData.Find(row.openValue)) is not { } stages
            || player.Data.One<long>($"SELECT 1 FROM stage WHERE player = {player.Id} AND id = {stages[^1]} AND wins > 0") == 1,
    };
}
