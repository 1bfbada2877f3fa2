using System.Numerics;
using System.Text;
using Saltwing.Engine;
using Saltwing.Engine.Ui;

namespace Saltwing.Measurements;

/// <summary>Number of rows that a list of 10,000 items creates while the player scrolls through it.</summary>
public sealed class LongList : Measurement
{
    public override string Name => "long list, new rows";
    public override string Unit => "rows";
    public override double Limit => 0;
    public override int Runs => 1;

    public override double Run()
    {
        (int rows, _) = Scroll();
        return rows;
    }

    /// <returns>rows made after the first picture, and the time of one step of scrolling</returns>
    public static (int NewRows, double Milliseconds) Scroll()
    {
        const int Items = 10_000, RowHeight = 48, Step = 29, Steps = (Items * RowHeight - 720) / Step;
        using IDisposable quiet = Log.Capture(static (_, _) => { });
        using var world = new World(new WorldOptions { AssetFolder = Path.GetTempPath() });
        world.Ui.Measure = new PlainMeasure();
        world.Ui.Packages.Add("Lists", Encoding.UTF8.GetBytes($"""
            === Row
            button 400x{RowHeight} entry
            text number  right 16 top 0  96x{RowHeight}  number
            === Page
            component 400x720
            list list  fill  column 0  items Row
            """));
        UiList list = ((UiComponent)world.Ui.AddChild(world.Ui.Packages.Create("Lists", "Page")!)).Child<UiList>("list");
        var rows = new HashSet<UiObject>();
        list.ItemRenderer = (index, row) =>
        {
            rows.Add(row);
            ((UiButton)row).Child<UiText>("number").Text = index.ToString();
        };
        list.SetVirtual();
        list.ItemCount = Items;
        // half a row further, two rows are cut off, so there are never more than now
        list.Scroll!.Position = new Vector2(0, RowHeight / 2f);
        int before = rows.Count;
        double time = Cpu.Time(() =>
        {
            for (int i = 1; i <= Steps; i++)
                list.Scroll.Position = new Vector2(0, i * Step);
        });
        return (rows.Count - before, time / Steps);
    }
}

public sealed class LongListSpeed : Measurement
{
    public override string Name => "long list, one scroll step";
    public override string Unit => "ms";
    public override double Limit => 0.05;

    public override double Run() => LongList.Scroll().Milliseconds;
}
