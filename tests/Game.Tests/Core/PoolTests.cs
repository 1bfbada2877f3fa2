/*
 * Takes objects from the pools of a session and checks where they end up, by the count in use, by
 * Active and by whether the same instance comes out again. Time passes only through Run, which
 * delayed returns and the gradual creation of the pools depend on.
 */
namespace Saltwing.Game.Tests;

public sealed class PoolTests : IDisposable
{
    readonly GameSession session = new(new World(new WorldOptions { Repeatable = true }));

    public void Dispose() => session.World.Dispose();

    [Fact]
    public void ObjectsGoBackToWhereTheyCameFromAndAreUsedAgain()
    {
        PoolTable pools = ObjectPoolMgr.Instance.Pools;
        ObjectPool missiles = pools[FightConst.POOL_MISSILE], drops = pools[FightConst.POOL_SUPPLIES];
        SceneObject first = missiles.Spawn(Vector3.One, Quaternion.Identity);
        Assert.Equal(1, missiles.CountInUse);

        // a caller names the wrong pool
        ObjectPoolMgr.Instance.Unspawn(FightConst.POOL_SUPPLIES, first);
        Assert.False(first.Active);
        // The object returns to its own pool, so missiles fall from 1 to 0 and the pool named by
        // mistake stays at 0.
        Assert.Equal((0, 0), (missiles.CountInUse, drops.CountInUse));
        // A second return is refused. Otherwise one object could be handed out to two users.
        Assert.False(missiles.ReturnToPool(first));
        Assert.Same(first, missiles.Spawn(default, Quaternion.Identity));
    }

    [Fact]
    public void ALateReturnLeavesTheNextLifeAlone()
    {
        ObjectPool bullets = ObjectPoolMgr.Instance.Pools[FightConst.POOL_BULLET];
        SceneObject bullet = bullets.Spawn(default, Quaternion.Identity);
        // This return is due in 1 s, but the bullet goes back at once and is spawned again. The
        // old order must not end its new life.
        ObjectPoolMgr.Instance.Unspawn(FightConst.POOL_BULLET, bullet, 1f);
        bullets.ReturnToPool(bullet);
        Assert.Same(bullet, bullets.Spawn(default, Quaternion.Identity));
        Run(1.5f);
        Assert.True(bullet.Active);

        ObjectPoolMgr.Instance.Unspawn(FightConst.POOL_BULLET, bullet, 1f);
        TimeEx.PauseGame();
        // The delay counts game time: these 2 s of pause do not use it up.
        Run(2f);
        Assert.True(bullet.Active);
        TimeEx.ResumeGame();
        Run(1.5f);
        Assert.False(bullet.Active);
    }

    [Fact]
    public void AllPoolsExistWhenLoadingReachesAHundred()
    {
        ObjectPoolMgr pools = ObjectPoolMgr.Instance;
        session.World.Run(pools.CreatePool());
        int frames = 0;
        for (; pools.LoadProgress < 100f; frames++)
            Run(0.1f);
        // More than two steps show that the work is spread over frames.
        Assert.True(frames > 2);
        Assert.All(PoolPlan.Start, size => Assert.True(pools.Pools.Has(size.Name)));
        Assert.Equal(0, pools.Pools[FightConst.POOL_BULLET].CountInUse);
    }

    void Run(float seconds)
    {
        // Rounds up to whole steps, and float sums may add one more, so the waits above leave a
        // margin of 0.5 s.
        for (float t = 0f; t < seconds; t += 0.1f)
            session.World.Step(0.1f);
    }
}
