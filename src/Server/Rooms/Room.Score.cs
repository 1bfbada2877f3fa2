using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>Who is ahead, and when it is over.</summary>
public sealed partial class Room
{
    public double EndsAt { get; private set; }

    /// <summary>Share of a battle that counts as all of it.</summary>
    const double Nearly = 0.9;

    double notedAt, toldAt;

    /// <summary>Experience and gold of each person, none when nothing could be paid. Null until the result is told.</summary>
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

    /// <summary>Players who left before are paid already.</summary>
    BattleScore Score(bool isOver)
    {
        double seconds = HasBegun ? now - (EndsAt - plan.Seconds) : 0;
        // players who stayed to an early end have all of the pay; until then its length is not known
        double whole = isOver && leftAlone is null && People.Any(seat => seat.IsReady) ? seconds : plan.Seconds;
        FighterScore[] fighters = [.. seats.Where(seat => !seat.HasSettled).Select(seat => Paid(seat, whole))];
        return new(plan, seconds, isOver, Winner, Points(Fighter.Blue), Points(Fighter.Red), fighters);
    }

    /// <summary>What its owner himself has done on a seat. A player who was thrown out has done nothing.</summary>
    /// <param name="whole">seconds for which there is all of the pay</param>
    FighterScore Paid(Seat seat, double whole)
    {
        Deeds own = seat.IsGone ? new() : seat.Own;
        return new(seat.Owner, own.Kills, own.Deaths, own.Assists, own.HoldScore, Seat.PointsOf(own.Kills, own.Deaths, own.Assists, own.HoldScore))
        {
            Seconds = own.Seconds, Share = Math.Clamp(own.Seconds / Math.Max(whole * Nearly, 1), 0, 1),
            Away = seat.IsReady || seat.Owner.IsRobot ? 0 : now - seat.LeftAt,
        };
    }

    /// <summary>Reports the score every few seconds: minutes in the air are paid, too, and the server may fall.</summary>
    void KeepNote()
    {
        const double Pause = 10;
        if (now < notedAt + Pause)
            return;
        notedAt = now;
        report(Score(isOver: false));
    }

    /// <summary>Nothing counts from here on. The game server pays, and only then the players hear the result.</summary>
    void Decide()
    {
        if (IsDecided)
            return;
        (IsDecided, decidedAt) = (true, now);
        report(Score(isOver: true));
    }

    /// <summary>The game server has paid. What it says later changes nothing any more.</summary>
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
        // what the battle was about comes first, and a side that did nothing has no best player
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
