using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>On the copy of a plane that is flown elsewhere: fires as the plane itself does. These shots look real and hit nobody.</summary>
public sealed class MirroredArms : Component
{
    RateOfFire rounds;
    float cannonTimeLeft;

    PlaneBehaviour Plane => (PlaneBehaviour)Get<UnitWrap>()!.unitAction;

    /// <summary>A call to one plane, or nothing that anybody here knows.</summary>
    public static void Hear(RoomEvent call)
    {
        switch (call)
        {
            case MissileRemote e: Find(e.viewId)?.Launch(e.payload, e.muzzlePosition, e.muzzleRotation, e.serverTime, e.launchSpeed); break;
            case MulMissileRemote e: Find(e.viewId)?.Launch(e.payload, e.muzzlePosition, e.muzzleRotation, e.serverTime, e.launchSpeed); break;
            case ChainMissileRemote e: Find(e.viewId)?.LaunchChain(e.payload, e.muzzlePosition, e.muzzleRotation, e.serverTime, e.launchSpeed); break;
            case CannonRemote e when Find(e.viewId) is { } arms:
                arms.Plane.cannonProperty = new CannAttribute(e.attribute);
                arms.cannonTimeLeft = e.timeLeft;
                break;
            case CancelCannonRemote e when Find(e.viewId) is { } arms: arms.cannonTimeLeft = 0f; break;
        }
    }

    static MirroredArms? Find(int view) =>
        NetView.Find(view)?.Get<MirroredArms>() is { Plane.FlownHere: false } arms ? arms : null;

    protected override void OnUpdate()
    {
        if (cannonTimeLeft <= 0f || Plane.FlownHere)
            return;
        cannonTimeLeft -= Clock.Delta;
        if (rounds.Fires(Clock, Plane.cannonProperty.frequency))
            Plane.FireBullet(Object);
    }

    void Launch(string payload, Vector3 at, Quaternion heading, double firedAt, float speed)
    {
        var shot = new NetMisPro(payload);
        Fly(shot.misPro, shot.target, shot.viewID, at, heading, firedAt, speed);
    }

    void LaunchChain(string payload, Vector3 at, Quaternion heading, double firedAt, float speed)
    {
        var shot = new NetChainMisPro(payload);
        Fly(shot.misPro, shot.target, shot.viewID, at, heading, firedAt, speed);
    }

    void Fly(MisAttribute kind, string target, int number, Vector3 at, Quaternion heading, double firedAt, float speed)
    {
        MisBehaviorWrap missile = ObjectPoolMgr.inst.Pools[FightConst.POOL_MISSILE].Spawn(at, heading).Get<MisBehaviorWrap>()!;
        missile.CreateMissileBase(Plane, kind, UnitCalled(target), speed);
        RoomMissiles.Add(number, missile);
        // planes are seen behind the truth too: a missile that caught up wholly would hit before it arrives
        missile.Late = (float)Math.Clamp(RoomServiceCustomEvent.GetServerTime() - firedAt, 0, 0.5);
    }

    static SceneObject? UnitCalled(string user) =>
        int.TryParse(user, CultureInfo.InvariantCulture, out int id) ? NetView.Find(RoomServiceRoomData.Instance.playerCurrentPlaneDic.GetValueOrDefault(id))?.Object : null;
}
