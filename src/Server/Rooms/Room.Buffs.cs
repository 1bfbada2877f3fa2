using System.Globalization;
using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>Buffs that a team gets for bringing down a stronghold, as ids of the table TeamBuffData.</summary>
public static class TeamSpirit
{
    public const string Attack = "1", Armour = "2", Grip = "4";

    /// <summary>Effect of one level, as a share.</summary>
    public const float Share = 0.15f;

    public const int HighestLevel = 3;

    public static string Of(Hold hold) => hold.Kind switch { HoldWords.Fort => Attack, HoldWords.Depot => Armour, _ => Grip };
}

/// <summary>
/// Team buffs: a pilot who brings down a stronghold strengthens all planes of the team for a while. A plane that is shot down loses its buffs.
/// </summary>
public sealed partial class Room
{
    const double SpiritSeconds = 30;

    void Cheer(Hold hold, Seat winner)
    {
        string buff = TeamSpirit.Of(hold);
        foreach (Flier plane in Planes.Where(plane => plane.Seat.Who.Camp == winner.Who.Camp))
        {
            int level = Math.Min(plane.Spirit.GetValueOrDefault(buff).Level + 1, TeamSpirit.HighestLevel);
            plane.Spirit[buff] = (level, now + SpiritSeconds);
            TellAll(News(plane, buff, level));
        }
    }

    void CalmDown()
    {
        foreach (Flier plane in Planes)
        {
            foreach (string buff in plane.Spirit.Keys.Where(buff => now > plane.Spirit[buff].Ends).ToList())
            {
                plane.Spirit.Remove(buff);
                TellAll(News(plane, buff, level: 0));
            }
        }
    }

    static TeamBuff News(Flier plane, string buff, int level) => new()
    {
        buffId = buff, team = plane.Seat.Who.Camp == Fighter.Blue ? HoldWords.BlueTeam : HoldWords.RedTeam,
        userId = plane.Seat.Who.User.ToString(CultureInfo.InvariantCulture), on = level > 0, level = level,
    };
}
