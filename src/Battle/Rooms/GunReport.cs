using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>Tells others when the gun of a plane that is flown here begins to fire, and when it stops.</summary>
public sealed class GunReport : Component
{
    /// <summary>So many pauses between rounds are a silence.</summary>
    const float Silence = 2.5f;

    double last = double.MinValue;
    bool firing;

    PlaneBehaviour Plane => (PlaneBehaviour)Get<UnitWrap>()!.unitAction;

    public void Fired()
    {
        last = Clock.Time;
        if (firing || Get<NetView>() is not { } view)
            return;
        firing = true;
        CannAttribute gun = Plane.cannonProperty;
        RoomServiceCustomEvent.SendCustomEvent(new CannonRemote { viewId = view.ViewId, attribute = gun.ToString(), timeLeft = gun.durarion });
    }

    protected override void OnUpdate()
    {
        if (!firing || Clock.Time < last + Plane.cannonProperty.frequency * Silence)
            return;
        firing = false;
        if (Get<NetView>() is { } view)
            RoomServiceCustomEvent.SendCustomEvent(new CancelCannonRemote { viewId = view.ViewId });
    }
}
