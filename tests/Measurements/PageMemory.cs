using System.Numerics;
using Saltwing.Engine;
using Saltwing.Engine.Ui;

namespace Saltwing.Measurements;

/// <summary>The battle page in a turn with a dozen enemies in view and behind: markers, arrows, radar and gauges all
/// change in every frame. Only the texts of numbers that were never shown before are new.</summary>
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

    /// <summary>Takes everything and draws nothing.</summary>
    sealed class BlankCanvas : Canvas
    {
        public override void Save() { }
        public override void Restore() { }
        public override void Transform(in Matrix3x2 local) { }
        public override void Fade(float alpha) { }
        public override void Clip(Rect area, float fadeEdge = 0f) { }
        public override void Plate(Rect area, in Plate plate) { }
        public override void Fill(ReadOnlySpan<Vector2> corners, ReadOnlySpan<Colour> colours) { }
        public override void Line(ReadOnlySpan<Vector2> points, float width, Colour colour, bool closed = false) { }
        public override void Arc(Vector2 centre, float radius, float width, float from, float to, Colour colour) { }
        public override void Disc(Vector2 centre, float radius, Colour colour) { }
        public override void Text(ReadOnlySpan<char> text, Vector2 baseline, in TextStyle style) { }
        public override void Icon(string name, Rect area, Colour colour) { }
        public override void Picture(string address, Rect area, Colour tint, Rect? part = null) { }
    }
}
