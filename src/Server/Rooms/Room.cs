using System.Numerics;
using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>
/// A multiplayer battle: its players, the messages to them, and the handling of their reports. It uses neither the network nor a clock: connections pass in the
/// events, and <see cref="RoomService"/> advances the time.
/// </summary>
public sealed partial class Room
{
    /// <summary>
    /// Seconds after which a disconnected player counts as missing. A ranked battle that ends then is not won for him. A battle that all have left waits as
    /// long, or the side in front could win it by disconnecting.
    /// </summary>
    public const double LongestReturn = 60;

    /// <summary>
    /// Longest waits, in seconds: for other players to load; for the first player to come, and the same if a game is connected and still loading; and for the
    /// game server to pay.
    /// </summary>
    const double LongestWait = 15, Patience = 90, LongestLoading = 300, PayPatience = 10;

    /// <summary>Seconds within which a player who returns cannot have been in the hangar, and keeps the plane.</summary>
    const double ShortBreak = 3;

    readonly MatchPlan plan;
    readonly Action<BattleScore> report;
    readonly Random luck;
    readonly EventWriter writer = new();
    readonly List<PoseSample> poses = [];
    readonly List<Seat> seats = [];
    readonly Dictionary<int, Seat> byUser = [];
    readonly double createdAt;
    double now, firstReadyAt, decidedAt;

    /// <summary>Time at which the last player disconnected; infinite while a player is connected.</summary>
    double desertedAt = double.PositiveInfinity;

    /// <param name="report">called whenever the score changes, and at the end</param>
    public Room(MatchPlan plan, double now, Action<BattleScore> report, int seed)
    {
        (this.plan, this.now, this.report, luck) = (plan, now, report, new Random(seed));
        createdAt = now;
        foreach (Fighter who in plan.Fighters)
        {
            var seat = new Seat(who, seats.Count + 1, now);
            seats.Add(seat);
            byUser[who.User] = seat;
        }
    }

    public MatchPlan Plan => plan;

    /// <summary>True when the battle has begun: planes fly, and hits count.</summary>
    public bool HasBegun { get; private set; }

    /// <summary>True when the score is final. The pay may still be missing.</summary>
    public bool IsDecided { get; private set; }

    /// <summary>
    /// True when the battle is paid and the result was sent, also to players who came back or were still loading at the end. The room can then be removed.
    /// </summary>
    public bool IsOver => earned is not null && (!HasBegun || now > toldAt + Patience);

    public IReadOnlyList<Seat> Seats => seats;

    IEnumerable<Seat> People => seats.Where(seat => !seat.Owner.IsRobot);

    public bool Admits(int user) => !IsOver && byUser.TryGetValue(user, out Seat? seat) && !seat.IsGone;

    /// <summary>Lets a player in, for the first time or again. The player's former connection is closed.</summary>
    public Seat Enter(ILine line, int user)
    {
        Seat seat = byUser[user];
        ILine? before = seat.Line;
        if (before is not null)
            Leave(seat, before);
        seat.Line = line;
        before?.Close();
        Tell(seat, new Seated { actorNumber = seat.Actor, userId = user, lastView = seat.LastView });
        return seat;
    }

    public void Leave(Seat seat, ILine line)
    {
        if (seat.Line != line)
            return;
        // a player who was still loading has not arrived yet, so the seat stays empty since the start
        bool flew = seat.IsReady;
        seat.LeftAt = flew ? now : seat.LeftAt;
        (seat.Line, seat.IsReady, seat.AskedAt) = (null, false, 0);
        if (flew && !seat.IsGone && !IsDecided)
            Introduce(seat);
        ShareRobots();
    }

    public void Hear(Seat seat, ReadOnlySpan<byte> bytes)
    {
        if (IsOver)
            return;
        if (seat.Words.Take(now) && !bytes.IsEmpty && RoomEvent.IsFromPlayer(bytes[0]) && RoomEvent.Unpack(bytes) is { } told)
            Hear(seat, told);
        else
            Suspect(seat);
    }

    public void Step(double time)
    {
        double passed = time - now;
        now = time;
        if (IsOver)
            return;
        foreach (Seat seat in People)
            seat.OnLineAt = seat.Line is null ? seat.OnLineAt : now;
        if (!HasBegun)
        {
            Begin();
            return;
        }
        if (IsDecided)
        {
            // with a full disk the pay is late: show the result without it, so that the players need not wait
            if (now > decidedAt + PayPatience)
                End(new Dictionary<int, (int, int)>());
            return;
        }
        Count(passed);
        Attend();
        BringPlanes();
        FlyOn();
        MindHolds();
        CalmDown();
        LeadDrones();
        WatchHiding();
        WeighTouches();
        KeepNote();
        desertedAt = People.Any(seat => seat.Line is not null) ? double.PositiveInfinity : Math.Min(desertedAt, now);
        if (now >= EndsAt || now > desertedAt + LongestReturn)
            Decide();
    }

    /// <summary>Begins the battle when all players are ready, or after some time with those who are.</summary>
    void Begin()
    {
        if (firstReadyAt == 0 && now > createdAt + (People.Any(IsNear) ? LongestLoading : Patience))
            Decide();
        if (firstReadyAt == 0 || People.Any(seat => !seat.IsReady && now < LatestFor(seat)))
            return;
        HasBegun = true;
        EndsAt = now + plan.Seconds;
        TellAll(new FightStart());
        TellAll(State());
    }

    /// <summary>
    /// Time until which the battle waits for a player. A duel waits longer if the opponent's game is still loading, because there is nobody else to fight.
    /// </summary>
    double LatestFor(Seat seat) => Math.Max(firstReadyAt + LongestWait, IsDuel && IsNear(seat) ? createdAt + Patience : 0);

    void Hear(Seat seat, RoomEvent told)
    {
        switch (told)
        {
            case PvpReqServetTime when !seat.Questions.Take(now): Suspect(seat); break;
            case PvpReqServetTime ask: Tell(seat, new PvpRecServerTime { serverTimeMs = (long)Math.Round(now * 1000), askedAt = ask.askedAt }); break;
            case ReadyToFight: Welcome(seat); break;
            case PlaneBackOk or ReconnectReq: break;
            case var _ when !seat.IsReady || IsDecided: break;
            case SendPlaneViewId answer: Launch(seat, answer); break;
            case PlaneCrash crash when Controls(seat, crash.viewId) is { } plane: Crash(plane); break;
            case PlaneCrashPlane crash when Controls(seat, crash.viewId) is { } plane: Collide(plane, crash.otherViewId); break;
            // the plane is already gone: when two planes collide, the first report destroys both
            case PlaneCrash { viewId: var view } when PlaneOf(view) is null: break;
            case PlaneCrash { viewId: var view } when PlaneOf(view) is { Who.IsRobot: true } robot: ShowAgain(seat, robot); break;
            case PlaneCrashPlane { viewId: var view } when PlaneOf(view) is null: break;
            case InvisibleStateOpe { viewId: var view } when PlaneOf(view) is null: break;
            default: Judge(seat, told); break;
        }
    }

    /// <summary>Sends a player whose game has loaded the battle everything that the others know already.</summary>
    void Welcome(Seat seat)
    {
        if (seat.IsReady)
            return;
        if (!IsDecided && now > seat.HeardAt + ShortBreak)
            seat.Owner = seat.Next;
        (seat.IsReady, seat.HeardAt) = (true, now);
        // the game of a player who returns creates the plane anew, with its cloak off
        seat.Plane?.Hides = false;
        firstReadyAt = firstReadyAt == 0 ? now : firstReadyAt;
        Sit(seat, seat.Owner);
        Tell(seat, new PlayerInfoUpdate { players = [.. seats.Select(Info)] });
        if (earned is not null)
        {
            TellResult(seat);
            return;
        }
        if (!ShareRobots())
            Tell(seat, Crews());
        if (!HasBegun)
            return;
        Tell(seat, State());
        TellOfHolds(seat);
        // the player's own game flies only the plane that it is asked for
        Flier[] known = [.. Planes.Where(plane => !plane.IsObsolete || plane.Seat != seat)];
        Tell(seat, new CreatePlane { planes = [.. known.Select(Start)] });
        foreach (Flier plane in known)
        {
            if (PilotOf(plane) == seat)
                plane.TakeUp(now);
            foreach ((string buff, (int level, _)) in plane.Spirit)
                Tell(seat, News(plane, buff, level));
        }
        TellOfDrones(seat);
    }

    PlayerInfo Info(Seat seat) => new()
    {
        userId = seat.Who.User, actorNumber = seat.Actor, nickName = seat.Who.Name, camp = seat.Who.Camp, planeId = seat.Who.Plane,
        skinId = seat.Who.Skin, specialWeapon1 = seat.Who.Special1, specialWeapon2 = seat.Who.Special2,
        robotGrade = seat.Who.RobotGrade, level = seat.Who.Level, isAway = !seat.IsReady && seat.LeftAt > createdAt,
    };

    void Tell(Seat seat, RoomEvent news) => seat.Line?.Send(news.Pack(writer), surely: true);

    void TellAll(RoomEvent news)
    {
        ReadOnlySpan<byte> bytes = news.Pack(writer);
        foreach (Seat seat in seats)
        {
            if (seat.IsReady)
                seat.Line?.Send(bytes, surely: true);
        }
    }

    void TellOthers(Seat? from, ReadOnlySpan<byte> bytes, bool surely)
    {
        foreach (Seat seat in seats)
        {
            if (seat != from && seat.IsReady)
                seat.Line?.Send(bytes, surely);
        }
    }

    /// <summary>
    /// Handles a reported shot that does not match the room's data. The player is suspected only if the shot is recent: for a delayed report, the room may no
    /// longer know where the planes were.
    /// </summary>
    /// <param name="time">time of the shot, according to the report</param>
    void Doubt(Seat seat, double time)
    {
        if (time > now - Silence)
            Suspect(seat);
    }

    /// <summary>Counts an impossible report. Some are caused by mistakes or late packets; a player who keeps sending them is thrown out for good.</summary>
    void Suspect(Seat seat)
    {
        seat.Tricks++;
        if (seat.Doubts.Take(now) || seat.IsGone)
            return;
        Log.Line($"player {seat.Owner.User} plays with a changed game and leaves room {plan.Room}");
        Tell(seat, new KickPlayer());
        seat.IsGone = true;
        if (seat.Line is not { } line)
            return;
        line.Close();
        Leave(seat, line);
    }
}
