namespace Saltwing.Game;

/// <summary>From where the hangar is seen: a place, how far the eye looks down and to which side, and whether frosted
/// glass stands behind what is shown.</summary>
readonly record struct HangarView(Vector3 Position, float Pitch, float Yaw, bool Glass = false)
{
    /// <summary>Beside the menus, the whole plane.</summary>
    static readonly HangarView Whole = new(new(-20.2f, 10.3f, 31.5f), 11.9f, 144.4f);

    /// <summary>Small things in front of glass.</summary>
    static readonly HangarView Small = new(new(-6.9f, 5.6f, 11f), 5f, 148f, Glass: true);

    static readonly HangarView Weapon = new(new(-6.2f, 6.4f, 13.6f), 13f, 149f);

    static readonly Dictionary<string, HangarView> windows = new()
    {
        ["HangarMainView"] = new(new(-23.5f, 9f, 26f), 9f, 128f),
        ["HangarBattleView"] = new(new(-17f, 12f, 34f), 15f, 150f),
        ["UserInfoMainView"] = new(new(-20.2f, 10.3f, 31.5f), 11.9f, 144.4f, Glass: true),
        [nameof(SingleModeView)] = Whole with { Glass = true },
        ["BagView"] = Small,
        ["ShopView"] = Small,
        ["LotteryView"] = Small,
        ["GoldLotteryView"] = Small,
        ["HotSalesView"] = Small,
    };

    public static HangarView Of(string? window) => window is not null && windows.TryGetValue(window, out HangarView view) ? view : Whole;

    public static HangarView Of(GoodsType type) => type switch
    {
        GoodsType.PLANE_TYPE or GoodsType.SKIN_TYPE => Whole,
        GoodsType.MISSILE_TYPE or GoodsType.FLAMEMISSILE_TYPE or GoodsType.CANNON_TYPE => Weapon,
        GoodsType.SPECIALSKILL_TYPE or (>= GoodsType.PLANE_EXP and <= GoodsType.BOX_TYPE) => Small,
        _ => Whole,
    };
}
