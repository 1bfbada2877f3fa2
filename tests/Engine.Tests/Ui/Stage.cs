using System.Numerics;
using System.Text;
using Saltwing.Engine.Ui;

namespace Saltwing.Engine.Tests.Ui;

/// <summary>A world for tests of the interface, with layouts that are given as text.</summary>
public abstract class Stage : IDisposable
{
    protected readonly World World = new(new WorldOptions { AssetFolder = Path.GetTempPath() });

    protected Stage() => Root.Measure = new PlainMeasure();

    protected UiRoot Root => World.Ui;

    public void Dispose() => World.Dispose();

    /// <summary>Adds a package named Test, made from pairs of item name and layout.</summary>
    protected void Package(params (string Item, string Layout)[] items)
    {
        var text = new StringBuilder();
        foreach ((string item, string layout) in items)
            text.Append("=== ").Append(item).Append('\n').Append(layout).Append('\n');
        Root.Packages.Add("Test", Encoding.UTF8.GetBytes(text.ToString()));
    }

    protected T Make<T>(string item) where T : UiObject => (T)Root.AddChild(Root.Packages.Create("Test", item)!);

    protected void Steps(float seconds, float frame = 0.05f)
    {
        for (float t = 0; t < seconds - 0.001f; t += frame)
            World.Step(frame);
    }

    protected void Tap(Vector2 at)
    {
        Root.TouchBegin(1, at);
        Root.TouchEnd(1, at);
    }

    protected void Tap(UiObject thing) => Tap(thing.LocalToRoot(thing.Size / 2));
}
