using System.Numerics;
using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>
/// One battle between people: who takes part, what they are told, and what becomes of what they report. It knows neither
/// network nor clock: lines bring events, and <see cref="RoomService"/> steps it.
/// </summary>
public sealed partial class Room
{
    /// <summary>Seconds: for others to finish loading; until the last line that is gone ends the battle; for the players to come at all; and for
    /// the game server to pay.</summary>
    const double LongestWait = 15, Desertion = 30, Patience = 90, PayPatience = 10;

    readonly MatchPlan plan;
    readonly Action<BattleScore> report;
    readonly Random luck;
    readonly EventWriter writer = new();
    readonly List<PoseSample> poses = [];
    readonly List<Seat> seats = [];
    readonly Dictionary<int, Seat> byUser = [];
    readonly double createdAt;
    double now, firstReadyAt, decidedAt;

    /// <summary>When nobody was left on any line; never as long as somebody is.</summary>
    double desertedAt = double.PositiveInfinity;

    /// <param name="report">hears the score whenever it changes, and at the end</param>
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

    /// <summary>Planes fly, and what they do counts.</summary>
    public bool HasBegun { get; private set; }

    /// <summary>The score is final; only its payment is still awaited.</summary>
    public bool IsDecided { get; private set; }

    /// <summary>All is over, paid and told, also to a player who came back or was still loading at the end: the service may forget the room.</summary>
    public bool IsOver => earned is not null && (!HasBegun || now > toldAt + Patience);

    public IReadOnlyList<Seat> Seats => seats;

    IEnumerable<Seat> People => seats.Where(seat => !seat.Owner.IsRobot);

    public bool Admits(int user) => !IsOver && byUser.TryGetValue(user, out Seat? seat) && !seat.IsGone;

    /// <summary>A player comes, or comes back: the line that he had before is forgotten.</summary>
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
        // a player who still loads is not there yet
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
        if (!HasBegun)
        {
            Begin();
            return;
        }
        if (IsDecided)
        {
            // with a full disk the pay comes later; the players do not fly on until then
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
        if (now >= EndsAt || now > desertedAt + Desertion)
            Decide();
    }

    /// <summary>When all are there, or after a while with those who are.</summary>
    void Begin()
    {
        if (firstReadyAt == 0 && now > createdAt + Patience)
            Decide();
        if (firstReadyAt == 0 || now < firstReadyAt + LongestWait && People.Any(seat => !seat.IsReady))
            return;
        HasBegun = true;
        EndsAt = now + plan.Seconds;
        TellAll(new FightStart());
        TellAll(State());
    }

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
            // his word is late, and the plane has gone: of two pilots who collide, the first word counts for both
            case PlaneCrash { viewId: var view } when PlaneOf(view) is null: break;
            case PlaneCrashPlane { viewId: var view } when PlaneOf(view) is null: break;
            case InvisibleStateOpe { viewId: var view } when PlaneOf(view) is null: break;
            default: Judge(seat, told); break;
        }
    }

    /// <summary>His battle has loaded: he hears all that the others know.</summary>
    void Welcome(Seat seat)
    {
        if (seat.IsReady)
            return;
        (seat.IsReady, seat.HeardAt) = (true, now);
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
        // others will have another plane in a moment
        Flier[] known = [.. Planes.Where(plane => plane.Who == plane.Seat.Who)];
        Tell(seat, new CreatePlane { planes = [.. known.Select(Start)] });
        foreach (Flier plane in known)
        {
            foreach ((string buff, (int level, _)) in plane.Spirit)
                Tell(seat, News(plane, buff, level));
        }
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

    /// <summary>He reports a shot that does not fit. When his line has held it back, the room may only have forgotten where planes were.</summary>
    /// <param name="time">when he shot, as he says: an old story counts as little for him as against him</param>
    void Doubt(Seat seat, double time)
    {
        if (time > now - Silence)
            Suspect(seat);
    }

    /// <summary>Once may be a mistake, or a packet of an older day. A player who sends nothing else is thrown out for good.</summary>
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
