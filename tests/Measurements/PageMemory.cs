using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Game.Tests;

namespace Saltwing.Measurements;

/// <summary>
/// Memory that the battle page allocates in a turn with a dozen enemies in view and behind. Markers, arrows, radar and gauges change in every frame. Only the
/// texts of numbers that are shown for the first time are new.
/// </summary>
public sealed class PageMemory : Measurement
{
    const int WarmUp = 400, Steps = 400;

    public override string Name => "battle page memory";
    public override string Unit => "bytes a frame";
    public override double Limit => 10;
    public override int Runs => 1;

    public override double Run()
    {
        using var world = new World(new WorldOptions { Repeatable = true });
        using var battle = new BattlePage(world);
        var canvas = new BlankCanvas();
        for (int i = 0; i < WarmUp; i++)
            Step(world, battle, canvas);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Steps; i++)
            Step(world, battle, canvas);
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Steps;
    }

    static void Step(World world, BattlePage battle, Canvas canvas)
    {
        battle.Turn();
        world.Step(BattlePage.Frame);
        world.Ui.DrawAll(canvas);
    }
}
