namespace Saltwing.Game;

/// <summary>From which side the hangar is seen, and whether frosted glass stands behind what is shown. How near the eye comes follows
/// from the thing and from the room that the screen's layout leaves for it: its planeContainer.</summary>
readonly record struct HangarView(Vector3 Side, bool Glass = false)
{
    static readonly HangarView Usual = new(new(-22f, 11f, 32f));

    /// <summary>Small things in front of glass.</summary>
    static readonly HangarView Small = Usual with { Glass = true };

    /// <summary>The side that shows all parts of a plane.</summary>
    static readonly HangarView FromAbove = new(new(0f, 13f, 38f));

    /// <summary>From here planes are narrow enough for the room between two panels. Their tails reach to the right.</summary>
    static readonly HangarView FromFront = new(new(-8f, 10f, 37f));

    static readonly Dictionary<string, HangarView> windows = new()
    {
        ["HangarBeforeBattleView"] = FromFront,
        ["PartMainView"] = FromAbove,
        ["HangarReformView"] = new(new(-19f, 12f, 38f)),
        ["PlaneInfoMainView"] = FromFront,
        ["PlaneLevelMainView"] = FromFront,
        ["ChipMainFrame"] = FromAbove,
        ["QualifyingRoomView"] = new(new(-22f, 5f, 31f)),
        ["HangarBattleView"] = new(new(-16f, 7f, 34f)),
        ["UserInfoMainView"] = new(new(0f, 10f, 37f)),
        ["SingleModeView"] = Small,
        ["BagView"] = Small,
        ["ShopView"] = Small,
        ["LotteryView"] = Small,
        ["GoldLotteryView"] = Small,
        ["RechargeView"] = Small,
        ["HotSalesView"] = Small,
    };

    public static HangarView Of(string? window) => window is not null && windows.TryGetValue(window, out HangarView view) ? view : Usual;

    /// <summary>Planes and arms are seen as their screen wants it, unless that looks at small things.</summary>
    public static HangarView Of(GoodsType type, string? window) =>
        type is GoodsType.SPECIALSKILL_TYPE or (>= GoodsType.PLANE_EXP and <= GoodsType.BOX_TYPE) ? Small
        : Of(window) is { Glass: false } view ? view : Usual;
}
