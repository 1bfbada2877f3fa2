/*
 * Tests the life of scene objects and components, routines, poses and rotations in a world without
 * a battle or interface. Each test has its own world, and time passes only through world.Step.
 * Components and routines write into the shared list of calls, from which the tests read what ran
 * and in which order.
 */
using System.Numerics;

namespace Saltwing.Engine.Tests;

public sealed class WorldTests : IDisposable
{
    readonly World world = new(new WorldOptions { AssetFolder = Path.GetTempPath() });
    readonly List<string> calls = [];

    public void Dispose() => world.Dispose();

    sealed class Diary(List<string> calls, string name) : Component
    {
        protected override void OnAwake() => calls.Add(name + " created");
        protected override void OnEnabled() => calls.Add(name + " enabled");
        protected internal override void OnStarted() => calls.Add(name + " started");
        protected internal override void OnUpdate() => calls.Add(name + " update");
        protected internal override void OnAim() => calls.Add(name + " aim");
        protected internal override void OnLateUpdate() => calls.Add(name + " late");
        protected override void OnDisabled() => calls.Add(name + " disabled");
        /// <summary>
        /// The number of children shows that they are still attached when the parent's components
        /// are released.
        /// </summary>
        protected override void OnRelease() => calls.Add($"{name} destroyed with {Object.Children.Count} children");
    }

    [Fact]
    public void HooksComeInOrder()
    {
        var thing = new SceneObject("thing");
        _ = new SceneObject("child", thing);
        thing.Add(new Diary(calls, "a"));
        // These two hooks run within Add. OnStarted waits for the first step.
        Assert.Equal(["a created", "a enabled"], calls);
        world.Step(0.1f);
        // The inactive step adds only "a disabled". After waking, OnEnabled comes again but
        // OnStarted does not, as it runs once in a component's life.
        thing.Active = false;
        world.Step(0.1f);
        thing.Active = true;
        world.Step(0.1f);
        thing.Destroy();
        world.Step(0.1f);
        Assert.Equal([
            "a created", "a enabled", "a started", "a update", "a aim", "a late", "a disabled",
            "a enabled", "a update", "a aim", "a late", "a disabled", "a destroyed with 1 children"], calls);
        Assert.False(thing.Exists());
    }

    sealed class Faulty : Component
    {
        protected internal override void OnUpdate() => throw new InvalidOperationException("broken");
    }

    [Fact]
    public void AFailingComponentIsNamedAndStopsNoOther()
    {
        var log = new List<string>();
        using IDisposable capture = Log.Capture((_, text) => log.Add(text));
        // The name is unique, so the log line can only mean this object.
        var thing = new SceneObject("wreck " + Guid.NewGuid());
        // The faulty component is added before the diary, which must get both of its updates all
        // the same. Two steps give a single log line: the failure is not reported again.
        thing.Add<Faulty>();
        thing.Add(new Diary(calls, "b"));
        world.Step(0.1f);
        world.Step(0.1f);
        Assert.Equal(2, calls.Count(c => c == "b update"));
        Assert.Contains(thing.Name, Assert.Single(log));
    }

    [Fact]
    public void AFailingRoutineIsNamedAndEndsAlone()
    {
        var log = new List<string>();
        using IDisposable capture = Log.Capture((_, text) => log.Add(text));
        Idle owner = new SceneObject("wreck").Add<Idle>();
        Routine broken = owner.Run(Fail());
        Routine other = owner.Run(Story());
        // Fail waits for one frame, so it throws within this step and not within Run. The log must
        // name both the iterator method and the object.
        world.Step(0.1f);
        Assert.False(broken.Running);
        Assert.True(other.Running);
        string line = Assert.Single(log);
        Assert.Contains(nameof(Fail), line);
        Assert.Contains("wreck", line);
    }

    static IEnumerator<Wait> Fail()
    {
        yield return Wait.Frame;
        throw new InvalidOperationException("broken");
    }

    /// <summary>
    /// Covers each way to wait: a number of seconds, a nested routine and a condition. The calls
    /// show how far it has come.
    /// </summary>
    IEnumerator<Wait> Story()
    {
        calls.Add("first");
        yield return 0.25f;
        calls.Add("waited");
        yield return Wait.For(Inner());
        calls.Add("after inner");
        yield return Wait.Until(() => calls.Contains("sign"));
        calls.Add("end");
    }

    IEnumerator<Wait> Inner()
    {
        calls.Add("inner");
        yield return Wait.Frame;
    }

    [Fact]
    public void ARoutineRunsItsFirstSegmentAtOnceAndWaitsInGameTime()
    {
        Idle owner = new SceneObject("owner").Add<Idle>();
        // A disabled owner does not hold up its routines; only its destruction ends them.
        owner.Enabled = false;
        Routine routine = owner.Run(Story());
        Assert.Equal(["first"], calls);
        world.Clock.Scale = Clock.Paused;
        // Ten steps are a full second, far more than the wait of 0.25, but game time stands still.
        for (int i = 0; i < 10; i++)
            world.Step(0.1f);
        Assert.Equal(["first"], calls);
        world.Clock.Scale = 1f;
        // The wait of 0.25 ends in the third step, and the nested routine runs its first segment
        // in that same step.
        for (int i = 0; i < 3; i++)
            world.Step(0.1f);
        Assert.Equal(["first", "waited", "inner"], calls);
        world.Step(0.1f);
        calls.Add("sign");
        world.Step(0.1f);
        Assert.Equal("end", calls[^1]);
        Assert.False(routine.Running);
        Assert.Equal("Story", routine.Name);
    }

    sealed class Idle : Component;

    [Fact]
    public void ARoutineEndsWithItsOwner()
    {
        Idle owner = new SceneObject("owner").Add<Idle>();
        owner.Run(Story());
        owner.Object.Destroy();
        for (int i = 0; i < 10; i++)
            world.Step(0.1f);
        Assert.Equal(["first"], calls);
    }

    [Fact]
    public void PosesFollowTheirParents()
    {
        // A turn by 90 around Y takes +Z to +X, so the child's offset of 2 leads to x = 12.
        var parent = new SceneObject("parent") { Position = new Vector3(10, 0, 0), EulerAngles = new Vector3(0, 90, 0) };
        var child = new SceneObject("child", parent) { LocalPosition = new Vector3(0, 0, 2) };
        Near(new Vector3(12, 0, 0), child.Position);
        parent.Position = new Vector3(0, 5, 0);
        // The scale applies to the child's offset as well: 3 × 2 = 6.
        parent.LocalScale = new Vector3(3);
        Near(new Vector3(6, 5, 0), child.Position);
        // Changing the parent keeps the pose in the world. Attached again, the child finds its old
        // local offset, with turn and scale taken out.
        child.SetParent(null);
        Near(new Vector3(6, 5, 0), child.Position);
        Near(Vector3.UnitX, child.Forward);
        child.SetParent(parent);
        Near(new Vector3(0, 0, 2), child.LocalPosition);
    }

    /// <summary>
    /// The first angle stays between -90 and 90 in each case, since beyond that another triple can
    /// describe the same rotation.
    /// </summary>
    [Theory]
    [InlineData(30, 40, 50)]
    [InlineData(-80, 200, 10)]
    [InlineData(0, 0, 0)]
    [InlineData(10, 359, 270)]
    public void EulerAnglesComeBack(float x, float y, float z)
    {
        Vector3 back = Space.ToEuler(Space.Euler(x, y, z));
        // DeltaAngle compares around the circle, so 359 and -1 count as equal.
        Near(Vector3.Zero, new Vector3(
            Smooth.DeltaAngle(x, back.X), Smooth.DeltaAngle(y, back.Y), Smooth.DeltaAngle(z, back.Z)), 0.01f);
    }

    [Fact]
    public void PositiveAnglesLowerTheNoseTurnRightAndRollLeft()
    {
        // Z points forward, Y up and X to the right. Each line turns one axis and checks the side
        // to which it leans.
        Assert.True(Space.Rotate(Space.Euler(10, 0, 0), Vector3.UnitZ).Y < 0);
        Assert.True(Space.Rotate(Space.Euler(0, 10, 0), Vector3.UnitZ).X > 0);
        Assert.True(Space.Rotate(Space.Euler(0, 0, 10), Vector3.UnitY).X < 0);
        // straight up as well, which is parallel to the default up
        Near(Vector3.UnitY, Space.Rotate(Space.Look(Vector3.UnitY), Vector3.UnitZ));
        Near(new Vector3(0, 1, 0), Space.Rotate(Space.Look(new Vector3(3, 0, 4)), Vector3.UnitY));
    }

    static void Near(Vector3 expected, Vector3 actual, float by = 0.001f) =>
        Assert.True(Vector3.Distance(expected, actual) < by, $"expected {expected}, got {actual}");
}
