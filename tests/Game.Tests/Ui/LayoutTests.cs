/*
 * Draws interface images and the components of all ui/ packages on canvases that record or fail
 * instead of painting. The dial tests put a single UiImage into a fresh GameStage, one to see that
 * nothing is clipped, the other to see that a repeated drawing allocates nothing. The component
 * test loads the packages, takes each component through its controller pages and transitions, and
 * gathers exceptions in a list, so one broken layout does not hide the next. The icons met on the
 * way are compared with the icon list at the end.
 */
using System.Numerics;
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

public sealed class LayoutTests
{
    /// <summary>Records which icons are drawn, and checks that each Restore has a Save.</summary>
    sealed class WatchedCanvas : BlankCanvas
    {
        /// <summary>
        /// Depth of open saves. Restore lowers it before the check, so Save and Restore end at 0
        /// and pass, while one more Restore gives -1 and fails.
        /// </summary>
        int saved;

        public HashSet<string> Icons { get; } = [];

        public override void Save() => saved++;
        public override void Restore() => Assert.True(--saved >= 0, "more restored than saved");
        public override void Icon(string name, Rect area, Colour colour) => Icons.Add(name);

        public override void Picture(string address, Rect area, Colour tint, Rect? part = null)
        {
            // "icon:gun" is stored as "gun", the same form that Icon receives. Other addresses are
            // ignored.
            if (address.StartsWith("icon:"))
                Icons.Add(address[5..]);
        }
    }

    sealed class UncutCanvas : BlankCanvas
    {
        public override void Clip(Rect area, float fadeEdge = 0f) => Assert.Fail("a part is cut off");
    }

    [Theory]
    [InlineData("ring")]
    [InlineData("clock")]
    [InlineData("heat")]
    [InlineData("reload")]
    [InlineData("gauge")]
    public void ADialIsSeenWholeWhateverItShows(string look)
    {
        using var stage = new GameStage();
        stage.World.Ui.AddChild(new UiImage { Look = look, Size = new Vector2(100f), FillAmount = 0.6f });
        stage.World.Ui.DrawAll(new UncutCanvas());
    }

    /// <summary>The cool-downs of the battle page are drawn in every frame.</summary>
    [Theory]
    [InlineData("ring")]
    [InlineData("clock")]
    [InlineData("heat")]
    [InlineData("reload")]
    [InlineData("gauge")]
    public void ADialIsDrawnWithoutNewMemory(string look)
    {
        using var stage = new GameStage();
        stage.World.Ui.AddChild(new UiImage { Look = look, Size = new Vector2(100f), FillAmount = 0.6f });
        var canvas = new BlankCanvas();
        // The first drawing is not measured, so that memory needed only once does not count.
        stage.World.Ui.DrawAll(canvas);
        long before = GC.GetAllocatedBytesForCurrentThread();
        stage.World.Ui.DrawAll(canvas);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void EveryComponentCanBeMadeTurnedAndDrawn()
    {
        using var stage = new GameStage();
        // Only the access matters here, and it comes before any component is created.
        _ = UIWindowManager.Instance;
        UiPackages packages = stage.World.Ui.Packages;
        foreach (string path in stage.World.Assets.Paths.Where(p => p.StartsWith("ui/")))
            packages.Add(Path.GetFileNameWithoutExtension(path), stage.World.Assets.Read(path)!);
        var canvas = new WatchedCanvas();
        var faults = new List<string>();
        // The copy keeps the loop valid even if creating a component changes the loaded packages.
        foreach (UiPackage package in packages.Loaded.ToArray())
        {
            foreach (Engine.Ui.Layout.LayoutFile? item in package.Items)
            {
                try
                {
                    var made = (UiComponent)packages.Create(package.Name, item.Item)!;
                    stage.World.Ui.AddChild(made);
                    foreach (UiController controller in made.Controllers)
                    {
                        // Three pages are shown as 2, 1, 0, so each controller is left at its
                        // first page while the next one is turned.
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
                    // A failed assertion of the canvas is an exception too and lands here with the
                    // name of its component.
                    faults.Add($"{package.Name}/{item.Item}: {e.GetBaseException().Message}");
                }
            }
        }
        Assert.Empty(faults);
        string known = System.Text.Encoding.UTF8.GetString(stage.World.Assets.Read("interface/icons.txt")!);
        // The colon makes the whole name count: "gun" is not found in a line that starts with
        // "gunner:".
        Assert.DoesNotContain(canvas.Icons, icon => !known.Split('\n').Any(line => line.StartsWith(icon + ":")));
    }
}
