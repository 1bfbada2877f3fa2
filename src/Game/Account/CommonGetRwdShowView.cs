/*
 * Shows the picture and name of a single reward and closes on a click. If the second parameter is
 * true, closing also broadcasts the event that lets the waiting reward list go on.
 */
namespace Saltwing.Game;

/// <summary>Shows one reward, large. Parameters: the item, and whether a list of rewards continues after it.</summary>
public sealed class CommonGetRwdShowView : SimpleWindow<CommonView.GetRwdViewFrame>
{
    public override bool IsPopup => true;

    public override bool Celebrates => true;

    public void SetData(ItemInfo info)
    {
        // An id without an item row leaves the pane unchanged, and the window stays open until
        // clicked.
        if (ItemMgr.Instance.GetById(info.id) is not { } row)
            return;
        Pane.imgloader.Url = ItemURLUtil.GetItemUrl(row);
        Pane.getRwdCom.txtRwdName.Text = row.name;
    }

    protected override void OnInit()
    {
        base.OnInit();
        Pane.OnClick.Add(OnClose);
        ShowRewardFromParams();
    }

    void ShowRewardFromParams()
    {
        if (param is [ItemInfo info, ..])
        {
            SetData(info);
        }
        else
        {
            MyDebug.Debug.Log("there is no reward to show");
            OnClose();
        }
    }

    void OnClose()
    {
        // Read before param is emptied, since the broadcast below depends on it.
        bool more = param is [_, true];
        param = [];
        UIWindowManager.Instance.GoBack();
        Close();
        if (more)
            BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.DATA_CONTINUE_SHOWITEM);
    }
}
