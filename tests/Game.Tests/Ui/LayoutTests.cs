using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

public sealed class LayoutTests
{
    /// <summary>Takes everything and draws nothing.</summary>
    sealed class BlankCanvas : Canvas
    {
        int saved;

        public override void Save() => saved++;
        public override void Restore() => Assert.True(--saved >= 0, "more restored than saved");
        public override void Transform(in Matrix3x2 local) { }
        public override void Fade(float alpha) { }
        public override void Clip(Rect area, float fadeEdge = 0f) { }
        public override void Plate(Rect area, in Plate plate) { }
        public override void Fill(ReadOnlySpan<Vector2> corners, ReadOnlySpan<Colour> colours) { }
        public override void Line(ReadOnlySpan<Vector2> points, float width, Colour colour, bool closed = false) { }
        public override void Arc(Vector2 centre, float radius, float width, float from, float to, Colour colour) { }
        public override void Disc(Vector2 centre, float radius, Colour colour) { }
        public override void Text(ReadOnlySpan<char> text, Vector2 baseline, in TextStyle style) { }
        public override void Icon(string name, Rect area, Colour colour) => Icons.Add(name);
        public override void Picture(string address, Rect area, Colour tint, Rect? part = null)
        {
            if (address.StartsWith("icon:"))
                Icons.Add(address[5..]);
        }

        public HashSet<string> Icons { get; } = [];
    }

    [Fact]
    public void EveryComponentCanBeMadeTurnedAndDrawn()
    {
        using var stage = new GameStage();
        _ = UIWindowManager.Instance;
        UiPackages packages = stage.World.Ui.Packages;
        foreach (string path in stage.World.Assets.Paths.Where(p => p.StartsWith("ui/")))
            packages.Add(Path.GetFileNameWithoutExtension(path), stage.World.Assets.Read(path)!);
        var canvas = new BlankCanvas();
        var faults = new List<string>();
        foreach (UiPackage package in packages.Loaded.ToArray())
        {
            foreach (var item in package.Items)
            {
                try
                {
                    var made = (UiComponent)packages.Create(package.Name, item.Item)!;
                    stage.World.Ui.AddChild(made);
                    foreach (UiController controller in made.Controllers)
                    {
                        for (int page = controller.Pages.Count - 1; page >= 0; page--)
                        {
                            controller.SelectedIndex = page;
                            stage.World.Ui.DrawAll(canvas);
                        }
                    }
                    foreach (UiTransition transition in made.Transitions)
                        transition.Play();
                    stage.World.Step(0.05f);
                    stage.World.Ui.DrawAll(canvas);
                    made.Dispose();
                }
                catch (Exception e)
                {
                    faults.Add($"{package.Name}/{item.Item}: {e.GetBaseException().Message}");
                }
            }
        }
        Assert.Empty(faults);
        string known = System.Text.Encoding.UTF8.GetString(stage.World.Assets.Read("interface/icons.txt")!);
        Assert.DoesNotContain(canvas.Icons, icon => !known.Split('\n').Any(line => line.StartsWith(icon + ":")));
    }
}
