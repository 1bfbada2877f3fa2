/*
 * Answers the requests of ranked teams: creating, entering and leaving, changes by the leader,
 * readiness, search and invitations. Each handler checks its conditions in order and puts the
 * first that fails into the answer. Book holds the teams and Search finds their opponents, using
 * Suit to decide who may meet. A team gets the Tell method of this class when it is created, so
 * team.Tell() sends its state to the members from here.
 */
using qxmsg;
using Saltwing.Protocol;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Teams for ranked battles. They always search for opponents and never fight among themselves.</summary>
public sealed class RankedTeams() : TeamModule(PVP_TYPE.RANK)
{
    public override void Register(Registry registry)
    {
        registry.Answer<MSG_QX_RANK_TEAM_CREATE, MSG_QX_RANK_TEAM_CREATE_R>((player, _, answer) =>
        {
            // The level is filled in even if the player may play, since MayPlay sets it in either
            // case.
            if (!MayPlay(player, out answer.nLevel))
            {
                answer.e = MSG_QX_RANK_TEAM_CREATE_R._ERR.ERR_LEVEL;
                return;
            }
            if (!LeaveOthers(player))
            {
                answer.e = MSG_QX_RANK_TEAM_CREATE_R._ERR.IN_ORT;
                return;
            }
            // a player who returns from a battle is still in the team
            if (Book.Of(player) is not { } team)
            {
                team = new Team(Book.NewId(), Tell) { Kind = PVP_TYPE.RANK, Mode = Rows.Ranked, Map = Rows.RankedMap };
                // Joining comes before opening because the first member becomes the owner, and a
                // team has none until then.
                team.Join(player);
                Book.Open(team);
            }
            team.Tell();
        });
        registry.Answer<MSG_QX_RANK_TEAM_ENTER, MSG_QX_RANK_TEAM_ENTER_R>((player, request, answer) =>
        {
            // Enter returns a number that is cast to this message's errors. That is why the
            // message's own number for IN_ORT is passed in.
            if (!MayPlay(player, out answer.nLevel))
                answer.e = MSG_QX_RANK_TEAM_ENTER_R._ERR.ERR_LEVEL;
            else
                answer.e = (MSG_QX_RANK_TEAM_ENTER_R._ERR)Enter(player, request.nTeamId, (int)MSG_QX_RANK_TEAM_ENTER_R._ERR.IN_ORT);
        });
        registry.Answer<MSG_QX_RANK_TEAM_LEAVE, MSG_QX_RANK_TEAM_LEAVE_R>((player, _, answer) =>
        {
            if (!Quit(player, Gone.Left))
                answer.e = MSG_QX_RANK_TEAM_LEAVE_R._ERR.NO_TEAMID;
        });
        registry.Answer<MSG_QX_RANK_TEAM_KICK_USER, MSG_QX_RANK_TEAM_KICK_USER_R>((player, request, answer) =>
        {
            answer.nKickId = request.nKickId;
            // Led gives null both to players who do not lead and to leaders whose team is
            // searching or fighting. Leads tells the two apart: NO_IDLE is for the leader of a
            // busy team, NO_OWNER for anyone else, including players without a team.
            if (Led(player) is not { } team)
                answer.e = Leads(player) ? MSG_QX_RANK_TEAM_KICK_USER_R._ERR.NO_IDLE : MSG_QX_RANK_TEAM_KICK_USER_R._ERR.NO_OWNER;
            else if (request.nKickId == player.Id || team.Find(request.nKickId) is not { } guest)
                answer.e = MSG_QX_RANK_TEAM_KICK_USER_R._ERR.NO_KICKED;
            else
                Quit(guest.Player, Gone.Removed);
        });
        registry.Answer<MSG_QX_RANK_TEAM_TRAN_OWNER, MSG_QX_RANK_TEAM_TRAN_OWNER_R>((player, request, answer) =>
        {
            answer.nObjId = request.nObjId;
            // The errors are chosen as for removing a member: NO_IDLE for a busy leader, NO_OWNER
            // for others.
            if (Led(player) is not { } team)
                answer.e = Leads(player) ? MSG_QX_RANK_TEAM_TRAN_OWNER_R._ERR.NO_IDLE : MSG_QX_RANK_TEAM_TRAN_OWNER_R._ERR.NO_OWNER;
            else if (team.Find(request.nObjId) is not { } next || next == team.Owner)
                answer.e = MSG_QX_RANK_TEAM_TRAN_OWNER_R._ERR.NO_OBJID;
            else
                team.HandOver(next);
        });
        registry.Answer<MSG_QX_RANK_TEAM_SET_READY, MSG_QX_RANK_TEAM_SET_READY_R>((player, _, answer) =>
        {
            // The end of the wait is written to the answer even if it is over. The check for an
            // idle team stands before SetReady, so readiness does not change during a search or
            // battle.
            if (MustWait(player, out answer.nTaoPao))
                answer.e = MSG_QX_RANK_TEAM_SET_READY_R._ERR.TAOPAO;
            else if (!IsIdle(player) || !SetReady(player, true))
                answer.e = MSG_QX_RANK_TEAM_SET_READY_R._ERR.NO_IDLE;
        }, endsWithLink: true);
        registry.Answer<MSG_QX_RANK_TEAM_CANCEL_READY, MSG_QX_RANK_TEAM_CANCEL_READY_R>((player, _, answer) =>
            answer.e = IsIdle(player) && SetReady(player, false) ? MSG_QX_RANK_TEAM_CANCEL_READY_R._ERR.SUCCEED : MSG_QX_RANK_TEAM_CANCEL_READY_R._ERR.NO_IDLE);
        registry.Answer<MSG_QX_RANK_TEAM_PIPEI, MSG_QX_RANK_TEAM_PIPEI_R>((player, _, answer) =>
        {
            // This has to come first: a team that was already sent off is no longer idle, so a
            // repeated request would otherwise be answered with NO_IDLE.
            if (HasSentOff(player))
                return;
            // Only the leader's penalty is checked here, because the others meet that check when
            // they report ready. AllReady in turn leaves out the leader, who confirms by sending
            // this request.
            if (Led(player) is not { } team)
                answer.e = Leads(player) ? MSG_QX_RANK_TEAM_PIPEI_R._ERR.NO_IDLE : MSG_QX_RANK_TEAM_PIPEI_R._ERR.NO_OWNER;
            else if (MustWait(player, out answer.nTaoPao))
                answer.e = MSG_QX_RANK_TEAM_PIPEI_R._ERR.TAOPAO;
            else if (!team.AllReady)
                answer.e = MSG_QX_RANK_TEAM_PIPEI_R._ERR.NO_FULL_READY;
            else
            {
                // The number is stored before the search begins, because Begin starts a battle at
                // once if enough players are already waiting.
                team.SentBy = player.World.Outbox.Number;
                Search.Begin(player.World, team);
                // Begin marks the team as searching, and Status is derived from that mark, so
                // telling the members earlier would show them an idle team.
                team.Tell();
            }
        }, endsWithLink: true);
        registry.Answer<MSG_QX_RANK_TEAM_CANCEL_PIPEI, MSG_QX_RANK_TEAM_CANCEL_PIPEI_R>((player, _, answer) =>
        {
            // Any member can stop the search, not just the leader. Cancel returns false if the
            // team is not waiting, for example because its battle has already been arranged.
            if (Book.Of(player) is not { } team || !Search.Cancel(team))
                answer.e = MSG_QX_RANK_TEAM_CANCEL_PIPEI_R._ERR.NO_PIPEI;
            else
                team.Tell();
        });
        registry.Answer<MSG_QX_RANK_TEAM_INV_FRIEND, MSG_QX_RANK_TEAM_INV_FRIEND_R>((player, request, answer) =>
        {
            answer.nInvId = request.nInvId;
            // Any member may invite, but the guest's level is compared with the leader's, as it is
            // between teams that search. If the guest is already in the team, no invitation is
            // sent and no error is set.
            if (Book.Of(player) is not { } team)
                answer.e = MSG_QX_RANK_TEAM_INV_FRIEND_R._ERR.NO_TEAMID;
            else if (Guest(player, request.nInvId) is not { } guest)
                answer.e = MSG_QX_RANK_TEAM_INV_FRIEND_R._ERR.NO_INV;
            else if (!MayPlay(guest, out _))
                answer.e = MSG_QX_RANK_TEAM_INV_FRIEND_R._ERR.ERR_LEVEL;
            else if (!Suit(guest, team.Owner.Player))
                answer.e = MSG_QX_RANK_TEAM_INV_FRIEND_R._ERR.INV_RANK;
            else if (team.Find(guest.Id) is null)
            {
                _USERSHOW own = Card.Of(player);
                guest.Send(new MSG_QX_RANK_TEAM_DATA_USER_INV_R
                {
                    m_nUserId = player.Id, nTeamId = team.Id, nInvId = player.Id, strNick = own.strNick, nLevel = own.nLevel, nIcon = own.nIconId,
                    nCTimer = World.Now, nModelId = Rows.Ranked, nMapId = Rows.RankedMap,
                });
            }
        });
    }

    protected override void Desert(Player player) => Season.Desert(player);

    /// <summary>
    /// The limit itself still suits: with a Reach of 3, levels 10 and 13 may meet, but 10 and 14
    /// may not.
    /// </summary>
    static bool Suit(Player one, Player other) => Math.Abs(Season.Of(one).Level - Season.Of(other).Level) <= Season.Reach;

    /// <summary>Teams meet only if their leaders' levels are close. Robots of the right strength are better opponents than a far stronger player.</summary>
    protected override bool Suit(Team one, Team other) => Suit(one.Owner.Player, other.Owner.Player);

    /// <param name="level">the level that unlocks ranked battles</param>
    static bool MayPlay(Player player, out int level)
    {
        const int Ranked = (int)FunctionOpenType.RANKMODE;
        // The level is only information for the answer, and 0 if the function is not in the table.
        // Whether the player may play is decided by IsOpen alone.
        level = FunctionMgr.Instance.GetById(Ranked)?.openValue ?? 0;
        return player.IsOpen(Ranked);
    }

    /// <summary>
    /// Whether a player still has to wait after deserting. A wait that is longer than the longest possible one was stored while the clock was ahead, and does
    /// not count.
    /// </summary>
    static bool MustWait(Player player, out int until)
    {
        // The table holds the end of the wait in seconds, while the longest wait is given in
        // minutes. With 30 minutes, an end 600 seconds ahead makes the player wait, but one 5000
        // seconds ahead or in the past does not.
        until = (int)player.Data.One<long>($"SELECT until FROM penalty WHERE player = {player.Id}");
        return until > World.Now && until - World.Now <= parameterMagr.Instance.GetById(parameterMagr.DesertionMinutes).value * 60;
    }

    /// <summary>
    /// False also for a player without a team, since the pattern does not match null.
    /// </summary>
    bool IsIdle(Player player) => Book.Of(player) is { Status: ESTATUS.EST_IDLE };

    /// <summary>The team that a player leads, while it is neither searching nor fighting.</summary>
    Team? Led(Player player) => Leads(player) && IsIdle(player) ? Book.Of(player) : null;

    /// <summary>
    /// Without a team the comparison is between null and true, which gives false.
    /// </summary>
    bool Leads(Player player) => Book.Of(player)?.IsLedBy(player) == true;

    protected override BasicMsgStruct Farewell(Team team, Player player, int how) =>
        new MSG_QX_RANK_TEAM_DATA_USER_LEAVE_R { nLeaveId = player.Id, nTeamId = team.Id, nLeaveType = how };

    protected override void Tell(Team team)
    {
        // The list is completed before the first message goes out, because each member receives
        // the cards of the whole team, including their own.
        List<_USERSHOW> users = [];
        foreach (Member member in team.Members)
        {
            _USERSHOW card = Card.Of(member.Player);
            (card.eStatus, card.byOwner, card.byIndex) =
                (member.Ready ? ETUS.ETU_READY : ETUS.ETU_IDLE, member == team.Owner ? (byte)1 : (byte)0, (byte)member.Place);
            // Members whose connection is gone stay in the list and are marked as offline.
            card.byOnline = member.IsHere ? (byte)1 : (byte)0;
            users.Add(card);
        }
        foreach (Member member in team.Members)
        {
            member.Player.Send(new MSG_QX_RANK_TEAM_DATA_INFO_R
            {
                teamInfo = new()
                {
                    nTeamId = team.Id, wModelId = (ushort)team.Mode, wMapId = (ushort)team.Map, byMaxUser = (byte)team.Places, eStatus = team.Status,
                }, ltUser = users,
            });
        }
    }
}
