/*
 * Answers the requests by which players build and run a team, and sends the team's state to its
 * members. A team of kind NONE is a custom room, whose owner starts a battle straight away through
 * Book.Fight; a team of kind PVP goes through Search instead. The handlers share one pattern: find
 * the player's team in Book, go through the checks, and change the team only when they have
 * passed. What the members see comes from Tell, which describes the whole team afresh, while the
 * answer itself carries little more than a result. A search belongs to one line-up, mode and map,
 * so it is cancelled when any of these changes.
 */
using qxmsg;
using Saltwing.Protocol;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Teams for unranked battles. In a custom room the members fight each other; other teams search for opponents.</summary>
public sealed class Teams() : TeamModule(PVP_TYPE.PVP)
{
    public override void Register(Registry registry)
    {
        registry.Answer<MSG_QX_FIGHT_ORD_TEAM_CREATE, MSG_QX_FIGHT_ORD_TEAM_CREATE_R>((player, request, answer) =>
        {
            // The number kept in MadeBy shows that this same request has already made the team.
            // Without this check a repeat would quit the new team and open another one.
            if (Book.Of(player) is { } made && player.World.Outbox.Repeats(made.MadeBy))
                return;
            PVP_TYPE kind = request.bOther == 0 ? PVP_TYPE.NONE : PVP_TYPE.PVP;
            // Mode and map are checked before the player leaves anything, so a request with a
            // wrong id costs nobody the old team.
            if (ModeOf(kind, request.wModelId) is not { } mode)
            {
                answer.e = MSG_QX_FIGHT_ORD_TEAM_CREATE_R._ERR.NO_MODELID;
                return;
            }
            if (!Has(mode, request.wMapId))
            {
                answer.e = MSG_QX_FIGHT_ORD_TEAM_CREATE_R._ERR.NO_MAPID;
                return;
            }
            // This covers only the teams of other modules and fails while the player is in a
            // battle there. The old team in this module's own book is left by the Quit below.
            if (!LeaveOthers(player))
            {
                answer.e = MSG_QX_FIGHT_ORD_TEAM_CREATE_R._ERR.UNKNOWN;
                return;
            }
            // Book.Of returns the first team that contains the player, so nobody may be in two
            // teams of one book. The old place therefore has to go before the new team is opened.
            // Without an old team, Quit does nothing.
            Quit(player, Gone.ToAnother);
            var team = new Team(Book.NewId(), Tell) { Kind = kind, Mode = mode.id, Map = request.wMapId, MadeBy = player.World.Outbox.Number };
            team.Join(player);
            Book.Open(team);
            team.Tell();
        }, endsWithLink: true);
        // Enter returns plain numbers that fit this enum. The last argument is what it returns
        // when the player is still in a battle of another team, here or in another module.
        registry.Answer<MSG_QX_FIGHT_ORD_TEAM_ENTER, MSG_QX_FIGHT_ORD_TEAM_ENTER_R>((player, request, answer) =>
            answer.e = (MSG_QX_FIGHT_ORD_TEAM_ENTER_R._ERR)Enter(player, request.nTeamId, (int)MSG_QX_FIGHT_ORD_TEAM_ENTER_R._ERR.USER_IN_TEAM));
        registry.Answer<MSG_QX_FIGHT_ORD_TEAM_LEAVE, MSG_QX_FIGHT_ORD_TEAM_LEAVE_R>((player, _, answer) =>
        {
            // Quit fails only for a player without a team. The status is not asked for: leaving
            // also works during a search, which it cancels, and during a battle, which the player
            // then deserts.
            if (!Quit(player, Gone.Left))
                answer.e = MSG_QX_FIGHT_ORD_TEAM_LEAVE_R.NO_TEAMID;
        });
        registry.Answer<MSG_QX_FIGHT_ORD_ROOM_USER_LEAVE, MSG_QX_FIGHT_ORD_ROOM_USER_LEAVE_R>((player, _, answer) =>
        {
            if (Book.Of(player)?.Battle is not { } battle)
            {
                answer.e = MSG_QX_FIGHT_ORD_ROOM_USER_LEAVE_R.UNKNOWN;
                return;
            }
            // This only passes the news on; the player keeps the place in the team. Fighters who
            // are not online, such as those who have dropped out, are skipped, and the leaving
            // player gets the message too if online.
            foreach (Fighter who in battle.Fighters)
                player.World.Online.GetValueOrDefault(who.User)?.Send(new MSG_QX_FIGHT_ORD_ROOM_DATA_USER_LEAVE_R
                {
                    nRoomId = battle.Room, nLeaveId = player.Id,
                });
        });
        RegisterOwner(registry);
        RegisterSeats(registry);
        registry.Answer<MSG_QX_FIGHT_INV, MSG_QX_FIGHT_INV_R>((player, request, answer) =>
        {
            // Set before the checks, so that a refusal also says whom it is about. A guest who is
            // already in the team causes neither an error nor an invitation.
            answer.nInvId = request.nInvId;
            if (Book.Of(player) is not { } team)
                answer.e = MSG_QX_FIGHT_INV_R.NO_TEAMID;
            else if (Guest(player, request.nInvId) is not { } guest)
                answer.e = MSG_QX_FIGHT_INV_R.NO_INV;
            else if (team.Find(guest.Id) is null)
                guest.Send(player.Data.Rows($"SELECT name, level, icon FROM player WHERE id = {player.Id}", row => new MSG_QX_FIGHT_DATA_INV_R
                {
                    m_nUserId = player.Id, nTeamId = team.Id, wModelId = (ushort)team.Mode, wMapId = (ushort)team.Map, nInvId = player.Id,
                    strNick = row.GetString(0), nLevel = row.GetInt32(1), nIcon = row.GetInt32(2), nCTimer = World.Now,
                })[0]);
        });
    }

    /// <summary>The mode with this id, or null if this kind of team cannot play it. Custom rooms are limited to modes whose sides fit on one screen.</summary>
    static Configs.ModeData? ModeOf(PVP_TYPE kind, int id) =>
        ModeDataMgr.Instance.tableData.Find(id) is { } mode && (kind != PVP_TYPE.NONE || mode.roomListed != 0) ? mode : null;

    /// <summary>Whether a mode has a map. Map 0 stands for any of its maps.</summary>
    static bool Has(Configs.ModeData mode, int map) => map == 0 || mode.mapIds.Contains(map);

    /// <summary>
    /// These requests are for the owner of the team, except cancelling a search, which any member
    /// may do.
    /// </summary>
    void RegisterOwner(Registry registry)
    {
        registry.Answer<MSG_QX_FIGHT_ORD_TEAM_PIPEI, MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>((player, _, answer) =>
        {
            // A repeated request finds the team already searching or fighting and would be refused
            // with NO_IDLE, although it had succeeded.
            if (HasSentOff(player))
                return;
            if (Book.Of(player) is not { Kind: PVP_TYPE.PVP } team)
                answer.e = MSG_QX_FIGHT_ORD_TEAM_PIPEI_R._ERR.NO_TEAMID;
            else if (!team.IsLedBy(player))
                answer.e = MSG_QX_FIGHT_ORD_TEAM_PIPEI_R._ERR.NO_OWNER;
            else if (team.Status != ESTATUS.EST_IDLE)
                answer.e = MSG_QX_FIGHT_ORD_TEAM_PIPEI_R._ERR.NO_IDLE;
            else if (!team.AllReady)
                answer.e = MSG_QX_FIGHT_ORD_TEAM_PIPEI_R._ERR.NO_ALL_READY;
            else
            {
                team.SentBy = player.World.Outbox.Number;
                // Sent before the search begins, so that the message from EndSearch cannot
                // overtake it, however soon an opponent is found.
                team.Members.ForEach(member => member.Player.Send(new MSG_QX_FIGHT_ORD_TEAM_DATA_ADD_PIPEI_R()));
                Search.Begin(player.World, team);
                team.Tell();
            }
        }, endsWithLink: true);
        registry.Answer<MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI, MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI_R>((player, _, answer) =>
        {
            if (Book.Of(player) is not { } team || !Search.Cancel(team))
                answer.e = MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI_R.NO_PIPEI;
            else
                team.Tell();
        });
        registry.Answer<MSG_QX_FIGHT_ORD_TEAM_FIGHT, MSG_QX_FIGHT_ORD_TEAM_FIGHT_R>((player, _, answer) =>
        {
            if (HasSentOff(player))
                return;
            // The status is part of the pattern, so a room whose battle is running is answered
            // with NO_TEAMID as well.
            if (Book.Of(player) is not { Kind: PVP_TYPE.NONE, Status: ESTATUS.EST_IDLE } team)
                answer.e = MSG_QX_FIGHT_ORD_TEAM_FIGHT_R.NO_TEAMID;
            else if (!team.IsLedBy(player))
                answer.e = MSG_QX_FIGHT_ORD_TEAM_FIGHT_R.NO_OWNER;
            else if (!team.AllReady)
                answer.e = MSG_QX_FIGHT_ORD_TEAM_FIGHT_R.NO_ALL_READY;
            else
            {
                team.SentBy = player.World.Outbox.Number;
                // The room is the only team in the battle, so the sides come from the members'
                // camps: EZY_B is side 1, everything else side 0. Members in camps A, B, A become
                // 0, 1, 0. Fight tells the team by itself.
                Book.Fight(player.World, [team], PVP_TYPE.NONE,
                    [.. team.Members.Select(member => new Recruit(member.Player, member.Camp == EZY.EZY_B ? 1 : 0))]);
            }
        });
        registry.Answer<MSG_QX_FIGHT_ORD_TEAM_KICK_USER, MSG_QX_FIGHT_ORD_TEAM_KICK_USER_R>((player, request, answer) =>
        {
            answer.nKickId = request.nKickId;
            // A member can be removed during a search, which Quit then cancels, but not during a
            // battle.
            if (Book.Of(player) is not { } team || !team.IsLedBy(player))
                answer.e = MSG_QX_FIGHT_ORD_TEAM_KICK_USER_R.NO_OWNER;
            else if (request.nKickId == player.Id)
                answer.e = MSG_QX_FIGHT_ORD_TEAM_KICK_USER_R.SELF;
            else if (team.Find(request.nKickId) is not { } guest)
                answer.e = MSG_QX_FIGHT_ORD_TEAM_KICK_USER_R.NO_KICKED;
            else if (team.Status == ESTATUS.EST_FIGHT)
                answer.e = MSG_QX_FIGHT_ORD_TEAM_KICK_USER_R.UNKNOWN;
            else
                Quit(guest.Player, Gone.Removed);
        });
        registry.Answer<MSG_QX_FIGHT_ORD_TEAM_TRAN_OWNER, MSG_QX_FIGHT_ORD_TEAM_TRAN_OWNER_R>((player, request, answer) =>
        {
            answer.nObjId = request.nObjId;
            if (Book.Of(player) is not { } team || !team.IsLedBy(player))
                answer.e = MSG_QX_FIGHT_ORD_TEAM_TRAN_OWNER_R.NO_OWNER;
            else if (team.Find(request.nObjId) is not { } next || next == team.Owner)
                answer.e = MSG_QX_FIGHT_ORD_TEAM_TRAN_OWNER_R.NO_OBJID;
            else
            {
                // the old owner has to get ready again
                Search.Cancel(team);
                team.HandOver(next);
            }
        });
        registry.Answer<MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_MAP, MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_MAP_R>((player, request, answer) =>
        {
            (answer.wModelId, answer.wMapId) = (request.wModelId, request.wMapId);
            answer.e = Change(player, request.wModelId, request.wMapId);
        });
        registry.Answer<MSG_QX_FIGHT_ORD_TEAM_SET_MODEL, MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_R>((player, request, answer) =>
        {
            answer.wModelId = request.wModelId;
            // The old map may not belong to the new mode, so the choice goes back to 0, which
            // every mode accepts.
            answer.e = Change(player, request.wModelId, map: 0);
        });
        registry.Answer<MSG_QX_FIGHT_ORD_TEAM_SET_MAP, MSG_QX_FIGHT_ORD_TEAM_SET_MAP_R>((player, request, answer) =>
        {
            answer.wMapId = request.wMapId;
            // Without a team the mode 0 is never looked up, because Change returns NO_TEAMID
            // first. Only NO_MAP has to be translated for this request; other results pass
            // unchanged.
            answer.e = Change(player, Book.Of(player)?.Mode ?? 0, request.wMapId) is var result and not MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_MAP_R.NO_MAP
                ? result
                : MSG_QX_FIGHT_ORD_TEAM_SET_MAP_R.NO_MAPID;
        });
    }

    /// <returns>a result of the request that changes both mode and map; the requests that change one of them use the same numbers</returns>
    int Change(Player player, int mode, int map)
    {
        if (Book.Of(player) is not { } team)
            return MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_MAP_R.NO_TEAMID;
        if (!team.IsLedBy(player))
            return MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_MAP_R.NO_OWNER;
        // Only a battle blocks the change. A team that is searching may change, and loses its
        // search below.
        if (team.Status == ESTATUS.EST_FIGHT)
            return MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_MAP_R.UNKNOWN;
        if (ModeOf(team.Kind, mode) is not { } wanted)
            return MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_MAP_R.NO_MODELID;
        // The limit is that of the new mode, and a team that just fills it may stay: with a limit
        // of 4, four members pass and five are refused.
        if (team.Members.Count > team.MostIn(mode))
            return MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_MAP_R.NO_MODELID_USER_FULL;
        if (!Has(wanted, map))
            return MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_MAP_R.NO_MAP;
        // the search was for the old mode and map
        Search.Cancel(team);
        team.Play(mode, map);
        team.Tell();
        return MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_MAP_R.SUCCEED;
    }

    void RegisterSeats(Registry registry)
    {
        registry.Answer<MSG_QX_FIGHT_ORD_TEAM_CHANGE_ZY, MSG_QX_FIGHT_ORD_TEAM_CHANGE_ZY_R>((player, request, answer) =>
        {
            // The cast accepts any number, so the camp is checked below before it is used. Places
            // count from 0: with three places a side, the indexes 0 to 2 are valid.
            var camp = (EZY)request.eZhenYing;
            if (Book.Of(player) is not { Kind: PVP_TYPE.NONE } team)
                answer.e = MSG_QX_FIGHT_ORD_TEAM_CHANGE_ZY_R.NO_TEAMID;
            else if (team.Status != ESTATUS.EST_IDLE)
                answer.e = MSG_QX_FIGHT_ORD_TEAM_CHANGE_ZY_R.UNKNOWN;
            else if (camp is not (EZY.EZY_A or EZY.EZY_B) || request.byIndex >= team.Places)
                answer.e = MSG_QX_FIGHT_ORD_TEAM_CHANGE_ZY_R.ERR_ZY;
            else if (team.At(camp, request.byIndex) is not null)
                answer.e = MSG_QX_FIGHT_ORD_TEAM_CHANGE_ZY_R.FULL_ZY;
            else
            {
                // Never null, because Book.Of found the team by looking for this same id.
                Member own = team.Find(player.Id)!;
                (own.Camp, own.Place) = (camp, request.byIndex);
                team.Tell();
            }
        });
        // SetReady returns false for the owner and also for a player without a team, so IS_OWNER
        // answers both.
        registry.Answer<MSG_QX_FIGHT_ORD_TEAM_SET_READY, MSG_QX_FIGHT_ORD_TEAM_SET_READY_R>((player, _, answer) =>
            answer.e = SetReady(player, true) ? 0 : MSG_QX_FIGHT_ORD_TEAM_SET_READY_R.IS_OWNER, endsWithLink: true);
        registry.Answer<MSG_QX_FIGHT_ORD_TEAM_CANCEL_READY, MSG_QX_FIGHT_ORD_TEAM_CANCEL_READY_R>((player, _, answer) =>
            answer.e = SetReady(player, false) ? 0 : MSG_QX_FIGHT_ORD_TEAM_CANCEL_READY_R.IS_OWNER);
    }

    /// <summary>
    /// The base class hands this to Search. It takes back the message that was sent when the search
    /// began and tells a match from a cancelled search.
    /// </summary>
    protected override void EndSearch(Team team, bool found) => team.Members.ForEach(member => member.Player.Send(new MSG_QX_FIGHT_ORD_TEAM_DATA_DEL_PIPEI_R
    {
        e = found ? MSG_QX_FIGHT_ORD_TEAM_DATA_DEL_PIPEI_R.FIGHT : MSG_QX_FIGHT_ORD_TEAM_DATA_DEL_PIPEI_R.CANCEL,
    }));

    /// <summary>
    /// Quit sends this to the leaving player only; those who stay learn it from Tell. The reason
    /// goes out as the number of its Gone value, for example 2 for Removed, so the order of that
    /// enum must not change.
    /// </summary>
    protected override BasicMsgStruct Farewell(Team team, Player player, int how) =>
        new MSG_QX_FIGHT_ORD_TEAM_DATA_USER_LEAVE_R { nLeaveId = player.Id, nTeamId = team.Id, nLeaveType = how };

    protected override void Tell(Team team)
    {
        // Built once and shared by all the messages below, so it must not be adapted to a single
        // receiver.
        List<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R._USER> users = [.. team.Members.Select(member => Describe(team, member))];
        foreach (Member member in team.Members)
        {
            member.Player.Send(new MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R
            {
                teamInfo = new()
                {
                    nTeamId = team.Id, wModelId = (ushort)team.Mode, wMapId = (ushort)team.Map, byMaxUser = (byte)(2 * team.Places), eStatus = team.Status,
                    bOhter = team.Kind == PVP_TYPE.NONE ? (byte)0 : (byte)1,
                },
                ltUser = users,
            });
        }
    }

    static MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R._USER Describe(Team team, Member member)
    {
        // The card is read again for each message from the current Player object, which
        // Book.Welcome replaces after a new login. Members who are offline stay in the list with
        // byOnline 0 as long as the team keeps their place.
        _USERSHOW card = Card.Of(member.Player);
        return new()
        {
            nUserId = card.nUserId, strNick = card.strNick, nLevel = card.nLevel, nIconId = card.nIconId, nRankLevel = card.nRankLevel,
            nPlaneId = card.nPlaneId, nPMissileId = card.nPMissileId, nPCannonId = card.nPCannonId, nPSkinId = card.nPSkinId,
            eZhenYing = member.Camp, byIndex = (byte)member.Place, eStatus = member.Ready ? ETUS.ETU_READY : ETUS.ETU_IDLE,
            byOnline = member.IsHere ? (byte)1 : (byte)0, byOwner = member == team.Owner ? (byte)1 : (byte)0,
        };
    }
}
