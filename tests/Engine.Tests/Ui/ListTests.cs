/*
 * Checks UiList, plain and virtual: which rows exist, how often they are filled, where they stand,
 * and how selection, scrolling, dragging and focus treat them. Each test gets its list from Make,
 * which builds a 200x400 frame filled by the list, with rows of 200x40, so ten rows fit in a
 * column. The renderer set there writes each fill to calls and each row object to rowsSeen, and
 * tests clear calls after the setup to count only what follows. Mode, width, renderer and provider
 * are mostly set before ItemCount, because setting the count fills the rows.
 */
using System.Numerics;
using Saltwing.Engine.Ui;

namespace Saltwing.Engine.Tests.Ui;

public sealed class ListTests : Stage
{
    /// <summary>
    /// Fills and clicks in the order they happened. xUnit makes a new object for each test, so
    /// nothing carries over from one to the next.
    /// </summary>
    readonly List<string> calls = [];
    /// <summary>
    /// The different row objects that were ever filled; its size tells how many a virtual list
    /// made, however often it used them again.
    /// </summary>
    readonly HashSet<UiObject> rowsSeen = [];

    /// <summary>
    /// The words go into the list's layout line and choose its direction, gap, alignment and
    /// selection mode. "Tall" is packed too, for tests whose provider mixes row sizes.
    /// </summary>
    UiList Make(string words = "column 0")
    {
        Package(("Row", "button 200x40"), ("Tall", "component 200x100"), ("Frame", $"component 200x400\nlist list  fill {words}  items Row"));
        UiList list = Make<UiComponent>("Frame").Child<UiList>("list");
        list.ItemRenderer = (i, row) =>
        {
            rowsSeen.Add(row);
            calls.Add("fill " + i);
            ((UiButton)row).Title = "row " + i;
        };
        return list;
    }

    [Fact]
    public void SettingTheCountFillsTheVisibleRowsAtOnceAndEachTime()
    {
        UiList list = Make();
        list.SetVirtual();
        // Called twice on purpose: repeating it must do no harm.
        list.SetVirtual();
        list.ItemCount = 1000;
        Assert.Equal(10, list.Children.Count);
        Assert.Equal("row 0", ((UiButton)list.Children[0]).Title);
        calls.Clear();
        // The same count again must still refill all ten rows, since the data behind them may have
        // changed.
        list.ItemCount = 1000;
        Assert.Equal(10, calls.Count);
        list.ItemCount = 3;
        Assert.Equal(3, list.Children.Count);
        list.ItemCount = 0;
        Assert.Empty(list.Children);
    }

    [Fact]
    public void AGridThatFitsDoesNotScroll()
    {
        // in a single column the items would need 480 of the 400 pixels
        UiList list = Make("grid 0");
        list.Width = 600;
        list.SetVirtual();
        list.ItemCount = 12;
        // Three items of 200 fit in a width of 600, so twelve items need four lines of 40, which
        // is 160 and less than the height of 400.
        Assert.Equal(160f, list.Scroll!.ContentSize.Y);
        list.Scroll.ToBottom();
        Assert.Equal(0f, list.Scroll.Position.Y);
    }

    [Fact]
    public void AScrolledRowIsTouchedWhereItIsSeen()
    {
        UiList list = Make();
        list.ItemCount = 100;
        // Row 60 starts at 2400, far below the view, so a hit test that left out the scroll
        // position would miss it.
        UiObject row = list.Reach(60)!;
        Vector2 middle = row.LocalToRoot(row.Size / 2f);
        Assert.Same(row, UiObject.Root.ObjectAt(middle));
        Assert.Equal(row.Size / 2f, row.RootToLocal(middle));
    }

    [Fact]
    public void ScrollingUsesRowsAgainAndFillsOnlyNewOnes()
    {
        UiList list = Make();
        list.SetVirtual();
        list.ItemCount = 10000;
        calls.Clear();
        for (int i = 1; i <= 200; i++)
            list.Scroll!.Position = new Vector2(0, i * 25);
        // The last position is 200 * 25 = 5000, and 5000 / 40 = 125.
        Assert.Equal(125, list.ChildToItemIndex(0));
        // Ten rows fill the view, and an eleventh is needed when the position is no multiple of 40
        // and a row shows in part at both ends.
        Assert.True(rowsSeen.Count <= 11, $"{rowsSeen.Count} rows were made");
        // No duplicates means that no item was filled a second time while it stayed in view.
        Assert.Equal(calls.Count, calls.Distinct().Count());
        // and back: the rows must be in order in both directions
        for (int i = 199; i >= 0; i--)
            list.Scroll!.Position = new Vector2(0, i * 25);
        Assert.Equal(Enumerable.Range(0, 10).Select(i => "row " + i), list.Children.Select(r => ((UiButton)r).Title));
        Assert.True(rowsSeen.Count <= 11, $"{rowsSeen.Count} rows were made");
    }

    [Fact]
    public void ARowThatCannotBeFilledCostsNeitherTheOthersNorTheGame()
    {
        UiList list = Make();
        list.SetVirtual();
        Action<int, UiObject> fill = list.ItemRenderer!;
        // The exception is thrown while the argument is worked out, so the earlier renderer is not
        // called for item 12 and the others are filled as before.
        list.ItemRenderer = (i, row) => fill(i == 12 ? throw new InvalidOperationException("no item 12") : i, row);
        list.ItemCount = 100;
        var errors = new List<string>();
        using (Log.Capture((_, text) => errors.Add(text)))
        {
            // a finger drags the list up
            Root.TouchBegin(1, new Vector2(50, 390));
            Root.TouchMove(1, new Vector2(50, 190));
            Root.TouchEnd(1, new Vector2(50, 190));
            Steps(1f);
        }
        // Item 12 starts at 480 and comes into view during the drag. It must be reported once, not
        // again in each step while it stays there.
        Assert.Contains("no item 12", Assert.Single(errors));
        list.ScrollToItem(30, toStart: true);
        Assert.Equal("row 30", ((UiButton)list.Children[0]).Title);
    }

    [Fact]
    public void ATapSelectsFirstAndTheSelectionOutlivesScrolling()
    {
        UiList list = Make();
        list.SetVirtual();
        list.ItemCount = 100;
        list.OnItemClick.Add(e => calls.Add($"{list.SelectedIndex} {((UiButton)e.Data!).Title}"));
        calls.Clear();
        Tap(list.Children[3]);
        // The listener already reads index 3, so the selection is made before OnItemClick fires.
        Assert.Equal(["3 row 3"], calls);
        // fired by code: the listener is called, but the selection does not change
        list.OnItemClick.Fire(list.Children[5]);
        Assert.Equal("3 row 5", calls[^1]);
        list.ScrollToItem(90);
        // These are likely to be used rows, so the look of a selected one must not stay behind on
        // another item.
        Assert.DoesNotContain(list.Children, r => ((UiButton)r).Selected);
        list.ScrollToItem(0);
        Assert.True(((UiButton)list.ItemAt(3)!).Selected);
        list.SelectedIndex = -1;
        Assert.Equal(-1, list.SelectedIndex);
        Assert.False(((UiButton)list.ItemAt(3)!).Selected);
    }

    [Fact]
    public void AMultipleSelectionIsAscendingAndTheRendererCannotLoseIt()
    {
        UiList list = Make("column 0  select multiple");
        list.SetVirtual();
        // A renderer that resets the look on each fill. The list must apply its own selection
        // after calling it.
        list.ItemRenderer = (_, row) => ((UiButton)row).Selected = false;
        list.ItemCount = 50;
        Tap(list.Children[7]);
        Tap(list.Children[2]);
        Tap(list.Children[4]);
        // The second tap on row 7 takes it out again. That leaves 2 and 4, in ascending order and
        // not in the order of the taps.
        Tap(list.Children[7]);
        list.Refresh();
        Assert.Equal([2, 4], list.Selection());
        Assert.True(((UiButton)list.ItemAt(2)!).Selected);
    }

    [Fact]
    public void ARowThatComesBackDoesNotLookSelected()
    {
        UiList list = Make();
        list.ItemCount = 3;
        list.SelectedIndex = 2;
        list.ItemCount = 1;
        // The row for item 2 went away while selected and is needed again here; it must come back
        // without that look.
        list.ItemCount = 3;
        Assert.False(((UiButton)list.ItemAt(2)!).Selected);
    }

    [Fact]
    public void AnEndlessListGoesOnWithItsFirstItem()
    {
        UiList list = Make("row 0");
        list.SetVirtualAndEndless();
        list.ItemCount = 3;
        var seen = new List<int>();
        list.Scroll!.OnScrollEnd.Add(() => seen.Add(list.FirstInView));
        for (int i = 0; i < 4; i++)
        {
            list.Scroll.StepRight();
            Steps(0.5f);
        }
        list.Scroll.StepLeft(animated: false);
        // One item fills the width of 200, so each step moves by one item and goes from 2 on to 0.
        // The step back without animation is not in the list, so it does not fire OnScrollEnd.
        Assert.Equal([1, 2, 0, 1], seen);
        Assert.Equal(0, list.FirstInView);
        list.ScrollToItem(2);
        Assert.Equal(2, list.FirstInView);
    }

    [Fact]
    public void MixedRowsKeepTheirOwnSizes()
    {
        UiList list = Make();
        list.SetVirtual();
        // The renderer from Make casts each row to UiButton, which fails for a "Tall" row, a plain
        // component.
        list.ItemRenderer = null;
        list.ItemProvider = i => i % 2 == 0 ? "ui://Test/Row" : "ui://Test/Tall";
        list.ItemCount = 20;
        // Heights of 40 and 100 take turns. The next row would start at 420, below the view, so
        // six rows are enough.
        Assert.Equal([0f, 40f, 140f, 180f, 280f, 320f], list.Children.Select(r => r.Y));
        list.ScrollToItem(19);
        Assert.Equal("ui://Test/Tall", list.ItemAt(19)!.Address);
        Assert.Equal(list.Scroll!.ContentSize.Y - 400f, list.Scroll.Position.Y);
        list.ItemCount = 3;
        Assert.Equal([0f, 40f, 140f], list.Children.Select(r => r.Y));
    }

    /// <summary>What a player reads must stay in its place when taller rows come into view above it, and when the list gets longer.</summary>
    [Fact]
    public void TallRowsDoNotMoveTheOthers()
    {
        UiList list = Make();
        list.SetVirtual();
        list.ItemProvider = static _ => "ui://Test/Tall";
        list.ItemRenderer = null;
        list.ItemCount = 20;
        list.Scroll!.ToBottom();
        list.Scroll.Position -= new Vector2(0f, 50f);
        // The bottom is at 2000 - 400 = 1600, less 50 is 1550, and row 17 starts at 1700. Only the
        // difference is compared, because that is what the player sees.
        Assert.Equal(150f, list.ItemAt(17)!.Y - list.Scroll.Position.Y);
        list.ItemCount = 21;
        Assert.Equal(150f, list.ItemAt(17)!.Y - list.Scroll.Position.Y);
    }

    /// <summary>When the player chooses another conversation in the chat, other messages are long. The newest one must still be in view.</summary>
    [Fact]
    public void TheEndIsReachedThoughOtherRowsWereTallBefore()
    {
        UiList list = Make();
        list.SetVirtual();
        foreach (int tall in (int[])[11, 19])
        {
            list.ItemRenderer = (i, row) => row.Height = i == tall ? 100f : 40f;
            list.Scroll!.ToTop();
            list.ItemCount = 20;
            list.Scroll.ToBottom();
            // Nineteen rows of 40 and one of 100 make 860, less 400 is 460. In the second round
            // row 11 is short again; if its old height were kept, the position would be 520.
            Assert.Equal(460f, list.Scroll.Position.Y);
        }
    }

    [Theory]
    [InlineData("column 10  align middle", false, 0, 155)]
    [InlineData("column 10  align middle", true, 0, 155)]
    [InlineData("grid 10  length 3  keepsize  align right", true, 200, 0)]
    public void FewRowsStandWhereTheListHoldsThem(string words, bool isVirtual, float x, float y)
    {
        UiList list = Make(words);
        list.Width = 610;
        if (isVirtual)
            list.SetVirtual();
        list.ItemCount = 2;
        list.Arrange();
        // In the column, two rows and the gap take 90, and (400 - 90) / 2 = 155. In the grid they
        // take 410 of 610, which leaves 200 on the left.
        Assert.Equal(new Vector2(x, y), list.Children[0].Position);
    }

    [Fact]
    public void PooledRowsComeBackAndPlainListsLayThemOut()
    {
        UiList list = Make("grid 10  length 2  keepsize");
        list.Width = 410;
        UiObject first = list.AddItemFromPool();
        list.AddItemFromPool();
        UiObject third = list.AddItemFromPool();
        list.Arrange();
        // Two rows of 200 and a gap of 10 just fill 410, so the third starts the next line at 40 +
        // 10 = 50.
        Assert.Equal(new Vector2(0, 50), third.Position);
        list.SelectedIndex = 1;
        list.RemoveChildrenToPool();
        Assert.Equal(-1, list.SelectedIndex);
        UiObject[] again = [list.AddItemFromPool(), list.AddItemFromPool(), list.AddItemFromPool()];
        // The order in which the pool gives rows back is left open; only their return is checked.
        Assert.Contains(first, again);
        Assert.Contains(third, again);
        Assert.Equal(-1, list.SelectedIndex);
    }

    [Fact]
    public void DraggingScrollsCarriesOnAndIsNoClick()
    {
        UiList list = Make();
        list.SetVirtual();
        list.ItemCount = 1000;
        list.OnItemClick.Add(() => calls.Add("click"));
        calls.Clear();
        Root.TouchBegin(1, new Vector2(50, 300));
        for (int y = 290; y >= 100; y -= 10)
        {
            // Time must pass between the moves, so that the finger has a speed when it lets go and
            // the list carries on.
            World.Step(0.016f);
            Root.TouchMove(1, new Vector2(50, y));
        }
        float released = list.Scroll!.Position.Y;
        Assert.Equal(200f, released, 1f);
        Root.TouchEnd(1, new Vector2(50, 100));
        Steps(1f);
        Assert.True(list.Scroll.Position.Y > released + 50);
        Assert.DoesNotContain("click", calls);
        Root.Wheel(1f, new Vector2(50, 50));
        Assert.True(list.Scroll.IsMoving);
    }

    [Fact]
    public void AListStaysWhereAFingerHasHeldIt()
    {
        UiList list = Make();
        list.SetVirtual();
        list.ItemCount = 1000;
        Root.TouchBegin(1, new Vector2(50, 300));
        World.Step(0.016f);
        Root.TouchMove(1, new Vector2(50, 100));
        // The finger rests for half a second before it lets go, so no speed may be left and the
        // list stays at 200.
        Steps(0.5f);
        Root.TouchEnd(1, new Vector2(50, 100));
        Steps(1f);
        Assert.Equal(200f, list.Scroll!.Position.Y, 1f);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void AListThatShrinksWhileItScrollsOrIsHeldShowsItsLastRowsAndCanClose(bool isHeld)
    {
        UiList list = Make();
        list.SetVirtual();
        list.ItemCount = 1000;
        // To show row 17 the list must scroll to at least 18 * 40 - 400 = 320. With 15 items the
        // furthest position is 600 - 400 = 200, so the list has to come back and show rows 5 to
        // 14.
        list.ScrollToItem(17, animated: !isHeld);
        if (isHeld)
            Root.TouchBegin(1, new Vector2(50, 50));
        list.ItemCount = 15;
        Root.TouchEnd(1, new Vector2(50, 50));
        Steps(1f);
        Assert.Equal(Enumerable.Range(5, 10).Select(i => "row " + i), list.Children.Select(r => ((UiButton)r).Title));
        list.Dispose();
        Assert.Empty(list.Children);
    }

    /// <summary>A virtual list has no rows beyond its edge, so the next one must come into view first.</summary>
    [Theory]
    [InlineData("column 0", UiKey.Down, UiKey.Up), InlineData("column 8", UiKey.Down, UiKey.Up), InlineData("row 8", UiKey.Right, UiKey.Left)]
    public void ArrowKeysReachEveryRow(string words, UiKey on, UiKey back)
    {
        UiList list = Make(words);
        list.Width = 500;
        list.SetVirtual();
        list.ItemCount = 30;
        Root.Focus(list.ItemAt(0));
        for (int item = 1; item < 30; item++)
            Press(on, item);
        for (int item = 28; item >= 0; item--)
            Press(back, item);

        void Press(UiKey key, int item)
        {
            Root.Press(key);
            Steps(0.05f);
            // Row objects are used again, so the title tells which item has the focus. If the
            // focus is lost, the title is null and the check fails.
            Assert.Equal("row " + item, (Root.Focused as UiButton)?.Title);
        }
    }
}
