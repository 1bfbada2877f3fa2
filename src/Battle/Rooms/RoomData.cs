using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>Whose machine runs what no player flies: the master's the strongholds, and one on each side its robots.</summary>
public sealed class RoomData : Singleton<RoomData>
{
    readonly Dictionary<Camps, int> crews = [];

    public int masterUserId { get; private set; }

    static int Self => UnitsCreator.LocalUser;

    /// <summary>This machine runs the strongholds.</summary>
    public bool IsLocalMaster() => masterUserId != 0 && masterUserId == Self;

    /// <summary>This machine flies the robots of a side.</summary>
    public bool FliesRobots(Camps side) => crews.GetValueOrDefault(side) == Self;

    /// <summary>Robots change hands in the air.</summary>
    public void SetMasterUser(MasterChg news)
    {
        (masterUserId, crews[Camps.Blue], crews[Camps.Red]) = (news.masterUserId, news.blueCrewUserId, news.redCrewUserId);
        foreach (NetView view in NetView.All)
        {
            if (view.Get<RobotPlaneBehaviour>() is not { } robot || FliesRobots(robot.camp) is var own && robot.FlownHere == own)
                continue;
            robot.FlownHere = own;
            // its copy leaned into turns; a pilot leans only the model
            robot.Object.Rotation = Space.Look(robot.Object.Forward);
        }
        Messenger.BroadcastEvent(FightConst.ROOM_MASTER_CHANGED, IsLocalMaster());
    }
}
