/*
 * Checks that the settings window applies a choice to the running game, keeps it in the store and
 * shows it again. Press and Find reach the controls by name inside the window field. Showing the
 * settings again makes that same window read the current state anew, so a test that changes the
 * store or the input from outside calls ShowSetting before it looks.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests.Lobby;

public sealed class SettingTests : IDisposable
{
    /// <summary>
    /// Field initializers run in the order of the text. The stage must come first, because the
    /// window below is opened in its world.
    /// </summary>
    readonly GameStage stage = new();
    readonly SettingWindow window = NoticeMgr.Instance.ShowSetting();

    SettingsStore Kept => stage.World.Settings;

    [Fact]
    public void AChangeAppliesAtOnceAndIsKept()
    {
        // No volume is negative, so -1 shows whether the listener was called.
        int heard = -1;
        BroadcastMsg.Instance.AddEventListener<int>(ReceiveMsg.REFRESH_SOUND_SETTING, value => heard = value);
        UiSlider music = Find<UiSlider>("silder_Music");
        // The fraction tells cutting from rounding: the expected 40 would be 41 if the value were
        // rounded.
        music.Value = 40.7;
        music.OnChanged.Fire();
        Press("YBtn", "joyFixedBtn", "f120Btn", "highBtn", "fullScreenBtn", "chineseBtn");

        Assert.Equal((40, 40, 40), (heard, GameDataManager.SetMusicValue, Kept.GetInt("MusicVolume")));
        Assert.True(FlyCtrlOutput.GetYReversal() && FlyCtrlOutput.GetJoyAccFixed() && stage.World.View.Quality.Reflections && stage.World.View.FullScreen);
        // The chosen 120 is kept for flight, while the world here goes on at 60.
        Assert.Equal((120, 60), (FlyCtrlOutput.GetGameFrame(), stage.World.TargetFrameRate));
        Assert.Equal(Language.zhCN, DesktopLanguage.Chosen(Kept));
        // A second press on the same button turns its option off again.
        Press("YBtn", "fullScreenBtn");
        Assert.False(FlyCtrlOutput.GetYReversal() || stage.World.View.FullScreen || Find<UiButton>("YBtn").Selected);
    }

    [Fact]
    public void DefaultsBringBackEverythingAboutFlight()
    {
        Press("joyBtn", "YBtn", "joyFixedBtn", "swipeBtn", "f30Btn");
        Assert.True(FlyCtrlOutput.isJoyStick && !FlyCtrlOutput.isAeroBtn);
        Press("btn_DefaultSetting");
        // The button for the defaults also closes the window.
        Assert.False(window.IsShowing || FlyCtrlOutput.GetYReversal() || FlyCtrlOutput.isJoyStick);
        // Unlike the reversed axis, this option is on by default.
        Assert.True(FlyCtrlOutput.GetJoyAccFixed());
        Assert.Equal((true, 60, 20f, 100),
            (FlyCtrlOutput.isAeroBtn, FlyCtrlOutput.GetGameFrame(), FlyCtrlOutput.GetJoyAcc(), Settings.EffectVolume.Value));
    }

    /// <summary>The keys and values in players' settings files must stay valid in all versions.</summary>
    [Fact]
    public void OldSettingsFilesStayValid()
    {
        // The values are written as plain text, just as they stand in a file, and not through the
        // settings classes that are under test.
        foreach (var (key, text) in ((string, string)[])[("CtrlType", "1"), ("AeroType", "1"), ("YReversal", "1"), ("JoyAcc", "37.5"), ("TutorialDone", "1")])
            Kept.Set(key, text);
        NoticeMgr.Instance.ShowSetting();
        Assert.True(Find<UiButton>("joyBtn").Selected && Find<UiButton>("swipeBtn").Selected && Find<UiButton>("YBtn").Selected && Settings.TutorialDone.Value);
        Assert.Equal(37.5, Find<UiSlider>("silder_acc").Value);
        // YBtn and swipeBtn were on, so a press brings them to "0". The other three choose a value
        // directly.
        Press("flightBtn", "YBtn", "swipeBtn", "f30Btn", "lowBtn");
        Assert.Equal(("0", "0", "0", "30", "low"),
            (Kept.GetText("CtrlType"), Kept.GetText("YReversal"), Kept.GetText("AeroType"), Kept.GetText("GameFrame"), Kept.GetText("PictureDetail")));
    }

    /// <summary>The tilt control may have been chosen on a tablet, while the player now has a desktop without a sensor.</summary>
    [Fact]
    public void WithoutASensorTiltingIsNotSelected()
    {
        FlyCtrlOutput.SetCtrlType(joyStick: false, tilt: true);
        NoticeMgr.Instance.ShowSetting();
        Assert.True(Find<UiButton>("flightBtn").Selected);
        // The window falls back to the flight control only in what it shows. The stored "2" must
        // survive, or opening the settings would erase the choice.
        Assert.Equal("2", Kept.GetText("CtrlType"));
    }

    [Fact]
    public void ThePlayerHasThreeSecondsToHoldHisTabletAsHeWantsToFly()
    {
        Assert.False(Find<UiButton>("tiltBtn").Visible);
        // A direction of gravity is what stands for the sensor. The button appears only when the
        // window is shown again.
        stage.World.Input.Down = new Vector3(0f, -0.6f, -0.8f);
        NoticeMgr.Instance.ShowSetting();
        Press("tiltBtn");
        Assert.True(Find<UiGroup>("ctrlTipsGroup").Visible && Find<UiButton>("flightResetBtn").IsShown);
        // After 2.5 seconds the window is still open, after 3.5 it has closed by itself, which
        // puts the three seconds in between.
        stage.Run(2.5f);
        Assert.True(window.IsShowing);
        stage.Run(1f);
        Assert.Equal((false, "0 -0.6 -0.8"), (window.IsShowing, Settings.TiltReference.Value));

        // closing the window early stores the tablet's current position, but only if the player wants to tilt it
        stage.World.Input.Down = new Vector3(0f, -1f, 0f);
        NoticeMgr.Instance.ShowSetting();
        // The countdown is started and the control changed afterwards, so hiding the window must
        // leave the old reference alone.
        Press("flightResetBtn", "flightBtn");
        window.Hide();
        Assert.Equal("0 -0.6 -0.8", Settings.TiltReference.Value);
        NoticeMgr.Instance.ShowSetting();
        Press("tiltBtn");
        window.Hide();
        Assert.Equal("0 -1 0", Settings.TiltReference.Value);
    }

    /// <summary>The settings for touch controls are hidden until the screen has been touched.</summary>
    [Fact]
    public void TouchControlsHaveSettingsOfTheirOwn()
    {
        Assert.False(Find<UiGroup>("fingerGroup").Visible);
        window.Hide();
        // One touch is enough, but the group of controls is decided when the window is shown,
        // hence the hiding and showing.
        stage.World.Input.TouchBegin(3, new Vector2(5f, 5f));
        NoticeMgr.Instance.ShowSetting();
        Assert.True(Find<UiGroup>("fingerGroup").Visible);
    }

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The cast makes a test fail at once if a control of that name has another type.
    /// </summary>
    T Find<T>(string name) where T : UiObject => (T)window.ContentPane!.FindDeep(name)!;

    void Press(params string[] names)
    {
        foreach (string name in names)
            Find<UiButton>(name).Click();
    }
}
