/*
 * Shows the items of one task box, handed over as screen parameter 0, and lets the player claim
 * them. OnClaimClick only sends the request; the claimed page appears when the get-back event runs
 * Redraw again.
 */
using Saltwing.Game.TaskView;

namespace Saltwing.Game;

/// <summary>Contents of a task box, with a button to claim them. Parameter: a <see cref="TaskRwdStatue"/>.</summary>
public sealed class TaskBoxRwdView : Screen<TaskBoxRwdWindow>
{
    public override bool IsPopup => true;

    protected override void Build()
    {
        RedrawOn(BasicActProxy.DATA_REFRESH_ACTIVITY_PLAYER_GET_BACK);
        Pane.clickPanel.OnClick.Add(GoBack);
        Pane.btnGet.OnClick.Add(OnClaimClick);
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.btnGet);
    }

    protected override void Redraw()
    {
        if (Given<TaskRwdStatue?>(0, null) is not { info: { } known, items.Count: > 0 } box)
            return;
        // The parameter's state was captured before this popup opened, so the map's current entry
        // wins and the captured one is only the fallback.
        Pane.ctol_isGet.SelectedIndex = BasicActProxy.PageOf(BasicActProxy.Instance.GetActStateMap().GetValueOrDefault(known.nActId, known));
        ItemTips.ShowExplained(Pane.listItem, box.items);
    }

    void OnClaimClick()
    {
        if (Given<TaskRwdStatue?>(0, null)?.info is { } task)
            Pane.btnGet.Ask(() => BasicActProxy.Instance.SendGetAct(task.nActId));
    }
}
