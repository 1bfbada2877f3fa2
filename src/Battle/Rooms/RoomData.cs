using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>Which machines run the units that no player flies: the master's machine runs the strongholds, and one machine on each side flies its
/// robots.</summary>
public sealed class RoomData : Singleton<RoomData>
{
    readonly Dictionary<Camps, int> crews = [];

    public int masterUserId { get; private set; }

    static int Self => UnitsCreator.LocalUser;

    /// <summary>True if this machine runs the strongholds.</summary>
    public bool IsLocalMaster() => masterUserId != 0 && masterUserId == Self;

    /// <summary>True if this machine flies the robots of a side.</summary>
    public bool FliesRobots(Camps side) => crews.GetValueOrDefault(side) == Self;

    /// <summary>Sets which machines run what. Robots may change over to another machine while they fly.</summary>
    public void SetMasterUser(MasterChg news)
    {
        (masterUserId, crews[Camps.Blue], crews[Camps.Red]) = (news.masterUserId, news.blueCrewUserId, news.redCrewUserId);
        foreach (NetView view in NetView.All)
        {
            if (view.Get<RobotPlaneBehaviour>() is not { } robot || FliesRobots(robot.camp) is var own && robot.FlownHere == own)
                continue;
            robot.FlownHere = own;
            // the copy leaned into turns as a whole; its AI pilot leans only the model
            robot.Object.Rotation = Space.Look(robot.Object.Forward);
            // the copy took its speed from samples; two that are close in time can give any speed
            UnitAttribute flight = robot.unitProperty;
            flight.CurSpeed = Math.Clamp(flight.BaseCurSpeed, flight.BaseMinSpeed, flight.BaseTopSpeed);
        }
        Messenger.BroadcastEvent(FightConst.ROOM_MASTER_CHANGED, IsLocalMaster());
    }
}
