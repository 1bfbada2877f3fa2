using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>The weapons on the copy of a plane that is flown on another machine. They repeat the shots of the original for display and do no
/// damage.</summary>
public sealed class MirroredArms : Component
{
    /// <summary>Metres to the side at which gun pods and rockets are mounted.</summary>
    const float Side = 5f;

    const float LongestFlare = 20f;
    const int MostRockets = 30;

    RateOfFire rounds;
    float cannonTimeLeft;

    PlaneBehaviour Plane => (PlaneBehaviour)Get<UnitWrap>()!.unitAction;

    /// <summary>Passes the shots of other players to the copies of their planes. Ignores events that this machine has no use for.</summary>
    public static void Hear(RoomEvent call)
    {
        switch (call)
        {
            case MissileRemote e:
                Find(e.viewId)?.FireRemoteMissile(new NetMisPro(e.payload), e.muzzlePosition, e.muzzleRotation, e.serverTime, e.launchSpeed);
                break;
            case MulMissileRemote e:
                Find(e.viewId)?.FireRemoteMissile(new NetMisPro(e.payload), e.muzzlePosition, e.muzzleRotation, e.serverTime, e.launchSpeed);
                break;
            case ChainMissileRemote e:
                Find(e.viewId)?.FireRemoteMissile(new NetChainMisPro(e.payload), e.muzzlePosition, e.muzzleRotation, e.serverTime, e.launchSpeed);
                break;
            case CannonRemote e when Find(e.viewId) is { } arms:
                arms.Plane.cannonProperty = new CannAttribute(e.attribute);
                arms.cannonTimeLeft = e.timeLeft;
                // now, because after a single round the end of the fire may arrive in the same frame
                arms.Cannon();
                break;
            case RocketShellFireRemote e when Find(e.viewId) is { } arms: arms.Run(arms.RocketShellFire(new RocketShellAttribute(e.attribute))); break;
            case FlameTracerFireRemote e when Find(e.viewId) is { } arms: arms.FlameTraceFire(e); break;
            case MissileJammingRemote e when Find(e.viewId) is { } arms:
                Messenger.BroadcastEvent(Constant.MSG_MissileJamming, arms.Object);
                Messenger.Tell(new Heard(SoundKey.Jamming, arms.Object.Position));
                BurstMgr.Instance.MisJamingEffect(arms.Object);
                break;
            case CancelCannonRemote e when Find(e.viewId) is { } arms: arms.cannonTimeLeft = 0f; break;
            case CancelCannonRemote e: NetView.Find(e.viewId)?.Get<ArmsReport>()?.TellAgain(); break;
        }
    }

    static MirroredArms? Find(int view) =>
        NetView.Find(view)?.Get<MirroredArms>() is { Plane.FlownHere: false } arms ? arms : null;

    protected override void OnUpdate()
    {
        if (cannonTimeLeft <= 0f || Plane.FlownHere)
            return;
        cannonTimeLeft -= Clock.Delta;
        Cannon();
    }

    void Cannon()
    {
        if (!rounds.Fires(Clock, Plane.cannonProperty.frequency))
            return;
        Plane.FireBullet(Object);
        if (!Plane.cannonProperty.specialLoaded)
            return;
        Plane.FireBulletAt(BelowWing(left: true), Object.Rotation, special: true);
        Plane.FireBulletAt(BelowWing(left: false), Object.Rotation, special: true);
    }

    Vector3 BelowWing(bool left) => Object.ToWorld(new Vector3(left ? -Side : Side, 0f, 0f));

    void FlameTraceFire(FlameTracerFireRemote call)
    {
        foreach (var (place, drift) in ((Vector3, Vector3)[])[(call.left, call.leftDrift), (call.right, call.rightDrift)])
            Plane.FireFlameTracer(place, Quaternion.Normalize(call.rotation), call.launch, drift, Math.Clamp(call.flyTime, 0f, LongestFlare),
                call.captureRadius);
        Messenger.Tell(new Heard(SoundKey.Flare, call.left));
    }

    IEnumerator<Wait> RocketShellFire(RocketShellAttribute kind)
    {
        for (int i = 0; i < Math.Min(kind.shellsOnce, MostRockets); i++)
        {
            Vector3 from = BelowWing(left: i % 2 == 0);
            Vector3 aim = Object.Position + Object.Forward * (kind.speed * kind.flyTime);
            RocketShellBehaviour rocket =
                ObjectPoolMgr.Instance.Pools[FightConst.POOL_ROCKET_SHELL].Spawn(from, Space.Look(aim - from, Object.Up)).Get<RocketShellBehaviour>()!;
            rocket.Init(Plane, kind);
            rocket.Move();
            Messenger.Tell(new Heard(SoundKey.RocketLaunch, from));
            yield return MathF.Max(kind.fireGap, 0.02f);
        }
    }

    void FireRemoteMissile<T>(NetShot<T> shot, Vector3 at, Quaternion heading, double firedAt, float speed) where T : MisAttribute, new()
    {
        MisBehaviorWrap missile = ObjectPoolMgr.Instance.Pools[FightConst.POOL_MISSILE].Spawn(at, heading).Get<MisBehaviorWrap>()!;
        missile.CreateMissileBase(Plane, shot.misPro, RoomServiceCustomEvent.UnitCalled(shot.target)?.Object, speed);
        RoomMissiles.Add(shot.viewID, missile);
        // other planes are shown with a delay, too: a missile that made up for all of its own delay would hit before it seems to arrive
        missile.Late = (float)Math.Clamp(RoomCustomEvent.GetServerTime() - firedAt, 0, 0.5);
    }
}
