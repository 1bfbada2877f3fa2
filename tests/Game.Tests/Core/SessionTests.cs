/*
 * Checks that state reached through static members, such as listeners, singletons, the pause and
 * the language, belongs to a session. Those members answer for the current session, which changes
 * when a session is created or when a world is entered or stepped. Keeper is a small singleton
 * that notes its own release.
 */
namespace Saltwing.Game.Tests;

public sealed class SessionTests
{
    [Fact]
    public void ANewSessionInheritsNothing()
    {
        using var world = new World(new WorldOptions { Repeatable = true });
        _ = new GameSession(world);
        int calls = 0;
        var happening = new Event("event");
        Messenger.AddEventListener(happening, () => calls++);
        Keeper keeper = Keeper.Instance;
        Constant.USER_LANGUAGE = Language.zhCN;

        // The coroutine runs in the world, which the second session takes over. If it survived,
        // the later step would raise calls to 1.
        world.Run(Count());
        TimeEx.PauseGame();

        _ = new GameSession(world);
        Messenger.BroadcastEvent(happening);
        world.Step(0.1f);
        Assert.Equal(0, calls);
        Assert.False(TimeEx.IsPaused);
        Assert.True(keeper.Released);
        Assert.False(Keeper.Exist);
        Assert.Equal(Language.enUS, Constant.USER_LANGUAGE);

        IEnumerator<Wait> Count()
        {
            yield return Wait.Frame;
            calls++;
        }
    }

    [Fact]
    public void TwoPlayersOnOneThreadKeepApart()
    {
        using var first = new GameSession();
        using var second = new GameSession();
        first.World.Enter();
        Keeper own = Keeper.Instance;
        // Stepping a world makes its session the current one and leaves it so, hence the first
        // session's Keeper is out of sight until its own world is stepped.
        second.World.Step(0.1f);
        Assert.False(Keeper.Exist);
        first.World.Step(0.1f);
        Assert.Same(own, Keeper.Instance);
    }

    [Fact]
    public void AComponentSingletonIsFoundMadeAndReplaced()
    {
        using var session = new GameSession();
        // Exist only looks; unlike Instance, it does not create the object.
        Assert.False(Keeper.Exist);
        Keeper placed = new SceneObject("placed").Add<Keeper>();
        Keeper spare = new SceneObject("spare").Add<Keeper>();
        Assert.Same(placed, Keeper.Instance);

        // destroying any object of this kind releases the registered one; the next access finds it again
        spare.Object.Destroy();
        Assert.True(placed.Released);
        Assert.False(Keeper.Exist);
        Assert.Same(placed, Keeper.Instance);
        placed.Object.Destroy();
        // No Keeper is left in the scene, so Instance has to make a new one.
        Assert.NotSame(placed, Keeper.Instance);
    }

    sealed class Keeper : MonoSingleton<Keeper>
    {
        public bool Released { get; private set; }

        public override void Release() => Released = true;
    }
}
