using System.Globalization;
using System.Security.Cryptography;
using qxmsg;
using Saltwing.Rooms;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>A player who goes into a battle, and on which side.</summary>
public readonly record struct Recruit(Player Player, int Camp);

/// <summary>
/// Sends players from the lobby into multiplayer battles and pays them afterwards. Teams and match searches call <see cref="Begin"/>; the rest follows
/// automatically. Runs on the game thread.
/// </summary>
public static class Battles
{
    const double HastySeconds = 25;

    static int lastRoom = RandomNumberGenerator.GetInt32(1, 1_000_000);

    /// <summary>Opens a room, fills its empty seats with robots and sends the players there. Each player is told who takes part and how to connect.</summary>
    /// <param name="mode">row of the table Mode</param>
    /// <param name="map">0 takes any map of the mode</param>
    /// <param name="over">called when the battle is over and paid, so that teams can return to their rooms</param>
    public static MatchPlan Begin(World world, int mode, int map, PVP_TYPE kind, IReadOnlyList<Recruit> people, Action<BattleScore>? over = null)
    {
        Configs.ModeData rules = ModeDataMgr.Instance.tableData.Get(mode);
        if (!rules.mapIds.Contains(map))
            map = rules.mapIds[world.Luck.Next(rules.mapIds.Length)];
        var fighters = new List<Fighter>();
        foreach (Recruit recruit in people)
            fighters.Add(Fighter(recruit));
        List<Fighter> all = RobotCrew.Fill(fighters, rules.playerNum, world.Luck);
        var plan = new MatchPlan
        {
            Room = ++lastRoom, Mode = mode, Map = map, Kind = kind, Victory = rules.victoryValue, Seconds = world.InHaste ? HastySeconds : rules.battleTime,
            IsForStrongholds = rules.detailMode == (int)PvpModes.StrongHold, Fighters = all, Robot = RobotCrew.Like(fighters, world.Luck), Over = over,
        };
        if (PvpMapParamMgr.Instance.GetMapParam(Digits(map)) is { centre: [var x, var y, var z], halfExtents: [var halfX, var halfZ], maxHeight: var height })
            plan = plan with { Centre = new(x, y, z), HalfSize = new(halfX, halfZ), MaxHeight = height };
        world.Rooms.Open(plan);
        foreach (Recruit recruit in people)
            Call(recruit.Player, plan);
        return plan;
    }

    /// <summary>
    /// Passes a score from the room thread to the game thread. Each player is paid in a request of its own, so an error with one player neither costs the
    /// others their pay nor keeps the battle from ending.
    /// </summary>
    public static void Listen(World world, BattleScore score)
    {
        if (score.Left is { } left)
        {
            world.Line.Add(() => PayLeaver(world, score, left));
            return;
        }
        if (!score.IsOver)
        {
            world.Line.Add(() => Note(world, score));
            return;
        }
        var earned = new Dictionary<int, (int Exp, int Gold)>();
        foreach (FighterScore one in Earners(score))
            world.Line.Add(() => Settle(world, score, one, earned));
        world.Line.Add(() => End(world, score, earned));
    }

    /// <summary>Pays players whose battle was interrupted by a crash of the server, as if they had left it at the last saved score.</summary>
    public static void PayOldDebts(World world)
    {
        foreach (var old in world.Data.Rows(
            $"SELECT room, player, plane, ranked, kills, points, seconds, share FROM match",
            row => (Room: row.GetInt32(0), Player: row.GetInt32(1), Plane: row.GetInt32(2), Ranked: row.GetInt32(3) == 1, Kills: row.GetInt32(4),
                Points: row.GetInt32(5), Seconds: row.GetInt32(6), Share: row.GetDouble(7))))
        {
            world.Line.Add(() =>
            {
                MatchPay.Give(world.Player(old.Player), old.Plane, old.Ranked, won: false, old.Kills, old.Points, old.Seconds, old.Share, room: 0);
                Forget(world, old.Room, old.Player);
            });
        }
    }

    static Fighter Fighter(Recruit recruit)
    {
        Player player = recruit.Player;
        _USERSHOW card = Card.Of(player);
        MSG_QX_PLANE_CFG_DATA_R own = player.ActiveLoadout();
        string plane = Digits(own.nPlaneId);
        return new Fighter
        {
            User = player.Id,
            Name = card.strNick,
            Camp = recruit.Camp,
            Plane = plane,
            Skin = Digits(own.nSkin),
            Special1 = own.nSpecId0,
            Special2 = own.nSpecId1,
            Level = card.nLevel,
            Rank = card.nRankLevel,
            Numbers = PlaneNumbers.Of(new Fitted(player), plane, Digits(own.nMisId), Digits(own.nCanId), own.nSpecId0, own.nSpecId1),
            Secret = Convert.ToHexString(RandomNumberGenerator.GetBytes(16)),
        };
    }

    /// <summary>Tells the room that a player has another plane, weapons, parts or chips, and may return with them. It would reject the missiles.</summary>
    public static void Refit(Player player, MatchPlan battle)
    {
        Fighter before = battle.Fighters.First(who => who.User == player.Id);
        Fighter now = Fighter(new(player, before.Camp)) with { Secret = before.Secret };
        battle.Fighters = [.. battle.Fighters.Select(who => who.User == player.Id ? now : who)];
        player.World.Rooms.Refit(battle.Room, now);
        if ((now.Plane, now.Skin) != (before.Plane, before.Skin))
            Introduce(player, battle);
    }

    /// <summary>Tells a player who takes part in the battle, and how to connect to its room.</summary>
    public static void Call(Player player, MatchPlan plan)
    {
        Introduce(player, plan);
        var port = (ushort)player.World.Rooms.Port;
        // the message names no address: the game connects to the one where it found this server
        string secret = plan.Fighters.First(who => who.User == player.Id).Secret;
        if (plan.Kind == PVP_TYPE.RANK)
            player.Send(new MSG_QX_RANK_ROOM_DATA_FIGHT_R { nRoomId = plan.Room, wRoomServicePort = port, strRoomServiceURL = secret });
        else
            player.Send(new MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R { nRoomId = plan.Room, wRoomServicePort = port, strRoomServiceURL = secret });
    }

    /// <summary>Sends the pilots and their planes for the screen before the battle.</summary>
    static void Introduce(Player player, MatchPlan plan)
    {
        var (mode, map, places) = ((ushort)plan.Mode, (ushort)plan.Map, (byte)plan.Fighters.Count);
        if (plan.Kind == PVP_TYPE.RANK)
        {
            player.Send(new MSG_QX_RANK_ROOM_DATA_INFO_R
            {
                roomInfo = new() { nRoomId = plan.Room, wModelId = mode, wMapId = map, eStatus = ESTATUS.EST_FIGHT },
                ltUser = [.. plan.Fighters.Select(who => new _USERSHOW
                {
                    nUserId = who.User, strNick = who.Name, eZhenYing = Side(who), nLevel = who.Level, nRankLevel = who.Rank, nPlaneId = Number(who.Plane),
                    nPSkinId = Number(who.Skin),
                })],
            });
            return;
        }
        player.Send(new MSG_QX_FIGHT_ORD_ROOM_DATA_INFO_R
        {
            roomInfo = new() { nRoomId = plan.Room, wModelId = mode, wMapId = map, byCurUser = places, byMaxUser = places },
            ltUser = [.. plan.Fighters.Select(who => new MSG_QX_FIGHT_ORD_ROOM_DATA_INFO_R._USER
            {
                nUserId = who.User, strNick = who.Name, eZhenYing = Side(who), nLevel = who.Level, nRankLevel = who.Rank, nPlaneId = Number(who.Plane),
                nPSkinId = Number(who.Skin),
                byRobot = who.IsRobot ? (byte)1 : (byte)0,
            })],
        });
    }

    static EZY Side(Fighter who) => who.Camp == Server.Fighter.Red ? EZY.EZY_B : EZY.EZY_A;

    /// <summary>Scores of the players who are paid. Battles in private rooms pay nothing.</summary>
    static IEnumerable<FighterScore> Earners(BattleScore score) => score.Fighters.Where(one => !one.Who.IsRobot && score.Plan.Kind != PVP_TYPE.NONE);

    static void Note(World world, BattleScore score)
    {
        // a note that had to wait for space on the disk can come after the pay
        foreach (FighterScore one in Earners(score).Where(one => !score.Plan.Paid.Contains(one.Who.User)))
        {
            world.Data.Run($"""
                INSERT INTO match (room, player, plane, ranked, kills, points, seconds, share)
                VALUES ({score.Plan.Room}, {one.Who.User}, {Number(one.Who.Plane)}, {(score.Plan.Kind == PVP_TYPE.RANK ? 1 : 0)},
                    {one.Kills}, {one.Points}, {(int)one.Seconds}, {one.Share})
                ON CONFLICT DO UPDATE SET plane = excluded.plane, ranked = excluded.ranked, kills = excluded.kills, points = excluded.points,
                    seconds = excluded.seconds, share = excluded.share
                """);
        }
    }

    static void Forget(World world, int room, int player) => world.Data.Run($"DELETE FROM match WHERE room = {room} AND player = {player}");

    /// <summary>Deletes the saved score of a player who is paid now, and keeps it from being saved again.</summary>
    static void Close(World world, MatchPlan plan, int player)
    {
        Forget(world, plan.Room, player);
        plan.Paid.Add(player);
    }

    /// <summary>Takes a player who leaves a team out of the team's battle. The player is paid at once for the time so far.</summary>
    public static void Leave(Player player, MatchPlan battle)
    {
        battle.Deserters.Add(player.Id);
        player.World.Rooms.Quit(battle.Room, player.Id);
    }

    static void PayLeaver(World world, BattleScore score, FighterScore left)
    {
        if (score.Plan.Kind != PVP_TYPE.NONE && world.Player(left.Who.User) is { HasRole: true } player)
            Pay(player, score, left, won: false, hasLeft: true);
        Close(world, score.Plan, left.Who.User);
    }

    static (int Exp, int Gold) Pay(Player player, BattleScore score, FighterScore one, bool won, bool hasLeft = false)
    {
        bool ranked = score.Plan.Kind == PVP_TYPE.RANK;
        if (!score.Plan.ShutOut.ContainsKey(player.Id))
            Rankings.Record(player, ranked ? -Season.Of(player).Season : score.Plan.Mode, won, one.Kills, one.Deaths, one.Assists);
        return MatchPay.Give(player, Number(one.Who.Plane), ranked, won, one.Kills, one.Points, (int)one.Seconds, one.Share, score.Plan.Room, hasLeft);
    }

    static void Settle(World world, BattleScore score, FighterScore one, Dictionary<int, (int Exp, int Gold)> earned)
    {
        Player player = world.Player(one.Who.User);
        Close(world, score.Plan, player.Id);
        if (!player.HasRole)
            return;
        bool ranked = score.Plan.Kind == PVP_TYPE.RANK;
        // A player who is away for a short time at the end may be reconnecting. A longer absence counts as a defeat if the player's side lost, or a player
        // could disconnect to avoid it. It never counts as a victory, and for a player who never got a connection it counts as nothing.
        bool missing = one.Away > Room.LongestReturn, cameIn = !score.Plan.ShutOut.ContainsKey(player.Id);
        bool? won = score.Winner < 0 ? null : score.Winner == one.Who.Camp;
        if (ranked && missing && cameIn && score.Plan.HungUp.Contains(player.Id) && score.Plan.Deserters.Add(player.Id))
            Season.Desert(player);
        else if (ranked && (!missing || cameIn && won == false) && !score.Plan.Deserters.Contains(player.Id))
            Season.Count(player, won);
        earned[player.Id] = Pay(player, score, one, score.Winner == one.Who.Camp && !score.Plan.Deserters.Contains(player.Id));
    }

    /// <summary>Sends the players the result, as soon as everything that they have earned is on the disk.</summary>
    static void End(World world, BattleScore score, Dictionary<int, (int Exp, int Gold)> earned)
    {
        score.Plan.Over?.Invoke(score);
        world.Outbox.After(() => world.Rooms.End(score.Plan.Room, earned));
    }

    static string Digits(int id) => id.ToString(CultureInfo.InvariantCulture);

    static int Number(string id) => int.Parse(id, CultureInfo.InvariantCulture);
}
