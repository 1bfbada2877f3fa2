namespace Saltwing.Game;

/// <summary>The pages of the shop.</summary>
public enum ShopPart { HotSalesView, ShopView, LotteryView, RechargeView, GoldLotteryView, DiamondLotteryView }
