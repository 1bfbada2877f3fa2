/*
 * Starts sounds, music and announcements in a simulated world, moves time on with stage.Run, and
 * checks which clips are running and how loud they arrive at the listener. Sounds are triggered
 * directly through ASHelper, BgmMgr and GameVoiceCtrl, or indirectly by messages to components
 * such as BattleSounds and PilotVoices. Nothing is played in real time: Heard and Loudness read
 * the list of the stage's sound world.
 */
namespace Saltwing.Game.Tests.Presentation;

public sealed class AudioTests : IDisposable
{
    readonly GameStage stage = new();
    readonly SceneObject plane = new("Plane") { Position = new(10f, 20f, 30f) };

    /// <summary>
    /// The query is evaluated anew at each use, so it tells what is running at that moment and
    /// leaves out sounds that have ended.
    /// </summary>
    IEnumerable<string> Heard => stage.World.Sound.Playing.Where(p => p.Running).Select(p => p.Clip.Name);

    /// <summary>Loudness of the sound that began last.</summary>
    float Loudness => Hearing.Of(stage.World.Sound.Playing.Last(static p => p.Running), stage.World.Sound).Left;

    [Fact]
    public void TheSixthSoundOfAKindIsDroppedAndAnOldIdStopsNothing()
    {
        int[] ids = [.. Enumerable.Range(0, 6).Select(_ => ASHelper.PlaySoundAt(SoundKey.Jamming, Vector3.Zero))];
        // Five sounds of one key may run at once. The sixth gets -1 instead of an id, and callers
        // may pass that on, as GetSounds simply skips it.
        Assert.Equal(-1, ids[^1]);
        Assert.Equal(5, ids[..5].Distinct().Count());

        ASHelper.StopSound(ids[1]);
        int next = ASHelper.PlaySoundAt(SoundKey.Jamming, Vector3.Zero);
        // The old id is stopped a second time on purpose: it must not hit the sound that has
        // started since.
        ASHelper.StopSound(ids[1]);
        Assert.True(ASHelper.GetSounds([next]).Single().IsActive);
        Assert.Empty(ASHelper.GetSounds([ids[1], -1]));
    }

    [Fact]
    public void ASoundFollowsItsPlaneAndOutlivesIt()
    {
        ASWarp sound = ASHelper.GetSounds([ASHelper.PlaySoundFollow(SoundKey.ManoeuvreUp, plane)]).Single();
        plane.Position = new Vector3(1f, 2f, 3f);
        stage.Run(0.1f);
        Assert.Equal(plane.Position, sound.Object.Position);
        plane.Destroy();
        stage.Run(0.1f);
        // The sound stays where the plane was last, at (1, 2, 3), and plays on.
        Assert.True(sound.IsActive);
        Assert.Equal(new Vector3(1f, 2f, 3f), sound.Object.Position);
    }

    [Fact]
    public void AChildThatHasPlayedLongEnoughIsSentHomeInSilence()
    {
        BgmMgr.Instance.PlayHallMusic();
        stage.Run(1.2f);
        Assert.True(Loudness > 0f);
        PhonePlatform.Instance.AvoidGameUnderAge();
        stage.Run(0.1f);
        Assert.Equal(0f, Loudness);
        Assert.True(TimeEx.IsPaused && stage.World.Ui.TopWindow is NoticeWindow);
        // This lets the music go on by itself; the test does not resume the paused game.
        BgmMgr.Instance.Pasue(false);
        stage.Run(0.1f);
        Assert.True(Loudness > 0f);
    }

    [Fact]
    public void MusicFadesAndFollowsItsSliderAtAnyTime()
    {
        BgmMgr music = BgmMgr.Instance;
        music.PlayHallMusic();
        stage.Run(0.75f);
        // The slider moves while the music is still fading in. A setting of 40 has to end as a
        // loudness of 0.4, without the fade returning to its former goal.
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.REFRESH_SOUND_SETTING, 40);
        stage.Run(0.5f);
        Assert.Equal(0.4f, Loudness, 3);

        music.PlayBattleMusic(SoundKey.MusicBattle);
        stage.Run(0.25f);
        // An empty key neither stops the battle music nor restarts it. The loudness is still
        // between 0.1 and 0.3 here, on its way to 0.4, and at the end the hall music is gone.
        music.PlayBattleMusic("");
        Assert.InRange(Loudness, 0.1f, 0.3f);
        stage.Run(1f);
        Assert.Equal(["music-battle"], Heard);
        Assert.Equal(0.4f, Loudness, 3);
    }

    /// <summary>The slider must change the volume of sounds that are already playing, and a pause must not reset it.</summary>
    [Theory]
    [InlineData(SoundKey.EngineUnit)]
    [InlineData(SoundKey.VoiceHpLow)]
    [InlineData(SoundKey.UiPurchase)]
    public void TheSliderHoldsForWhatSoundsAlready(string key)
    {
        // Interface sounds and battle sounds start in different ways, and both have to obey the
        // effect slider.
        if (key == SoundKey.UiPurchase)
            GameVoiceCtrl.Instance.PlayUIVoice(key);
        else
            AudioConfigInGame.Instance.audioSource.PlayOnce(ASHelper.LoadClip(key)!);
        float before = Loudness;
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.REFRESH_EFFECT_SETTING, 10);
        Assert.Equal(before * 0.1f, Loudness, 3);
        TimeEx.PauseGame();
        TimeEx.ResumeGame();
        Assert.Equal(before * 0.1f, Loudness, 3);
    }

    /// <summary>The battle reports a near missile and a hit twenty times a second.</summary>
    [Fact]
    public void FrequentSoundsAreNotPlayedEachTime()
    {
        plane.Add<BattleSounds>();
        var known = new HashSet<int>();
        // Counts only sounds not seen before. A clip can stay in the list for several steps, and
        // known.Add returns true just for the first sight of its id.
        int Begun(string name) => stage.World.Sound.Playing.Count(p => p.Clip.Name.StartsWith(name, StringComparison.Ordinal) && known.Add(p.Id));
        int warnings = 0, hits = 0;
        for (int i = 0; i < 120; i++)
        {
            Messenger.BroadcastEvent(FightConst.MISSILE_INCOMING, new MisIncomingWarning(100f));
            Messenger.Tell(new Heard(SoundKey.RoundHitUnit));
            warnings += Begun("missile-warning");
            hits += Begun("hit-enemy");
            stage.Run(0.05f);
        }
        // The loop covers 120 steps of 0.05 s, or 6 s. So 40 to 60 warnings mean one every 0.1 to
        // 0.15 s, and 30 to 48 hits one every 0.125 to 0.2 s.
        Assert.InRange(warnings, 40, 60);
        Assert.InRange(hits, 30, 48);
    }

    [Theory]
    [InlineData(30f, true)]
    [InlineData(150f, false)]
    public void AMissileIsHeardAsItRushesPast(float metres, bool heard)
    {
        plane.Add<SoundListener>();
        // The missile starts 300 m behind the plane and moves 10 m per step. It is level with it
        // after 30 of the 40 steps, and metres is the distance at which it passes.
        var missile = new SceneObject("Missile") { Position = plane.Position + new Vector3(metres, 0f, -300f) };
        missile.Add<FlyBy>();
        for (int i = 0; i < 40; i++)
        {
            stage.Run(0.05f);
            missile.Position += new Vector3(0f, 0f, 10f);
        }
        Assert.Equal(heard ? 1 : 0, Heard.Count(static name => name == "missile-fly-by"));
    }

    [Fact]
    public void AnnouncersYieldOnlyToWhatMattersMore()
    {
        GameVoiceCtrl voice = GameVoiceCtrl.Instance;
        voice.PlayPvpGameVoice(SoundKey.VoiceHpLow);
        voice.PlayPvpGameVoice(SoundKey.VoiceHpLow);
        voice.PlayPvpGameVoice(SoundKey.VoiceLocked);
        // The repeated warning and the lock warning are dropped while the first one is speaking.
        // Only the victory, which matters more, cuts it off.
        Assert.Equal(["voice-hull-low"], Heard);
        voice.PlayPvpGameVoice(SoundKey.VoiceWin1);
        Assert.Equal(["voice-victory-1"], Heard);
    }

    [Fact]
    public void TheRadioSpeaksOfEachPlaneAnew()
    {
        plane.Add<PilotVoices>();
        string[] said = new string[7];
        // Each value is one report of the hull: first damage, a loss, a low hull, nothing new at
        // 0.3, and another loss at 0.15. The 1 stands for a new plane, after which 0.98 counts as
        // a first hit again.
        float[] hull = [0.95f, 0.7f, 0.39f, 0.3f, 0.15f, 1f, 0.98f];
        for (int i = 0; i < hull.Length; i++)
        {
            if (hull[i] == 1f)
                Messenger.BroadcastEvent(FightConst.PLAYER_CREATED, plane);
            Messenger.BroadcastEvent(FightConst.PLAYER_HP, hull[i], hull[i], 1f);
            said[i] = string.Join(' ', Heard);
            // Four seconds let an announcement end, so that the next entry of said holds only its
            // own.
            stage.Run(4f);
        }
        Assert.Equal(["voice-first-hit", "voice-hull-loss", "voice-hull-low", "", "voice-hull-loss", "", "voice-first-hit"], said);
    }

    [Fact]
    public void TheInterfaceIsSilentInFlightAndABattleInItsPause()
    {
        ASHelper.MuteUISound();
        GameVoiceCtrl.Instance.PlayUIVoice(SoundKey.UiPurchase);
        Assert.Empty(Heard);
        ASHelper.RestoreUISound();
        GameVoiceCtrl.Instance.PlayUIVoice(SoundKey.UiPurchase);
        Assert.Equal(["purchase"], Heard);

        ASHelper.PlaySound(SoundKey.LowEnergy);
        // The newest sound is the last in the list. It is kept because its loudness is asked for
        // during the pause and after it.
        Playing warning = stage.World.Sound.Playing[^1];
        TimeEx.PauseGame();
        Assert.Equal(0f, Hearing.Of(warning, stage.World.Sound).Left);
        TimeEx.ResumeGame();
        Assert.Equal(1f, Hearing.Of(warning, stage.World.Sound).Left);
    }

    /// <summary>The plane flies on for some seconds after the last wave, and in flight the interface is silent.</summary>
    [Fact]
    public void AWonSurvivalRunIsCheered()
    {
        new SceneObject("Fight").Add<SurvivalShow>();
        ASHelper.MuteUISound();
        Messenger.Tell(new SurvivalEnded(1, Waves: 20, Seconds: 900, Gold: 100, Won: true, Record: false, Called: false));
        stage.Run(0.1f);
        // The cheer is heard although interface sounds are muted, so it must not depend on that
        // switch.
        Assert.Equal(["victory"], Heard);
    }

    public void Dispose() => stage.Dispose();
}
