namespace Saltwing.Game;

/// <summary>Plays the music, one track at a time. A track fades out before the next one begins.</summary>
public sealed class BgmMgr : MonoSingleton<BgmMgr>
{
    const float FadeSeconds = 0.5f, Full = 100f;

    SoundSource source = null!;

    /// <summary>Volume of the track in the table, and progress of its fading.</summary>
    float trackVolume = 1f, faded;

    public void PlayHallMusic() => PlayBattleMusic(SoundKey.MusicLobby);

    /// <summary>Plays the music of a battle. An empty name lets the present music go on.</summary>
    public void PlayBattleMusic(string name)
    {
        if (name.Length == 0)
            return;
        StopRoutines();
        Run(PlayMusic(name));
    }

    /// <summary>Silences the music, or lets it be heard again. Tracks that start while it is silenced are not heard either.</summary>
    public void Pasue(bool pause) => source.Enabled = !pause;

    public void SetAudible(bool on) => source.Mute = !on;

    public override void Release() { }

    protected override void Created()
    {
        Object.Keep();
        source = Object.Add(new SoundSource { Loop = true });
        OnMusicVolumeChanged(Settings.MusicVolume.Value);
        this.ListenLobby<int>(ReceiveMsg.REFRESH_SOUND_SETTING, OnMusicVolumeChanged);
    }

    void OnMusicVolumeChanged(int value) => World.Sound.SetVolume(SoundGroup.Music, value / Full);

    IEnumerator<Wait> PlayMusic(string name)
    {
        yield return Wait.For(FadeOut_enum());
        SetAudible(true);
        yield return Wait.For(FadeIn_enum(name));
    }

    IEnumerator<Wait> FadeOut_enum() => Fade(0f);

    IEnumerator<Wait> FadeIn_enum(string name)
    {
        source.Clip = ASHelper.LoadClip(name);
        trackVolume = ASHelper.GetRawVolume(name);
        source.Play();
        return Fade(1f);
    }

    /// <summary>Fades the music in real time, so that it changes during a pause, too.</summary>
    IEnumerator<Wait> Fade(float to)
    {
        float from = faded;
        for (double start = Clock.RealTime; Clock.RealTime < start + FadeSeconds;)
        {
            faded = Smooth.Lerp(from, to, (float)(Clock.RealTime - start) / FadeSeconds);
            SetVolume();
            yield return Wait.Frame;
        }
        faded = to;
        SetVolume();
    }

    void SetVolume() => source.Volume = trackVolume * faded;
}
