namespace Saltwing.Game;

/// <summary>The music: one track at a time, faded out before the next begins.</summary>
public sealed class BgmMgr : MonoSingleton<BgmMgr>
{
    const float FadeSeconds = 0.5f, Full = 100f;

    SoundSource source = null!;
    float factor, trackVolume = 1f;

    public void PlayHallMusic() => PlayBattleMusic(SoundKey.MusicLobby);

    public void PlayBattleMusic(string name)
    {
        StopRoutines();
        Run(PlayMusic(name));
    }

    public override void Release() { }

    protected override void Created()
    {
        Object.Keep();
        source = Object.Add<SoundSource>();
        factor = World.Settings.GetInt(SettingsKeys.MusicVolume, 100) / Full;
        this.ListenLobby<int>(ReceiveMsg.REFRESH_SOUND_SETTING, value =>
        {
            factor = value / Full;
            source.Volume = factor * trackVolume;
        });
    }

    IEnumerator<Wait> PlayMusic(string name)
    {
        if (name.Length == 0)
            yield break;
        yield return Wait.For(Fade(source.Volume, 0f));
        source.Stop();
        source.Clip = ASHelper.LoadClip(name);
        source.Loop = true;
        trackVolume = ASHelper.GetRawVolume(name);
        source.Play();
        yield return Wait.For(Fade(0f, trackVolume * factor));
    }

    IEnumerator<Wait> Fade(float from, float to)
    {
        double start = Clock.RealTime;
        while (Clock.RealTime < start + FadeSeconds)
        {
            source.Volume = Smooth.Lerp(from, to, (float)(Clock.RealTime - start) / FadeSeconds);
            yield return Wait.Frame;
        }
        source.Volume = to;
    }
}
