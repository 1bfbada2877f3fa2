using System.Numerics;
using Saltwing.Engine.Ui;

namespace Saltwing.Engine.Tests.Ui;

/// <summary>Presses must do what the player meant. Nobody may pay for something by still firing, by mashing keys, or by clicking too often.</summary>
public sealed class PressTests : Stage
{
    readonly List<string> calls = [];

    void Press(Action<bool> button, float pause)
    {
        button(true);
        Steps(0.05f);
        button(false);
        Steps(pause);
    }

    void Click(Vector2 at, float pause)
    {
        World.Input.PutPointer(at * Root.PixelScale);
        Press(on => World.Input.Set(MouseButton.Left, on), pause);
    }

    Action<bool> Button(string hand) => hand switch
    {
        "key" => on => World.Input.Set(Key.Space, on),
        "button" => on => World.Input.Set(PadButton.South, on),
        _ => on => World.Input.Set(MouseButton.Left, on),
    };

    sealed class Question(bool costs = false) : UiWindow
    {
        public override bool ComesByItself => true;

        public override bool Costs => costs;
    }

    /// <summary>A player who is still firing or tapping when a question opens has not read it. After a short pause, the answer counts at once.</summary>
    [Theory]
    [InlineData("key")]
    [InlineData("button")]
    [InlineData("mouse")]
    public void APlayerDoesNotAnswerAQuestionThatHeHasNotRead(string hand)
    {
        Package(("Form", "component 1280x720\nbutton pay  fill"));
        var question = new Question { ContentPane = Make<UiComponent>("Form") };
        question.ContentPane.GetChild("pay")!.OnClick.Add(() => calls.Add("pay"));
        Input input = World.Input;
        Action<bool> button = Button(hand);
        input.PutPointer(Root.Size / 2f * Root.PixelScale);
        button(true);
        question.Show();
        Root.Focus(question.ContentPane.GetChild("pay"));
        for (int tap = 0; tap < 6; tap++)
            Press(button, 0.2f);
        Assert.Empty(calls);
        Steps(0.6f);
        Press(button, 0.05f);
        Assert.Equal(["pay"], calls);
        // holding the key afterwards must not pay again
        button(true);
        for (int i = 0; i < 20; i++)
        {
            input.Repeat(Key.Space);
            Steps(0.05f);
        }
        button(false);
        Steps(0.05f);
        Assert.Equal(["pay", "pay"], calls);
    }

    /// <summary>A space in the middle of a sentence is no answer to a question that has just taken the focus from the text field.</summary>
    [Fact]
    public void APlayerWhoTypesOnDoesNotAnswerAQuestion()
    {
        Package(("Chat", "component 1280x720\ninput text  fill"), ("Form", "component 1280x720\nbutton pay  fill"));
        var chat = new UiWindow { ContentPane = Make<UiComponent>("Chat") };
        var question = new Question { ContentPane = Make<UiComponent>("Form") };
        question.ContentPane.GetChild("pay")!.OnClick.Add(() => calls.Add("pay"));
        chat.Show();
        Root.Focus(chat.ContentPane.GetChild("text"));
        TypeWord();
        question.Show();
        Root.Focus(question.ContentPane.GetChild("pay"));
        TypeWord();
        Press(Button("key"), 0.1f);
        Assert.Empty(calls);
        Steps(0.6f);
        Press(Button("key"), 0.1f);
        Assert.Equal(["pay"], calls);

        void TypeWord()
        {
            foreach (char letter in "course")
            {
                World.Input.Type(letter.ToString());
                Steps(0.15f);
            }
        }
    }

    /// <summary>A player who clicks "Buy" three times means the question that opens, and not the controls below it. Clicks elsewhere count as usual.</summary>
    [Fact]
    public void QuickPressesDoNotFallThroughAWindowThatHasGone()
    {
        Package(("Shop", "component 1280x720\nbutton offer  at 0 0 1280x360\nbutton way  at 0 360 1280x360"), ("Form", "component 1280x720\nbutton pay  fill"));
        var shop = new UiWindow { ContentPane = Make<UiComponent>("Shop") };
        var question = new UiWindow { ContentPane = Make<UiComponent>("Form"), Modal = true };
        shop.ContentPane.GetChild("offer")!.OnClick.Add(() => calls.Add("offer"));
        shop.ContentPane.GetChild("way")!.OnClick.Add(() => calls.Add("way"));
        question.ContentPane.GetChild("pay")!.OnClick.Add(() =>
        {
            calls.Add("pay");
            question.Hide();
        });
        shop.Show();
        Steps(1f);
        question.Show();
        for (int i = 0; i < 4; i++)
            Click(new Vector2(600, 200 + i), 0.15f);
        Assert.Equal(["pay"], calls);
        Click(new Vector2(600, 500), 0.15f);
        Click(new Vector2(600, 200), 1f);
        Assert.Equal(["pay", "way", "offer"], calls);
        question.Show();
        Steps(1f);
        Click(new Vector2(600, 200), 1f);
        Click(new Vector2(600, 200), 0.15f);
        Click(new Vector2(600, 200), 0.15f);
        Assert.Equal(["pay", "way", "offer", "pay", "offer", "offer"], calls);
    }

    /// <summary>A double press on "Level up" must not close the window with the new level, however long the server takes to answer.</summary>
    [Theory]
    [InlineData("key", 0.05f)]
    [InlineData("button", 0.05f)]
    [InlineData("mouse", 0.05f)]
    [InlineData("key", 0.4f)]
    [InlineData("mouse", 0.4f)]
    public void ADoublePressDoesNotAnswerWhatTheFirstHasBrought(string hand, float answer)
    {
        Package(("Form", "component 1280x720\nbutton press  fill"));
        Open("level up");
        World.Input.PutPointer(Root.Size / 2f * Root.PixelScale);
        Steps(1f);
        Press(Button(hand), answer);
        Open("seen");
        Steps(0.05f);
        Press(Button(hand), 0.5f);
        Assert.Equal(["level up"], calls);
        Press(Button(hand), 0.05f);
        Assert.Equal(["level up", "seen"], calls);

        void Open(string call)
        {
            var window = new UiWindow { ContentPane = Make<UiComponent>("Form") };
            UiObject button = window.ContentPane.GetChild("press")!;
            button.OnClick.Add(() => calls.Add(call));
            window.Show();
            Root.Focus(button);
        }
    }

    /// <summary>"Fit" sends a request, and the answer puts "Remove" in its place. A double press must not undo what it does, however long the answer
    /// takes. With an arrow key in between, the second press is meant for another button.</summary>
    [Theory]
    [InlineData("key", 0.05f)]
    [InlineData("button", 0.05f)]
    [InlineData("mouse", 0.05f)]
    [InlineData("mouse", 0.4f)]
    public void ADoublePressDoesNotUndoWhatItHasAskedFor(string hand, float answer)
    {
        Package(("Form", "component 1280x720\nbutton fit  fill\nbutton remove  fill  hidden"));
        var window = new UiWindow { ContentPane = Make<UiComponent>("Form") };
        UiObject fit = window.ContentPane.GetChild("fit")!, remove = window.ContentPane.GetChild("remove")!;
        bool waits = false;
        fit.OnClick.Add(() =>
        {
            calls.Add("fit");
            waits = true;
            Root.CountOnce(() => waits);
        });
        remove.OnClick.Add(() => calls.Add("remove"));
        window.Show();
        Root.Focus(fit);
        World.Input.PutPointer(Root.Size / 2f * Root.PixelScale);
        Steps(1f);
        Press(Button(hand), answer);
        (waits, fit.Visible, remove.Visible) = (false, false, true);
        Root.Focus(remove);
        Press(Button(hand), 0.05f);
        Assert.Equal(["fit"], calls);
        if (hand == "key")
            Press(on => World.Input.Set(Key.Right, on), 0.05f);
        else
            Steps(0.3f);
        Press(Button(hand), 0.05f);
        Assert.Equal(["fit", "remove"], calls);
    }

    [Fact]
    public void GoingBackTwiceIsTwoSteps()
    {
        Package(("Page", "component 1280x720\nbutton btnBack  at 400 200 60x60"));
        UiWindow[] pages = [.. new[] { 1, 2 }.Select(_ => new UiWindow { ContentPane = Make<UiComponent>("Page") })];
        foreach (UiWindow page in pages)
        {
            page.BackButton!.OnClick.Add(page.Hide);
            page.Show();
        }
        Steps(1f);
        Click(new Vector2(420f, 230f), 0.1f);
        Click(new Vector2(420f, 230f), 0.1f);
        Assert.DoesNotContain(pages, static page => page.IsShowing);
    }

    /// <summary>The arrow keys also steer the plane. A player who still holds one when the question opens must not move the focus with it.</summary>
    [Fact]
    public void AnArrowThatIsHeldSinceTheBattleLeavesTheFocusWhereItIs()
    {
        Package(("Form", "component 1280x720\nbutton on  left 0 top 0  200x100\nbutton end  left 0 top 200  200x100"));
        var question = new Question(costs: false) { ContentPane = Make<UiComponent>("Form") };
        UiObject on = question.ContentPane.GetChild("on")!;
        Input input = World.Input;
        input.Set(Key.Down, true);
        Steps(0.05f);
        question.Show();
        Root.Focus(on);
        for (int i = 0; i < 60; i++)
        {
            input.Repeat(Key.Down);
            Steps(0.05f);
        }
        Assert.Equal(on, Root.Focused);
        input.Set(Key.Down, false);
        Steps(0.6f);
        input.Set(Key.Down, true);
        Steps(0.05f);
        Assert.Equal(question.ContentPane.GetChild("end"), Root.Focused);
    }

    /// <summary>Mashed keys must never pay, however long they are mashed. A click on the button needs no longer pause than elsewhere.</summary>
    [Theory]
    [InlineData(Key.Space)]
    [InlineData(Key.Enter)]
    [InlineData(null)]
    public void MashedKeysNeverPay(Key? key)
    {
        Package(("Form", "component 1280x720\nbutton pay  fill"));
        var question = new Question(costs: true) { ContentPane = Make<UiComponent>("Form") };
        question.ContentPane.GetChild("pay")!.OnClick.Add(() => calls.Add("pay"));
        question.Show();
        Root.Focus(question.ContentPane.GetChild("pay"));
        for (int tap = 0; tap < 40; tap++)
            Press(Button, 0.15f);
        Assert.Empty(calls);
        Click(Root.Size / 2f, 0.05f);
        Assert.Equal(["pay"], calls);
        Steps(0.6f);
        Press(Button, 0.05f);
        Assert.Equal(["pay", "pay"], calls);

        void Button(bool on)
        {
            if (key is { } pressed)
                World.Input.Set(pressed, on);
            else
                World.Input.Set(PadButton.South, on);
        }
    }
}
