/*
 * Draws a room from GameDataManager.basicTeamDataInfo and keeps little state of its own. Build
 * prepares seats, listeners and buttons, and asks the server for a new team if the player has
 * none. From then on each refresh of the team data runs through OnTeamInfoRefresh and Redraw to
 * RefreshRoom, which sets the layout, the seats, the start button and the plane. The room type
 * comes from the screen's parameter at first and from the server's data afterwards.
 */
using Saltwing.Engine.Ui;
using Saltwing.Game.RoomView;
using Team = qxmsg.MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R;

namespace Saltwing.Game;

/// <summary>A room for battles between players: a custom room with two sides, or a team that searches for opponents. It only shows the server's
/// data. Parameter: the <see cref="RoomMatchType"/>.</summary>
public sealed partial class RoomMainView : Screen<RoomFrame>
{
    /// <summary>
    /// Seats drawn on each side. InitSeats and FillSeats index all three seat arrays up to this
    /// number, so each array needs at least as many entries.
    /// </summary>
    const int Places = 5;

    SmallUserItem[] campASeats = [], campBSeats = [];
    LeftUserItem[] teamSeats = [];
    RoomMatchType roomType;
    /// <summary>
    /// Set once a plane has been shown, so that a refresh does not replace the plane of a member
    /// the player has clicked.
    /// </summary>
    bool planeShown;

    static BasicTeamDataInfo Room => GameDataManager.basicTeamDataInfo;

    protected override void Build()
    {
        // Comes first because the refresh and chat handlers registered next use the seat arrays.
        InitSeats();
        AddListeners();
        BindButtons();
        // Has to be known before the request below, which sends it to the server as the kind of
        // room to create.
        roomType = Given(0, RoomMatchType.TEAM_TYPE);
        GameDataManager.beInvitedFriendDic.Clear();
        Answering.Post(ReceiveMsg.DATA_REFRESH_SHOW_INVATE_BTN);
        // A player who is already in a team keeps it, and no other one is requested.
        if (Room.Users.Count > 0)
            return;
        (GameDataManager.curSelectModeID, GameDataManager.curSelectMapID) = (Rows.FreeFight, Rows.FirstMap);
        // The user list is still empty until the answer comes. OnTeamInfoRefresh checks for this
        // awaited answer and so does not leave the screen too early.
        Requests.NetSendCreateTeam((ushort)Rows.FreeFight, (ushort)Rows.FirstMap, (byte)roomType);
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.btns_StartBattle);
    }

    void InitSeats()
    {
        RoomCustomType custom = Pane.customType;
        campASeats = [custom.user_1, custom.user_2, custom.user_3, custom.user_4, custom.user_5];
        campBSeats = [custom.user_6, custom.user_7, custom.user_8, custom.user_9, custom.user_10];
        RoomTeamType team = Pane.teamType;
        teamSeats = [team.user_1, team.user_2, team.user_3, team.user_4, team.user_5];
        for (int i = 0; i < Places; i++)
        {
            // Declared inside the loop so that each handler keeps its own number. Handlers
            // capturing i would all see 5 after the loop and index past the arrays. The seat's
            // User is read at the click, so it is the current player.
            byte place = (byte)i;
            campASeats[i].OnClick.Add(() => OnCustomSeatClick(campASeats[place].User, EZY.EZY_A, place));
            campBSeats[i].OnClick.Add(() => OnCustomSeatClick(campBSeats[place].User, EZY.EZY_B, place));
            teamSeats[i].OnClick.Add(() => OnTeamSeatClick(teamSeats[place].User));
        }
        custom.btn_watching_1.Visible = custom.btn_watching_2.Visible = custom.btn_watching_3.Visible = Pane.bottomPart.btns_roomSetting.Visible = false;
    }

    /// <summary>Redraws the room. Leaves the screen if there is no team, none is being created, and the player is not on the way to a ranked one.</summary>
    void OnTeamInfoRefresh()
    {
        if (Room.Users.Count > 0)
            Redraw();
        else if (!TcpManager.Instance.Awaits(MSG_QX_FIGHT_ORD_TEAM_CREATE_R._MSG_QX_FIGHT_ORD_TEAM_CREATE_R)
            && !TcpManager.Instance.Awaits(MSG_QX_RANK_TEAM_ENTER_R._MSG_QX_RANK_TEAM_ENTER_R))
            LeaveRoomView();
    }

    void LeaveRoomView() => GameDataManager.LeaveTeams(this);

    protected override void Redraw()
    {
        // Before the first team data arrives, the layout follows the screen's parameter.
        // RefreshRoom sets it again from the server's data.
        Pane.customType.Visible = roomType == RoomMatchType.CUSTOM_TYPE;
        Pane.teamType.Visible = roomType == RoomMatchType.TEAM_TYPE;
        // both are disabled until the server has created the room, and the start button also during a search
        Pane.RoomInfoPartCom.btns_ChangeMap.Greyed = Room.SelfUser is null;
        Pane.btns_StartBattle.Greyed = Room.SelfUser is null || GameDataManager.IsSearching;
        // A team id of 0 means that there is no room to draw yet.
        if (Room.Team is { nTeamId: not 0 } team)
            RefreshRoom(team);
    }

    void RefreshRoom(Team._TEAM team)
    {
        // Must come before the other steps, since the seats, the plane and the button title all
        // depend on the room type.
        roomType = team.bOhter == 0 ? RoomMatchType.CUSTOM_TYPE : RoomMatchType.TEAM_TYPE;
        Pane.customType.Visible = roomType == RoomMatchType.CUSTOM_TYPE;
        Pane.teamType.Visible = !Pane.customType.Visible;
        Pane.txt_RoomID.Text = I18n.Translate("room/number", team.nTeamId);
        if (team.eStatus == ESTATUS.EST_PIPEI)
            Pane.roomMatchPart.StartMatchTimer();
        else
            Pane.roomMatchPart.StopMatchTimer();
        Pane.RoomInfoPartCom.SetData(team.wMapId, team.wModelId, pays: roomType != RoomMatchType.CUSTOM_TYPE);
        // The maximum counts both sides: with 6 players, 3 places are open on each side, and seats
        // 3 and 4, counted from 0, are drawn as closed.
        FillSeats(team.byMaxUser / 2);
        ShowOwnState();
        ShowPlane();
    }

    void FillSeats(int places)
    {
        // In a custom room both sides have a seat with the same number, so the camp decides. In a
        // team the seat number alone identifies the member. The result is null for a free seat.
        Team._USER? At(EZY camp, int place) =>
            Room.Users.Find(user => user.byIndex == place && (roomType == RoomMatchType.TEAM_TYPE || user.eZhenYing == camp));
        for (int i = 0; i < Places; i++)
        {
            campASeats[i].SetData(At(EZY.EZY_A, i), i < places);
            campBSeats[i].SetData(At(EZY.EZY_B, i), i < places);
            teamSeats[i].SetData(At(EZY.EZY_A, i), i < places);
        }
    }

    /// <summary>Shows a plane behind a team: the player's own until another member is clicked. A custom room has no space for it.</summary>
    void ShowPlane()
    {
        // The model is hidden at each refresh of a custom room, whatever planeShown says.
        if (roomType == RoomMatchType.CUSTOM_TYPE)
            EquippedPlane.HideHangarModel();
        else if (!planeShown && Room.SelfUser is { } self)
            ShowPlaneModel(self);
    }

    void ShowPlaneModel(Team._USER who)
    {
        planeShown = true;
        EquippedPlane.Show(new() { nPlaneId = who.nPlaneId, nSkin = who.nPSkinId });
    }

    void ShowOwnState()
    {
        // Without the player's own entry, the buttons keep their last title and visibility.
        if (Room.SelfUser is not { } self)
            return;
        bool owner = self.byOwner == 1;
        Pane.RoomInfoPartCom.btns_ChangeMap.Visible = owner && !GameDataManager.IsBattleOn;
        // A running battle takes precedence over the role, so owner and members alike are offered
        // the return. OnStartClick decides in the same order.
        Pane.btns_StartBattle.Title = I18n.Translate(GameDataManager.IsBattleOn ? "room/return"
            : owner ? roomType == RoomMatchType.TEAM_TYPE ? "room/search" : "room/start"
            : self.eStatus == ETUS.ETU_READY ? "room/cancelReady" : "room/ready");
    }
}
