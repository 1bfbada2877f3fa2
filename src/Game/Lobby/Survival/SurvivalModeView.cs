/*
 * Lets the player pick a survival level, shows its place, recommended loadout and ranking, and
 * starts the fight. Build reads the levels from the mode's row and asks for the ranking of the
 * selected one; an answer triggers Redraw, which shows everything for the selected level.
 * ChooseStage redraws at once and asks the server only for rankings that are not yet in rankCache.
 * The buttons in levels and the ids in stageIds share their indexes, and nearly all methods find
 * the level through selectedStageId.
 */
using Saltwing.Engine.Ui;
using Saltwing.Game.SingleModesView;
using Rank = qxmsg.MSG_QX_TV_GET_GK_RANK_R._TVGKRANK;

namespace Saltwing.Game;

/// <summary>The survival mode: its levels, the player's loadout, and the best results.</summary>
public sealed class SurvivalModeView : Screen<SurvivalModesFrame>
{
    const int RanksShown = 10;

    /// <summary>Stands in places of the ranking that are still free.</summary>
    const string Free = "–";

    /// <summary>
    /// Rankings by stage id, kept as long as this view, so going back to a level needs no new
    /// request.
    /// </summary>
    readonly Dictionary<int, List<Rank>> rankCache = [];
    SurvivalModesLevelItemBtn[] levels = [];
    int[] stageIds = [];

    /// <summary>
    /// Needs stageIds to be filled and the selected index to lie within it; buttons without a stage
    /// are hidden for that reason.
    /// </summary>
    int selectedStageId => stageIds[Pane.level.SelectedIndex];

    protected override void Build()
    {
        levels = [Pane.btnSingleLevel_1, Pane.btnSingleLevel_2, Pane.btnSingleLevel_3, Pane.btnSingleLevel_4];
        Configs.SurvivalmodeData mode = SurvivalModeMgr.Instance.GetById(Rows.Survival)!;
        // The ids stand in one text with bars between them: "11|12" gives 11 and 12, and then only
        // the first two buttons are visible.
        stageIds = [.. mode.stageIds.Split('|').Select(static id => int.Parse(id, CultureInfo.InvariantCulture))];
        Pane.txtModeName.Text = mode.modeName;
        for (int i = 0; i < levels.Length; i++)
        {
            levels[i].Visible = i < stageIds.Length;
            levels[i].OnClick.Add(ChooseStage);
            if (levels[i].Visible)
                ShowLevel(levels[i], Stage(i));
        }
        Pane.btnSingleModesStart.OnClick.Add(OnStartClick);
        RedrawOn(BasicTvProxy.DATA_REFRESH_MSG_QX_TV_GET_GK_RANK);
        BasicTvProxy.Instance.SendTvGetGkRank(selectedStageId);
    }

    /// <summary>Shows the number of waves in a level, and its pay.</summary>
    static void ShowLevel(SurvivalModesLevelItemBtn level, Configs.SurvivalstageData stage)
    {
        // One entry for each wave: 100, 150 and 200 mean three waves that pay from 100 to 200. A
        // missing map gives an empty list, and so 0 waves and 0 gold.
        List<int> gold = Map_SurvivalDataMgr.Instance.GetById(stage.missionIndex)?.goldList ?? [];
        level.txtLevel.Text = I18n.Translate("common/pair", stage.stageName, I18n.Translate("survival/waves", gold.Count));
        IEnumerable<string?> besides = Things.Parse(BattlePayMgr.Instance.tableData.Get("wave").rewards)
            .Select(static thing => ItemMgr.Instance.GetById(thing.id)?.Counted(thing.num));
        level.txtPay.Text = I18n.Translate("survival/pays", gold.FirstOrDefault(), gold.LastOrDefault(), gold.Count, string.Join(", ", besides));
    }

    /// <summary>
    /// Redraw must come before the look into rankCache, because ShowRanks stores the latest answer
    /// there and may make the request needless.
    /// </summary>
    void ChooseStage()
    {
        Redraw();
        ShowGuideLine();
        if (!rankCache.ContainsKey(selectedStageId))
            BasicTvProxy.Instance.SendTvGetGkRank(selectedStageId);
    }

    Configs.SurvivalstageData Stage(int level) => SurvivalStageMgr.Instance.GetById(stageIds[level])!;

    protected override void OnShown()
    {
        base.OnShown();
        EquippedPlane.HideHangarModel();
        ShowGuideLine();
        Root.Focus(Pane.btnSingleModesStart);
    }

    /// <summary>
    /// Also runs when a ranking arrives, so it must be harmless to repeat for the same level.
    /// </summary>
    protected override void Redraw()
    {
        Configs.SurvivalstageData stage = Stage(Pane.level.SelectedIndex);
        PreFightInfo.Instance.SetSurvivalGameData(Digits.Of(selectedStageId));
        Pane.rightCom.txtLevel.Text = stage.stageName;
        Pane.place.Url = ResPaths.PictureChapter + Maps.PlacePicture.ShowLarge(World.Current.View, stage.terrainName);
        Pane.singleModelLevelDetailCom.ShowArms(stage.recommendLoadout);
        ShowRanks();
    }

    /// <summary>Draws a line from the selected level to its loadout. Not needed if there is only one level.</summary>
    void ShowGuideLine()
    {
        Pane.testLine.Visible = stageIds.Length > 1;
        UiObject point = levels[Pane.level.SelectedIndex].loaderLinePoint;
        // Goes through root coordinates, because the point lies inside a button while the line is
        // placed in the pane.
        Vector2 from = Pane.RootToLocal(point.LocalToRoot(default));
        Pane.testLine.Position = from;
        // The line reaches down to the loadout: from 200 to a panel at 520 it is 320 long. If the
        // point lies lower than the panel, the length is 0 instead of negative.
        Pane.tlLine.SetValue("length", 2f, MathF.Max(0f, Pane.singleModelLevelDetailCom.Y - from.Y));
        Pane.tlLine.Play();
    }

    void ShowRanks()
    {
        MSG_QX_TV_GET_GK_RANK_R answer = BasicTvProxy.Instance._msg_qx_tv_get_gk_rank_r;
        // Stored under the id in the answer, not under the selected one, so a late answer for
        // another level does not appear in the wrong ranking. An answer with id 0 is left out.
        if (answer.nGKId != 0)
            rankCache[answer.nGKId] = [.. answer.ltGK];
        // Fills the ranking up to ten rows: three results and ten empty ones make 13, of which the
        // first ten stay, seven of them free.
        Rank[] ranks = [.. rankCache.GetValueOrDefault(selectedStageId, []).Concat(Enumerable.Repeat(new Rank(), RanksShown)).Take(RanksShown)];
        UiList list = Pane.rightCom.lstRankLevel;
        // Set again each time, because the renderer holds on to the array of this call and would
        // otherwise draw the old ranking.
        list.ItemRenderer = (index, item) =>
        {
            var row = (SuiviviorModesItemRenderer)item;
            row.txtRank.Text = Digits.Of(index + 1);
            row.txtWave.Text = ranks[index].nData == 0 ? Free : I18n.Translate("survival/wave", ranks[index].nData);
            row.txtTime.Text = ranks[index].nTimes == 0 ? Free : TimeUtil.FormatHms(ranks[index].nTimes);
        };
        list.ItemCount = ranks.Length;
        // The text is empty if the player has no record here or one without a wave.
        Pane.rightCom.txtBest.Text = TableSet.Current.Player.SurvivalRecord(selectedStageId) is { Waves: > 0 } best
            ? I18n.Translate("survival/best", best.Waves) : "";
    }

    void OnStartClick()
    {
        // The choice must be stored before the scene changes, because the index of the selected
        // level belongs to this view.
        GameDataManager.curSelectSingleModeId = selectedStageId;
        Settings.LastSurvivalStage.Value = selectedStageId;
        SceneMgr.EnterFightScene();
    }
}
