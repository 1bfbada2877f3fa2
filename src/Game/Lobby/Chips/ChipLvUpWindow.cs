/*
 * Presents a finished upgrade plan and sends it once confirmed. The plan arrives as a window
 * parameter, and Redraw only totals its records, so the costs and level counts must already agree
 * when the window opens. Confirming runs Send, which leaves the window open; it closes when the
 * lobby reports a chip upgrade.
 */
namespace Saltwing.Game;

/// <summary>Asks before chips are upgraded, and shows the gain and the price. Parameters: the plan,
/// whether it covers all chips, and the loadout's slot.</summary>
public sealed class ChipLvUpWindow : Dialog<Hangar.ChipLevelUpWindow>
{
    const int OneChip = 0;

    List<ChipLevelUpData> plan = [];

    protected override void Build()
    {
        plan = Given<List<ChipLevelUpData>>(0, []);
        Pane.isOnekey.SelectedIndex = Given(1, OneChip);
        this.ListenLobby<int>(ReceiveMsg.RECEIVE_CHIP_LEVELUP, _ => GoBack());
        Pane.ChipLevelUpBtn.OnClick.Add(() => Pane.ChipLevelUpBtn.Ask(Send));
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.ChipLevelUpBtn);
    }

    protected override void Redraw()
    {
        Dictionary<string, ChipAttrListData> pilots = [], missions = [];
        foreach (ChipLevelUpData chip in plan)
        {
            ChipValue.Add(pilots, chip.chipId, pvp: true, chip.Result);
            ChipValue.Add(missions, chip.chipId, pvp: false, chip.Result);
        }
        Pane.curAttrList.SetData(pilots);
        Pane.nextAttrList.SetData(missions);
        // Levels 3 and 5 with 2 and 0 planned steps show 8 and then 10.
        int levels = plan.Sum(chip => ChipMgr.Instance.GetById(chip.chipId)!.level);
        Pane.CurLevel.Text = levels.ToString(CultureInfo.InvariantCulture);
        Pane.NextLevel.Text = (levels + plan.Sum(chip => chip.levelUpNum)).ToString(CultureInfo.InvariantCulture);
        // Only the first record gets icons; in a plan for all chips, that is the one sorted first.
        if (plan.Count > 0)
        {
            Pane.ChipItem.SetData(plan[0].chipId, 0);
            Pane.NextChipItem.SetData(plan[0].Result, 0);
        }
        // The text gets the difference without its sign: 300 owned at a price of 500 gives 200
        // lacking, 500 owned at 300 gives 200 left over.
        int cost = plan.Sum(chip => chip.money);
        long owned = GameDataManager.GetItemCount(Rows.Silicon);
        Pane.money.Text = I18n.Translate(owned < cost ? "chip/lacks" : "chip/silicon", owned, Math.Abs(owned - cost));
        Pane.ChipLevelUpBtn.Title = I18n.Translate("chip/raiseFor", cost);
        Pane.ChipLevelUpBtn.Greyed = owned < cost;
    }

    /// <summary>Sends the upgrades. Each single level is an entry of its own.</summary>
    void Send()
    {
        MSG_QX_PLANE_CFG_DATA_R slot = BasicPlaneProxy.Instance.planeCfgDataDic[Given(2, 0)];
        // A record with levelUpNum 3 becomes three equal entries, and one with 0 becomes none, so
        // chips that gained no level drop out here.
        List<MSG_QX_CHIP_LEVEL._CHIP> steps =
            [.. plan.SelectMany(chip =>
                Enumerable.Range(0, chip.levelUpNum).Select(_ =>
                    new MSG_QX_CHIP_LEVEL._CHIP { nPlaneGrade = chip.gradeType, nPlaneGradePos = chip.gradeIndex }))];
        Requests.NetSendChipLevelUp(slot.nPlaneId, slot.nChipPage, steps);
    }
}
