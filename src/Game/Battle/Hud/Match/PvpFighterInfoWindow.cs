/*
 * Fills a popup with the scores of both sides and a row for each pilot, in SetData, which
 * PvpInfoCom calls right after it opens the window. Rows come from the pools of the two lists, so
 * SetData empties both lists before it fills them. Clicks on touchClose reach Close only after the
 * guard time, while the keys given in OnShown do not wait for it.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Scoreboard of a battle between players, with the scores at the time it opens. A touch or a key closes it.</summary>
public sealed class PvpFighterInfoWindow : SimpleWindow<Pvp.PvpFightInfoDetail>
{
    /// <summary>Seconds in which touches are ignored, so that the one that opened the window does not close it.</summary>
    const float Guard = 0.5f;

    public override bool IsPopup => true;

    public void SetData(int blue, int red, PvpFightInfoItemData[] rows)
    {
        // With strongholds the arguments blue and red are not used: each side's score is the sum
        // of its rows, so rows with 30 and 45 points give 75.
        bool holds = PreFightInfo.Instance.PvpDetailMode == PvpModes.StrongHold;
        (Pane.blueScore.Text, Pane.redScore.Text) = holds
            ? (Digits.Of(Sum(rows, true)), Digits.Of(Sum(rows, false)))
            : (Digits.Of(blue), Digits.Of(red));
        Pane.blueScoreTitle.Visible = Pane.redScoreTitle.Visible = holds;
        Pane.blueList.RemoveChildrenToPool();
        Pane.redList.RemoveChildrenToPool();
        foreach (PvpFightInfoItemData row in rows)
            Show((Pvp.PvpPlayerTopItem)(row.camp == Camps.Blue ? Pane.blueList : Pane.redList).AddItemFromPool(), row, holds);
        Pane.blueList.Squeeze();
        Pane.redList.Squeeze();
        DelayShowTouch();
    }

    void DelayShowTouch()
    {
        Pane.touchClose.Touchable = false;
        Root.Timers.Add(Guard, 1, () => Pane.touchClose.Touchable = true);
    }

    protected override void OnInit()
    {
        base.OnInit();
        Pane.touchClose.OnClick.Add(Close);
    }

    protected override void OnShown()
    {
        base.OnShown();
        CloseAt(static input => input.Pressed(KeyTable.Scores) || input.Pressed(KeyTable.Pause));
    }

    /// <summary>
    /// The comparison reads from the left, as (camp == Blue) == blue. False therefore picks each
    /// row that is not Blue, the same split by which SetData chooses the list.
    /// </summary>
    static int Sum(PvpFightInfoItemData[] rows, bool blue) => rows.Where(row => row.camp == Camps.Blue == blue).Sum(static row => row.strongHoldScore);

    static void Show(Pvp.PvpPlayerTopItem item, PvpFightInfoItemData row, bool holds)
    {
        (item.redBg.Visible, item.blueBg.Visible) = (row.camp == Camps.Red, row.camp == Camps.Blue);
        item.nickNameTxt.Text = row.nickName;
        item.lvTxt.Text = I18n.Translate("menu/level", row.lv);
        (item.killNumTxt.Text, item.deadNumTxt.Text, item.assistsNumTxt.Text) = (Digits.Of(row.killNum), Digits.Of(row.deadNum), Digits.Of(row.assitsNum));
        item.scoreTxt.Visible = holds;
        item.scoreTxt.Text = Digits.Of(row.strongHoldScore);
        item.myPlayerBg.Visible = row.id == GameDataManager.basicPlayerInfo.nUserId;
        item.vipFrame.Visible = item.vipLvTxt.Visible = false;
        item.planeNameTxt.Text = PlaneConfigureMgr.Instance.GetPlaneName(row.planeCode);
        item.planeIcon.Url = SkinIcons.GetSkinIcon(row.planeSkinId);
    }
}
