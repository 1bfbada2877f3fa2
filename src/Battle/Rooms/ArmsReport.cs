using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>Reports to the other players how a plane flown on this machine uses its weapons: the start and end of cannon fire, rockets, flares and
/// jamming. Missiles are reported elsewhere.</summary>
public sealed class ArmsReport : Component
{
    /// <summary>Factor on the time between two rounds after which the cannon counts as silent. The player's is also silent once the trigger is
    /// released.</summary>
    const float Silence = 2.5f;

    double last = double.MinValue;

    /// <summary>Time until which the others have been told to show fire. Short bursts keep the gun cool and can go on for longer.</summary>
    double toldUntil;
    bool firing;

    PlaneBehaviour Plane => (PlaneBehaviour)Get<UnitWrap>()!.unitAction;

    int View => Get<NetView>()?.ViewId ?? 0;

    public void CannonFireContinues()
    {
        last = Clock.Time;
        if (firing && last <= toldUntil || View == 0)
            return;
        firing = true;
        CannAttribute gun = Plane.cannonProperty;
        // the last round of one long burst may come a little later than its end
        toldUntil = last + gun.durarion + gun.frequency;
        RoomCustomEvent.SendCustomEvent(new CannonRemote { viewId = View, attribute = gun.ToString(), timeLeft = gun.durarion });
    }

    /// <summary>Called when the room has ended the fire that the others see, because this player was not heard for a moment. They are told again if the fire
    /// goes on.</summary>
    public void TellAgain() => toldUntil = double.MinValue;

    protected override void OnAwake()
    {
        this.Listen<RocketsFired>(fired =>
        {
            if (fired.Plane == Plane)
                RoomCustomEvent.SendCustomEvent(new RocketShellFireRemote
                {
                    viewId = View, attribute = fired.Kind.ToString(), fireId = UnitsCreator.LocalUser,
                });
        });
        this.Listen<FlaresReleased>(flares =>
        {
            if (flares.Plane != Plane)
                return;
            RoomCustomEvent.SendCustomEvent(new FlameTracerFireRemote
            {
                viewId = View, launch = flares.Ways.Ahead, leftDrift = flares.Ways.Left, rightDrift = flares.Ways.Right, camp = (int)Plane.camp,
                left = flares.Left, right = flares.Right,
                rotation = Object.Rotation, userId = UnitsCreator.LocalUser, captureRadius = flares.LureRange, flyTime = flares.FlyTime,
            });
        });
        this.Listen(Constant.MSG_MissileJamming, jamming =>
        {
            if (jamming == Object && Plane.FlownHere)
                RoomCustomEvent.SendCustomEvent(new MissileJammingRemote { viewId = View });
        });
    }

    protected override void OnUpdate()
    {
        if (firing && (Plane is MyPlaneBehaviour { Fires: false } || Clock.Time >= last + Plane.cannonProperty.frequency * Silence))
            CannonFireStop();
    }

    void CannonFireStop()
    {
        firing = false;
        RoomCustomEvent.SendCustomEvent(new CancelCannonRemote { viewId = View });
    }
}
