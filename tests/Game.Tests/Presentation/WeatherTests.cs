/*
 * Checks how rain, clouds and sandstorms change what the pilot sees. Each test adds scene objects,
 * lets Run step the world so that they can start, sends messages or calls a trigger, and reads the
 * result from the view or the sky after more game time. The test framework makes a new instance
 * for each test, so no weather is carried over.
 */
namespace Saltwing.Game.Tests.Presentation;

public sealed class WeatherTests : IDisposable
{
    const float Frame = 0.05f;

    readonly GameSession session = new(new World(new WorldOptions { AssetFolder = Path.GetTempPath(), Repeatable = true }));

    World World => session.World;

    public void Dispose()
    {
        // The session goes before its world. World is read through the session, so that property
        // must still answer afterwards.
        session.Dispose();
        World.Dispose();
    }

    void Run(float seconds)
    {
        // Adding 0.05 again and again is inexact, so a call may take one frame more than the
        // division suggests. The expected values have to tolerate that.
        for (float t = 0; t < seconds; t += Frame)
            World.Step(Frame);
    }

    [Fact]
    public void CloudsWetTheLensAsLongAsThePlaneIsInside()
    {
        new SceneObject("managers").Add<RainEffectMgr>();
        new SceneObject("lens").Add<RainDrop>();
        Run(0.5f);
        Messenger.BroadcastEvent(Constant.RAIN_DAY, false);
        Run(0.5f);
        Assert.Equal(0f, World.View.Drops.Amount);
        Messenger.BroadcastEvent(Constant.EnterCloudState, true);
        Run(2f);
        // The lens is only partly wet after 2 s and full after 6 s, so a sudden jump to 1 fails
        // here.
        Assert.InRange(World.View.Drops.Amount, 0.3f, 0.9f);
        Run(4f);
        Assert.Equal(1f, World.View.Drops.Amount, 3);
        Messenger.BroadcastEvent(Constant.EnterCloudState, false);
        Run(6f);
        Assert.Equal(0f, World.View.Drops.Amount);
    }

    [Fact]
    public void OnARainyDayCloudsChangeNothing()
    {
        new SceneObject("managers").Add<RainEffectMgr>().SetRainDay(true);
        new SceneObject("lens").Add<RainDrop>();
        Run(0.5f);
        Messenger.BroadcastEvent(Constant.EnterCloudState, true);
        Messenger.BroadcastEvent(Constant.RAIN_DAY, true);
        // On a dry day 2 s in a cloud already give at least 0.3, so 3 s are enough for a wrong
        // reaction to show.
        Run(3f);
        Assert.Equal(0f, World.View.Drops.Amount);
    }

    [Fact]
    public void RainThatIsKnownAfterTheLensWetsItOnceThePilotFlies()
    {
        RainEffectMgr rain = new SceneObject("managers").Add<RainEffectMgr>();
        new SceneObject("lens").Add<RainDrop>();
        Run(0.5f);
        rain.SetRainDay(true);
        new SceneObject("fight").Add(new FightMgr { Enabled = false, isReady = true });
        new SceneObject("plane").Add<PlayerPlaneGenReady>();
        Run(8f);
        Assert.Equal(1f, World.View.Drops.Amount, 3);
    }

    [Fact]
    public void AStormOfSandTakesTwoSeconds()
    {
        Sky sky = new SceneObject("sky").Add<Sky>();
        SandStormTrigger storm = new SceneObject("storm").Add(new SandStormTrigger { skyBoxColor = new Colour(0.5f, 0.5f, 0.5f), fogDensity = 3f });
        var told = new List<bool>();
        Messenger.AddEventListener(Constant.SandStormState, new Callback<bool>(told.Add));
        Run(1.2f);
        storm.Begin();
        Run(1f);
        // A steady rise from 1 to 3 in two seconds stands at 2 after one second, and an extra
        // frame adds only 0.05.
        Assert.InRange(sky.HazeScale, 1.9f, 2.2f);
        Assert.False(sky.Buried);
        Run(1.3f);
        Assert.Equal((0.5f, 3f, true), (sky.Tint.R, sky.HazeScale, sky.Buried));
        // The listener must hear one message for the whole storm, not one per frame.
        Assert.Equal([true], told);
        storm.Destroy();
        Assert.Equal(1f, sky.Tint.R);
    }

    /// <summary>In the second wave of mission 5, people speak of the storm. A quick pilot gets there before its time.</summary>
    [Fact]
    public void TheStormIsThereWhenPeopleSpeakOfIt()
    {
        Sky sky = new SceneObject("sky").Add<Sky>();
        new SceneObject("storm").Add(new SandStormTrigger { startsAfter = 90f });
        Run(0.5f);
        Messenger.Tell(new WaveBegan(10501));
        Run(30f);
        Assert.False(sky.Buried);
        Messenger.Tell(new WaveBegan(10502));
        // Only about 33 s have passed by now, so the 90 s of startsAfter cannot be what buries the
        // sky.
        Run(3f);
        Assert.True(sky.Buried);
    }
}
