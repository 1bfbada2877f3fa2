/*
 * Shows messages through the static NoticeMgr.Instance, lets time pass with stage.Run, and reads
 * the result from the windows of stage.World.Ui. Windows are reused: several tests keep a window
 * or its content and expect a later Show call to change that same object. xUnit creates a new
 * instance of the class for each test, so the stage is new each time and Dispose ends it.
 */
using qxmsg;
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

/// <summary>Messages, questions and tips, which lie above all screens.</summary>
public sealed class NoticeTests : IDisposable
{
    readonly GameStage stage = new();

    /// <summary>
    /// Field initialisers run before the constructor's body, so the stage already exists when the
    /// flag is set.
    /// </summary>
    public NoticeTests() => SceneMgr.isMainScene = true;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void ATipRisesWhileTheBattleIsPausedAndGoes()
    {
        // Game time stands still from here on, so the tip has to move and expire by a clock that
        // the pause does not stop.
        TimeEx.PauseGame();
        NoticeMgr.Instance.ShowTip("one");
        NoticeMgr.Instance.ShowTip("two");
        UiWindow tip = Assert.Single(stage.World.Ui.Windows);
        Assert.Equal("two", ((Basics.TipWindow)tip.ContentPane!).title.Text);
        stage.Run(0.4f);
        // The tip is still on its way: the long tip further down comes to rest at 100.
        Assert.InRange(tip.Y, 101f, 331f);
        // The new text goes into the visible tip. Counted from this call, the tip still shows
        // after 0.6 s and has gone after 1.1 s.
        NoticeMgr.Instance.ShowTip("three");
        stage.Run(0.6f);
        Assert.True(tip.IsShowing);
        stage.Run(0.5f);
        Assert.Empty(stage.World.Ui.Windows);

        // A long text stays longer. It is still there after 2 s, when a short one would have gone,
        // and disappears within 6 s.
        NoticeMgr.Instance.ShowTip(new string('a', 90));
        stage.Run(2f);
        Assert.Equal((true, 100f), (tip.IsShowing, tip.Y));
        stage.Run(4f);
        Assert.False(tip.IsShowing);
    }

    /// <summary>A player who is thrown out of a ranked battle reads why, and then what it costs.</summary>
    [Fact]
    public void AMessageWaitsForTheOneBefore()
    {
        var closed = new List<string>();
        // Both messages are requested before either is answered; the list records the order in
        // which their callbacks run.
        foreach (string text in (string[])["why", "price"])
            NoticeMgr.Instance.ShowConfirmTip("", text, () => closed.Add(text));
        foreach (string text in (string[])["why", "price"])
        {
            var window = Assert.IsType<CommonConfirmWindow>(stage.World.Ui.TopWindow);
            Assert.Equal(text, ((Basics.ConfirmWindow)window.ContentPane!).txtMain.Text);
            // A message ignores presses that come too soon, and the second one appears only after
            // the first is closed, so the wait belongs inside the loop.
            stage.Run(0.6f);
            stage.World.Ui.Press(UiKey.Accept);
            Assert.Equal(text, closed[^1]);
        }
        Assert.IsNotType<CommonConfirmWindow>(stage.World.Ui.TopWindow);
    }

    /// <summary>The message says why the battle is over. One press closes it, but not while the player is still firing.</summary>
    [Fact]
    public void APlayerWhoStillFiresWhenAMessageComesCanReadIt()
    {
        NoticeMgr.Instance.ShowConfirmTip("", "");
        // Each Fire takes 0.3 s, so the fourth press comes 0.9 s after the message and still must
        // not close it. The age of the window is therefore not enough: what counts is a pause in
        // the firing. The 0.2 s between presses are too short, but with the 0.6 s below they
        // suffice.
        for (int press = 0; press < 4; press++)
            Fire();
        Assert.IsType<CommonConfirmWindow>(stage.World.Ui.TopWindow);
        stage.Run(0.6f);
        Fire();
        Assert.IsNotType<CommonConfirmWindow>(stage.World.Ui.TopWindow);

        void Fire()
        {
            stage.World.Input.Set(Key.Space, true);
            stage.Run(0.1f);
            // The key has to be released for a while, or the next call would be one long press
            // instead of a new one.
            stage.World.Input.Set(Key.Space, false);
            stage.Run(0.2f);
        }
    }

    [Fact]
    public void ANoticeRunsTheActionThatItShowsLast()
    {
        var done = new List<string>();
        NoticeMgr notices = NoticeMgr.Instance;
        notices.ShowNotice("a", "b", () => done.Add("old"));
        // Replaces the unanswered question in the same window. Its OK button must run the new
        // action alone, neither the old one nor the one for refusing.
        notices.ShowNotice("c", "d", () => done.Add("new"), () => done.Add("no"));
        UiWindow notice = Assert.Single(stage.World.Ui.Windows);
        var content = (Basics.BuyWindow)notice.ContentPane!;
        Assert.Equal(("c", "d"), (content.txt_Title.Text, content.txt_TipInfo.Text));
        content.btns_OK.OnClick.Fire();
        Assert.Equal(["new"], done);
        Assert.False(notice.IsShowing);

        notices.ShowNotice("e", string.Join('\n', Enumerable.Repeat("maintenance", 12)), null);
        // Twelve lines need more room than usual, so the text field has to grow with them. The
        // short text that follows must bring the reused window back to its normal height of 300.
        Assert.True(content.txt_TipInfo.Height >= content.txt_TipInfo.TextHeight);
        notices.ShowNotice("e", "f", null);
        Assert.Equal(300f, notice.Height);

        // a question closes when it has become pointless, without closing a later one
        bool over = false;
        notices.ShowNotice("g", "h", null).CloseWhen(() => over, "it is over");
        stage.Run(0.1f);
        Assert.True(notice.IsShowing);
        over = true;
        stage.Run(0.1f);
        Assert.False(notice.IsShowing);
        // The variable over is still true here. If the condition of the previous question were
        // still attached to the window, the next step would close this one as well.
        notices.ShowNotice("i", "j", null);
        stage.Run(0.1f);
        Assert.True(notice.IsShowing);

        // the windows close together with the service
        notices.Object.Destroy();
        Assert.Empty(stage.World.Ui.Windows);
    }

    [Fact]
    public void NothingThatTheLobbyAskedOrExplainedComesAlongIntoABattle()
    {
        NoticeMgr.Instance.ShowHelpTip("How teams are made");
        NoticeMgr.Instance.ShowNickInputNotice("Name of the loadout", static _ => { }, null, rename: false);
        NoticeMgr.Instance.ShowNotice("This place is closed", "Go to the parts?", null);
        // No time passes between this call and the check, so the windows have to close within the
        // call itself.
        SceneMgr.LoadSceneAdditiveAsync();
        Assert.Empty(stage.World.Ui.Windows);
    }

    /// <summary>After the battle, only this question leads back to the server.</summary>
    [Fact]
    public void TheQuestionAboutAnAccountInUseComesAgainAfterABattle()
    {
        LoginAnswers.NetReceiveConnectGame(new() { e = MSG_QX_GAME_USER_LOGIN_R._ERR.USER_RELOGIN });
        // Entering the battle closes the open question, as in the test above. The lobby event must
        // then bring it back without another answer from the server.
        SceneMgr.LoadSceneAdditiveAsync();
        BroadcastMsg.Instance.BroadcastEvent(SceneMgr.EnteringLobby);
        Assert.IsType<NoticeWindow>(stage.World.Ui.TopWindow);
    }

    [Fact]
    public void TheNameDialogStaysUntilTheNameWasTaken()
    {
        var names = new List<string>();
        NoticeMgr.Instance.ShowNickInputNotice("Name of the loadout", names.Add, null, rename: false);
        UiWindow dialog = Assert.Single(stage.World.Ui.Windows);
        var content = (Basics.NickInputWindow)dialog.ContentPane!;
        content.input_NickInfo.Text = "Gull";
        // OK hands over the name and empties the field, but the dialog waits for CLOSE_RENAME, so
        // a refused name can be replaced.
        content.btns_OK.OnClick.Fire();
        Assert.Equal(["Gull"], names);
        Assert.True(dialog.IsShowing);
        Assert.Equal("", content.input_NickInfo.Text);
        // the server has not confirmed the name yet
        content.input_NickInfo.Text = "Gu";
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.CLOSE_RENAME);
        Assert.False(dialog.IsShowing);
        NoticeMgr.Instance.ShowNickInputNotice("A new name costs 100 diamonds", names.Add, null, rename: true);
        // The dialog is reused, so the half-typed "Gu" must not appear in the next question.
        Assert.Equal(("A new name costs 100 diamonds", ""), (content.txt_TipInfo.Text, content.input_NickInfo.Text));
    }

    [Fact]
    public void TheNameDialogNeedsNoMouse()
    {
        var names = new List<string>();
        NoticeMgr.Instance.ShowNickInputNotice("Name of the loadout", names.Add, null, rename: false);
        // Nothing is clicked first, so the dialog itself must give its text field the focus.
        stage.World.Ui.Type("Gull");
        stage.World.Ui.Press(UiKey.Enter);
        Assert.Equal(["Gull"], names);
        stage.World.Ui.Press(UiKey.Back);
        Assert.Empty(stage.World.Ui.Windows);
    }
}
