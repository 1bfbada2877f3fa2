namespace Saltwing.Game;

/// <summary>Direction from which a screen shows the hangar, and whether there is frosted glass behind the item. The distance follows from the item's
/// size and from the room in the screen's layout, its planeContainer.</summary>
readonly record struct HangarView(Vector3 Side, bool Glass = false)
{
    static readonly HangarView Usual = new(new(-22f, 11f, 32f));

    /// <summary>For small items in front of the glass.</summary>
    static readonly HangarView Small = Usual with { Glass = true };

    /// <summary>For screens that point at the parts of a plane.</summary>
    static readonly HangarView FromAbove = new(new(0f, 13f, 38f));

    /// <summary>For the room between two panels: from here planes look narrow, with their tails to the right.</summary>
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

    /// <summary>The view for a type of item. Planes and weapons use the view of their screen, unless that is made for small items.</summary>
    public static HangarView Of(GoodsType type, string? window) =>
        type is GoodsType.SPECIALSKILL_TYPE or (>= GoodsType.PLANE_EXP and <= GoodsType.BOX_TYPE) ? Small
        : Of(window) is { Glass: false } view ? view : Usual;
}
