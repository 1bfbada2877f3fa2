using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>Planes that hide. One enemy who sees such things is enough, and all of his team may lock them.</summary>
public sealed partial class Room
{
    /// <summary>As the game names them.</summary>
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
