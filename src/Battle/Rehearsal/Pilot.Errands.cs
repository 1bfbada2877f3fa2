namespace Saltwing.Battle;

/// <summary>Tasks for friends: the pilot keeps a place in view until it is recognised, and drops supplies where they are wanted.</summary>
public sealed partial class Pilot
{
    /// <summary>Distances to the place at which the pilot comes back for another run, looks for a drop, and has passed the place, and the height of a
    /// run.</summary>
    const float NextTry = 1900f, DropZone = 1300f, Passed = 260f, DropRunHeight = 220f;

    /// <summary>Metres by which the next run after a miss is higher, because a hill may have been in the way.</summary>
    const float Higher = 90f;

    const float DropPause = 2.5f;

    /// <summary>Metres by which a drop may miss the middle of the place. Crates and flash bombs are wider than they look.</summary>
    const float CloseEnough = 40f;

    readonly List<Vector3> way = [];
    bool passing;
    int passes;
    double nextDrop;

    /// <summary>The nearest friendly place that has to be recognised or waits for a drop.</summary>
    public static UnitWrap? Errand(Vector3 from) => FightUnitsInfo.Instance.friendUnitMangerList
        .Where(static friend => friend.unitAction is BuidingUnitAction { isHaveSupplies: false } place && (place.isUnlockSupplies || IsUnknown(friend)))
        .MinBy(friend => Vector3.DistanceSquared(friend.Object.Position, from));

    static bool IsUnknown(UnitWrap friend) =>
        friend.targetManager is { isDiscoveryLock: true } lockTarget && lockTarget.GetLockState() != MisLockState.findLocked;

    PilotOrders Run(UnitWrap errand, MyPlaneBehaviour plane, PilotOrders orders, double now)
    {
        SceneObject self = plane.Object;
        Vector3 place = errand.Object.Position;
        float distance = ((place - self.Position) with { Y = 0f }).Length();
        if (distance < Passed && !passing)
        {
            passing = true;
            passes++;
        }
        else if (distance > NextTry)
            passing = false;
        if (passing)
            return orders with { Stick = Steer(self, PastIt(self, place)) };
        bool drops = !IsUnknown(errand);
        bool lands = drops && distance < DropZone && now >= nextDrop
            && DropPath.Find(self, plane.playerControl.velocity, plane.suppliesProperty, way, out Hit landing)
            && ((landing.Point - place) with { Y = 0f }).Length() < CloseEnough;
        if (lands)
            nextDrop = now + DropPause;
        return orders with
        {
            Stick = Steer(self, place with { Y = place.Y + (drops ? DropRunHeight + Higher * (passes % 3) : distance * 0.2f) }),
            Speed = distance < NextTry ? SpeedCtrlType.down : SpeedCtrlType.none,
            Drops = orders.Drops + (lands ? 1 : 0),
        };
    }
}
