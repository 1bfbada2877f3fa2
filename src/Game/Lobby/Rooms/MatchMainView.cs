/*
 * Presents both sides of a coming battle and, when opened with a fight message, starts the
 * connection to its room at the same time. The names, skins and ranks come from
 * GameDataManager.basicRoomDataInfo, which must be filled before the window is shown. Two things
 * then run side by side: a timer that opens the gate after the reading time, and RoomServiceLobby,
 * which polls isLoadingFinish and enters the battle only when the room is connected and the gate
 * is open. The gate has to be closed before the connection starts.
 */
using Room = qxmsg.MSG_QX_FIGHT_ORD_ROOM_DATA_INFO_R;
using Saltwing.Engine.Ui;
using Saltwing.Game.Maps;

namespace Saltwing.Game;

/// <summary>Shows the players of both sides, and meanwhile connects to the battle's room.</summary>
public sealed class MatchMainView : SimpleWindow<MatchView.MatchFrame>
{
    sealed class Gate
    {
        /// <summary>
        /// Starts open, so that RoomServiceLobby waits for the connection alone unless a versus
        /// screen has closed the gate.
        /// </summary>
        public bool Open = true;
    }

    /// <summary>
    /// Serves both as the reading time and as the length of the percentage animation in Fill, so
    /// the two end together.
    /// </summary>
    const float Seconds = 5f;

    /// <summary>Seconds until the player is told that the room does not answer.</summary>
    const float Patience = 6.5f;

    /// <summary>
    /// Turns the tween's share into per cent, rounded up: a share of 0.425 gives 42.5 and is shown
    /// as 43%.
    /// </summary>
    const int Whole = 100;

    public override bool LeadsOn => true;

    /// <summary>Whether the player has had time to read the screen.</summary>
    public static bool isLoadingFinish
    {
        get => Session.Get<Gate>().Open;
        private set => Session.Get<Gate>().Open = value;
    }

    protected override void OnShown()
    {
        base.OnShown();
        // Only a list of exactly one fight message starts anything. Otherwise the slots are not
        // filled and no connection begins.
        if (param is [MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R fight])
            ShowVersus(fight);
    }

    void ShowVersus(MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R fight)
    {
        FillSlots();
        // Must come before HandOffToBattle: a gate left open by an earlier battle would let a fast
        // connection skip the reading time.
        isLoadingFinish = false;
        // The handler touches only the session's gate and not the window, so unlike the timer
        // below it needs no check of Disposed.
        Root.Timers.Add(Seconds, 1, OnLoadingTimeUp);
        if (fight.nRoomId != 0)
            HandOffToBattle(fight);
        Root.Timers.Add(Patience, 1, () =>
        {
            // Stage leaves Joining as soon as the room has let the player in, so the text appears
            // only while the first connection is still being tried.
            if (!Disposed && RoomServiceLobby.Instance.Stage == RoomStage.Joining)
                Pane.waitText.Text = I18n.Translate("pvp/knocking", fight.wRoomServicePort);
        });
    }

    static void OnLoadingTimeUp() => isLoadingFinish = true;

    void FillSlots()
    {
        MatchView.LeftMatchItem[] blue = [Pane.user_1, Pane.user_2, Pane.user_3, Pane.user_4, Pane.user_5];
        MatchView.LeftMatchItem[] red = [Pane.user_6, Pane.user_7, Pane.user_8, Pane.user_9, Pane.user_10];
        // Hidden first because FillSide touches only as many slots as there are players: with
        // three on a side, the last two stay hidden.
        foreach (MatchView.LeftMatchItem slot in (IEnumerable<MatchView.LeftMatchItem>)[.. blue, .. red])
            slot.PlayerInfoGroup.Visible = slot.Visible = false;
        BasicRoomDataInfo room = GameDataManager.basicRoomDataInfo;
        FillSide(blue, Pane.txt_BlueOthers, room.Users.Where(static user => user.eZhenYing == EZY.EZY_A));
        FillSide(red, Pane.txt_RedOthers, room.Users.Where(static user => user.eZhenYing == EZY.EZY_B));
        if (MapDataMgr.Instance.tableData.Find(room.Room.wMapId) is { } map)
            Pane.place.Url = ResPaths.PictureChapter + PlacePicture.Show(World.Current.View, map.mapTerrain);
        if (ModeDataMgr.Instance.tableData.Find(room.Room.wModelId) is not { } mode)
            return;
        Pane.txt_ModeName.Text = GameDataManager.teamType == RoomMatchType.RANK_TYPE ? I18n.Translate("rank/battle", mode.name) : mode.name;
        Pane.text_VictoryConditions.Text = mode.GoalInTime;
    }

    /// <summary>Fills the slots of one side. Players without a slot are listed below.</summary>
    void FillSide(MatchView.LeftMatchItem[] slots, UiText others, IEnumerable<Room._USER> side)
    {
        // Copied to an array because the filtered sequence is needed twice, for the slots and for
        // the names left over.
        Room._USER[] all = [.. side];
        foreach ((MatchView.LeftMatchItem slot, Room._USER user) in slots.Zip(all))
            Fill(slot, user);
        // With seven players and five slots, the last two names are joined here. With five or
        // fewer the result is empty, which clears the text.
        string names = string.Join(I18n.Translate("common/and"), all.Skip(slots.Length).Select(static user => user.strNick));
        others.Text = names.Length > 0 ? I18n.Translate("pvp/others", names) : "";
    }

    void Fill(MatchView.LeftMatchItem slot, Room._USER user)
    {
        slot.Visible = slot.PlayerInfoGroup.Visible = true;
        Configs.PlaneSkinData? skin = PlaneSkinMgr.Instance.GetSkin(Digits.Of(user.nPSkinId));
        slot.PlaneIconLoader.Url = skin is null ? "" : ResPaths.IconSkin + skin.icon;
        slot.SkinTxt.Text = I18n.Translate("common/pair", PlaneConfigureMgr.Instance.GetPlaneCode(Digits.Of(user.nPlaneId))?.name ?? "", skin?.name ?? "");
        slot.LvTxt.Text = I18n.Translate("menu/level", user.nLevel);
        slot.NameTxt.Text = user.strNick;
        if (user == GameDataManager.basicRoomDataInfo.SelfUser)
            slot.NameTxt.Colour = Palette.Own;
        Basics.RankSlot.Show(user.nRankLevel, slot.rankIcon, slot.rankText);
        slot.DanScoreTxt.Text = slot.VipTxt.Text = slot.QualityTxt.Text = "";
        // in real time, so that it is full when the battle starts even on a slow machine
        Root.Tweens.Run(slot, Seconds, share => slot.LoadingValueTxt.Text = $"{MathF.Ceiling(share * Whole)}%").With(Ease.Linear).InRealTime();
    }

    /// <summary>
    /// Connect drops any earlier connection and then starts the routine that waits for
    /// isLoadingFinish.
    /// </summary>
    static void HandOffToBattle(MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R fight)
    {
        Room._ROOM room = GameDataManager.basicRoomDataInfo.Room;
        room.nRoomId = fight.nRoomId;
        PreFightInfo.Instance.SetRoomGameData(room.wModelId, room.wMapId);
        RoomServiceLobby.Instance.Connect(fight.nRoomId, fight.wRoomServicePort, fight.strRoomServiceIP, fight.strRoomServiceURL);
    }
}
