/*
 * Tests touches, keys, windows, lists and timers of the interface on layouts written as text.
 * Input enters at two levels: what is put into World.Input waits for the next World.Step, while
 * Root.TouchBegin, Root.Press and their like act at once. Package must come before Make or a
 * window's first Show, because these create their objects from it. Most tests let callbacks write
 * into one list and then compare its entries, so the order of events is checked along with their
 * number.
 */
using System.Numerics;
using Saltwing.Engine.Ui;

namespace Saltwing.Engine.Tests.Ui;

public sealed class TouchTests : Stage
{
    /// <summary>
    /// xUnit makes a new instance for each test, so the list starts empty. TestWindow writes into
    /// it as well.
    /// </summary>
    readonly List<string> calls = [];

    /// <summary>After a short stall of the machine, all input arrives within one frame.</summary>
    [Fact]
    public void LettersKeysAndClicksOfOneFrameCountInTheirOrder()
    {
        // The one Step must replay everything in order: "Adi" replaces the old name, Backspace and
        // "a" make it "Ada", the click moves the focus to town, and "Ebb" goes there. The button
        // reads both texts before the "!" arrives; handling all letters before all clicks would
        // give other texts.
        Package(("Form", "component 400x200\ninput name  at 0 0 100x40\ninput town  at 0 100 100x40\nbutton ok  at 200 0 100x40"));
        UiComponent form = Make<UiComponent>("Form");
        UiTextInput name = form.Child<UiTextInput>("name"), town = form.Child<UiTextInput>("town");
        form.GetChild("ok")!.OnClick.Add(() => calls.Add($"{name.Text} from {town.Text}"));
        name.Text = "Edda131";
        Root.Focus(name);
        World.Input.Type("Adi");
        World.Input.Set(Key.Backspace, true);
        World.Input.Type("a");
        Click(50, 120);
        World.Input.Type("Ebb");
        Click(250, 20);
        World.Input.Type("!");
        World.Step(0.02f);
        Assert.Equal(["Ada from Ebb"], calls);

        void Click(float x, float y)
        {
            // World.Input counts in pixels and the layouts in units of the root, hence the scale.
            // Press and release are both queued with no step between them.
            World.Input.PutPointer(new Vector2(x, y) * Root.PixelScale);
            World.Input.Set(MouseButton.Left, true);
            World.Input.Set(MouseButton.Left, false);
        }
    }

    [Fact]
    public void ACapturedFingerIsFollowedOutsideWhileOthersPress()
    {
        Package(("Pad", "component 400x200\ngraph stick at 0 0 100x100\nbutton fire at 200 0 100x100"));
        UiComponent pad = Make<UiComponent>("Pad");
        UiObject stick = pad.GetChild("stick")!;
        // Capturing binds finger 1 to the stick, so its move to 900 and its end are heard there
        // although the pad is only 400 wide.
        stick.OnTouchBegin.Add(e => e.CaptureTouch());
        stick.OnTouchMove.Add(e => calls.Add($"{e.TouchId} {e.Position.X}"));
        stick.OnTouchEnd.Add(e => calls.Add($"end {e.TouchId}"));
        pad.GetChild("fire")!.OnClick.Add(() => calls.Add("fire"));
        Root.TouchBegin(1, new Vector2(50, 50));
        Root.TouchMove(1, new Vector2(900, 50));
        Root.TouchBegin(2, new Vector2(250, 50));
        // Finger 2 is not captured. Over the stick its move is heard by the stick, but back at 250
        // it is not. The button still gets its click, because the press and the release both lie
        // on it.
        Root.TouchMove(2, new Vector2(60, 50));
        Root.TouchMove(2, new Vector2(250, 50));
        Root.TouchEnd(2, new Vector2(250, 50));
        Root.TouchEnd(1, new Vector2(900, 90));
        Assert.Equal(["1 900", "2 60", "fire", "end 1"], calls);
    }

    [Fact]
    public void ListenersAreThereOnceAndClicksRiseToParents()
    {
        Package(("Box", "component 200x200\nbutton b at 0 0 100x100  toggle\ntext t at 100 0 100x100 \"x\""));
        UiComponent box = Make<UiComponent>("Box");
        UiButton button = box.Child<UiButton>("b");
        void Click() => calls.Add("b " + button.Selected);
        button.OnClick.Add(Click);
        // Delegates of the same local function are equal, so the second Add changes nothing and "b
        // True" appears once. The toggle has already switched when the listener reads Selected.
        button.OnClick.Add(Click);
        box.OnClick.Add(e => calls.Add("box from " + e.Source.Name));
        Tap(button);
        Assert.Equal(["b True", "box from b"], calls);
        // The text takes no touches itself, so the source of this click is the box.
        Tap(new Vector2(150, 50));
        Assert.Equal("box from Box", calls[^1]);
        calls.Clear();
        // pressed on the button but released elsewhere: no click
        Root.TouchBegin(1, new Vector2(50, 50));
        Root.TouchEnd(1, new Vector2(500, 500));
        button.Greyed = true;
        // A greyed button swallows the tap: its parent hears nothing either.
        Tap(button);
        Assert.Empty(calls);
        button.Greyed = false;
        // A click made by code acts like a tap: it toggles back to False and rises to the box.
        button.Click();
        Assert.Equal(["b False", "box from b"], calls);
    }

    [Fact]
    public void WhatFailsUnderAFingerIsLoggedAndTheScreenGoesOn()
    {
        Package(("Pad", "component 400x200\ngraph stick at 0 0 100x100\nbutton fire at 200 0 100x100"));
        UiComponent pad = Make<UiComponent>("Pad");
        UiObject stick = pad.GetChild("stick")!, fire = pad.GetChild("fire")!;
        stick.OnTouchBegin.Add(e => e.CaptureTouch());
        // The failing listener comes first, so "moved" proves that the later listeners of the same
        // event still run. It is called for both moves, and each failure is logged.
        stick.OnTouchMove.Add(() => throw new InvalidOperationException("the stick is stuck"));
        stick.OnTouchMove.Add(() => calls.Add("moved"));
        // The exception must not keep the click from rising to the pad, which writes "pressed".
        // The captured finger ends outside at 900 and adds no click of its own.
        fire.OnClick.Add(() => throw new InvalidOperationException("the powder is wet"));
        pad.OnClick.Add(() => calls.Add("pressed"));
        var errors = new List<string>();
        using (Log.Capture((_, text) => errors.Add(text)))
        {
            Root.TouchBegin(1, new Vector2(50, 50));
            Root.TouchMove(1, new Vector2(60, 50));
            Root.TouchMove(1, new Vector2(70, 50));
            Root.TouchEnd(1, new Vector2(900, 50));
            Tap(fire);
        }
        Assert.Equal(["moved", "moved", "pressed"], calls);
        Assert.Equal([2, 1], new[] { "the stick is stuck", "the powder is wet" }.Select(cause => errors.Count(error => error.Contains(cause))));
    }

    [Fact]
    public void WindowsBehindAModalOneCannotBeTouched()
    {
        Package(("A", "component 400x400\nbutton b fill"), ("B", """
            component 200x100
            label frame fill
            button b at 0 0 50x50
            """));
        var back = new TestWindow(this, "A");
        var front = new TestWindow(this, "B");
        back.Show();
        front.Show();
        // OnInit runs within the first Show, just before OnShown, and not in the constructor.
        // Until then ContentPane is not set.
        Assert.Equal(["A init", "A shown", "B init", "B shown"], calls);
        front.Modal = true;
        back.ContentPane!.GetChild("b")!.OnClick.Add(() => calls.Add("behind"));
        // The point lies on the button of A and outside the content of B. Only Modal keeps the tap
        // from A; once B is hidden, the same tap gets through.
        Tap(new Vector2(390, 390));
        Assert.DoesNotContain("behind", calls);
        front.Hide();
        front.Hide();
        Assert.Equal("B hidden", calls[^1]);
        Tap(new Vector2(390, 390));
        Assert.Equal("behind", calls[^1]);
        // The content is kept while a window is hidden, so showing it again does not run OnInit a
        // second time.
        front.Show();
        Assert.Equal("B shown", calls[^1]);
        Assert.Same(front, Root.TopWindow);
        // Both windows have a child named b. Find must give the one in the top window.
        Assert.Same(front.ContentPane!.GetChild("b"), Root.Find("b"));
        back.Show();
        Assert.Same(back, Root.TopWindow);
        // B is still open behind A, so disposing it has to run OnHide.
        front.Dispose();
        Assert.Equal("B hidden", calls[^1]);
    }

    /// <summary>The game's window is enlarged while another screen is open.</summary>
    [Fact]
    public void AWindowThatComesBackFillsTheScreenAsItIsNow()
    {
        Package(("A", "component 1280x720\nbutton b right 0 top 0 100x50"));
        var kept = new TestWindow(this, "A");
        kept.Show();
        kept.FillRoot();
        kept.Hide();
        // The resize happens while the window is hidden. Show must therefore apply the fill again,
        // and the layout must then move the button, whose right edge is tied to the window's. The
        // expected values come from Root, as its units can differ from pixels.
        Root.Resize(2560, 1080);
        kept.Show();
        Assert.Equal((Root.Size, Root.Width - 100f), (kept.Size, kept.ContentPane!.GetChild("b")!.X));
    }

    sealed class TestWindow(TouchTests test, string item) : UiWindow
    {
        protected override void OnInit()
        {
            test.calls.Add(item + " init");
            ContentPane = (UiComponent)Root.Packages.Create("Test", item)!;
        }

        protected override void OnShown() => test.calls.Add(item + " shown");

        protected override void OnHide() => test.calls.Add(item + " hidden");
    }

    [Fact]
    public void AMenuTakesTheChoiceAndATouchOutsideClosesIt()
    {
        Package(("Item", "button 200x40 entry"), ("Menu", "component 200x80\nlist list left 0 right 0 top 8 bottom 8 column 0 items Item"),
            ("Page", "component 1280x720\nbutton b at 0 0 100x40"));
        UiComponent page = Make<UiComponent>("Page");
        page.GetChild("b")!.OnClick.Add(() => calls.Add("behind"));
        var menu = new UiPopupMenu("ui://Test/Menu");
        for (int i = 0; i < 3; i++)
        {
            // The callback runs after the loop. Capturing i itself would make each entry report 3,
            // so each gets its own copy.
            int number = i;
            menu.AddItem("choice " + i, () => calls.Add("choice " + number));
        }
        menu.Show(page.GetChild("b"));
        // The menu opens directly below the button, which is 40 high. Its height follows the
        // entries: 3 × 40 plus the margins of 8 above and below gives 136, not the 80 of the
        // layout.
        Assert.Equal((0f, 40f, 136f), (menu.Content.X, menu.Content.Y, menu.Content.Height));
        Tap(menu.Content.Child<UiList>("list").ItemAt(2)!);
        Assert.Null(menu.Content.Parent);
        menu.Show();
        // The touch closes the menu and also reaches the button underneath, which is where
        // "behind" comes from.
        Tap(new Vector2(50, 20));
        Assert.Null(menu.Content.Parent);
        menu.Show();
        Root.Press(UiKey.Back);
        Assert.Null(menu.Content.Parent);
        Assert.Equal(["choice 2", "behind"], calls);
    }

    [Fact]
    public void KeysWalkTypeAndPress()
    {
        Package(("Form", """
            component 400x300
            button a  at 0 0 100x40
            button b  at 0 100 100x40
            input name  at 200 100 100x40  length 5
            button c  at 200 0 100x40  greyed
            """));
        UiComponent form = Make<UiComponent>("Form");
        UiTextInput name = form.Child<UiTextInput>("name");
        form.GetChild("b")!.OnClick.Add(() => calls.Add("b"));
        name.OnKeyDown.Add(e => calls.Add(e.Key + " " + name.Text));
        // The first Down gives the focus to a, the second moves it to b, and Enter presses b.
        // Right then goes to the input and not to the greyed c. The input gets the focus by that
        // key but does not hear it, so calls holds only "b".
        foreach (Key key in (Key[])[Key.Down, Key.Down, Key.Enter, Key.Right])
        {
            World.Input.Set(key, true);
            World.Step(0.02f);
            World.Input.Set(key, false);
        }
        Assert.Equal(["b"], calls);
        Assert.Same(name, Root.Focused);
        // The field takes five chars, so the "!" is dropped and Backspace removes the e. Enter
        // finds "Odil".
        World.Input.Type("Odile!");
        World.Input.Set(Key.Backspace, true);
        World.Step(0.02f);
        World.Input.Set(Key.Enter, true);
        World.Step(0.02f);
        Assert.Equal("Enter Odil", calls[^1]);

        // typing replaces the old name, unless the player has moved the cursor first
        Root.Focus(null);
        // Gaining the focus marks the whole text: "Ada" replaces it, and the following "m" is
        // added at the cursor.
        Root.Focus(name);
        name.Type("Ada");
        name.Type("m");
        Assert.Equal("Adam", name.Text);
        Root.Focus(null);
        Root.Focus(name);
        // End gives up the marking, so the "s" is added.
        Root.Press(UiKey.End);
        name.Type("s");
        Assert.Equal("Adams", name.Text);
        // Control and A mark all again. They pass through World.Input and so need a step before
        // the typing.
        World.Input.Set(Key.LeftControl, true);
        World.Input.Set(Key.A, true);
        World.Step(0.02f);
        World.Input.Set(Key.LeftControl, false);
        World.Input.Set(Key.A, false);
        name.Type("Bo");
        Assert.Equal("Bo", name.Text);

        // a proposed name is replaced, too, even after a click on it
        name.Text = "Jonas249";
        Tap(name);
        name.Type("Eve");
        Assert.Equal("Eve", name.Text);
        // "Eve" was typed and not set by code, so this tap only places the cursor, here behind the
        // text.
        Tap(name);
        name.Type("St");
        Assert.Equal("EveSt", name.Text);

        Root.Focus(null);
        calls.Clear();
        // With nothing focused, Accept only gives the focus to the first button and presses
        // nothing.
        Root.Press(UiKey.Accept);
        Assert.Same(form.GetChild("a"), Root.Focused);
        Assert.Empty(calls);
    }

    /// <summary>Rare Chinese characters, as in family names, consist of two chars. No half may be left in a name.</summary>
    [Fact]
    public void RareCharactersAreErasedAndCutWhole()
    {
        Package(("Form", "component 400x300\ninput name  at 0 0 100x40  length 5"));
        UiTextInput name = Make<UiComponent>("Form").Child<UiTextInput>("name");
        Root.Focus(name);
        // The length counts chars: two of these characters take 4 of the 5, and the third needs 2
        // more, so it is dropped whole. Erase, Left and Delete likewise treat each pair as one
        // character.
        name.Type("𠮷𠮷𠮷");
        Assert.Equal("𠮷𠮷", name.Text);
        Root.Press(UiKey.Erase);
        name.Type("a");
        Root.Press(UiKey.Left);
        Root.Press(UiKey.Left);
        name.Type("b");
        Assert.Equal("b𠮷a", name.Text);
        Root.Press(UiKey.Delete);
        Assert.Equal("ba", name.Text);
    }

    /// <summary>The Vietnamese keyboard of Windows types the accent after its letter, and the server refuses names with loose accents.</summary>
    [Fact]
    public void AnAccentGoesOntoItsLetterAlsoInAFullField()
    {
        Package(("Form", "component 400x300\ninput name  at 0 0 100x40  length 6"));
        UiTextInput name = Make<UiComponent>("Form").Child<UiTextInput>("name");
        Root.Focus(name);
        // Each accent is merged with the letter before it into one char. "Bảo Án" thus has exactly
        // six, and only the final h finds no room.
        foreach (char typed in "Ba\u0309o A\u0301nh")
            name.Type(typed.ToString());
        Assert.Equal("Bảo Án", name.Text);
        Root.Press(UiKey.Left);
        Root.Press(UiKey.Erase);
        // With Ê the field is full again. The dot below still gets in, because it turns Ê into Ệ
        // and the length stays 6.
        name.Type("Ê");
        name.Type("\u0323");
        Assert.Equal("Bảo Ện", name.Text);
    }

    [Fact]
    public void TwoPressesTakeWhatAWindowOffers()
    {
        Package(("Frame", "component 400x300\nbutton closeButton  right 0 top 0  40x40"), ("Form", "component 400x300\nFrame frame  fill\nbutton join  at 0 100 100x40"));
        var window = new UiWindow { ContentPane = (UiComponent)Root.Packages.Create("Test", "Form")! };
        window.ContentPane.GetChild("join")!.OnClick.Add(() => calls.Add("join"));
        window.Show();
        // The first press focuses join, although the closing button comes earlier in the layout;
        // the second presses it.
        Root.Press(UiKey.Accept);
        Root.Press(UiKey.Accept);
        Assert.Equal(["join"], calls);
    }

    [Fact]
    public void KeysReachWhateverAnswersAClick()
    {
        Package(("Card", "component 100x40\nimage -  fill"), ("Row", "component 300x40\nbutton only  at 0 0 100x40"),
            ("Form", "component 400x300\nCard plain  at 0 0\nCard card  at 0 100\nRow row  at 0 200"));
        UiComponent form = Make<UiComponent>("Form");
        form.GetChild("card")!.OnClick.Add(() => calls.Add("card"));
        form.GetChild("row")!.OnClick.Add(() => calls.Add("row"));
        // The plain card has no click listener and is passed over. The other card can be focused
        // only because it has one.
        Root.Press(UiKey.Next);
        Root.Press(UiKey.Accept);
        Assert.Equal(["card"], calls);
        // in a row with a button, only the button gets the focus
        Root.Press(UiKey.Next);
        Assert.Equal("only", Root.Focused?.Name);
        // Behind the last object the focus starts over at the first.
        Root.Press(UiKey.Next);
        Assert.Equal("card", Root.Focused?.Name);
    }

    [Fact]
    public void ArrowKeysReadALongTextToItsEndAndGoOn()
    {
        Package(("Rules", "component 300x100  scrolls\nimage -  at 0 0 300x200"),
            ("Form", "component 400x300\nbutton first  at 0 0 300x40\nRules rules  at 0 60\nbutton last  at 0 200 300x40"));
        UiComponent form = Make<UiComponent>("Form");
        Root.Focus(form.GetChild("first"));
        UiScroll read = form.Child<UiComponent>("rules").Scroll!;
        // The image is twice as high as the view, so some presses scroll before the focus moves
        // on. The steps let each scrolling finish, and the limit of ten ends the loop if the focus
        // gets stuck.
        for (int presses = 0; Root.Focused?.Name != "last" && presses < 10; presses++)
        {
            Root.Press(UiKey.Down);
            Steps(0.3f);
        }
        Assert.Equal("last", Root.Focused?.Name);
        Assert.Equal(1f, read.Share);
    }

    /// <summary>
    /// The list starts at 100 and its rows are 60 high. Scrolled by 140, the first two rows would
    /// lie at -40 to 20 and 20 to 80, right between a and b, yet hidden. Scrolled by 55, the first
    /// row spans 45 to 105 and shows just 5 of its 60. In both cases Right must go on to b.
    /// </summary>
    [Theory]
    [InlineData(140f), InlineData(55f)]
    public void ArrowKeysPassByRowsThatAreScrolledAway(float place)
    {
        Package(("Row", "button 100x60"),
            ("Form", "component 400x300\nbutton a  at 0 0 40x40\nbutton b  at 260 0 40x40\nlist rows  at 100 100 100x100  column 0  items Row"));
        UiComponent form = Make<UiComponent>("Form");
        UiList rows = form.Child<UiList>("rows");
        rows.ItemCount = 4;
        rows.Scroll!.Position = new Vector2(0f, place);
        Root.Focus(form.GetChild("a"));
        Root.Press(UiKey.Right);
        Assert.Equal("b", Root.Focused?.Name);
    }

    /// <summary>The tab above the list is nearer than the row that has been scrolled out of view.</summary>
    [Fact]
    public void ArrowKeysLeaveAListOnlyBehindItsLastRow()
    {
        Package(("Row", "button 100x60"), ("Form", "component 400x300\nbutton tab  at 100 70 100x20\nlist rows  at 100 100 100x100  column 0  items Row"));
        UiComponent form = Make<UiComponent>("Form");
        UiList rows = form.Child<UiList>("rows");
        rows.ItemCount = 4;
        rows.Scroll!.ToBottom();
        Root.Focus(rows.Children[^1]);
        // The last row has the focus already and is skipped. The others are expected from the
        // bottom up, and the tab only after the first row.
        foreach (UiObject above in rows.Children.Reverse().Skip(1).Append(form.GetChild("tab")!))
        {
            Root.Press(UiKey.Up);
            Steps(0.5f);
            Assert.Same(above, Root.Focused);
        }
    }

    [Fact]
    public void ATimerIsKnownByItsCallbackAndRunsWhilePaused()
    {
        World.Clock.Scale = Clock.Paused;
        void Tick() => calls.Add("tick");
        Root.Timers.Add(0.5f, 0, Tick);
        Steps(0.3f);
        // Adding the same callback again replaces its timer. The first would have been due at 0.5,
        // but the new one starts at 0.3 and is due at 0.8, so nothing has run at 0.6. It then
        // ticks twice and is removed.
        Root.Timers.Add(0.5f, 2, Tick);
        Steps(0.3f);
        Assert.Empty(calls);
        Steps(2f);
        Assert.Equal(2, calls.Count);
        Assert.False(Root.Timers.Has(Tick));
    }

    [Fact]
    public void ATextIsWrittenInItsTimeHoweverFewPicturesAreDrawn()
    {
        var text = (UiText)Root.AddChild(new UiText { Text = new string('m', 40) });
        var typing = new UiTyping(text);
        typing.Start(0.05f);
        // Each frame lasts as long as two letters, so each must show two: 20 after one second and
        // all 40 after two.
        Steps(1f, 0.1f);
        Assert.Equal(20, text.VisibleCharacters);
        Steps(1f, 0.1f);
        Assert.True(typing.Finished);
    }
}
