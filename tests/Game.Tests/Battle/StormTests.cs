/*
 * Checks how a sand storm changes the dust on the lens and the sky, and whose flight through a
 * cloud is reported. Each test builds its own BattleStage, which has to exist before World.Current
 * and BattleCamMgr.Instance are read, and moves time on with Run. The storm tests let the battle
 * run for 1.5 seconds before they start the trigger. The cloud test puts planes in and out of the
 * cloud by hand and compares the recorded events.
 */
using Saltwing.Game.Maps;

namespace Saltwing.Game.Tests;

public sealed class StormTests
{
    [Fact]
    public void AStormBlowsDustOverTheLensAndBuriesTheSkyBehindIt()
    {
        using var battle = new BattleStage(terrain: TerrainNames.Map_Gobi);
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        battle.Run(1.5f);
        var dust = new List<Billboard>();
        BattleCamMgr.Instance.SandMask!.Collect(dust);
        Assert.All(dust, d => Assert.False(d.Object.Active));
        Sky sky = World.Current.View.Sky!;
        World.Current.Scenes.Search<SandStormTrigger>()!.Begin();
        battle.Run(1.95f);
        Assert.False(sky.Buried);
        // Dust comes first and the sky second: 1.95 s after Begin the dust is partly opaque and
        // the sky still open, and at 3.15 s the sky is buried and the dust switched off.
        Assert.All(dust, d => Assert.InRange(d.Colour.A, 0.4f, 0.45f));
        battle.Run(1.2f);
        Assert.True(sky.Buried);
        Assert.All(dust, d => Assert.False(d.Object.Active));
        Assert.True(BattleCamMgr.Instance.Sand!.Active);
    }

    /// <summary>The targets of the mission are on the ground, so the player must see the land between two walls of the storm.</summary>
    [Fact]
    public void AStormComesInWallsAndBetweenThemTheLandIsSeen()
    {
        using var battle = new BattleStage(terrain: TerrainNames.Map_Gobi);
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        battle.Run(1.5f);
        Sky sky = World.Current.View.Sky!;
        World.Current.Scenes.Search<SandStormTrigger>()!.Begin();
        battle.Run(2.5f);
        Assert.InRange(sky.HazeLeft, 0.8f, 1f);
        // One sample a second for a minute. Values from 0.5 to 0.8 count for neither side, so the
        // two sums may stay below 60.
        int clear = 0, thick = 0;
        for (int second = 0; second < 60; second++)
        {
            battle.Run(1f);
            clear += sky.HazeLeft < 0.5f ? 1 : 0;
            thick += sky.HazeLeft > 0.8f ? 1 : 0;
        }
        Assert.InRange(clear, 25, 45);
        Assert.InRange(thick, 3, 20);
        BattleCamMgr.Instance.Sand!.Active = false;
        Assert.Equal(1f, sky.HazeLeft);
    }

    /// <summary>Only the player's own plane wets the lens, when it enters and leaves a cloud.</summary>
    [Fact]
    public void ACloudTellsOfThePlayerAlone()
    {
        using var battle = new BattleStage();
        Cloud cloud = BattleMaps.All["Map_Islandday"].Clouds.First(c => c.Type == CloudCrashTrigger.CloudType.WaterCloud);
        var middle = new Vector3(cloud.X, cloud.Y, cloud.Z);
        // One list for both events keeps the order between them, which the last check compares.
        var told = new List<(Event<bool>, bool)>();
        foreach (Event<bool> name in (Event<bool>[])[Constant.EnterCloudState, Constant.AIRFLOW_ENABLE])
            Messenger.AddEventListener(name, on => told.Add((name, on)));
        battle.AddPlayer(middle + new Vector3(0f, 900f, 0f));
        SceneObject enemy = battle.AddPlane(1, Camps.Red, middle).Object;
        battle.Run(0.5f);
        enemy.Position = middle + new Vector3(0f, 2500f, 0f);
        battle.Run(0.2f);
        Assert.Empty(told);
        battle.Player.Position = middle;
        battle.Run(0.1f);
        battle.Player.Position = middle + new Vector3(0f, 900f, 0f);
        battle.Run(0.1f);
        Assert.Equal([(Constant.EnterCloudState, true), (Constant.AIRFLOW_ENABLE, false), (Constant.EnterCloudState, false), (Constant.AIRFLOW_ENABLE, true)],
            told);
    }
}
