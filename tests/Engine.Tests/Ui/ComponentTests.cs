/*
 * Checks components built from layout text: controller pages, edges, groups, transitions, updates,
 * lifetime and the errors of a bad layout. A test that needs a layout hands it to Package under a
 * name, then creates it with Make or Root.Packages.Create, changes a page, a size or the clock,
 * and compares the result with numbers worked out from the layout. Time passes only through
 * World.Step and Steps; the expected update counts come to one update per 0.05 seconds. Tests of
 * updates, memory and text breaking build their objects in code instead, and the layout errors are
 * read straight from LayoutReader or caught while a component is made.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Saltwing.Engine.Ui;
using Saltwing.Engine.Ui.Layout;

namespace Saltwing.Engine.Tests.Ui;

public sealed class ComponentTests : Stage
{
    [Fact]
    public void PagesShowMoveAndColourAndGiveBack()
    {
        Package(("Card", """
            component 200x100
            controller lock  open | locked | sold
            text title  at 10 10  100x20  "Tern"
                when lock locked  at 30 40 "Locked" colour warning
                when lock sold "Sold"
            image mark  right 10 top 10  20x20
                in lock locked sold
            """));
        UiComponent card = Make<UiComponent>("Card");
        UiText title = card.Child<UiText>("title");
        UiObject mark = card.GetChild("mark")!;
        UiController controller = card.GetController("lock")!;
        int changes = 0;
        controller.OnChanged.Add(() => changes++);
        Assert.False(mark.IsShown);
        controller.SelectedIndex = 1;
        // Choosing the same page again must not fire OnChanged. With the later change to "sold"
        // that makes two calls, and SetQuietly adds none although it does bring back the first
        // page's text.
        controller.SelectedIndex = 1;
        Assert.Equal((new Vector2(30, 40), "Locked", Palette.Warning), (title.Position, title.Text, title.Colour));
        Assert.True(mark.IsShown);
        controller.SelectedPage = "sold";
        // The "sold" line names only a text, so position and colour must return to the base values
        // and not stay as "locked" left them.
        Assert.Equal((new Vector2(10, 10), "Sold"), (title.Position, title.Text));
        Assert.NotEqual(Palette.Warning, title.Colour);
        controller.SetQuietly(0);
        Assert.Equal("Tern", title.Text);
        Assert.Equal(2, changes);
    }

    [Fact]
    public void ChildrenKeepToTheEdgesThatTheirWordsName()
    {
        Package(("Frame", """
            component 1280x720
            image a  left 32 top 24  100x40
            image b  right 32 bottom 24  100x40
            image c  left 32 right 32 top 0  x40
            image d  centre 0 middle 10  100x40
            image e  fill
            """));
        UiComponent frame = Make<UiComponent>("Frame");
        frame.FillRoot();
        Root.Resize(2580, 1080);
        // The height decides the scale: 1080 / 720 = 1.5, and the width becomes 2580 / 1.5 = 1720.
        // Everything below is measured in these units and not in pixels.
        Assert.Equal((1.5f, new Vector2(1720, 720)), (Root.PixelScale, Root.Size));
        Rect Of(string name) => frame.GetChild(name)!.Bounds;
        Assert.Equal(new Rect(32, 24, 100, 40), Of("a"));
        // Right and bottom count from the far edges: 1720 - 32 - 100 = 1588 and 720 - 24 - 40 =
        // 656.
        Assert.Equal(new Rect(1588, 656, 100, 40), Of("b"));
        // Two opposite edges stretch the child, 1720 - 32 - 32 = 1656, so the layout gives only
        // its height.
        Assert.Equal(new Rect(32, 0, 1656, 40), Of("c"));
        // The number after centre or middle is an offset from the middle: (1720 - 100) / 2 = 810
        // and (720 - 40) / 2 + 10 = 350.
        Assert.Equal(new Rect(810, 350, 100, 40), Of("d"));
        Assert.Equal(new Rect(0, 0, 1720, 720), Of("e"));
    }

    [Fact]
    public void GroupsHideMoveAndLineUpTheirMembers()
    {
        Package(("Bar", """
            component 400x100
            group foot  right 20 bottom 10  row 8
                button no   100x40
                button yes  120x40
            """));
        UiComponent bar = Make<UiComponent>("Bar");
        UiObject no = bar.GetChild("no")!, yes = bar.GetChild("yes")!;
        UiGroup foot = bar.Child<UiGroup>("foot");
        // The row is 100 + 8 + 120 = 228 wide, so it starts at 400 - 20 - 228 = 152, and the
        // second button follows at 152 + 108 = 260. Positions are those in the component, not in
        // the group.
        Assert.Equal((new Vector2(152, 50), new Vector2(260, 50)), (no.Position, yes.Position));
        foot.X += 10;
        Assert.Equal(162f, no.X);
        no.Visible = false;
        // The row closes up during a step, not at the moment a member is hidden. The group keeps
        // its left edge, so the remaining button moves to 162.
        World.Step(0.01f);
        Assert.Equal(162f, yes.X);
        foot.Visible = false;
        Assert.False(yes.IsShown);
        Assert.Null(bar.Children[0].HitTest(yes.LocalToRoot(Vector2.One)));
    }

    [Fact]
    public void AMemberOfAGroupGoesBackToItsPlaceInAWiderWindow()
    {
        Package(("Chips", """
            component 400x100
            controller type  empty | filled
            group library  right 0 top 0  100x100
                image list  at 10 20  50x50
                    when type filled  at 10 40
            """));
        UiComponent chips = Make<UiComponent>("Chips");
        chips.Width += 300;
        UiController type = chips.GetController("type")!;
        type.SelectedPage = "filled";
        // The group starts at 400 - 100 = 300 and the image at 310. The wider window moves both by
        // 300, and the page's "at 10 40" must still count from the moved group, not from where it
        // was when the component was made.
        Assert.Equal(new Vector2(610, 40), chips.GetChild("list")!.Position);
        type.SelectedPage = "empty";
        Assert.Equal(new Vector2(610, 20), chips.GetChild("list")!.Position);
    }

    [Fact]
    public void TransitionsPlayBothWaysAndTellWhenTheyAreDone()
    {
        Package(("Box", """
            component 100x100
            controller page  a | b
            image panel  at 10 20  50x50
            transition Open
                panel alpha 0 > 1 in 0..0.2 Linear
                panel y 40 > 0 in 0..0.4 Linear
                self page page b at 0.3
                self label late at 0.2
            """));
        UiComponent box = Make<UiComponent>("Box");
        UiObject panel = box.GetChild("panel")!;
        UiTransition open = box.GetTransition("Open")!;
        var done = new List<string>();
        open.Play(() => done.Add("open"));
        // The y values of a transition are added to the child's own place: 20 + 40 = 60 at the
        // start and 20 + 0 = 20 at the end. Play applies the first values at once, before any
        // step.
        Assert.Equal((0f, 60f), (panel.Alpha, panel.Y));
        Steps(0.2f);
        // Halfway through its 0.4 seconds, y has gone from 60 to 40. The page change at 0.3 is
        // still to come.
        Assert.Equal(40f, panel.Y, 0.1f);
        Assert.Equal("a", box.GetController("page")!.SelectedPage);
        Steps(0.25f);
        Assert.Equal((1f, 20f, "b"), (panel.Alpha, panel.Y, box.GetController("page")!.SelectedPage));
        open.PlayBack(() => done.Add("back"));
        // The transition must run back although the world's clock is paused.
        World.Clock.Scale = Clock.Paused;
        Steps(0.45f);
        Assert.Equal((0f, 60f), (panel.Alpha, panel.Y));
        Assert.Equal(["open", "back"], done);
        open.Speed = 0.5f;
        // The part begins at its label, 0.2, and has 0.2 seconds left, which take 0.4 at half
        // speed. After 0.2 seconds it is therefore still playing, and stopping it to the end must
        // put the panel at 20.
        open.PlayPart("late", null);
        Steps(0.2f);
        Assert.True(open.Playing);
        open.Stop(toEnd: true);
        Assert.Equal(20f, panel.Y, 0.01f);
        Assert.Equal(2, done.Count);
    }

    [Fact]
    public void AComponentIsUpdatedWhileItIsOnTheStageWheneverItGotSomethingToDo()
    {
        int early = 0, late = 0;
        var first = new UiComponent { OnUpdate = () => early++ };
        var second = new UiComponent();
        World.Step(0.05f);
        Root.AddChild(first);
        Root.AddChild(second);
        second.OnUpdate = () => late++;
        Steps(0.1f);
        first.RemoveFromParent();
        Steps(0.1f);
        // The first gets two updates until it is removed, the second two in each half. Neither the
        // step before they joined the stage nor the time after the removal counts, and setting
        // OnUpdate after AddChild works as well as before.
        Assert.Equal((2, 4), (early, late));
    }

    /// <summary>A hidden component is not drawn again, but it must not keep what it once showed in memory.</summary>
    [Fact]
    public void ARemovedChildIsForgotten()
    {
        var layer = new UiComponent { Size = new Vector2(100f) };
        Root.AddChild(layer);
        WeakReference child = ShownAndRemoved(layer);
        layer.Visible = false;
        Root.ObjectAt(Vector2.One);
        GC.Collect();
        Assert.False(child.IsAlive);
        // Keeps the layer reachable until after the check. Otherwise the child might be collected
        // together with its parent, which would prove nothing about what the layer holds on to.
        GC.KeepAlive(layer);
    }

    /// <summary>A separate method, because references in the test itself would keep the child in memory.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    WeakReference ShownAndRemoved(UiComponent layer)
    {
        UiObject child = layer.AddChild(new UiComponent { Size = new Vector2(100f) });
        Assert.Same(child, Root.ObjectAt(Vector2.One));
        child.Dispose();
        return new(child);
    }

    [Fact]
    public void SceneObjectsRunOnTheStageAndDieWithTheirComponent()
    {
        Package(("Box", "component 100x100\ncomponent inner at 0 0 10x10"));
        var box = (UiComponent)Root.Packages.Create("ui://Test/Box")!;
        Counter counter = box.Child<UiComponent>("inner").GetOrAdd<Counter>();
        Steps(0.2f);
        // Creating the box does not put it on the stage, so its scene objects do not run until
        // AddChild.
        Assert.Equal(0, counter.Updates);
        Root.AddChild(box);
        Steps(0.2f);
        Assert.Equal(4, counter.Updates);
        Assert.Same(box.GetChild("inner"), UiObject.Of(counter.Object));
        // An empty sequence is enough, as only the change of scene matters: the counter must
        // survive it and go when its component is disposed.
        World.Scenes.Register("next", (_, _) => Enumerable.Empty<Wait>().GetEnumerator());
        World.Scenes.Load("next");
        Steps(0.2f);
        Assert.True(counter.Exists());
        box.Dispose();
        Assert.False(counter.Exists());
    }

    sealed class Counter : Component
    {
        public int Updates;
        protected internal override void OnUpdate() => Updates++;
    }

    [Theory]
    [InlineData("好的：你从左边上，我去掩护。小心导弹！")]
    [InlineData("Ready: go left, hahahahahahahahahahahaha (all) of you")]
    public void RichTextBreaksLikePlainText(string line)
    {
        // Tries 120 widths, from 40 to 397, so that line ends fall at many different places in the
        // text.
        for (float width = 40f; width < 400f; width += 3f)
        {
            UiText plain = new() { Wraps = true, Width = width, Text = line }, rich = new UiRichText { Wraps = true, Width = width, Text = line };
            // The width is in both tuples only so that a failure shows at which width the heights
            // differ.
            Assert.Equal((width, plain.TextHeight), (width, rich.TextHeight));
        }
    }

    sealed class Typed : UiButton;

    [Fact]
    public void AnAddressBecomesItsClassAlsoInsideOthers()
    {
        Package(("Inner", "button ui://abcdefghinner 100x40 \"hi\""), ("Outer", "component 200x200\nInner child at 5 5"));
        // IsType accepts no derived class, so this proves that the address gives a plain button
        // until Typed is registered.
        Assert.IsType<UiButton>(Root.Packages.Create("ui://abcdefghinner"));
        Root.Packages.Register<Typed>("ui://abcdefghinner");
        // Made after the registration, so the child inside it must also be a Typed, with the title
        // that the inner layout gives it.
        UiComponent outer = Make<UiComponent>("Outer");
        Assert.Equal("hi", outer.Child<Typed>("child").Title);
        Assert.Contains("is a Typed, not a UiList", Assert.Throws<InvalidOperationException>(() => outer.Child<UiList>("child")).Message);
        Root.Packages.Remove("Test");
        Assert.Null(Root.Packages.Create("ui://abcdefghinner"));
    }

    [Theory]
    [InlineData("component 10x10\ntxt title at 1 2", 2, "did you mean text")]
    [InlineData("component 10x10\ntext title at 1", 2, "at needs a number")]
    [InlineData("component 10x10\n\ntext a at 1 2\ntext a at 1 2", 4, "a second child a")]
    [InlineData("component 10x10\ntext a at 1 2\n    in lok open", 3, "no controller lok")]
    [InlineData("component 10x10\ncontroller lock a | b\ntext a at 1 2\n    in lock c", 4, "no page c")]
    [InlineData("component\ntext a at 1 2", 1, "needs a size")]
    [InlineData("component 10x10\nimage a at 1 2\ntransition t\n    b alpha 0 > 1 in 0..1", 4, "no child b")]
    public void AWrongLayoutSaysWhereAndWhy(string layout, int line, string reason)
    {
        LayoutError error = Assert.Single(LayoutReader.Read("Test", "Bad", layout).Errors, e => e.Reason.Contains(reason));
        Assert.Equal(line, error.Line);
    }

    [Theory]
    [InlineData("button b at 1 2 opens lock c")]
    [InlineData("Inner i at 1 2 page lock c")]
    public void AButtonOrChildWithAWrongPageSaysWhereAndWhy(string child)
    {
        Package(("Inner", "component 10x10\ncontroller lock a | b"), ("Bad", "component 10x10\ncontroller lock a | b\n" + child));
        Assert.StartsWith("Test/Bad.ui:3: controller lock has no page c", Assert.Throws<LayoutFault>(() => Make<UiComponent>("Bad")).Message);
    }
}
