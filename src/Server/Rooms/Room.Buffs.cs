using System.Globalization;
using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>Whoever brings a stronghold down gives heart to his team: all of it hits harder for a while.</summary>
public sealed partial class Room
{
    private const string BattleCry = "1";
    private const double CrySeconds = 30;
    private const float CryShare = 0.15f;

    private readonly List<(double Ends, int Camp)> cries = [];

    private void Cheer(Seat winner)
    {
        cries.Add((now + CrySeconds, winner.Who.Camp));
        Cry(winner.Who.Camp, on: true);
    }

    private void EndCries()
    {
        foreach ((double ends, int camp) in cries.Where(cry => now > cry.Ends).ToList())
        {
            cries.Remove((ends, camp));
            if (!cries.Exists(cry => cry.Camp == camp))
                Cry(camp, on: false);
        }
    }

    private void Cry(int camp, bool on)
    {
        foreach (Seat seat in seats.Where(seat => seat.Who.Camp == camp))
        {
            seat.Fury = on ? 1f + CryShare : 1f;
            TellAll(new TeamBuff
            {
                buffId = BattleCry, team = camp == Fighter.Blue ? HoldWords.BlueTeam : HoldWords.RedTeam,
                userId = seat.Who.User.ToString(CultureInfo.InvariantCulture), on = on, level = 1,
            });
        }
    }
}
