/*
 * Lets the player turn through the chapters, pick a stage and start it. The state is chapterIndex
 * and selectedStage: arrows and scrolling go through ShowFirstOf, lobby messages through
 * SelectDefaultStage or SelectStage, and these paths meet in SelectStage. That method redraws the
 * chapter, hands the stage to PreFightInfo and fills the details. Code that moves to another
 * chapter has to set chapterIndex before it calls SelectStage, which reads the index but does not
 * change it. A click on the start button tests the lock again and prepares the stage once more
 * before the fight scene opens.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The campaign, with a map for each chapter and details of the selected stage. Parameters: the chapter to show first, counted from 0, and one
/// of its stages. Without parameters the next stage is selected.</summary>
public sealed class SingleModeView : SimpleWindow<SingleModesView.SingleModesFrame>
{
    const string MapAddress = "ui://SingleModesView/SingleModesLevelItem_";

    int selectedStage = Rows.FirstStage, chapterIndex;
    string[] rewardEntries = [];

    /// <summary>
    /// Only a second parameter of type int counts as a stage. With none, or with a chapter alone,
    /// StageRules picks the stage that follows from curSingleModeId.
    /// </summary>
    int DefaultStage => param is [_, int asked, ..] ? asked : StageRules.Next(GameDataManager.curSingleModeId);

    static List<Configs.GamechapterData> Chapters => GameChapterMgr.Instance.GetAllChapters();

    protected override bool HasCustomContent => true;

    public override void Close()
    {
        UIWindowManager.Instance.GoBack();
        base.Close();
    }

    protected override void OnInit()
    {
        AddPackage(PackageName);
        ContentPane = SingleModesView.SingleModesFrame.CreateInstance();
        Maps.WorldChart.Show(World.Current.View);
        base.OnInit();
        this.ListenLobby(ReceiveMsg.DATA_REFRESH_GAME_STAGE, SelectDefaultStage);
        this.ListenLobby<int>(ReceiveMsg.DATA_REFRESH_CLICK_GAME_STAGE, SelectStage);
        GameDataManager.curSelectSingleModeId = DefaultStage;
        // The renderer and the virtual mode are set before ItemCount, because the count is what
        // gives the list rows to draw.
        UiList maps = Pane.lstLevel;
        maps.ItemRenderer = RenderChapterItem;
        maps.SetVirtual();
        maps.ItemCount = Chapters.Count;
        maps.Scroll!.TouchDrags = false;
        // the wheel turns the maps, too
        maps.Scroll.OnScrollEnd.Add(() =>
        {
            // ShowChapter scrolls this list itself. It scrolls to chapterIndex, so the test is
            // false when that scroll ends, and the selected stage is not replaced by the first one
            // of the chapter.
            if (maps.FirstInView != chapterIndex)
                ShowFirstOf(maps.FirstInView);
        });
        SelectDefaultStage();
        // The pattern fits a single parameter only. [2] shows the first stage of the third
        // chapter, while [2, stage] keeps the stage selected above, whose chapter comes from
        // StageRules. A negative or too large chapter leaves the default selection.
        if (param is [int chapter and >= 0] && chapter < Chapters.Count)
            ShowFirstOf(chapter);
        Pane.btnBack.OnClick.Add(Close);
        Pane.btnSingleModesStart.OnClick.Add(OnStartStageClick);
        Pane.btnLeft.OnClick.Add(OnPrevChapter);
        Pane.btnRight.OnClick.Add(OnNextChapter);
    }

    protected override void OnShown()
    {
        base.OnShown();
        EquippedPlane.HideHangarModel();
        PointAtStart();
        Root.Focus(Pane.btnSingleModesStart);
    }

    /// <summary>
    /// Runs at the start and again when the stage data is refreshed, so a selection made by hand
    /// gives way to the default stage then.
    /// </summary>
    void SelectDefaultStage()
    {
        GameDataManager.curSelectSingleModeId = DefaultStage;
        chapterIndex = StageRules.ChapterFromStage(DefaultStage);
        SelectStage(DefaultStage);
    }

    /// <summary>
    /// The map pictures are numbered from 1 and the rows from 0, so row 0 loads the address that
    /// ends in 1.
    /// </summary>
    static void RenderChapterItem(int index, UiObject row) => ((SingleModesView.SingleLevelListItem)row).loaderLevel.Url = MapAddress + (index + 1);

    void OnPrevChapter() => ShowFirstOf(chapterIndex - 1);

    void OnNextChapter() => ShowFirstOf(chapterIndex + 1);

    /// <summary>
    /// Ignores a chapter outside the list, so the arrow handlers can pass chapterIndex - 1 or + 1
    /// unchecked. The chapter must have at least one stage, as the first id is read without a test.
    /// </summary>
    void ShowFirstOf(int chapter)
    {
        if (chapter < 0 || chapter >= Chapters.Count)
            return;
        chapterIndex = chapter;
        SelectStage(GameChapterMgr.GetStageIds(Chapters[chapter])![0]);
    }

    /// <summary>
    /// The order matters: ShowStageDetail, reached through SetStage, reads selectedStage and the
    /// state that SetGameData leaves in PreFightInfo.
    /// </summary>
    void SelectStage(int stage)
    {
        selectedStage = stage;
        ShowChapter();
        SetStage(Digits.Of(stage));
    }

    void SetStage(string stage)
    {
        PreFightInfo.Instance.SetGameData(stage);
        ShowStageDetail();
    }

    void ShowChapter()
    {
        // Comes before the range check, so the arrows are updated even if no chapter fits the
        // index.
        UpdateArrows();
        if (chapterIndex < 0 || chapterIndex >= Chapters.Count)
            return;
        Configs.GamechapterData row = Chapters[chapterIndex];
        // "A|B" gives the title A and the name B. A text without a bar leaves the name empty.
        string[] titles = row.chapterTitles.Split('|');
        Pane.singleModesTltleCom.txtTitle.Text = titles[0];
        Pane.singleModesTltleCom.txtName.Text = titles.ElementAtOrDefault(1) ?? "";
        Pane.lstLevel.ScrollToItem(chapterIndex, toStart: true);
    }

    /// <summary>
    /// With five chapters, index 0 shows only the right arrow, index 4 only the left one, and those
    /// between show both.
    /// </summary>
    void UpdateArrows()
    {
        Pane.btnLeft.Visible = chapterIndex > 0;
        Pane.btnRight.Visible = chapterIndex < Chapters.Count - 1;
    }

    /// <summary>Shows beginners where to press, if the stage can be started.</summary>
    void PointAtStart() => Pane.handCom.Visible = PreFightInfo.Instance.jumpToMainBattle && StageRules.IsOpen(selectedStage);

    void ShowStageDetail()
    {
        PointAtStart();
        if (GamestageMgr.Instance.tableData.Find(selectedStage) is not { } row)
            return;
        SingleModesView.SingleModesLevelRwdCom detail = Pane.singleModelLevelRwdCom;
        detail.txtLevel.Text = StageRules.Title(selectedStage);
        detail.ctor_Won.SelectedIndex = GameDataManager.gameDataStageDic.ContainsKey(selectedStage) ? 1 : 0;
        detail.loaderComapainImg.Url = ResPaths.PictureChapter + Maps.PlacePicture.Show(World.Current.View, row);
        // Up to three tasks are separated by bars. "a|b" fills the first two lines, empties the
        // third and hides task3.
        string[] tasks = row.taskTexts.Split('|');
        (detail.txtLevelTask_1.Text, detail.txtLevelTask_2.Text, detail.txtLevelTask_3.Text) = (Task(0), Task(1), Task(2));
        (detail.task2.Visible, detail.task3.Visible) = (tasks.Length > 1, tasks.Length > 2);
        string Task(int i) => tasks.ElementAtOrDefault(i) ?? "";

        Pane.singleModelLevelDetailCom.ShowArms(row.recommendLoadout);
        // Empty entries are dropped, because splitting an empty text would otherwise give one
        // entry and show a reward list with nothing in it. The result is kept in a field for
        // RenderRewardItem, which finds its entry by row index.
        rewardEntries = row.rewards.Split('|', StringSplitOptions.RemoveEmptyEntries);
        detail.rewards.Visible = rewardEntries.Length > 0;
        detail.listSingleModeRwd.ItemRenderer = RenderRewardItem;
        detail.listSingleModeRwd.SetVirtual();
        detail.listSingleModeRwd.ItemCount = rewardEntries.Length;

        Pane.txtLetter.Text = StageRules.Letter(selectedStage);
        Pane.letter.Visible = Pane.txtLetter.Text.Length > 0;

        // Also runs for locked stages, whose details stay readable while the button is grey and
        // names the reason.
        ShowStart(StageRules.IsOpen(selectedStage));
    }

    /// <summary>Updates the start button. For a locked stage it shows the reason.</summary>
    void ShowStart(bool open)
    {
        UiButton start = Pane.btnSingleModesStart;
        start.Greyed = !open;
        start.Title = I18n.Translate(open ? "menu/startStage" : "menu/stageLocked");
        start.Icon = start.Greyed ? "icon:lock" : "";
    }

    void RenderRewardItem(int index, UiObject row)
    {
        var slot = (Basics.itemSlot)row;
        // An entry is "id,amount", so "12,300" shows 300 of item 12. An entry with more or fewer
        // commas sets no data, and a part that is not a whole number throws.
        if (rewardEntries[index].Split(',') is [var id, var amount])
            slot.SetData(new() { id = int.Parse(id, CultureInfo.InvariantCulture), num = int.Parse(amount, CultureInfo.InvariantCulture) }, true);
        ItemTips.Explain(slot);
    }

    /// <summary>
    /// Tests the lock at the moment of the click and does not rely on how the button was last
    /// drawn.
    /// </summary>
    void OnStartStageClick()
    {
        if (StageRules.IsOpen(selectedStage))
            StartStage();
        else
            NoticeMgr.Instance.ShowTip(I18n.Translate("menu/stageLocked"));
    }

    void StartStage()
    {
        // if this stage cannot be prepared, the one selected before must not start instead
        if (!PreFightInfo.Instance.SetGameData(Digits.Of(selectedStage)))
            return;
        // The choice is stored only after SetGameData has succeeded, and before the scene changes.
        GameDataManager.curSelectSingleModeId = selectedStage;
        Settings.LastStage.Value = selectedStage;
        SceneMgr.EnterFightScene();
    }
}
