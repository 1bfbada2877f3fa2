namespace Saltwing.Game.Tests;

/// <summary>Lines that are spoken in a battle, and their subtitles.</summary>
public sealed class DialogueTests : IDisposable
{
    readonly DisplayStage display = new();

    FightPage.FighterMainFrame Page => display.Page;

    public void Dispose() => display.Dispose();

    [Fact]
    public void OneLineOfADialogueFollowsTheOther()
    {
        bool answered = false;
        IEnumerator<Wait> Answer()
        {
            answered = true;
            yield break;
        }

        Messenger.BroadcastEvent(Constant.DIALOGUE_LINE, new() { speakerName = "Tower", lineText = "Who is there?", duration = 2 }, Answer());
        // the line stays visible after a pause
        TimeEx.PauseGame();
        display.Battle.Run(1.9f);
        Assert.Equal(("Tower", "Who is there?", true), (Page.speakerField.Text, Page.lineField.Text, Page.lineField.Visible));
        display.Battle.Run(0.4f);
        Assert.Equal((false, false), (Page.lineField.Visible, answered));
        display.Battle.Run(0.4f);
        Assert.True(answered);
    }

    [Fact]
    public void ALineIsHeardToItsEnd()
    {
        Say("first");
        Say("second");
        display.Battle.Run(0.5f);
        Assert.Equal("first", Page.lineField.Text);
        display.Battle.Run(6f, () => Page.lineField.Text == "first");
        Assert.Equal("second", Page.lineField.Text);
    }

    /// <summary>"Keep your speed up." is spoken in 1.5 seconds, which is too short to read it.</summary>
    [Fact]
    public void AShortLineCanBeReadBeforeTheNext()
    {
        foreach (string line in (string[])["m1-first-kill-2", "m1-wave2-3"])
            display.Battle.World.Run(MissionFilm.Say(line));
        display.Battle.Run(2.9f);
        Assert.Equal(I18n.Translate("mission1/m1-first-kill-2/text"), Page.lineField.Text);
        display.Battle.Run(0.3f);
        Assert.Equal(I18n.Translate("mission1/m1-wave2-3/text"), Page.lineField.Text);
    }

    /// <summary>A line without a voice appears at once and may end before the spoken one. The radio must go on afterwards.</summary>
    [Fact]
    public void AShortTextDuringASpokenLineSilencesNobody()
    {
        Say("spoken");
        Say("short", voice: 0);
        Assert.Equal("short", Page.lineField.Text);
        display.Battle.Run(8f);
        Say("next");
        Assert.Equal("next", Page.lineField.Text);
    }

    /// <summary>The question whether the player wants another plane would hide the line.</summary>
    [Fact]
    public void ALineWaitsForAPlayerWhoHasLostHisPlane()
    {
        Messenger.BroadcastEvent(FightConst.PLAYER_DEAD);
        Say("There are more of them.");
        display.Battle.World.Run(MissionFilm.Say("m1-wave2-3"));
        display.Battle.Run(5f);
        Assert.False(Page.lineField.Visible);
        display.Battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        display.Battle.Run(0.5f);
        Assert.Equal("There are more of them.", Page.lineField.Text);
    }

    /// <summary>The lines that are left are about a battle that is over.</summary>
    [Fact]
    public void TheRadioIsSilentAfterTheEndOfABattle()
    {
        for (int line = 0; line < 3; line++)
            Say("Who is there?");
        display.Battle.Run(0.5f);
        Assert.True(Page.lineField.Visible);
        Messenger.BroadcastEvent(FightConst.BATTLE_OVER);
        bool silent = true;
        display.Battle.Run(8f, () => silent &= !Page.lineField.Visible && !GameVoiceCtrl.Instance.IsSpeaking);
        Assert.True(silent);
    }

    /// <param name="voice">number of the recording; 0 for a text without a voice, which is shown for a second</param>
    static void Say(string text, int voice = 1031301) =>
        Messenger.BroadcastEvent(Constant.DIALOGUE_LINE, new() { speakerName = "Tower", lineText = text, voiceId = voice, duration = 1 }, null);
}
