/*
 * Shows two monthly cards side by side and lets the player claim the daily reward or buy more
 * time. The screen passes each CardCom its id and record, again after every mail or activity
 * message it listens to. SetCardState stores the id first, and Offer, ForMoney and the claim
 * button derive their data from it. A purchase goes to the platform's payment if ForMoney finds a
 * product, or else through the shop offer.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game
{
    /// <summary>The monthly cards: their daily rewards and the time left.</summary>
    public sealed class MoonCarMainView : Screen<MoonCardView.MoonCardFrame>
    {
        public override bool IsPopup => true;

        protected override void Build()
        {
            RedrawOn(BasicEmailProxy.MSG_QX_EMAIL_TKA_R_CALL, BasicActProxy.DATA_REFRESH_ACTIVITY_ID, BasicActProxy.DATA_REFRESH_ACTIVITY_PLAYER_GET_BACK);
            Pane.bg.GetChild("closeButton")?.OnClick.Add(GoBack);
        }

        protected override void Redraw()
        {
            Pane.moonCarCom.SetCardState(Rows.PatrolCard, BasicEmailProxy.Instance.GetMonthCard(Rows.PatrolCard));
            Pane.supMoonCarCom.SetCardState(Rows.WorkshopCard, BasicEmailProxy.Instance.GetMonthCard(Rows.WorkshopCard));
        }
    }
}

namespace Saltwing.Game.MoonCardView
{
    partial class CardCom
    {
        /// <summary>
        /// Both are set by SetCardState and read later by the click handlers, so a click acts on
        /// the state drawn last.
        /// </summary>
        int card, claimTask;

        /// <summary>
        /// Null as long as the goods list has no entry for this card; the buy button then keeps its
        /// old text.
        /// </summary>
        MSG_QX_GAME_DBDATA_SHOP_R._SHOP? Offer =>
            GameDataManager.basicShopDataInfo.GoodsList.Find(goods => goods.nShopId == Rows.GoodsOfCard(card));

        /// <summary>Shows the card's state. It is still valid in the second in which it ends.</summary>
        public void SetCardState(int id, MSG_QX_EMAIL_TKA_R._TKA? record)
        {
            // Has to come before Offer, ForMoney and RefreshClaimButton, which all read this
            // field.
            card = id;
            // The record holds the end as a time on the server's clock, in seconds, despite its
            // name. Without a record the end counts as 0, which makes left far below zero and the
            // card inactive.
            int left = (record?.nLeftTimes ?? 0) - TimeUtil.ServerNow();
            isActivate.SelectedIndex = left >= 0 ? 1 : 0;
            Configs.itemData? goods = ItemMgr.Instance.GetById(Rows.GoodsOfCard(id));
            Title = goods?.name ?? "";
            timeText.Text = left >= 0 ? I18n.Translate("shop/cardLeft", TimeUtil.FormatDuration(left, 0)) : goods?.desc ?? "";
            if (Offer is { } offer)
            {
                // Below the required level the button is grey and names that level instead of a
                // price.
                activateBtn.Greyed = offer.nLimttParam > GameDataManager.basicPlayerInfo.nLevel;
                string price = ForMoney is { } product ? SynthesizeShoppingView.RechargeItem.Price(product) : I18n.Translate("shop/cardDiamonds", offer.nCost);
                activateBtn.Title = activateBtn.Greyed ? I18n.Translate("hangar/shopLater", offer.nLimttParam)
                    : I18n.Translate(left >= 0 ? "shop/cardLonger" : "shop/cardPrice", price);
            }
            RefreshClaimButton(left);
        }

        partial void OnConstructed()
        {
            getBtn.OnClick.Add(ClaimCardReward);
            activateBtn.OnClick.Add(BuyMonthCard);
        }

        /// <summary>Shows whether today's reward can be claimed. A card ends at midnight, so the reward of its last day is the last one.</summary>
        void RefreshClaimButton(int left)
        {
            const int Day = 24 * 60 * 60;
            // The reward's task is the last entry of the card's activity. Without an activity it
            // is 0.
            claimTask = BasicActProxy.Instance.GetActMsg(card)?.actDetail?.LastOrDefault()?.nActId ?? 0;
            bool waits = BasicActProxy.Instance.GetActStateMap().GetValueOrDefault(claimTask)?.nStatus == BasicActProxy.ReadyToClaim;
            getBtn.isHave.SelectedIndex = waits ? 0 : 1;
            // A day has 86400 seconds. After a claim with 90000 seconds left the text is
            // "shop/cardTaken", as another reward follows; with 3600 left it is "layout/Taken".
            getBtn.Title = I18n.Translate(waits ? "shop/cardTake" : left > Day ? "shop/cardTaken" : "layout/Taken");
            // Grey also for an expired card, even if its task still waits to be claimed.
            getBtn.Greyed = left < 0 || !waits;
        }

        void ClaimCardReward() => getBtn.Ask(() => BasicActProxy.Instance.SendGetAct(claimTask));

        /// <summary>The card as a product for money, or null on a server without a store, where it costs diamonds.</summary>
        Configs.PayData? ForMoney => PayTool.HasStore ? PayDataMgr.Instance.tableData.Find(card) : null;

        void BuyMonthCard()
        {
            if (ForMoney is { } product)
                PlatformTool.PlatformPayHC(product.productId, product.priceCents, product.diamonds + product.bonusDiamonds);
            else if (Offer is { } offer)
                SynthesizeShoppingView.ShopView.AskToBuy(offer, activateBtn);
        }
    }
}
