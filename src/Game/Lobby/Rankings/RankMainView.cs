/*
 * Shows leaderboards chosen in three steps: category, board, and mode or season. A choice at one
 * step resets the steps below it and ends in RequestBoard, which asks the server and hides the old
 * result. The answer arrives in BasicFightProxy.rankInfo and is announced by an event, on which
 * ShowBoard fills the list and the player's own row. The plane beside the list belongs to the
 * player himself until another row is clicked.
 */
using Saltwing.Engine.Ui;
using Saltwing.Game.RankView;
using Board = qxmsg.MSG_QX_FIGHT_GET_PAIHANG_FIGHT._PH;

namespace Saltwing.Game;

/// <summary>The leaderboards: campaign progress, battles by mode, and the ranked season. Parameter: the category to select first, counted from 1.</summary>
public sealed class RankMainView : Screen<RankListViewFrame>
{
    /// <summary>
    /// The first three are categories counted from 1. ThisSeason is no category but a placeholder
    /// id, which RequestBoard replaces with the number of the current season.
    /// </summary>
    const int Story = 1, Battles = 2, Season = 3, ThisSeason = -1;

    static readonly Board[] boards = Enum.GetValues<Board>();

    /// <summary>Current entries of the lists.</summary>
    List<Board> shownBoards = [];
    /// <summary>
    /// Index for index the entries of the side list; its renderer and RequestBoard both look up
    /// their id here.
    /// </summary>
    List<int> shownIds = [];

    static MSG_QX_RANK_DBDATA_SEASON_R CurrentSeason => BasicRankProxy.Instance._msg_qx_rank_dbdata_season_r;

    /// <summary>
    /// Without a selection the index is −1, which is raised to 0 and so gives the first category.
    /// </summary>
    int Category => Math.Max(0, Pane.leftSideList.SelectedIndex) + 1;

    Board Selected => shownBoards[Math.Max(0, Pane.upperList.SelectedIndex)];

    protected override void Build()
    {
        this.ListenLobby(ReceiveMsg.RECEIVE_RANK_INFO, ShowBoard);
        BindRankWindow();
        BuildRankCategories();
    }

    void BindRankWindow()
    {
        // The renderers are bound here before BuildRankCategories and Redraw set any counts,
        // because they read shownBoards and shownIds by index.
        Pane.leftSideList.OnItemClick.Add(OnRankCategoryClick);
        Pane.upperList.ItemRenderer = (index, row) => ((UiButton)row).Title = I18n.Translate($"rank/board{(int)shownBoards[index]}");
        Pane.upperList.OnItemClick.Add(OnRankBoardClick);
        Pane.type1SideList.ItemRenderer = (index, row) => ((UiButton)row).Title = ModeDataMgr.Instance.tableData.Find(shownIds[index])?.name ?? "";
        Pane.type1SideList.OnItemClick.Add(RequestBoard);
        Pane.type1MainList.SetVirtual();
        Pane.type1MainList.ItemRenderer = RenderBoardRow;
        Pane.type1MainList.OnItemClick.Add(() => ShowPlayerPlane(BasicFightProxy.Instance.rankInfo!.ltUser[Pane.type1MainList.SelectedIndex]));
        Pane.myRankInfo.OnClick.Add(ShowOwnPlane);
        Pane.rankTip.helpButton.OnClick.Add(ShowRankHelp);
    }

    void BuildRankCategories()
    {
        string[] icons = ["icon:campaign", "icon:versus", "icon:trophy"];
        Pane.leftSideList.ItemRenderer = (index, row) =>
            (((UiButton)row).Title, ((UiButton)row).Icon) = (I18n.Translate($"rank/category{index + 1}"), icons[index]);
        Pane.leftSideList.ItemCount = icons.Length;
        // The parameter counts from 1 and the list from 0: the 3 that the ranked screen passes
        // selects the third entry, the season.
        Pane.leftSideList.Select(Given(0, Story) - 1);
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.leftSideList.ItemAt(Category - 1));
    }

    /// <summary>
    /// Goes through the whole chain again, so a redraw returns to the first board of the category
    /// and sends a new request.
    /// </summary>
    protected override void Redraw() => OnRankCategoryClick();

    protected override void OnHide()
    {
        Pane.rightShowCom.planeContainer.Clear();
        base.OnHide();
    }

    void OnRankCategoryClick()
    {
        const int BoardsACategory = 1000;
        // The thousands of a board's number are its category: a board numbered 2001 would give
        // 2001 / 1000 = 2 and belong to the battles. The list must be replaced before Selected is
        // read, which indexes into it.
        shownBoards = [.. boards.Where(board => (int)board / BoardsACategory == Category)];
        Pane.upperList.ItemCount = shownBoards.Count;
        Pane.upperList.Select(0);
        OnRankBoardClick();
    }

    void OnRankBoardClick()
    {
        shownIds = GetBoardIds(Category);
        // Only the battles have more than one id, so only they get the page with the side list.
        Pane.rankType.SelectedIndex = shownIds.Count > 1 ? 0 : 1;
        Pane.type1SideList.ItemCount = shownIds.Count;
        Pane.type1SideList.Select(0);
        Pane.rankScoreText.Text = I18n.Translate($"rank/board{(int)Selected}");
        ShowSeasonInfo();
        RequestBoard();
    }

    /// <summary>Modes of the game, or the season, by which a category is divided.</summary>
    static List<int> GetBoardIds(int category) => category switch
    {
        Battles => [Rows.Duel, Rows.FreeFight],
        Season => [ThisSeason],
        _ => [0],
    };

    static void RenderBoardRow(int index, UiObject row)
    {
        MSG_QX_FIGHT_GET_PAIHANG_FIGHT_R info = BasicFightProxy.Instance.rankInfo;
        ((RankListViewType1MainListItem)row).SetData(info.ltUser[index], index + 1, (Board)info.ePH, own: false);
    }

    static void ShowRankHelp() => NoticeMgr.Instance.ShowHelpTip(I18n.Translate("rank/help"));

    void RequestBoard()
    {
        int id = shownIds[Math.Max(0, Pane.type1SideList.SelectedIndex)];
        // The season's number is looked up at the moment of sending, so a season that arrived
        // after the list was built is still asked for correctly.
        BasicFightProxy.Instance.SendFightGetPaihangFight(new() { ePH = Selected, nRankId = id == ThisSeason ? CurrentSeason.nRankId : id });
        Pane.type1MainList.ScrollToItem(0);
        // The page for an empty board serves as the waiting state too, which is why its text is
        // blanked until ShowBoard sets it.
        Pane.rankListNum.SelectedIndex = 1;
        // the text for an empty board stays hidden until the answer has come
        Pane.NoRankInfoText.Text = "";
        Pane.rightShowCom.Visible = Pane.myRankInfo.Visible = false;
    }

    void ShowBoard()
    {
        // Drops an answer for a board that the player has left in the meantime. With nothing
        // received yet there is nothing to show.
        if (BasicFightProxy.Instance.rankInfo is not { } info || (int)info.ePH != (int)Selected)
            return;
        Pane.rankListNum.SelectedIndex = info.ltUser.Count > 0 ? 0 : 1;
        Pane.NoRankInfoText.Text = Root.Translate("Nobody is ranked here yet");
        Pane.type1MainList.ItemCount = info.ltUser.Count;
        Pane.myRankInfo.Visible = info.ltUser.Count > 0;
        // The server sends the player's place and score apart from the list, so the row is made
        // from local data with that score.
        Pane.myRankInfo.SetData(MakeOwnEntry(info.nDataSeft), info.nIndexSeft, Selected, own: true);
        if (info.ltUser.Count > 0)
            ShowOwnPlane();
    }

    void ShowOwnPlane()
    {
        // Takes the mark off the list, since the plane shown is no longer that of a row there.
        Pane.type1MainList.SelectedIndex = -1;
        // The score may be 0 here because ShowPlayerPlane uses only the name, the plane and its
        // skin.
        ShowPlayerPlane(MakeOwnEntry(0));
    }

    /// <summary>
    /// Builds an entry of the same type as those from the server, so that the own row and the plane
    /// panel can treat both alike. The score travels in nTaoPaoLeft, and an icon id that is not a
    /// number becomes 0.
    /// </summary>
    static _USERSHOW MakeOwnEntry(int score)
    {
        BasicPlayerInfo player = GameDataManager.basicPlayerInfo;
        MSG_QX_PLANE_CFG_DATA_R plane = BasicPlaneProxy.Instance.curEquipedPlaneData;
        return new()
        {
            nUserId = player.nUserId, strNick = player.strNick ?? "", nLevel = player.nLevel, nVIPLevel = player.vipLv, nPlaneId = plane.nPlaneId,
            nIconId = int.TryParse(player.nIconId, CultureInfo.InvariantCulture, out int face) ? face : 0,
            nPMissileId = plane.nMisId, nPCannonId = plane.nCanId, nPSkinId = plane.nSkin, nTaoPaoLeft = score,
            nRankLevel = BasicRankProxy.Instance._msg_qx_rank_data_user_season_r.nLevel,
        };
    }

    void ShowPlayerPlane(_USERSHOW user)
    {
        Pane.rightShowCom.Visible = true;
        Pane.rightShowCom.playerName.Text = user.strNick;
        Pane.rightShowCom.playerPlaneName.Text = PlaneConfigureMgr.Instance.tableData.Find(user.nPlaneId)?.name ?? "";
        Pane.rightShowCom.planeContainer.ShowHangarModel(user.nPlaneId, user.nPSkinId);
    }

    void ShowSeasonInfo()
    {
        // The texts are filled for every category, but the panel is visible only for the season.
        Pane.rankTip.Visible = Category == Season;
        Pane.rankTip.rankId.Text = BasicRankProxy.SeasonText(CurrentSeason.nRankId);
        Pane.rankTip.rankTime.Text = BasicRankProxy.Instance.GetSeasonDateText();
    }
}
