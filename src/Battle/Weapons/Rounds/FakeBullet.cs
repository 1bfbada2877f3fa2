/*
 * Shows gunfire that never touches anything: Spawn takes a tracer from the pool and records its
 * path, and OnUpdate flies it along that path and returns it.
 */
namespace Saltwing.Battle;

/// <summary>A tracer that does no damage. Most drones of a swarm fire only these.</summary>
public sealed class FakeBullet : Component
{
    float speed, squaredLength;
    Vector3 startPoint, endPoint;
    bool burstAtEnd;

    public static void Spawn(Vector3 from, Vector3 to, bool burstAtEnd)
    {
        ObjectPool pool = ObjectPoolMgr.Instance.Pools[FightConst.POOL_FAKE_BULLET];
        WeaponComArgsMgr args = WeaponComArgsMgr.Instance;
        // At the limit the call does nothing and the caller is not told.
        if (pool.CountInUse >= args.GetFakeBulletLimit())
            return;
        FakeBullet tracer = pool.Spawn(from, Space.Look(to - from)).Get<FakeBullet>()!;
        (tracer.startPoint, tracer.endPoint, tracer.burstAtEnd) = (from, to, burstAtEnd);
        tracer.speed = args.GetFakeBulletSpeed();
        tracer.squaredLength = Vector3.DistanceSquared(from, to);
    }

    protected override void OnUpdate()
    {
        Object.Position += Object.Forward * (speed * Clock.Delta);
        // Measures the distance covered from the start, so a frame that overshoots still ends the
        // flight. The burst is then shown at endPoint, not at the overshot position.
        if (Vector3.DistanceSquared(startPoint, Object.Position) < squaredLength)
            return;
        if (burstAtEnd)
            BurstMgr.Instance.ArtilleryShellExplosion(endPoint, Object.Rotation);
        ObjectPoolMgr.Instance.Unspawn(FightConst.POOL_FAKE_BULLET, Object);
    }
}
