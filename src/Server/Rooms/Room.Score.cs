using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>The score, the end of the battle and its result.</summary>
public sealed partial class Room
{
    public double EndsAt { get; private set; }

    /// <summary>Share of the battle that a player must fly to get the full pay.</summary>
    const double Nearly = 0.9;

    double notedAt, toldAt;

    /// <summary>Experience and gold of each player; empty when the pay did not arrive in time. Null until the result is sent.</summary>
    IReadOnlyDictionary<int, (int Exp, int Gold)>? earned;

    /// <summary>The camp in front; −1 when they are level.</summary>
    int Leader => Points(Fighter.Blue).CompareTo(Points(Fighter.Red)) switch { > 0 => Fighter.Blue, < 0 => Fighter.Red, _ => -1 };

    int Kills(int camp) => seats.Where(seat => seat.Who.Camp == camp).Sum(seat => seat.Kills);

    int HoldScore(int camp) => seats.Where(seat => seat.Who.Camp == camp).Sum(seat => seat.HoldScore);

    int Worth(Seat seat) => plan.IsForStrongholds ? seat.HoldScore : seat.Points;

    int Points(int camp) => plan.IsForStrongholds ? HoldScore(camp) : Kills(camp);

    RoomState State() => new()
    {
        blueScore = Kills(Fighter.Blue), redScore = Kills(Fighter.Red), timeLeft = Math.Max(EndsAt - now, 0),
        players = [.. seats.Select(seat => new PlayerScore { userId = seat.Who.User, killNum = seat.Kills, deadNum = seat.Deaths, assitsNum = seat.Assists })],
    };

    int Winner => leftAlone ?? Leader;

    /// <summary>The score, with all players who have not been paid yet.</summary>
    BattleScore Score(bool isOver)
    {
        double seconds = HasBegun ? now - (EndsAt - plan.Seconds) : 0;
        // players who stay until an early end get the full pay; before the end, the battle's real length is unknown
        double whole = isOver && leftAlone is null && People.Any(seat => seat.IsReady) ? seconds : plan.Seconds;
        FighterScore[] fighters = [.. seats.Where(seat => !seat.HasSettled).Select(seat => Paid(seat, whole))];
        return new(plan, seconds, isOver, Winner, Points(Fighter.Blue), Points(Fighter.Red), fighters);
    }

    /// <summary>The results of a seat's owner, without those of a robot that replaced the owner. A player who was thrown out gets nothing.</summary>
    /// <param name="whole">length of the battle that earns the full pay, in seconds</param>
    FighterScore Paid(Seat seat, double whole)
    {
        Deeds own = seat.IsGone ? new() : seat.Own;
        return new(seat.Owner, own.Kills, own.Deaths, own.Assists, own.HoldScore, Seat.PointsOf(own.Kills, own.Deaths, own.Assists, own.HoldScore))
        {
            Seconds = own.Seconds, Share = Math.Clamp(own.Seconds / Math.Max(whole * Nearly, 1), 0, 1),
            Away = seat.IsReady || seat.Owner.IsRobot ? 0 : now - seat.LeftAt,
        };
    }

    /// <summary>Reports the score every few seconds, so that players can be paid for their time in the air if the server crashes.</summary>
    void KeepNote()
    {
        const double Pause = 10;
        if (IsDecided || now < notedAt + Pause)
            return;
        notedAt = now;
        report(Score(isOver: false));
    }

    /// <summary>Makes the score final. The game server then pays the players, and only after that they get the result.</summary>
    void Decide()
    {
        if (IsDecided)
            return;
        (IsDecided, decidedAt) = (true, now);
        report(Score(isOver: true));
    }

    /// <summary>Sends the players the result, after the game server has paid. Later calls have no effect.</summary>
    public void End(IReadOnlyDictionary<int, (int Exp, int Gold)> paid)
    {
        if (earned is not null)
            return;
        (earned, toldAt) = (paid, now);
        foreach (Seat seat in People.Where(seat => seat.IsReady))
            TellResult(seat);
    }

    void TellResult(Seat to)
    {
        int winner = Winner;
        // ordered by what the battle is about; a side that scored nothing has no best player
        int Best(bool among) => seats.Where(seat => Worth(seat) > 0 && seat.Who.Camp == Math.Max(winner, 0) == among)
            .OrderByDescending(Worth).ThenByDescending(seat => seat.Points).ThenByDescending(seat => seat.Kills).FirstOrDefault()?.Who.User ?? 0;
        (int exp, int gold) = earned!.GetValueOrDefault(to.Who.User);
        Tell(to, new PvpResult
        {
            blueScore = Kills(Fighter.Blue), redScore = Kills(Fighter.Red), blueHoldScore = HoldScore(Fighter.Blue), redHoldScore = HoldScore(Fighter.Red),
            mvpId = Best(true), smvpId = Best(false), winCamp = winner,
            leftId = leftAlone is { } stayed ? People.First(seat => seat.Who.Camp != stayed).Owner.User : 0,
            players = [.. seats.Select(seat => new PlayerResult
            {
                userId = seat.Who.User, killNum = seat.Kills, deadNum = seat.Deaths, assitsNum = seat.Assists, score = seat.Points, lv = seat.Owner.Level,
                holdScore = seat.HoldScore, planeId = seat.Owner.Plane, skinId = seat.Owner.Skin,
                exp = seat == to ? exp : 0, gold = seat == to ? gold : 0,
            })],
        });
    }
}
