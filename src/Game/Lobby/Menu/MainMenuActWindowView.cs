/*
 * Shows the activities of the pop-up type as a row of tabs and an endless strip of pictures. Both
 * follow the order of popupActivities, so one index fits all three. A timer moves the strip every
 * four seconds while the window is shown, and a touch on either list stops it until release.
 * Whatever moves the strip, SyncTab sets the tab from the picture in view.
 */
using Saltwing.Engine.Ui;
using Activity = qxmsg.MSG_QX_ACT_ACTDATA_UPDATE_R._ACTDATA;

namespace Saltwing.Game;

/// <summary>Pictures about current activities, one after the other. It opens by itself once per run of the game.</summary>
public sealed class MainMenuActWindowView : SimpleWindow<MainMenuActWindow.ActWindow>
{
    const int Order = 997;
    const float SlideSeconds = 4f;

    List<Activity> popupActivities = [];

    public override bool IsPopup => true;

    protected override void OnInit()
    {
        base.OnInit();
        SortingOrder = Order;
        foreach (UiList list in (UiList[])[Pane.actBtnList, Pane.actImageList])
        {
            list.OnTouchBegin.Add(PauseSlide);
            list.OnTouchEnd.Add(ResumeSlide);
        }
        Pane.actBtnList.OnItemClick.Add(OnTabClick);
        Pane.closeBtn.OnClick.Add(CloseAndGoBack);
        Pane.actImageList.ItemRenderer = RenderImage;
        Pane.actImageList.SetVirtualAndEndless();
        Pane.actImageList.Scroll!.OnScrollEnd.Add(SyncTab);
    }

    protected override void OnShown()
    {
        base.OnShown();
        FillPopupActivities();
        Root.Timers.Add(SlideSeconds, 0, SlideNext);
    }

    protected override void OnHide()
    {
        base.OnHide();
        // Counterpart of the timer added in OnShown; otherwise the strip would go on sliding while
        // hidden.
        Root.Timers.Remove(SlideNext);
    }

    void FillPopupActivities()
    {
        UiList tabs = Pane.actBtnList;
        tabs.RemoveChildrenToPool();
        popupActivities = [.. BasicActProxy.Instance.GetActDataMap().Values.Where(a => a.nType == BasicActProxy.PopUp)];
        foreach (Activity activity in popupActivities)
            tabs.AddItemFromPool().Data = activity;
        Pane.actImageList.ItemCount = popupActivities.Count;
        Pane.actImageList.Scroll!.TouchDrags = popupActivities.Count > 1;
        // Without activities there is no tab to select and no picture to scroll to.
        if (popupActivities.Count == 0)
            return;
        tabs.SelectedIndex = 0;
        OnTabClick();
    }

    void OnTabClick()
    {
        Pane.actImageList.ScrollToItem(Pane.actBtnList.SelectedIndex);
        SyncTab();
    }

    void SyncTab() => Pane.actBtnList.SelectedIndex = Pane.actImageList.FirstInView;

    void SlideNext()
    {
        // The timer keeps running during a fight or with a single picture, but the strip stays
        // where it is.
        if (!SceneMgr.isFightScene && popupActivities.Count > 1)
            Pane.actImageList.Scroll!.StepRight();
    }

    void PauseSlide() => Root.Timers.Remove(SlideNext);

    void ResumeSlide()
    {
        // The check prevents a second timer, which would make the strip slide twice as often.
        // After a touch the four seconds start again.
        if (!Root.Timers.Has(SlideNext) && !SceneMgr.isFightScene)
            Root.Timers.Add(SlideSeconds, 0, SlideNext);
    }

    void RenderImage(int index, UiObject row)
    {
        var page = (MainMenuActWindow.ActImage)row;
        Activity activity = popupActivities[index];
        page.image.Url = activity.strPicContent;
        // An activity whose nData0 is 0 has no target to open, so its button is hidden.
        page.goBtn.Visible = activity.nData0 != 0;
        // Rows are reused for other activities, so the button carries the current one to
        // OnGoClick.
        page.goBtn.Data = activity;
        page.goBtn.OnClick.Set(OnGoClick);
    }

    void OnGoClick(UiEvent e)
    {
        var activity = (Activity)e.Sender.Data!;
        BasicActProxy.Instance.OpenActivityTarget(activity.nData0, activity.strButton, OnTargetOpened);
    }

    /// <summary>
    /// Closes the main menu as well as this window, once the activity's target has opened.
    /// </summary>
    void OnTargetOpened()
    {
        CloseAndGoBack();
        UIWindowManager.Instance.CloseWindow<MainMenuView>();
    }

    void CloseAndGoBack()
    {
        UIWindowManager.Instance.GoBack();
        Close();
    }
}
