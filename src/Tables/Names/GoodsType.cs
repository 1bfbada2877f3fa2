/*
 * Numbers the kinds of goods and tells which of them a player can own only once. IsUnique works
 * from a fixed list, so a new kind counts as not unique until it is added there.
 */
namespace Saltwing.Tables;

public enum GoodsType
{
    PLANE_TYPE = 1,
    MISSILE_TYPE = 2,
    CANNON_TYPE = 3,
    FLAMEMISSILE_TYPE = 4,
    SPECIALSKILL_TYPE = 5,
    SKIN_TYPE = 6,
    PORTRAITS_TYPE = 7,
    PLANE_EXP = 8,
    CHIP_TYPE = 9,
    CURRENCY_TYPE = 10,
    TZID_TYPE = 11,
    ITEM_TYPE = 12,
    BOX_TYPE = 13,
}

public static class GoodsTypes
{
    /// <summary>Whether a player can only own one of an item.</summary>
    public static bool IsUnique(this GoodsType kind) => kind is GoodsType.PLANE_TYPE or GoodsType.MISSILE_TYPE or GoodsType.CANNON_TYPE
        or GoodsType.SKIN_TYPE or GoodsType.PORTRAITS_TYPE or GoodsType.TZID_TYPE;
}
