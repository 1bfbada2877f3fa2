using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>Cloaked planes. If one enemy plane can detect them, its whole team can lock them.</summary>
public sealed partial class Room
{
    /// <summary>Visibility of a plane, in the numbers that the game uses.</summary>
    const int Seen = 0, Unseen = 1, Spotted = 2;

    void WatchHiding()
    {
        foreach (Flier plane in Planes)
        {
            int state = !plane.Hides ? Seen : Planes.Any(other => other.Seat.Who.Camp != plane.Seat.Who.Camp && other.Numbers.SeesHidden) ? Spotted : Unseen;
            if (state == plane.Invisible)
                continue;
            plane.Invisible = state;
            plane.HidAt = state == Unseen ? now : plane.HidAt;
            TellAll(new InvisibleStateChg { userId = plane.Seat.Who.User, viewId = plane.View, state = state });
        }
    }
}
