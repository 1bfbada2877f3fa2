namespace Saltwing.Game;

/// <summary>From where the hangar is seen, and whether frosted glass stands behind what is shown.</summary>
readonly record struct HangarView(Vector3 Position, Quaternion Rotation, bool Glass = false)
{
    /// <summary>The whole plane, a little to the right of the menu.</summary>
    static readonly HangarView Whole = From(new(-20.2f, 10.3f, 31.5f), new(2.1f, 2.2f, 0.4f));

    /// <summary>Above a row of cards.</summary>
    static readonly HangarView Raised = From(new(-22f, 11.5f, 35f), new(0f, 0.4f, 0f));

    /// <summary>Left of a wide panel, below a row of cards.</summary>
    static readonly HangarView Below = From(new(-20.2f, 10.3f, 31.5f), new(-5.4f, 7.4f, -3.8f));

    /// <summary>Small things in front of glass.</summary>
    static readonly HangarView Small = From(new(-6.9f, 5.6f, 11f), new(0f, 4.5f, 0f)) with { Glass = true };

    /// <summary>Weapons stand on their own, left of a wide panel.</summary>
    static readonly HangarView Weapon = From(new(-6.2f, 6.4f, 14.6f), new(-2.1f, 2.5f, -1.2f));

    /// <summary>Weapons between two panels.</summary>
    static readonly HangarView WeaponBetween = From(new(-4.3f, 6.4f, 15.1f), new(-0.2f, 2.5f, -0.7f));

    /// <summary>The side that shows all parts of a plane, just below the lamps.</summary>
    static readonly Vector3 FromAbove = new(0f, 13f, 38f);

    /// <summary>From here planes are narrow enough for the room between two panels. Their tails reach to the right.</summary>
    static readonly Vector3 FromFront = new(-8f, 10f, 37f);

    static readonly Dictionary<string, HangarView> windows = new()
    {
        ["HangarBeforeBattleView"] = Centred(553f, 390f, FromFront),
        ["PartMainView"] = Centred(560f, 330f, FromAbove),
        ["HangarReformView"] = From(new(-25f, 12f, 35f), new(-5.5f, -0.5f, -4f)),
        ["PlaneInfoMainView"] = Centred(568f, 270f, FromFront),
        ["PlaneLevelMainView"] = Centred(600f, 320f, FromFront),
        ["ChipMainFrame"] = Centred(690f, 370f, FromAbove),
        ["RoomMainView"] = Below,
        ["QualifyingRoomView"] = Centred(690f, 505f, new(-22f, 5f, 31f)),
        ["HangarMainView"] = Raised,
        ["HangarBattleView"] = Centred(464f, 285f, new(-16f, 7f, 34f)),
        ["UserInfoMainView"] = Centred(1092f, 390f, FromFront),
        ["SingleModeView"] = Whole with { Glass = true },
        ["BagView"] = Small,
        ["ShopView"] = Small,
        ["LotteryView"] = Small,
        ["GoldLotteryView"] = Small,
        ["RechargeView"] = Small,
        ["HotSalesView"] = Small,
    };

    public static HangarView Of(string? window) => window is not null && windows.TryGetValue(window, out HangarView view) ? view : Whole;

    /// <summary>Planes are seen as their screen wants it, unless that looks at small things.</summary>
    public static HangarView Of(GoodsType type, string? window) => type switch
    {
        GoodsType.MISSILE_TYPE or GoodsType.FLAMEMISSILE_TYPE or GoodsType.CANNON_TYPE => window == "PlaneLevelMainView" ? WeaponBetween : Weapon,
        GoodsType.SPECIALSKILL_TYPE or (>= GoodsType.PLANE_EXP and <= GoodsType.BOX_TYPE) => Small,
        _ => Of(window) is { Glass: false } view ? view : Whole,
    };

    /// <summary>The plane stands at a point of a screen of 1280 by 720, between the panels. The hall ends 45 units away.</summary>
    static HangarView Centred(float x, float y, Vector3 side)
    {
        const float HalfWidth = 640f, HalfHeight = 360f, PixelsAtOne = 1031f, Distance = 44f;
        Vector3 plane = new(0f, 3f, 0f), ahead = -Vector3.Normalize(side), right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, ahead));
        Vector3 aside = right * (x - HalfWidth) + Vector3.Cross(ahead, right) * (HalfHeight - y);
        return new(plane - ahead * Distance - aside * (Distance / PixelsAtOne), Space.Look(ahead));
    }

    static HangarView From(Vector3 eye, Vector3 target) => new(eye, Space.Look(target - eye));
}
