/*
 * Fills the calendar when Redraw asks for it, and tells a click from a long press. The field
 * heldFor carries a press through the handlers: −1 means none, 0 or more is the time held, and
 * negative infinity means the reward was already shown. Touch begin starts the count, WatchHeldDay
 * advances it each frame, and OnDayClick resets it.
 */
using Saltwing.Engine.Ui;
using Saltwing.Game.ActivityView;
using Day = qxmsg.MSG_QX_GAME_DB_DATA_QIANDAO_R._QD;

namespace Saltwing.Game;

/// <summary>The sign-in calendar. A click signs in for today. A click on any other day, or a long press on today, shows that day's reward.</summary>
public sealed partial class ActivitiesView
{
    const float HoldSeconds = 1f;
    const int Open = 0, Ready = 1, Signed = 2;

    List<Day> days = [];
    int signedCount, heldDay;
    float heldFor = -1f;

    void BuildSignDays()
    {
        BasicSignDataProxy sign = GameDataManager.basicSignDataInfo;
        days = [.. sign.GetSignDays()];
        signedCount = sign.SignedDays;
        Pane.SighViewList.Visible = days.Count > 0;
        Pane.SighViewList.ItemRenderer = RenderDay;
        Pane.SighViewList.ItemCount = days.Count;
        Pane.itemSign.reddot.Visible = sign.CanSignToday();
        Pane.txtMissed.Text = I18n.Translate("activity/missed", parameterMagr.Instance.GetById(parameterMagr.DaysThatWait).value);
    }

    void RenderDay(int index, UiObject row)
    {
        // Days are signed in order, so the number of signed days is also the index of the next
        // one. With 3 signed and today still due, 0 to 2 are signed and 3 is ready. If today is
        // already signed, 2 is marked as today and 3 stays open.
        bool due = GameDataManager.basicSignDataInfo.CanSignToday() && index == signedCount;
        bool signedToday = !GameDataManager.basicSignDataInfo.CanSignToday() && index == signedCount - 1;
        var day = (SignViewListItem)row;
        day.ctor_sigh.SelectedIndex = index < signedCount ? Signed : due ? Ready : Open;
        day.ctor_day.SelectedIndex = due || signedToday ? 1 : 0;
        day.txtTime.Text = I18n.Translate("activity/day", index + 1);
        day.txtItemName.Text = ItemMgr.Instance.GetById(days[index].nItemId)?.name ?? "";
        day.itemslot.SetData(new ItemInfo { id = days[index].nItemId, num = days[index].nItemNum }, showQuality: false);
        day.OnTouchBegin.Set(() => (heldDay, heldFor) = (index, 0f));
        // Negative infinity must outlast the release, because the click that follows still has to
        // read it.
        day.OnTouchEnd.Set(() => heldFor = heldFor >= 0f ? -1f : heldFor);
        day.OnClick.Set(() => OnDayClick(day, index));
    }

    void WatchHeldDay()
    {
        if (heldFor < 0f)
            return;
        heldFor += World.Current.Clock.RealDelta;
        if (heldFor < HoldSeconds)
            return;
        // This stops the count, so the window opens once per press, and it makes OnDayClick
        // swallow the click that ends the press.
        heldFor = float.NegativeInfinity;
        Explain(days[heldDay]);
    }

    static void Explain(Day day) =>
        UIWindowManager.Instance.OpenWindow<ItemInfoWindow>(null, new ItemInfo { id = day.nItemId, num = day.nItemNum });

    void OnDayClick(UiObject day, int index)
    {
        bool read = float.IsNegativeInfinity(heldFor);
        heldFor = -1f;
        if (read)
            return;
        if (index == signedCount && GameDataManager.basicSignDataInfo.CanSignToday())
            day.Ask(() => GameDataManager.basicSignDataInfo.SendSign((ushort)index));
        else
            Explain(days[index]);
    }
}
